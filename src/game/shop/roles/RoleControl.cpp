/*
 * Supplies the models by two routes. Customers are copied ahead into customerModels, lent by
 * GetRandomCustomer and returned through PutCustomer; other roles come from rolePool by Spawn and
 * go back by UnSpawn. FindModels sorts the chapter's cats by role and starts the loads that
 * GetRandomCustomer waits for. A change of chapter throws away stock and loads and runs FindModels
 * again.
 */
#include "game/shop/roles/RoleControl.h"

#include "core/Ports.h"
#include "engine/scene/World.h"
#include "game/base/ConfigMgr.h"
#include "game/base/Contains.h"
#include "game/base/ExtensionMethod.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/shop/roles/AnimationPlayable.h"

namespace game {
namespace {

constexpr int kCopiesOfEachCustomer = 2;
constexpr int kPooledRoles = 4;
constexpr float kNever = std::numeric_limits<float>::max();

using core::RandomHelper;
using resources::UILoads;

}  // namespace

void RoleControl::OnInit()
{
    hostTemplate = UILoads::Get().LoadPrefab("Prefabs/Role/RoleTempleted");
    rolePoolRoot = engine::SceneObject::Create("RolePool");
    engine::World::Get().KeepAcrossScenes(*rolePoolRoot);
    rolePool.CreateObjectPool("RolePool", kPooledRoles, kNever, rolePoolRoot.Get(), false);
    FindModels(LevelControl::I().CurChapterID());
    listeners.Add<&RoleControl::OnChapterChanged>(this, GlobalEventType::ChapterChanged);
}

void RoleControl::OnDispose()
{
    rolePool.DestroyObjectPool();
    ControlBase::OnDispose();
}

// Needs the template to be loaded. GetRandomCustomer and Spawn both wait for it, so a role that is
// set up after them finds it ready.
engine::SceneObject& RoleControl::MakeHost()
{
    engine::SceneObject* host = hostTemplate->Instantiate(false);
    if (!host) throw std::runtime_error("the template of the roles is missing");
    engine::World::Get().KeepAcrossScenes(*host);
    return *host;
}

// --- customers -------------------------------------------------------------------------------------------------

void RoleControl::FindModels(int chapter)
{
    roleModelNames.clear();
    for (const auto& [id, cat] : ConfigMgr::Instance().dicCat) {
        const auto& chapters = cat.ChapterIDs;
        // A cat without chapters belongs to all of them. One with chapters 1 and 3 is left out in
        // chapter 2.
        if (!chapters.empty() && !Contains(chapters, chapter)) continue;
        roleModelNames[static_cast<RoleType>(cat.Type)].push_back(cat.CarModel);
    }
    for (const std::string& name : roleModelNames[RoleType::Customer]) LoadCustomer(name);
}

/// A model that comes after the chapter has changed brings nobody: its load was released.
engine::Task<> RoleControl::LoadCustomer(std::string name)
{
    // Enters the list before the wait, so GetRandomCustomer can tell that a load is still under
    // way. The local handle stays usable after the list has dropped its own.
    const Template load = customerTemplates.emplace_back(UILoads::Get().LoadPrefab("Prefabs/" + name));
    co_await engine::Done(load);
    if (load->Failed()) std::erase(customerTemplates, load);
    // PutCustomer ignores null, so a copy that couldn't be made adds nothing.
    for (int copy = 0; copy < kCopiesOfEachCustomer; ++copy) PutCustomer(load->Instantiate(false));
    if (customerTemplates.empty())  // without guests nobody ever pays
        core::Port<core::WindowsPort>::Get().ShowMissing("Prefabs/Role");
}

void RoleControl::PutCustomer(engine::SceneObject* model)
{
    if (!model) return;
    model->SetActive(false);
    model->SetParent(rolePoolRoot.Get(), engine::Keep::LocalPlace);
    customerModels.emplace_back(model);
}

engine::Task<RoleControl::Model> RoleControl::GetRandomCustomer()
{
    // Ends with a model in stock or with all loads finished, whichever is first. With no loads at
    // all the second condition holds at once, so a chapter without customers doesn't block the
    // caller.
    co_await engine::Until([this] {
        return hostTemplate->Done() &&
               (!customerModels.empty() || std::ranges::all_of(customerTemplates, &resources::LoadHandle::Done));
    });
    // Tops up a stock of one or none before lending. With one model left, a second is added and
    // one goes out, so one remains for the next guest.
    if (customerModels.size() <= 1 && !customerTemplates.empty())
        PutCustomer(RandomHelper::Random(customerTemplates)->Instantiate(false));  // a full shop has all kinds, too
    if (customerModels.empty()) co_return {};
    // If the taker drops the loan without calling Keep, the model returns through PutCustomer.
    Model model(ExtensionMethod::GetRandomElement(customerModels)->Get(),
                Model::GiveBack::To<&RoleControl::PutCustomer>(this));
    model->SetActive(true);
    // Set at each lending, since the scale may have changed while the model lay in stock.
    model->transform.SetLocalScale(glm::vec3(roleScale));
    if (auto* animation = model->GetComponent<AnimationPlayable>()) animation->Play(AnimationType::Idle);
    co_return model;
}

// --- staff and others ------------------------------------------------------------------------------------------

engine::Task<RoleControl::Model> RoleControl::Spawn(RoleType role)
{
    co_await engine::Done(hostTemplate);
    const auto names = roleModelNames.find(role);
    // Both checks are needed: FindModels creates an entry for customers even when the chapter has
    // none.
    if (names == roleModelNames.end() || names->second.empty()) co_return {};
    Model model = co_await rolePool.Spawn("Prefabs/" + RandomHelper::Random(names->second) + ".prefab");
    if (!model) co_return {};
    model->transform.SetLocalScale(glm::vec3(roleScale));
    model->SetActive(true);
    // Wrapped in a new loan, so that giving back runs through UnSpawn, which hides the model and
    // moves it under the root before the pool gets it.
    co_return {model.Keep(), Model::GiveBack::To<&RoleControl::UnSpawn>(this)};
}

void RoleControl::UnSpawn(engine::SceneObject* model)
{
    if (!model) return;
    model->SetParent(rolePoolRoot.Get(), engine::Keep::LocalPlace);
    model->SetActive(false);
    rolePool.UnSpawn(model);
}

// --- chapters --------------------------------------------------------------------------------------------------

/// Cats that are in the shop right now come back to the stock when they leave.
engine::Task<> RoleControl::ChangeChapter(int chapter)
{
    co_await engine::Seconds(0.001);
    for (const auto& model : std::exchange(customerModels, {})) engine::Destroy(model.Get());
    for (const Template& load : std::exchange(customerTemplates, {})) load->Release();
    // Comes last, because it fills the lists that were just emptied.
    FindModels(chapter);
}

}  // namespace game
