/*
 * Measures goals against the present state of the inventory, the farm, the people and the player's
 * level. OnEnable subscribes a goal to the events that can change its figure, and UpdateProgress
 * works out _progress afresh from the managers or the scene, so a repeated recount does no harm.
 * The hero and worker goals also have a mode without a grade, in which events are added up and
 * UpdateProgress must leave _progress alone. GiveGoal is driven by the player's click instead of
 * by events.
 */
#pragma once

#include "game/economy/LevelManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/farm/scene/ObjectCounts.h"
#include "game/farm/scene/ScenesStateWrapper.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/people/CharacterManager.h"
#include "game/people/workers/WorkersManager.h"
#include "game/player/state/WorkerStates.h"
#include "game/production/models/FarmField.h"
#include "game/production/models/FarmPasture.h"
#include "game/story/quests/goals/DeedGoals.h"

/// The goals that take stock of what the player has, however long ago it came. Only GoalBuilder.cpp includes them.
namespace game::goals {

// The elements reach the test just as the list holds them, be they pointers, owners or values.
template <std::ranges::range List>
int CountOf(const List& list, auto test) {
    return static_cast<int>(std::ranges::count_if(list, test));
}

// Listens to the inventory for its one item, where the other goals here that listen use the hub.
struct HaveItemGoal : OutOfGoal {
    using OutOfGoal::OutOfGoal;
    // Member initializers run after the base constructor, so TextAt can already read the saved
    // parameters. The other goals here rely on the same order.
    const std::string _itemId = TextAt(0);

    void OnEnable() override {
        InventoryManager::instance->RegisterCallback(WhileEnabled(), _itemId, [this](int) { ForceGoalCheck(); });
        // Items that were there before the goal was enabled count too, so it checks at once and
        // doesn't wait for the next change.
        ForceGoalCheck();
    }
    void UpdateProgress() override { _progress = InventoryManager::instance->Count(_itemId); }
};

/// To hand over so many of an item. Having them isn't enough.
struct GiveGoal : OutOfGoal {
    using OutOfGoal::OutOfGoal;
    const std::string _itemId = TextAt(0);

    // Stock alone doesn't complete this goal, so there is no event to wait for; Give completes it.
    void OnEnable() override {}
    bool CanBeDoneByHand() const override {
        return !IsCompleted() && InventoryManager::instance->Count(_itemId) >= _required;
    }
    QuestSubPanelPack GetGoalSubPanel() override {
        // With no events to keep it current, the count is read whenever the row is drawn. A
        // finished goal shows the full count, because the items have left the stock: with 7 in
        // stock and 5 required, 2 remain, but the row still shows 5.
        _progress = IsCompleted() ? _required : InventoryManager::instance->Count(_itemId);
        QuestSubPanelPack pack = OutOfGoal::GetGoalSubPanel();
        // The row offers its button for handing over if this callback is set, so it stays empty
        // until there is enough.
        if (CanBeDoneByHand())
            pack.onGiveClick = Callback<>(WhileEnabled(), [this] { Give(); });
        return pack;
    }
    // The stock may have changed since the row was drawn, so the goal completes only if Take
    // succeeds.
    void Give() {
        if (!IsCompleted() && InventoryManager::instance->Take(_itemId, _required))
            CompleteGoal();
    }
};

/// To reach a level. A "farm" level of n is the player's level n - 1. The other kind, "foodtruck", stands still, as
/// there is no food truck yet.
struct LevelCheckGoal : OutOfGoal {
    // The check can use _type although it is declared further down, as members are initialized
    // before the constructor's body runs. Since _type is in lower case, "Farm" in the content
    // passes as well.
    LevelCheckGoal(SavedGoal& saved, size_t countAt, std::string_view counted) : OutOfGoal(saved, countAt, counted) {
        if (_type != "farm" && _type != "foodtruck")
            throw ContentError("There is no level of that kind");
    }
    const std::string _type = ToLower(TextAt(0));

