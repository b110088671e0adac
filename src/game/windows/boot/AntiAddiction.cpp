/*
 * Runs a line of health advice across the screen at an even speed. Start chooses the text and
 * prepares a paused, looping tween; InitAntiAddiction fits the strip to a window;
 * ShowAntiAddiction fills in the text and starts Run; CloseAntiAddiction hides the strip and
 * pauses the tween. The static flags are shared by all instances, so showing and closing each
 * happen at most once in a run of the program.
 */
#include "game/windows/boot/AntiAddiction.h"

#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "engine/tasks/Wait.h"
#include "engine/ui/Label.h"
#include "sdk/AppUserManager.h"
#include "sdk/SDKToolManager.h"
#include "ui/lang/LangModule.h"

namespace game {
namespace {

using core::AppSetting;
using core::CLog;

constexpr int kOwnInformationPage = 2;
constexpr float kSeconds = 20, kHeight = 50;
constexpr const char* kAdvice =
    "抵制不良游戏,拒绝盗版游戏.注意自我保护,谨防受骗上当.适度游戏益脑,沉迷游戏伤身.合理安排时间,享受健康生活。";
constexpr const char* kAge = "本游戏适合8周岁(含)以上的用户使用，为了您的健康，请合理控制游戏时间。";

}  // namespace

void AntiAddiction::Start()
{
    const bool knowsAge = sdk::AppUserManager::GetUnderAgeLimitLevelStatic() != 0;
    // At level 0 the sentence about age is joined to the advice; at any other level the advice
    // stands alone.
    notice = knowsAge ? kAdvice : std::string(kAdvice) + kAge;
    // The end value of 100 is provisional: Run replaces it before the tween first plays.
    if (AntiAddictionTxt)
        marquee = engine::Tween::To(*AntiAddictionTxt, &engine::RectTransform::AnchoredPosition,
                                    &engine::RectTransform::SetAnchoredPosition, glm::vec2(100), kSeconds)
                      .Kept()
                      .Eased(engine::Ease::Linear)
                      .Looped(engine::Loops::Restart)
                      .Paused();
    GetObject().SetActive(false);
}

void AntiAddiction::InitAntiAddiction(engine::SceneObject& parent, engine::RectTransform& window, bool isTop,
                                      float offsetY)
{
    auto* rect = GetObject().GetComponent<engine::RectTransform>();
    if (wasShown || !rect) return;
    root = &window;
    GetObject().SetParent(&parent, engine::Keep::LocalPlace);
    GetTransform().SetLocalScale(glm::vec3(1));
    const glm::vec2 size = window.Size();
    // In landscape a notch widens the strip by twice its size: a window 1280 wide with BangsPixel
    // at 40 gives 1360.
    const float notch = AppSetting::IsBangs && !AppSetting::IsPortrait ? 2 * AppSetting::BangsPixel : 0;
    rect->SetSize(engine::Axis::Horizontal, size.x + notch);
    // With a height of 720 and an offsetY of 10, y is 10 at the top and -(720 - 50 + 10) = -680 at
    // the bottom.
    rect->SetAnchoredPosition({0, isTop ? offsetY : -(size.y - kHeight + offsetY)});
}

void AntiAddiction::ShowAntiAddiction(const std::string& color, const std::string& text)
{
    // The flag is set before the checks below, so a call that they refuse also uses up the one
    // showing.
    if (std::exchange(wasShown, true)) return CLog::Log("已经显示过防沉迷提示了");
    const bool isElsewhere = sdk::SDKToolManager::GetAppInfoPageVersion() == kOwnInformationPage;
    if (isElsewhere) CLog::Log("显示防沉迷失败----启用公共信息页");
    if (isElsewhere || !ui::LangModule::CheckIsChinaPhone() || !AntiAddictionTxt) return;
    if (!text.empty()) notice = text;
    if (auto* label = AntiAddictionTxt->GetObject().GetComponent<engine::Label>()) {
        label->SetText(notice);
        label->SetColor(engine::ParseColor(color).value_or(glm::vec4(1)));
    }
    GetObject().SetActive(true);
    Run();
}

/// The text has its size only after a frame.
engine::Task<> AntiAddiction::Run()
{
    co_await engine::NextFrame();
    // A text 900 wide in a window of 1280 ends at -2180. Without a window from InitAntiAddiction
    // only the text's own width counts.
    const float way = AntiAddictionTxt->Width() + (root ? root->Width() : 0);
    marquee.ChangeEnd(glm::vec2(-way, 0)).Restart();
}

void AntiAddiction::CloseAntiAddiction()
{
    if (!wasShown || std::exchange(wasClosed, true)) return;
    GetObject().SetActive(false);
    marquee.Pause();
}

}  // namespace game
