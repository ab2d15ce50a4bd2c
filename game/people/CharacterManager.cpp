#include "game/people/CharacterManager.h"

#include <algorithm>

#include "engine/core/Strings.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Characters.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Levels.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/TimeManager.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/orbs/OrbRegistry.h"
#include "game/interface/orbs/UIWorldAttachable.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/HeroPresentation.h"
#include "game/people/heroes/HeroQueue.h"
#include "game/people/heroes/IHeroTarget.h"
#include "game/people/heroes/window/UIContextMenuHeroes.h"
#include "game/people/jobs/JobPlaces.h"
#include "game/player/PlayerState.h"
#include "game/scripting/LuaExtension.h"

namespace game {
namespace {

/// A hero may ask for a building, and that is counted only once it stands.
constexpr float UnlockDelayAfterNewObject = 0.5f;

/// Whoever waited as the farm was saved is put where he waits today: that place may have been moved a little. Whom a
/// story has left farther away stays there.
void StandWhereOneWaitsToday(SceneCharacterState& state, const cfg::ChibiCharacter& data) {
    constexpr float ALittle = 1;
    if (const Vec3 place = ToVector3(*data.IdlePosition); glm::distance(state.Position, place) < ALittle)
        state.Position = place;
}

/// Leaves room for what the heroes' menu shows at a place of work, and keeps that place clear of the cards.
void BringIntoView(const IHeroTarget& target) {
    constexpr Vec2 Room{550, 400};
    // From far away everything is smaller, but the bubble over the place isn't.
    const float roomForBubble = 320 * std::max(OrbRegistry::DistanceBeyondDefault(), 0.0f);
    const bool hasSpeechBubble =
        target.GetJobType() == JobType::Cityorder || target.GetJobType() == JobType::CleanEvent;
    const Vec2 shift{0, hasSpeechBubble ? 40 : -100};
    if (const auto place = UIWorldAttachable::WorldToScreenPosition(target.OffsetTransform()->Position(), shift))
        FarmCamera::GetObjectInBounds(*place, Room, 1.2f, roomForBubble);
}

void ReportPayment(const IHeroTarget& place, const std::vector<ItemPileState>& cost) {
    const cfg::HeroSpecialization* help = place.AskedHelp();
    for (const ItemPileState& pile : cost) {
        AnalyticsManager::instance->SpendCurrency(pile.ItemName,
                                                  help ? CurrencySource::CityOrder : CurrencySource::FinishClear,
                                                  help ? NameOf(help->Specialization) : "", pile.Count);
    }
}

}  // namespace

CharacterManager::CharacterManager() = default;
CharacterManager::~CharacterManager() = default;

void CharacterManager::Initialize(PlayerState& state) {
    _state = &state.SceneCharactersState;
    _cleanUp = &state.LeaderboardState;
    _presentation = Make<HeroPresentation>(*_state);
    UIManager::instance->AddActivity(Activity::HeroPresentation, this, [this] { return ShowHeroInProgress(); });
    LevelManager::IsHeroArriving = [](const cfg::Hero& hero) { return instance->IsArriving(hero); };

    EventAggregator& hub = *EventAggregator::instance;
    hub.OnSceneLoaded.Add(this, &CharacterManager::Prepare);
    hub.OnPlayerControlReceived.Add(this, &CharacterManager::HandleReload);
    hub.OnHalfSecondTick.Add(this, &CharacterManager::HandleHalfSecondTick);
    hub.OnPileGranted.Add(this, [this](const ItemPileState& pile) {
        if (pile.Type == ItemPileType::Heroes)
            UnlockHero(pile.ItemName);
    });
    hub.OnLevelUp.Add(this, &CharacterManager::TryUnlockHeroes);
    hub.OnObjectFinishMoving.Add(this, &CharacterManager::RedirectHeroes);
    hub.OnNewSceneObjectViewCreated.Add(this, [this] {
        TimeManager::instance->DelayedCall(this, UnlockDelayAfterNewObject, [this] { TryUnlockHeroes(); });
    });
}

// Characters

void CharacterManager::Prepare() {
    _parent = Node::Create("Characters");
    const auto& fromTheStart = DB::StartSettings().StartCharacters;
    for (const cfg::ChibiCharacter& data : DB::instance->GameData.GetChibiCharacters()) {
        const SceneCharacterState* saved = GetCharacterState(data.Id);
        const bool isStarting = std::ranges::any_of(fromTheStart, [&](const auto& one) { return one.Id == data.Id; });
        if (saved ? saved->Active : HasHero(data.Id) || isStarting)
            Spawn(data, HasHero(data.Id) || isStarting);
    }
}

FarmCharacter* CharacterManager::Spawn(const cfg::ChibiCharacter& data, bool activate) {
    Own<SceneCharacterState>& state = _state->Characters[data.Id];
    if (!state) {
        state = Make<SceneCharacterState>();
        state->Id = data.Id;
        state->Position = ToVector3(*data.IdlePosition);
    }
    state->Active |= activate;

    FarmCharacter* character = Find(data.Id);
    if (!character)
        character = CreateCharacter(data, *state);
    if (character)
        character->GetNode()->SetActive(state->Active);
    return character;
}

FarmCharacter* CharacterManager::CreateCharacter(const cfg::ChibiCharacter& data, SceneCharacterState& state) {
    FarmCharacter* character = _parent ? Instantiate<FarmCharacter>(data.PrefabPath, _parent) : nullptr;
    if (!character)
        return nullptr;
    character->GetNode()->SetName(data.Id);
    character->SaveState = &state;
    character->HeroData = DB::instance->GameData.FindHero(data.Id);
    character->SetData(data);
    StandWhereOneWaitsToday(state, data);
    character->PlaceAt(state.Position);
    return _characters.emplace_back(character);
}

FarmCharacter* CharacterManager::Spawn(std::string_view name) {
    for (const cfg::ChibiCharacter& data : DB::instance->GameData.GetChibiCharacters()) {
        if (EqualsIgnoringCase(data.Id, name))
            return Spawn(data, true);
    }
    throw ContentError("There is no character '{}'", name);
}

FarmCharacter* CharacterManager::Spawn(std::string_view name, Vec3 position) {
    FarmCharacter* character = Spawn(name);
    if (character) {
        character->ClearActiveCommandsQueue(true, false);
        character->Teleport(position);
    }
    return character;
}

FarmCharacter* CharacterManager::Find(std::string_view id) const {
    for (FarmCharacter* character : _characters) {
        if (character && EqualsIgnoringCase(character->ChibiData->Id, id))
            return character;
    }
    return nullptr;
}

FarmCharacter* CharacterManager::GetCharacter(std::string_view id) {
    FarmCharacter* character = Find(id);
    return character ? character : Spawn(DB::instance->GameData.GetChibiCharacter(id), true);
}

FarmCharacter* CharacterManager::Get(std::string_view chibiName, bool reset, bool forConversation) {
    FarmCharacter* character = Find(chibiName);
    if (!character)
        return nullptr;
    if (forConversation && std::ranges::count(_charactersInConversations, character, &Ref<FarmCharacter>::Get) == 0)
        _charactersInConversations.emplace_back(character);
    if (reset) {
        character->ClearActiveCommandsQueue(false, false);
        character->PlaceAt(character->SaveState->Position);
    }
    return character;
}

SceneCharacterState* CharacterManager::GetCharacterState(std::string_view id) const {
    const auto found = _state->Characters.find(id);
    return found != _state->Characters.end() ? found->second.Get() : nullptr;
}

bool CharacterManager::CharacterIsAvailable(std::string_view id) const {
    const FarmCharacter* character = Find(id);
    return character && character->SaveState->Active;
}

void CharacterManager::Remove(std::string_view name) {
    if (FarmCharacter* character = Find(name))
        character->Disable();
}

void CharacterManager::ReturnCharacters() {
    for (FarmCharacter* character : std::exchange(_charactersInConversations, {})) {
        if (character)
            character->ReturnToTask(true);
    }
}

// The heroes that the player has

const IdMap<std::string>& CharacterManager::AvailableHeroes() const {
    return _state->AvailableHeroes;
}

std::vector<std::string> CharacterManager::Heroes() const {
    const GameData& data = DB::instance->GameData;
    std::vector<std::string> ids;
    for (const cfg::Hero& hero : data.GetHeros()) {
        if (HasHero(hero.Id))
            ids.push_back(hero.Id);
    }
    std::ranges::stable_sort(ids, {}, [&](const std::string& id) { return data.GetHero(id).Order; });
    return ids;
}

bool CharacterManager::PlayerHasPremiumHero() const {
    return std::ranges::any_of(DB::instance->GameData.GetHeros(),
                               [this](const cfg::Hero& hero) { return hero.IsPremium && HasHero(hero.Id); });
}

bool CharacterManager::CanUnlockByLevel(const cfg::Hero& hero) const {
    return !HasHero(hero.Id) && !hero.IsPremium && LuaExtension::IsTrue(hero.Requirement);
}

bool CharacterManager::IsArriving(const cfg::Hero& hero) const {
    // A level unlocks him before its window opens.
    const SceneCharacterState* state = GetCharacterState(hero.Id);
    return CanUnlockByLevel(hero) || (!hero.IsPremium && HasHero(hero.Id) && state && !state->Shown);
}

void CharacterManager::UnlockHero(std::string_view heroId) {
    UnlockHero(DB::instance->GameData.GetHero(heroId));
}

void CharacterManager::UnlockHero(const cfg::Hero& hero) {
    if (HasHero(hero.Id))
        return;
    _state->AvailableHeroes[hero.Id] = ChibiId(hero);
    if (FarmCharacter* character = Spawn(ChibiId(hero), ToVector3(*DB::HeroesSettings().ArriavalPoint))) {
        character->ToIdleOnSpawn = false;
        _presentation->AddToShowQueue(*character);
        _presentation->TryShowNewHero();
    }
    EventAggregator::instance->HandleNewHeroUnlocked();
}

void CharacterManager::TryUnlockHeroes() {
    for (const cfg::Hero& hero : DB::instance->GameData.GetHeros(Among::Roots)) {
        if (CanUnlockByLevel(hero))
            UnlockHero(hero);
    }
}

void CharacterManager::HandleReload() {
    for (FarmCharacter* character : _characters) {
        if (character && HasHero(character->ChibiData->Id) && !character->SaveState->Shown)
            _presentation->AddToShowQueue(*character);
    }
    _presentation->TryShowNewHero();
}

bool CharacterManager::ShowHeroInProgress() const {
    return _presentation->ShowHeroInProgress();
}

// Their jobs

void CharacterManager::LoadTasks() {
    for (const std::string& id : Heroes()) {
        if (FarmCharacter* hero = GetCharacter(id))
            hero->LoadToTask();
    }
    SetHeroesUpdating(true);
}

void CharacterManager::HandleHalfSecondTick() {
    if (!_updatingHeroes)
        return;
    for (const std::string& id : Heroes()) {
        if (FarmCharacter* hero = Find(id))
            hero->TryFinishTask();
    }
}

/// Whoever is on his way to a building that was moved would run to where it stood.
void CharacterManager::RedirectHeroes() {
    for (FarmCharacter* hero : _characters) {
        const IHeroTarget* place = hero && hero->SaveState->Active ? hero->TryGetCurrentTask() : nullptr;
        if (place && !IsSentTo(*hero, *place))
            hero->ReturnToTask(false);
    }
}

int CharacterManager::HeroTasksQueueMaxSize() {
    return DB::HeroesSettings().TasksQueueMaxSize;
}

bool CharacterManager::IsBeingCleaned(int objectId) const {
    return _cleanUp->CleanObjectsState &&
           std::ranges::any_of(_cleanUp->CleanObjectsState->Objects, [&](const auto& each) {
               return each->Id == objectId && each->CleanTimer && !each->CleanTimer->IsDone();
           });
}

bool CharacterManager::IsFree(std::string_view heroId) const {
    const SceneCharacterState* state = GetCharacterState(heroId);
    return state && HasHero(heroId) && IsFree(*state);
}

bool CharacterManager::IsFree(const SceneCharacterState& state) const {
    return TutorialTasks || !HeroQueue::IsFull(state, HeroTasksQueueMaxSize());
}

std::vector<std::string> CharacterManager::FreeHeroes() const {
    std::vector<std::string> ids = Heroes();
    std::erase_if(ids, [this](const std::string& id) { return !IsFree(id); });
    return ids;
}

const std::string& CharacterManager::RequirementFor(const IHeroTarget& target) {
    const cfg::HeroesSettings& settings = DB::HeroesSettings();
    return target.GetJobType() == JobType::BuildingUpgrade ? settings.BuildingUpgradeUnlockRequirement
                                                           : settings.TasksUnlockRequirement;
}

bool CharacterManager::IsHeroTargetUnlocked(const IHeroTarget& target) {
    return LuaExtension::IsTrue(RequirementFor(target));
}

Ref<UIContextMenuHeroes> CharacterManager::OpenCharacterMenu(Ref<IHeroTarget> target, bool showTooltip) {
    if (!IsHeroTargetUnlocked(*target)) {
        UIHelper::ShowRequiredLevelUI(RequirementStringBuilder::Build(RequirementFor(*target)));
        return nullptr;
    }
    BringIntoView(*target);
    const Ref menu = UIManager::instance->ActivateContextMenu<UIContextMenuHeroes>(PrevWindow::MainScreen);
    if (menu)
        menu->SetContent(target, showTooltip);
    return menu;
}

bool CharacterManager::HasSkillFor(const cfg::Hero& hero, const IHeroTarget& place) {
    const cfg::HeroSpecialization* help = place.AskedHelp();
    return !help || !help->IsSpecial ||
           std::ranges::any_of(hero.Sepcialization,
                               [help](const cfg::HeroSpecialization* learnt) { return learnt == help; });
}

bool CharacterManager::HasTimeFor(const FarmCharacter& hero, const IHeroTarget& place) const {
    return CanWaitInQueue(place.GetJobType()) ? hero.CanTakeTask(TutorialTasks) : hero.HasNoTasks();
}

JobResult CharacterManager::TryBeginJob(FarmCharacter& hero, IHeroTarget& place) {
    const std::vector<ItemPileState> cost = place.Cost();
    if (!HasSkillFor(*hero.HeroData, place))
        return JobResult::HeroLacksSkill;
    if (!InventoryManager::instance->CanTake(cost))
        return JobResult::MissingItems;
    if (!HasTimeFor(hero, place))
        return JobResult::HeroIsBusy;

    InventoryManager::instance->Take(cost);
    if (CanWaitInQueue(place.GetJobType())) {
        hero.AssignTask(place, TutorialTasks, TutorialTasks);
        ReportPayment(place, cost);
    } else if (place.GetJobType() == JobType::BuildingUpgrade) {
        hero.AssignUpgrade(place);
    } else {
        hero.AssignCleanEvent(place);
    }
    return JobResult::Begun;
}

// Their levels

bool CharacterManager::AnyReadyToLevel() {
    return std::ranges::any_of(FreeHeroes(), [this](const std::string& id) {
        const FarmCharacter* hero = GetCharacter(id);
        return hero && hero->IsReadyToLevelUp();
    });
}

HeroLevelResult CharacterManager::TryLevelHero(FarmCharacter& hero) {
    if (!hero.IsReadyToLevelUp())
        return HeroLevelResult::LacksExperience;
    return hero.TryLevelUp() ? HeroLevelResult::Risen : HeroLevelResult::MissingItems;
}

}  // namespace game
