/*
 * Checks text on its way from markup to a mesh: reading tags, choosing fonts and glyphs, breaking
 * and aligning lines, and building quads on glyph pages. Most tests make a TextBlock with Block
 * and ask it for a layout, a size or a mesh; the block isn't handed the fixture's typesetter,
 * which must exist all the same. Blocks are often asked again after something around them has
 * changed, and have to notice it. The log is compared as a whole, so an unexpected message fails a
 * test too.
 */
#include <gmock/gmock.h>

#include <set>

#include "engine/LogLines.h"
#include "engine/base/Text.h"
#include "engine/ui/text/TextBlock.h"
#include "engine/ui/text/Typesetter.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::Le;

class TextTest : public testing::Test {
protected:
    static TextBlock Block(std::string_view text, const TextStyle& style = {})
    {
        TextBlock block;
        block.SetStyle(style);
        block.SetText(text);
        return block;
    }

    /// The lines of a text, as wrapped to a width.
    static std::vector<std::u32string> Lines(std::string_view text, float width)
    {
        TextBlock block = Block(text, {.size = 10});
        // Lines point into the characters left after the tags are read, not into the bytes of the
        // text, so the markup is read once more to cut them out.
        const std::u32string characters = ReadMarkup(text).characters;
        std::vector<std::u32string> lines;
        for (const TextLine& line : block.Layout({width, 1000}).lines) {
            EXPECT_THAT(line.width, Le(width + 0.1f));
            lines.push_back(characters.substr(line.begin, line.end - line.begin));
        }
        return lines;
    }

    Typesetter typesetter;
    LogLines log;
};

// --- markup ---

TEST_F(TextTest, TagsChangeWhatFollowsThem)
{
    // Tags needn't nest: bold ends while the size that was opened inside it goes on. An icon
    // stands in the text as one U+FFFC, and icon 0 is as good as any other.
    const MarkedText text = ReadMarkup("a<b>b<size=60>c</b>d</size><color=#ff000080>e</color><sprite=12><sprite=0>f");
    EXPECT_EQ(text.characters, U"abcde\uFFFC\uFFFCf");
    const std::vector<TextSpan> spans{{0},
                                      {.begin = 1, .bold = true},
                                      {.begin = 2, .size = 60, .bold = true},
                                      {.begin = 3, .size = 60},
                                      {.begin = 4, .color = glm::vec4(255, 0, 0, 128) / 255.0f},
                                      {.begin = 5, .sprite = 12},
                                      {.begin = 6, .sprite = 0},
                                      {.begin = 7}};
    EXPECT_EQ(text.spans, spans);
}

TEST_F(TextTest, WhatIsNoTagIsText)
{
    for (const char* text : {"<", "a < b > c", "<what>", "<size=big>", "<size=nan>", "<size=-1>", "<color=#12>",
                             "<sprite=>", "<sprite=1", "<B>", "< b>", "<color=nocolour>"}) {
        const MarkedText marked = ReadMarkup(text);
        // Widening byte by byte gives the right characters here because all these texts are ASCII.
        EXPECT_EQ(marked.characters, std::u32string(text, text + std::strlen(text)));
    }
}

TEST_F(TextTest, BrokenBytesShowAsReplacements)
{
    // Each byte that can't be read gives one replacement: 0xff is never valid, and the other two
    // begin a character of three bytes that is cut short.
    EXPECT_EQ(ReadPlain("a\xff\xe4\xbd").characters, U"a\uFFFD\uFFFD\uFFFD");
    // An overlong form of two bytes and a surrogate of three make five replacements.
    EXPECT_EQ(ReadPlain("\xc0\xaf\xed\xa0\x80").characters, std::u32string(5, U'\uFFFD'));
    EXPECT_EQ(ReadPlain("é猫🐱").characters, U"é猫🐱");
}

// --- scripts ---

