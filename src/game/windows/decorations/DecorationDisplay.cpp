#include "game/windows/decorations/DecorationDisplay.h"

#include "engine/base/Random.h"
#include "engine/tasks/Wait.h"
#include "game/base/ConfigMgr.h"
#include "game/shop/roles/AnimationPlayable.h"

namespace game {
namespace {

constexpr int kLayer = 28;  // the shop's camera leaves it out, since the stage stands in the same scene
constexpr float kDegreesPerUnit = 1.0f / 3;

}  // namespace

void DecorationDisplay::OnCreated()
{
    GetObject().SetLayerOfAll(kLayer);
    GetObject().GetComponentBelow<engine::Camera>()->SetLayerMask(1u << kLayer);
    catParent = GetObject().Find("CatParent");
}

void DecorationDisplay::SetRT(std::shared_ptr<engine::RenderTexture> picture)
{
    GetObject().GetComponentBelow<engine::Camera>()->SetTarget(std::move(picture));
}

void DecorationDisplay::Rotate(float delta)
{
    const glm::quat turn = glm::angleAxis(glm::radians(delta * kDegreesPerUnit), glm::vec3(0, -1, 0));
    catParent->transform.SetLocalRotation(catParent->transform.LocalRotation() * turn);
}

engine::SceneObject* DecorationDisplay::CatModel() const { return catParent ? &catParent->Child(0) : nullptr; }

engine::Task<> DecorationDisplay::Idle()
{
    constexpr float kRelaxSeconds = 3.7f;
    const std::vector<float> pause = ConfigMgr::Instance().settingConfig->IdleToRelaxTime;
    co_await engine::NextFrame();
    while (auto* moves = GetObject().GetComponentBelow<AnimationPlayable>()) {
        moves->Play(AnimationType::Idle);
        co_await engine::Seconds(engine::Random::Shared().Range(pause[0], pause[1]));
        moves->Play(AnimationType::Relax);
        co_await engine::Seconds(kRelaxSeconds);
    }
}

}  // namespace game
