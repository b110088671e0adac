/*
 * Answers requests for atlases by tag while the component is enabled and the new resources aren't
 * in use. An atlas already loaded is handed over at once; otherwise it is loaded first, if that is
 * allowed, and the answer follows later.
 */
#include "ui/pictures/AtlasLoader.h"

#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "resources/BundleNames.h"
#include "resources/UILoads.h"

namespace ui {

using core::CLog;
using resources::UILoads;

void AtlasLoader::Describe(engine::TypeBuilder<AtlasLoader>& type)
{
    type.Name("GameFrame.UI.AtlasLoader").Base<engine::Component>();
    type.Field<&AtlasLoader::isAutoLoaderAtlas>("isAutoLoaderAtlas");
}

void AtlasLoader::OnEnabled()
{
    if (core::AppSetting::UseNewRes) return;
    listeners.Add<&AtlasLoader::Request>(this, engine::Assets::Get().atlasRequested);
}

void AtlasLoader::Request(const std::string& tag, const engine::Assets::AtlasAnswer& answer)
{
    if (IsDisabled) return;
    CLog::AssetBundlesLog("RequestAtlas:" + tag);
    const std::string path = resources::AtlasPath(tag);
    const auto atlas = std::dynamic_pointer_cast<engine::Atlas>(UILoads::Get().FindLoaded(path));
    if (!atlas) CLog::AssetBundlesLog("图集资源包未加载：" + path);
    // With loading switched off the answer is null, so the asker still hears back.
    if (atlas || !isAutoLoaderAtlas) return answer(atlas);

    CLog::Log(tag + "图集未找到，重新加载");
    // Takes a copy of `answer`, since the load may end after this call, and nothing of the
    // component itself.
    UILoads::Get().LoadAsset(path, [answer](const UILoads::Handle& load) {
        const auto loaded = load->Get<engine::Atlas>();
        if (loaded)
            CLog::Log("图集重新加载成功：" + loaded->Name());
        else
            CLog::Warning("图集加载失败");
        // A failed load is answered too, with null.
        answer(loaded);
    });
}

}  // namespace ui
