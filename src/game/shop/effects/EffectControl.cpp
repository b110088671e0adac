/*
 * Plays short particle effects from instances that are kept for reuse. PreLoad requests one
 * template of each kind, OnLoaded stores it as idle, and PlayEffect takes an instance out for a
 * second. Callers name the ordinary kind; the one for activities is chosen here.
 */
#include "game/shop/effects/EffectControl.h"

#include "engine/render/ParticleSystem.h"
#include "engine/scene/World.h"
#include "engine/tasks/Wait.h"
#include "game/player/LevelControl.h"

namespace game {
namespace {

using Type = EffectControl::EffectType;

constexpr std::pair<Type, const char*> kTemplates[] = {
    {Type::GoldCollect, "Effect/Scene/Orvex_Effect_shoufei"},
    {Type::GoldCollectInActivity, "Effect/Scene/Orvex_Effect_shoufeihd"},
    {Type::GoldTip, "Effect/Scene/Orvex_Effect_jinbisabi"},
    {Type::GoldTipInActivity, "Effect/Scene/Orvex_Effect_jinbisabihd"},
    {Type::Fog, "Effect/Scene/Orvex_Effect_baozhayan"}};

/// Activities have coins of their own.
Type InThisShop(Type type)
{
    if (!LevelControl::I().IsInActivity()) return type;
    if (type == Type::GoldCollect) return Type::GoldCollectInActivity;
    // Kinds without a counterpart, such as Fog, stay as they are.
    return type == Type::GoldTip ? Type::GoldTipInActivity : type;
}

}  // namespace

void EffectControl::OnDispose()
{
    engine::Destroy(pool.Get());
    ControlBase::OnDispose();
}

void EffectControl::PreLoad()
{
    // Created before the loads, because OnLoaded needs it as parent and drops whatever arrives
    // without it.
    pool = engine::SceneObject::Create("EffectPool");
    engine::World::Get().KeepAcrossScenes(*pool);
    for (const auto& [type, path] : kTemplates)
        resources::UILoads::Get().LoadPrefab(path,
                                             {this, [this, type = type](const auto& load) { OnLoaded(type, *load); }});
}

void EffectControl::OnLoaded(EffectType type, resources::LoadHandle& load)
{
    engine::SceneObject* effect = pool ? load.Instantiate() : nullptr;
    if (!effect) return;
    effect->SetParent(pool.Get());
    idle[type].emplace_back(effect);
}

engine::Task<> EffectControl::PlayEffect(EffectType type, glm::vec3 place)
{
    const auto ready = idle.find(InThisShop(type));
    if (ready == idle.end()) co_return;
    auto& effects = ready->second;
    // The last idle instance is copied before it leaves, so one always remains to copy from. Two
    // plays within a second turn one instance into three: each copies, and both come back.
    if (effects.size() == 1) effects.emplace_back(engine::SceneObject::Copy(*effects.front(), {.parent = pool.Get()}));
    const engine::Ref<engine::SceneObject> effect = effects.front();
    effects.pop_front();
    effect->transform.SetPosition(place);
    engine::ParticleSystem::Restart(*effect);
    co_await engine::Seconds(1);
    // The reference still holds after the wait: a map doesn't move its entries, and none is
    // removed from idle.
    effects.push_back(effect);
}

}  // namespace game
