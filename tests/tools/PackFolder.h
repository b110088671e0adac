#pragma once

#include "engine/TemporaryFolder.h"
#include "engine/base/Files.h"
#include "packer/Packer.h"

namespace packer {

/// A content folder of a test's own, and the place where it is packed.
struct PackFolder {
    void Write(const std::string& path, std::string_view text) const
    {
        const std::string file = folder / "content/" + path;
        engine::Files::CreateFolders(file.substr(0, file.rfind('/')));
        engine::Files::Write(file, text);
    }
    TemporaryFolder folder;
};

}  // namespace packer
