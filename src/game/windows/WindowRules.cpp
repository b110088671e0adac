#include "game/windows/WindowRules.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "ui/view/OutletRule.h"

namespace game {

void AddWindowRules(engine::ContentTypes& types)
{
    using engine::TypeOf;
    const engine::Type &button = TypeOf<engine::Button>(), &image = TypeOf<engine::Image>();
    const engine::Type &label = TypeOf<engine::Label>(), &slider = TypeOf<engine::Slider>();
    for (engine::TemplateRule& rule : std::vector<engine::TemplateRule>{
             ui::WantsOutlets("UI/MainMenu/LoadingUI", {{"Mask"}, {"Slider", &slider}, {"TxtTitle", &label}}),
             ui::WantsOutlets(
                 "UI/MainMenu/TransitionUI",
                 {{"ImgCurrent", &image}, {"ImgArrow", &image}, {"ImgNext", &image}, {"FloatText", &label}}),
             ui::WantsOutlets("UI/MainMenu/TransitionChapterUI", {{"TxtFrom", &label}, {"TxtTo", &label}}),
             ui::WantsOutlets("UI/Hud/GameUI", {{"GoldItem"}, {"DiamondItem"}, {"BtnExpand", &button}}),
             ui::WantsOutlets("UI/Hud/OperationUI",
                              {{"TouchImage"}, {"UnlockItem"}, {"KitchenwareInfoItem"}, {"KitchenwareTipItem"}}),
             ui::WantsOutlets("UI/Hud/CommonTipUI",
                              {{"CommonTipWindow"}, {"Mask", &button}, {"TxtContent", &label}, {"CommonTipItem"}}),
             ui::WantsOutlets("UI/Hud/FlyPropUI", {{"GoldItem"},
                                                   {"GoldParent"},
                                                   {"DiamondItem"},
                                                   {"DiamondParent"},
                                                   {"ActivityGoldItem"},
                                                   {"ActivityGoldParent"}}),
             ui::WantsOutlets("UI/Tip/HudTipUI", {{"WaitingItem"},
                                                  {"FoodWaitings"},
                                                  {"KitchenwareTagItem"},
                                                  {"KitchenwareTips"},
                                                  {"FoodDetailItem"},
                                                  {"Orders"},
                                                  {"TxtEarnItem"},
                                                  {"Earns"},
                                                  {"MakeTheBedTipItem"},
                                                  {"MakeTheBedTip"},
                                                  {"FortuneCatTipItem"},
                                                  {"FoodTipItem"}})})
        types.rules.push_back(std::move(rule));
}

}  // namespace game
