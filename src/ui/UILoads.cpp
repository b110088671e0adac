/*
 * Loads prefabs, assets and pictures from bundles and gives each result to a callback. Every load
 * wraps the caller's callback: WithMainObject takes the asset out of the loader's answer, and
 * AsSprite, where a sprite is wanted, sits inside it and converts the texture. Textures and
 * sprites all go through the virtual LoadAsset, so a derived class that replaces it changes their
 * road too.
 */
#include "ui/UILoads.h"

#include "core/frame/GameFrameEntry.h"
#include "engine/assets/Sprite.h"
#include "resources/AssetBundleManager.h"
#include "resources/BundleNames.h"
#include "resources/ResLoadHelper.h"

namespace ui {
namespace {

using resources::ResLoadHelper;

resources::LoadAssetCompleteHandler WithMainObject(UILoads::Loaded loaded)
{
    return [loaded = std::move(loaded)](const std::shared_ptr<resources::ResourcesInfo>& info) {
        // A null answer is passed on as a null asset, so the receiver is called either way.
        loaded(info ? info->mainObject() : nullptr);
    };
}

/// Turns an answer with a texture into one with a sprite that shows all of it.
UILoads::Loaded AsSprite(UILoads::Loaded loaded)
{
    return [loaded = std::move(loaded)](const std::shared_ptr<engine::Asset>& asset) {
        const auto texture = std::dynamic_pointer_cast<engine::Texture>(asset);
        // The cast gives null both for a failed load and for an asset that isn't a texture.
        if (!texture) return loaded(nullptr);
        // A texture of 256 by 128 gives the rectangle 0, 0, 256, 128.
        const engine::PixelRect whole{0, 0, texture->Width(), texture->Height()};
        loaded(engine::MakeAsset<engine::Sprite>(texture->Name(), texture, whole, glm::vec2(0)));
    };
}

}  // namespace

void UILoads::LoadPrefab(const std::string& path, Loaded loaded)
{
    ResLoadHelper::LoadPrefabOri(path, WithMainObject(std::move(loaded)));
}

void UILoads::ReleasePrefab(const std::string& path)
{
    // Callers give the path without its ending, while the bundle is looked up with it:
    // "UI/MainMenu/LoadingUI" becomes "UI/MainMenu/LoadingUI.prefab".
    core::GameFrameEntry::GetModule<resources::ResourcesModule>().UnloadUnusedBundle(path + ".prefab");
}

std::shared_ptr<LoadHandle> UILoads::LoadAsset(const std::string& path, Loaded loaded)
{
    ResLoadHelper::LoadAsset(path, WithMainObject(std::move(loaded)));
    // There is no handle on this road, so callers must check for null before they release.
    return nullptr;
}

void UILoads::LoadAssetNow(const std::string& path, Loaded loaded)
{
    ResLoadHelper::LoadAssetNow(path, WithMainObject(std::move(loaded)));
}

std::shared_ptr<engine::Asset> UILoads::FindLoaded(const std::string& path)
{
    const auto* loaded = resources::AssetBundleManager::GetLoadedAssetBundle(resources::BundleName(path));
    // Both an unknown bundle and an entry whose bundle is empty end in null here.
    engine::Bundle* bundle = loaded ? loaded->m_AssetBundle.Get() : nullptr;
    return bundle ? bundle->LoadAsset<engine::Asset>(path) : nullptr;
}

void UILoads::LoadTexture(const std::string& name, Loaded loaded)
{
    // "Icons/Coin" becomes "Textures/Icons/Coin.png".
    LoadAsset("Textures/" + name + ".png", std::move(loaded));
}

void UILoads::LoadSprite(const std::string& name, Loaded loaded) { LoadTexture(name, AsSprite(std::move(loaded))); }

// Unlike LoadSprite, this takes the full path with its ending and adds nothing.
void UILoads::LoadSpriteForAll(const std::string& path, Loaded loaded) { LoadAsset(path, AsSprite(std::move(loaded))); }

}  // namespace ui
