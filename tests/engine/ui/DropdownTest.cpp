/*
 * Checks that a dropdown opens its list on a click, takes a choice and closes again. The fixture
 * builds the control from an object with a caption and a hidden list holding one model row, and
 * records the chosen indices; the tests then click at screen positions. While the list is open an
 * object named "Blocker" exists, and it must vanish with the list or with the dropdown.
 */
#include "engine/ui/Dropdown.h"

#include "engine/ui/ControlStage.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"

namespace engine {
namespace {

using testing::ElementsAre;

struct DropdownTest : PointerStage {
    DropdownTest()
    {
        SceneObject& object = PlacePatch("quality", canvas, {100, 500}, {200, 50});
        // Kept off until its fields are set, so the dropdown doesn't start without its list and
        // caption.
        object.SetActive(false);
        SceneObject& list = PlacePatch("list", object, {0, -200}, {200, 200});
        list.SetActive(false);
        // The row covers y 450 to 500 on the screen; the rows for further options follow below in
        // steps of 50.
        SceneObject& row = PlacePatch("row", list, {0, 150}, {200, 50});
        row.AddComponent<Toggle>();
        Place("text", row, {0, 0}, {200, 50}).AddComponent<Label>().SetTakesPointer(false);
        dropdown = object.AddComponent<Dropdown>();
        SetField<Ref<SceneObject>>(*dropdown, "list", list);
        SetField<Ref<Label>>(*dropdown, "caption", Place("caption", object, {0, 0}, {200, 50}).AddComponent<Label>());
        object.SetActive(true);
        dropdown->SetOptions({"Normal", "Rare", "Epic"});
        dropdown->onChange.Add([this](int value) { changes.push_back(value); });
    }
    Ref<Dropdown> dropdown;
    std::vector<int> changes;
};

TEST_F(DropdownTest, AClickOpensTheListAndARowChooses)
{
    // A reference to the label's own text, so the later checks see its changes.
    const std::string& caption = dropdown->GetObject().Find("caption")->GetComponent<Label>()->Text();
    EXPECT_EQ(caption, "Normal");
    Click({150, 520});
    ASSERT_TRUE(dropdown->IsOpen());
    EXPECT_TRUE(dropdown->GetObject().GetComponentBelow<Canvas>());
    Click({150, 420});  // the second row
    EXPECT_FALSE(dropdown->IsOpen());
    EXPECT_EQ(caption, "Rare");
    Click({150, 520});
    // Choosing the current option closes the list but tells no change.
    Click({150, 420});  // the same again
    EXPECT_FALSE(dropdown->IsOpen());
    EXPECT_THAT(changes, ElementsAre(1));
}

TEST_F(DropdownTest, AClickBesideTheListClosesItAndReachesNothingElse)
{
    Click({150, 520});
    ASSERT_TRUE(World::Get().FindByName("Blocker"));
    Click({800, 800});
    EXPECT_FALSE(dropdown->IsOpen());
    EXPECT_EQ(World::Get().FindByName("Blocker"), nullptr);
    Click({150, 520});
    // Destroyed while open, the dropdown has to take its blocker along.
    dropdown->GetObject().Destroy();
    EXPECT_EQ(World::Get().FindByName("Blocker"), nullptr);
    EXPECT_TRUE(changes.empty());
}

}  // namespace
}  // namespace engine
