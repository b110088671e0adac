#include "game/windows/boot/TransitionChapterUI.h"

#include <cmath>

#include "core/data/Lang.h"
#include "engine/base/Clock.h"
#include "engine/motion/Tween.h"
#include "engine/tasks/Wait.h"
#include "game/base/ConfigMgr.h"
#include "ui/extension/UIExtension.h"

namespace game {
namespace {

constexpr float kSpeed = 8;  // in the world, each second
constexpr int kSpaceChapter = 1002;

engine::Tween FadeIn(engine::CanvasGroup& group)
{
    constexpr float kSeconds = 0.5f;
    return engine::Tween::To(group, &engine::CanvasGroup::alpha, 1, kSeconds);
}

}  // namespace

void TransitionChapterUI::Awake()
{
    const int from = GetArg<int>(0), to = GetArg<int>(1);
    ShowChapters(std::min(from, to), std::max(from, to));
    for (const char* group : {"From", "To", "Vehicle"})
        if (auto* faded = Get<engine::CanvasGroup>(group)) faded->alpha = 0;
    PlayChapterIntro(to < from);
}

/// The lower one always stands at the path's start.
void TransitionChapterUI::ShowChapters(int lower, int higher)
{
    const bool isInSpace = lower == kSpaceChapter || higher == kSpaceChapter;
    const auto show = [&](int id, const char* picture, const char* name) {
        const ChapterConfig* chapter = ConfigMgr::Instance().dicChapter.Find(id);
        if (!chapter) return;
        const bool isEarth = isInSpace && id != kSpaceChapter;
        pictures.push_back(ui::UIExtension::SetTextures(
            Get<engine::RawImage>(picture), isEarth ? "UI/TransitionChapterUI/diqiu" : chapter->IconResPath));
        if (auto* text = Get<engine::Label>(name)) text->SetText(core::Lang{chapter->ChapterName}.Value());
    };
    show(lower, "ImgFrom", "TxtFrom");
    show(higher, "ImgTo", "TxtTo");
    if (isInSpace) SetSpaceLook();
}

/// Their pictures are large, and the next journey is far.
void TransitionChapterUI::CloseBefore()
{
    for (const auto& picture : pictures)
        if (picture) picture->Release();
}

void TransitionChapterUI::SetSpaceLook()
{
    pictures.push_back(
        ui::UIExtension::SetTextures(Get<engine::RawImage>("ImgVehicle"), "UI/TransitionChapterUI/huojian"));
    if (auto* line = Get<engine::RawImage>("ImgLine")) line->SetColor(glm::vec4(1));
    if (auto* night = Get<engine::Image>("ImgBG")) night->SetColor({0.13f, 0.17f, 0.32f, 1});
    Get("DecorationArea")->SetActive(false);
    Get("DecorationSpaceArea")->SetActive(true);
}

engine::Task<> TransitionChapterUI::PlayChapterIntro(bool isReverse)
{
    const std::vector<const char*> order{isReverse ? "To" : "From", isReverse ? "From" : "To", "Vehicle"};
    const engine::Ref<engine::FlyPath> path = Get<engine::FlyPath>("FlyPath");
    if (path) path->Measure();
    Travel(path, 0, isReverse);
    for (const char* name : order)
        if (auto* group = Get<engine::CanvasGroup>(name)) co_await FadeIn(*group).Wait();

    float travelled = 0;
    for (; path && travelled < path->Length(); travelled += kSpeed * engine::Clock::Delta()) {
        Travel(path, travelled, isReverse);
        co_await engine::NextFrame();
    }
    while (!m_closeRequested) co_await engine::NextFrame();
    CloseSelf();
}

void TransitionChapterUI::Travel(const engine::Ref<engine::FlyPath>& path, float travelled, bool isReverse) const
{
    engine::SceneObject* vehicle = Get("Vehicle");
    if (!path || !vehicle) return;
    const engine::FlyPath::Place place = path->At(isReverse ? path->Length() - travelled : travelled);
    const glm::vec3 ahead = isReverse ? -place.direction : place.direction;
    vehicle->transform.SetPosition(place.position);
    vehicle->transform.SetEuler({0, 0, glm::degrees(std::atan2(-ahead.x, ahead.y))});
}

}  // namespace game
