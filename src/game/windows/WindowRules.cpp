/*
 * Lists, by path, the objects that each window or item must contain, and turns every entry into a
 * rule. AddWindowRules walks the table, Read splits an entry's text into object names with the
 * component each should carry, and ui::WantsOutlets makes the rule that is appended to
 * types.rules. Component names are looked up in types.components, so the components have to be
 * registered there before AddWindowRules runs. Nothing is remembered between calls: a second call
 * with the same types adds all the rules again.
 */
#include "game/windows/WindowRules.h"

#include <stdexcept>

#include "engine/base/Split.h"
#include "ui/view/OutletRule.h"

namespace game {
namespace {

// Both pointers refer to string literals, which last for the whole program, so an entry owns
// nothing and the views that Read cuts from its text stay valid.
struct Window {
    const char* path;
    const char* outlets;  ///< any objects, then those that carry a component: "Content Button: BtnClose BtnBuy"
};

// A word with a colon at its end is a heading and holds until the next heading or the end of the
// text. No heading leads back to "any object", so plain objects must come first. The heading
// decides, not the prefix of a name: ImgChangeTimeState in GMUI is wanted as a Button.
// Neighbouring literals are joined with nothing between them, so each piece but the last needs its
// closing space. Without it, "ImgDecorationTip" and "PublicityNormal" in GameUI would become a
// single name.
constexpr Window kWindows[] = {
    {"UI/MainMenu/LoadingUI", "Mask Label: TxtTitle Slider: Slider"},
    {"UI/MainMenu/TransitionUI", "Label: FloatText Image: ImgCurrent ImgArrow ImgNext"},
    {"UI/MainMenu/TransitionChapterUI", "Label: TxtFrom TxtTo"},
    {"UI/Hud/GameUI",
     "TopInfo GoldItem DiamondItem BtnsParent BuffColding Buff2Colding Buff5Colding ShopTip ImgDecorationTip "
     "PublicityNormal Publicity PublicityColding txtNotice ImgInviteAble ImgInviting InviteTip ImgTimeIcon "
     "ImgRewardTip MapPassTip Label: TxtBuffRate TxtBuffTime TxtBuffColdTime TxtBuff2ColdTime TxtBuff5ColdTime "
     "TxtPromoteTime TxtColdTime TxtInviteTime TxtActicityTime TxtTaskReward Image: ImgFoodIcon ImgActivityIcon "
     "Button: BtnExpand BtnShopFacility BtnShopBuff BtnShop BtnDecoration BtnPublicity BtnInvite BtnActivity "
     "BtnActivityTask BtnActivityBack BtnStarterPack BtnSummerPack BtnRemoveADPack BtnMapPass "
     "UIVideoBtn: BtnBuffVideo"},
    {"UI/Shop/ShopFacilityUI", "Empty Image: Mask Button: BtnClose ScrollView: ScrollView DynamicList: Content"},
    {"UI/Shop/ShopExpandUI",
     "ShopExpandItem ShopExpandItemNew Reward TxtDes RectTransform: Panel Label: TxtReward TxtTip TxtExpand "
     "TxtExpandDisable Image: Mask Button: BtnClose BtnMap BtnExpand"},
    {"UI/Shop/OfflineRewardUI",
     "Label: TxtReward TxtDoubleReward TxtOfflineTime TxtTip Button: BtnClose UIVideoBtn: BtnReceive Slider: Slider"},
    {"UI/Shop/PublicityUI", "Content PublicityItem Image: Mask Button: BtnClose ScrollView: ScrollView"},
    {"UI/Shop/FortuneCatUI",
     "objReceiveArea Label: TxtDes TxtGold TxtDoubleReward Image: Mask imgRemoveAD Button: BtnClose "
     "UIVideoBtn: BtnCliam"},
    {"UI/Shop/ShopMapUI", "TouchImage AnimationRoot Button: BtnClose"},
    {"UI/Activity/ActivityEventUI",
     "Label: TxtTitle TxtTaskTime TxtTaskDes RawImage: ImgActivityIcon Button: BtnConfirm"},
    {"UI/Activity/ActivityTaskUI",
     "Label: TxtTitle TxtTaskTime Image: Mask Button: BtnClose ScrollView: ScrollView DynamicList: Content"},
    {"UI/Helpers/InviteUI", "Panel AnimationRoot Label: TxtTitle Button: BtnClose"},
    {"UI/Item/InviteAbleStateItem", "Content Label: TxtDes"},
    {"UI/Item/InviteItem", "PackContent Label: TxtName RawImage: ImgCat Button: BtnInvite"},
    {"UI/Item/InviteingStateItem",
     "PackContent Inviting InviteLengThen Label: TxtName TxtColdingTime TxtOffer TxtLengThenDes RawImage: CatModel "
     "Button: BtnCancel UIVideoBtn: BtnAddTime"},
    {"UI/Item/InviteColdingStateItem", "Label: TxtColdingTime"},
    {"UI/GM/GMUI",
     "DecorationGMItem Label: TxtGoldTipRate TxtOrderSpeed TxtTimeState TxtRoleSpedInfo Button: Mask BtnAddGold "
     "BtnAddMoreGold BtnAddDiamond BtnJumpLevel BtnKitchenFullLevel BtnAddTipsRate BtnResetActivityTime "
     "BtnResetActivityPrepareTime BtnResetPublicityTime BtnResetPublicityColdTime BtnShowFortuneCat BtnHideFortuneCat "
     "ImgChangeTimeState BtnDecorations"},
    {"UI/Item/DecorationItem", "Parent ImgSelect ImgMask EquipedTag ImgTip Label: TxtLevel Image: ImgBg ImgIcon"},
    {"UI/Item/PropItem", "Label: TxtDes Image: ImgBg ImgIcon"},
    {"UI/Item/DecorationAbilityItem", "EmptyState ImgMask Label: TxtDes Image: ImgBg"},
    {"UI/Decoration/DecorationUI",
     "GoldItem DiamondItem Normal TouchImage SlotCloth SlotHat SlotHandHold ImgComposeTip Compose Stage1 "
     "ComposeStage2Item EmptyState Label: TxtAbility RawImage: RawImage Button: BtnClose ImgTip BtnCompose "
     "Toggle: TabCloth TabHat TabHandHold DynamicList: Content"},
    {"UI/Decoration/DecorationDetailUI",
     "DiamondItem DecorationItem DecorationAbilityItem Label: TxtName TxtQuality TxtAbility TxtRaiseNum TxtLevelUp "
     "Button: BtnClose BtnReset BtnLevelUp BtnEquip BtnUnEquip"},
    {"UI/Decoration/DecorationWithoutPropertyDetailUI",
     "DecorationItem Label: TxtName TxtQuality TxtAbility Button: BtnClose"},
    {"UI/Decoration/DecorationEarnDetailUI", "DecorationAbilityItem NoExtra Label: TxtAbility Button: BtnClose"},
    {"UI/Decoration/DecorationResetUI", "DiamondItem ItemNow ItemThen ItemDiamonds Button: BtnClose BtnReset"},
    {"UI/Decoration/DecorationComposeUI",
     "DecorationItemMain DecorationItemPart1 DecorationItemPart2 ContentStage2 ImgLight Label: TxtName TxtQuality "
     "Button: BtnClaim"},
    {"UI/Store/OpenBoxUI",
     "BoxContent Items DecorationItem Label: TxtName TxtQuality Image: ImgLight Beam Button: BtnClaim "
     "Animator: Content PictureAnimator: Box"},
    {"UI/Store/ShopUI",
     "SuitCasesItem SpecialIffersItem PiggyBankItem BoostersItem GemsItem GoldItem DiamondItem Image: Mask "
     "Button: BtnClose ScrollView: ScrollView"},
    {"UI/Store/SuitCasesItem", "ShopTitleItem ShopBoxItem"},
    {"UI/Store/ShopBoxItem",
     "ImgColding Tip Label: TxtTitle TxtDes TxtConsume TxtColding Image: ImgBG ImgIcon UIVideoBtn: BtnBuy"},
    {"UI/Store/SpecialIffersItem", "ShopTitleItem Swiper: Swiper"},
    {"UI/Store/PiggyBankItem",
     "ShopTitleItem ImgTip Label: TxtGetDiamond TxtDiamondNum TxtTitle Button: BtnGetDiamond Slider: Slider"},
    {"UI/Store/BoostersItem", "ShopTitleItem ShopBoosterItem"},
    {"UI/Store/ShopBoosterItem", "Label: TxtTitle TxtDes TxtConsume Image: ImgIcon Button: BtnBuy"},
    {"UI/Store/GemsItem", "ShopTitleItem ShopGemItem"},
    {"UI/Store/ShopGemItem", "Label: TxtTitle TxtBefore TxtNow TxtConsume Image: ImgIcon Button: BtnBuy"},
    {"UI/Store/BoxDetailUI",
     "TierRateItem ImgColding Label: TxtTitle TxtConsume TxtFree TxtColding Image: ImgBoxIcon Button: BtnClose "
     "BtnOpen UIVideoBtn: BtnVideoOpen"},
    {"UI/Store/RemoveADPackUI", "PackContent DecorationItem Label: TxtDes Button: BtnBuy BtnClose"},
    {"UI/Store/RemoveISADPackUI", "PackContent DecorationItem Label: TxtDes Button: BtnBuy BtnCancel"},
    {"UI/Store/StarterPackUI", "PackContent DecorationItem Label: TxtDes Button: BtnBuy BtnClose"},
    {"UI/Store/SummerPackUI", "PackContent DecorationItem Label: TxtDes TxtPrice txtTimer Button: BtnBuy BtnClose"},
    {"UI/Store/MapPassUI", "Content MapItem Button: btnClose"},
    {"UI/Store/MapPassPopUI",
     "Content ShopPassItem btnPurchased Label: txtTitle txtProgress txtPrice Button: btnClose btnPurchase"},
    {"UI/Skin/SkinUI",
     "PageItem pageLayout skinContent SkinItem Label: texCoinNum txtADReward Button: btnBack UIVideoBtn: btnWatchAD"},
    {"UI/Hud/OperationUI", "TouchImage UnlockItem KitchenwareInfoItem KitchenwareTipItem"},
    {"UI/Hud/CommonTipUI", "CommonTipWindow CommonTipItem Label: TxtContent Button: Mask"},
    {"UI/Hud/FlyPropUI", "GoldItem GoldParent DiamondItem DiamondParent ActivityGoldItem ActivityGoldParent"},
    {"UI/Hud/SettingUI",
     "Button: BtnClose btnRestoreBuy btnShare btnFeedback btnPrivacyPolicy btnUserAgreement btnGDPR Toggle: TogVibra "
     "TogSound TogBGM"},
    {"UI/Tip/HudTipUI",
     "WaitingItem FoodWaitings KitchenwareTagItem KitchenwareTips FoodDetailItem Orders TxtEarnItem Earns "
     "MakeTheBedTipItem MakeTheBedTip FortuneCatTipItem CatHelperTipItem FoodTipItem"},
};

// Reads the words from left to right and keeps their order. "Mask Label: TxtTitle Slider: Slider"
// gives three outlets: Mask with no component, TxtTitle with Label, and Slider with the component
// Slider. In the last pair only the colon tells the heading from the object.
std::vector<ui::WantedOutlet> Read(std::string_view outlets, const engine::TypeTable& components)
{
    std::vector<ui::WantedOutlet> wanted;
    // Null until the first heading, and stored as such, which stands for an object of any kind.
    const engine::Type* component = nullptr;
    for (const std::string_view word : engine::Split(outlets, ' ')) {
        if (!word.ends_with(':')) {
            // The name is copied, but the component is only pointed to, so the type found in the
            // table must live as long as the outlets are used.
            wanted.push_back({std::string(word), component});
            continue;
        }
        // Drops the colon before the lookup: "Label:" has 6 characters, so the first 5 are taken.
        // The result applies to all names up to the next heading.
        component = components.Find(word.substr(0, word.size() - 1));
        // A misspelt heading must not pass as null, since its objects would then be accepted
        // without the component. The word in the message still has its colon.
        if (!component) throw std::invalid_argument("there is no component " + std::string(word));
    }
    return wanted;
}

}  // namespace

// Appends in the order of the table and leaves rules that are already there alone.
void AddWindowRules(engine::ContentTypes& types)
{
    // Read runs before push_back, so an entry that throws adds no rule itself, but those of the
    // entries before it stay in types.rules.
    for (const Window& window : kWindows)
        types.rules.push_back(ui::WantsOutlets(window.path, Read(window.outlets, types.components)));
}

}  // namespace game