    // The recount waits for the level-up window to close, and doesn't come with the new level
    // itself.
    void OnEnable() override { RecountOn(Hub().OnLevelUpWindowClosed); }
    void UpdateProgress() override { _progress = _type == "farm" ? LevelManager::instance->CurrentLevel() + 1 : 0; }
    /// Counts in the levels that the player knows, one less than the goal's.
    QuestSubPanelPack GetGoalSubPanel() override {
        // For a required 5 the player is shown 4. At the player's level 2, _progress is 3 and the
        // bar stands at (3 - 1) / 4 = 0.5. The lower bound of 1 prevents a division by zero when 1
        // is required, and the clamp lifts the -1 of a "foodtruck" goal to 0.
        const int wanted = std::max(_required - 1, 1);
        return {wanted, std::clamp(static_cast<float>(_progress - 1) / static_cast<float>(wanted), 0.0f, 1.0f)};
    }
};

struct BuyTruckGoal : OutOfGoal {
    using OutOfGoal::OutOfGoal;

    void OnEnable() override { RecountOn(Hub().OnSalesTruckUnlocked); }
    void UpdateProgress() override { _progress = SalesTruckManager::instance->BoughtTrucksCount(); }
    std::optional<FindState> GetTarget() const override {
        return FindState{{.Count = _required}, cfg::FindTarget::BuyTruck};
    }
};

// With an id, the goal is about that one expansion and is met in full or not at all. Without one,
// it counts the unlocked expansions of the current scene.
struct UnlockExpansionGoal : OutOfGoal {
    using OutOfGoal::OutOfGoal;
    const std::string _targetId = TextAt(0);

    void OnEnable() override { RecountOn(Hub().OnExpansionUnlocked); }
    void UpdateProgress() override {
        SceneManager& scene = *SceneManager::instance;
        if (_targetId.empty())
            _progress = std::ssize(scene.Difference().GetExpansions(scene.CurrentScene(), ExpansionStatus::Unlocked));
        else
            _progress = ExpansionsManager::instance->IsUnlocked(_targetId) ? _required : 0;
    }
    std::optional<FindState> GetTarget() const override {
        return FindState{{.Target = _targetId, .Count = _required}, cfg::FindTarget::UnlockExpansion};
    }
};

/// A goal that takes stock of the farm's objects, whenever one comes or changes into another.
struct FarmGoal : OutOfGoal {
    using OutOfGoal::OutOfGoal;

    // A goal that overrides this to hear of more events has to call it as well, or it loses these
    // three.
    void OnEnable() override {
        RecountOn(Hub().OnSceneObjectBuy, Hub().OnFinishEvolve, Hub().OnSceneObjectViewCreated);
    }
};

struct HaveDeviceGoal : FarmGoal {
    using FarmGoal::FarmGoal;
    const std::string _deviceId = TextAt(0);

    void UpdateProgress() override {
        // The site of a town building stands from the start, and is nothing that the player has built.
        const cfg::SceneObject* data = SceneManager::GetDataByName(_deviceId);
        // The checks run from left to right: an id without data gives false before anything is
        // dereferenced. An object whose next stage is an upgrade level is no site.
        const bool isTownSite =
            data && data->SocialConstructionData && data->EvolutionObject && !IsUpgradeLevel(*data->EvolutionObject);
        _progress = ObjectCounts::CountWithEvolve(_deviceId, isTownSite);
    }
    std::optional<FindState> GetTarget() const override {
        return FindState{{.Target = _deviceId, .Count = _required}, cfg::FindTarget::Device};
    }
};

struct HaveAnimalsGoal : FarmGoal {
    using FarmGoal::FarmGoal;
    const std::string _animalId = TextAt(0);

