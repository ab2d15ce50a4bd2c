/*
 * Follows text from its bytes to the screen: markup to characters, characters to lines that fit a
 * box, and lastly the Text component with its terms and fonts. The layout tests use a typeface
 * without a font, whose characters are all equally wide, so their numbers can be worked out by
 * hand. Heights grow upwards, so a lower line has the smaller y. The component needs RunFrames
 * after a change before its frame can be measured.
 */
#include "engine/scene/Template.h"
#include "engine/ui/text/Font.h"
#include "engine/ui/text/Terms.h"
#include "engine/ui/text/Text.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// 40 is the size that holds where no tag sets another.
std::vector<Character> Read(std::string_view text, Tags tags = Tags::Read) {
    std::vector<Character> characters;
    ReadMarkup(text, tags, 40, characters);
    return characters;
}

Text& BuildText(const std::string& attributes) {
    Node* canvas = Build("<Canvas><Text " + attributes + "/></Canvas>");
    RunFrames();
    return *canvas->GetBelow<Text>();
}

TEST(Markup, KeepsAsTextWhatIsNoTagAndSurvivesBrokenBytes) {
    struct Case {
        std::string_view Text;
        std::u32string_view Shown;
        Tags Markup = Tags::Read;
    };
    // A closing tag with nothing to close is dropped, but a tag with a value that makes no sense
    // stays as text. A letter and its combining mark become one character. Broken bytes give one
    // U+FFFD for each sequence, as the last case shows: a "<" in two bytes, half a surrogate pair,
    // a code beyond the last one and a byte that starts nothing make four.
    for (const Case& c : {
             Case{"<color=#FF0000>Я</color></size><b>ß", U"Яß"},
             Case{"<size=50%>a", U"<size=50%>a", Tags::Show},
             Case{"1 < 2 <3 <i>", U"1 < 2 <3 <i>"},
             Case{"<size=-4><size=nan><size=%><color=#12><size=9", U"<size=-4><size=nan><size=%><color=#12><size=9"},
             Case{"и\xCC\x86", U"й"},
             Case{"a\x80z\xD0", U"a\uFFFDz\uFFFD"},
             Case{"\xE2\x82z", U"\uFFFDz"},
             Case{"\xC0\xBC\xED\xA0\x80\xF7\xBF\xBF\xBF\xFF", U"\uFFFD\uFFFD\uFFFD\uFFFD"},
         }) {
        std::u32string shown;
        for (const Character& character : Read(c.Text, c.Markup))
            shown += character.Code;
        EXPECT_EQ(shown, c.Shown) << c.Text;
    }
}

TEST(Markup, TagsNestAndMayStayOpen) {
    struct Case {
        std::string_view Before;
        float Size;
        std::optional<Color> Ink;
    };
    // Percentages are of the 40 given to the reader, not of the tag around: 150% inside 50% is 60,
    // not 30. Sizes end at 1000. A closing tag brings back what held before, which may be no
    // colour at all.
    for (const Case& c : {
             Case{"<size=25>", 25},
             Case{"<size=50%>a<size=150%>", 60},
             Case{"<size=10><size=20></size>", 10},
             Case{"<size=1e30>", 1000},
             Case{"<color=#ef4307>", 40, Color::FromHex(0xEF4307)},
             Case{"<color=#00FF0000><color=#FF0000></color>", 40, Color::FromHex(0x00FF00, 0)},
             Case{"<color=#FF0000>4</color>", 40},
         }) {
        // The added x takes on whatever is in force after the tags.
        const Character last = Read(std::string(c.Before) + "x").back();
        EXPECT_EQ(last.Size, c.Size) << c.Before;
        EXPECT_EQ(last.Ink, c.Ink) << c.Before;
    }
}

