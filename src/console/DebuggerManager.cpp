/*
 * Keeps the pages as a tree in which a group is itself a window. Calls with a path take off the
 * first group and recurse with the rest; calls without one, such as OnUpdate, go down through the
 * selected child. DebuggerManager owns the root, refuses empty paths and null windows on
 * registration, initializes new pages and lets updates through while ActiveWindow is set.
 */
#include "console/DebuggerManager.h"

#include <algorithm>

#include "engine/base/FrameworkException.h"

namespace console {
namespace {

using engine::FrameworkException;

/// A path without its first group; a "/" at the very end belongs to the page's name.
struct Path {
    // Profiler/Memory/Mesh gives the group Profiler and the rest Memory/Mesh; Mesh alone is a
    // leaf. In "Profiler/" nothing follows the slash, so the whole text is a leaf's name. Both
    // views point into the caller's text and must not outlive it.
    explicit Path(std::string_view path)
    {
        const std::size_t slash = path.find('/');
        const bool hasGroup = slash != std::string_view::npos && slash + 1 < path.size();
        if (hasGroup) group = path.substr(0, slash);
        rest = hasGroup ? path.substr(slash + 1) : path;
        isLeaf = !hasGroup;
    }
    std::string_view group, rest;
    bool isLeaf;
};

class DebuggerWindowGroup final : public IDebuggerWindowGroup {
public:
    void Initialize(const DebuggerArguments&) override {}
    void Shutdown() override
    {
        for (const Child& child : children) child.window->Shutdown();
        children.clear();
    }
    // Goes to the selected child, so entering a group enters the page at the end of the selection,
    // however many groups lie between.
    void OnEnter() override
    {
        if (IDebuggerWindow* window = SelectedWindow()) window->OnEnter();
    }
    void OnLeave() override
    {
        if (IDebuggerWindow* window = SelectedWindow()) window->OnLeave();
    }
    void OnUpdate(float elapsed, float realElapsed) override
    {
        if (IDebuggerWindow* window = SelectedWindow()) window->OnUpdate(elapsed, realElapsed);
    }
    void OnDraw() override {}

    int DebuggerWindowCount() const override { return int(children.size()); }
    int SelectedIndex() const override { return selected; }
    // Stores the index unchecked; SelectedWindow tests the range and answers null, for example for
    // index 3 among three children.
    void SetSelectedIndex(int index) override { selected = index; }
    IDebuggerWindow* SelectedWindow() const override
    {
        return selected >= 0 && selected < int(children.size()) ? children[selected].window.get() : nullptr;
    }
    const std::vector<std::string>& GetDebuggerWindowNames() const override { return names; }

    IDebuggerWindow* GetDebuggerWindow(std::string_view path) const override
    {
        const Path parts(path);
        if (parts.isLeaf) return Find(parts.rest);
        const DebuggerWindowGroup* group = FindGroup(parts.group);
        return group ? group->GetDebuggerWindow(parts.rest) : nullptr;
    }

    void RegisterDebuggerWindow(std::string_view path, std::shared_ptr<IDebuggerWindow> window) override
    {
        if (path.empty()) throw FrameworkException("Path is invalid.");
        const Path parts(path);
        if (parts.isLeaf) {
            if (Find(parts.rest)) throw FrameworkException("Debugger window has been registered.");
            return Add(parts.rest, std::move(window));
        }
        // Makes a missing group on the way. If the name belongs to a page, Find succeeds but the
        // cast in FindGroup fails, and the call throws without adding anything.
        if (!Find(parts.group)) Add(parts.group, std::make_shared<DebuggerWindowGroup>());
        DebuggerWindowGroup* group = FindGroup(parts.group);
        if (!group)
            throw FrameworkException("Debugger window has been registered, can not create debugger window group.");
        group->RegisterDebuggerWindow(parts.rest, std::move(window));
    }

