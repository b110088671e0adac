/*
 * Changes how controls look by swapping the material of their graphics, with a few helpers for
 * colour, font, children and corners. The looks go through SetLook, and a graphic has one material
 * at a time: a new look replaces the old, and switching off any look clears whichever is there.
 * SetLookOfImages spreads a look over a button and the images below it.
 */
#include "engine/assets/Assets.h"
#include "engine/render/Camera.h"
#include "engine/ui/Effects.h"
#include "ui/extension/Materials.h"
#include "ui/extension/UIExtension.h"

namespace ui {
namespace {

using Look = const std::shared_ptr<engine::Material>& (*)();

// Takes the accessor and not the material, so that switching a look off never builds a material
// that nobody has used. Null brings back the graphic's default.
void SetLook(engine::Graphic* graphic, Look look, bool on)
{
    if (graphic) graphic->SetMaterial(on ? look() : nullptr);
}

/// On the images of a button and on everything below it.
void SetLookOfImages(const engine::Ref<engine::Button>& button, Look look, bool on)
{
    if (!button) return;
    SetLook(button->GetObject().GetComponent<engine::Image>(), look, on);
    for (engine::Image* image : button->GetObject().GetComponentsBelow<engine::Image>()) SetLook(image, look, on);
}

}  // namespace

void UIExtension::SetGray(engine::Ref<engine::Image> image, bool on) { SetLook(image.Get(), &Materials::Gray, on); }

void UIExtension::SetGray(engine::Ref<engine::SceneObject> object, bool on)
{
    if (!object) return;
    for (engine::Graphic* graphic : object->GetComponentsBelow<engine::Graphic>()) {
        // Outlines and shadows are drawn in colours of their own, so they are hidden while the
        // object is grey. Switching back enables all of them, even one that was disabled before.
        for (engine::Shadow* effect : graphic->GetObject().GetComponents<engine::Shadow>()) effect->SetEnabled(!on);
        SetLook(graphic, &Materials::Gray, on);
    }
}

void UIExtension::SetGray(engine::Ref<engine::Button> button, bool on)
{
    SetLookOfImages(button, &Materials::Gray, on);
}

void UIExtension::SetGrayByUIMark(engine::Ref<engine::Image> image, bool on)
{
    SetLook(image.Get(), &Materials::MarkGray, on);
}

// Unlike SetGray for objects, this leaves shadows and outlines as they are.
void UIExtension::SetGrayByUIMark(engine::Ref<engine::SceneObject> object, bool on)
{
    if (!object) return;
    for (engine::Graphic* graphic : object->GetComponentsBelow<engine::Graphic>())
        SetLook(graphic, &Materials::MarkGray, on);
}

void UIExtension::SetLight(engine::Ref<engine::Image> image, bool on, float brightness)
{
    SetLook(image.Get(), &Materials::Light, on);
    // Only when switching on, since the material is shared: switching one picture off must not
    // change the brightness of others that are still lit.
    if (image && on) Materials::Light()->SetFloat("_Bright", brightness);
}

void UIExtension::SetLight(engine::Ref<engine::Button> button, bool on)
{
    SetLookOfImages(button, &Materials::Light, on);
    // The same value as the default for a single image. It also resets pictures lit earlier: one
    // set to 2.0 drops to 1.5.
    if (button && on) Materials::Light()->SetFloat("_Bright", 1.5f);
}

void UIExtension::Setflash(engine::Ref<engine::Image> image, bool on) { SetLook(image.Get(), &Materials::Flash, on); }
void UIExtension::Setflash(engine::Ref<engine::Button> button, bool on)
{
    SetLookOfImages(button, &Materials::Flash, on);
}
// The look may be null only because `on` is false, so SetLook never calls it. Despite the name, it
// clears grey and flash as well.
void UIExtension::CloseAllLight(engine::Ref<engine::Image> image) { SetLook(image.Get(), nullptr, false); }

void UIExtension::SetAlpha(engine::Ref<engine::Graphic> graphic, float alpha)
{
    // Red, green and blue are read back and kept; only alpha changes.
    if (graphic) graphic->SetColor(glm::vec4(glm::vec3(graphic->Color()), alpha));
}

void UIExtension::AlphaUnClick(engine::Ref<engine::Button> button)
{
    constexpr float kSolid = 0.3f;
    engine::Image* image = button ? button->GetObject().GetComponent<engine::Image>() : nullptr;
    // Only the button's own image gets the limit, and pictures below it keep theirs. At 0.3, a
    // spot with alpha 0.2 no longer catches the pointer.
    if (image) image->SetLeastAlphaForPointer(kSolid);
}

void UIExtension::SetDefultFont(engine::Ref<engine::Label> text)
{
    if (text && !text->GetFont()) text->SetFont(engine::Assets::Get().BuiltIn<engine::Font>("Font/Default"));
}

// Direct children only, in their order under the object. The pointers own nothing and hold only as
// long as the children live.
std::vector<engine::SceneObject*> UIExtension::GetChildrenTransform(const engine::SceneObject& object)
{
    std::vector<engine::SceneObject*> children;
    for (int i = 0; i < object.ChildCount(); ++i) children.push_back(&object.Child(i));
    return children;
}

std::array<glm::vec2, 4> UIExtension::GetRect4ScreenPointPoint(const engine::RectTransform& rect,
                                                               const engine::Camera& camera)
{
    // Corners are measured from the middle: a size of 200 by 100 gives x of -100 and 100, y of -50
    // and 50, with y pointing up.
    const glm::vec2 half = rect.Size() * 0.5f;
    const auto onScreen = [&](float x, float y) {
        // ToWorld brings in the rectangle's place, turn and scale. Depth is then set to 0, so the
        // corners are projected from that plane wherever the rectangle lies in z.
        const glm::vec3 world = rect.GetTransform().ToWorld({x, y, 0});
        return glm::vec2(camera.WorldToScreen({world.x, world.y, 0}));
    };
    return {onScreen(-half.x, half.y), onScreen(-half.x, -half.y), onScreen(half.x, half.y), onScreen(half.x, -half.y)};
}

}  // namespace ui
