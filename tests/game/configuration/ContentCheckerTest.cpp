/*
 * Mounts faulty files among the game's content and compares the whole list of lines that
 * ContentChecker::Run returns. Most tests build their files from a table, put them in place with
 * Files::MountText and run the checker once, after the last mount. The matchers take the list as a
 * whole, so a fault that goes unreported fails a test, and so does a second line for the same
 * fault. This is why a row may break one thing only, and why a new problem in the content itself
 * would show up in these tests as well.
 */
#include "game/configuration/ContentChecker.h"
#include "game/configuration/files/DocumentWriter.h"
#include "game/core/Content.h"
#include "tests/support/SampleOverlays.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using namespace game;
using testing::ElementsAre, testing::HasSubstr, testing::UnorderedElementsAre, testing::UnorderedElementsAreArray;

using Lines = std::vector<testing::Matcher<std::string>>;

// Mounts nothing of its own, so it shows whether the content is free of problems before the other
// tests add theirs. On failure the message lists the problems one per line.
TEST(ContentChecker, AcceptsTheGamesContent) {
    const std::vector<std::string> problems = ContentChecker::Run();
    EXPECT_TRUE(problems.empty()) << fmt::format("{}", fmt::join(problems, "\n"));
}

TEST(ContentChecker, GivesOneLineForEachFaultOfADocument) {
    struct Case {
        std::string Type, Document, Problem;
    };
    // Rows of one Type must stand together, since each run of equal types becomes one JSON array.
    // A row's place is also its line in z.json, and an empty Problem means that the row must pass.
    // Some rows lean on others: the second 'Hen' is a duplicate only because of the first, and the
    // Order rows use the alias 'late' from the Aliases row. There 'late and' turns into '1 > 0
    // and', which is the text that the problem quotes.
    const Case cases[] = {
        {"Recipe", R"("Id": "Tea", "Result": "Egg", "Content": [{"Item": "Leaf"}])",
         "Recipe 'Tea'.Content[0].Item: Unable find Item with Id 'Leaf'."},
        {"Recipe", R"("Id": "Air")", "Recipe 'Air'.Result: is missing"},
        {"Recipe", R"("Id": "Hen", "Result": "Egg", "Colour": 1)", "Recipe 'Hen': Recipe has no member 'Colour'"},
        {"Recipe", R"("Id": "Hen", "Result": "Egg")", "Recipe 'Hen'.Id: an earlier one has 'Hen' too"},
        {"Recipe", R"("Result": "Egg")", "Recipe.Id: is missing"},
        {"Recipe", R"("Id": "a", "Result": "Egg", "Name": "No_such")", "Recipe 'a'.Name: there is no text 'No_such'"},
        {"Recipe", R"("Id": "b", "Result": "Egg", "Name": "No_German")",
         "Recipe 'b'.Name: the text 'No_German' is missing in a language"},
        {"Recipes", "", "there is no document type 'Recipes'"},
        {"ProjectSettings", R"("Id": "Second")",
         "ProjectSettings 'Second': there must be only one ProjectSettings document"},
        {"Aliases", R"("Id": "z", "AliasesList": [{"Id": "late", "Lua": "1 > 0"}, {"Id": "odd", "Lua": "1 >"}])",
         "Aliases 'z'.AliasesList[1].Lua: \"1 >\" does not compile"},
        {"Order", R"x("Id": "c", "Condition": "((late or late) and late)")x", ""},
        {"Order", R"("Id": "d", "Condition": "late and")", "Order 'd'.Condition: \"1 > 0 and\" does not compile"},
        {"Order", R"x("Id": "o", "Condition": "active('a(') ~= '' and rank() > 1")x",
         "Order 'o'.Condition: scripts have no function 'rank'"},
        {"Order", R"("Id": "p", "Condition": "late and later")", "Order 'p'.Condition: 'later' is no alias"},
        {"Order", R"x("Id": "q", "Condition": "questCompleted('Brok')")x",
         "Order 'q'.Condition: there is no Quest 'Brok'"},
        {"Order", R"x("Id": "r", "Condition": "level('plaier') > 1")x", "Order 'r'.Condition: 'plaier' has no level"},
        {"Order", R"("Id": "e", "ContentType": 9)", "Order 'e'.ContentType: 9 is none of the known choices"},
        {"Item", R"("Id": "Plum", "Type": "Food")", "Item 'Plum': nothing provides 'Sprites/Items/Food/Plum.png'"},
        {"Item", R"("Id": "Pear", "CustomIcon": "Sprites/Pear.png")", ""},
        {"Sfx", R"("Id": "f", "Path": "audio/none", "RandomVolume": {}, "RandomPan": {}, "RandomPitch": {})",
         "Sfx 'f'.Path: nothing provides 'audio/none'"},
        {"Car", R"("Id": "g", "Prefab": "cars/none")", "Car 'g'.Prefab: nothing provides 'cars/none'"},
        {"ChibiCharacter", R"("Id": "u", "IdlePosition": {}, "MainColor": "12345")",
         "ChibiCharacter 'u'.MainColor: '#12345' is no colour"},
        {"StartMail", R"("Id": "w", "LeaderboardId": "Cleaning")",
         "StartMail 'w'.LeaderboardId: there is no contest 'Cleaning'"},
        {"Level", R"("Id": "zz", "LevelNum": 999, "RequestsOnLevel": 1)", "Level 'zz'.LevelNum: must be "},
        {"SpeedUp", R"("Id": "h", "TimeBound": 7)", "SpeedUp 'h'.PricePeriod: must be above 0"},
        {"TimeCappedOrders", R"("Id": "i", "MinTime": "0:02", "TimeCap": "0:01")",
         "TimeCappedOrders 'i'.MinTime: is more than TimeCap allows"},
        {"TimeData", R"("Id": "n", "Time": "-0:01")", "TimeData 'n'.Time: cannot be negative"},
        {"ItemPile", R"("Item": "Egg", "Count": -1)", "ItemPile '0'.Count: cannot be negative"},
        {"Expansion", R"("Id": 900, "RequiredExpansions": [{"Expansions": [900]}])",
         "Expansion '900'.RequiredExpansions: can never be met"},
        {"NarrativeArc", R"("Id": "j")", "NarrativeArc 'j'.Milestones: needs 1 or more entries"},
        {"NarrativeArc", R"("Id": "k", "Milestones": [{"CurrencyRequirement": 2}, {}])",
         "NarrativeArc 'k'.Milestones: must ascend by CurrencyRequirement"},
        {"FindData", R"("Id": "t", "Type": "Window", "Target": "Sails")", "FindData 't'.Target: 'Sails' leads nowhere"},
        {"Quest", R"("Id": "l", "Goals": [{"Type": "Have", "Parameters": [{"Value": "Egg"}, {"Value": "few"}]}])",
         "Quest 'l'.Goals[0].Parameters[1].Value: 'few' is no whole number"},
        {"Quest",
         R"("Id": "s", "Goals": [{"Type": "Hire", "Parameters": [{"Value": "1"}], "InfoText": "Hint_rating_text"}])",
         "Quest 's'.Goals[0].InfoText: a note cuts "},
        {"Quest",
         R"("Id": "v", "Goals": [{"Type": "GetProductionItems", "Parameters": [{"Value": "Form"}, {"Value": "1"}]}])",
         "Quest 'v'.Goals[0].Parameters[0].Value: 'Form' is no way to produce"},
        {"Quest", R"("Id": "q", "BigIcon": "Speakers/Granny", "BigIconAnim": "hapy")",
         "Quest 'q'.BigIconAnim: 'prefabs/Characters/Speakers/Granny' has no motion 'hapy'"},
        {"Quest", R"("Id": "r", "StartTutorialByComplete": "TutorialSequenceHint")",
         "Quest 'r'.StartTutorialByComplete: there is no lesson 'TutorialSequenceHint'"},
        {"DecorAnimationEffects", R"("Id": "s", "EffectPrefab": "Effects/bird.prefab")",
         "DecorAnimationEffects 's'.EffectPrefab: is none of the effects"},
        {"SceneObject",
         R"("Id": "m", "Type": "Factory", "Prefab": "Field", "Icon": "Field/Field", "Size": {"Width": 1, "Height": 1})",
         "SceneObject 'm'.FactoryData: is missing in a Factory"},
        {"SceneObject",
         R"("Id": "o", "Type": "Preview", "Prefab": "Field", "Size": {"Width": 1, "Height": 2147483647})",
         "SceneObject 'o'.Size: fits on no map"},
        {"SceneObject",
         R"("Id": "p", "Type": "Preview", "Prefab": "Field", "Size": {"Width": 1, "Height": 1}, "Zones": 9)",
         "SceneObject 'p'.Zones: 8 is none of the known choices"},
        {"SceneObject", R"("Id": "q", "Type": "Preview", "Size": {"Width": 1, "Height": 1})",
         "SceneObject 'q'.Prefab: is missing"},
    };
    std::string text = R"({"Collections": {)";
    // These have no row in the table: they come from the other files mounted below, or from what
    // the added Level does to the documents around it.
    Lines expected{"z.links: the link 'Sprites/Pear' leads nowhere: nothing provides 'sprites/none'",
                   "audio/z.xml: no document plays it",
                   // The level that is added raises the top.
                   "configuration/: the game needs a HeroTaskOrder with LevelRequirement 17",
                   HasSubstr("Level 'level_16'.Experience: must be above 0")};
    for (size_t index = 0; index < std::size(cases); ++index) {
        const Case& c = cases[index];
        // Starts a new array when the type changes and closes the one before, except at the first
        // row, where the check of index also keeps cases[index - 1] in range. The bracket goes on
        // the same line as the row, so it doesn't shift the line numbers.
        if (index == 0 || c.Type != cases[index - 1].Type)
            text += fmt::format(R"({}"{}": [)", index == 0 ? "" : "], ", c.Type);
        // Doubled braces are literal ones in fmt, so the row for 'Air' becomes {"Id": "Air"}, with
        // its comma. The line break after each row is what ties index to a line number.
        text += fmt::format("{{{}}},\n", c.Document);
        // The row at index 1 is expected as "configuration/z.json:2: Recipe 'Air'.Result: is
        // missing". Only the start is compared, so a row may leave out the end of a message, as
        // the one for LevelNum does after "must be ".
        if (!c.Problem.empty())
            expected.push_back(testing::StartsWith(fmt::format("configuration/z.json:{}: {}", index + 1, c.Problem)));
    }
    const std::pair<const char*, const char*> scene[] = {
        {"follow Nowhere", "no template has a node 'Nowhere'"},
        {"chibi_anim Granny hapy", "'bodies/people/person' has no motion 'hapy'"},
        {"execute clearRod(3)", "scripts have no function 'clearRod'"},
        {"execute startTutorial('TutorialSequenceHint')", "there is no lesson 'TutorialSequenceHint'"},
    };
    std::string lines;
    for (size_t index = 0; index < std::size(scene); ++index) {
        lines += fmt::format("{}\n", scene[index].first);
        // Unlike the table's problems these are plain strings, so the whole line has to be equal.
        expected.push_back(fmt::format("conversations/z.txt:{}: {}", index + 1, scene[index].second));
    }
    Files::MountText("conversations/z.txt", lines);
    Files::MountText("configuration/z.json", text + "]}}");
    // A text is its key followed by one line for each language. The fourth line is empty here,
    // which gives Recipe 'b' a text that exists but lacks its German.
    Files::MountText("texts/z.txt", "No_German\nДа\nYes\n\n");
    // Item 'Pear' has its icon at this link and is still expected to pass, so the dead link is
    // reported once, for z.links, and not again for each document that uses it.
    Files::MountText("z.links", "Sprites/Pear = Sprites/None");
    // The sound itself is well formed; its only fault is that no document names it.
    Files::MountText("audio/z.xml", "<Sound><Bell notes='C4'/></Sound>");
    EXPECT_THAT(ContentChecker::Run(), UnorderedElementsAreArray(expected));
}

