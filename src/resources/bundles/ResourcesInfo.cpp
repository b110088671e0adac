/*
 * Gives access to one loaded bundle: its main object, and the texts, copies, sprites and pictures
 * made from it. These operations get the main object from mainObject, which loads it on first use,
 * and cast it to the type they need, so a missing bundle or another type ends in none. Release
 * lets go of the bundle and tells the loader.
 */
#include "resources/bundles/ResourcesInfo.h"

#include "core/log/CLog.h"
#include "engine/assets/Template.h"
#include "engine/assets/TextAsset.h"

namespace resources {

std::shared_ptr<engine::Asset> ResourcesInfo::mainObject()
{
    // The kept object serves only while it still exists; otherwise it is loaded from the bundle
    // again.
    if (m_MainObject && m_MainObject->Exists()) return m_MainObject;
    if (!m_Bundle) {
        core::CLog::AssetBundlesLog("LoadrID" + bundleName + "异常");
        return nullptr;
    }
    const std::vector<std::string> names = m_Bundle->AssetNames();
    m_MainObject = names.empty() ? nullptr : m_Bundle->LoadAsset<engine::Asset>(names.front());
    return m_MainObject;
}

std::shared_ptr<const std::string> ResourcesInfo::GetText(std::string_view name)
{
    // An empty name means the main object. The text is copied, so the result doesn't depend on the
    // asset staying loaded.
    const auto text =
        name.empty() ? std::dynamic_pointer_cast<engine::TextAsset>(mainObject()) : LoadAsset<engine::TextAsset>(name);
    return text ? std::make_shared<const std::string>(text->Text()) : nullptr;
}

engine::SceneObject* ResourcesInfo::Instantiate(bool active) { return Copy({.active = active}); }

engine::SceneObject* ResourcesInfo::Instantiate(const glm::vec3& position, const glm::quat& rotation, bool active)
{
    return Copy({.position = position, .rotation = rotation, .active = active});
}

engine::SceneObject* ResourcesInfo::Copy(const engine::SceneObject::Place& place)
{
    const auto original = std::dynamic_pointer_cast<engine::Template>(mainObject());
    // The cast also turns a missing main object into none, so a failed load needs no check of its
    // own.
    return original ? &engine::SceneObject::Copy(original->Root(), place) : nullptr;
}

std::shared_ptr<engine::Texture> ResourcesInfo::LoadTextureForAtlas(std::string_view name)
{
    if (m_AtlasTexture) return m_AtlasTexture;
    const auto atlas = std::dynamic_pointer_cast<engine::Atlas>(mainObject());
    const auto sprite = atlas ? atlas->GetSprite(name) : nullptr;
    // A failure isn't remembered, so a later call with another name can still succeed.
    if (!sprite || !sprite->GetTexture()) return nullptr;
    m_AtlasTexture = CutOut(*sprite);
    return m_AtlasTexture;
}

std::shared_ptr<engine::Sprite> ResourcesInfo::LoadSprite(float pivotX, float pivotY)
{
    if (m_Sprite) return m_Sprite;
    const auto texture = std::dynamic_pointer_cast<engine::Texture>(mainObject());
    // The pivot counts only in the call that makes the sprite; later calls get the same sprite
    // whatever pivot they give.
    if (texture) m_Sprite = engine::MakeWholeSprite(texture, {pivotX, pivotY});
    return m_Sprite;
}

void ResourcesInfo::Release()
{
    m_Bundle = nullptr;
    m_Sprite.reset();
    m_MainObject.reset();
    m_Args.clear();
    // Called last, because the loader's handler has AssetBundleManager unload the bundle that the
    // objects dropped above came from.
    std::exchange(onUnloaded, nullptr)(*this);
}

std::shared_ptr<engine::Texture> CutOut(const engine::Sprite& sprite)
{
    const engine::Texture& source = *sprite.GetTexture();
    const engine::PixelRect& place = sprite.Place();
    const auto texture =
        engine::MakeAsset<engine::Texture>(sprite.Name(), place.width, place.height, source.PixelFormat());
    texture->SetPixelsPerUnit(source.PixelsPerUnit());
    // A 32 by 16 sprite at (64, 0) is read from there and written at (0, 0) of a new texture of 32
    // by 16.
    texture->Write({0, 0, place.width, place.height}, source.Read(place));
    return texture;
}

}  // namespace resources
