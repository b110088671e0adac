#pragma once

#include <array>
#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <unordered_set>
#include <vector>

#include "engine/ui/text/Typeface.h"

namespace engine {

/// A typeface in the weight in which a text shows it.
struct Face {
    const Typeface* typeface = nullptr;
    float swell = 0;  ///< see `Typeface::Draw`
    friend bool operator==(const Face&, const Face&) = default;
};

/// The font files of the machine, found by name and opened when first needed.
class FontFiles {
public:
    /// Files, and folders with all that lies below them.
    explicit FontFiles(const std::vector<std::filesystem::path>& places);
    ~FontFiles();

    bool Has(const std::string& name) const;
    /// Bold where there is a bold file, else the regular one with thicker strokes. None if there is no such font.
    Face Open(const std::string& name, bool bold);
    /// One log line for each character that no font has.
    void ReportMissing(char32_t character);

private:
    const Typeface* OpenFile(const std::string& name);

    FT_LibraryRec_* library = nullptr;
    std::map<std::string, std::filesystem::path> files;
    std::map<std::string, std::unique_ptr<Typeface>> opened;
    std::unordered_set<char32_t> missing;
};

/// The faces behind a `Font`, first to last.
class FontFamily {
public:
    FontFamily(FontFiles& files, const std::vector<std::string>& names);

    /// The first face that has the character. If none has it, that is reported, and the main face shows a box.
    int Find(char32_t character);
    bool Has(int face, char32_t character);
    /// Its typeface is null only when the machine has no fonts at all.
    const Face& Get(int face, bool bold);

private:
    struct Member {
        std::string name;
        std::array<Face, 2> faces;  ///< regular, bold
        std::array<bool, 2> opened{};
    };

    FontFiles& files;
    std::vector<Member> members;
};

}  // namespace engine
