#pragma once

#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "resources/UILoads.h"
#include "ui/events/EventListener.h"

namespace ui {

/// What windows and items use to wire their controls and to fill their pictures. Everything is harmless for none.
class UIExtension {
public:
    using Action = engine::Callback<void()>;
    using LoadHandle = std::shared_ptr<resources::LoadHandle>;

    // --- events
    // On a button the callback joins those that are there, and each click sounds.
    static void AddClick(engine::Ref<engine::Button> button, Action clicked);
    // On anything else it takes the place of the one before.
    static void AddClick(engine::Ref<engine::SceneObject> object, Action clicked);
    static void AddClick(engine::Ref<engine::SceneObject> object, EventListener::PointerDataDelegate clicked);
    static void AddClick(engine::Ref<engine::Graphic> graphic, Action clicked);
    static void AddEnter(engine::Ref<engine::SceneObject> object, Action entered);
    static void AddExit(engine::Ref<engine::SceneObject> object, Action left);
    static void AddDown(engine::Ref<engine::SceneObject> object, Action pressed);
    static void AddUp(engine::Ref<engine::SceneObject> object, Action released);
    static void AddDragEnd(engine::Ref<engine::SceneObject> object, Action dropped);

    static void AddChange(engine::Ref<engine::Toggle> toggle, engine::Callback<void(bool, engine::Toggle&)> changed);
    static void AddChange(engine::Ref<engine::Dropdown> dropdown, engine::Callback<void(int)> changed);
    static void AddChange(engine::Ref<engine::ScrollView> view, engine::Callback<void(glm::vec2)> moved);
    static void AddChange(engine::Ref<engine::Slider> slider, engine::Callback<void(float)> changed);
    static void AddChange(engine::Ref<engine::InputField> field, engine::Callback<void(std::string)> changed);

    // --- pictures
    // They are loaded and appear when they are there. For each target only the latest call counts.
    static void SetSprite(engine::Ref<engine::Image> image, const std::string& sprite, const std::string& atlas,
                          bool autoSize = false);
    /// At once, where the atlas is loaded already.
    static void SetSpriteNow(engine::Ref<engine::Image> image, const std::string& sprite, const std::string& atlas,
                             bool autoSize = false);
    static void SetSpriteImage(engine::Ref<engine::SpriteRenderer> renderer, const std::string& sprite,
                               const std::string& atlas);
    // On the package road only. Unless it is released once the sprite shows, the caller keeps the handle.
    static LoadHandle SetSpriteForNewRes(engine::Ref<engine::Image> image, const std::string& sprite,
                                         const std::string& atlas, bool autoSize, bool autoRelease);
    static LoadHandle SetSpriteImageForNewRes(engine::Ref<engine::SpriteRenderer> renderer, const std::string& sprite,
                                              const std::string& atlas, bool autoRelease);
    // A whole texture.
    static void SetTexturesSprite(engine::Ref<engine::Image> image, const std::string& texture, bool autoSize = false);
    static void SetTexturesSpriteForAll(engine::Ref<engine::Image> image, const std::string& bundle,
                                        bool autoSize = false);
    /// Who shows a large one for a moment releases it. None without an image.
    static LoadHandle SetTextures(engine::Ref<engine::RawImage> image, const std::string& texture);
    static engine::Task<> SetTexturesAwait(engine::Ref<engine::RawImage> image, std::string texture);

    // --- looks
    static void SetGray(engine::Ref<engine::Image> image, bool on);
    static void SetGray(engine::Ref<engine::SceneObject> object, bool on);  ///< all below it, outlines and shadows too
    static void SetGray(engine::Ref<engine::Button> button, bool on);
    static void SetGrayByUIMark(engine::Ref<engine::Image> image, bool on);
    static void SetGrayByUIMark(engine::Ref<engine::SceneObject> object, bool on);
    /// All lit pictures share one brightness: the last one set.
    static void SetLight(engine::Ref<engine::Image> image, bool on, float brightness = 1.5f);
    static void SetLight(engine::Ref<engine::Button> button, bool on);
    static void Setflash(engine::Ref<engine::Image> image, bool on);
    static void Setflash(engine::Ref<engine::Button> button, bool on);
    static void CloseAllLight(engine::Ref<engine::Image> image);
    static void SetAlpha(engine::Ref<engine::Graphic> graphic, float alpha);
    /// Where its picture is transparent, a button lets the pointer through.
    static void AlphaUnClick(engine::Ref<engine::Button> button);
    static void SetDefultFont(engine::Ref<engine::Label> text);  ///< if it has none

    // --- odds and ends
    template <class Items>
    static void Dispose(Items& items)
    {
        for (auto& item : items) item->Dispose();
        items.clear();
    }
    static std::vector<engine::SceneObject*> GetChildrenTransform(const engine::SceneObject& object);
    /// Where the corners of a rectangle with its pivot in the middle show on the screen: top left, bottom left, top
    /// right, bottom right.
    static std::array<glm::vec2, 4> GetRect4ScreenPointPoint(const engine::RectTransform& rect,
                                                             const engine::Camera& camera);
};

}  // namespace ui