TEST_F(TextTest, EveryLanguageOfTheGameHasItsLetters)
{
    for (const char* text : {"欢迎光临猫咪茶馆！",
                             "歡迎光臨貓咪茶館！",
                             "Welcome, “friends” – it’s 5 €",
                             "猫カフェへようこそ",
                             "고양이 찻집",
                             "Кошачье кафе, ёж",
                             "¡Bienvenidos, año nuevo!",
                             "Café des chats, œuvre",
                             "Ação, coração",
                             "Straße, Größe",
                             "مقهى القطط، أهلاً!",
                             "Perché così?",
                             "Kedai kucing",
                             "Quán mèo ấm áp ở đường",
                             "बिल्लियों का कैफ़े।",
                             "ร้านน้ำชาแมว",
                             "Zażółć gęślą jaźń",
                             "Kedi kafesi: ğ ı İ ş",
                             "Kattkafé på ön",
                             "Cafenea: șțăâî",
                             "Één coöperatie",
                             "Blåbærsyltetøy",
                             "Yötyö äiti"}) {
        const auto shaped = typesetter.shaper.Shape(ReadPlain(text), {"Default"}, false);
        // Glyph 0 is the one a font shows for characters it lacks.
        for (const ShapedGlyph& glyph : shaped->glyphs) EXPECT_NE(glyph.glyph, 0u) << text << " at " << glyph.character;
    }
    EXPECT_THAT(log.all, ElementsAre());
}

TEST_F(TextTest, ArabicRunsFromRightToLeftAndItsNumbersDont)
{
    TextBlock block = Block("قط 123 قط");
    std::vector<float> x;
    for (const PlacedGlyph& glyph : block.Layout({500, 50}).glyphs) x.push_back(glyph.position.x);
    // Glyphs come in reading order: 0 and 1 are the first word, 3 to 5 the digits, 7 and 8 the
    // last word. So x falls from word to word but rises within the number.
    ASSERT_EQ(x.size(), 9u);
    EXPECT_GT(x[0], x[1]);
    EXPECT_GT(x[1], x[4]);
    EXPECT_LT(x[3], x[4]);
    EXPECT_LT(x[4], x[5]);
    EXPECT_GT(x[3], x[7]);
    EXPECT_GT(x[7], x[8]);
}

TEST_F(TextTest, LettersJoin)
{
    const auto glyphs = [&](const char* text) { return typesetter.shaper.Shape(ReadPlain(text), {}, false)->glyphs; };
    EXPECT_NE(glyphs("ببب")[1].glyph, glyphs("ب")[0].glyph) << "Arabic letters change inside a word";
    EXPECT_EQ(glyphs("क्ष").size(), 1u) << "a Hindi conjunct is one glyph";
    const auto thai = glyphs("ปี่");
    ASSERT_EQ(thai.size(), 3u);
    EXPECT_NE(thai[2].glyph, glyphs("ป่")[1].glyph) << "a mark stands higher above another one";
}

TEST_F(TextTest, ASignLooksTheSameBehindOneOfAnotherFont)
{
    const auto glyphs = typesetter.shaper.Shape(ReadPlain("×1 → ×2"), {"Default"}, false)->glyphs;
    ASSERT_EQ(glyphs.size(), 7u);
    // Glyph 5 is the second ×, right after the arrow and a blank. It must not stay with the font
    // that the arrow needed.
    EXPECT_EQ(glyphs[5].glyph, glyphs[0].glyph);
    EXPECT_EQ(glyphs[5].advance, glyphs[0].advance);
}

TEST_F(TextTest, WhatNoFontHasIsABoxAndIsLoggedOnce)
{
    TextBlock block = Block("a\U0010FFF0");
    // Four corners for the letter and four for the box.
    EXPECT_EQ(block.Mesh({.size = {100, 50}}).vertices.size(), 8u);
    Block("\U0010FFF0b").PreferredSize();
    EXPECT_THAT(log.all, ElementsAre("No font has the character U+10FFF0"));
}

TEST_F(TextTest, WithoutFontsNothingIsDrawn)
{
    // Blocks find their typesetter by themselves, so this newer one has to take the place of the
    // fixture's.
    Typesetter bare({});
    TextBlock block = Block("Cat <sprite=1>");
    EXPECT_EQ(block.Mesh({.size = {100, 50}}).page, nullptr);
    EXPECT_EQ(log.TakeErrors().size(), 1u);
}

TEST_F(TextTest, AnotherFontIsUsedAtOnce)
{
    const auto font = MakeAsset<Font>("Title");
    font->names = {"NoSuchFont"};
    TextBlock block = Block("mm", {.font = font});
    const float width = block.PreferredSize().x;
    EXPECT_THAT(log.all, ElementsAre("There is no font \"NoSuchFont\""));
    // Changes the font itself without telling the block, which must not answer with the width it
    // measured before.
    font->names = {"NotoSerif"};
    EXPECT_NE(block.PreferredSize().x, width);
}

