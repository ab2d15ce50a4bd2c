#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "game/configuration/Catalogue.h"
#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/player/state/Records.h"

namespace engine {
class Node;
}

namespace game {

class HeroPresentation;
class IHeroTarget;
class UIContextMenuHeroes;
struct LeaderboardState;
struct SceneCharactersState;

enum class JobResult { Begun, HeroLacksSkill, HeroIsBusy, MissingItems };
enum class HeroLevelResult { Risen, LacksExperience, MissingItems };

/// Keeps the heroes and the people of the story, by the ids of their characters; a hero has the id of his. Once made,
/// a character stays, and is only switched off. In a farm that has no scene, there are only their saved states.
class CharacterManager : public BaseManager<CharacterManager> {
public:
    /// Set by the lesson on houses: a hero whose queue is full takes one more task, in front of the others.
    bool TutorialTasks = false;
    /// Set by lessons: the place whose timed task takes only so many seconds.
    struct TaughtJob {
        int PlaceId = 0;
        float Seconds = 0;
    };
    std::optional<TaughtJob> HurriedJob;

    CharacterManager();
    ~CharacterManager() override;
    void Initialize(PlayerState& state) override;

    // Characters. All of these give null for somebody whose template is broken.

    /// All who have been made, in the order of their coming.
    const std::vector<Ref<FarmCharacter>>& Characters() const { return _characters; }
    /// Makes a character, or shows one again. Without `activate`, one who is hidden stays so.
    FarmCharacter* Spawn(const cfg::ChibiCharacter& data, bool activate);
    /// The same by name, whatever the case of its letters. Throws for a name that the configuration doesn't have.
    FarmCharacter* Spawn(std::string_view name);
    FarmCharacter* Spawn(std::string_view name, Vec3 position);
    /// Gives a character, who is made if need be.
    FarmCharacter* GetCharacter(std::string_view id);
    /// Gives a character who has been made, or null. `reset` stops him and puts him at his saved place;
    /// `forConversation` borrows him until `ReturnCharacters`.
    FarmCharacter* Get(std::string_view chibiName, bool reset = false, bool forConversation = false);
    SceneCharacterState* GetCharacterState(std::string_view id) const;
    /// Has a character vanish from the farm.
    void Remove(std::string_view name);
    /// Sends borrowed characters back to their jobs, provided that `SetHeroesUpdating` is on again.
    void ReturnCharacters();

    // The heroes that the player has

    /// The ids of their characters, by their own ids.
    const IdMap<std::string>& AvailableHeroes() const;
    /// The ids of the heroes, in the `Order` of their documents.
    std::vector<std::string> Heroes() const;
    bool HasHero(std::string_view id) const { return AvailableHeroes().contains(id); }
    bool PlayerHasPremiumHero() const;
    bool CanUnlockByLevel(const cfg::Hero& hero) const;
    /// Whether the hero has earned his place on the farm by level, but has not been presented yet.
    bool IsArriving(const cfg::Hero& hero) const;
    /// Gives the player a hero, who is presented as soon as the screen is free.
    void UnlockHero(const cfg::Hero& hero);
    void UnlockHero(std::string_view heroId);

    HeroPresentation& Presentation() const { return *_presentation; }
    bool ShowHeroInProgress() const;

    // Their jobs

    /// Has all heroes go on with their jobs after loading.
    void LoadTasks();
    /// While this is off, no job ends.
    void SetHeroesUpdating(bool doUpdate) { _updatingHeroes = doUpdate; }
    bool UpdatingHeroes() const { return _updatingHeroes; }
    static int HeroTasksQueueMaxSize();

    /// Whether a thing of the clean-up event is being cleaned. The save knows that before the thing stands on the farm.
    bool IsBeingCleaned(int objectId) const;

    /// Whether the hero can take another timed task.
    bool IsFree(std::string_view heroId) const;
    bool IsFree(const SceneCharacterState& state) const;
    std::vector<std::string> FreeHeroes() const;

    /// The condition on which heroes work at such a place.
    static const std::string& RequirementFor(const IHeroTarget& target);
    static bool IsHeroTargetUnlocked(const IHeroTarget& target);
    /// Opens the menu in which a hero is chosen for a job. Null if the place is still locked: the player is then told
    /// what it takes.
    Ref<UIContextMenuHeroes> OpenCharacterMenu(Ref<IHeroTarget> target, bool showTooltip);

    /// Whether the hero knows how to do the job. Only special help has to be learnt.
    static bool HasSkillFor(const cfg::Hero& hero, const IHeroTarget& place);
    /// Whether the hero can begin the job now, or let it wait in his queue.
    bool HasTimeFor(const FarmCharacter& hero, const IHeroTarget& place) const;
    /// Takes the price of the job, and sends the hero there.
    JobResult TryBeginJob(FarmCharacter& hero, IHeroTarget& place);

    // Their levels

    bool AnyReadyToLevel();
    /// Takes the price of the hero's next level, and raises him to it.
    HeroLevelResult TryLevelHero(FarmCharacter& hero);

    // Only tests call this at present.

    bool CharacterIsAvailable(std::string_view id) const;

private:
    void Prepare();
    FarmCharacter* Find(std::string_view id) const;
    FarmCharacter* CreateCharacter(const cfg::ChibiCharacter& data, SceneCharacterState& state);
    void TryUnlockHeroes();
    /// Presents the heroes who came in the last session, but were not presented any more.
    void HandleReload();
    void HandleHalfSecondTick();
    void RedirectHeroes();

    SceneCharactersState* _state = nullptr;
    const LeaderboardState* _cleanUp = nullptr;
    Ref<Node> _parent;
    std::vector<Ref<FarmCharacter>> _characters, _charactersInConversations;
    Own<HeroPresentation> _presentation;
    bool _updatingHeroes = false;
};

}  // namespace game
