/*
 * Makes the pages that DebuggerSystem::RegisterAllWindows puts into the console once it is active.
 * Each entry pairs a path with a new window, and the order of the list carries over to the
 * toolbars, since groups append what they are given. Page serves windows of distinct classes,
 * while Objects reuses one class with different kinds of objects.
 */
#include "console/BuiltinWindows.h"

#include "console/information/DeviceWindows.h"
#include "console/information/EngineWindows.h"
#include "console/information/InputWindows.h"
#include "console/log/ConsoleWindow.h"
#include "console/memory/RuntimeMemoryWindows.h"
#include "console/pages/ReferencePoolInformationWindow.h"
#include "console/pages/SettingsWindow.h"
#include "engine/assets/TextAsset.h"
#include "engine/audio/AudioClip.h"
#include "engine/motion/AnimationClip.h"
#include "engine/render/Material.h"
#include "engine/render/SolidPart.h"
#include "engine/ui/text/Font.h"

namespace console {

namespace {

// Window needs a constructor without arguments. The path is kept as a bare pointer, so it must
// outlive the entry, as the literals below do.
template <class Window>
BuiltinWindow Page(const char* path)
{
    return {path, std::make_shared<Window>()};
}

// The kind sets one memory page apart from another, so a further kind needs a line in the list but
// no new class.
BuiltinWindow Objects(const char* path, ObjectKind kind)
{
    return {path, std::make_shared<RuntimeMemoryInformationWindow>(std::move(kind))};
}

}  // namespace

// A group appears where its first page stands: in Profiler, Memory comes between Summary and
// Reference Pool because its pages are listed there. A path listed twice, or one that goes through
// a page, would make the registration throw.
std::vector<BuiltinWindow> MakeBuiltinWindows()
{
    // The braces copy the entries into the vector, which works with a shared_ptr but would not
    // compile with a unique_ptr.
    return {
        Page<SystemInformationWindow>("Information/System"),
        Page<EnvironmentInformationWindow>("Information/Environment"),
        Page<ScreenInformationWindow>("Information/Screen"),
        Page<GraphicsInformationWindow>("Information/Graphics"),
        Page<InputSummaryInformationWindow>("Information/Input/Summary"),
        Page<InputTouchInformationWindow>("Information/Input/Touch"),
        Page<InputLocationInformationWindow>("Information/Input/Location"),
        Page<InputAccelerationInformationWindow>("Information/Input/Acceleration"),
        Page<InputGyroscopeInformationWindow>("Information/Input/Gyroscope"),
        Page<InputCompassInformationWindow>("Information/Input/Compass"),
        Page<SceneInformationWindow>("Information/Other/Scene"),
        Page<PathInformationWindow>("Information/Other/Path"),
        Page<TimeInformationWindow>("Information/Other/Time"),
        Page<QualityInformationWindow>("Information/Other/Quality"),
        Page<WebPlayerInformationWindow>("Information/Other/Web Player"),
        Page<ProfilerInformationWindow>("Profiler/Summary"),
        Page<RuntimeMemorySummaryWindow>("Profiler/Memory/总览"),
        Objects("Profiler/Memory/All", ObjectKind::Of<engine::Object>()),
        Objects("Profiler/Memory/贴图", ObjectKind::Of<engine::Texture>()),
        Objects("Profiler/Memory/Mesh", ObjectKind::Of<engine::SolidPart>()),
        Objects("Profiler/Memory/材质", ObjectKind::Of<engine::Material>()),
        Objects("Profiler/Memory/Shader", ObjectKind::Shaders()),
        Objects("Profiler/Memory/动画", ObjectKind::Of<engine::AnimationClip>()),
        Objects("Profiler/Memory/音频", ObjectKind::Of<engine::AudioClip>()),
        Objects("Profiler/Memory/Font", ObjectKind::Of<engine::Font>()),
        Objects("Profiler/Memory/Text", ObjectKind::Of<engine::TextAsset>()),
        Objects("Profiler/Memory/序列化", ObjectKind::Data()),
        Page<ReferencePoolInformationWindow>("Profiler/Reference Pool"),
        Page<SettingsWindow>("Other/Settings"),
        Page<OperationsWindow>("Other/Operations"),
        Page<ConsoleWindow>("Other/Console"),
    };
}

}  // namespace console
