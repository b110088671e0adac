/*
 * Breaks a shaped text into lines, finds a size that fits if asked to, and gives each glyph its
 * place in the rectangle. A LayoutPass holds the state of one such job: BreakLines fills the lines
 * at the current scale, PlaceLines sets where they start, and PlaceGlyphs puts the runs of each
 * line into visual order. The steps must come in this sequence, as each reads what the one before
 * has written. Measuring stops after the lines are broken.
 */
#include "engine/ui/text/TextLayout.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr float kTolerance = 0.01f;  // a rectangle made to measure must not break its text

class LayoutPass {
public:
    // Keeps references only, so text, spans and style must outlive the pass.
    LayoutPass(const ShapedText& text, const std::vector<TextSpan>& spans, const TextStyle& style)
        : text(text), spans(spans), style(style)
    {
    }

    // Good for one call per pass, since the lines and glyphs are moved out at the end.
    TextLayout Arrange(glm::vec2 rectangle)
    {
        if (style.autoSize)
            FindSize(rectangle);
        else
            BreakLines(rectangle.x);
        PlaceLines(rectangle);
        for (const TextLine& line : lines) PlaceGlyphs(line);
        return {style.size * scale, std::move(lines), std::move(glyphs)};
    }

    // The scale is still 1 here, so the result is for the full size even with autoSize on.
    glm::vec2 Measure(float longest)
    {
        BreakLines(longest);
        return {Width(), Height()};
    }

private:
    /// Part of a run that stands on one line.
    struct Piece {
        const ShapedRun* run;
        std::uint32_t begin, end;
        float width;
        float x;
    };

    // --- lines ---

    void BreakLines(float longest)
    {
        lines.clear();
        wordsCut = false;
        const auto count = static_cast<std::uint32_t>(text.characters.size());
        std::uint32_t begin = 0, lastBreak = 0;
        float width = 0;
        for (std::uint32_t i = 0; i < count; ++i) {
            const float advance = Advance(i);
            const bool beginsLetter = text.advances[i] >= 0;
            // A line wraps only before a character that begins a letter and isn't blank, so blanks
            // may hang over the edge. The test i > begin leaves at least one character on each
            // line; without it a very narrow rectangle would keep the loop from advancing.
            if (beginsLetter && i > begin && width + advance > longest + kTolerance && style.wrap &&
                !IsBlank(text.characters[i])) {
                wordsCut = wordsCut || lastBreak <= begin;
                // Goes back to the last allowed break on this line, or cuts the word here if there
                // is none. With advances of 10 and a length of 50, "hello world" overflows at 6;
                // the line becomes 0 to 5 without its blank, and the next begins at 6.
                const std::uint32_t next = lastBreak > begin ? lastBreak : i;
                std::uint32_t end = next;
                while (end > begin && IsBlank(text.characters[end - 1])) --end;
                AddLine(begin, end);
                begin = next;
                // The loop's own step leads to next, whose characters are then measured again for
                // the new line.
                i = next - 1;
                width = 0;
                continue;
            }
            width += advance;
            if (text.breaks[i] == LineBreak::Forced) {
                // The character that forces the break belongs to neither line. If it is the last
                // one, the call after the loop adds an empty line.
                AddLine(begin, i);
                begin = lastBreak = i + 1;
                width = 0;
            } else if (text.breaks[i] == LineBreak::Allowed && i + 1 < count && text.advances[i + 1] >= 0) {
                lastBreak = i + 1;
            }
        }
        if (count > 0) AddLine(begin, count);
    }

    void AddLine(std::uint32_t begin, std::uint32_t end)
    {
        // The largest size on the line decides its height. The span at its beginning counts even
        // if the line is empty, so blank lines keep their height.
        float size = 0;
        for (std::uint32_t span = SpanAt(begin); span < spans.size(); ++span)
            if (span == SpanAt(begin) || spans[span].begin < end) size = std::max(size, SizeOf(span));
        lines.push_back({begin, end, Width(begin, end), text.ascent * size, text.descent * size, {}});
    }

