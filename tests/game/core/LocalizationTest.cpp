/*
 * Follows a text from its file to the screen: TextTable reads entries, LocalizationEngine picks
 * the language and falls back where one is missing, FormatText fills in the parameters, and labels
 * renew themselves when the language changes. Most tests mount their own terms first. The language
 * is shared by them all and is kept in Preferences, from where it is read again.
 */
#include <cstdlib>

#include <boost/algorithm/string/erase.hpp>
#include <boost/algorithm/string/replace.hpp>

#include "engine/assets/Files.h"
#include "engine/device/Preferences.h"
#include "engine/ui/text/Terms.h"
#include "engine/ui/text/Text.h"
#include "game/core/spare/LocalizationComponent.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/core/texts/LocalizationHelper.h"
#include "game/core/texts/TextTable.h"
#include "game/core/time/TimeUtils.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

using namespace LocalizationEngine;
using enum LocalizationLanguage;
using testing::ElementsAre;
using testing::HasSubstr;

// An entry is four lines: key, Russian, English, German. An empty line is a missing translation.
// The map is reset after mounting so that the next look-up finds the new file.
void MountTerms() {
    Files::MountText("texts/test.txt",
                     "Test_Jars\n<b>Банок</b>: {0}\nJars: {0}\nGläser: {0}\n"
                     "Test_Half\nПчела\nBee\n\n"
                     "Test_Blank\n\n\n\n");
    ResetTermMap();
}

// Filling is a single pass: the "{0}" that comes in with parameter 1 is not filled again. Widths
// count letters and not bytes, so "Ёж{0}" gets one blank to reach 6, and the minus sign is not
// among the digits of D3.
TEST(FormatText, FillsGoodPlaceholdersAndLeavesBadOnesVisible) {
    // A placeholder with an unknown index, an unfit format or an absurd width stays as written,
    // which keeps the mistake visible and avoids building a huge text.
    const std::pair<const char*, const char*> cases[] = {
        {"{1} x{0}{0}", "Ёж{0} x77"},
        {"{0:D2}:{0:000} {2:D3} {3:F1} {3:0.00} {1:D2}", "07:007 -004 2.5 2.46 Ёж{0}"},
        {"[{0,3}] [{1,-6}] [{0,4:D2}]", "[  7] [Ёж{0} ] [  07]"},
        {"{{0}} {{{0}}}", "{0} {7}"},
        {"{4} {-1} {} {a} {0:X} {0:} {0 {0}", "{4} {-1} {} {a} {0:X} {0:} {0 7"},
        {"{0,999999999} {0:D999999999} %s%n {", "{0,999999999} {0:D999999999} %s%n {"},
    };
    for (const auto& [text, filled] : cases)
        EXPECT_EQ(FormatText(text, TextParameters(7, "Ёж{0}", -4, 2.46f)), filled);
    // Without parameters nothing is touched, not even doubled braces.
    EXPECT_EQ(FormatText("{0} {{", {}), "{0} {{");
}

TEST(TextTable, ABadFileIsNamedOnceAndShiftsNoOther) {
    TextTable table;
    // The entry of Hen lacks a line, yet Cow must be read with its own translations and not with
    // lines shifted by one.
    table.Add("short.txt", "Hen\nКурица\nHen\nCow\nКорова\nCow\nKuh\n");
    // All three kinds of line end are accepted, and so is a last line without one. A backslash
    // followed by n in the file becomes a real line break.
    table.Add("good.txt", "Pig\r\nСвинья\rA\\npig\nSchwein");
    // Keys ignore case, so this is a second Pig. It is reported and the first one stays.
    table.Add("twice.txt", "PIG\nХряк\nBoar\nEber\n");

    EXPECT_THAT(table.Problems(),
                ElementsAre(HasSubstr("short.txt:1: the key 'Hen' has 2 lines"), HasSubstr("twice.txt:1")));
    ASSERT_TRUE(table.Find("Cow"));
    EXPECT_EQ(table.Find("Cow")->De, "Kuh");
    ASSERT_TRUE(table.Find("pIg"));
    EXPECT_EQ(table.Find("pIg")->En, "A\npig");
    EXPECT_EQ(table.Find("pIg")->De, "Schwein");
}

TEST(Localization, FallsBackToEnglishAndThenToTheKey) {
    MountTerms();
    SetLanguage(de);
    // The key is found in any case. Test_Half has no German and gives its English, Test_Blank has
    // nothing and gives its key, and an unknown key comes back without being filled.
    EXPECT_EQ(GetTerm("test_jars", 3), "Gläser: 3");
    EXPECT_EQ(GetTerm("Test_Half"), "Bee");
    EXPECT_EQ(GetTerm("Test_Blank"), "Test_Blank");
    EXPECT_EQ(GetTerm("Test_Unknown {0}", 3), "Test_Unknown {0}");
    EXPECT_EQ(GetLocalization("Test_Unknown").De, "test_unknown");

    // A text that is not from the table takes the same way: no German, so the English is used and
    // then filled.
    const Localization fromServer{.En = "{0} gifts"};
    EXPECT_EQ(GetTerm(&fromServer, 2), "2 gifts");

    EXPECT_TRUE(HasAllLanguages("Test_Jars"));
    EXPECT_FALSE(HasAllLanguages("Test_Half"));
}

TEST(Localization, ALimitCountsLettersAndNoTags) {
    MountTerms();
    SetLanguage(ru);
    // The bold tag is dropped and three letters are kept, although each takes two bytes. A text
    // exactly as long as the limit is not cut.
    EXPECT_EQ(GetTermWithLimit("Test_Jars", 3), "Бан...");
    EXPECT_EQ(GetTermWithLimit("Test_Half", 5), "Пчела");
}