TEST(ContentChecker, FindsWhereTheStoryWouldBeStuck) {
    struct Case {
        std::string Id, Condition, Goal;
        std::vector<std::string> Parameters;
        std::string Problem;
    };
    const std::string never = "UnlockCondition: never holds", beyond = "Goals[0].Parameters: no farm can reach this";
    // The quests 'hen' and 'egg' wait for each other, so neither can open, while 'either' also
    // names 'hen' but passes through its "or true". 'sequel' waits for the arc added below, whose
    // milestones cannot be met. The goal Level may ask for 17 but not 18, whereas a condition that
    // wants the player at level 17 never holds. The remaining rows ask for more than a farm can
    // have, or pass as a counterpart to those that do.
    const Case cases[] = {
        {"epilogue", "arcCompleted('Chapter5')", "Give", {"Planks", "3"}, ""},
        {"hen", "questCompleted('egg')", "Request", {"1"}, never},
        {"egg", "questCompleted('hen')", "Request", {"1"}, never},
        {"either", "questCompleted('hen') or true", "Level", {"farm", "17"}, ""},
        {"sequel", "arcCompleted('Sequel')", "Request", {"1"}, never},
        {"late", "level('player') >= 17", "Request", {"1"}, never},
        {"high", "", "Level", {"farm", "18"}, beyond},
        {"mills", "", "HaveBuilt", {"Windmill", "3", "false"}, beyond},
        {"anything", "", "Start", {"", "5"}, ""},
        {"geese", "", "HaveAnimals", {"Goose", "1"}, beyond},
        {"ground", "", "StartProduction", {"Windmill", "Recipe_Bread", "1"}, beyond},
        {"land", "", "UnlockExpansion", {"", "99"}, beyond},
        {"stranger", "", "UpgradeHero", {"Nobody", "1", "2"}, beyond},
    };
    // The arc, the daily quest and the portrait each bring one line of their own, listed in
    // expected before the loop adds those of the quests. The conditions quote with ' and so need
    // no escaping inside JSON.
    std::string text = R"({"Collections": {
        "NarrativeArc": [{"Id": "Sequel", "Order": 9, "Milestones": [{"CurrencyRequirement": 1}]}],
        "DailyQuest": [{"Id": "early", "Levels": {"Min": 1, "Max": 9}, "Goals": ["daily_10_c_3"],
                        "PerGoalReward": "daily_09", "CompleteReward": "daily_09"}],
        "Portrait": [{"Id": "elder", "Image": "Sprites/Portraits/portrait_01",
                      "UnlockCondition": "level('player') >= 17"}],
        "Quest": [)";
    Lines expected{HasSubstr("'Sequel'.Milestones: need more story points"),
                   HasSubstr("'elder'.UnlockCondition: waits for a level above the top"),
                   HasSubstr("'early'.Goals: no farm of level 1 can reach 'daily_10_c_3'")};
    for (const Case& c : cases) {
        text += fmt::format(R"({{"Id": "{}", "UnlockCondition": "{}", "Goals": [{{"Type": "{}", )", c.Id, c.Condition,
                            c.Goal);
        // The separator closes one parameter and opens the next, so {"farm", "17"} becomes
        // [{"Value": "farm"}, {"Value": "17"}]. Numbers stay strings, and a single parameter gets
        // no separator. The closing brackets end the goal, the list of goals and the quest.
        text +=
            fmt::format(R"("Parameters": [{{"Value": "{}"}}]}}]}},)", fmt::join(c.Parameters, R"("}, {"Value": ")"));
        if (!c.Problem.empty())
            expected.push_back(HasSubstr(fmt::format("Quest '{}'.{}", c.Id, c.Problem)));
    }
    Files::MountText("configuration/z.json", text + "]}}");
    EXPECT_THAT(ContentChecker::Run(), UnorderedElementsAreArray(expected));
}