    void OnEnable() override {
        FarmGoal::OnEnable();
        // An animal may join a pasture that already stands, which has an event of its own.
        RecountOn(Hub().OnAddAnimal);
    }
    void UpdateProgress() override {
        // _progress keeps its value between recounts, so it has to start from 0 before the
        // pastures are summed up. Pastures with 3 and 4 of the animal give 7.
        _progress = 0;
        for (const FarmPasture* pasture : SceneManager::instance->GetObjectsByType<FarmPasture>())
            _progress += EqualsIgnoringCase(pasture->AnimalId(), _animalId) ? pasture->AnimalCount() : 0;
    }
};

struct HaveFieldSlotsGoal : FarmGoal {
    using FarmGoal::FarmGoal;

    void OnEnable() override {
        FarmGoal::OnEnable();
        RecountOn(Hub().OnFieldCellUnlock);
    }
    // Sums over the fields, so 4 unlocked cells in one and 6 in another make 10.
    void UpdateProgress() override {
        _progress = 0;
        for (const FarmField* field : SceneManager::instance->GetObjectsByType<FarmField>())
            _progress += field->UnlockedCellsCount();
    }
};

/// To upgrade something. The parameters are its id (empty for any), how many of those, and to which grade.
template <class Base, cfg::FindTarget Finder, const std::string_view& Name>
struct UpgradeGoal : Base {
    using Base::Base;
    // The grade that stands for "no particular grade". The goals below test for it to choose how
    // they count.
    static constexpr int AnyGrade = -1;
    // The base is a template parameter, so its methods are found only through this->.
    const std::string _targetId = this->TextAt(0);
    const int _gradeValue = this->NumberAt(2, fmt::format("{}: Required grade value", Name));

    std::optional<FindState> GetTarget() const override {
        // Count carries the grade here, and not how many are required as in the other goals'
        // targets.
        return FindState{{.Target = _targetId, .Count = _gradeValue}, Finder};
    }
};
// These are variables because a reference template argument has to name an object with static
// storage; a literal can't be passed.
constexpr std::string_view OfBuildings = "BuildingUpgradeGoal", OfAnimals = "AnimalUpgradeGoal",
                           OfHeroes = "HeroUpgradeGoal", OfWorkers = "WorkerUpgradeGoal";

struct BuildingUpgradeGoal : UpgradeGoal<FarmGoal, cfg::FindTarget::UpgradeBuilding, OfBuildings> {
    using UpgradeGoal::UpgradeGoal;

    void UpdateProgress() override {
        _progress = CountOf(SceneManager::instance->SceneObjects(), [this](const SceneObjectBase* object) {
            const cfg::SceneObject& data = object->Data();
            // An object that is no upgrade level counts just for a goal that names no building and
            // asks for grade 1 or less, which includes AnyGrade.
            if (!IsUpgradeLevel(data))
                return _targetId.empty() && _gradeValue <= 1;
            // Buildings are matched by the id of their first grade, so a target keeps matching
            // after upgrades. For grade 3, a building at grade 3 or 4 counts and one at 2 doesn't.
            return Admits(_targetId, GetFirstGrade(data).Id) && CountGrade(data) >= _gradeValue;
        });
    }
};

struct UpgradeAnimalGoal : UpgradeGoal<OutOfGoal, cfg::FindTarget::UpgradeAnimal, OfAnimals> {
    using UpgradeGoal::UpgradeGoal;

