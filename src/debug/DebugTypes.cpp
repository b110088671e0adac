#include "debug/DebugTypes.h"

#include "debug/ScriptedFingers.h"
#include "debug/gallery/CatStage.h"
#include "debug/gallery/GalleryUI.h"
#include "debug/gallery/SampleUI.h"
#include "engine/base/Text.h"
#include "engine/device/Screen.h"
#include "ui/windows/UIModule.h"

namespace debug {
namespace {

using Arguments = std::vector<std::string>;

float NumberAt(const Arguments& arguments, std::size_t place, float absent = 0)
{
    return place < arguments.size() ? engine::ParseFloat(arguments[place]).value_or(absent) : absent;
}

/// The first two, which count from the top left of the picture.
glm::vec2 PointOf(const Arguments& arguments)
{
    return {NumberAt(arguments, 0), float(engine::Screen::Height()) - NumberAt(arguments, 1)};
}

}  // namespace

void RegisterDebugTypes()
{
    engine::TypeTable& windows = ui::UIModule::WindowTypes();
    windows.Add<GalleryUI>();
    for (const engine::Type* sample : SampleWindows().All()) windows.Add(*sample);
    engine::Shader::Register(CatStage::PolishedFloor());
}

void AddDebugActions(engine::Actions& actions)
{
    const auto spread = [](const Arguments& arguments) {
        ScriptedFingers::Get().Spread(PointOf(arguments), NumberAt(arguments, 2), NumberAt(arguments, 3),
                                      NumberAt(arguments, 4, 0.3f));
    };
    const auto wheel = [](const Arguments& arguments) {
        ScriptedFingers::Wheel(PointOf(arguments), NumberAt(arguments, 2));
    };
    actions.Add({"spread", "X Y FROM TO [SECONDS]: two fingers round a point change their distance", spread});
    actions.Add({"wheel", "X Y STEPS: turns the wheel over a point", wheel});
}

}  // namespace debug
