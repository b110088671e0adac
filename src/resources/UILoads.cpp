/*
 * Takes a load from its request to its release. The path helpers lead to the virtual LoadAsset,
 * unless FindLoaded has the picture already; a road hands its result to LoadHandle::End, which
 * fills the handle and runs the callback. Release and End may come in either order: whichever is
 * second lets go of the result.
 */
#include "resources/UILoads.h"

#include "engine/assets/Template.h"
#include "engine/assets/TextAsset.h"

namespace resources {

std::shared_ptr<engine::Sprite> LoadHandle::GetWhole(glm::vec2 pivot) const
{
    const auto texture = Get<engine::Texture>();
    return texture ? engine::MakeWholeSprite(texture, pivot) : nullptr;
}

engine::SceneObject* LoadHandle::Instantiate(bool active)
{
    const auto original = Get<engine::Template>();
    return original ? &engine::SceneObject::Copy(original->Root(), {.active = active}) : nullptr;
}

std::shared_ptr<const std::string> LoadHandle::GetText(std::string_view name)
{
    // Without a name the main asset is the text. With one, only the bundle is searched, so a load
    // that brought no bundle gives none.
    const auto text = name.empty() ? Get<engine::TextAsset>()
                      : bundle     ? bundle->LoadAsset<engine::TextAsset>(name)
                                   : nullptr;
    return text ? std::make_shared<const std::string>(text->Text()) : nullptr;
}

void LoadHandle::Release()
{
    // Set before the check, so that End finds it when the load is still under way.
    released = true;
    if (!done) return;
    asset.reset();
    bundle = nullptr;
    // Emptied before it runs, so a second Release calls nothing.
    if (const auto last = std::exchange(letGo, nullptr)) last();
}

void LoadHandle::End(const std::shared_ptr<LoadHandle>& load, Result result)
{
    load->asset = std::move(result.asset);
    load->bundle = result.bundle;
    load->letGo = std::move(result.letGo);
    load->done = true;
    // done is set by now, so the callback may read the handle or release it; if it does, the
    // Release below finds letGo empty.
    std::exchange(load->loaded, {})(load);
    if (load->released) load->Release();
}

std::shared_ptr<LoadHandle> LoadHandle::Fail(Loaded loaded, Arguments arguments)
{
    const auto load = std::make_shared<LoadHandle>(std::move(loaded), std::move(arguments));
    // The callback runs in here, before the caller has the handle.
    End(load, {});
    return load;
}

UILoads::Handle UILoads::LoadAsset(const std::string&, Loaded loaded) { return LoadHandle::Fail(std::move(loaded)); }

UILoads::Handle UILoads::LoadScene(const std::string& name, Loaded loaded)
{
    return LoadAsset(name, std::move(loaded));
}

UILoads::Handle UILoads::LoadPrefab(const std::string& path, Loaded loaded)
{
    return LoadAsset(path + ".prefab", std::move(loaded));
}

UILoads::Handle UILoads::LoadPicture(const std::string& path, Loaded loaded)
{
    auto known = FindLoaded(path);
    if (!known) return LoadAsset(path, std::move(loaded));
    const auto load = std::make_shared<LoadHandle>(std::move(loaded));
    LoadHandle::End(load, {std::move(known), {}, {}});
    return load;
}

UILoads::Handle UILoads::LoadTexture(const std::string& name, Loaded loaded)
{
    return LoadPicture("Textures/" + name + ".png", std::move(loaded));
}

}  // namespace resources
