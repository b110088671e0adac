#include "core/Ports.h"

#include "core/files/EncryptFileHelper.h"
#include "core/settings/AppSetting.h"
#include "core/settings/FrameworkSettings.h"
#include "core/settings/GlobalData.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace core {
namespace {

/// One asset of the program's own set, if there is any of that path.
class BuiltInResource : public IResCallBackInfo {
public:
    explicit BuiltInResource(const std::string& path)
        : original(engine::Assets::Get().BuiltIn<engine::Template>(path)),
          text(engine::Assets::Get().BuiltIn<engine::TextAsset>(path))
    {
    }
    engine::SceneObject* Instantiate(bool active) override
    {
        return original ? &engine::SceneObject::Copy(original->Root(), {.active = active}) : nullptr;
    }
    std::shared_ptr<const std::string> GetText(std::string_view) override
    {
        return text ? std::make_shared<const std::string>(text->Text()) : nullptr;
    }

private:
    std::shared_ptr<engine::Template> original;
    std::shared_ptr<engine::TextAsset> text;
};

}  // namespace

void ResourcesPort::LoadAsset(const std::string& path, Loaded loaded)
{
    loaded(std::make_shared<BuiltInResource>(path));
}

void WindowsPort::SetLocalLangLibrary(int library, int defaultLanguage)
{
    GlobalData::localELangLibrary = static_cast<LocalELangLibrary>(library);
    GlobalData::appDefaultLangType = static_cast<ELangType>(defaultLanguage);
}

void WindowsPort::ShowNotice(const std::string& text) { engine::Log::Info("notice: {}", text); }

void WindowsPort::ShowUnreadable(const std::string& file)
{
    ShowNotice(engine::Format(GetText("GF.SavesUnreadable"), file.substr(0, file.rfind('/'))));
}

void WindowsPort::ShowMissing(const std::string& content)
{
    engine::Log::Error("{} is missing: the game can't go on", content);
}

void PlatformPort::ShowToast(const std::string& text) { engine::Log::Info("toast: {}", text); }
std::string PlatformPort::GetPackageName() { return FrameworkSettings::Get().packageName; }
std::string PlatformPort::GetVersionName() { return FrameworkSettings::Get().versionName; }
std::string PlatformPort::GetDeviceId() { return FrameworkSettings::Get().deviceId; }
void PlatformPort::SetGameId(int id) { AppSetting::GameId = id; }

}  // namespace core
