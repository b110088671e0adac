/*
 * Sets up the age badge once: at level 0 the button is hidden, otherwise it gets a picture that
 * fits the level and opens the platform's notice when clicked.
 */
#include "game/windows/boot/UnderAgeLimitLevel.h"

#include "core/log/CLog.h"
#include "engine/ui/Image.h"
#include "sdk/AppUserManager.h"
#include "sdk/SDKToolManager.h"

namespace game {

void UnderAgeLimitLevel::Start()
{
    using core::CLog;
    using sdk::AppUserManager;
    constexpr int kOwnInformationPage = 2;
    if (!m_button) return CLog::Warning("SDK:适龄提醒按钮未找到");
    // The choice below reaches index 2, so three pictures are required.
    if (imgs.size() < 3) return CLog::Warning("SDK:适龄提醒所需的按钮图不全");
    const bool isElsewhere = sdk::SDKToolManager::GetAppInfoPageVersion() == kOwnInformationPage;
    const int level = isElsewhere ? 0 : AppUserManager::GetUnderAgeLimitLevelStatic();
    m_button->GetObject().SetActive(level != 0);
    if (level == 0) return CLog::Log("SDK:适龄提醒返回值是0，隐藏适龄提醒按钮");
    // Level 16 takes picture 2, level 12 picture 1, and any other, such as 8, picture 0.
    if (auto* image = m_button->GetObject().GetComponent<engine::Image>())
        image->SetSprite(imgs[level == 16 ? 2 : level == 12 ? 1 : 0]);
    m_button->onClick.Add(&AppUserManager::ShowEligibleAgeAlertStatic);
}

}  // namespace game
