#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Math.h"
#include "game/configuration/Catalogue.h"
#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/interface/overlays/PrevWindow.h"
#include "game/player/state/Records.h"

namespace engine {
class Node;
}

namespace game {

class HeroPresentation;
class IHeroTarget;
class UIContextMenuHeroes;
struct SceneCharactersState;

/// Keeps the heroes and the people of the story, by the ids of their characters; a hero has the id of his. Once made,
/// a character stays, and is only switched off. In a farm that has no scene, there are only their saved states.
class CharacterManager : public BaseManager<CharacterManager> {
public:
    // Switches for lessons

    /// A full queue takes one more task, in front of the others.
    bool TutorialTasks = false;
    /// Each job that a hero begins takes so many seconds, whatever it is and whoever does it.
    std::optional<float> JobSeconds;

    CharacterManager();
    ~CharacterManager() override;
    void Initialize(PlayerState& state) override;

    // Characters. Each is made within the call; none comes back where his template is broken.

    /// In the order of their coming.
    const std::vector<Ref<FarmCharacter>>& Characters() const { return _characters; }
    /// Without `activate`, one who is hidden stays so.
    FarmCharacter* Spawn(const cfg::ChibiCharacter& data, bool activate);
    /// These two ignore the case of the name, and throw for one that the configuration doesn't have.
    FarmCharacter* Spawn(std::string_view name);
    FarmCharacter* Spawn(std::string_view name, Vec3 position);
    /// Makes him if need be.
    FarmCharacter* GetCharacter(std::string_view id);
    /// None for one who isn't made. `reset` stops him and puts him at his saved place; `forConversation` borrows him
    /// until `ReturnCharacters`.
    FarmCharacter* Get(std::string_view chibiName, bool reset = false, bool forConversation = false);
    SceneCharacterState* GetCharacterState(std::string_view id) const;
    bool CharacterIsAvailable(std::string_view id) const;
    /// He vanishes.
    void Remove(std::string_view name);
    /// The borrowed go back to their jobs, provided that `SetHeroesUpdating` is on again.
    void ReturnCharacters();

    // The heroes that the player has

    const IdMap<std::string>& AvailableHeroes() const;
    /// Their ids, in the `Order` of their documents.
    std::vector<std::string> Heroes() const;
    bool HasHero(std::string_view id) const { return AvailableHeroes().contains(id); }
    bool PlayerHasPremiumHero() const;
    bool CanUnlockByLevel(const cfg::Hero& hero) const;
    /// He has earned his place on the farm by level, but the player hasn't met him yet.
    bool IsArriving(const cfg::Hero& hero) const;
    /// He is presented as soon as the screen is free.
    void UnlockHero(const cfg::Hero& hero);
    void UnlockHero(std::string_view heroId);

    HeroPresentation& Presentation() const { return *_presentation; }
    bool ShowHeroInProgress() const;

    // Their jobs

    /// For the loader: all go on with their jobs.
    void LoadTasks();
    /// While it is off, no job ends.
    void SetHeroesUpdating(bool doUpdate) { _updatingHeroes = doUpdate; }
    bool UpdatingHeroes() const { return _updatingHeroes; }
    static int HeroTasksQueueMaxSize();

    /// He can take another timed task.
    bool IsFree(std::string_view heroId) const;
    bool IsFree(const SceneCharacterState& state) const;
    std::vector<std::string> FreeHeroes() const;

    /// The condition on which heroes work at such a place.
    static const std::string& RequirementFor(const IHeroTarget& target);
    static bool IsHeroTargetUnlocked(const IHeroTarget& target);
    /// Gives the menu; or none, and tells the player what it takes.
    Ref<UIContextMenuHeroes> OpenCharacterMenu(Ref<IHeroTarget> target, bool showTooltip,
                                               PrevWindow source = PrevWindow::MainScreen);

    // Their levels

    bool AnyReadyToLevel();
    /// Offers what is missing of the price, and tries again once that is bought.
    void TryLevelHero(FarmCharacter& hero, Callback<> onComplete);

private:
    void Prepare();
    FarmCharacter* Find(std::string_view id) const;
    FarmCharacter* CreateCharacter(const cfg::ChibiCharacter& data, SceneCharacterState& state);
    void TryUnlockHeroes();
    /// Presents those whom the last session left out.
    void HandleReload();
    void HandleHalfSecondTick();

    SceneCharactersState* _state = nullptr;
    Ref<Node> _parent;
    std::vector<Ref<FarmCharacter>> _characters, _charactersInConversations;
    Own<HeroPresentation> _presentation;
    bool _updatingHeroes = false;
};

}  // namespace game
