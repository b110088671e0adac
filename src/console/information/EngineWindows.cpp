/*
 * Draws titled boxes of label-and-value rows about the running engine: its scene, paths, clock,
 * drawing quality, web address and memory. Each window hands DrawSection a lambda or function,
 * which runs at once inside the box, so figures from the engine's singletons are as fresh as the
 * pass that shows them. Rows for which the engine has no figure of its own get a fixed value. Data
 * flows one way, from engine to screen; the exception is the toggle in the quality window, which
 * is written back to its window.
 */
#include "console/information/EngineWindows.h"

#include <fmt/format.h>

#include "engine/Player.h"
#include "engine/base/Paths.h"
#include "engine/device/Machine.h"
#include "engine/render/RenderTexture.h"

namespace console {
namespace {

// The tests run from left to right, so zero and negative scales are caught before the test for
// less than 1. A scale of 0.5 gives Slower and 2 gives Faster; what is left, exactly 1, gives
// Normal.
const char* PaceOf(float timeScale)
{
    return timeScale <= 0 ? "Pause" : timeScale < 1 ? "Slower" : timeScale > 1 ? "Faster" : "Normal";
}

// Walks the list of all engine objects and adds up the bytes held by those whose type is a
// texture. The sum is made afresh at each call, so its cost grows with the number of objects
// alive, not just of textures.
std::int64_t GraphicsMemory()
{
    std::int64_t bytes = 0;
    for (const engine::Object* object : engine::Object::All())
        if (object->GetType().Is(engine::TypeOf<engine::Texture>())) bytes += std::int64_t(object->HeldBytes());
    return bytes;
}

}  // namespace

void SceneInformationWindow::OnDrawScrollableContent()
{
    DrawSection("Scene Information", [] {
        // One string fills both the name row and the path row, because a scene is known here by
        // its name alone.
        const std::string& name = engine::Scenes::Get().Active();
        DrawInfoRow("Scene Count", 1);
        DrawInfoRow("Scene Count In Build Settings", 2);  // the game's and its loader's
        DrawInfoRow("Active Scene Name", name);
        DrawInfoRow("Active Scene Path", name);
        DrawInfoRow("Active Scene Build Index", 0);
        DrawInfoRow("Active Scene Is Dirty", false);
        DrawInfoRows({"Active Scene Is Loaded", "Active Scene Is Valid"}, true);
        DrawInfoRow("Active Scene Root Count", engine::World::Get().Roots().size());
    });
}

void PathInformationWindow::OnDrawScrollableContent()
{
    DrawSection("Path Information", [] {
        const engine::Paths& paths = engine::Paths::Get();
        DrawInfoRow("Data Path", paths.data);
        DrawInfoRow("Persistent Data Path", paths.persistent);
        DrawInfoRow("Streaming Assets Path", paths.streamingAssets);
        DrawInfoRow("Temporary Cache Path", paths.temporary);
        DrawInfoRow("Console Log Path", "");  // the log goes to standard output
    });
}

void TimeInformationWindow::OnDrawScrollableContent()
{
    DrawSection("Time Information", [] {
        using engine::Clock;
        // Read once, so that the number and the word in brackets can't disagree.
        const float scale = Clock::TimeScale();
        DrawInfoRow("Time Scale", fmt::format("{} [{}]", engine::ToText(scale, "G7"), PaceOf(scale)));
        DrawInfoRow("Realtime Since Startup", float(Clock::Real()));
        // Subtracts before converting to float, so that rounding touches the short difference and
        // not the two larger clock readings. With the clock at 90 and the scene active since 60,
        // the row shows 30.
        DrawInfoRow("Time Since Level Load", float(Clock::Scaled() - engine::Scenes::Get().ActiveSince()));
        // Both titles share one reading, as the next two do with the unscaled clock: no separate
        // fixed clock is read here.
        DrawInfoRows({"Time", "Fixed Time"}, float(Clock::Scaled()));
        DrawInfoRows({"Unscaled Time", "Fixed Unscaled Time"}, float(Clock::Unscaled()));
        DrawInfoRow("Delta Time", Clock::Delta());
        DrawInfoRow("Fixed Delta Time", Clock::FixedDelta());
        DrawInfoRow("Unscaled Delta Time", Clock::UnscaledDelta());
        DrawInfoRow("Fixed Unscaled Delta Time", Clock::FixedDelta());
        DrawInfoRow("Smooth Delta Time", Clock::Delta());
        DrawInfoRow("Maximum Delta Time", Clock::kMaximumDelta);
        DrawInfoRow("Maximum Particle Delta Time", 0);
        DrawInfoRows({"Frame Count", "Rendered Frame Count"}, Clock::Frame());
        DrawInfoRows({"Capture Framerate", "Capture Delta Time"}, 0);
        DrawInfoRow("In Fixed Time Step", false);
    });
}

void QualityInformationWindow::OnDrawScrollableContent()
{
    // Captures this because the toggle writes to a member; the other sections need no window.
    DrawSection("Quality Level", [this] {
        // The list has a single entry, and index 0 is used for the row as well as for the grid.
        // Nothing is taken back from the grid, so a click there leaves the level as it is.
        const std::vector<std::string> levels{"Standard"};
        DrawInfoRow("Current Quality Level", levels[0]);
        // The toggle is given the present value and returns the new one. Without storing it, a
        // click would be lost by the next pass.
        applyExpensiveChanges = Gui::Toggle("Apply expensive changes on quality level change.", applyExpensiveChanges);
        Gui::SelectionGrid(levels, 0, 3);
    });
    // DrawSection accepts anything that can be called without arguments, so static members can be
    // passed as plain function pointers.
    DrawSection("Rendering Information", &DrawRendering);
    DrawSection("Shadows Information", &DrawShadows);
    DrawSection("Other Information", [] {
        DrawInfoRow("Skin Weights", kUnknown);
        // Converted to int so that the row shows a number.
        DrawInfoRow("VSync Count", int(engine::Clock::VerticalSync()));
        DrawInfoRow("LOD Bias", engine::SceneRenderer::Get().settings.lodBias);
        DrawInfoRow("Maximum LOD Level", engine::SceneRenderer::Get().settings.maximumLODLevel);
        DrawInfoRow("Particle Raycast Budget", 0);
        DrawInfoRow("Async Upload Time Slice", "0 ms");
        DrawInfoRow("Async Upload Buffer Size", "0 MB");
        DrawInfoRow("Async Upload Persistent Buffer", false);
    });
}

void QualityInformationWindow::DrawRendering()
{
    DrawInfoRows({"Active Color Space", "Desired Color Space"}, "Gamma");
    DrawInfoRow("Max Queued Frames", 0);
    DrawInfoRow("Pixel Light Count", 0);
    DrawInfoRow("Master Texture Limit", 0);
    DrawInfoRow("Anisotropic Filtering", "Disable");
    DrawInfoRow("Anti Aliasing", engine::SceneRenderer::Get().Samples());
    DrawInfoRows({"Soft Particles", "Soft Vegetation", "Realtime Reflection Probes", "Billboards Face Camera Position"},
                 false);
    DrawInfoRow("Resolution Scaling Fixed DPI Factor", 1);
    DrawInfoRows({"Texture Streaming Enabled", "Texture Streaming Add All Cameras"}, false);
    DrawInfoRows({"Texture Streaming Memory Budget", "Texture Streaming Renderers Per Frame",
                  "Texture Streaming Max Level Reduction", "Texture Streaming Max File IO Requests"},
                 0);
}

void QualityInformationWindow::DrawShadows()
{
    // There may be no main camera. The pointer is tested before it is used, and without a camera
    // the shadow quality reads Disable.
    const engine::Camera* camera = engine::Camera::Main();
    DrawInfoRow("Shadowmask Mode", kUnknown);
    DrawInfoRow("Shadow Quality", camera && camera->Shadows() ? "Soft" : "Disable");
    // Worked out from the same sample count that the Anti Aliasing row shows, so the two rows
    // change together.
    DrawInfoRow("Shadow Resolution", engine::SolidRenderer::ShadowPixels(engine::SceneRenderer::Get().Samples()));
    DrawInfoRows({"Shadow Projection", "Shadow Distance", "Shadow Near Plane Offset"}, kUnknown);
    DrawInfoRows({"Shadow Cascades", "Shadow Cascade 2 Split"}, 0);
    DrawInfoRow("Shadow Cascade 4 Split", glm::vec3(0));
}

void WebPlayerInformationWindow::OnDrawScrollableContent()
{
    DrawSection("Web Player Information", [] { DrawInfoRow("Absolute URL", ""); });
}

void ProfilerInformationWindow::OnDrawScrollableContent()
{
    DrawSection("Profiler Information", [] {
        // One snapshot serves all the heap rows, so they add up: with 50 MB reserved and 30 MB
        // used, the unused row shows 20 MB. Reading the heap again for each row could break that.
        const engine::Machine::Heap heap = engine::Machine::GetHeap();
        // Turns a byte count into readable text before drawing. Rows that aren't sizes, such as
        // the area count, must go to DrawInfoRow directly.
        const auto draw = [](const char* title, std::int64_t bytes) { DrawInfoRow(title, FormatByteSize(bytes)); };
        DrawInfoRows({"Supported", "Enabled", "Enable Binary Log"}, false);
        DrawInfoRow("Area Count", 0);
        draw("Max Used Memory", 0);
        draw("Native Used Size", heap.used);
        draw("Native Heap Size", heap.reserved);
        draw("Used Heap Size", heap.used);
        draw("Total Allocated Memory", heap.used);
        draw("Total Reserved Memory", heap.reserved);
        draw("Total Unused Reserved Memory", heap.reserved - heap.used);
        // The sum of what texture objects hold, not a figure asked of the driver.
        draw("Allocated Memory For Graphics Driver", GraphicsMemory());
        draw("Temp Allocator Size", 0);
    });
}

void OperationsWindow::OnDrawScrollableContent()
{
    DrawSection("Operations", [] { Gui::Label("<b>敬请期待</b>"); });
}

}  // namespace console