TEST(TextLayout, WrapsThenShrinksAndNeverCuts) {
    // Without a font each character is 0.55 of the size wide: here 11, in lines that are 24 high.
    const Typeface even({});
    struct Case {
        std::string_view Text;
        Vec2 Box;
        int Lines;
        float Scale;
        bool Wraps = true;
    };
    // "hay bale" is 88 wide, so 80 is too narrow: it wraps where two lines fit and otherwise
    // shrinks, as 0.92 still takes 80.96 but 0.88 only 77.44. Blanks at the end do not count. A
    // dash stays with the word before it, and a no-break space holds its words together. Below 0.8
    // nothing shrinks: "12345678" is then broken inside the word if the height allows a second
    // line, and sticks out if not.
    for (const Case& c : {
             Case{"hay bale  ", {88, 10}, 1, 1},
             Case{"hay bale", {80, 48}, 2, 1},
             Case{"hay-bale", {80, 48}, 2, 1},
             Case{"hay bale", {80, 24}, 1, 0.88f},
             Case{"hay bale", {80, 48}, 1, 0.88f, false},
             Case{"hay\u00A0bale", {80, 48}, 1, 0.88f},
             Case{"hay \u2014 bale", {50, 90}, 2, 0.88f},
             Case{"hay bale", {50, 41}, 2, 0.92f},
             Case{"12345678", {60, 24}, 1, 0.8f},
             Case{"12345678", {40, 90}, 2, 0.8f},
             Case{"hay bale hay bale hay bale", {75, 36}, 3, 0.8f},
             Case{"a\n\nb\n", {99, 99}, 4, 1},
             Case{"hay bale", {0, 0}, 1, 1},
             Case{"", {50, 50}, 1, 1},
         }) {
        SCOPED_TRACE(testing::Message() << c.Text << " in " << c.Box.x << " by " << c.Box.y);
        TextLayout layout;
        // The typeface is handed over as a pointer and has to outlive the layout.
        layout.SetText(c.Text, {.Regular = &even, .Size = 20, .Wraps = c.Wraps});
        layout.Arrange(c.Box);
        EXPECT_EQ(layout.LineCount(), c.Lines);
        EXPECT_NEAR(layout.Scale(), c.Scale, 0.001f);
        for (const TextLayout::Letter& letter : layout.Letters())
            EXPECT_NEAR(letter.Size, 20 * c.Scale, 0.01f);
    }
}

TEST(TextLayout, NoWordIsLeftAloneBelowTheOthers) {
    struct Case {
        std::string_view Text;
        float Alignment;
        bool HensStandBelow;
    };
    const Typeface even({});
    // 140 holds 12 characters, so "hay for hens" would just fit and leave "too" alone; "hens" goes
    // down to join it. With "to eat" two words stand below, which is enough on the left, but
    // centred lines are evened out. A break in the text itself is kept as it is.
    for (const Case& c : {Case{"hay for hens too", 0, true}, Case{"hay for hens too", 0.5f, true},
                          Case{"hay for hens to eat", 0, false}, Case{"hay for hens to eat", 0.5f, true},
                          Case{"hay for hens\ntoo", 0, false}}) {
        SCOPED_TRACE(testing::Message() << c.Text << " at " << c.Alignment);
        TextLayout layout;
        layout.SetText(c.Text, {.Regular = &even, .Size = 20, .Alignment = {c.Alignment, 0.5f}});
        layout.Arrange({140, 48});
        EXPECT_EQ(layout.LineCount(), 2);
        // Character 8 is the h of "hens" and 0 the beginning of the first line.
        EXPECT_EQ(layout.Caret(8).Max.y < layout.Caret(0).Min.y, c.HensStandBelow);
    }
}

