/*
 * Turns marked text into positioned glyphs and remembers the results. `Shaper::Shape` looks the
 * text up under a key made of all that shapes it, and on a miss lets a `ShapingPass` work. The
 * pass first finds for each character its direction level, script, face, weight and whether it is
 * an icon, then cuts the text into runs where these agree and gives each run to HarfBuzz. All runs
 * write into one `ShapedText`, whose glyphs name their characters by index in the whole text.
 */
#include "engine/ui/text/Shaping.h"

#include <fribidi.h>
#include <hb.h>

#include <algorithm>

#include "engine/ui/text/LineBreaks.h"

namespace engine {

namespace {

// How many texts `recent` holds before it becomes `older`. With both, a family keeps at most twice
// as many.
constexpr std::size_t kMostRecent = 2000;
constexpr std::uint32_t kNone = ~0u;

/// Characters that only steer their neighbours: joiners, direction marks, variation selectors.
bool IsInvisible(char32_t c)
{
    return c < ' ' || (c >= 0x7F && c < 0xA0) || c == 0xAD || (c >= 0x200B && c <= 0x200F) ||
           (c >= 0x2028 && c <= 0x202E) || (c >= 0x2060 && c <= 0x206F) || (c >= 0xFE00 && c <= 0xFE0F) || c == 0xFEFF;
}

// A cheap test with broad ranges, which also takes in the marks that set a direction. A hit only
// means that the full search for levels is worth its time.
bool MayRunRightToLeft(char32_t c)
{
    return (c >= 0x590 && c < 0x900) || c == 0x200F || (c >= 0x202A && c <= 0x202E) || (c >= 0x2066 && c <= 0x2069) ||
           (c >= 0xFB1D && c < 0xFE00) || (c >= 0xFE70 && c < 0xFF00) || (c >= 0x10800 && c < 0x11000) ||
           (c >= 0x1E800 && c < 0x1F000);
}

/// Turns one text into runs, and the runs into glyphs.
class ShapingPass {
public:
    ShapingPass(const MarkedText& marked, FontFamily& family, bool allBold, const std::string& hanLanguage,
                hb_buffer_t* buffer)
        : marked(marked),
          text(marked.characters),
          family(family),
          allBold(allBold),
          hanLanguage(hanLanguage),
          buffer(buffer)
    {
    }

    ShapedText Run()
    {
        result.characters = text;
        result.breaks = FindLineBreaks(text);
        // -1 stays for a character that no glyph names, such as the later letters of a ligature.
        // That tells it from one whose glyph has no width.
        result.advances.assign(text.size(), -1);
        if (const Typeface* main = family.Get(0, false).typeface) {
            result.ascent = main->Ascent();
            result.descent = main->Descent();
        }
        // The order matters: faces are chosen with the neighbours and marks that `FindScripts`
        // leaves behind, and the runs below need all four steps.
        FindLevels();
        FindScripts();
        FindFaces();
        FindBoldAndIcons();
        for (std::uint32_t begin = 0, end; begin < text.size(); begin = end) {
            end = begin + 1;
            if (text[begin] == '\n') {
                // A line feed parts the runs and belongs to none, so it has a width of 0 and no
                // glyph.
                result.advances[begin] = 0;
                continue;
            }
            while (end < text.size() && !icon[begin] && BelongTogether(end - 1, end)) ++end;
            AddRun(begin, end);
        }
        return std::move(result);
    }

private:
    void FindLevels()
    {
        levels.assign(text.size(), 0);
        if (std::ranges::none_of(text, MayRunRightToLeft)) return;
        for (std::size_t begin = 0; begin < text.size();) {
            const std::size_t end = std::min(text.find(U'\n', begin), text.size());
            // Each line is a paragraph of its own with its own direction. The line feed between
            // them keeps level 0.
            FindLevels(begin, end - begin);
            begin = end + 1;
        }
    }