TEST_F(TextTest, EachLanguageWritesChineseCharactersItsOwnWay)
{
    // The first text could be of any language and follows the setting; the second has a Japanese
    // letter that settles it. Both blocks are kept, so the setting must also reach text that was
    // already laid out.
    TextBlock mixed = Block("直"), japanese = Block("直す");
    const auto glyphOf = [](TextBlock& block) { return block.Layout({100, 100}).glyphs[0].glyph; };
    std::set<std::uint32_t> forms{glyphOf(mixed)};
    const std::uint32_t own = glyphOf(japanese);
    for (const char* language : {"ja", "zh-Hant"}) {
        typesetter.shaper.SetHanLanguage(language);
        forms.insert(glyphOf(mixed));
        EXPECT_EQ(glyphOf(japanese), own) << "its other letters tell";
    }
    EXPECT_GE(forms.size(), 2u);
    EXPECT_TRUE(forms.contains(own));
}

// --- lines ---

TEST_F(TextTest, LinesBreakWhereReadersExpectIt)
{
    EXPECT_THAT(Lines("one two  three", 45), ElementsAre(U"one two", U"three"));
    EXPECT_THAT(Lines("a\n\nb\n", 45), ElementsAre(U"a", U"", U"b", U""));
    EXPECT_THAT(Lines("Donaudampfschiff", 45).size(), 2u) << "a word longer than a line is cut";
    // Five characters of 10 units would fit into 55, but then the comma would begin the next line.
    // The word 茶馆 isn't split either, so the break moves up before it.
    EXPECT_THAT(Lines("猫咪的茶馆，开门", 55), ElementsAre(U"猫咪的", U"茶馆，开门")) << "no line begins with a comma";
    EXPECT_THAT(Lines("お客さんが増えます", 65), ElementsAre(U"お客さんが", U"増えます")) << "words stay whole";
    EXPECT_THAT(Lines("他说：“你好”", 45), ElementsAre(U"他说：", U"“你好”"));
    EXPECT_THAT(Lines("고양이 찻집에", 45), ElementsAre(U"고양이", U"찻집에"));
    EXPECT_THAT(Lines("ร้านน้ำชาแมว", 45), ElementsAre(U"ร้านน้ำชา", U"แมว")) << "between words that no blank parts";
    EXPECT_THAT(Lines("prices <sprite=1>52", 45), ElementsAre(U"prices", U"\uFFFC52")) << "a price keeps its coin";
}

TEST_F(TextTest, ARectangleMadeToMeasureHoldsItsText)
{
    for (const char* text : {"Gold: 1,234.5K", "猫咪 <size=61>Cat</size> <sprite=1>", "مقهى القطط"}) {
        TextBlock block = Block(text, {.size = 33.3f});
        const glm::vec2 size = block.PreferredSize();
        // The measured width must be enough in the layout as well, or rounding would push the last
        // word into a second line.
        EXPECT_EQ(block.Layout(size).lines.size(), 1u) << text;
        EXPECT_GT(block.PreferredSize(size.x * 0.7f).y, size.y) << text;
    }
}

TEST_F(TextTest, AutomaticSizeFitsAndKnowsItsMaximum)
{
    TextBlock block = Block("Best fit shrinks long titles", {.size = 60, .autoSize = true});
    const float size = block.Layout({300, 80}).size;
    EXPECT_GT(size, 15);
    EXPECT_LT(size, 40);
    TextStyle larger = block.Style();
    larger.autoSize = false;
    larger.size = size + 1;
    // One unit more at the same width is already too high, so the size found is no smaller than it
    // has to be.
    EXPECT_GT(Block(block.Text(), larger).PreferredSize(300).y, 80) << "the next size would no longer fit";
    EXPECT_EQ(block.Layout({3000, 800}).size, 60);
}

TEST_F(TextTest, AlignmentMovesTheTextInItsRectangle)
{
    using enum TextAlignment;
    std::set<std::pair<float, float>> corners;
    for (const TextAlignment alignment :
         {TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight}) {
        TextBlock block = Block("Cat", {.alignment = alignment});
        const TextLine line = block.Layout({200, 100}).lines[0];
        const float left = line.start.x, right = 200 - left - line.width;
        const float below = line.start.y - line.descent, above = 100 - line.start.y - line.ascent;
        // The alignments are numbered row by row, three to a row: Center is 4, which gives column
        // 1 and row 1. Changing their order would break this.
        const int column = static_cast<int>(alignment) % 3, row = static_cast<int>(alignment) / 3;
        EXPECT_NEAR(column == 0 ? left : column == 2 ? right : left - right, 0, 0.01f);
        EXPECT_NEAR(row == 0 ? above : row == 2 ? below : above - below, 0, 0.01f);
    }
}

