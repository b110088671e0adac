#pragma once

namespace ui {

/// The atlases with the pictures that all windows share.
struct UIAtlas {
    static constexpr const char* PublickIcon = "PublickIcon";
    static constexpr const char* PublickBg = "PublickBK";
    static constexpr const char* ItemIcon = "ItemIcon";
};

}  // namespace ui
