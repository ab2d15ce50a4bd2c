#include "engine/scene/Roster.h"
#include "game/community/cleanup/CleanObjectsController.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Leaderboards.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/workers/FarmWorkerView.h"
#include "tests/support/FarmObjects.h"
#include "tests/support/ShownFarm.h"

namespace tests {
namespace {

TEST(CleanUp, ThingsLieWhereAFingerReachesThemAndInNobodysWay) {
    using enum CleanObjectStatus;
    const ShownFarm farm;
    const Vec3 keeper = Roster<FarmWorkerView>::All().front()->GetNode()->Position();
    const Vec3 hero = CharacterManager::instance->Spawn("Scarlett")->GetNode()->Position();
    const Vec2 beforeTheHero{hero.x - 1, hero.z - 1}, atTheHenhouse{221.5f, 203.2f};
    const Vec2 behindTheBarn{224.5f, 219.5f}, alsoBehindIt{224, 219.5f}, inTheKeeper{keeper.x + 0.3f, keeper.z};
    const Vec2 behindTheNewMill{226.5f, 203.5f}, inTheOpen{227, 197.2f};
    struct Thing {
        const char* What;
        Vec2 Lies;
        CleanObjectStatus Status;
        bool Moves, MovesForTheMill;
    };
    const Thing things[] = {
        {"hidden", behindTheBarn, Interactable, true, false},
        {"hidden, but a hero is there", alsoBehindIt, Cleaning, false, false},
        {"stuck in a worker", inTheKeeper, Interactable, true, false},
        {"its cloud over a hero's face", beforeTheHero, Interactable, true, false},
        {"stuck in a fence", atTheHenhouse, Interactable, true, false},
        {"soon hidden", behindTheNewMill, Interactable, false, true},
        {"in the open", inTheOpen, Interactable, false, false},
    };

    RunSeconds(0.1f);  // the hero comes to stand

    std::vector<cfg::Vector> points;
    CleanObjectsState state;
    for (const Thing& thing : things) {
        CleanObjectState& saved = *state.Objects.emplace_back(Make<CleanObjectState>());
        saved.Id = ++state.LastObjectId;
        saved.Type = "Hedgehog";
        saved.Status = thing.Status;
        saved.X = thing.Lies.x;
        saved.Z = thing.Lies.y;
        points.push_back({.X = saved.X, .Z = saved.Z});
    }
    for (float z : {213.5f, 214.5f, 215.5f, 216.5f, 217.5f})
        points.push_back({.X = 227, .Z = z});
    const auto hasMoved = [&](size_t thing) {
        return Vec2(state.Objects[thing]->X, state.Objects[thing]->Z) != things[thing].Lies;
    };

    cfg::CustomEventCleanSettings week =
        DB::instance->GameData.LeaderboardCleanSettings().SettingsByLeaderBoards.front();
    std::erase_if(week.Objects, [](const auto& entry) { return entry.ObjectType->Id != "Hedgehog"; });
    const Own<CleanObjectsController> event = Make<CleanObjectsController>(points, week);
    event->Init(state, {});
    for (size_t thing = 0; thing < std::size(things); ++thing)
        EXPECT_EQ(hasMoved(thing), things[thing].Moves) << things[thing].What;

    PutOnFarm("Windmill", Point{223, 200});
    RunSeconds(3);
    for (size_t thing = 0; thing < std::size(things); ++thing)
        EXPECT_EQ(hasMoved(thing), things[thing].Moves || things[thing].MovesForTheMill) << things[thing].What;
    event->TearDown();
}

}  // namespace
}  // namespace tests