    void OnEnable() override { RecountOn(Hub().OnAnimalUpgrade, Hub().OnAddAnimal); }
    void UpdateProgress() override {
        _progress = 0;
        for (const FarmPasture* pasture : SceneManager::instance->GetObjectsByType<FarmPasture>())
            _progress += Admits(_targetId, pasture->AnimalId()) ? CountIn(*pasture) : 0;
    }
    int CountIn(const FarmPasture& pasture) const {
        // Without a grade, what counts is that an animal has been upgraded at all.
        if (_gradeValue == AnyGrade)
            return pasture.UpgradedAnimalsCount();
        // Grade 1 is an animal without upgrades, and the first of those has the index 0.
        int count = 0;
        // Adding 2 turns the upgrade index into a grade: -1, 0 and 1 become 1, 2 and 3. For a
        // required grade of 2, two of those three animals count.
        for (int animal = 0; animal < pasture.AnimalCount(); ++animal)
            count += pasture.GetAnimalUpgrade(animal) + 2 >= _gradeValue;
        return count;
    }
};

/// To bring heroes to a level. Without a hero and a grade, each new level of any hero is a step.
struct UpgradeHeroGoal : UpgradeGoal<OutOfGoal, cfg::FindTarget::UpgradeHero, OfHeroes> {
    using UpgradeGoal::UpgradeGoal;
    // Reads fields of the base, which are initialized before this one.
    const bool _countsLevels = _targetId.empty() && _gradeValue == AnyGrade;

    // A hero without a state has level 0, which is below the least level that UpdateProgress
    // accepts.
    static int LevelOf(std::string_view hero) {
        const SceneCharacterState* state = CharacterManager::instance->GetCharacterState(hero);
        return state ? state->Level : 0;
    }
    void OnEnable() override {
        // Either each event is a step, or each event leads to a recount. A newly unlocked hero
        // matters only to the recount, since it may already have the level.
        _countsLevels ? CountOn(Hub().OnHeroLevelUp) : RecountOn(Hub().OnHeroLevelUp, Hub().OnNewHeroUnlocked);
    }
    void UpdateProgress() override {
        const auto isThere = [this](std::string_view hero) { return LevelOf(hero) >= std::max(_gradeValue, 1); };
        // A named hero gives all or nothing. With only a grade, the heroes who reached it are
        // counted: levels 3, 5 and 7 give 2 for grade 5. With neither, _progress holds the steps
        // so far, and a recount would wipe them out.
        if (!_targetId.empty())
            _progress = isThere(_targetId) ? _required : 0;
        else if (!_countsLevels)
            _progress = CountOf(CharacterManager::instance->Heroes(), isThere);
    }
    QuestSubPanelPack GetGoalSubPanel() override {
        // For a named hero, _progress would jump from 0 to the end, so the bar shows levels
        // instead: level 3 of 4 gives 0.75. Other goals keep the usual panel.
        if (_targetId.empty() || _gradeValue < 1)
            return OutOfGoal::GetGoalSubPanel();
        return {_gradeValue, std::min(static_cast<float>(LevelOf(_targetId)) / static_cast<float>(_gradeValue), 1.0f)};
    }
};

/// To train workers in a skill, which is the goal's target. Without a grade, each training is a step.
struct UpgradeWorkerGoal : UpgradeGoal<OutOfGoal, cfg::FindTarget::UpgradeWorker, OfWorkers> {
    using UpgradeGoal::UpgradeGoal;

    void OnEnable() override {
        if (_gradeValue != AnyGrade)
            return RecountOn(Hub().OnWorkerLevelUp);
        // A training without a skill is matched as an empty id.
        Hub().OnWorkerLevelUp.Add(WhileEnabled(), [this](FarmWorker*, const auto& /*cost*/, WorkerSkillState* skill) {
            if (Admits(_targetId, skill ? skill->SkillId : ""))
                Advance();
        });
    }
    void UpdateProgress() override {
        // The player counts levels from 1.
        const auto isThere = [this](const WorkerSkillState& skill) {
            // Level counts from 0, so a skill at Level 2 is at 3 for the player and reaches grade
            // 3.
            return Admits(_targetId, skill.SkillId) && skill.Level + 1 >= _gradeValue && skill.BaseLevel < _gradeValue;
        };
        if (_gradeValue != AnyGrade) {
            // A worker counts once, however many of the skills match. Without a grade this is
            // skipped, as the steps added by Advance must stay.
            _progress = CountOf(WorkersManager::instance->Workers(), [&](const Own<WorkerState>& worker) {
                return std::ranges::any_of(worker->Skills, isThere);
            });
        }
    }
};

}  // namespace game::goals
