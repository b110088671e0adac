#pragma once

#include <gmock/gmock.h>

#include <map>

#include "core/settings/AppSetting.h"
#include "engine/Finger.h"
#include "engine/LogLines.h"
#include "engine/Player.h"
#include "engine/assets/Template.h"
#include "engine/render/Camera.h"
#include "engine/ui/EventSystem.h"
#include "resources/UILoads.h"
#include "ui/UITypes.h"
#include "ui/windows/UIModule.h"

namespace ui {

/// Resources out of the test's own hand: with `slow`, loads wait for `Deliver`.
class TestLoads : public resources::UILoads {
public:
    TestLoads() { core::Port<UILoads>::Install(this); }
    ~TestLoads() override { core::Port<UILoads>::Install(nullptr); }

    /// An empty template, to be filled.
    engine::SceneObject& AddPrefab(const std::string& path)
    {
        auto root = engine::SceneObject::CreatePrototype(path.substr(path.rfind('/') + 1));
        root->AddComponent<engine::RectTransform>();
        engine::SceneObject& filled = *root;
        assets[path + ".prefab"] = std::make_shared<engine::Template>(std::move(root));
        return filled;
    }

    Handle LoadAsset(const std::string& path, Loaded loaded) override
    {
        const auto load = std::make_shared<resources::LoadHandle>(std::move(loaded));
        waiting.push_back([this, path, load] {
            ++held[path];
            resources::LoadHandle::End(load, {assets[path], {}, [this, path] { --held[path]; }});
        });
        if (!slow) Deliver();
        return load;
    }
    std::shared_ptr<engine::Asset> FindLoaded(const std::string& path) override { return inMemory[path]; }
    std::string GetPlainFile(const std::string& path) override { return "files/" + path; }

    /// Answers the loads that wait, or only the one at this place.
    void Deliver()
    {
        for (const auto& answer : std::exchange(waiting, {})) answer();
    }
    void DeliverOne(std::size_t place)
    {
        const auto answer = waiting.at(place);
        waiting.erase(waiting.begin() + std::ptrdiff_t(place));
        answer();
    }

    bool slow = false;
    std::vector<std::function<void()>> waiting;
    std::map<std::string, int> held;  ///< how many loads of each path nobody has released yet
    std::map<std::string, std::shared_ptr<engine::Asset>> assets, inMemory;
};

/// The window module on a canvas of 1080 × 1920 units, one a pixel.
class UIStage : public testing::Test, protected Finger {
protected:
    UIStage()
    {
        RegisterUITypes();
        engine::SceneObject& canvas = engine::SceneObject::Create("Canvas");
        canvas.SetTag("GFUICanvas");
        canvas.AddComponent<engine::RectTransform>();
        canvas.AddComponent<engine::Canvas>();
        engine::SceneObject::Create("UICamera", &canvas).AddComponent<engine::Camera>();
        engine::SceneObject::Create("events").AddComponent<engine::EventSystem>();

        engine::SceneObject& root = loads.AddPrefab("UI/UIRoot");
        for (int node = 0; node <= int(EUINode::UIMessage); ++node)
            AddRect(root, engine::EnumName(EUINode(node))).Fill();
        AddRect(root, "Loading").GetObject().transform.SetLocalScale(glm::vec3(0));
        Frames();
        core::GameFrameEntry::Initialize(UIModule::I());
    }
    ~UIStage() override { core::GameFrameEntry::Shutdown(); }

    static engine::RectTransform& AddRect(engine::SceneObject& parent, const std::string& name)
    {
        return engine::SceneObject::Create(name, &parent).AddComponent<engine::RectTransform>();
    }

    void Frames(int count = 1, std::vector<engine::InputEvent> events = {})
    {
        for (int i = 0; i < count; ++i) player.Frame({.screen = {1080, 1920}, .events = std::exchange(events, {})});
    }
    void RunFor(float seconds) { Frames(int(seconds * 60 + 0.5f)); }

    LogLines log;
    engine::Player player;
    TestLoads loads;

private:
    void Act(Kind what, glm::vec2 place) override { Frames(1, {{.kind = what, .position = place}}); }
};

}  // namespace ui
