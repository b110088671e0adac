#pragma once

#include <array>

#include "core/messages/MsgDispatcher.h"
#include "game/windows/decorations/DecorationItem.h"
#include "game/windows/helpers/HelperPicture.h"

namespace game {

/// A cat as it is dressed: its live picture, and a cell for each of its pieces.
class DressedHelperItem : public ui::BaseItem {
public:
    void Dispose() override;

protected:
    void ShowHelper(int index, const char* picture, float cellScale);

private:
    std::unique_ptr<HelperPicture> live;
    std::array<DecorationItem, 3> decorationItems;
};

/// One of the six who can be invited.
class InviteItem : public DressedHelperItem {
public:
    void SetData(int helper);

protected:
    void Awake() override;

private:
    void Invite();
    int index = 0;
};

class InviteAbleStateItem : public ui::BaseItem {
public:
    void Dispose() override;

protected:
    void Awake() override;

private:
    engine::Task<> ShowCandidates();
    resources::UILoads::Handle load;
    std::vector<std::unique_ptr<InviteItem>> items;
};

/// The one who helps, for how long, and the offer of keeping it.
class InviteingStateItem : public DressedHelperItem {
protected:
    void Awake() override;

private:
    void OnStateChange(core::MessageArgs) { ShowState(); }
    void ShowState();
    void OfferMoreTime();
    void OnTick(int left);
};

class InviteColdingStateItem : public ui::BaseItem {
protected:
    void Awake() override;

private:
    void OnTick(int left);
};

}  // namespace game
