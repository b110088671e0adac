/*
 * Hooks the testers' windows, shader and console actions into the engine's registries. Windows and
 * the floor shader are registered for use at run time, while the outlet rules describe what the
 * content of windows and gallery pages must contain.
 */
#include "debug/DebugTypes.h"

#include "debug/ScriptedFingers.h"
#include "debug/gallery/CatStage.h"
#include "debug/gallery/GalleryUI.h"
#include "debug/gallery/MissingPage.h"
#include "debug/gallery/ReopenPage.h"
#include "debug/gallery/SampleUI.h"
#include "debug/net/NetActions.h"
#include "ui/view/OutletRule.h"
#include "ui/windows/UIModule.h"

namespace debug {

void RegisterDebugTypes()
{
    engine::TypeTable& windows = ui::UIModule::WindowTypes();
    windows.Add<GalleryUI>();
    for (const engine::Type* sample : SampleWindows().All()) windows.Add(*sample);
    engine::Shader::Register(CatStage::PolishedFloor());
}

void AddDebugContent(engine::ContentTypes& types)
{
    // This table serves only to derive rules; filling it doesn't add to the window types of
    // UIModule.
    engine::TypeTable windows;
    windows.Add<GalleryUI, LostUI, PicturesUI>();
    ui::AddOutletRules(types, windows);
    ui::AddOutletRules(types, GalleryPage::All());
    types.rules.push_back(ui::WantsOutletsOf<SampleUI>("UI/Gallery/SampleUI"));
}

void AddDebugActions(engine::Actions& actions)
{
    ScriptedFingers::AddActions(actions);
    AddNetActions(actions);
}

}  // namespace debug
