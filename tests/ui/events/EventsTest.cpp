#include "core/messages/GlobalEventType.h"
#include "core/messages/MessageListeners.h"
#include "ui/UIStage.h"
#include "ui/events/ButtonExtension.h"
#include "ui/events/ButtonScale.h"
#include "ui/events/DragEventListener.h"
#include "ui/events/LongPress.h"
#include "ui/extension/UIExtension.h"

namespace ui {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// A large area in the middle of the screen to press.
class EventsTest : public UIStage {
protected:
    EventsTest()
    {
        area.SetSize({400, 400});
        area.GetObject().AddComponent<engine::Image>();
    }
    auto Note(std::string what)
    {
        return [this, what] { notes.push_back(what); };
    }
    static constexpr glm::vec2 kMiddle{540, 960};

    engine::RectTransform& area = AddRect(UIModule::I()._GetUINode("UIWindow"), "area");
    engine::SceneObject& object = area.GetObject();
    std::vector<std::string> notes;
};

TEST_F(EventsTest, ABindingOnAnObjectReplacesTheOneBefore)
{
    UIExtension::AddClick(object, Note("first"));
    UIExtension::AddClick(object, Note("second"));
    UIExtension::AddDown(object, Note("down"));
    UIExtension::AddExit(object, Note("exit"));
    Click(kMiddle);
    EXPECT_THAT(notes, ElementsAre("down", "second", "exit"));
}

TEST_F(EventsTest, BindingsOnAButtonAddUpAndSound)
{
    auto& button = object.AddComponent<engine::Button>();
    core::MessageListeners listeners;
    listeners.Add(core::GlobalEventType::GF_UIButtonClick, [&](engine::Button* clicked) {
        EXPECT_EQ(clicked, &button);
        notes.emplace_back("sound");
    });
    UIExtension::AddClick(&button, Note("first"));
    UIExtension::AddClick(&button, Note("second"));
    Click(kMiddle);
    EXPECT_THAT(notes, ElementsAre("first", "sound", "second", "sound"));

    notes.clear();
    ButtonExtension::AddRemoveListener(button, Note("only"));
    Click(kMiddle);
    EXPECT_THAT(notes, ElementsAre("only"));
}

TEST_F(EventsTest, ALongPressComesOnceAndAShortOneIsAClick)
{
    auto& trigger = object.AddComponent<LongPressOrClickEventTrigger>();
    trigger.onLongPress.Add(Note("long"));
    trigger.onClick.Add(Note("click"));
    Press(kMiddle);
    RunFor(0.6f);
    EXPECT_THAT(notes, IsEmpty());
    RunFor(1);
    Release(kMiddle);
    EXPECT_THAT(notes, ElementsAre("long"));

    notes.clear();
    Click(kMiddle);
    RunFor(1);
    EXPECT_THAT(notes, ElementsAre("click"));

    notes.clear();
    Press(kMiddle);
    MoveTo({10, 10});
    RunFor(1);
    Release({10, 10});
    EXPECT_THAT(notes, IsEmpty());
}

TEST_F(EventsTest, ADragIsNoClick)
{
    DragEventListener& listener = DragEventListener::Get(object, 5);
    const auto note = [&](const char* what) {
        return [this, what](const engine::PointerEvent&) { notes.emplace_back(what); };
    };
    listener.onBeginDrag = note("begin");
    listener.onEndDrag = note("end");
    listener.onClick = note("click");
    Press(kMiddle);
    MoveTo(kMiddle + glm::vec2(50, 0));
    Release(kMiddle + glm::vec2(50, 0));
    EXPECT_THAT(notes, ElementsAre("begin", "end"));
    Click(kMiddle);
    EXPECT_EQ(notes.back(), "click");
}

TEST_F(EventsTest, AButtonGivesWayUnderTheFinger)
{
    auto& button = object.AddComponent<engine::Button>();
    object.transform.SetLocalScale(glm::vec3(2));
    object.AddComponent<ButtonScale>();
    Press(kMiddle);
    RunFor(0.15f);
    EXPECT_FLOAT_EQ(object.transform.LocalScale().x, 1.6f);
    Release(kMiddle);
    RunFor(0.15f);
    EXPECT_FLOAT_EQ(object.transform.LocalScale().x, 2);

    button.SetInteractable(false);
    Press(kMiddle);
    RunFor(0.15f);
    EXPECT_FLOAT_EQ(object.transform.LocalScale().x, 2);
}

}  // namespace
}  // namespace ui
