#include "core/Ports.h"

#include "core/settings/AppSetting.h"
#include "core/settings/GlobalData.h"
#include "engine/base/Log.h"

namespace core {

void ResourcesPort::LoadAsset(const std::string& path, Loaded loaded) { loaded(std::make_shared<IResCallBackInfo>()); }

void WindowsPort::SetLocalLangLibrary(int library, int defaultLanguage)
{
    GlobalData::localELangLibrary = static_cast<LocalELangLibrary>(library);
    GlobalData::appDefaultLangType = static_cast<ELangType>(defaultLanguage);
}

void PlatformPort::ShowToast(const std::string& text) { engine::Log::Info("toast: {}", text); }
void PlatformPort::SetGameId(int id) { AppSetting::GameId = id; }

}  // namespace core
