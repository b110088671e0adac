#include "ui/UILoads.h"

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"

namespace ui {
namespace {

/// Turns an answer with a texture into one with a sprite that shows all of it.
UILoads::Loaded AsSprite(UILoads::Loaded loaded)
{
    return [loaded = std::move(loaded)](const std::shared_ptr<engine::Asset>& asset) {
        const auto texture = std::dynamic_pointer_cast<engine::Texture>(asset);
        if (!texture) return loaded(nullptr);
        const engine::PixelRect whole{0, 0, texture->Width(), texture->Height()};
        loaded(engine::MakeAsset<engine::Sprite>(texture->Name(), texture, whole, glm::vec2(0)));
    };
}

}  // namespace

void UILoads::LoadPrefab(const std::string& path, Loaded loaded)
{
    loaded(engine::Assets::Get().BuiltIn<engine::Template>(path));
}

std::shared_ptr<LoadHandle> UILoads::LoadAsset(const std::string& path, Loaded loaded)
{
    loaded(engine::Assets::Get().BuiltIn<engine::Asset>(path.substr(0, path.rfind('.'))));
    return nullptr;
}

void UILoads::LoadSprite(const std::string& name, Loaded loaded) { LoadTexture(name, AsSprite(std::move(loaded))); }

void UILoads::LoadSpriteForAll(const std::string& name, Loaded loaded)
{
    LoadTexture(name, AsSprite(std::move(loaded)));
}

}  // namespace ui
