/*
 * Turns short names into content paths and asset names and passes the loads to AssetbundleModule.
 * Calls with a callback draw a number from one shared counter, tell it, and answer with it;
 * awaited ones use no number. Finished sprites and cut-out textures are kept in the module, which
 * is asked for them before anything is loaded.
 */
#include "resources/bundles/LoadHelper.h"

#include <limits>

#include "engine/audio/AudioClip.h"
#include "engine/base/FrameworkException.h"
#include "resources/bundles/ResourcesInfo.h"

namespace resources {
namespace {

using engine::FrameworkException;
using engine::Texture;

// Without a slash rfind gives npos, and adding 1 wraps to 0, so "Cat" stays whole while "Role/Cat"
// gives "Cat".
std::string_view FileName(std::string_view path) { return path.substr(path.rfind('/') + 1); }

std::string TexturePath(const std::string& name) { return "Textures/" + name + ".png"; }

}  // namespace

std::string LoadHelper::AssetName(std::string_view path, const std::string& given)
{
    if (!given.empty()) return given;
    const std::string_view file = FileName(path);
    // Cuts at the first dot: "Sounds/hit.01.wav" gives "hit". Without a dot the whole file name
    // remains.
    return std::string(file.substr(0, file.find('.')));
}

int LoadHelper::NextLoadID()
{
    const int next = lastLoadID + 1;
    // Numbers run from 1 to the maximum less 1, then go on with 0, so the addition above can't
    // overflow. After that they repeat.
    return lastLoadID = next == std::numeric_limits<int>::max() ? 0 : next;
}

int LoadHelper::TakeLoadID(const LoadTakId& takeId)
{
    const int id = NextLoadID();
    // An asset at hand is answered within the load call, so a number told later would arrive after
    // its answer.
    if (takeId) takeId(id);
    return id;
}

// --- templates, sounds and scenes ------------------------------------------------------------------------------

void LoadHelper::SynLoadPrefab(const std::string& path, ObjectCallBack callBack, const LoadTakId& takeId)
{
    const int id = TakeLoadID(takeId);
    Module().SynLoadPrefab(path, [callBack = std::move(callBack), id](engine::SceneObject* object) {
        if (callBack) callBack(id, object);
    });
}

// A missing template throws in the awaited form; the one with a callback hands over null.
engine::Task<LoadHelper::Object> LoadHelper::LoadPrefab(std::string name)
{
    return Module().LoadPrefab("Prefabs/" + name);
}

void LoadHelper::LoadPrefab(const std::string& name, ObjectCallBack callBack, LoadTakId takeId)
{
    SynLoadPrefab("Prefabs/" + name, std::move(callBack), takeId);
}

engine::Task<LoadHelper::Object> LoadHelper::LoadModelPrefab(std::string name)
{
    return Module().LoadPrefab("Model/" + name);
}

void LoadHelper::LoadModelPrefab(const std::string& name, ObjectCallBack callBack, LoadTakId takeId)
{
    SynLoadPrefab("Model/" + name, std::move(callBack), takeId);
}

engine::Task<std::shared_ptr<engine::AudioClip>> LoadHelper::LoadSound(std::string path)
{
    return LoadAsset<engine::AudioClip>(std::move(path));
}

engine::Task<> LoadHelper::LoadScene(std::string name, bool isAdditive, AssetbundleModule::Progress progress)
{
    return Module().LoadScene(std::move(name), isAdditive, std::move(progress));
}

void LoadHelper::LoadScene(const std::string& name, engine::Callback<void(int)> callBack, LoadTakId takeId,
                           bool isAdditive, AssetbundleModule::Progress progress)
{
    const int id = TakeLoadID(takeId);
    // The name of the active scene is dropped, as callers know their load by its number.
    const auto tell = [callBack = std::move(callBack), id](const std::string&) { callBack(id); };
    Module().SynLoadScene(name, isAdditive, tell, std::move(progress));
}

// --- pictures --------------------------------------------------------------------------------------------------

LoadHelper::TextureTask LoadHelper::LoadTexture(std::string name)
{
    // "Icon/coin" becomes the path "Textures/Icon/coin.png" and the asset "coin"; no ending has to
    // be cut, as the name comes without one.
    return Module().LoadAsset<Texture>(TexturePath(name), std::string(FileName(name)));
}

void LoadHelper::LoadTexture(const std::string& name, CallBack<Texture> callBack, LoadTakId takeId)
{
    SynLoadAsset(TexturePath(name), std::string(FileName(name)), std::move(callBack), takeId);
}

LoadHelper::SpriteTask LoadHelper::LoadSprite(std::string name)
{
    return MakeSprite(name, TexturePath(name), std::string(FileName(name)));
}

LoadHelper::SpriteTask LoadHelper::LoadSpriteForAll(std::string path)
{
    const std::string_view file = FileName(path);
    // Only the file name is searched, so a dot in a folder doesn't pass for an ending. The cut
    // below is at the last dot: "coin.v2.png" gives "coin.v2", where AssetName would give "coin".
    if (file.find('.') == std::string_view::npos) throw FrameworkException(path + " has no ending");
    co_return co_await MakeSprite(path, path, std::string(file.substr(0, file.rfind('.'))));
}

LoadHelper::SpriteTask LoadHelper::MakeSprite(std::string key, std::string path, std::string asset)
{
    if (auto known = Module().GetSprite(key)) co_return known;
    const std::shared_ptr<Texture> texture = co_await Module().LoadAsset<Texture>(path, asset);
    // Thrown before anything is stored, so a later request tries the load again.
    if (!texture) throw FrameworkException("there is no picture " + path);
    const auto sprite = engine::MakeWholeSprite(texture, glm::vec2(0));
    Module().AddSprite(key, sprite);
    co_return sprite;
}

LoadHelper::TextureTask LoadHelper::LoadTexture2DForAtlas(std::string uiAtlas, std::string spriteName)
{
    // A texture already known by the sprite's name is returned without a look at the atlas.
    if (auto known = Module().GetTexture2D(spriteName)) co_return known;
    const std::shared_ptr<engine::Atlas> atlas = co_await Module().LoadSpriteAtlas(uiAtlas);
    if (!atlas) co_return nullptr;
    const auto sprite = atlas->GetSprite(spriteName);
    if (!sprite) throw FrameworkException("there is no sprite " + spriteName + " in the atlas " + uiAtlas);
    // The sprite is cut out once; later requests for its name get the stored texture.
    const std::shared_ptr<Texture> texture = CutOut(*sprite);
    Module().AddGetTexture2D(spriteName, texture);
    co_return texture;
}

}  // namespace resources
