#include <nlohmann/json.hpp>

#include "engine/core/Random.h"
#include "game/configuration/documents/Quests.h"
#include "game/player/save/SaveCipher.h"
#include "game/player/save/SaveFormat.h"
#include "tests/support/FullState.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using namespace game;
using namespace SaveFormat;
using testing::HasSubstr;

TEST(SaveFormat, EveryFieldIsDescribedOrMeantToBeForgotten) {
    std::set<std::string> undescribed;
    FullState(&undescribed);
    EXPECT_THAT(undescribed, testing::UnorderedElementsAre("game::ActivityState::InactiveDaysCounter",
                                                           "game::FarmDeviceSlotState::TempBonusSlots",
                                                           "game::RequestSlot::HasShownRequest",
                                                           "game::SceneObjectState::DefaultRotation"));
}

TEST(SaveFormat, EveryMemberComesBackInBothForms) {
    const PlayerState state = FullState();
    const std::string json = ToJson(state);
    EXPECT_EQ(ToJson(FromJson(json)), json);
    EXPECT_EQ(ToJson(FromBson(ToBson(state))), json);
}

TEST(SaveFormat, IsSpelledAsOtherReadersExpectIt) {
    PlayerState state;
    state.BillingState.LastPurchase = DateTime(std::chrono::milliseconds(86'400'500));
    state.HeroTaskManagerState.UsedPoolItems[cfg::Specialization{}] = {"a"};
    state.SubscriptionsState.Create("Week", {}, std::chrono::hours(25), {});
    state.TutorialState.ActivateSequence("Eggs");
    state.TutorialState.Sequences[0]->CustomData = {{"count", int64_t{2}}, {"share", 2.0}};
    auto& objects = state.ScenesState.ScenesDiff["Farm"].SceneObjects;
    objects[7] = Make<FarmFactoryState>();
    objects[8] = Make<SceneObjectState>();

    const std::string json = ToJson(state);
    for (
        const char* wanted : {
            R"({"Meta":{"TimeStamp":0,"Version":2,"BuildVersion":null,"UserId":null},)",
            R"("7":{"$type":"Quillmoor.Hollowbeck.Models.Player.Buildings.Slot.FarmFactoryState, Quillmoor.Ostrevan",)",
            R"("8":{"Id":)",
            R"("LastPurchase":"1970-01-02T00:00:00.5000000Z")",
            R"("LastCheckDay":"0001-01-01T00:00:00Z")",
            R"("ActivePeriod":"1.01:00:00")",
            R"("UsedPoolItems":{"Repair":["a"]})",
            R"("CustomData":{"count":2,"share":2.0})",
            R"("Trucks":[null,null,null])",
        })
        EXPECT_THAT(json, HasSubstr(wanted));

    // The library knows no dates, so they become the 64-bit numbers that they are.
    std::string bson = ToBson(state);
    for (size_t date; (date = bson.find("\x09Last")) != bson.npos;)
        bson[date] = '\x12';
    EXPECT_EQ(nlohmann::json::from_bson(bson)["BillingState"]["LastPurchase"], 86'400'500);
}

TEST(SaveFormat, ReadsWhatOlderAndOtherWritersWrote) {
    struct Case {
        const char *Written, *Read;
    };
    for (const Case& c : {
             Case{R"({"Meta":{},"Gone":[1]})", R"("LevelManagerState":{"Experience":0,"Level":1,)"},
             Case{R"({"levelmanagerstate":{"level":3,"Level":4}})", R"("Level":4,)"},
             Case{R"({"LevelManagerState":{"Level":-5,"Experience":-1},"InventoryState":null})",
                  R"("Experience":0,"Level":1,)"},
             Case{R"({"AdState":{"LastCheckDay":"2030-06-03T01:00:00+02:00"}})", R"("2030-06-02T23:00:00Z")"},
             Case{R"({"WorkerState":{"Workers":[null]}})", R"("Workers":[])"},
             Case{R"({"Meta":{"BuildVersion":"0.1.0.0"}})", R"("0.1.0.0")"},
             Case{R"({"ScenesState":{"ScenesDiff":{"Farm":{"SceneObjects":{"7":{"$type":"TruckState, Former"}}}}}})",
                  R"("7":{"$type":"TruckState, Quillmoor.Ostrevan","Id":7,)"},
         })
        EXPECT_THAT(ToJson(FromJson(c.Written)), HasSubstr(c.Read)) << c.Written;
}