    bool SelectDebuggerWindow(std::string_view path)
    {
        const Path parts(path);
        if (!parts.isLeaf) {
            DebuggerWindowGroup* group = FindGroup(parts.group);
            if (!group) return false;
            // Selects on the way down, so that the indices lead from the root to the page.
            selected = PlaceOf(parts.group);
            return group->SelectDebuggerWindow(parts.rest);
        }
        const int place = PlaceOf(parts.rest);
        if (place < 0) return false;
        selected = place;
        return true;
    }

    // Takes out one window at the end of the path. A group stays in the tree even when its last
    // page goes.
    bool UnregisterDebuggerWindow(std::string_view path)
    {
        const Path parts(path);
        if (!parts.isLeaf) {
            DebuggerWindowGroup* group = FindGroup(parts.group);
            return group && group->UnregisterDebuggerWindow(parts.rest);
        }
        const int place = PlaceOf(parts.rest);
        if (place < 0) return false;
        // This second owner keeps the page alive past the erase, so that Shutdown can still run on
        // it. It is let go when this group removes another window or is destroyed.
        last = children[place].window;
        children.erase(children.begin() + place);
        // Whoever is chosen stays so; the first page takes the place of one that goes.
        if (place == selected) selected = 0;
        // Children behind the gap move down by one: with 2 selected and 0 removed, the same page
        // is now at 1. If the selected one went, the index has just become 0 and this test fails.
        if (place < selected) --selected;
        last->Shutdown();
        NameAll();
        return true;
    }

private:
    struct Child {
        std::string name;
        std::shared_ptr<IDebuggerWindow> window;
    };

    int PlaceOf(std::string_view name) const
    {
        const auto found = std::ranges::find(children, name, &Child::name);
        return found == children.end() ? -1 : int(found - children.begin());
    }
    IDebuggerWindow* Find(std::string_view name) const
    {
        const int place = PlaceOf(name);
        return place < 0 ? nullptr : children[place].window.get();
    }
    DebuggerWindowGroup* FindGroup(std::string_view name) const
    {
        return dynamic_cast<DebuggerWindowGroup*>(Find(name));
    }
    void Add(std::string_view name, std::shared_ptr<IDebuggerWindow> window)
    {
        children.push_back({std::string(name), std::move(window)});
        NameAll();
    }
    // Rebuilt after an addition or a removal, so that the names match the children's indices and
    // can be handed out by reference.
    void NameAll()
    {
        names.clear();
        for (const Child& child : children) names.push_back(child.name);
    }

    std::vector<Child> children;
    std::vector<std::string> names;
    int selected = 0;
    std::shared_ptr<IDebuggerWindow> last;  ///< to go: one of its own buttons may have ended it
};

// The cast holds because the constructor makes the root a DebuggerWindowGroup and nothing here
// replaces it.
DebuggerWindowGroup& AsGroup(IDebuggerWindowGroup& root) { return static_cast<DebuggerWindowGroup&>(root); }

}  // namespace

DebuggerManager::DebuggerManager() : root(std::make_unique<DebuggerWindowGroup>()) {}

void DebuggerManager::RegisterDebuggerWindow(std::string_view path, const std::shared_ptr<IDebuggerWindow>& window,
                                             const DebuggerArguments& args)
{
    if (path.empty()) throw FrameworkException("Path is invalid.");
    if (!window) throw FrameworkException("Debugger window is invalid.");
    // Into the tree first: if the path is taken this throws, and the page isn't initialized.
    root->RegisterDebuggerWindow(path, window);
    window->Initialize(args);
}

bool DebuggerManager::UnregisterDebuggerWindow(std::string_view path)
{
    return AsGroup(*root).UnregisterDebuggerWindow(path);
}

bool DebuggerManager::SelectDebuggerWindow(std::string_view path) { return AsGroup(*root).SelectDebuggerWindow(path); }

void DebuggerManager::Update(float elapsed, float realElapsed)
{
    if (ActiveWindow) root->OnUpdate(elapsed, realElapsed);
}

void DebuggerManager::Shutdown()
{
    ActiveWindow = false;
    root->Shutdown();
}

}  // namespace console
