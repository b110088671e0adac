/*
 * Plays a journey between two chapters: the places and the vehicle fade in one by one, the vehicle
 * follows a path, and the window closes. The arguments are the ids of start and goal; a journey to
 * a lower id runs the same path from its end. PlayChapterIntro is a coroutine that Awake starts,
 * and after the drive it waits for EnterCloseState. Picture handles gather in one list until
 * CloseBefore releases them.
 */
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
    const int start = GetArg<int>(0), goal = GetArg<int>(1);
    // Going from 5 to 3 puts 3 at the path's start and 5 at its end, and isReverse is true below.
    ShowChapters(std::min(start, goal), std::max(start, goal));
    for (const auto* group : {&from, &to, &vehicle})
        if (*group) (*group)->alpha = 0;
    PlayChapterIntro(goal < start);
}

/// The lower one always stands at the path's start.
void TransitionChapterUI::ShowChapters(int lower, int higher)
{
    const bool isInSpace = lower == kSpaceChapter || higher == kSpaceChapter;
    const auto show = [&](int id, const engine::Ref<engine::RawImage>& picture,
                          const engine::Ref<engine::Label>& name) {
        const ChapterConfig* chapter = ConfigMgr::Instance().dicChapter.Find(id);
        if (!chapter) return;
        // When one of the two is chapter 1002, the other gets a fixed picture instead of its own
        // icon, but keeps its own name.
        const bool isEarth = isInSpace && id != kSpaceChapter;
        pictures.push_back(
            ui::UIExtension::SetTextures(picture, isEarth ? "UI/TransitionChapterUI/diqiu" : chapter->IconResPath));
        if (name) name->SetText(core::Lang{chapter->ChapterName}.Value());
    };
    show(lower, fromPicture, fromText);
    show(higher, toPicture, toText);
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
    pictures.push_back(ui::UIExtension::SetTextures(vehiclePicture, "UI/TransitionChapterUI/huojian"));
    if (line) line->SetColor(glm::vec4(1));
    if (sky) sky->SetColor({0.13f, 0.17f, 0.32f, 1});
    decorationArea.SetActive(false);
    decorationSpaceArea.SetActive(true);
}

engine::Task<> TransitionChapterUI::PlayChapterIntro(bool isReverse)
{
    // The place where the journey starts appears first: on the way back that is the one at the
    // path's end.
    const std::vector<engine::Ref<engine::CanvasGroup>> order{isReverse ? to : from, isReverse ? from : to, vehicle};
    if (path) path->Measure();
    // Puts the vehicle in its place while it is still invisible, so that it doesn't jump after
    // fading in.
    Travel(0, isReverse);
    for (const auto& group : order)
        if (group) co_await FadeIn(*group).Wait();
    float travelled = 0;
    // At a speed of 8, a path 24 long takes 3 seconds. Without a path the drive is skipped.
    for (; path && travelled < path->Length(); travelled += kSpeed * engine::Clock::Delta()) {
        Travel(travelled, isReverse);
        co_await engine::NextFrame();
    }
    while (!m_closeRequested) co_await engine::NextFrame();
    CloseSelf();
}

void TransitionChapterUI::Travel(float travelled, bool isReverse) const
{
    if (!path || !vehicle) return;
    // On a path 24 long, 6 travelled in reverse is the place at 18, with the direction turned
    // round.
    const engine::FlyPath::Place place = path->At(isReverse ? path->Length() - travelled : travelled);
    const glm::vec3 ahead = isReverse ? -place.direction : place.direction;
    vehicle->GetTransform().SetPosition(place.position);
    // The angle is measured from straight up: direction (0, 1) gives 0 degrees and (1, 0) gives
    // -90.
    vehicle->GetTransform().SetEuler({0, 0, glm::degrees(std::atan2(-ahead.x, ahead.y))});
}

}  // namespace game
