#pragma once

#include <gmock/gmock.h>

#include "engine/Finger.h"
#include "engine/Player.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// An invisible rectangle that takes the pointer.
struct Patch : Graphic {
    static void Describe(TypeBuilder<Patch>& type) { type.Name("Test.Patch").Base<Graphic>(); }
    void Build(VertexList& mesh) override {}
};

/// A canvas over the whole screen, one unit a pixel, and a mouse to script.
class PointerStage : public testing::Test, protected Finger {
protected:
    /// An object with a rectangle, by its bottom left corner in the parent's.
    static SceneObject& Place(std::string name, SceneObject& parent, glm::vec2 corner, glm::vec2 size)
    {
        SceneObject& object = SceneObject::Create(std::move(name), &parent);
        auto& rect = object.AddComponent<RectTransform>();
        rect.SetAnchors({0, 0}, {0, 0});
        rect.SetPivot({0, 0});
        rect.SetSize(size);
        rect.SetAnchoredPosition(corner);
        return object;
    }
    static SceneObject& PlacePatch(std::string name, SceneObject& parent, glm::vec2 corner, glm::vec2 size)
    {
        SceneObject& object = Place(std::move(name), parent, corner, size);
        object.AddComponent<Patch>();
        return object;
    }

    void Frame(std::vector<InputEvent> events = {})
    {
        player.Frame({.screen = {1000, 1000}, .events = std::move(events)});
    }
    void Strike(Key key)
    {
        Frame({{.kind = Kind::KeyDown, .key = key}});
        Frame({{.kind = Kind::KeyUp, .key = key}});
    }

    static SceneObject& MakeCanvas()
    {
        SceneObject& object = SceneObject::Create("canvas");
        object.AddComponent<RectTransform>();
        object.AddComponent<Canvas>();
        return object;
    }

    Player player;
    SceneObject& canvas = MakeCanvas();
    EventSystem& system = SceneObject::Create("events").AddComponent<EventSystem>();

private:
    void Act(Kind what, glm::vec2 place) override { Frame({{.kind = what, .position = place}}); }
};

}  // namespace engine
