/*
 * Loads sprites and textures and puts them on their targets when they arrive. Each call takes a
 * numbered request for its target before the load starts, and the callback asks whether that
 * number is still the latest before it shows anything. The table of requests is shared by all
 * kinds of load here, so a whole texture can supersede an atlas sprite on the same image.
 * Callbacks also check their target again, since it may be gone by the time the load ends.
 */
#include <unordered_map>

#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "engine/tasks/Completion.h"
#include "resources/BundleNames.h"
#include "ui/extension/UIExtension.h"

namespace ui {
namespace {

using resources::AtlasPath;

/// Tells which of a target's pictures was asked for last: the cell of a list may have moved on to other data while its
/// picture was still on the way.
class Requests {
public:
    // Taking a number replaces the target's earlier one. If target 42 asks with 7 and then with 8,
    // the table holds 8, and the load of 7 is turned away whether it ends before or after that of
    // 8.
    explicit Requests(const engine::Component& target) : target(target.Id()), number(++last)
    {
        latest[this->target] = number;
    }
    /// Once for each request, when its load has ended.
    bool IsLatest() const
    {
        const auto found = latest.find(target);
        if (found == latest.end() || found->second != number) return false;
        // The entry goes with the request it belongs to, so the table does not grow with targets
        // that are done. It also means that a second call for the same request returns false: keep
        // the result instead of asking twice.
        latest.erase(found);
        return true;
    }

private:
    // Keyed by id and not by pointer, so an entry never reaches into a target that has been
    // destroyed.
    static inline std::unordered_map<std::uint32_t, int> latest;  ///< of targets that wait, by their ids
    static inline int last = 0;
    std::uint32_t target;
    int number;
};

void Show(engine::Image& image, std::shared_ptr<engine::Sprite> sprite, bool autoSize)
{
    image.SetSprite(std::move(sprite));
    if (autoSize) image.SetNativeSize();
}
// The unnamed flag is ignored here; it keeps the signature equal to the one for images, so that
// ShowFromAtlas can call either.
void Show(engine::SpriteRenderer& renderer, std::shared_ptr<engine::Sprite> sprite, bool)
{
    renderer.SetSprite(std::move(sprite));
}

/// Shows a sprite of the atlas that a load brings; `shown` hears of it.
template <class Target>
UILoads::Loaded ShowFromAtlas(engine::Ref<Target> target, std::string sprite, std::string atlas, bool autoSize,
                              std::function<void()> shown = {})
{
    // The request is made while the callback is being built, thus before the load begins, and that
    // fixes the order of calls rather than the order of arrivals.
    return [=, request = Requests(*target)](const std::shared_ptr<engine::Asset>& asset) {
        // Asked before the early returns, so that a failed load clears its entry too.
        const bool isLatest = request.IsLatest();
        if (!asset) return core::CLog::Warning("图集[" + atlas + "]加载失败");
        const auto loaded = std::dynamic_pointer_cast<engine::Atlas>(asset);
        // An asset that is no atlas, a target that is gone and an outdated request all end here
        // without a message, and without calling `shown`.
        if (!loaded || !target || !isLatest) return;
        Show(*target, loaded->GetSprite(sprite), autoSize);
        if (shown) shown();
    };
}

// Starts an atlas load and returns its handle, or null if there is no target or the new resources
// are switched off. With autoRelease the handle is released right after the sprite has been set,
// and not when the load fails or is superseded.
template <class Target>
std::shared_ptr<LoadHandle> ShowPackaged(engine::Ref<Target> target, const std::string& sprite,
                                         const std::string& atlas, bool autoSize, bool autoRelease)
{
    if (!target) return nullptr;
    if (!core::AppSetting::UseNewRes) {
        core::CLog::Error("此接口只支持新资源加载");
        return nullptr;
    }
    // The callback has to know a handle that exists only once LoadAsset has returned. Both share
    // this box, which is filled afterwards; until then it is empty, hence the test in `release`.
    const auto handle = std::make_shared<std::shared_ptr<LoadHandle>>();
    const auto release = [handle] {
        if (*handle) (*handle)->Release();
    };
    *handle = UILoads::Get().LoadAsset(
        AtlasPath(atlas),
        ShowFromAtlas(target, sprite, atlas, autoSize, autoRelease ? std::function<void()>(release) : nullptr));
    return *handle;
}

UILoads::Loaded ShowWhole(engine::Ref<engine::Image> image, const std::string& name, bool autoSize)
{
    return [=, request = Requests(*image)](const std::shared_ptr<engine::Asset>& asset) {
        const bool isLatest = request.IsLatest();
        const auto sprite = std::dynamic_pointer_cast<engine::Sprite>(asset);
        // A failed load is reported even if a later request has replaced it; the target keeps the
        // picture it had.
        if (!sprite) return core::CLog::Error("图片加载失败[" + name + "]");
        if (image && isLatest) Show(*image, sprite, autoSize);
    };
}

}  // namespace

void UIExtension::SetSprite(engine::Ref<engine::Image> image, const std::string& sprite, const std::string& atlas,
                            bool autoSize)
{
    if (image) UILoads::Get().LoadAsset(AtlasPath(atlas), ShowFromAtlas(image, sprite, atlas, autoSize));
}

void UIExtension::SetSpriteNow(engine::Ref<engine::Image> image, const std::string& sprite, const std::string& atlas,
                               bool autoSize)
{
    // Takes a number like the others, so a slower load begun earlier for this image can't
    // overwrite the sprite afterwards.
    if (image) UILoads::Get().LoadAssetNow(AtlasPath(atlas), ShowFromAtlas(image, sprite, atlas, autoSize));
}

void UIExtension::SetSpriteImage(engine::Ref<engine::SpriteRenderer> renderer, const std::string& sprite,
                                 const std::string& atlas)
{
    if (renderer) UILoads::Get().LoadAsset(AtlasPath(atlas), ShowFromAtlas(renderer, sprite, atlas, false));
}

std::shared_ptr<LoadHandle> UIExtension::SetSpriteForNewRes(engine::Ref<engine::Image> image, const std::string& sprite,
                                                            const std::string& atlas, bool autoSize, bool autoRelease)
{
    return ShowPackaged(image, sprite, atlas, autoSize, autoRelease);
}

std::shared_ptr<LoadHandle> UIExtension::SetSpriteImageForNewRes(engine::Ref<engine::SpriteRenderer> renderer,
                                                                 const std::string& sprite, const std::string& atlas,
                                                                 bool autoRelease)
{
    return ShowPackaged(renderer, sprite, atlas, false, autoRelease);
}

void UIExtension::SetTexturesSprite(engine::Ref<engine::Image> image, const std::string& texture, bool autoSize)
{
    if (image) UILoads::Get().LoadSprite(texture, ShowWhole(image, texture, autoSize));
}

void UIExtension::SetTexturesSpriteForAll(engine::Ref<engine::Image> image, const std::string& bundle, bool autoSize)
{
    if (image) UILoads::Get().LoadSpriteForAll(bundle, ShowWhole(image, bundle, autoSize));
}

void UIExtension::SetTextures(engine::Ref<engine::RawImage> image, const std::string& texture)
{
    if (!image) return;
    UILoads::Get().LoadTexture(texture, [image, request = Requests(*image)](const auto& asset) {
        if (request.IsLatest() && image) image->SetTexture(std::dynamic_pointer_cast<engine::Texture>(asset));
    });
}

// The coroutine takes its name by value, because a reference could dangle once it is suspended.
engine::Task<> UIExtension::SetTexturesAwait(engine::Ref<engine::RawImage> image, std::string texture)
{
    if (!image) co_return;
    engine::Completion<std::shared_ptr<engine::Asset>> loaded;
    // Numbered before the load starts and kept across the wait, so a call made in the meantime
    // wins.
    const Requests request(*image);
    UILoads::Get().LoadTexture(texture, [loaded](const auto& asset) mutable { loaded.Set(asset); });
    const auto asset = co_await loaded.Wait();
    // A failed load, or an asset that is no texture, gives null here, and that is what the image
    // is set to. The atlas and sprite paths leave the old picture instead.
    if (request.IsLatest() && image) image->SetTexture(std::dynamic_pointer_cast<engine::Texture>(asset));
}

}  // namespace ui
