#pragma once

#include <gtest/gtest.h>

#include <fmt/format.h>

#include "engine/base/Record.h"
#include "engine/render/GraphicsDevice.h"

namespace engine {

/// Sets fields as a template does.
template <class T>
void SetFields(T& component, std::string_view json)
{
    ReadRecord(component.GetType(), &component, json);
}

/// A small picture in memory to draw on. The drawing context is shared by all tests.
class RenderTest : public testing::Test {
protected:
    static GraphicsDevice& Device()
    {
        static GraphicsDevice device({.size = {64, 64}, .window = false});
        return device;
    }

    void SetUp() override { Device(); }

    /// "#rrggbb" of one pixel, counted from the bottom left.
    static std::string ColorAt(const Texture& picture, int x, int y)
    {
        const auto pixel = picture.Read({x, y, 1, 1});
        return fmt::format("#{:02x}{:02x}{:02x}", pixel[0], pixel[1], pixel[2]);
    }
};

}  // namespace engine
