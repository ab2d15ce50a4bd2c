#include "game/configuration/DB.h"
#include "game/configuration/documents/Heroes.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/FarmCharacterView.h"
#include "game/people/heroes/HeroPresentation.h"
#include "game/people/heroes/HeroQueue.h"
#include "game/people/heroes/IHeroTarget.h"
#include "game/player/state/SceneStates.h"
#include "game/scripting/LuaExtension.h"
#include "tests/support/FarmObjects.h"
#include "tests/support/PatchedContent.h"
#include "tests/support/ShownFarm.h"
#include "tests/support/StandingFarm.h"

namespace tests {
namespace {

using namespace std::chrono_literals;
using Waits = std::vector<float>;

void QueueTask(SceneCharacterState& hero, float seconds, bool inFront = false) {
    HeroTaskState task;
    task.Timer.SetTarget(seconds);
    HeroQueue::Add(hero, task, inFront);
}

Waits WaitsOf(const SceneCharacterState& hero) {
    Waits waits;
    if (hero.CurrentTask)
        waits.push_back(hero.CurrentTask->Timer.Remaining());
    for (const HeroTaskState& task : hero.SubTasks)
        waits.push_back(task.Timer.Remaining());
    return waits;
}

TEST(HeroQueue, EachTaskKeepsItsOwnTimeAlsoAcrossALoad) {
    using Hero = SceneCharacterState;
    struct Case {
        const char* What;
        std::chrono::seconds Closed;
        void (*Then)(Hero&);
        Waits Left;
    };
    const Case cases[] = {
        {"one after the other", 0s, [](Hero&) {}, {40, 70, 100}},
        {"one more in front", 10s, [](Hero& hero) { QueueTask(hero, 20, true); }, {30, 50, 80, 110}},
        {"sped up", 10s, HeroQueue::Advance, {30, 60}},
        {"made to run out", 10s, [](Hero& hero) { HeroQueue::EndCurrentIn(hero, 0); }, {0, 30, 60}},
        {"the next has begun meanwhile", 50s, HeroQueue::Advance, {20, 50}},
        {"the next is done too", 80s, HeroQueue::Advance, {0, 20}},
        {"all are done", 1h, HeroQueue::Advance, {0, 0}},
    };
    for (const Case& c : cases) {
        StandingFarm farm;
        CharacterManager::instance->UnlockHero("Scarlett");
        const auto hero = []() -> Hero& { return *CharacterManager::instance->GetCharacterState("Scarlett"); };
        QueueTask(hero(), 60);
        farm->Time.Advance(20s);
        QueueTask(hero(), 30);
        QueueTask(hero(), 30);

        farm->Time.Advance(c.Closed);
        farm.Reopen();
        c.Then(hero());
        EXPECT_EQ(WaitsOf(hero()), c.Left) << c.What;
    }
}

TEST(Heroes, ComeWithALevelOrAsAReward) {
    StandingFarm farm;
    CharacterManager& characters = *CharacterManager::instance;
    RewardManager::instance->AddReward(RewardObject({{"Juniper", 1, ItemPileType::Heroes}}), CurrencySource::Quest);
    LuaExtension::TryRun("leveluptarget(3)");
    EXPECT_EQ(characters.Heroes(), (std::vector<std::string>{"Scarlett", "Juniper"}));
    EXPECT_TRUE(LuaExtension::IsTrue("hasHero('Scarlett') and not hasHero('Barnaby')"));
    EXPECT_TRUE(characters.IsArriving(DB::instance->GameData.GetHero("Scarlett"))) << "the level's window shows her";
}

FarmCharacter& WelcomeScarlett() {
    CharacterManager& characters = *CharacterManager::instance;
    characters.UnlockHero("Scarlett");
    characters.Presentation().SkipPresentation();
    characters.LoadTasks();
    return *characters.GetCharacter("Scarlett");
}

TEST(Heroes, RiseForExperienceAndGoodsUpToTheLastLevel) {
    ShownFarm farm;
    FarmCharacter& hero = WelcomeScarlett();
    while (!hero.IsAtTopLevel()) {
        const float bonus = hero.GetHeroSpeedUpCoefficient();
        const std::vector<cfg::ItemPile>& price = hero.GetHeroNextLevelRequirement();
        hero.AddNextLevelExperience();
        EXPECT_FALSE(hero.TryLevelUp()) << "without the goods";

        for (const cfg::ItemPile& pile : price)
            InventoryManager::instance->Put(pile);
        hero.AddExperience(-1);
        EXPECT_FALSE(hero.TryLevelUp()) << "one point short";
        hero.AddExperience(1);
        RunFrames(1);
        EXPECT_TRUE(hero.LevelUpOrb);

        ASSERT_TRUE(hero.TryLevelUp());
        EXPECT_EQ(hero.SaveState->Experience, 0);
        EXPECT_EQ(farm.Held()[price[0].Item.Id], 0);
        EXPECT_GT(hero.GetHeroSpeedUpCoefficient(), bonus);
    }
    for (const cfg::ItemPile& pile : hero.GetHeroNextLevelRequirement())
        InventoryManager::instance->Put(pile);
    hero.AddExperience(9999);
    RunFrames(1);
    EXPECT_FALSE(hero.LevelUpOrb);
    EXPECT_FALSE(hero.TryLevelUp());
}

TEST(Heroes, AFullQueueStartsNothingAndAPlaceThatIsGoneHoldsNobody) {
    ShownFarm farm;
    FarmCharacter& hero = WelcomeScarlett();
    std::vector<SceneObjectBase*> crates;
    const auto assign = [&] {
        crates.push_back(&PutOnFarm("Trash_Box"));
        return hero.AssignTask(dynamic_cast<IHeroTarget&>(*crates.back()->View()));
    };
    for (int i = 0; i <= CharacterManager::HeroTasksQueueMaxSize(); ++i)
        ASSERT_TRUE(assign());
    EXPECT_FALSE(assign());
    EXPECT_FALSE(dynamic_cast<BlockerState&>(crates.back()->State()).InWork);

    CharacterManager::instance->Remove("Scarlett");  // as inside a house
    for (SceneObjectBase* crate : crates)
        SceneManager::instance->RemoveObject(*crate);
    RunSeconds(2);
    EXPECT_TRUE(hero.HasNoTasks());
    EXPECT_TRUE(hero.GetNode()->IsActive());
}

TEST(Heroes, GoBackToWorkAfterAnInterruption) {
    struct Case {
        const char* What;
        void (*Interrupt)(CharacterManager&, FarmCharacter&);
    };
    const Case cases[] = {
        {"a conversation that ends with her exit",
         [](CharacterManager& characters, FarmCharacter&) {
             characters.Get("Scarlett", true, true);
             characters.Remove("Scarlett");
             RunSeconds(1);
             characters.ReturnCharacters();
         }},
        {"her presentation",
         [](CharacterManager& characters, FarmCharacter&) {
             LuaExtension::TryRun("showAsNewHero('Scarlett')");
             characters.Presentation().SkipPresentation();
         }},
        {"a new level",
         [](CharacterManager&, FarmCharacter& hero) {
             for (const cfg::ItemPile& pile : hero.GetHeroNextLevelRequirement())
                 InventoryManager::instance->Put(pile);
             hero.AddNextLevelExperience();
             EXPECT_TRUE(hero.TryLevelUp());
         }},
    };
    for (const Case& c : cases) {
        ShownFarm farm;
        FarmCharacter& hero = WelcomeScarlett();
        ASSERT_TRUE(hero.AssignTask(dynamic_cast<IHeroTarget&>(*PutOnFarm("Trash_Tree").View())));
        RunSeconds(30);
        c.Interrupt(*CharacterManager::instance, hero);
        RunSeconds(30);
        EXPECT_TRUE(hero.GetNode()->IsActive()) << c.What;
        EXPECT_EQ(hero.View().GetClip(), "work_chop") << c.What;
    }
}

TEST(Characters, FromTheStartStandOnANewFarm) {
    PatchContent(R"("StartSettings": {"Start": {"StartCharacters": ["Barnaby"]}})");
    ShownFarm farm;
    EXPECT_TRUE(CharacterManager::instance->CharacterIsAvailable("Barnaby"));
}

TEST(Heroes, StandAtTheirSpotAgainAfterARestart) {
    ShownFarm farm;
    FarmCharacter& hero = WelcomeScarlett();
    ASSERT_TRUE(hero.AssignTask(dynamic_cast<IHeroTarget&>(*PutOnFarm("Trash_Tree").View())));
    const Vec3 spot = hero.SaveState->TaskPosition;
    for (int restart = 0; restart < 10; ++restart) {
        hero.LoadToTask();
        EXPECT_LT(glm::distance(hero.GetNode()->Position(), spot), 0.1f);
    }
    RunSeconds(0.5f);
    EXPECT_EQ(hero.View().GetClip(), "work_chop");
}

TEST(Heroes, WaitWhereTheyWaitToday) {
    const Vec3 today{228.5f, 0, 209.2f}, inAScene{227, 0, 196.2f};
    for (const auto& [saved, stands] : {std::pair(Vec3(228.5f, 0, 210), today), std::pair(inAScene, inAScene)}) {
        PlayerState state = ShownFarm::NewGame();
        state.SceneCharactersState.AvailableHeroes["Scarlett"] = "Scarlett";
        auto& scarlett = state.SceneCharactersState.Characters["Scarlett"] = Make<SceneCharacterState>();
        scarlett->Id = "Scarlett";
        scarlett->Position = saved;
        scarlett->Active = true;
        const ShownFarm farm(std::move(state));
        CharacterManager::instance->LoadTasks();
        const Vec3 position = CharacterManager::instance->GetCharacter("Scarlett")->GetNode()->Position();
        EXPECT_LT(glm::distance(position, stands), 0.1f) << "saved at z " << saved.z;
    }
}

}  // namespace
}  // namespace tests
