/*
 * Tests the tree of pages by itself, without a console that draws it. Pages are registered under
 * paths with slashes, where each part before the last names a group that is made when needed. The
 * tests cover the order of the names, the lookup, the refusals, and what becomes of the selection
 * when pages go.
 */
#include "console/DebuggerManager.h"

#include <gmock/gmock.h>

#include "console/ConsoleStage.h"
#include "engine/base/FrameworkException.h"

namespace console {
namespace {

using engine::FrameworkException;
using testing::ElementsAre;

class DebuggerManagerTest : public testing::Test {
protected:
    // Hands the page back, so a test can compare it with what the manager finds or read its calls.
    std::shared_ptr<TestPage> Add(std::string_view path)
    {
        auto page = std::make_shared<TestPage>();
        manager.RegisterDebuggerWindow(path, page, {});
        return page;
    }
    const std::vector<std::string>& Names() const { return manager.DebuggerWindowRoot().GetDebuggerWindowNames(); }

    DebuggerManager manager;
};

TEST_F(DebuggerManagerTest, PathsMakeGroupsInTheOrderOfTheirPages)
{
    Add("Log");
    const auto mesh = Add("Profiler/Memory/Mesh");
    // Its last slash makes no group with an empty page in it: the page is found under the very
    // path it was given.
    const auto slash = Add("Profiler/Sum/");
    EXPECT_THAT(Names(), ElementsAre("Log", "Profiler"));
    EXPECT_EQ(manager.GetDebuggerWindow("Profiler/Memory/Mesh"), mesh.get());
    EXPECT_EQ(manager.GetDebuggerWindow("Profiler/Sum/"), slash.get()) << "a last slash belongs to the name";
    // None of these is found: an empty path, a page without its groups, a name that isn't there, a
    // path that goes on below a page, and another case of the letters.
    for (const char* missing : {"", "Mesh", "Profiler/Memory/Text", "Log/Line", "profiler"})
        EXPECT_FALSE(manager.GetDebuggerWindow(missing)) << missing;
}

TEST_F(DebuggerManagerTest, APathThatIsTakenIsRefused)
{
    Add("Log");
    Add("Group/Page");
    // Gives the text of the exception, or an empty one if the path was accepted.
    const auto messageOf = [&](std::string_view path) -> std::string {
        try {
            Add(path);
        } catch (const FrameworkException& error) {
            return error.what();
        }
        return "";
    };
    EXPECT_EQ(messageOf(""), "Path is invalid.");
    EXPECT_EQ(messageOf("Log"), "Debugger window has been registered.");
    // A group takes its name just as a page does, so no page can have it.
    EXPECT_EQ(messageOf("Group"), "Debugger window has been registered.");
    // The other way round, a page can't become a group to hold another page.
    EXPECT_EQ(messageOf("Log/Line"), "Debugger window has been registered, can not create debugger window group.");
    EXPECT_THROW(manager.RegisterDebuggerWindow("New", nullptr, {}), FrameworkException);
    // The refused calls have left nothing behind, neither a group nor the name "New".
    EXPECT_THAT(Names(), ElementsAre("Log", "Group"));
}

TEST_F(DebuggerManagerTest, WhoeverIsChosenStaysSoWhenOthersGo)
{
    for (const char* path : {"Log", "GM", "Information/System", "Other/Settings"}) Add(path);
    EXPECT_TRUE(manager.SelectDebuggerWindow("Information/System"));
    // A failed choice leaves the earlier one in place, as the check of the root shows.
    EXPECT_FALSE(manager.SelectDebuggerWindow("Information/Time"));
    EXPECT_TRUE(manager.UnregisterDebuggerWindow("GM"));
    EXPECT_FALSE(manager.UnregisterDebuggerWindow("GM"));
    IDebuggerWindowGroup& root = manager.DebuggerWindowRoot();
    // With "GM" gone, "Information" has moved from the third place to the second. The selection
    // must follow the page and not stay with the number.
    EXPECT_EQ(root.SelectedWindow(), manager.GetDebuggerWindow("Information"));
    const auto last = Add("Last");
    manager.SelectDebuggerWindow("Last");
    manager.UnregisterDebuggerWindow("Last");
    EXPECT_EQ(root.SelectedWindow(), manager.GetDebuggerWindow("Log")) << "the first page takes its place";
    // Being chosen doesn't enter a page here, and so it isn't left either when it is removed.
    EXPECT_THAT(last->calls, ElementsAre("Initialize", "Shutdown"));
}

}  // namespace
}  // namespace console
