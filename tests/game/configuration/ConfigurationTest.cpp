#include "engine/assets/Assets.h"
#include "engine/core/Random.h"
#include "game/configuration/DB.h"
#include "game/configuration/Schema.h"
#include "game/configuration/documents/Expansions.h"
#include "game/configuration/documents/Hiring.h"
#include "game/configuration/documents/Lessons.h"
#include "game/configuration/documents/Levels.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/configuration/documents/Tutorials.h"
#include "game/configuration/files/DocumentWriter.h"
#include "game/configuration/files/Durations.h"
#include "game/configuration/files/JsonReader.h"
#include "game/configuration/spare/LocalizedString.h"
#include "tests/support/Documents.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using namespace game;
using testing::ElementsAre, testing::HasSubstr, testing::ThrowsMessage;

template <class T>
std::vector<decltype(T::Id)> IdsOf(ReadOnlyList<T> documents) {
    std::vector<decltype(T::Id)> ids;
    for (const T& document : documents)
        ids.push_back(document.Id);
    return ids;
}

auto Fails(std::string message) {
    return ThrowsMessage<ContentError>(HasSubstr(std::move(message)));
}

TEST(Configuration, ReadsEachKindOfMember) {
    struct Case {
        std::string Type, Member, Json, Value;
    };
    for (const Case& c : std::vector<Case>{
             {"Item", "Name", R"("a\"\n\u00e4\x41\066\q\ud83e\udd5a")", "a\"\näABq🥚"},
             {"Item", "Name", "12", "12"},
             {"Item", "Name", "null", ""},
             {"Item", "SalePrice", R"("-7")", "-7"},
             {"Item", "IsHidden", R"("TRUE")", "True"},
             {"Item", "Type", "3", "Currency"},
             {"Item", "Type", R"("Stack")", "Stack"},
             {"Item", "Type", "99", "99"},
             {"Item", "StackPile", R"({"Item": {"Note": [1, {}], "Id": "x"}, "Count": 2, "Count": 3})",
              "Id: 0, Item: id: x, entity: Item, Count: 3"},
             {"Vector", "X", "-1.5e1", "-15"},
             {"OrderSettings", "SimpleOrderChance", "0.123456789012", "0.123456789012"},
             {"TimeData", "Time", R"("1.02:03:04.5")", "1.02:03:04.5000000"},
             {"SceneObject", "Zones", R"(["City", "Farm"])", "3"},
             {"SceneObject", "MaximumCount", "0", "0"},
             {"SceneObject", "MaximumCount", "null", ""},
             {"SceneObject", "EvolutionObject", R"("x")", "id: x, entity: SceneObject"},
             {"SceneObject", "LevelRequirements", "[null, {}, /* two */ {},]", "2"},
             {"TutorialHint", "Type", R"("BuildHouse")", "BuildHouse"},
             {"HintsTutorial", "Conversations", R"([{"Value": "a"}], "Conversations": [{}])", "1"},
         }) {
        SCOPED_TRACE(c.Member + " " + c.Json);
        const GameData data(FileOf(fmt::format(R"("{}": [{{"Id": "x", "{}": {}}}])", c.Type, c.Member, c.Json)));
        EXPECT_EQ(ValueText(cfg::FindSchema(c.Type)->MemberNamed(c.Member), data.FindDocument(c.Type, "x")), c.Value);
    }
}

TEST(Configuration, ReadsTimes) {
    const std::pair<const char*, std::optional<double>> cases[] = {
        {"5", 5 * 86400}, {"00:30", 1800}, {"1.02:03:04", 93784}, {"-0:0:1.25", -1.25}, {"", {}},
        {"24:00", {}},    {"0:60", {}},    {"1.5", {}},           {"0:0:1.", {}},       {"0:0:0.12345678", {}},
        {"1:2:3:4", {}},  {".1:00", {}},   {"99999999999", {}}};
    for (const auto& [text, seconds] : cases) {
        const auto time = cfg::ParseDuration(text);
        EXPECT_EQ(time ? std::optional(time->count()) : std::nullopt, seconds) << text;
    }
}

