/*
 * Supplies the functions through which the program is given its content, here the sample scene.
 * Start creates an object whose component loads the bundles and then the room in a task spread
 * over frames. AddContentTypes registers the components that the room uses, and AddActions adds
 * commands for scripted runs, which reach objects by their names in the current World.
 */
#include "app/Start.h"

#include <fmt/ranges.h>

#include "Sample.h"
#include "engine/Player.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Manifest.h"
#include "engine/assets/Scenes.h"
#include "engine/base/Log.h"
#include "engine/base/Paths.h"
#include "engine/scene/World.h"
#include "engine/tasks/Wait.h"
#include "engine/ui/Button.h"

// What the program shows when it is built with the sample in place of the game.

namespace app {
namespace {

using namespace engine;

/// Opens the bundles that the room needs, then the room.
class Opening : public Component {
public:
    static void Describe(TypeBuilder<Opening>& type) { type.Name("Sample.Opening").Base<Component>(); }
    void Start() override { Open(); }

private:
    static std::shared_ptr<BundleLoad> OpenFile(const std::string& name)
    {
        return Assets::Get().OpenFile(Paths::Get().streamingAssets + "/" + name);
    }

    Task<> Open()
    {
        const std::string room = "scenes/room.zentra.zentra3d";
        const auto list = OpenFile("Sample");
        co_await Done(list);
        // The room comes first because loads keeps this order and its front is taken for the scene
        // below. Without the list of dependencies the room is tried alone.
        std::vector<std::string> names{room};
        if (Bundle* bundle = list->Get())
            for (std::string& name : bundle->LoadAsset<Manifest>(Manifest::kName)->AllDependencies(room))
                names.push_back(std::move(name));
        // The loads are requested together before the first is awaited, so none has to wait for
        // its turn.
        std::vector<std::shared_ptr<BundleLoad>> loads;
        for (const std::string& name : names) loads.push_back(OpenFile(name));
        for (const auto& load : loads) {
            co_await Done(load);
            // A bundle that fails costs a line in the log, and the others are still awaited. The
            // scene is loaded after this loop, when its dependencies have come or failed.
            if (!load->Get()) Log::Error("{}", load->Error());
        }
        if (Bundle* bundle = loads.front()->Get()) co_await Done(Scenes::Get().LoadAsync(*bundle, "Room"));
    }
};

/// Throws in every frame.
struct Fault : Component {
    static void Describe(TypeBuilder<Fault>& type) { type.Name("Sample.Fault").Base<Component>(); }
    void Update() override { throw std::runtime_error("a fault made on purpose"); }
};

}  // namespace

void AddContentTypes(ContentTypes& types) { sample::AddComponents(types); }
void AddActions(Actions& actions)
{
    actions.Add({"fault", "adds a component that throws in every frame",
                 [](const auto&) { SceneObject::Create("Faulty").AddComponent<Fault>(); }});
    // "walk 3.7 5.2" sends the cat to (3.7, 0, 5.2). Another number of arguments does nothing, and
    // std::stof throws on text that is no number.
    actions.Add({"walk", "X Z: sends the cat there", [](const std::vector<std::string>& arguments) {
                     if (arguments.size() != 2) return;
                     const glm::vec3 place(std::stof(arguments[0]), 0, std::stof(arguments[1]));
                     World::Get().FindByName("Cat")->GetComponent<sample::Cat>()->WalkTo(place);
                 }});
    // The words of a name arrive as separate arguments, so they are joined again: "Diary" and
    // "button" give "Diary button". The handler is called directly, without an input event, so it
    // does not matter what covers the button.
    actions.Add({"press", "NAME: presses the button of this name", [](const std::vector<std::string>& arguments) {
                     SceneObject* button = World::Get().FindByName(fmt::format("{}", fmt::join(arguments, " ")));
                     if (button) button->GetComponent<Button>()->onClick();
                 }});
}
void ShowAlreadyRunning() { engine::Player::Quit(); }
void Start(const Player&) { SceneObject::Create("Opening").AddComponent<Opening>(); }
void End() {}

// Both halves are needed: nothing may be loading before the room is there, and the cat may stand
// there while other assets are still on their way.
bool IsPictureComplete() { return World::Get().FindByName("Cat") && !Assets::Get().Loading(); }

}  // namespace app