    void FindLevels(std::size_t begin, std::size_t length)
    {
        if (length == 0) return;
        const auto* paragraph = reinterpret_cast<const FriBidiChar*>(text.data() + begin);
        const auto size = static_cast<FriBidiStrIndex>(length);
        std::vector<FriBidiCharType> types(length);
        std::vector<FriBidiBracketType> brackets(length);
        std::vector<FriBidiLevel> found(length);
        fribidi_get_bidi_types(paragraph, size, types.data());
        fribidi_get_bracket_types(paragraph, size, types.data(), brackets.data());
        // Neutral: the first letter with a clear direction decides for the whole paragraph, not
        // the caller.
        FriBidiParType direction = FRIBIDI_PAR_ON;
        // The result is the highest level plus one, or 0 on failure. Then the levels stay 0 and
        // the text runs from left to right.
        if (fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), size, &direction, found.data()))
            std::ranges::copy(found, levels.begin() + static_cast<std::ptrdiff_t>(begin));
    }

    /// Signs that many scripts share belong to the letters before them, opening ones to those behind them.
    void FindScripts()
    {
        hb_unicode_funcs_t* unicode = hb_unicode_funcs_get_default();
        const auto size = static_cast<std::uint32_t>(text.size());
        scripts.resize(size);
        neighbours.assign(size, kNone);
        std::uint32_t letter = kNone;
        for (std::uint32_t i = 0; i < size; ++i) {
            scripts[i] = hb_unicode_script(unicode, text[i]);
            if (!IsShared(scripts[i])) letter = i;
            // First pass, forwards: a letter gets its own index, a shared sign that of the last
            // letter before it, or `kNone` if there is none yet.
            neighbours[i] = letter;
        }
        letter = kNone;
        for (std::uint32_t i = size; i-- > 0;) {
            if (neighbours[i] == i) letter = i;
            const auto category = hb_unicode_general_category(unicode, text[i]);
            const bool opening = category == HB_UNICODE_GENERAL_CATEGORY_OPEN_PUNCTUATION ||
                                 category == HB_UNICODE_GENERAL_CATEGORY_INITIAL_PUNCTUATION;
            // Second pass, backwards: opening signs move to the next letter, as do signs at the
            // start that had none before them. In "я (a" the bracket first belongs to я, then to
            // a, while the blank stays with я.
            if (letter != kNone && (opening || neighbours[i] == kNone)) neighbours[i] = letter;
        }
        for (std::uint32_t i = 0; i < size; ++i) {
            // Has to be noted before the next line writes the neighbour's script over it.
            // `FindFaces` still needs to know which characters are marks.
            inherited.push_back(scripts[i] == HB_SCRIPT_INHERITED);
            if (IsShared(scripts[i])) scripts[i] = neighbours[i] == kNone ? HB_SCRIPT_LATIN : scripts[neighbours[i]];
        }
    }

    static bool IsShared(hb_script_t script)
    {
        return script == HB_SCRIPT_COMMON || script == HB_SCRIPT_INHERITED || script == HB_SCRIPT_UNKNOWN;
    }

    /// Digits and ASCII signs keep the look of the main face; other shared signs look as their neighbours do.
    void FindFaces()
    {
        faces.assign(text.size(), -1);
        // Letters come first, in a pass of their own, because an opening sign looks ahead to a
        // letter behind it. -1 means not chosen yet.
        for (std::uint32_t i = 0; i < text.size(); ++i)
            if (neighbours[i] == i) faces[i] = family.Find(text[i]);
        for (std::uint32_t i = 0; i < text.size(); ++i) {
            if (faces[i] >= 0) continue;
            // A text without any letter, such as "12:30", takes the main face as its neighbour.
            const int neighbour = neighbours[i] == kNone ? 0 : faces[neighbours[i]];
            const int previous = i > 0 ? faces[i - 1] : neighbour;
            // A mark must share a face with its base, or a new run would begin between them and
            // HarfBuzz could not place one on the other. Invisible characters and icons have no
            // look that would be worth a search.
            if (inherited[i] || IsInvisible(text[i]) || text[i] == kIconCharacter)
                faces[i] = previous;
            else if (IsBlank(text[i]) && family.Has(previous, text[i]))
                faces[i] = previous;
            else if (text[i] >= 0x80 && family.Has(neighbour, text[i]))
                faces[i] = neighbour;
            else
                faces[i] = family.Find(text[i]);
        }
    }

