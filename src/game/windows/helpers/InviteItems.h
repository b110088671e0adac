/*
 * Holds the bodies the invite window shows: the candidates, the helper at work with the offer of
 * more time, and the wait for others. A candidate and the helper at work both derive from
 * DressedHelperItem, which shares the picture and the piece cells between them. The candidates'
 * item owns its candidates and the load handle, so it has a Dispose of its own.
 */
#pragma once

#include <array>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/windows/decorations/DecorationItem.h"
#include "game/windows/helpers/HelperPicture.h"
#include "sdk/ads/UIVideoBtn.h"

namespace game {

/// A cat as it is dressed: its live picture, and a cell for each of its pieces.
class DressedHelperItem : public ui::BaseItem {
public:
    void Dispose() override;

protected:
    // The derived item names the picture's outlet because the two templates differ: ImgCat for a
    // candidate, CatModel for the one at work.
    explicit DressedHelperItem(std::string_view pictureOutlet) : picture(this, pictureOutlet) {}
    void ShowHelper(int index, float cellScale);

private:
    ui::Outlet<engine::RawImage> picture;
    ui::Outlet<engine::Label> nameText{this, "TxtName"};
    ui::Outlet<> pieces{this, "PackContent"};
    std::unique_ptr<HelperPicture> live;
    // Exactly three cells live as long as the item, so valid indexes are 0 to 2.
    std::array<DecorationItem, 3> decorationItems;
};

/// One of the six who can be invited.
class InviteItem : public DressedHelperItem {
public:
    InviteItem() : DressedHelperItem("ImgCat") {}
    void SetData(int helper);

protected:
    void Awake() override;

private:
    void Invite();
    ui::Outlet<engine::Button> inviteButton{this, "BtnInvite"};
    int index = 0;
};

class InviteAbleStateItem : public ui::BaseItem {
public:
    void Dispose() override;

protected:
    void Awake() override;

private:
    engine::Task<> ShowCandidates();
    ui::Outlet<engine::Label> desText{this, "TxtDes"};
    ui::Outlet<> content{this, "Content"};
    resources::UILoads::Handle load;
    // Outlets are built with their owner's address; holding the items by pointer keeps those
    // addresses fixed when the vector grows.
    std::vector<std::unique_ptr<InviteItem>> items;
};

/// The one who helps, for how long, and the offer of keeping it.
class InviteingStateItem : public DressedHelperItem {
public:
    InviteingStateItem() : DressedHelperItem("CatModel") {}

protected:
    void Awake() override;

private:
    void OnStateChange() { ShowState(); }
    void ShowState();
    void OfferMoreTime();
    void OnTick(int left);

    ui::Outlet<> helping{this, "Inviting"}, offer{this, "InviteLengThen"};
    ui::Outlet<engine::Label> offerText{this, "TxtOffer"}, moreTimeText{this, "TxtLengThenDes"},
        timeText{this, "TxtColdingTime"};
    ui::Outlet<engine::Button> cancelButton{this, "BtnCancel"};
    ui::Outlet<sdk::UIVideoBtn> addTimeButton{this, "BtnAddTime"};
};

class InviteColdingStateItem : public ui::BaseItem {
protected:
    void Awake() override;

private:
    void OnTick(int left);

    ui::Outlet<engine::Label> timeText{this, "TxtColdingTime"};
};

}  // namespace game
