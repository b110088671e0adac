/*
 * Finds font files by name, opens them when first asked for, and picks for each character the
 * first face in a list that has it. `FontFiles` owns the FreeType library and the opened
 * typefaces; a `FontFamily` only borrows pointers from it and must not outlive it. The program's
 * own fonts follow the named ones, so an earlier name wins over a later one.
 */
#include "engine/ui/text/FontFamily.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include <algorithm>

#include "engine/base/Log.h"

namespace engine {

namespace {

constexpr const char* kDefaultNames[] = {
    "NotoSans",         "NotoSansCJK",      "NotoSansArabic",   "NotoSansThai",      "NotoSansDevanagari",
    "NotoSansHebrew",   "NotoSansSymbols2", "NotoSansSymbols",  "NotoSansMath",      "NotoSansBengali",
    "NotoSansTamil",    "NotoSansTelugu",   "NotoSansKannada",  "NotoSansMalayalam", "NotoSansGujarati",
    "NotoSansGurmukhi", "NotoSansSinhala",  "NotoSansLao",      "NotoSansKhmer",     "NotoSansMyanmar",
    "NotoSansGeorgian", "NotoSansArmenian", "NotoSansEthiopic",
};

// A little swelling turns the plain faces round and warm, in every script alike.
constexpr float kSoft = 0.02f;
constexpr float kSoftBold = 0.014f;
constexpr float kThick = 0.04f;  // bold, made from a regular face

}  // namespace

FontFiles::FontFiles(const std::vector<std::filesystem::path>& places)
{
    FT_Init_FreeType(&library);
    const auto add = [this](const std::filesystem::path& path) {
        const auto extension = path.extension();
        // The key is the file name without its extension, and `emplace` keeps the first entry: of
        // two files with the same stem, the one met first stays.
        if (extension == ".ttf" || extension == ".otf" || extension == ".ttc") files.emplace(path.stem(), path);
    };
    for (const auto& place : places) {
        std::error_code error;
        if (std::filesystem::is_regular_file(place, error)) add(place);
        const auto options = std::filesystem::directory_options::skip_permission_denied;
        // A place that is a plain file gives an error here, so the loop doesn't run for it.
        for (std::filesystem::recursive_directory_iterator entry(place, options, error), end; !error && entry != end;
             entry.increment(error))
            add(entry->path());
    }
}

FontFiles::~FontFiles()
{
    // The typefaces were opened from this library, which destroys its faces when it goes, so they
    // have to go first.
    opened.clear();
    FT_Done_FreeType(library);
}

bool FontFiles::Has(const std::string& name) const { return files.contains(name + "-Regular") || files.contains(name); }

const Typeface* FontFiles::OpenFile(const std::string& name)
{
    const auto file = files.find(name);
    if (file == files.end()) return nullptr;
    // The entry stays even when opening fails. The null in it is the answer from then on, and the
    // log has one line per bad file.
    const auto [entry, isNew] = opened.try_emplace(name);
    if (isNew) {
        entry->second = Typeface::Open(library, file->second);
        if (!entry->second) Log::Error("{} is no font", file->second.string());
    }
    return entry->second.get();
}

Face FontFiles::Open(const std::string& name, bool bold)
{
    if (bold) {
        if (const Typeface* typeface = OpenFile(name + "-Bold")) return {typeface, kSoftBold};
    }
    const Typeface* typeface = OpenFile(name + "-Regular");
    if (!typeface) typeface = OpenFile(name);
    return {typeface, bold ? kThick : kSoft};
}

void FontFiles::ReportMissing(char32_t character)
{
    if (missing.insert(character).second)
        Log::Warning("No font has the character U+{:04X}", static_cast<std::uint32_t>(character));
}

FontFamily::FontFamily(FontFiles& files, const std::vector<std::string>& names) : files(files)
{
    for (const std::string& name : names) {
        // Names behind "Default" are not read, since the program's own set is added below in any
        // case.
        if (name == "Default") break;
        if (files.Has(name))
            members.push_back({name});
        else
            Log::Warning("There is no font \"{}\"", name);
    }
    for (const char* name : kDefaultNames)
        if (files.Has(name)) members.push_back({name});
    if (members.empty()) {
        Log::Error("There are no fonts: no text will be seen");
        // One member without a name keeps index 0 valid, which `Find` returns when nothing fits.
        members.emplace_back();
    }
}

const Face& FontFamily::Get(int face, bool bold)
{
    Member& member = members[face];
    // A flag, because a null typeface is a result too and would else be looked up again each time.
    if (!member.opened[bold]) {
        member.faces[bold] = files.Open(member.name, bold);
        member.opened[bold] = true;
    }
    return member.faces[bold];
}

bool FontFamily::Has(int face, char32_t character)
{
    const Typeface* typeface = Get(face, false).typeface;
    return typeface && typeface->Has(character);
}

int FontFamily::Find(char32_t character)
{
    for (int face = 0; face < static_cast<int>(members.size()); ++face)
        if (Has(face, character)) return face;
    if (Get(0, false).typeface) files.ReportMissing(character);
    return 0;
}

}  // namespace engine
