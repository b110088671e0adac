/*
 * Binds items to small views built by hand and checks when their outlets are filled and what is
 * reported for parts that are missing. AddPart creates a child and lists it in the Parts of its
 * parent, where an outlet looks for its name. A Row inside a Window does the same one level
 * further down.
 */
#include "ui/UIStage.h"

#include "engine/ui/Label.h"
#include "ui/view/BaseItem.h"

namespace ui {
namespace {

using testing::ElementsAre;

/// The list of a template, filled by hand.
class Parts : public engine::Component, public IUIoutlet {
public:
    static void Describe(engine::TypeBuilder<Parts>& type) { type.Name("Test.Parts").Base<engine::Component>(); }
    engine::SceneObject& MgameObject() const override { return GetObject(); }
    const std::vector<OutletInfo>& OutletInfos() const override { return infos; }
    std::vector<OutletInfo> infos;
};

struct Row : BaseItem {
    Outlet<engine::Label> text{this, "Text"};
    OptionalOutlet<> badge{this, "Badge"};
};
struct Window : BaseItem {
    Outlet<Row> original{this, "Row"};
    PlacedItem<Row> first{this, "First"};
    Outlet<engine::Label> title{this, "Title"};
    bool wasThere = false;
    // Notes whether the outlets are already filled when this hook runs.
    void InitializeComponent() override { wasThere = bool(original); }
};

class OutletTest : public UIStage {
protected:
    static engine::SceneObject& AddPart(engine::SceneObject& view, const std::string& name)
    {
        engine::SceneObject& part = engine::SceneObject::Create(name, &view);
        // The parts of one view share a single Parts, which is made with the first of them.
        view.GetOrAddComponent<Parts>().infos.push_back({name, "", part});
        return part;
    }
    engine::SceneObject& view = engine::SceneObject::Create("Window");
};

TEST_F(OutletTest, PartsAreThereFromTheBindingToTheEnd)
{
    // The inner call returns the row and the outer one adds to it, so the label lands on
    // Window/Row/Text.
    AddPart(AddPart(view, "Row"), "Text").AddComponent<engine::Label>();
    AddPart(AddPart(view, "First"), "Text").AddComponent<engine::Label>();
    AddPart(view, "Title").AddComponent<engine::Label>();
    Window window;
    window.InstantiateNoNewItem(view);
    window.first.Bind();
    EXPECT_TRUE(window.wasThere);
    EXPECT_TRUE(window.first.text);
    EXPECT_FALSE(window.first.badge);  // and no error
    // The view existed before the window was bound to it, so it outlives the window while the
    // outlet is emptied.
    window.UIObject::Dispose();
    EXPECT_TRUE(view.Exists());
    EXPECT_FALSE(window.title);
}

TEST_F(OutletTest, ThePackerIsToldWhatIsMissingDownIntoRows)
{
    AddPart(view, "Row");
    AddPart(AddPart(view, "First"), "Text");
    std::vector<std::string> problems;
    // An unbound Window is enough, as the check compares declared outlets with the view. The
    // missing Badge is not reported because it is optional.
    AnyOutlet::CheckAll(Window(), view, [&](const engine::SceneObject& object, const std::string& problem) {
        problems.push_back(object.Path() + " " + problem);
    });
    EXPECT_THAT(problems, ElementsAre("Window/Row has no outlet \"Text\"", "Window/First/Text has no Label",
                                      "Window has no outlet \"Title\""));
}

}  // namespace
}  // namespace ui
