#include "debug/DebugTypes.h"

#include "debug/ScriptedFingers.h"
#include "debug/gallery/CatStage.h"
#include "debug/gallery/GalleryUI.h"
#include "debug/gallery/SampleUI.h"
#include "engine/base/Text.h"
#include "ui/windows/UIModule.h"

namespace debug {
namespace {

using Arguments = std::vector<std::string>;

/// The numbers of an action's line; what is left out is the usual value.
float NumberAt(const Arguments& arguments, std::size_t place, float usual = 0)
{
    return place < arguments.size() ? engine::ParseFloat(arguments[place]).value_or(usual) : usual;
}
glm::vec2 PointAt(const Arguments& arguments, std::size_t place)
{
    return {NumberAt(arguments, place), NumberAt(arguments, place + 1)};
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
    constexpr float kTap = 0.05f, kSwipe = 0.3f;  // seconds
    actions.Add({"tap", "X Y [SECONDS]: presses a point, in pixels from the bottom left", [=](const Arguments& a) {
                     ScriptedFingers::Get().Drag(PointAt(a, 0), PointAt(a, 0), NumberAt(a, 2, kTap));
                 }});
    actions.Add({"drag", "X Y X Y [SECONDS]: from one point to another", [=](const Arguments& a) {
                     ScriptedFingers::Get().Drag(PointAt(a, 0), PointAt(a, 2), NumberAt(a, 4, kSwipe));
                 }});
    actions.Add(
        {"spread", "X Y FROM TO [SECONDS]: two fingers round a point change their distance", [=](const Arguments& a) {
             ScriptedFingers::Get().Spread(PointAt(a, 0), NumberAt(a, 2), NumberAt(a, 3), NumberAt(a, 4, kSwipe));
         }});
    actions.Add({"wheel", "X Y STEPS: turns the wheel over a point",
                 [](const Arguments& a) { ScriptedFingers::Get().Wheel(PointAt(a, 0), NumberAt(a, 2)); }});
}

}  // namespace debug
