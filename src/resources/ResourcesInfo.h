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

    /// The bundle's first asset; none until the record is ready.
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

    /// Lets go of the bundle. `notify` tells the loader, which gives its references back.
    void Release(bool notify);
    bool IsReleased() const { return m_Released; }

    engine::Bundle* MyAssetBundle() const { return m_Bundle.Get(); }
    int refCount() const { return 0; }  ///< references are counted for bundles, not for records

    OnUnloadedHandler onUnloaded;
    std::string bundleName;  ///< lower-case
    bool isReady = false;

private:
    friend class ResourcesModule;
    engine::SceneObject* Copy(const engine::SceneObject::Place& place);

    bool m_Released = false;
    engine::Ref<engine::Bundle> m_Bundle;
    std::shared_ptr<engine::Asset> m_MainObject;
    std::shared_ptr<engine::Sprite> m_Sprite;
    std::shared_ptr<engine::Texture> m_AtlasTexture;
    Arguments m_Args;
};

}  // namespace resources
