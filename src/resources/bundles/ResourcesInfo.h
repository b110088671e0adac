#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/Ports.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Sprite.h"
#include "engine/base/Value.h"

namespace resources {

/// One loaded bundle, as every load of the resources module answers with it. After a failed load it is empty: each
/// operation then gives none.
class ResourcesInfo : public core::IResCallBackInfo {
public:
    using OnUnloadedHandler = engine::Callback<void(ResourcesInfo&)>;
    using Arguments = std::vector<engine::Value>;

    ResourcesInfo(std::string name, engine::Bundle* bundle, Arguments arguments)
        : bundleName(std::move(name)), m_Bundle(bundle), m_Args(std::move(arguments))
    {
    }

    /// The bundle's first asset.
    std::shared_ptr<engine::Asset> mainObject();
    template <class T>
    std::shared_ptr<T> LoadAsset(std::string_view name)
    {
        return m_Bundle ? m_Bundle->LoadAsset<T>(name) : nullptr;
    }
    std::shared_ptr<const std::string> GetText(std::string_view name) override;

    // --- what the load was given
    /// The first of this type, or its empty value.
    template <class T>
    T GetArg() const
    {
        for (const engine::Value& argument : m_Args)
            if (argument.Is<T>()) return argument.Get<T>();
        return T();
    }
    /// Throws if the one at this place is of another type.
    template <class T>
    T GetArg(int index) const
    {
        const bool isThere = index >= 0 && index < static_cast<int>(m_Args.size()) && m_Args[index].HasValue();
        return isThere ? m_Args[index].Get<T>() : T();
    }

    // --- the main object in use
    /// Copies of a template, under its name; none if it is something else.
    engine::SceneObject* Instantiate() { return Instantiate(true); }
    engine::SceneObject* Instantiate(bool active) override;
    engine::SceneObject* Instantiate(const glm::vec3& position, const glm::quat& rotation, bool active);
    /// A sprite of an atlas as a picture of its own. There is one for each record: the first that was asked for.
    std::shared_ptr<engine::Texture> LoadTextureForAtlas(std::string_view sprite);
    /// A whole texture as a sprite, made once.
    std::shared_ptr<engine::Sprite> LoadSprite(float pivotX, float pivotY);

    /// Lets go of the bundle, and tells the loader.
    void Release() override;
    engine::Bundle* MyAssetBundle() const { return m_Bundle.Get(); }

    OnUnloadedHandler onUnloaded;
    const std::string bundleName;  ///< lower-case
    int users = 0;                 ///< requests that it has answered and that weren't released yet

private:
    engine::SceneObject* Copy(const engine::SceneObject::Place& place);

    engine::Ref<engine::Bundle> m_Bundle;
    std::shared_ptr<engine::Asset> m_MainObject;
    std::shared_ptr<engine::Sprite> m_Sprite;
    std::shared_ptr<engine::Texture> m_AtlasTexture;
    Arguments m_Args;
};

/// A sprite as a picture of its own. It has to show one.
std::shared_ptr<engine::Texture> CutOut(const engine::Sprite& sprite);

}  // namespace resources