TEST(ContentChecker, MissesSettingsOnceHoweverManyRulesReadThem) {
    // The DB that Read returns lives until the end of this statement, which is long enough because
    // WriteDocuments hands back a string.
    std::string merged = WriteDocuments(DB::Read()->GameData);
    // Finds the start of the line after the one that opens the array. This relies on the writer
    // putting a document on a line of its own, with the array's closing bracket at the end of the
    // last one.
    const size_t line = merged.find('\n', merged.find("\"CurrencySettings\":[")) + 1;
    // Erases up to the last ']' of that line but not the bracket itself, so the collection stays
    // as an empty array and the JSON stays valid. A search from the front could stop at a bracket
    // inside the document.
    merged.erase(line, merged.rfind(']', merged.find('\n', line)) - line);
    Files::MountText("configuration/GameData.gdjs", merged);
    EXPECT_THAT(ContentChecker::Run(),
                ElementsAre("configuration/: there must be one CurrencySettings document, and there is none"));
}

TEST(ContentChecker, NamesEachBrokenFileAndNothingThatFollowsFromIt) {
    const std::array<std::string, 3> cases[] = {
        {"configuration/start.json", "{\n[", "configuration/start.json:2:1: Expected"},
        {"configuration/z.json", "{\"Collections\": {}},\n\"Item\": []}}",
         "configuration/z.json:2: \"Collections\" has ended"},
        {"texts/z.txt", "Cows\nКоровы\nCows\nK\xFChe\n", "texts/z.txt:4: this is no UTF-8"},
        {"texts/y.txt", "Hens\nКуры\nHens'\nHennen\n", "texts/y.txt:3: needs a curly apostrophe"},
        {"texts/x.txt", "Geese\nГуси: {0}\nGeese: {O}\nGänse: {0}\n",
         "texts/x.txt:1: the key 'Geese' needs the same gaps"},
        {"texts/w.txt", "Ducks\nУтки: {0}\nDucks: {0}\nEnten: {1}\n",
         "texts/w.txt:1: the key 'Ducks' needs the same gaps"},
        {"server/exclusives.json", "[\n{\"id\": 1}\n{\"id\": 2}]", "server/exclusives.json:3: "},
        {"z/class.xml", "<Node>\n<Teapot/></Node>", "z/class.xml:2: <Teapot>"},
        {"z/term.xml", R"(<Text term="No_such"/>)", "z/term.xml:1: <Text> term: there is no text 'No_such'"},
        {"z/sprite.xml", R"(<Sprite picture="none"/>)", "z/sprite.xml:1: <Sprite> picture: nothing provides 'none'"},
        {"z/sparks.xml", R"(<Particles pictures="none"/>)", "z/sparks.xml:1: <Particles> pictures: nothing provides"},
        {"z/bird.xml", R"(<EnvironmentAnimationController _template="none"/>)",
         "z/bird.xml:1: <EnvironmentAnimationController> _template: nothing provides 'none'"},
        // In two pieces, as the names that tests look for are known.
        {"z/name.xml",
         "<Node><Node name='Ha"
         "ed'/></Node>",
         "z/name.xml:1: <Node> name: nothing looks for"},
        {"z/cut.xml", "<Node>", "z/cut.xml:1"},
        {"audio/z.xml", "<Sound><Kazoo/></Sound>", "audio/z.xml:1: <Kazoo>"},
        {"audio/y.xml", "<Sound next='audio/x'><Bell notes='C4'/></Sound>",
         "audio/y.xml:1: <Sound> next: nothing provi"},
        {"clips/z.xml", "<Clip><Track/></Clip>", "clips/z.xml:1: <Track>"},
    };
    Lines expected;
    for (const auto& [path, text, problem] : cases) {
        Files::MountText(path, text);
        expected.push_back(testing::StartsWith(problem));
    }
    EXPECT_THAT(ContentChecker::Run(), UnorderedElementsAreArray(expected));
}