    std::uint32_t SpanAt(std::uint32_t character) const
    {
        // Needs spans sorted by begin, with the first at 0. For spans that begin at 0, 5 and 9,
        // character 7 finds the third and steps back to the second.
        const auto next = std::ranges::upper_bound(spans, character, {}, &TextSpan::begin);
        return static_cast<std::uint32_t>(next - spans.begin() - 1);
    }
    // Sizes from tags shrink along with the rest: if 40 is reduced to 30, a tagged 60 becomes 45.
    float SizeOf(std::uint32_t span) const { return scale * (spans[span].size > 0 ? spans[span].size : style.size); }
    float Advance(std::uint32_t character) const
    {
        // Characters inside a letter have a negative advance as their mark, which must not narrow
        // the line.
        return std::max(text.advances[character], 0.0f) * SizeOf(SpanAt(character));
    }
    float Width(std::uint32_t begin, std::uint32_t end) const
    {
        float width = 0;
        for (std::uint32_t i = begin; i < end; ++i) width += Advance(i);
        return width;
    }

    float Width() const
    {
        float width = 0;
        for (const TextLine& line : lines) width = std::max(width, line.width);
        return width;
    }
    float Height() const
    {
        if (lines.empty()) return 0;
        // Line spacing works between baselines only, not above the first line or below the last.
        float height = lines.front().ascent + lines.back().descent;
        for (std::size_t i = 1; i < lines.size(); ++i) height += Distance(i);
        return height;
    }
    /// From the baseline above to that of this line.
    float Distance(std::size_t line) const
    {
        return (lines[line - 1].descent + lines[line].ascent) * style.lineSpacing;
    }

    /// Whole sizes only: texts that shrink to fit shall not fill the pages with glyphs of every size in between.
    void FindSize(glm::vec2 rectangle)
    {
        if (Fits(style.size, rectangle)) return;
        // Halves the range between a size that fits and one that doesn't; 1 is taken without a
        // test. If 24 is the largest that fits below 36, the tries are 18, 27, 22, 24 and 25.
        int fits = 1, tooLarge = std::max(2, static_cast<int>(std::ceil(style.size)));
        while (tooLarge - fits > 1) {
            const int middle = (fits + tooLarge) / 2;
            (Fits(static_cast<float>(middle), rectangle) ? fits : tooLarge) = middle;
        }
        // The last try may have been too large, so scale and lines are made again for the size
        // chosen.
        Fits(static_cast<float>(fits), rectangle);
    }
    bool Fits(float size, glm::vec2 rectangle)
    {
        scale = size / style.size;
        BreakLines(rectangle.x);
        // A cut word counts as not fitting, so autoSize shrinks the text before it parts a word.
        return !wordsCut && Width() <= rectangle.x + kTolerance && Height() <= rectangle.y + kTolerance;
    }

    // --- places ---

    /// At the left, lines that one reads from the right begin below each other all the same.
    bool IsReadFromRight(const TextLine& line) const
    {
        // Finds the run that holds the line's first character. Level 2 counts too: left-to-right
        // characters nested in right-to-left ones.
        const auto run = std::ranges::upper_bound(text.runs, line.begin, {}, &ShapedRun::end);
        return run != text.runs.end() && run->level > 0;
    }

    void PlaceLines(glm::vec2 rectangle)
    {
        const glm::vec2 part = PartOf(style.alignment);
        float y = rectangle.y - (rectangle.y - Height()) * (1 - part.y);
        for (std::size_t i = 0; i < lines.size(); ++i) {
            y -= i == 0 ? lines[i].ascent : Distance(i);
            const bool indented = part.x == 0 && IsReadFromRight(lines[i]);
            lines[i].start = {indented ? Width() - lines[i].width : (rectangle.x - lines[i].width) * part.x, y};
        }
    }

