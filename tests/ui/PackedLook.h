#pragma once

#include <filesystem>

#include "TestPaths.h"
#include "engine/TemporaryFolder.h"
#include "engine/base/Paths.h"
#include "packer/Packer.h"
#include "ui/UIStage.h"

namespace ui {

/// The pictures, shared parts and built-in dialogs of the program with their texts, packed for a test.
class PackedLook {
public:
    PackedLook()
    {
        namespace fs = std::filesystem;
        AddUIContent(engine::ContentTypes::Get());
        const fs::path content = TestFile("../content"), copy = folder / "content";
        for (const char* part : {"UIAtlas", "UI/Parts", "Resources/UI", "Resources/Config"}) {
            fs::create_directories(copy / part);
            fs::copy(content / part, copy / part, fs::copy_options::recursive);
        }
        // They stand in layers above.
        for (const char* file : {"Resources/UI/TestWindow.prefab.json", "UI/Parts/ButtonVideo.prefab.json"})
            fs::remove(copy / file);
        fs::copy(content / "look.json", copy / "look.json");
        EXPECT_THAT(packer::Pack(copy, folder / "packed", "Look").mistakes, testing::IsEmpty());
        engine::Paths::Set({.data = folder / "packed", .streamingAssets = folder / "packed"});
    }
    ~PackedLook() { engine::Paths::Set({}); }

    std::string PathOf(const std::string& bundle) const { return folder / ("packed/" + bundle); }

private:
    TemporaryFolder folder;
};

}  // namespace ui
