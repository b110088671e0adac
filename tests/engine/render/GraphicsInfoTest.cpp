/*
 * Checks by driver names alone, without a device, whether drawing is recognised as done by the
 * processor.
 */
#include "engine/render/GraphicsInfo.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(GraphicsInfo, KnowsWhenTheProcessorDraws)
{
    // Upper and lower case must not matter, and the telling word may stand anywhere in the name.
    for (const char* name : {"llvmpipe (LLVM 15.0.6, 256 bits)", "softpipe", "Software Rasterizer",
                             "virgl (LLVMPIPE (LLVM 15.0.6, 256 bits))", "D3D12 (Microsoft Basic Render Driver)",
                             "ANGLE (Google, Vulkan 1.3.0 (SwiftShader Device (Subzero)), SwiftShader driver)"})
        EXPECT_TRUE(GraphicsInfo{.name = name}.DrawsWithProcessor()) << name;
    // Drivers of real graphics hardware mention LLVM too, so that word alone must not decide. An
    // empty name counts as hardware.
    for (const char* name : {"", "Mesa Intel(R) UHD Graphics 620 (KBL GT2)", "SVGA3D; build: RELEASE;  LLVM;",
                             "AMD Radeon RX 6600 (navi23, LLVM 15.0.6, DRM 3.49, 6.1.0)", "V3D 4.2"})
        EXPECT_FALSE(GraphicsInfo{.name = name}.DrawsWithProcessor()) << name;
}

}  // namespace
}  // namespace engine
