#include "console/information/DeviceWindows.h"

#include <fmt/format.h>

#include "core/Ports.h"
#include "core/settings/AppSetting.h"
#include "core/settings/GlobalData.h"
#include "core/utils/Converter.h"
#include "engine/Player.h"
#include "engine/device/Machine.h"
#include "engine/render/GraphicsInfo.h"
#include "ui/lang/SystemLanguage.h"

namespace console {
namespace {

using engine::Machine;

std::string ToText(const Machine::DisplayMode& mode)
{
    return fmt::format("{} x {} @ {}Hz", mode.width, mode.height, mode.refreshRate);
}

std::string LengthOf(int pixels)
{
    constexpr float kDensity = 96, kCentimetersOfInch = 2.54f;  // as long as the settings have recorded none
    const float density = core::Converter::ScreenDpi > 0 ? core::Converter::ScreenDpi : kDensity;
    const float inches = float(pixels) / density;
    return fmt::format("{} px / {:.2f} in / {:.2f} cm", pixels, inches, inches * kCentimetersOfInch);
}

}  // namespace

void SystemInformationWindow::OnEnter() { deviceId = core::Port<core::PlatformPort>::Get().GetDeviceId(); }

void SystemInformationWindow::OnDrawScrollableContent()
{
    DrawSection("System Information", [this] {
        DrawInfoRow("Device Unique ID", deviceId);
        DrawInfoRow("Device Name", Machine::Name());
        DrawInfoRow("Device Type", "Desktop");
        DrawInfoRow("Device Model", Machine::Model());
        DrawInfoRow("Processor Type", Machine::ProcessorType());
        DrawInfoRow("Processor Count", Machine::ProcessorCount());
        DrawInfoRow("Processor Frequency", fmt::format("{} MHz", Machine::ProcessorMegahertz()));
        DrawInfoRow("System Memory Size", fmt::format("{} MB", Machine::MemoryMegabytes()));
        DrawInfoRow("Operating System Family", "Linux");
        DrawInfoRow("Operating System", Machine::OperatingSystem());
        const Machine::Battery battery = Machine::GetBattery();
        DrawInfoRow("Battery Status", battery.status);
        DrawInfoRow("Battery Level", battery.level < 0 ? "Unavailable" : engine::ToText(battery.level, "P0"));
        DrawInfoRow("Supports Audio", true);
        DrawInfoRows(
            {"Supports Location Service", "Supports Accelerometer", "Supports Gyroscope", "Supports Vibration"}, false);
    });
}

void EnvironmentInformationWindow::OnEnter()
{
    core::PlatformPort& platform = core::Port<core::PlatformPort>::Get();
    packageName = platform.GetPackageName();
    versionName = platform.GetVersionName();
    language = ui::SystemLanguage::Get().Name();
}

void EnvironmentInformationWindow::OnDrawScrollableContent()
{
    DrawSection("Environment Information", [this] {
        DrawInfoRow("Product Name", core::AppSetting::MineGameName());
        DrawInfoRow("Company Name", "");
        DrawInfoRow("Game Identifier", packageName);
        DrawInfoRow("正式包：", core::GlobalData::IsReleaseVersion());
        DrawInfoRow("资源是否加密：", "是");
        DrawInfoRow("发布渠道：", engine::EnumName(core::AppSetting::EPlatformType));
        DrawInfoRow("Application Version", versionName);
        DrawInfoRow("Engine Version", core::AppSetting::appBuildTestApkVer);
        DrawInfoRow("Platform", core::AppSetting::PlatformName());
        DrawInfoRow("System Language", language);
        DrawInfoRow("Cloud Project Id", "");
        DrawInfoRow("Build Guid", core::AppSetting::appBuildTestApkVer);
        DrawInfoRow("Target Frame Rate", engine::Clock::FrameRate());
        DrawInfoRow("Internet Reachability", Machine::IsOnline() ? "ReachableViaLocalAreaNetwork" : "NotReachable");
        DrawInfoRow("Background Loading Priority", "Normal");
        DrawInfoRows({"Is Playing", "Splash Screen Is Finished"}, true);
        DrawInfoRow("Run In Background", false);
        DrawInfoRow("Install Name", "");
        DrawInfoRows({"Install Mode", "Sandbox Type"}, kUnknown);
        DrawInfoRows({"Is Mobile Platform", "Is Console Platform", "Is Editor"}, false);
        DrawInfoRow("Is Focused", engine::Player::Get().Focused());
        DrawInfoRow("Is Batch Mode", Machine::CurrentMode().width == 0);
    });
}

void ScreenInformationWindow::OnDrawScrollableContent()
{
    DrawSection("Screen Information", [] {
        const glm::ivec2 size = engine::Screen::Size();
        const Machine::DisplayMode mode = Machine::CurrentMode();
        DrawInfoRow("Current Resolution", ToText(mode.width > 0 ? mode : Machine::DisplayMode{size.x, size.y, 60}));
        DrawInfoRow("Screen Width", LengthOf(size.x));
        DrawInfoRow("Screen Height", LengthOf(size.y));
        DrawInfoRow("Screen DPI", fmt::format("{:.2f}", engine::Screen::Density()));
        DrawInfoRow("Screen Orientation", "Portrait");
        DrawInfoRow("Is Full Screen", Machine::IsFullScreen());
        DrawInfoRow("Full Screen Mode", Machine::IsFullScreen() ? "FullScreenWindow" : "Windowed");
        DrawInfoRow("Sleep Timeout", engine::Screen::StaysAwake() ? "Never Sleep" : "System Setting");
        DrawInfoRow("Brightness", fmt::format("{:.2f}", Machine::Brightness()));
        DrawInfoRow("Cursor Visible", Machine::ShowsPointer());
        DrawInfoRow("Cursor Lock State", "None");
        DrawInfoRows({"Auto Landscape Left", "Auto Landscape Right"}, false);
        DrawInfoRow("Auto Portrait", true);
        DrawInfoRow("Auto Portrait Upside Down", false);
        DrawInfoRow("Safe Area",
                    fmt::format("(x:0.00, y:0.00, width:{:.2f}, height:{:.2f})", float(size.x), float(size.y)));
        DrawInfoRow("Cutouts", "");
        std::string modes;
        for (const Machine::DisplayMode& each : Machine::Modes()) modes += (modes.empty() ? "" : "; ") + ToText(each);
        DrawInfoRow("Support Resolutions", modes);
    });
}

void GraphicsInformationWindow::OnDrawScrollableContent()
{
    static const engine::GraphicsInfo info = engine::GraphicsInfo::Read();
    DrawSection("Graphics Information", [] {
        DrawInfoRow("Device ID", 0);
        DrawInfoRow("Device Name", info.name);
        DrawInfoRow("Device Vendor ID", 0);
        DrawInfoRow("Device Vendor", info.vendor);
        DrawInfoRow("Device Type", info ? "OpenGLES3" : "Null");
        DrawInfoRow("Device Version", info.version);
        DrawInfoRow("Memory Size", "0 MB");
        DrawInfoRow("Multi Threaded", false);
        constexpr int kLevel = 35;  // what GLSL ES 3 can do
        DrawInfoRow("Shader Level", fmt::format("Shader Model {}.{}", kLevel / 10, kLevel % 10));
        DrawInfoRow("Global Maximum LOD", engine::SceneRenderer::Get().settings.maximumLODLevel);
        DrawInfoRow("Global Render Pipeline", "");
        DrawInfoRow("Active Tier", "Tier1");
        DrawInfoRow("Active Color Gamut", "sRGB");
        DrawInfoRow("Preserve Frame Buffer Alpha", false);
        DrawInfoRow("NPOT Support", info ? "Full" : "None");
        DrawInfoRow("Max Texture Size", info.textureSize);
        DrawInfoRow("Supported Render Target Count", info.targets);
        DrawInfoRow("Copy Texture Support", "None");
        DrawInfoRow("Uses Reversed ZBuffer", false);
        DrawInfoRow("Max Cubemap Size", info.cubemapSize);
        DrawInfoRow("Graphics UV Starts At Top", false);
        DrawInfoRow("Min Constant Buffer Offset Alignment", info.uniformAlignment > 0);
        DrawInfoRow("Has Hidden Surface Removal On GPU", false);
        DrawInfoRows({"Has Dynamic Uniform Array Indexing In Fragment Shaders", "Has Mip Max Level"}, bool(info));
        DrawInfoRow("Supports Sparse Textures", info.Has("GL_EXT_sparse_texture"));
        DrawInfoRows({"Supports 3D Textures", "Supports Shadows", "Supports Raw Shadow Depth Sampling"}, bool(info));
        DrawInfoRow("Supports Compute Shader", false);
        DrawInfoRows({"Supports Instancing", "Supports 2D Array Textures"}, bool(info));
        DrawInfoRow("Supports Motion Vectors", false);
        DrawInfoRow("Supports Cubemap Array Textures", info.Has("GL_EXT_texture_cube_map_array"));
        DrawInfoRow("Supports 3D Render Textures", bool(info));
        DrawInfoRow("Supports Texture Wrap Mirror Once", int(info.Has("GL_EXT_texture_mirror_clamp_to_edge")));
        DrawInfoRow("Supports Graphics Fence", bool(info));
        DrawInfoRow("Supports Async Compute", false);
        DrawInfoRow("Supports Multisampled Textures", int(info.samples > 1));
        DrawInfoRows({"Supports Async GPU Readback", "Supports 32bits Index Buffer"}, bool(info));
        DrawInfoRows({"Supports Hardware Quad Topology", "Supports Mip Streaming"}, false);
        DrawInfoRow("Supports Multisample Auto Resolve", info.Has("GL_EXT_multisampled_render_to_texture"));
        DrawInfoRow("Supports Separated Render Targets Blend", info.Has("GL_EXT_draw_buffers_indexed"));
        DrawInfoRow("Supports Set Constant Buffer", bool(info));
    });
}

}  // namespace console