TEST(Localization, AChangeOfLanguageIsToldOnceAndRemembered) {
    MountTerms();
    Object listener;
    std::vector<std::string> heard;
    // The handler translates while the event is being raised, so the new language must be in force
    // before the listeners are told.
    OnLanguageChanged().Add(&listener, [&] { heard.push_back(Terms::Translate("Test_Half")); });

    // English is the language already: nobody is told and nothing is stored.
    SetLanguage(en);
    EXPECT_FALSE(Preferences::Has("lang"));
    SetLanguage(ru);
    EXPECT_THAT(heard, ElementsAre("Пчела"));

    ResetTermMap();
    EXPECT_EQ(LocalizationHelper::LocalizationCode(), "ru");
}

TEST(Localization, AllLabelsFollowAChangeOfLanguageAtOnce) {
    MountTerms();
    Node* window = Build(R"(<Canvas>
        <Text term="Test_Jars" parameters="3"/>
        <Text name="Mail" active="false"><Add.LocalizationComponent/></Text>
        <Text text="Kept"><Add.LocalizationComponent IgnoreEmptyTerm="true"/></Text>
        <Text text="Cleared"><Add.LocalizationComponent/></Text>
    </Canvas>)");
    const auto shown = [&] {
        std::vector<std::string> texts;
        for (Text* label : window->GetAllBelow<Text>())
            texts.push_back(label->GetText());
        return texts;
    };
    Node* mail = window->Find("Mail");
    // The term is set while the node is inactive and must show as soon as it is active.
    mail->Get<LocalizationComponent>()->SetTerm(Localization{.En = "A gift", .De = "Ein Geschenk"});
    mail->SetActive(true);
    EXPECT_THAT(shown(), ElementsAre("Jars: 3", "A gift", "Kept", ""));

    // No frame is run before the check, so the labels must change within this call. The first one
    // also has to remember its parameter. An empty term clears a label unless IgnoreEmptyTerm is
    // set.
    SetLanguage(de);
    EXPECT_THAT(shown(), ElementsAre("Gläser: 3", "Ein Geschenk", "Kept", ""));
}

TEST(Localization, TheStoredLanguageGoesBeforeTheSystems) {
    struct Case {
        const char *Stored, *System;
        LocalizationLanguage Language;
    };
    // An empty or unknown stored code leaves the choice to the system. There Ukrainian leads to
    // Russian and an unsupported language to English. A stored number is accepted as well, with 2
    // for German.
    for (const Case& c : {Case{"", "uk_UA.UTF-8", ru}, Case{"", "fr_FR", en}, Case{"xx", "de_AT", de},
                          Case{"en", "de_DE", en}, Case{"2", "ru_RU", de}}) {
        SCOPED_TRACE(testing::Message() << c.Stored << " on " << c.System);
        Preferences::SetText("lang", c.Stored);
        setenv("LANGUAGE", c.System, 1);
        EXPECT_EQ(GetLanguage(), c.Language);
    }
}

TEST(Localization, WritesMinutesAndSeconds) {
    // The second argument is the part already done: half of 9010 is 4505 seconds, or 75 minutes
    // and 5 seconds. More than 1 would leave a negative rest, which is shown as zero.
    EXPECT_EQ(LocalizationHelper::TimeToString(9010, 0.5f), "75:05");
    EXPECT_EQ(LocalizationHelper::TimeToString(10, 1.5f), "00:00");
    EXPECT_EQ(LocalizationHelper::GetLocalizedTimeSimple(3700), "01:40");
}

TEST(TimeCaption, ShowsTheLargestUnitsOfATimeRoundedUp) {
    struct Case {
        float Time;
        const char* Caption;
        int MaxDetail = 2;
        bool Prune = false;
    };
    // Seconds are rounded up before they are split, so 59.01 is a full minute. MaxDetail limits
    // the number of units, and Prune drops those that are zero, even if nothing is left. Infinity
    // is capped at just under two billion seconds, which keeps the conversion to whole numbers in
    // range.
    const Case cases[] = {
        {0, "0 s"},
        {-5, "0 s"},
        {0.5f, "1 s"},
        {59.01f, "1 min 0 s"},
        {59.5f, "1 min 0 s"},
        {125, "2 min 5 s"},
        {3599.5f, "1 h 0 min"},
        {86'400, "1 d 0 min"},
        {86'500, "1 d 0 h"},
        {90'061, "1 d 1 h"},
        {3700, "1 h", 1},
        {90'061, "1 d 1 h 1 min 1 s", 4},
        {3600, "1 h", 2, true},
        {0, "", 2, true},
        {125, "", 0},
        {INFINITY, "23148 d", 1},
    };
    TestFarm farm;
    for (const Case& c : cases) {
        const std::string caption = TimeUtils::GetTimeCaption(c.Time, c.MaxDetail, c.Prune);
        // Captions use no-break spaces so that a number and its unit stay on one line.
        const std::string wanted = boost::replace_all_copy(std::string(c.Caption), " ", "\u00A0");
        EXPECT_EQ(boost::erase_all_copy(caption, "<size=100%>"), wanted) << c.Time;
    }

    SetLanguage(ru);
    // The size tag opens after the number, so just the unit is made smaller.
    EXPECT_EQ(TimeUtils::GetTimeCaption(45, 2, false, 75), "45<size=75%>\u00A0с<size=100%>");
}

}  // namespace
}  // namespace tests