TEST(Configuration, SaysWhereAFileIsMalformed) {
    const auto inItem = [](std::string members) { return FileOf("\"Item\": [\n{\"Id\": \"Egg\", " + members + "}]"); };
    const std::pair<std::string, std::string> cases[] = {
        {"", "f:1:1: Expected one of there 'BeginObject' but found 'EndOfStream'(Void)."},
        {R"({"ChangeNumber": 1})", "f:1:19: The file has no \"Collections\"."},
        {FileOf(R"("Item": {})"), "f:1:26: Expected one of there 'BeginArray' but found 'BeginObject'(Void)."},
        {inItem(R"("SalePrice": null)"),
         "f:2:28: Item 'Egg'.SalePrice: A null value is deserialized instead of value of Integer type for required "
         "attribute 'SalePrice' in entity 'Item'."},
        {inItem(R"("Name": "ä", "SalePrice": 1.5)"), "f:2:41: Item 'Egg'.SalePrice: '1.5' is no whole number"},
        {inItem(R"("SalePrice": 2147483648)"), "'2147483648' is no whole number"},
        {inItem(R"("HeroTaskOrderData": {"Reward": [{}, {"Count": []}]})"),
         "Item 'Egg'.HeroTaskOrderData.Reward[1].Count: Expected one of there 'Value' but found 'BeginArray'(Void)."},
        {inItem(R"("StackPile": 5)"), "Expected one of there 'BeginObject' but found 'Value'(Int32)."},
        {inItem(R"("StackPile": {"Item": {}})"), "The reference names no Item."},
        {inItem(R"("StackPile": {"Item": "Hen"})"), "f:2: Item 'Egg'.StackPile.Item: Unable find Item with Id 'Hen'."},
        {inItem(R"("Type": "Fod")"), "'Fod' is none of the known choices."},
        {inItem(R"("Name": egg)"), "'egg' is neither a number nor a text in quotes."},
        {inItem("\"Name\": \"a\nb\""), "f:2:23: Item 'Egg'.Name: An unterminated string literal."},
        {inItem("/*\n*/ /x"), "f:3:4: Item 'Egg': An unknown notation '/x'."},
        {inItem(R"("Other": ?)"), "An unknown notation '?'."},
        {inItem(R"("Other": )" + std::string(200'000, '[')), "but found 'EndOfObject'"},
        {FileOf(R"("Vector": [{"X": 1e39}])"), "'1e39' is no number."},
    };
    for (const auto& [text, message] : cases)
        EXPECT_THAT([&] { GameData(text, "f"); }, Fails(message));
}

TEST(Configuration, SkipsWhatItDoesNotKnow) {
    const GameData data(
        "\xEF\xBB\xBF"
        R"({"Tool": {"a": [null]}, "ChangeNumber": 7, "Collections": {
        "Item": [{"Id": "dropped"}], "item": [{"Id": "stranger"}], // the next list replaces the first
        "Item": [null, {"Id": "Egg", "Colour": {"Id": "white"}}], "Item": null,
    }, "ChangeNumber": 8, and the rest is never read)");
    EXPECT_EQ(data.ChangeNumber(), 7);
    EXPECT_THAT(IdsOf(data.GetItems()), ElementsAre("Egg"));
}

TEST(Configuration, FindsDocumentsWhereverTheyStand) {
    const GameData data(FileOf(R"(
        "VectorPair": [{"Id": "pair", "First": {"Id": "a", "X": 1}, "Second": {"Id": "A10"}}],
        "Vector": [{"Id": "B"}, {"Id": "A2"}, {}],
        "Expansion": [{"Id": 10, "RequiredExpansions": [{"Expansions": [-1, {"Id": " +0 "}]}]}, {"Id": -1}, {}],
        "Level": [{"Id": "b", "LevelNum": 1}, {"Id": "a", "LevelNum": 1}],
        "WorkerGenerator": [{"SettingsByLevels": [{"Id": 4, "Levels": {"Id": "low", "Min": 1, "Max": 5}}]}],
        "CameraSettings": [{}, {}])"));

    EXPECT_THAT(IdsOf(data.GetVectors()), ElementsAre("", "A10", "A2", "B", "a"));
    EXPECT_THAT(IdsOf(data.GetVectors(Among::Roots)), ElementsAre("B", "A2", ""));
    EXPECT_THAT(IdsOf(data.GetExpansions()), ElementsAre(-1, 0, 10));
    EXPECT_EQ(data.FindVector("a"), data.GetVectorPair("pair").First);
    EXPECT_FALSE(data.HasVector("b") || data.HasVector(""));
    EXPECT_THAT(data.GetExpansion(10).RequiredExpansions.at(0).Expansions,
                ElementsAre(data.FindExpansion(-1), data.FindExpansion(0)));
    EXPECT_EQ(&data.FindDocument("Expansion", "10"), data.FindExpansion(10));

    cfg::DataReference<cfg::Vector> reference;
    reference.Id = "a";
    reference.Resolve(data);
    EXPECT_EQ(reference->X, 1);

    EXPECT_EQ(data.GetLevelByLevelNum(1).Id, "b");
    EXPECT_TRUE(data.HasWorkerGenSettingsByLevelWithLevels({.Id = "low", .Min = 1, .Max = 5}));
    EXPECT_FALSE(data.HasWorkerGenSettingsByLevelWithLevels({.Min = 1, .Max = 5}));
    EXPECT_EQ(data.WorkerGenerator().SettingsByLevels.at(0).Id, 4);

    EXPECT_THAT([&] { data.GetExpansion(99); }, Fails("Unable find Expansion with Id '99'."));
    EXPECT_THAT([&] { data.GetLevelByLevelNum(2); }, Fails("Unable find Level with LevelNum '2'."));
    EXPECT_THAT([&] { data.FindDocument("vector", "a"); }, Fails("Unable find Entity with id 'vector'."));
    EXPECT_THAT([&] { data.UiSettings(); }, Fails("Unable to find UiSettings document."));
    EXPECT_THAT([&] { data.CameraSettings(); }, Fails("There is a multiple variants of CameraSettings document."));
    EXPECT_THAT([&] { return data.GetExpansion(0).UnlockSceneObject->Id; }, Fails("Broken SceneObject reference"));
}

TEST(Configuration, ComparesDocumentsByTheirMembers) {
    const std::string recipe = R"("Content": [{"Item": "Egg", "Count": 1}, {"Item": "Milk"}])";
    const std::pair<std::string, bool> cases[] = {
        {recipe, true},
        {recipe + R"(, "Name": "Cake")", false},
        {R"("Content": [{"Item": "Egg", "Count": 1}])", false},
        {R"("Content": [{"Item": "Egg", "Count": 1}, {"Item": "Egg"}])", false},
    };
    for (const auto& [other, isEqual] : cases) {
        const GameData data(
            FileOf(R"("Item": [{"Id": "Egg"}, {"Id": "Milk"}], "Recipe": [{)" + recipe + "}, {" + other + "}]"));
        EXPECT_EQ(data.GetRecipes()[0] == data.GetRecipes()[1], isEqual) << other;
        EXPECT_EQ(GetHashCode(data.GetRecipes()[0]) == GetHashCode(data.GetRecipes()[1]), isEqual) << other;
    }
    EXPECT_EQ(GetHashCode(cfg::Vector{.X = 0.0f}), GetHashCode(cfg::Vector{.X = -0.0f}));
    EXPECT_THAT(ToString(cfg::ShopCatergory{.Id = 2, .Name = "Homes"}), testing::StartsWith("Order: 2, Name: Homes, "));
    EXPECT_THAT(ToString(cfg::ExpansionTutorial{}), "Id: , Start On Level: 0, Bubbles: 0, Conversations: 0");
}

TEST(Configuration, KeepsATextPerLanguage) {
    auto text = cfg::LocalizedString::Create({{"EN-us", "Hen"}, {"notes", "a bird"}, {"de-DE", "Henne"}});
    EXPECT_THAT(std::vector(text.begin(), text.end()),
                ElementsAre(testing::Key("de-DE"), testing::Pair("en-US", "Hen"), testing::Key("ru-RU")));
    for (const auto& [language, value] : {std::pair{"en-us", "Hen"}, {"fr-FR", ""}, {"ru-RU", "Henne"}}) {
        text.SetLanguage(language);
        EXPECT_EQ(text.Value(), value) << language;
    }

    EXPECT_TRUE(text.Remove("de-de"));
    text.SetReadOnly();
    EXPECT_THROW(text.Clear(), std::logic_error);
    EXPECT_TRUE(text == cfg::LocalizedString::Create({{"de-DE", std::nullopt}, {"en-US", "HEN"}}));
}

TEST(Configuration, IsPublishedWholeOrNotAtAll) {
    const auto mount = [](std::string scenes, std::string recipes) {
        Files::UnmountAll();
        if (!scenes.empty())
            Files::MountText("configuration/DB_Scenes.json", scenes);
        Files::MountText("configuration/a.json", FileOf(R"("Item": [{"Id": "Egg"}])"));
        Files::MountText("configuration/more/b.json", FileOf(R"("Item": [{"Id": "Hen"}], "Recipe": )" + recipes));
    };
    mount("{}", R"([{"Result": "Egg"}])");
    DB::Load();
    const DB* loaded = DB::instance;

    const std::array<std::string, 3> cases[] = {
        {"", "[]", "Nothing provides configuration/DB_Scenes.json"},
        {R"({"Scenes": []})", "[]", "DB_Scenes.json:1:12: Expected"},
        {R"({"Scenes": {"farm": {"StartObjects": [{"Id": 3, "SceneObject": "Barn"}]}}})", "[]",
         "start object 3 of 'farm': Unable find SceneObject with Id 'Barn'."},
        {R"({"Scenes": {"farm": {"Expansions": {"wood": {"Id": 2}}}}})", "[]", "Unable find Expansion with Id '2'."},
        {"{}", R"([{"Result": "Milk"}])", "configuration/more/b.json:1: Recipe.Result"},
    };
    for (const auto& [scenes, recipes, message] : cases) {
        mount(scenes, recipes);
        EXPECT_THAT([] { DB::Load(); }, Fails(message));
        ASSERT_EQ(DB::instance, loaded);
    }
    EXPECT_THAT(IdsOf(loaded->GameData.GetItems()), ElementsAre("Egg", "Hen"));

    const TextAsset variant{"variant.gdjs", FileOf(R"("Item": [{"Id": "Goose"}])")};
    DB::Load(&variant);
    EXPECT_THAT(IdsOf(DB::instance->GameData.GetItems()), ElementsAre("Goose"));
}

TEST(Configuration, ReadsBackWhatItMerged) {
    const std::unique_ptr<const DB> content = DB::Read();
    const GameData oddTexts(FileOf(R"("Item": [{"Id": "\"a\\\n\u0001ä"}], "SceneObject": [{"MaximumCount": 0}])"));
    for (const GameData* original : {&content->GameData, &oddTexts}) {
        const GameData merged(WriteDocuments(*original));
        for (const cfg::Schema& schema : cfg::Schemas()) {
            const auto areEqual = [&](auto* a, auto* b) { return AreEqual(schema.Type, *a, *b); };
            EXPECT_TRUE(std::ranges::equal(original->List(schema.Type), merged.List(schema.Type), areEqual))
                << schema.Name;
        }
    }
}

TEST(Configuration, SurvivesAnyDamageToAFile) {
    const std::string whole =
        FileOf(R"(/* all kinds */ "Item": [{"Id": "E\u00e4\x41\ud83e\udd5a", "Type": "Food"}], // end
        "SceneObject": [{"Id": "s", "Zones": ["City"], "IsLevel": true, "EvolutionObject": {"Id": "s"}, "Other": [{}],
        "ConstructionData": {"Time": "1.02:03:04.5"}, "BlockerData": {"WorkerPoints": [null, {"X": -1.5e2}]}}],
        "Expansion": [{"Id": 1, "RequiredExpansions": [{"Expansions": [1]}]}])");
    const auto loads = [](std::string_view text) {
        // The bytes have no closing zero or anything else after them, so that the sanitiser sees a read past the end.
        const std::vector<char> exact(text.begin(), text.end());
        try {
            const GameData data(std::string_view(exact.data(), exact.size()), "f");
            return true;
        } catch (const ContentError& error) {
            EXPECT_THAT(error.what(), testing::ContainsRegex("^f:[1-9]")) << text;
            return false;
        }
    };
    // The last brace is never read.
    for (size_t length = 0; length <= whole.size(); ++length)
        EXPECT_EQ(loads(whole.substr(0, length)), length + 1 >= whole.size()) << length;

    constexpr std::string_view Troublesome = "[]{}\"\\/*:,.-e09 \n\xC2\xFF";
    Random random(1);
    for (int attempt = 0; attempt < 600; ++attempt) {
        std::string damaged = whole;
        damaged.replace(random.Range(0, int(whole.size())), random.Range(0, 3), random.Range(0, 12) / 4,
                        Troublesome[random.Range(0, int(Troublesome.size()))]);
        loads(damaged);
    }
}

TEST(Configuration, KeepsTheOrderOfTheScenesRegistry) {
    Files::MountText("configuration/DB_Scenes.json", R"({"Scenes": {"Farm": {"Note": {}, "Prefab": null,
        "StartObjects": [{"Id": 1, "SceneObject": "Field"}, {"SceneObject": "Field", "Position": {"X": 3, "Y": -4}}],
        "UnlockExpansionsByVersion": {"30": [], "10": ["wood"], "20": []}}}})");
    DB::Load();
    EXPECT_FALSE(DB::instance->Scenes.Scenes.Find("farm"));
    const SceneData& scene = *DB::instance->Scenes.Scenes.Find("Farm");
    EXPECT_THAT(scene.UnlockExpansionsByVersion,
                ElementsAre(testing::Key(30), testing::Pair(10, ElementsAre("wood")), testing::Key(20)));
    EXPECT_EQ(scene.StartObjects.at(1).Position, (Point{3, -4}));
    EXPECT_EQ(scene.StartObjects.at(0).SceneObjectData()->Id, "Field");
}

}  // namespace
}  // namespace tests