TEST(ContentChecker, NamesSlipsThatWouldShowOnlyLater) {
    struct Slip {
        std::string File, Right, Wrong, Problem;
    };
    // Right is searched for between quotation marks, so a row that must reach past one value
    // leaves out the outermost marks: every": 604800, "offers matches from the opening quote of
    // "every" to the closing one of "offers". In leaderboards.json a span that ends at 6 instead
    // of 7 leaves a hole, which is why the message wants 7 next.
    const Slip slips[] = {
        {"configuration/skills.json", "Knittery", "Bakery", "'Knittery': no WorkerSkill serves it"},
        {"server/exclusives.json", "offer_199", "offer_198", "the server doesn't sell 'offer_198'"},
        {"server/exclusives.json", "offers/crate.webp", "offers/box.webp", "server/public has no 'offers/box.webp'"},
        {"server/exclusives.json", "Offers_crate_title", "Offers_box", "there is no text 'Offers_box'"},
        {"server/exclusives.json", "Nails", "Nials", "there is no Item 'Nials'"},
        {"server/exclusives.json", "Marigold", "Marygold", "there is no Hero 'Marygold'"},
        {"server/exclusives.json", "Bakery_premium", "Bakery_gold", "there is no SceneObject 'Bakery_gold'"},
        {"server/exclusives.json", "Nimble", "Quick", "there is no WorkerPerk 'Quick'"},
        {"server/presets.json", "level('player') >= 4", "level('player') >=", "does not compile"},
        {"server/presets.json", "level('player') >= 10", "rank() >= 10", "scripts have no function 'rank'"},
        {"server/presets.json", "NotificationLocale", "NotificationLocal", "nobody reads 'NotificationLocal'"},
        {"server/exclusives.json", R"(every": 604800, "offers)", R"(every": "604800", "offers)",
         R"("604800" is no value for 'every')"},
        {"server/incomes.json", "Boost", "Gems", "there is no Item 'Gems'"},
        {"server/leaderboards.json", "Gold", "First", "there is no LeaderboardRewards 'First'"},
        {"server/leaderboards.json", R"(to": 7, "rewards)", R"(to": 6, "rewards)", "should go on with 7"},
        {"NetworkSettings.json", "Network_AppId", "AppId", "nobody reads 'AppId'"},
    };
    Lines expected;
    for (const Slip& slip : slips) {
        // Reads the file afresh for each slip. Several slips share a file, so each has to build on
        // the text mounted by the one before; starting from the untouched file would keep only the
        // last slip.
        std::string text = Files::Find(slip.File).value().Read();
        const size_t at = text.find('"' + slip.Right + '"');
        // Without this stop a value that is no longer in the file would give npos, and npos + 1
        // wraps round to 0, so the replacement would overwrite the start of the file.
        ASSERT_NE(at, text.npos) << slip.Right;
        // Skips the opening quote and replaces just as many characters as Right has, so both
        // quotes stay. Only the first match in the file changes.
        Files::MountText(slip.File, text.replace(at + 1, slip.Right.size(), slip.Wrong));
        expected.push_back(HasSubstr(slip.Problem));
    }
    EXPECT_THAT(ContentChecker::Run(), UnorderedElementsAreArray(expected));
}

