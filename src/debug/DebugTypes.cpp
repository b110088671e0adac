#include "debug/DebugTypes.h"

#include "debug/ScriptedFingers.h"
#include "debug/gallery/CatStage.h"
#include "debug/gallery/GalleryUI.h"
#include "debug/gallery/SampleUI.h"
#include "debug/net/NetActions.h"
#include "ui/windows/UIModule.h"

namespace debug {

void RegisterDebugTypes()
{
    engine::TypeTable& windows = ui::UIModule::WindowTypes();
    windows.Add<GalleryUI>();
    for (const engine::Type* sample : SampleWindows().All()) windows.Add(*sample);
    engine::Shader::Register(CatStage::PolishedFloor());
}

void AddDebugActions(engine::Actions& actions)
{
    ScriptedFingers::AddActions(actions);
    AddNetActions(actions);
}

}  // namespace debug
