/*
 * Keeps track of one advertisement that is drawn over a window, and of the request it came from.
 * ShowNativeAd asks for a status, lays out the placeholder to match, measures it and hands the
 * pixel areas to the platform. The id it gets back stays in currInformationFlowId, where -1 means
 * that nothing is shown. The callback and the change of screen size start from that id and the
 * remembered request, and find the placeholder's parts again through the window's root.
 */
#include "engine/base/Format.h"
#include "engine/device/Screen.h"
#include "engine/tasks/Wait.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "sdk/AdsManager.h"
#include "sdk/files/Util.h"
#include "ui/extension/UIExtension.h"
#include "ui/view/UIOutlet.h"
#include "ui/windows/UIModule.h"

// Advertisements that look like part of a window: the platform draws them over a placeholder.

namespace sdk {
namespace {

using core::CLog;
using engine::SceneObject;
constexpr auto kAll = SceneObject::Search::All;

constexpr int kPlace = 99, kFirstScene = 2;
// The values are compared with what GetAdsStatusStatic returns, so their order is fixed. Lay also
// takes the first and the last of them as the ends of the valid range.
enum Status { kNothing, kPicture, kPictureAndFooter, kFooter };
constexpr int kClosedForGood = 3;

/// The placeholder. It is found by the names of its objects, or by its outlets.
class Placeholder {
public:
    // A part that isn't found stays null, and the methods below check for that, so a window may
    // leave out a footer or a snowflake.
    Placeholder(const SceneObject& root, bool hasOutlets) : hasOutlets(hasOutlets)
    {
        const auto* table = hasOutlets ? root.GetComponent<ui::IUIoutlet>() : nullptr;
        const ui::OutletMap outlets = table ? table->ToMap() : ui::OutletMap();
        const auto find = [&](const char* name) {
            const auto found = outlets.find(name);
            // With outlets a missing name gives null; there is no second try by the object's name.
            return hasOutlets ? (found == outlets.end() ? nullptr : found->second.Get()) : root.Find(name);
        };
        picture = find("PictureRect");
        footer = find("FooterRect");
        snowflake = find("SnowflakeImg");
        after = hasOutlets ? find("afterAd") : nullptr;
        // Without outlets the mask is looked for below the picture, so the picture has to be found
        // first. If it has no mask yet, one is made there and found again by its name the next
        // time.
        mask = hasOutlets ? find("PictureMask") : picture ? picture->Find("PictureMask") : nullptr;
        if (!mask && !hasOutlets && picture) AddMask();
    }

    // Picks the parts for a status. With 2 the window's own picture goes off while the mask and
    // the footer go on; with 0 only the picture is left. A status outside 0 to 3 hides the
    // snowflake and the text and leaves the rest as it was.
    void Lay(int status) const
    {
        HideSnowflake();
        ShowText(false);
        if (status < kNothing || status > kFooter) return;
        Show(picture, status == kNothing || status == kFooter);
        if (mask) mask->SetActive(status == kPicture || status == kPictureAndFooter);
        Show(footer, status == kPictureAndFooter || status == kFooter);
        ShowText(status == kFooter);
    }
    void HideSnowflake() const
    {
        if (snowflake) snowflake->SetActive(false);
    }
    engine::RectTransform* Picture() const
    {
        return picture ? picture->GetComponent<engine::RectTransform>() : nullptr;
    }
    engine::RectTransform* Footer() const { return footer ? footer->GetComponent<engine::RectTransform>() : nullptr; }

private:
    void AddMask()
    {
        mask = &SceneObject::Create("PictureMask", picture);
        mask->AddComponent<engine::RectTransform>().Fill();
        mask->AddComponent<engine::Image>();
    }
    // With outlets the whole object is switched. Without them only its image is, because the mask
    // and the label hang below the picture and have to stay active.
    void Show(SceneObject* part, bool on) const
    {
        if (!part) return;
        if (hasOutlets) return part->SetActive(on);
        if (auto* image = part->GetComponent<engine::Image>()) image->SetEnabled(on);
    }
    void ShowText(bool on) const
    {
        if (after) after->SetActive(on);
        auto* text = hasOutlets || !picture ? nullptr : picture->GetComponentBelow<engine::Label>(kAll);
        // The label is only made transparent, so its object stays active.
        if (text) ui::UIExtension::SetAlpha(text, on ? 1 : 0);
    }

