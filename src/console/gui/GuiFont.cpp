#include "console/gui/GuiFont.h"

#include <algorithm>
#include <cfloat>

#include "console/gui/Paint.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/ui/text/Typesetter.h"

namespace console {
namespace {

constexpr const char* kName = "NotoSansCJK";
constexpr float kLineHeight = 1.25f;   // of the size
constexpr float kFontHeight = 1.448f;  // that the font itself gives its lines

bool IsBlank(char32_t character) { return character == U' ' || character == U'\t'; }
/// Chinese and its neighbours have no blanks: a line may break anywhere.
bool BreaksAnywhere(char32_t character) { return character >= 0x2E80; }

/// What is scrolled out of sight isn't drawn: the library ends the program if a list has more than 65536 corners.
bool Shows(const ImDrawList& list, float top, float height)
{
    constexpr int kMostCorners = 50000;
    const bool isInSight = top < list.GetClipRectMax().y && top + height > list.GetClipRectMin().y;
    return isInSight && list.VtxBuffer.Size < kMostCorners;
}

}  // namespace

std::string PlainText(const engine::MarkedText& marked)
{
    std::u16string text;
    for (const char32_t character : marked.characters) {
        if (character < 0x10000) {
            text += char16_t(character);
        } else {
            text += char16_t(0xD7C0 + (character >> 10));
            text += char16_t(0xDC00 + (character & 0x3FF));
        }
    }
    return engine::FromUtf16(text);
}

GuiFont::GuiFont()
{
    if (const engine::Typeface* typeface = engine::Typesetter::Get().shaper.Files().Open(kName, false).typeface)
        file = typeface->Bytes();
    else
        engine::Log::Warning("Without the font {} the console has Latin letters only", kName);
    for (char32_t sign = 0x20; sign < 0x7F; ++sign) signs.insert(sign);
}

void GuiFont::Refresh(float scale)
{
    if (isComplete && madeFor == scale) return;
    isComplete = true;
    madeFor = scale;
    ImFontAtlas& atlas = *ImGui::GetIO().Fonts;
    atlas.Clear();
    ImFontConfig config;
    config.FontDataOwnedByAtlas = false;
    config.OversampleH = config.OversampleV = 1;
    config.SizePixels = kSize * scale * kFontHeight;
    static ImVector<ImWchar> ranges;  // has to outlive the atlas
    ranges.clear();
    ImFontGlyphRangesBuilder builder;
    for (const char32_t sign : signs) builder.AddChar(sign);
    builder.BuildRanges(&ranges);
    font = file.empty() ? atlas.AddFontDefault(&config)
                        : atlas.AddFontFromMemoryTTF(const_cast<char*>(file.data()), int(file.size()),
                                                     config.SizePixels, &config, ranges.Data);
    ImGui::GetIO().FontGlobalScale = 1 / scale;
#if IMGUI_VERSION_NUM >= 19200
    ImGui::GetStyle().FontSizeBase = 0;  // taken from the font, but only once
#endif
    unsigned char* alphas = nullptr;
    engine::PixelRect all;
    atlas.GetTexDataAsAlpha8(&alphas, &all.width, &all.height);
    picture = std::make_unique<engine::Texture>(all.width, all.height, engine::Texture::Format::StraightAlpha);
    picture->Write(all, {alphas, std::size_t(all.width) * all.height});
}

float GuiFont::Advance(char32_t character, float size)
{
    if (character >= 0x20 && signs.insert(character).second) isComplete = false;
    char text[5];
    ImTextCharToUtf8(text, character);
    return font->CalcTextSizeA(size * kFontHeight, FLT_MAX, 0, text).x;
}

std::vector<GuiFont::Line> GuiFont::Break(const std::u32string& characters, const Place& place)
{
    std::vector<Line> lines;
    std::size_t begin = 0, lastBreak = 0;
    float width = 0, widthAtBreak = 0;
    const auto end = [&](std::size_t at, float lineWidth, std::size_t next) {
        lines.push_back({begin, at, lineWidth});
        begin = lastBreak = next;
        width = 0;
    };
    for (std::size_t i = 0; i < characters.size() && int(lines.size()) < place.lines; ++i) {
        const char32_t character = characters[i];
        if (character == U'\n') {
            end(i, width, i + 1);
            continue;
        }
        if (IsBlank(character) || (BreaksAnywhere(character) && i > begin)) {
            lastBreak = i;
            widthAtBreak = width;
        }
        const float advance = Advance(character, place.size);
        if (width + advance > place.width && i > begin) {
            const bool isLast = int(lines.size()) + 1 == place.lines;  // it is cut where it is full
            const bool atBlank = lastBreak > begin && !isLast;
            end(atBlank ? lastBreak : i, atBlank ? widthAtBreak : width, atBlank ? lastBreak : i);
            while (begin < i && IsBlank(characters[begin])) ++begin;
            for (std::size_t carried = begin; carried < i; ++carried) width += Advance(characters[carried], place.size);
            if (begin == i && IsBlank(character)) {
                ++begin;
                continue;
            }
        }
        width += advance;
    }
    if (int(lines.size()) < place.lines) end(characters.size(), width, characters.size());
    return lines;
}

glm::vec2 GuiFont::Write(const engine::MarkedText& text, const Place& place, ImDrawList* into)
{
    glm::vec2 size{0};
    for (const Line& line : Break(text.characters, place)) {
        const float indent = place.isCentered ? std::max((place.width - line.width) / 2, 0.0f) : 0;
        const float height = place.size * kLineHeight;
        if (into && Shows(*into, place.start.y + size.y, height))
            WriteLine(text, line, place, place.start + glm::vec2(indent, size.y), *into);
        size = {std::max(size.x, line.width), size.y + height};
    }
    return size;
}

void GuiFont::WriteLine(const engine::MarkedText& text, const Line& line, const Place& place, glm::vec2 at,
                        ImDrawList& into)
{
    auto span = text.spans.begin();
    at.y -= place.size * 0.1f;  // the font has more room above than below
    const float height = place.size * kFontHeight;
    for (std::size_t i = line.begin; i < line.end; ++i) {
        while (span != text.spans.end() && std::next(span) != text.spans.end() && std::next(span)->begin <= i) ++span;
        const bool isMarked = span != text.spans.end() && span->begin <= i;
        std::uint32_t color = place.color;
        if (isMarked && span->color) {
            const engine::Color32 own = engine::ToColor32(*span->color);
            color = IM_COL32(own.r, own.g, own.b, own.a);
        }
        const auto letter = ImWchar(text.characters[i]);
        font->RenderChar(&into, height, {at.x, at.y}, color, letter);
        if (isMarked && span->bold) font->RenderChar(&into, height, {at.x + 1, at.y}, color, letter);
        at.x += Advance(text.characters[i], place.size);
    }
}

float GuiFont::WidthOf(const engine::MarkedText& text, float size)
{
    float width = 0;
    for (const char32_t character : text.characters) width += Advance(character, size);
    return width;
}

}  // namespace console