TEST(ContentChecker, NamesAStartObjectThatStandsOnTheRoad) {
    std::string registry = Files::Find(ScenesRegistry::Path).value().Read();
    // Puts the object in front of those already in the list, hence the comma at its end. The inner
    // search finds the key first, so that the bracket is the one that opens "StartObjects".
    registry.insert(registry.find('[', registry.find("\"StartObjects\"")) + 1,
                    R"({"Id": 1, "SceneObject": "Well", "Position": {"X": 226, "Y": 210}},)");
    Files::MountText(std::string(ScenesRegistry::Path), registry);
    EXPECT_THAT(ContentChecker::Run(), ElementsAre(HasSubstr("start object 1: stands on a locked tile")));
}

TEST(ContentChecker, NamesWhatAFairGameLacks) {
    // 'Ring' has no scene, poster, preview or title, and each lack is a line of its own. The
    // Minigame "All" of 'Holiday' does not count as naming 'Ring', so that is reported too.
    Files::MountText("configuration/z.json", R"({"Collections": {"FairDays": [
        {"Id": "Holiday", "Num": 7, "Reset": false, "Minigame": "All"}], "FairGames": [
        {"Id": "Ring", "Name": "Ring", "Price": {"Item": "Boost"}, "Rewards": [{"Id": 99, "TokenType": "FairToken0"}]}]}})");
    // Replacing this scene with a bare root has two effects: the scene holds no game, and
    // SliceGame is left without a FairGames that leads to it.
    Files::MountText("scenes/SliceScene.xml", "<Node/>");
    EXPECT_THAT(
        ContentChecker::Run(),
        UnorderedElementsAre(
            HasSubstr("nothing provides 'scenes/RingScene'"), HasSubstr("nothing provides 'UI/Fair/Posters/Ring'"),
            HasSubstr("nothing provides 'Sprites/fair_previews/Ring'"), HasSubstr("there is no text 'Fair_Ring_title'"),
            HasSubstr("'Ring'.Name: is the Minigame of no FairDays"), HasSubstr("'Holiday'.Num: must be"),
            "scenes/SliceScene.xml: holds no game below its root",
            HasSubstr("no FairGames has a scene that holds the game SliceGame")));
}

TEST(ContentChecker, SaysOnceThatTheEmojiAreNotInstalled) {
    // Has to come first, as it would also take away the folders mounted next. The content, the
    // font and the sample overlays come back but the emoji pictures do not, and however many
    // documents use them, one line has to be enough.
    Files::UnmountAll();
    Files::MountFolder(HomeFolder() / "content");
    Files::MountFolder(HomeFolder() / "node_modules/@fontsource/nunito/files", "fonts/");
    MountSampleOverlays();
    EXPECT_THAT(ContentChecker::Run(), ElementsAre(HasSubstr("not installed")));
}

}  // namespace
}  // namespace tests
