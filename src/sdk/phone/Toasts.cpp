/*
 * Shows one line of notice at a time on a plate in a canvas of its own, which is kept across
 * scenes and takes no pointer input. The plate and its label are built once, on creation, and stay
 * hidden until a text is shown. Showing sets the text, fits the plate to it and sets an end time;
 * the update hides the plate once that time is reached.
 */
#include "sdk/phone/Toasts.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Image.h"

namespace sdk {
namespace {

constexpr glm::vec4 kPlate{0.36f, 0.21f, 0.17f, 0.95f}, kText{1, 0.91f, 0.77f, 1};
constexpr float kWidth = 920, kMargin = 36;
constexpr glm::vec2 kPlace{0.5f, 0.22f};  ///< of the screen: below the buttons of windows, which lie near the middle
constexpr double kSeconds = 4;

/// A disc, which the plate's size draws apart: its corners stay round.
std::shared_ptr<engine::Sprite> RoundCorners()
{
    constexpr int kRadius = 32, kSize = 2 * kRadius;
    std::vector<std::uint8_t> alpha;
    for (int pixel = 0; pixel < kSize * kSize; ++pixel) {
        const glm::vec2 place(pixel % kSize + 0.5f, pixel / kSize + 0.5f);
        // Opacity falls from 1 to 0 over the last pixel before the radius, which smooths the edge.
        // The first pixel of row 31 lies about 31.5 from the centre and gets 126; a corner pixel
        // lies about 44.5 away and gets 0.
        alpha.push_back(std::uint8_t(255 * glm::clamp(kRadius - glm::distance(place, glm::vec2(kRadius)), 0.0f, 1.0f)));
    }
    const engine::PixelRect whole{0, 0, kSize, kSize};
    const auto disc = std::make_shared<engine::Texture>(kSize, kSize, engine::Texture::Format::Alpha);
    disc->Write(whole, alpha);
    // Borders of 31 on a disc of 64 leave two pixels in the middle to be stretched.
    return std::make_shared<engine::Sprite>(disc, whole, glm::vec2(0.5f), glm::vec4(kRadius - 1));
}

}  // namespace

void Toasts::OnCreated()
{
    engine::SceneObject& object = GetObject();
    engine::World::Get().KeepAcrossScenes(object);
    object.AddComponent<engine::Canvas>().SetTakesPointer(false);
    object.AddComponent<engine::CanvasScaler>();

    plate = &engine::SceneObject::Create("Plate", &object);
    auto& rect = plate->AddComponent<engine::RectTransform>();
    rect.SetAnchors(kPlace, kPlace);
    auto& image = plate->AddComponent<engine::Image>();
    image.SetSprite(RoundCorners());
    image.SetColor(kPlate);

    engine::SceneObject& text = engine::SceneObject::Create("Text", plate.Get());
    text.AddComponent<engine::RectTransform>().SetSize({kWidth - 2 * kMargin, 0});
    label = text.AddComponent<engine::Label>();
    label->SetFontSize(40);
    label->SetColor(kText);
    plate->SetActive(false);
}

void Toasts::Show(const std::string& text)
{
    label->SetText(text);
    const glm::vec2 size = label->PreferredSize() + 2 * kMargin;
    plate->GetComponent<engine::RectTransform>()->SetSize({std::min(size.x, kWidth), size.y});
    plate->SetActive(true);
    // Unscaled time runs on while game time is held. A second notice replaces the end too: shown
    // at 10 and again at 12, the plate goes at 16.
    end = engine::Clock::Unscaled() + kSeconds;
}

void Toasts::Update()
{
    if (engine::Clock::Unscaled() >= end) plate->SetActive(false);
}

}  // namespace sdk
