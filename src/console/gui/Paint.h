#pragma once

// For the sources of this folder only; its headers name nothing of the library.
#include <imgui.h>
#include <imgui_internal.h>
#include <imgui_stdlib.h>

#include "console/gui/Gui.h"
#include "engine/render/Texture.h"

namespace console {

constexpr float kGap = 4, kPadding = 6;
constexpr std::uint32_t kGround = IM_COL32(24, 28, 38, 235), kStrip = IM_COL32(52, 60, 82, 255);
constexpr std::uint32_t kButton = IM_COL32(64, 74, 100, 255), kChosen = IM_COL32(58, 122, 196, 255);
constexpr std::uint32_t kBorder = IM_COL32(92, 104, 134, 160), kWhite = IM_COL32_WHITE;

/// How a pass, which also runs without a drawing context, names a picture.
inline ImTextureID NameOf(const engine::Texture& picture) { return ImTextureID(std::uintptr_t(&picture)); }

inline ImVec2 To(glm::vec2 point) { return {point.x, point.y}; }
inline ImVec2 Start(const GuiRect& rect) { return {rect.x, rect.y}; }
inline ImVec2 End(const GuiRect& rect) { return {rect.x + rect.width, rect.y + rect.height}; }

}  // namespace console