/// Older saves have a goal's kind and its parameters instead.
TEST(SaveFormat, AGoalIsSavedAsItsClassAndReadInTheOlderFormToo) {
    using enum cfg::ConditionType;
    struct Case {
        cfg::ConditionType Type;
        std::vector<std::string> Parameters;
        const char* Saved;
    };
    for (const Case& c : {
             Case{Get, {"Egg", "5"}, R"(Quests.GetItemGoal, Quillmoor.Ostrevan","_itemId":"Egg","_required":5,)"},
             Case{UnlockExpansion, {"8", "1"}, R"("_targetId":"8","_required":1,)"},
             Case{HaveBuilt, {"Bakery", "1", "true"}, R"("_deviceId":"Bakery","_required":1,"_countInProgress":true,)"},
             Case{UpgradeHero, {"", "1", "-1"}, R"("_targetId":null,"_required":1,"_gradeValue":-1,)"},
             Case{Level, {"farm", "5"}, R"("_type":0,"_required":5,)"},
             Case{CompleteAdWatch, {"board", "1"}, R"("Type":2,"_required":1,)"},
             Case{GetProductionItems, {"Pasture", "3"}, R"("_sourceType":1,"_required":3,)"},
             Case{TaskCompleted, {"2"}, R"(TaskCompletedGoal, Quillmoor.Ostrevan","_required":2,"_completed":)"},
             Case{TaskCompleted, {"2", "Cooking"}, R"("_hasTarget":true,"_specialization":8,"_heroName":null,)"},
             Case{TaskCompleted, {"2", "Scarlett"}, R"("_specialization":0,"_heroName":"Scarlett",)"},
             Case{Have, {"Egg", "ten"}, R"("_itemId":"Egg","_required":"ten",)"},
         }) {
        PlayerState state;
        auto& quest = state.GameQuestsState.DailyQuest = Make<SavedDailyQuest>();
        quest->goals = {{.Type = c.Type, .Parameters = c.Parameters, ._completed = true, ._progress = 7}};
        quest->goals[0].Reward = {.IsTaken = true};
        const std::string json = ToJson(state);
        EXPECT_THAT(json, HasSubstr(c.Saved));
        EXPECT_EQ(FromJson(json).GameQuestsState.DailyQuest->goals[0].Parameters, c.Parameters);
        EXPECT_EQ(ToJson(FromJson(json)), json);

        nlohmann::json older = nlohmann::json::parse(json);
        nlohmann::json& goal = older["GameQuestsState"]["DailyQuest"]["goals"][0];
        goal.erase("$type");
        goal["Type"] = static_cast<int>(c.Type);
        goal["Parameters"] = c.Parameters;
        EXPECT_EQ(ToJson(FromJson(older.dump())), json);
    }
}