    bool hasOutlets;
    SceneObject *picture, *footer, *mask, *snowflake, *after;
};

/// Left, top, width and height in pixels, from the upper left corner of the screen or of another one.
Ints PixelsOf(const engine::RectTransform* rect, const Ints& from = {0, 0})
{
    const engine::Camera* camera = ui::UIModule::I().UICamera.Get();
    // A part that is absent gives four zeros, an empty area, and the offset isn't taken off.
    if (!rect || !camera) return {0, 0, 0, 0};
    const auto [topLeft, bottomLeft, topRight, bottomRight] = ui::UIExtension::GetRect4ScreenPointPoint(*rect, *camera);
    // Screen points count upwards from the bottom, while the result counts down from the top. On a
    // screen 1920 high, corners at y 1500 and 1200 give a top of 420 and a height of 300; measured
    // from an area whose top is 400, the top becomes 20.
    return {static_cast<int>(topLeft.x) - from[0],
            static_cast<int>(static_cast<float>(engine::Screen::Height()) - topLeft.y) - from[1],
            static_cast<int>(topRight.x - topLeft.x), static_cast<int>(topLeft.y - bottomLeft.y)};
}

}  // namespace

int AdsManager::ShowInformationFlow(engine::RectTransform& root) { return ShowNativeAd({&root, kFirstScene, false}); }

int AdsManager::ShowInformationFlowNew(engine::RectTransform& root, int SceneId)
{
    return ShowNativeAd({&root, SceneId, true});
}

int AdsManager::ShowNativeAd(const NativeAd& ad)
{
    nativeAd = ad;
    const Placeholder placeholder(ad.root->GetObject(), ad.hasOutlets);
    // When advertisements are removed, the status isn't asked for at all and the window gets its
    // own picture back.
    const int status = IsOpenRemoveAds_Override() ? kNothing : GetAdsStatusStatic(ad.scene, kPlace);
    CLog::AdsLog(fmt::format("Ads:信息流状态====={}", status));
    // This comes before the return below, so that the placeholder is also put right when there is
    // nothing to show.
    placeholder.Lay(status);
    if (status == kNothing) return currInformationFlowId = -1;
    const Ints area = PixelsOf(ad.root.Get());
    // The picture and the footer are measured from the corner of the whole area, not from that of
    // the screen.
    currInformationFlowId =
        ShowAdsStatic(ad.scene, kPlace, area, PixelsOf(placeholder.Picture(), area),
                      PixelsOf(placeholder.Footer(), area), TitleColor, ActionBackgroundColor, ActionColor);
    return currInformationFlowId;
}

void AdsManager::RemoveInformationFlow(int id)
{
    if (id < 0) return;
    CLog::AdsLog(fmt::format("Ads:InformationFlow====移除信息流[{}]", currInformationFlowId));
    // The id is already -1 when the platform is called, so a second removal ends at the check of a
    // negative id.
    RemoveAdsWidgetStatic(std::exchange(currInformationFlowId, -1));
}

void AdsManager::requestGameOverBigAdsCallback(const std::string& data)
{
    CLog::AdsLog("Ads:requestGameOverBigAdsCallback" + data);
    const int result = Util::IntOf(Util::DataParse(data), "result");
    // The root is checked as well as the id, since the window may have gone before the platform
    // answers.
    if (currInformationFlowId < 0 || !nativeAd.root) return CLog::AdsLog("Ads:请求移除信息流失败，信息流ID为小于0");
    const Placeholder placeholder(nativeAd.root->GetObject(), nativeAd.hasOutlets);
    if (result != kClosedForGood) return placeholder.HideSnowflake();
    placeholder.Lay(kNothing);
    RemoveAdsWidgetStatic(currInformationFlowId);
}

/// The advertisement doesn't move with the window: it is shown anew, as it was.
engine::Task<> AdsManager::NotifyScreenSizeChanged()
{
    constexpr double kUntilLaidOut = 0.2;
    if (currInformationFlowId < 0 || !nativeAd.root) {
        CLog::AdsLog("Ads:InformationFlow====信息流还没有显示，不用处理分辨率变化导致信息流错位问题");
        co_return;
    }
    // The window needs a moment to take its new size; areas measured at once could still be the
    // old ones.
    co_await engine::Seconds(kUntilLaidOut);
    CLog::AdsLog(
        engine::Format("Ads:InformationFlow====屏幕分辨率发生变化,关闭信息流。重新打开一次 "
                       "Screen.height[{0}] Screen.width[{1}]",
                       engine::Screen::Height(), engine::Screen::Width()));
    RemoveInformationFlow(currInformationFlowId);
    // The window may have closed during the wait, so its root is checked once more. Removal leaves
    // nativeAd alone, which is why the same request can be used again.
    if (nativeAd.root) ShowNativeAd(nativeAd);
}

}  // namespace sdk