    void FindBoldAndIcons()
    {
        bold.assign(text.size(), allBold);
        icon.assign(text.size(), false);
        for (std::size_t i = 0; i < marked.spans.size(); ++i) {
            const TextSpan& span = marked.spans[i];
            // A span reaches up to the beginning of the next, the last one to the end of the text.
            // One that begins at the very end covers nothing.
            const std::size_t end = i + 1 < marked.spans.size() ? marked.spans[i + 1].begin : text.size();
            for (std::size_t at = span.begin; at < end; ++at) {
                bold[at] = allBold || span.bold;
                icon[at] = span.sprite >= 0;
            }
        }
    }

    bool BelongTogether(std::uint32_t a, std::uint32_t b) const
    {
        // Only b is tested for being an icon: `Run` never extends a run that begins with one, so a
        // can't be one here.
        return text[b] != '\n' && !icon[b] && levels[a] == levels[b] && scripts[a] == scripts[b] &&
               faces[a] == faces[b] && bold[a] == bold[b];
    }

    void AddRun(std::uint32_t begin, std::uint32_t end)
    {
        const auto firstGlyph = static_cast<std::uint32_t>(result.glyphs.size());
        Face face;
        if (icon[begin]) {
            // An icon is a run of one glyph with an empty `Face`, so whoever reads the runs must
            // expect a null typeface there.
            result.glyphs.push_back({0, begin, kIconSize, {}});
        } else {
            face = family.Get(faces[begin], bold[begin]);
            // Without a typeface there is neither run nor glyph, and the advances of these
            // characters stay -1.
            if (!face.typeface) return;
            ShapeRun(begin, end, face);
        }
        const auto endGlyph = static_cast<std::uint32_t>(result.glyphs.size());
        result.runs.push_back({begin, end, firstGlyph, endGlyph, face, levels[begin]});
        for (std::uint32_t i = firstGlyph; i < endGlyph; ++i) {
            float& advance = result.advances[result.glyphs[i].character];
            // The first glyph lifts the -1 to 0, further ones add up: a letter of 10 with a mark
            // of 0 on the same character gives 10.
            advance = std::max(advance, 0.0f) + result.glyphs[i].advance;
        }
    }