TEST(TextLayout, TheCaretFollowsLinesAndAlignment) {
    const Typeface even({});
    struct Case {
        Vec2 Alignment;
        int Index;
        Vec2 Middle;
    };
    // In a width of 60 the text makes two lines of 24. At the top their middles are at 88 and 64,
    // at the bottom at 36 and 12. Places outside the text count as its nearest end: 99 is behind
    // "bale", which is 44 wide and centred from 8 to 52, at a height of 50 - 12 = 38.
    for (const Case& c : {Case{{0, 1}, -5, {0, 88}}, Case{{0, 1}, 4, {0, 64}}, Case{{1, 0}, 3, {60, 36}},
                          Case{{0.5f, 0.5f}, 99, {52, 38}}}) {
        TextLayout layout;
        layout.SetText("hay bale", {.Regular = &even, .Size = 20, .Alignment = c.Alignment});
        layout.Arrange({60, 100});
        EXPECT_LT(glm::distance(layout.Caret(c.Index).Center(), c.Middle), 0.01f) << c.Index;
    }
}

TEST(Typeface, KernsAndFindsEachScriptInItsFile) {
    const Typeface& typeface = *TextStyle::Named("body")->Regular;
    EXPECT_LT(typeface.Kerning('A', 'V'), -0.01f);
    EXPECT_LT(typeface.Kerning(U'Г', U'д'), -0.01f);
    // What is drawn for a character that the fonts lack. A letter that looks the same was not
    // found in any of them.
    const DistanceField& unknown = typeface.GlyphOf(U'猫').Field();
    for (const char32_t letter : {U'ß', U'Ж', U'Ł'})
        EXPECT_NE(typeface.GlyphOf(letter).Field().Values, unknown.Values);
}

TEST(Text, FollowsTheLanguageWithItsSize) {
    const Object game;
    std::string word = "Level ";
    // The table reads the word by reference, so changing it below stands for a change of language.
    // Giving back the key itself means that there is no text for it.
    Terms::SetTable(&game, [&](std::string_view key, auto parameters) {
        return key == "level" ? word + parameters[0] : std::string(key);
    });
    Text& text = BuildText(R"(term="level" parameters="18")");
    const float width = text.Frame().Width();
    EXPECT_EQ(text.GetText(), "Level 18");

    word = "<b>Уровень</b> ";
    Terms::HandleChanged();
    RunFrames();
    // Seven letters, a blank and two digits: the tags are not counted.
    EXPECT_EQ(text.CharacterCount(), 10);
    EXPECT_GT(text.Frame().Width(), width);
    // The frame must have grown with the longer word. Otherwise the text would have wrapped or
    // shrunk to fit the old width.
    EXPECT_EQ(text.Arranged().LineCount(), 1);
    EXPECT_EQ(text.Arranged().Scale(), 1);

    // Text set from code replaces the term, so the next change of language must leave it alone.
    text.SetText("Rosie");
    Terms::HandleChanged();
    EXPECT_EQ(text.GetText(), "Rosie");

    CaughtLog log;
    EXPECT_EQ(BuildText(R"(term="levle")").GetText(), "levle");
    EXPECT_THAT(log.Lines, ElementsAre(HasSubstr(".xml:1: <Text> term: there is no text for 'levle'")));
}

TEST(Text, StillTakesItsRoomWithABrokenFont) {
    Files::MountText("fonts/broken.woff2", "wOF2 and then nothing");
    // Takes the place of the game's styles. The text names no style and gets "body", here with a
    // size of 20.
    Files::MountText("theme/styles.xml", R"(<Styles><Typeface name="a" files="fonts/broken, fonts/missing"/>
                                                  <Style name="body" typeface="a" size="20"/></Styles>)");
    CaughtLog log;
    Text& text = BuildText(R"(text="Hello")");
    EXPECT_THAT(log.Lines, ElementsAre(HasSubstr("fonts/broken"), HasSubstr("fonts/missing")));
    // Five characters of 0.55 * 20 = 11 each.
    EXPECT_NEAR(text.Frame().Width(), 55, 0.01f);
    // There is nothing to draw, but the letter is still there with a glyph that can be asked for.
    EXPECT_TRUE(text.Arranged().Letters()[0].Look->Field().Values.empty());
}

}  // namespace
}  // namespace tests