    void PlaceGlyphs(const TextLine& line)
    {
        pieces.clear();
        for (auto run = std::ranges::upper_bound(text.runs, line.begin, {}, &ShapedRun::end);
             run != text.runs.end() && run->begin < line.end; ++run) {
            const std::uint32_t begin = std::max(run->begin, line.begin), end = std::min(run->end, line.end);
            // The list must be complete before OrderPieces, which keeps pointers into it.
            pieces.push_back({&*run, begin, end, Width(begin, end), 0});
        }
        OrderPieces(line.start.x);
        for (const Piece& piece : pieces) PlacePiece(piece, line.start.y);
    }

    /// Runs that go from right to left stand in turned order, and what they enclose is turned back.
    void OrderPieces(float x)
    {
        order.clear();
        int highest = 0;
        for (Piece& piece : pieces) {
            order.push_back(&piece);
            highest = std::max<int>(highest, piece.run->level);
        }
        // Turns every stretch of at least this level, from the deepest level outwards. Pieces A B
        // C D with levels 1 2 2 1 become A C B D, then D B C A, so the inner two keep their order.
        for (int level = highest; level > 0; --level) {
            const auto below = [level](const Piece* piece) { return piece->run->level < level; };
            for (auto begin = std::find_if_not(order.begin(), order.end(), below); begin != order.end();) {
                const auto end = std::find_if(begin, order.end(), below);
                std::reverse(begin, end);
                begin = std::find_if_not(end, order.end(), below);
            }
        }
        for (Piece* piece : order) {
            piece->x = x;
            x += piece->width;
        }
    }

    void PlacePiece(const Piece& piece, float baseline)
    {
        const ShapedRun& run = *piece.run;
        const std::span all(text.glyphs.begin() + run.firstGlyph, text.glyphs.begin() + run.endGlyph);
        // From right to left the pen starts at the right end and moves before each glyph: at x 100
        // with width 30, advances of 10 and 20 place glyphs at 120 and 100.
        float x = run.RightToLeft() ? piece.x + piece.width : piece.x;
        for (auto glyph = std::ranges::lower_bound(all, piece.begin, {}, &ShapedGlyph::character);
             glyph != all.end() && glyph->character < piece.end; ++glyph) {
            const std::uint32_t span = SpanAt(glyph->character);
            const float size = SizeOf(span);
            if (run.RightToLeft()) x -= glyph->advance * size;
            glyphs.push_back({run.face, glyph->glyph, span, size, glm::vec2(x, baseline) + glyph->offset * size});
            if (!run.RightToLeft()) x += glyph->advance * size;
        }
    }

    const ShapedText& text;
    const std::vector<TextSpan>& spans;
    const TextStyle& style;
    float scale = 1;
    bool wordsCut = false;  // a word longer than a line was parted
    std::vector<TextLine> lines;
    std::vector<PlacedGlyph> glyphs;
    std::vector<Piece> pieces;
    std::vector<Piece*> order;
};

}  // namespace

glm::vec2 PartOf(TextAlignment alignment)
{
    // Relies on the enumerators standing in three rows of three, from the top: BottomRight is 8,
    // so its column 2 and row 2 give (1, 0).
    const int place = static_cast<int>(alignment);
    return {static_cast<float>(place % 3) * 0.5f, 1 - static_cast<float>(place / 3) * 0.5f};
}

TextLayout LayOut(const ShapedText& text, const std::vector<TextSpan>& spans, const TextStyle& style,
                  glm::vec2 rectangle)
{
    return LayoutPass(text, spans, style).Arrange(rectangle);
}

glm::vec2 MeasureText(const ShapedText& text, const std::vector<TextSpan>& spans, const TextStyle& style, float longest)
{
    return LayoutPass(text, spans, style).Measure(longest);
}

}  // namespace engine