    void ShapeRun(std::uint32_t begin, std::uint32_t end, const Face& face)
    {
        // Odd levels run from right to left, even ones from left to right.
        const bool rightToLeft = levels[begin] & 1;
        hb_buffer_clear_contents(buffer);
        // HarfBuzz gets the whole text and the part to shape. So it sees the characters around the
        // run, which Arabic letters need to join across its edges, and its clusters are indices
        // into the whole text, as `AddRun` expects.
        hb_buffer_add_utf32(buffer, reinterpret_cast<const std::uint32_t*>(text.data()), static_cast<int>(text.size()),
                            begin, static_cast<int>(end - begin));
        hb_buffer_set_direction(buffer, rightToLeft ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
        hb_buffer_set_script(buffer, scripts[begin]);
        hb_buffer_set_language(buffer, Language());
        hb_shape(face.typeface->Shaping(), buffer, nullptr, 0);

        unsigned count = 0;
        const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
        const float unit = face.typeface->Unit();
        for (unsigned i = 0; i < count; ++i) {
            // HarfBuzz gives glyphs from left to right as they are seen. Reading a right-to-left
            // run from its end puts them in the order of the text, so glyphs follow the characters
            // in every run.
            const unsigned at = rightToLeft ? count - 1 - i : i;
            result.glyphs.push_back({infos[at].codepoint, infos[at].cluster, places[at].x_advance * unit,
                                     glm::vec2(places[at].x_offset, places[at].y_offset) * unit});
        }
    }

    /// Chinese, Japanese and Korean write some of the same characters in forms of their own.
    hb_language_t Language()
    {
        if (!language) {
            const char* name = hanLanguage.c_str();
            // The whole text decides, not the single run: a little kana makes all its Han
            // characters Japanese. If kana and Hangul both occur, the later one wins.
            for (const hb_script_t script : scripts) {
                if (script == HB_SCRIPT_HIRAGANA || script == HB_SCRIPT_KATAKANA) name = "ja";
                if (script == HB_SCRIPT_HANGUL) name = "ko";
            }
            language = hb_language_from_string(name, -1);
        }
        return language;
    }

    // These references are not copies: the text, the family and the language name have to live
    // until `Run` is done.
    const MarkedText& marked;
    const std::u32string& text;
    FontFamily& family;
    bool allBold;
    const std::string& hanLanguage;
    hb_buffer_t* buffer;

    // For each character:
    std::vector<FriBidiLevel> levels;
    std::vector<hb_script_t> scripts;
    std::vector<std::uint32_t> neighbours;  // the letter whose script it shares; itself if it is one
    std::vector<bool> inherited;            // a mark on what stands before it
    std::vector<int> faces;
    std::vector<bool> bold, icon;

    hb_language_t language = nullptr;
    ShapedText result;
};

}  // namespace

Shaper::Shaper(const std::vector<std::filesystem::path>& fontPlaces) : files(fontPlaces), buffer(hb_buffer_create()) {}
Shaper::~Shaper() { hb_buffer_destroy(buffer); }

void Shaper::SetHanLanguage(std::string_view name)
{
    if (name == hanLanguage) return;
    hanLanguage = name;
    // The language is no part of the key, so texts shaped with the old one would still be found.
    // The families themselves stay, with the faces they have opened.
    for (auto& [names, family] : families) {
        family.recent.clear();
        family.older.clear();
    }
}

std::shared_ptr<const ShapedText> Shaper::Shape(const MarkedText& text, const std::vector<std::string>& fontNames,
                                                bool allBold)
{
    auto family = families.find(fontNames);
    if (family == families.end())
        family = families.emplace(fontNames, Family{FontFamily(files, fontNames), {}, {}}).first;
    auto& [faces, recent, older] = family->second;

    // Of the spans only those count that shape the glyphs: where the text turns bold and where it has icons.
    key = text.characters;
    constexpr char32_t kEndOfText = 0x110000;
    // The mark lies above the last Unicode character, so no text can contain it and run into what
    // follows. It also carries `allBold`, as 0x110000 or 0x110001.
    key.push_back(kEndOfText + allBold);
    int look = 0;
    for (const TextSpan& span : text.spans) {
        const int next = span.sprite >= 0 ? 2 : span.bold;
        // Only changes are written. "a<b>b</b>" gives a, b, 0x110000, then 1, 1 for bold from 1 on
        // and 2, 0 for its end. A color or size tag adds nothing, so texts that differ only there
        // share one result.
        if (next != look) key.append({span.begin, static_cast<char32_t>(next)});
        look = next;
    }

    if (const auto known = recent.find(key); known != recent.end()) return known->second;
    std::shared_ptr<const ShapedText> shaped;
    // A hit among the older ones is put into `recent` again below, so texts in use outlive the
    // change. `shaped` holds its own reference, which keeps the result alive when `older` is
    // replaced.
    if (const auto known = older.find(key); known != older.end())
        shaped = known->second;
    else
        shaped = std::make_shared<ShapedText>(ShapingPass(text, faces, allBold, hanLanguage, buffer).Run());
    if (recent.size() >= kMostRecent) {
        // What was in `older` and not asked for since is dropped here, all at once, with no need
        // to track the age of each text.
        older = std::move(recent);
        recent.clear();
    }
    return recent.emplace(key, shaped).first->second;
}

}  // namespace engine