TEST(SaveFormat, RefusesWhatIsNoFarmAndSaysWhere) {
    std::string endless = R"({"ScenesState":{"ScenesDiff":{"F":{"SceneObjects":{"1":{"$type":"FarmFactoryState",)"
                          R"("Slot":{"ActiveTaskController":{"Task":)";
    for (int depth = 0; depth < 50'000; ++depth)
        endless += R"({"Children":[)";
    for (int depth = 0; depth < 50'000; ++depth)
        endless += "]}";
    endless += "}}}}}}}}";

    struct Case {
        std::string Written, Fault;
    };
    for (const Case& c : {
             Case{"<html>", "no JSON"},
             Case{"null", "no object"},
             Case{R"({"error":"busy"})", "nothing of a farm"},
             Case{R"({"LevelManagerState":{"Level":4000000000}})", "LevelManagerState.Level is out of range"},
             Case{R"({"ShopState":{"RequestItems":[{"Type":7}]}})", "ShopState.RequestItems[].Type is none of"},
             Case{R"({"SalesTruckState":{"Trucks":[{},{},{},{}]}})", "Trucks is too long"},
             Case{R"({"WorkerState":{"Workers":[{"$type":"AdRequest"}]}})", "class that cannot stand there"},
             Case{R"({"GameQuestsState":{"DailyQuest":{"goals":[{"$type":"DigGoal"}]}}})",
                  "class that cannot stand there"},
             Case{R"({"InventoryState":{"Inventory":{"a\u0000":1}}})", "zero"},
             Case{endless, "nested too deeply"},
         })
        EXPECT_THAT([&] { FromJson(c.Written); }, testing::ThrowsMessage<Damaged>(HasSubstr(c.Fault)));

    EXPECT_THROW(FromJson(R"({"Meta":{"Version":77},"InventoryState":"another layout"})"), TooNew);
    EXPECT_THROW(FromJson(R"({"Meta":{"BuildVersion":"999.0"}})"), TooNew);
}

TEST(SaveFormat, NoFlippedBitOfAFileChangesTheFarmUnnoticed) {
    const SaveCipher cipher = SaveCipher::FromSettings();
    const std::string sound = ToBson(PlayerState());
    const std::string file = cipher.Seal(sound);
    for (size_t index = 0; index < file.size(); ++index) {
        std::string flipped = file;
        flipped[index] ^= static_cast<char>(1 << index % 7);
        try {
            EXPECT_EQ(ToBson(FromBson(cipher.Open(flipped))), sound) << "byte " << index;
        } catch (const Damaged&) {
        }
    }
}

/// Damages a save: changes a byte, cuts out a piece, repeats one elsewhere, or puts in an extreme number.
void Damage(std::string& bytes) {
    const auto below = [](size_t limit) { return Random::Shared().Range(0, static_cast<int>(limit)); };
    constexpr const char* extremes[] = {"9223372036854775807", "-9223372036854775808", "1e308", "-1", "0", "null"};
    const size_t at = below(bytes.size());
    switch (const size_t value = bytes.find("\":", at); below(4)) {
        case 0: bytes[at] = static_cast<char>(below(256)); break;
        case 1: bytes.erase(at, below(40)); break;
        case 2: bytes.insert(at, bytes.substr(below(bytes.size()), below(40))); break;
        default:
            if (value != bytes.npos)
                bytes.replace(value + 2, bytes.find_first_of(",}", value) - value - 2, extremes[below(6)]);
            else
                bytes[at] ^= static_cast<char>(0x80);
    }
}

/// The test runs in four shares with a seed each, so that the long form can run side by side.
class DamagedSaves : public testing::TestWithParam<int> {};
INSTANTIATE_TEST_SUITE_P(Endurance, DamagedSaves, testing::Range(0, 4));

TEST_P(DamagedSaves, AreRefusedOrCanBePlayedAndSavedAgain) {
    Random::Shared().Seed(GetParam());
    const PlayerState full = FullState();
    const std::string sound[] = {ToBson(full), ToJson(full)};
    const int rounds = std::getenv("HOLLOWBECK_LONG_TESTS") ? 25'000 : 100;
    int accepted = 0;
    for (int round = 0; round < rounds; ++round) {
        std::string bytes = sound[round % 2];
        for (int count = 0; count <= round % 3; ++count)
            Damage(bytes);

        std::optional<PlayerState> state;
        try {
            state = (round % 2 ? FromJson : FromBson)(bytes);
        } catch (const Damaged&) {
        } catch (const TooNew&) {
        }
        if (state) {
            ++accepted;
            TimerState& timer = state->ShopState.Timer;
            timer.SetTimeMod(timer.Progress());
            timer.SetPaused(timer.Iterate(timer.Remaining(), 3) > 0);
            state->ActivityState.GetDaysSinceReg();
            ASSERT_NO_THROW(FromBson(ToBson(*state))) << "round " << round;
        }
        Object::DestroyReleased();
    }
    EXPECT_GT(accepted, rounds / 20);
}

}  // namespace
}  // namespace tests
