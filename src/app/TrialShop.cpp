/*
 * Loads the trial content in coroutines and shows it under one object that outlives scene changes.
 * ShowLoading has to finish first, since it fills root, which Interface searches; Open then loads
 * scene, map and sound, takes the loading window away and plays the coin.
 */
#include "app/TrialShop.h"

#include "core/frame/GameFrameEntry.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/World.h"
#include "engine/tasks/Wait.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/EventSystem.h"
#include "resources/LoadHelper.h"

namespace app {

using engine::Ref;
using engine::SceneObject;
using resources::LoadHelper;

void TrialShop::OnCreated()
{
    GetObject().AddComponent<engine::Canvas>();
    GetObject().AddComponent<engine::CanvasScaler>();
    GetObject().AddComponent<engine::EventSystem>();
    engine::World::Get().KeepAcrossScenes(GetObject());
}

// The name and the parent are copies, because the coroutine can outlast the caller's expressions.
// The object is written after the wait, so it must refer to something that still lives then, as
// the members root and loading do.
engine::Task<> TrialShop::PutOnCanvas(std::string name, Ref<SceneObject> parent, Ref<SceneObject>& object)
{
    auto& assets = core::GameFrameEntry::GetModule<resources::AssetbundleModule>();
    object = co_await assets.LoadPrefab(name);
    object->SetParent(parent.Get());
    object->transform.SetLocalScale(glm::vec3(1));
    object->GetComponent<engine::RectTransform>()->Fill();
}

engine::Task<> TrialShop::ShowLoading(std::function<void()> shown)
{
    co_await PutOnCanvas("UI/UIRoot", &GetObject(), root);
    co_await PutOnCanvas("UI/MainMenu/LoadingUI", root->Find("UIMessage"), loading);
    shown();
}

engine::Task<> TrialShop::Open()
{
    co_await LoadHelper::LoadScene("GameScene", false);
    co_await LoadHelper::LoadPrefab("Maps/Map1");
    const std::shared_ptr<engine::AudioClip> coin = co_await LoadHelper::LoadSound("audio/once/coin.wav");
    co_await engine::Seconds(0.5);  // long enough to see the window
    if (loading) loading->Destroy();
    auto& source = GetObject().AddComponent<engine::AudioSource>();
    source.SetClip(coin);
    source.Play();
}

}  // namespace app
