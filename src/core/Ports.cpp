#include "core/Ports.h"

#include "core/settings/AppSetting.h"
#include "core/settings/FrameworkSettings.h"
#include "core/settings/GlobalData.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Log.h"

namespace core {
namespace {

class BuiltInResource : public IResCallBackInfo {
public:
    explicit BuiltInResource(const std::string& path)
        : object(engine::Assets::Get().BuiltIn<engine::Template>(path)),
          text(engine::Assets::Get().BuiltIn<engine::TextAsset>(path))
    {
    }
    engine::SceneObject* Instantiate(bool active) override
    {
        if (!object) return nullptr;
        engine::SceneObject& copy = engine::SceneObject::Copy(object->Root());
        copy.SetActive(active);
        return &copy;
    }
    std::shared_ptr<const std::string> GetText(std::string_view) override
    {
        return text ? std::make_shared<std::string>(text->Text()) : nullptr;
    }

private:
    std::shared_ptr<engine::Template> object;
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

void PlatformPort::ShowToast(const std::string& text) { engine::Log::Info("toast: {}", text); }
std::string PlatformPort::GetPackageName() { return FrameworkSettings::Get().packageName; }
std::string PlatformPort::GetVersionName() { return FrameworkSettings::Get().versionName; }
std::string PlatformPort::GetDeviceId() { return FrameworkSettings::Get().deviceId; }
void PlatformPort::SetGameId(int id) { AppSetting::GameId = id; }

}  // namespace core
