/*
 * Decides whether the player may be asked for a rating and opens the window for it, hands texts to
 * the platform's sharing, and shows the advice on health. The ShowEvaluate_M overloads differ in
 * where the view comes from; they begin with IsCanShowEvaluate and show through OpenRating.
 * Between the two, `hasDrivenEvaluate` tells that the game's own procedure has already started and
 * no window is needed. The advice is a copy of a built-in template made on creation; without it,
 * showing and closing have no effect.
 */
#include "sdk/AppUserManager.h"

#include "core/messages/GlobalEventType.h"
#include "core/settings/GlobalData.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Record.h"
#include "sdk/AppInfoManager.h"
#include "sdk/SDKToolManager.h"
#include "sdk/prompts/EvaluateUI.h"
#include "ui/windows/UIModule.h"

namespace sdk {
namespace {

using core::CLog;
using core::GlobalData;

constexpr const char* kRatingStyle = "pingjia2020";
constexpr int kOwnInformationPage = 2;

/// What a shared link leads to.
struct DynamicLinksData {
    // WriteRecord gets these by position in ShareDynamicLinks, so their order matters there.
    std::string title, content, urlparam;
    static void Describe(engine::TypeBuilder<DynamicLinksData>& type)
    {
        type.Name("VorqSDK.DynamicLinksData").Field<&DynamicLinksData::title>("title");
        type.Field<&DynamicLinksData::content>("content").Field<&DynamicLinksData::urlparam>("urlparam");
    }
};

// The comma logs the reason and then yields false, so a check can refuse in a single return.
bool Refuse(const char* reason) { return CLog::SDKLog(reason), false; }

}  // namespace

void AppUserManager::OnCreated()
{
    LoadAntiAddiction();
    ListenToServer();
}

void AppUserManager::ListenToServer()
{
    // Cleared first, so that calling this again doesn't make the handler run twice for one error.
    listeners.Clear();
    listeners.Add<&AppUserManager::HttpServerErrorCode>(this, core::GlobalEventType::HttpServerErrorCode);
}

// --- rating ----------------------------------------------------------------------------------------------------

void AppUserManager::DriveEvaluateUserChoise(int stars)
{
    if (!driveEvaluate) return CLog::SDKLog("激励评价流程未赋值，请调用:SetDriveEvaluateProcedure");
    driveEvaluate->OnDriveEvaluateRated(stars);
}

// More than a question: with style "3.4" or "3.5" a yes may already have started the game's own
// procedure. Call it once per display, right before the rating is shown.
bool AppUserManager::IsCanShowEvaluate()
{
    const std::string style = AppInfoManager::GetOnlineConfigParams(kRatingStyle);
    if (SDKToolManager::GetNetworkingStateStatic() == 0) return Refuse("显示评价失败----网络未打开");
    if (GlobalData::IsShowEvaluate == 1) return Refuse("显示评价失败----已经弹出了评价");
    // Comes before the comparison, which needs today's number in `Day`: a last display on day 12
    // refuses on day 12 and passes on day 13.
    GlobalData::CheckNewDay();
    if (GlobalData::LastShowEvaluateUIDay >= GlobalData::Day) return Refuse("显示评价失败----今天已经弹出了评价了");
    if (!SDKExtension::IsOpen(SDKOpenFunction::ShowEvaluate)) return Refuse("显示评价失败----评价开关被关闭");
    if (style == "0") return Refuse("显示评价失败----pingjia2020在线参数为0");
    if (!SDKExtension::IsOpen(SDKOpenFunction::DesignMode)) return Refuse("显示评价失败----开了审核");

    const auto played = static_cast<float>(SDKToolManager::GetDurationTimeStatic());
    const bool isLongEnough = played >= FirstEvaluateTimes;
    CLog::SDKLog(engine::Format("App运行时长为[{0}],设置的评价第一次显示时间为[{1}] 是否显示评价[{2}]", played,
                                FirstEvaluateTimes, isLongEnough));
    if (!isLongEnough) return Refuse("显示评价失败----时长还未达到");
    // Last of all, because StartsDriveEvaluate acts and mustn't run if another check refuses.
    // Other styles, such as "2.5", pass straight to the ordinary window.
    return (style != "3.4" && style != "3.5") || StartsDriveEvaluate(style);
}

/// Only those whom an advertisement brought here are thanked for a rating.
bool AppUserManager::StartsDriveEvaluate(const std::string& style)
{
    constexpr int kUnknown = -1, kOrganic = 0;
    const int install = GetOrganicInstallStatic();
    // Passes without starting the procedure: `hasDrivenEvaluate` stays false, so OpenRating shows
    // the ordinary window.
    if (install == kUnknown) return CLog::SDKLog("在线参数配置了激励评价，但是平台获取不到用户类型。使用2.5评价"), true;
    CLog::SDKLog("使用激励评价");
    if (install == kOrganic) return Refuse("显示激励评价失败----该用户是自然量用户");
    if (!driveEvaluate) return Refuse("显示激励评价失败----激励评价流程未赋值，请调用:SetDriveEvaluateProcedure");
    // A single ordinary rating shown before rules out the rewarded one.
    if (GlobalData::ShowEvaluateUICount != 0) return Refuse("显示激励评价失败----已经显示了普通评价");
    driveEvaluate->StartDriveEvaluate(style);
    hasDrivenEvaluate = true;
    return true;
}

bool AppUserManager::ShowEvaluate_M(Closed closed)
{
    if (!I().IsCanShowEvaluate()) return false;
    const auto collection = engine::Assets::Get().BuiltIn<core::ResourceCollection>("ResourceCollection");
    // Without a collection, or with the group None, `view` is null and the rating window is asked
    // for without one.
    const bool hasView = collection && collection->domainGroup != core::DomainGroup::None;
    const engine::Template* view = hasView ? collection->Evaluate.get() : nullptr;
    if (collection)
        CLog::SDKLog(engine::Format("评价采取域名[{0}]的资源[{1}]", engine::EnumName(collection->domainGroup),
                                    view ? view->Name() : ""));
    return OpenRating(view, std::move(closed));
}

bool AppUserManager::ShowEvaluate_M(core::DomainGroup group, Closed closed)
{
    if (!I().IsCanShowEvaluate()) return false;
    const std::string name(engine::EnumName(group));
    const auto view = engine::Assets::Get().BuiltIn<engine::Template>("Evaluate" + name);
    // A missing view doesn't matter once the game's own procedure has started. OpenRating must
    // still run then, as it clears the flag; left set, it would swallow the next ordinary rating.
    if (view || I().hasDrivenEvaluate) return OpenRating(view.get(), std::move(closed));
    CLog::Warning(engine::Format("显示评价失败：请导入对应域名[{0}]的相应评价资源", name));
    return false;
}

bool AppUserManager::ShowEvaluate_M(const engine::Template& view, Closed closed)
{
    return I().IsCanShowEvaluate() && OpenRating(&view, std::move(closed));
}

/// The game's own window counts like one of these.
bool AppUserManager::OpenRating(const engine::Template* view, Closed closed)
{
    // Takes the flag back as it reads it, so it covers one display. The display is counted, but
    // `view` goes unused and `closed` isn't called.
    if (std::exchange(I().hasDrivenEvaluate, false)) return EvaluateUI::CountDisplay(), true;
    EvaluateUI::ShowEvaluateUI(AppInfoManager::GetOnlineConfigParams(kRatingStyle), view, std::move(closed));
    return true;
}

// --- sharing ---------------------------------------------------------------------------------------------------

void AppUserManager::ShowShare(const std::string& title)
{
    const std::string online = AppInfoManager::GetOnlineConfigParams("EnShare");
    // The online text, if there is one, replaces the title, and the link follows without a space:
    // "Play" and "abc" give "Playabc". Title and text are then the same.
    const std::string link = GetShareUrl(), text = (online.empty() ? title : online) + link;
    ShareText(text, text, link);
}

void AppUserManager::ShowShareApp(int type, const std::string& title, const std::string& text, const Texts& arguments,
                                  const std::string& image)
{
    ShareApp(type, title, text, image, arguments, 0);
}

void AppUserManager::WXShareAppMessage(const std::string& title, const std::string& image)
{
    ShareApp(0, title, "", image, {}, 0);
}

void AppUserManager::ShareDynamicLinks(const std::string& title, const std::string& content,
                                       const std::string& urlparam)
{
    GameShareDynamicLinks(engine::WriteRecord(DynamicLinksData{title, content, urlparam}));
}

bool AppUserManager::IsShowGameCollection() { return AppInfoManager::ShowMoreGameStatic(); }

// --- advice on health ------------------------------------------------------------------------------------------

void AppUserManager::LoadAntiAddiction()
{
    const auto original = engine::Assets::Get().BuiltIn<engine::Template>("AntiAddiction");
    // Hangs below this manager's own object. If the template is missing, the pointer stays as it
    // was, which the other two methods test for.
    if (original) AntiAddictionPrefab = &engine::SceneObject::Copy(original->Root(), {.parent = &GetObject()});
}

void AppUserManager::ShowAntiAddiction(bool isTop, float offsetY, const std::string& color, const std::string& text)
{
    // With that version of the information page the banner is neither shown nor closed from here;
    // CloseAntiAddiction makes the same test.
    if (SDKToolManager::GetAppInfoPageVersion() == kOwnInformationPage)
        return CLog::SDKLog("显示防沉迷失败----启用公共信息页");
    auto* banner = AntiAddictionPrefab ? AntiAddictionPrefab->GetComponent<IAntiAddiction>() : nullptr;
    if (!banner) return;
    engine::SceneObject& layer = ui::UIModule::I()._GetUINode(engine::EnumName(ui::EUINode::UIMessage));
    // The place is set anew at each display, before the text. Without a RectTransform above the
    // layer that step is skipped and the text is shown all the same.
    if (auto* root = layer.GetComponentInParents<engine::RectTransform>())
        banner->InitAntiAddiction(layer, *root, isTop, offsetY);
    banner->ShowAntiAddiction(color, text);
}

void AppUserManager::CloseAntiAddiction()
{
    if (SDKToolManager::GetAppInfoPageVersion() == kOwnInformationPage || !AntiAddictionPrefab) return;
    if (auto* banner = AntiAddictionPrefab->GetComponent<IAntiAddiction>()) banner->CloseAntiAddiction();
}

}  // namespace sdk
