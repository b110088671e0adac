/*
 * Puts pictures on UI images, sprite renderers and raw images once their load has ended. The
 * public methods skip an empty target, build a callback and hand it to UILoads. Building the
 * callback also numbers the request in a map shared by all targets. When the load ends, the
 * callback shows its picture only if the target is still there and has had no later request. The
 * map has no lock, so requests and callbacks belong on one thread.
 */
#include <unordered_map>

#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "engine/tasks/Wait.h"
#include "resources/BundleNames.h"
#include "ui/extension/UIExtension.h"

namespace ui {
namespace {

using resources::AtlasPath;
using resources::UILoads;

/// Tells which of a target's pictures was asked for last: the cell of a list may have moved on to other data while its
/// picture was still on the way.
class Requests {
public:
    explicit Requests(const engine::Component& target) : target(target.Id()), number(++last)
    {
        // A later request for the same target overwrites the number, which makes the earlier ones
        // stale. The parameter hides the member, hence this->.
        latest[this->target] = number;
    }
    /// Once for each request, when its load has ended.
    bool IsLatest() const
    {
        // If a cell asks as 7 and then as 8, the end of 7 finds 8 here, returns false and leaves
        // the entry for 8. If 8 ends first, it erases the entry, and 7 then finds none and is
        // stale as well.
        const auto found = latest.find(target);
        if (found == latest.end() || found->second != number) return false;
        latest.erase(found);
        return true;
    }

private:
    static inline std::unordered_map<std::uint32_t, int> latest;  ///< of targets that wait, by their ids
    static inline int last = 0;
    // The id rather than a reference, so that IsLatest can clear the entry even after the target
    // is gone.
    std::uint32_t target;
    int number;
};

void Show(engine::Image& image, std::shared_ptr<engine::Sprite> sprite, bool autoSize)
{
    image.SetSprite(std::move(sprite));
    if (autoSize) image.SetNativeSize();
}
// Takes the flag only so that ShowFromAtlas can call both overloads alike; a renderer ignores it.
void Show(engine::SpriteRenderer& renderer, std::shared_ptr<engine::Sprite> sprite, bool)
{
    renderer.SetSprite(std::move(sprite));
}

/// An image that has no picture yet would be a white area until the first one comes.
void ShowNothingYet(engine::Image& image)
{
    if (!image.GetSprite()) image.SetSprite(std::make_shared<engine::Sprite>());
}
void ShowNothingYet(engine::SpriteRenderer&) {}

// Needs a target that is set, since it is dereferenced at once. The request is numbered while the
// callback is built, thus before the load starts: even a load that ends within the call finds its
// entry. The names are captured by value, as the callback may outlive the caller's strings.
template <class Target>
UILoads::Loaded ShowFromAtlas(engine::Ref<Target> target, std::string sprite, std::string atlas, bool autoSize,
                              bool autoRelease = false)
{
    ShowNothingYet(*target);
    return [=, request = Requests(*target)](const UILoads::Handle& load) {
        // Asked before the checks below, so that a failed load or a lost target also removes its
        // entry from the map.
        const bool isLatest = request.IsLatest();
        const auto loaded = load->Get<engine::Atlas>();
        if (!loaded) return core::CLog::Warning("图集[" + atlas + "]加载失败");
        if (!target || !isLatest) return;
        Show(*target, loaded->GetSprite(sprite), autoSize);
        if (autoRelease) load->Release();
    };
}

// Gives a null handle for an empty target or while UseNewRes is off; then no request is numbered
// and the target keeps its picture.
template <class Target>
UILoads::Handle ShowPackaged(engine::Ref<Target> target, const std::string& sprite, const std::string& atlas,
                             bool autoSize, bool autoRelease)
{
    if (!target) return nullptr;
    if (!core::AppSetting::UseNewRes) {
        core::CLog::Error("此接口只支持新资源加载");
        return nullptr;
    }
    return UILoads::Get().LoadPicture(AtlasPath(atlas), ShowFromAtlas(target, sprite, atlas, autoSize, autoRelease));
}

UILoads::Loaded ShowWhole(engine::Ref<engine::Image> image, const std::string& name, bool autoSize)
{
    ShowNothingYet(*image);
    return [=, request = Requests(*image)](const UILoads::Handle& load) {
        const bool isLatest = request.IsLatest();
        const auto sprite = load->GetWhole();
        if (!sprite) return core::CLog::Error("图片加载失败[" + name + "]");
        if (image && isLatest) Show(*image, sprite, autoSize);
        load->Release();  // the image keeps what it shows
    };
}

}  // namespace

void UIExtension::SetSprite(engine::Ref<engine::Image> image, const std::string& sprite, const std::string& atlas,
                            bool autoSize)
{
    if (image) UILoads::Get().LoadPicture(AtlasPath(atlas), ShowFromAtlas(image, sprite, atlas, autoSize));
}

void UIExtension::SetSpriteNow(engine::Ref<engine::Image> image, const std::string& sprite, const std::string& atlas,
                               bool autoSize)
{
    if (image) UILoads::Get().LoadAssetNow(AtlasPath(atlas), ShowFromAtlas(image, sprite, atlas, autoSize));
}

void UIExtension::SetSpriteImage(engine::Ref<engine::SpriteRenderer> renderer, const std::string& sprite,
                                 const std::string& atlas)
{
    if (renderer) UILoads::Get().LoadPicture(AtlasPath(atlas), ShowFromAtlas(renderer, sprite, atlas, false));
}

UIExtension::LoadHandle UIExtension::SetSpriteForNewRes(engine::Ref<engine::Image> image, const std::string& sprite,
                                                        const std::string& atlas, bool autoSize, bool autoRelease)
{
    return ShowPackaged(image, sprite, atlas, autoSize, autoRelease);
}

UIExtension::LoadHandle UIExtension::SetSpriteImageForNewRes(engine::Ref<engine::SpriteRenderer> renderer,
                                                             const std::string& sprite, const std::string& atlas,
                                                             bool autoRelease)
{
    return ShowPackaged(renderer, sprite, atlas, false, autoRelease);
}

void UIExtension::SetTexturesSprite(engine::Ref<engine::Image> image, const std::string& texture, bool autoSize)
{
    if (image) UILoads::Get().LoadTexture(texture, ShowWhole(image, texture, autoSize));
}

void UIExtension::SetTexturesSpriteForAll(engine::Ref<engine::Image> image, const std::string& bundle, bool autoSize)
{
    if (image) UILoads::Get().LoadPicture(bundle, ShowWhole(image, bundle, autoSize));
}

UIExtension::LoadHandle UIExtension::SetTextures(engine::Ref<engine::RawImage> image, const std::string& texture)
{
    if (!image) return nullptr;
    return UILoads::Get().LoadTexture(texture, [image, request = Requests(*image)](const UILoads::Handle& load) {
        // IsLatest stands first so that the entry is removed even if the image is gone.
        if (request.IsLatest() && image) image->SetTexture(load->Get<engine::Texture>());
    });
}

// Takes the name by value: the coroutine may go on after the caller's string is gone.
engine::Task<> UIExtension::SetTexturesAwait(engine::Ref<engine::RawImage> image, std::string texture)
{
    if (!image) co_return;
    co_await engine::Done(SetTextures(image, texture));
}

}  // namespace ui
