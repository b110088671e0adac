#include "game/windows/WindowRules.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "sdk/ads/UIVideoBtn.h"
#include "ui/lists/DynamicList.h"
#include "ui/view/OutletRule.h"

namespace game {

void AddWindowRules(engine::ContentTypes& types)
{
    using engine::TypeOf;
    const engine::Type &button = TypeOf<engine::Button>(), &image = TypeOf<engine::Image>();
    const engine::Type &label = TypeOf<engine::Label>(), &slider = TypeOf<engine::Slider>();
    const engine::Type &scroll = TypeOf<engine::ScrollView>(), &list = TypeOf<ui::DynamicList>();
    const engine::Type &video = TypeOf<sdk::UIVideoBtn>(), &toggle = TypeOf<engine::Toggle>();
    for (engine::TemplateRule& rule : std::vector<engine::TemplateRule>{
             ui::WantsOutlets("UI/MainMenu/LoadingUI", {{"Mask"}, {"Slider", &slider}, {"TxtTitle", &label}}),
             ui::WantsOutlets(
                 "UI/MainMenu/TransitionUI",
                 {{"ImgCurrent", &image}, {"ImgArrow", &image}, {"ImgNext", &image}, {"FloatText", &label}}),
             ui::WantsOutlets("UI/MainMenu/TransitionChapterUI", {{"TxtFrom", &label}, {"TxtTo", &label}}),
             ui::WantsOutlets("UI/Hud/GameUI", {{"TopInfo"},
                                                {"GoldItem"},
                                                {"DiamondItem"},
                                                {"BtnsParent"},
                                                {"BtnExpand", &button},
                                                {"BtnShopFacility", &button},
                                                {"BtnShopBuff", &button},
                                                {"BtnBuffVideo", &video},
                                                {"TxtBuffRate", &label},
                                                {"TxtBuffTime", &label},
                                                {"BuffColding"},
                                                {"TxtBuffColdTime", &label},
                                                {"Buff2Colding"},
                                                {"TxtBuff2ColdTime", &label},
                                                {"Buff5Colding"},
                                                {"TxtBuff5ColdTime", &label},
                                                {"BtnPublicity", &button},
                                                {"PublicityNormal"},
                                                {"Publicity"},
                                                {"PublicityColding"},
                                                {"txtNotice"},
                                                {"ImgFoodIcon", &image},
                                                {"TxtPromoteTime", &label},
                                                {"TxtColdTime", &label}}),
             ui::WantsOutlets(
                 "UI/Shop/ShopBuffUI",
                 {{"Mask", &image}, {"BtnClose", &button}, {"ScrollView", &scroll}, {"Content"}, {"ShopBuffItem"}}),
             ui::WantsOutlets(
                 "UI/Shop/ShopFacilityUI",
                 {{"Mask", &image}, {"BtnClose", &button}, {"ScrollView", &scroll}, {"Content", &list}, {"Empty"}}),
             ui::WantsOutlets("UI/Shop/ShopExpandUI", {{"Mask", &image},
                                                       {"BtnClose", &button},
                                                       {"BtnMap", &button},
                                                       {"BtnExpand", &button},
                                                       {"ShopExpandItem"},
                                                       {"ShopExpandItemNew"},
                                                       {"Reward"},
                                                       {"TxtReward", &label},
                                                       {"TxtTip", &label},
                                                       {"TxtDes"},
                                                       {"TxtExpand", &label},
                                                       {"TxtExpandDisable", &label}}),
             ui::WantsOutlets("UI/Shop/OfflineRewardUI", {{"BtnClose", &button},
                                                          {"BtnReceive", &video},
                                                          {"Slider", &slider},
                                                          {"TxtReward", &label},
                                                          {"TxtDoubleReward", &label},
                                                          {"TxtOfflineTime", &label},
                                                          {"TxtTip", &label}}),
             ui::WantsOutlets(
                 "UI/Shop/PublicityUI",
                 {{"Mask", &image}, {"BtnClose", &button}, {"ScrollView", &scroll}, {"Content"}, {"PublicityItem"}}),
             ui::WantsOutlets("UI/Shop/FortuneCatUI", {{"Mask", &image},
                                                       {"BtnClose", &button},
                                                       {"BtnCliam", &video},
                                                       {"TxtDes", &label},
                                                       {"TxtGold", &label},
                                                       {"TxtDoubleReward", &label},
                                                       {"imgRemoveAD"}}),
             ui::WantsOutlets("UI/Shop/ShopMapUI", {{"BtnClose", &button}, {"TouchImage"}, {"AnimationRoot"}}),
             ui::WantsOutlets("UI/GM/GMUI", {{"Mask", &button},
                                             {"BtnAddGold", &button},
                                             {"BtnAddMoreGold", &button},
                                             {"BtnAddDiamond", &button},
                                             {"BtnJumpLevel", &button},
                                             {"BtnKitchenFullLevel", &button},
                                             {"BtnAddTipsRate", &button},
                                             {"BtnResetPublicityTime", &button},
                                             {"BtnResetPublicityColdTime", &button},
                                             {"BtnShowFortuneCat", &button},
                                             {"BtnHideFortuneCat", &button},
                                             {"ImgChangeTimeState", &button},
                                             {"BtnDecorations", &button},
                                             {"DecorationGMItem"},
                                             {"TxtGoldTipRate", &label},
                                             {"TxtOrderSpeed", &label},
                                             {"TxtTimeState", &label},
                                             {"TxtRoleSpedInfo", &label}}),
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
             ui::WantsOutlets("UI/Hud/SettingUI", {{"BtnClose", &button},
                                                   {"btnRestoreBuy", &button},
                                                   {"btnShare", &button},
                                                   {"btnFeedback", &button},
                                                   {"TogVibra", &toggle},
                                                   {"TogSound", &toggle},
                                                   {"TogBGM", &toggle},
                                                   {"btnPrivacyPolicy", &button},
                                                   {"btnUserAgreement", &button},
                                                   {"btnGDPR", &button}}),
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
