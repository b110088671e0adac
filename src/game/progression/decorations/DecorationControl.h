#pragma once

#include <set>

#include "core/frame/IControl.h"
#include "engine/base/Callback.h"
#include "game/progression/IShopFunctionOpen.h"
#include "game/progression/decorations/DecorationMerge.h"

namespace game {

/// What the shop's cat wears: at most one piece of each kind, which together raise every price by some percent.
class DecorationControl : public core::ControlBase<DecorationControl>, public IShopFunctionOpen {
public:
    void OnInit() override;

    // --- the worn ones
    /// Of each kind; without a piece of it one of no quality, whose id is that of the bare look.
    static DecorationData FindEquipedDecporation(DecorationType kind);
    static std::vector<DecorationData> Worn();  ///< the same for all kinds
    void EquipDecoration(int piece);            ///< instead of the one that is worn
    void UnEquipDecoration(int piece);
    static float GetDecorationAllAdditional(const std::vector<DecorationData>& decorations);
    float DecorationAllAdditional() const { return additional; }  ///< percent on every price
    /// Another piece is worn, or a worn one has changed.
    void UpdateWorn();

    // --- levels
    enum class LevelUpResult { Done, AtTop, TooFewDiamonds };
    LevelUpResult LevelUp(int piece);
    /// Back to level 1. The diamonds that were spent are the player's again, and are returned for show.
    int ResetLevel(int piece);

    DecorationMerge merge;
    std::optional<DecorationMerge::Result> DecorationCombine();

    // --- marks of what is new or can be merged
    void CheckDecorationTip();
    std::set<DecorationType> DecorationTipsType() const;  ///< in merge mode those with pieces to merge
    engine::CallbackList<void(bool)> DecorationTipEvent{[this](auto& tell) { tell(hasDecorationTip); }};

    // --- cats that follow what is worn
    engine::CallbackList<void(DecorationType kind, int id)> ChangeDecorationEvent{[](auto& tell) {
        for (const DecorationData& piece : Worn()) tell(piece.DecorationType(), piece.ID);
    }};

private:
    void UpdateDecorationAllAdditional();
    void OnAddNewDecoration() { CheckDecorationTip(); }

    float additional = 0;
    bool hasDecorationTip = false;
};

}  // namespace game
