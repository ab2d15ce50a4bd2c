/*
 * Types into a text field through the simulated keyboard and checks its text, its caret and
 * whether it still has the focus. BuildInput puts the field on a canvas and taps it, and the keys
 * and typed text after that go to whatever has the keyboard. A maximum length of 0 sets no limit.
 */
#include "engine/ui/text/Text.h"
#include "engine/ui/text/TextInput.h"
#include "tests/support/Interface.h"

namespace tests {
namespace {

/// A line from 700 to 900 across the middle of the screen, which has the keyboard.
TextInput* BuildInput(int maxLength, std::string_view text) {
    auto* input = BuildOnCanvas(fmt::format(R"(<TextInput size="200 80" max-length="{}" text="{}">
        <Text name="_label" at="left"><HitArea name="_caret" size="4 40"/></Text></TextInput>)",
                                            maxLength, text))
                      ->GetBelow<TextInput>();
    // Near the right edge and so behind the short texts: the tap also puts the caret at their end,
    // from where the keys of the cases start.
    Tap({895, 450});
    return input;
}

TEST(TextInput, EditsWholeCharactersWithinItsLimit) {
    using enum EditKey;
    struct Case {
        const char* Before;
        std::vector<EditKey> Keys;
        const char *Typed, *After;
    };
    // The limit of 5 counts characters, not bytes: "ab" has room for three of the six typed
    // letters, each two bytes long. A text that is too long from the start is cut to five. Keys at
    // either end of the text do nothing, and Enter gives up the keyboard, so the x is lost.
    const Case cases[] = {
        {"Луг", {Backspace}, "к", "Лук"},
        {"Hüte", {Home, Backspace, Right, Delete}, "ö", "Höte"},
        {"ab", {Right, Delete, Left}, "ДДДДДД", "aДДДb"},
        {"abcdefg", {}, "x", "abcde"},
        {"ab", {Enter}, "x", "ab"},
    };
    for (const Case& c : cases) {
        TextInput* input = BuildInput(5, c.Before);
        for (const EditKey key : c.Keys)
            Keyboard::Press(key);
        Keyboard::Type(c.Typed);
        EXPECT_EQ(input->GetText(), c.After);
    }
}

TEST(TextInput, ShowsTagsAsTypedAndKeepsTheCaretInView) {
    TextInput* input = BuildInput(0, "");
    const std::string typed = "<size=90>Hollowbeck upon the long river";
    Keyboard::Type(typed);
    // The text is plain ASCII, so bytes and characters are the same number, and the tag must be
    // counted like any other text.
    EXPECT_EQ(input->Label().CharacterCount(), std::ssize(typed));
    // At the end the caret, 4 wide, stands just inside the right edge: 900 - 2 = 898. Home brings
    // the text's beginning back to 700.
    for (const auto& [key, x] : {std::pair(EditKey::End, 898), std::pair(EditKey::Home, 700)}) {
        Keyboard::Press(key);
        RunFrames();
        EXPECT_NEAR(PixelsOf(input->GetNode()->FindDeep("_caret")).Center().x, x, 3);
    }
}

TEST(TextInput, GivesUpTheKeyboardWhenThePlayerTurnsAway) {
    const std::function<void(TextInput*)> ways[] = {
        [](TextInput*) {
            Tap({10, 10});
        },
        [](TextInput*) { Keyboard::Press(EditKey::Escape); },
        [](TextInput* input) { input->GetNode()->SetActive(false); },
    };
    for (const auto& turnAway : ways) {
        TextInput* input = BuildInput(0, "a");
        // Makes sure that there was a keyboard to give up.
        EXPECT_TRUE(Keyboard::IsOpen());
        turnAway(input);
        EXPECT_FALSE(input->IsFocused() || Keyboard::IsOpen());
    }
}

}  // namespace
}  // namespace tests
