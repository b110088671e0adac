#include "sdk/phone/Toasts.h"

#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Image.h"

namespace sdk {
namespace {

constexpr glm::vec4 kPlate{0.16f, 0.15f, 0.25f, 0.92f}, kText{1, 0.91f, 0.77f, 1};
constexpr float kWidth = 920, kMargin = 36, kAboveTheEdge = 420;
constexpr double kSeconds = 4;

}  // namespace

void Toasts::OnCreated()
{
    engine::SceneObject& object = GetObject();
    engine::World::Get().KeepAcrossScenes(object);
    object.AddComponent<engine::Canvas>().SetTakesPointer(false);
    object.AddComponent<engine::CanvasScaler>();

    plate = &engine::SceneObject::Create("Plate", &object);
    auto& rect = plate->AddComponent<engine::RectTransform>();
    rect.SetAnchors({0.5f, 0}, {0.5f, 0});
    rect.SetAnchoredPosition({0, kAboveTheEdge});
    plate->AddComponent<engine::Image>().SetColor(kPlate);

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
    plate->GetComponent<engine::RectTransform>()->SetSize({kWidth, label->PreferredSize().y + 2 * kMargin});
    plate->SetActive(true);
    end = engine::Clock::Unscaled() + kSeconds;
}

void Toasts::Update()
{
    if (engine::Clock::Unscaled() >= end) plate->SetActive(false);
}

}  // namespace sdk