// --- drawing ---

TEST_F(TextTest, LinesReadFromTheRightBeginBelowEachOther)
{
    const auto ends = [](std::string_view text) {
        const auto lines = Block(text).Layout({900, 900}).lines;
        return std::pair{lines[0].start.x + lines[0].width, lines[1].start.x + lines[1].width};
    };
    const auto [first, second] = ends("السلام عليكم\n25 كلمة");
    // The second line begins with digits but still reads from the right, so both lines end at the
    // same x. In English they begin at the same x, and the longer one ends further right.
    EXPECT_FLOAT_EQ(first, second);
    EXPECT_LT(first, 450) << "they still stand at the left";
    const auto [longer, shorter] = ends("good morning\n25 cats");
    EXPECT_GT(longer, shorter);
}

TEST_F(TextTest, GlyphsAreDrawnAtTheSizeAtWhichTheyShow)
{
    TextBlock block = Block("Cat", {.size = 20});
    for (const float pixelsPerUnit : {1.0f, 1.7f, 3.0f}) {
        const TextMesh& mesh = block.Mesh({.size = {100, 50}, .pixelsPerUnit = pixelsPerUnit});
        ASSERT_EQ(mesh.vertices.size(), 12u);
        for (std::size_t i = 0; i < mesh.vertices.size(); i += 4) {
            const Vertex &topLeft = mesh.vertices[i], &bottomRight = mesh.vertices[i + 2];
            const glm::vec2 texels = (bottomRight.uv - topLeft.uv) * static_cast<float>(mesh.page->Picture().Width());
            // One texel has to fall on one pixel, or the letters would blur. The corners go round
            // from the top left, so the bottom right is two further on.
            const glm::vec2 pixels = glm::vec2(bottomRight.position - topLeft.position) * pixelsPerUnit;
            EXPECT_NEAR(pixels.x, texels.x, 0.01f);
            EXPECT_NEAR(pixels.y, texels.y, 0.01f);
            EXPECT_NEAR(topLeft.position.x * pixelsPerUnit, std::round(topLeft.position.x * pixelsPerUnit), 0.01f);
        }
    }
}

TEST_F(TextTest, ColoursAndIconsFollowTheirTags)
{
    TextBlock block = Block("a<color=red>b<sprite=3></color>");
    const TextMesh& mesh = block.Mesh({.size = {200, 50}, .color = {0, 0, 1, 0.5f}});
    ASSERT_EQ(mesh.vertices.size(), 8u);
    EXPECT_EQ(mesh.vertices[0].color, Color32(0, 0, 255, 128));
    // The tag replaces the colour but keeps the block's alpha of 0.5, which is 128 of 255.
    EXPECT_EQ(mesh.vertices[4].color, Color32(255, 0, 0, 128));
    ASSERT_EQ(mesh.icons.size(), 1u);
    EXPECT_EQ(mesh.icons[0].sprite, 3);
    EXPECT_GE(mesh.icons[0].corner.x, mesh.vertices[5].position.x - 1);
}

TEST_F(TextTest, PagesThatNobodyNeedsAreDropped)
{
    TextBlock title = Block("Cat");
    const TextFrame frame{.size = {200, 50}};
    const std::weak_ptr<const GlyphPage> first = title.Mesh(frame).page;

    TextBlock filler;
    // Keeps its place in the characters between calls, so the second page is filled with new
    // glyphs rather than with ones that already have a place. The high scale makes them large,
    // which fills a page sooner.
    auto fillPage = [&, next = u'一']() mutable {
        for (const auto page = typesetter.pages.Current(); typesetter.pages.Current() == page; ++next) {
            filler.SetText(FromUtf16(std::u16string(1, next)));
            filler.Mesh({.size = {300, 300}, .pixelsPerUnit = 8});
        }
    };
    fillPage();
    EXPECT_EQ(title.Mesh(frame).page, first.lock()) << "what is drawn with the page before may stay there";
    fillPage();
    // Asking for the mesh moves the title to the current page and gives up its hold on the first,
    // so this must come before the check that the first is gone.
    EXPECT_EQ(title.Mesh(frame).page, typesetter.pages.Current());
    EXPECT_TRUE(first.expired());
}

}  // namespace
}  // namespace engine
