#include "game/windows/boot/TransitionUI.h"

#include "core/data/Lang.h"
#include "engine/motion/Tween.h"
#include "engine/tasks/Wait.h"
#include "game/flow/ConfigMgr.h"
#include "game/flow/InsertControl.h"
#include "ui/extension/UIExtension.h"

namespace game {
namespace {

constexpr float kFade = 0.2f;
constexpr float kLeastSeconds = 1;

void ShowShop(const engine::Ref<engine::Image>& picture, int levelId)
{
    const LevelConfig* level = ConfigMgr::Instance().dicLevel.Find(levelId);
    if (picture && level) ui::UIExtension::SetTexturesSprite(*picture, level->ShopIcon);
}

}  // namespace

// --- the next shop ---------------------------------------------------------------------------------------------

void TransitionUI::InitializeComponent()
{
    ImgCurrent = Get<engine::Image>("ImgCurrent");
    ImgArrow = Get<engine::Image>("ImgArrow");
    ImgNext = Get<engine::Image>("ImgNext");
    FloatText = Get<engine::Label>("FloatText");
}

void TransitionUI::Awake()
{
    ShowShop(ImgCurrent, GetArg<int>(0));
    ShowShop(ImgNext, GetArg<int>(1));
    PlayIntro();
}

/// One picture after the other.
engine::Task<> TransitionUI::PlayIntro()
{
    const std::vector<engine::Ref<engine::Graphic>> parts{ImgCurrent, ImgArrow, ImgNext, FloatText};
    for (const auto& part : parts)
        if (part) part->SetAlpha(0);
    for (const auto& part : parts)
        if (part)
            co_await engine::Tween::To(*part, &engine::Graphic::Alpha, &engine::Graphic::SetAlpha, 1.0f, kFade).Wait();
    co_await engine::Seconds(kLeastSeconds);
    while (!sceneReady) co_await engine::NextFrame();
    CloseSelf();
}

void TransitionUI::CloseBefore() { InsertControl::I().ShowEvaluate(); }

// --- another chapter -------------------------------------------------------------------------------------------

void TransitionChapterUI::Awake()
{
    const auto name = [](int id) {
        const ChapterConfig* chapter = ConfigMgr::Instance().dicChapter.Find(id);
        return chapter ? core::Lang{chapter->ChapterName}.Value() : std::string();
    };
    const int from = GetArg<int>(0), to = GetArg<int>(1);
    if (auto* text = Get<engine::Label>("TxtFrom")) text->SetText(name(std::min(from, to)));
    if (auto* text = Get<engine::Label>("TxtTo")) text->SetText(name(std::max(from, to)));
    Play();
}

engine::Task<> TransitionChapterUI::Play()
{
    co_await engine::Seconds(kLeastSeconds);
    while (!closeRequested) co_await engine::NextFrame();
    CloseSelf();
}

}  // namespace game
