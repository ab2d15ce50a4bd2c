/*
 * Leads the player to raise one hero from level 1 to level 2. Initialize picks the hero and stores
 * his id; the first part holds him still and points at his orb until the window opens, and the
 * second explains the window and waits for the new level. The second part sets up again what it
 * needs, so it doesn't depend on the first having run in the same session.
 */
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Heroes.h"
#include "game/guidance/lessons/Steps/Gifts.h"
#include "game/guidance/lessons/people/HeroSteps.h"
#include "game/interface/UIManager.h"
#include "game/interface/pointing/HighlightController.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/window/UIWindowHeroLevelUp.h"
#include "game/people/orbs/HeroOrbs.h"

namespace game {

/// A hero who has the experience for it rises a level.
class TutorialSequenceHeroLevelUp : public AbstractTutorialSequence {
    // The numbers run 0, 1, 2 and then jump to 4, so 3 is not used here.
    enum Bubble { OnOrb, OnButton, Afterwards, OnLevels = 4 };
    static constexpr std::string_view HeroIdToUse = "Hero";

    void Initialize() override {
        UseSettings(DB::instance->GameData.HeroLevelUpSequence());
        CharacterManager& characters = *CharacterManager::instance;
        const std::optional<std::string> chosen = GetText(HeroIdToUse);
        // The loop goes on after a candidate is found, because any hero above level 1 ends the
        // lesson. With a ready hero at level 1 and a later one at level 2, it still finishes.
        for (const std::string& id : characters.Heroes()) {
            FarmCharacter* hero = characters.GetCharacter(id);
            if (hero && hero->HeroLevel() > 1)
                return Finish();
            // Without a stored id the first ready hero is taken; with one, only that hero will do.
            if (hero && !_character && (!chosen || id == *chosen) && HasOrb(*hero))
                _character = hero;
        }
        if (!_character)
            return Postpone();
        // Stored so that a later start picks the same hero instead of another who has become
        // ready.
        SetData(HeroIdToUse, _character->HeroData->Id);
        UIManager::instance->SetOrbsVisibleByType("UIOrbBlockerTimer", false);
        // Registered right after the orbs are hidden, so that they come back however the lesson
        // stops.
        OnStop([] { UIManager::instance->SetOrbsVisibleByType("UIOrbBlockerTimer", true); });
    }

    void CreateSequence() override {
        Part("OpenLevelUpWindow")
            .When([] { return !HasBlockingActivities(); }, [this] { HoldHero(); })
            .LookAt([this] { return _character; })
            .Do(ZoomToDefault)
            .Until(IsCameraStable)
            .When([this] { return _character->LevelUpOrb; },
                  [this] {
                      // The hand points at the orb, but a tap on the hero himself is accepted too.
                      PointAtMarker(*this, *_character->LevelUpOrb, OnOrb);
                      AddClickTargets({_character});
                  })
            .When(Window, [this] { StopPointing(); });
        Part("HeroLevelUp")
            .Do([this] { OpenWindow(); })
            .When(Window, [this] { KeepOpen(Window()); })
            .Explain([] { return Window()->GetNode()->GetBelow<HighlightObject>(); }, OnLevels)
            .Tap([] { return Window()->UpgradeButton(); }, OnButton, [this] { return _character->HeroLevel() > 1; })
            .Explain({}, Afterwards)
            .Do([] { SendEvent("Tutorial_HeroLevelUpComplete", TutorialType::Extra); });
    }

    // Experience alone isn't enough: a hero with a task is not offered.
    static bool HasOrb(const FarmCharacter& hero) { return hero.IsReadyToLevelUp() && hero.HasNoTasks(); }
    static Ref<UIWindowHeroLevelUp> Window() { return UIManager::instance->GetTop<UIWindowHeroLevelUp>(); }

    void HoldHero() {
        // Until now the farm was the player's, who may have sent the hero off or raised him.
        if (!HasOrb(*_character))
            return Postpone();
        // Covers the price of the next level, so that the upgrade cannot fail for want of goods.
        TreatTo(_character->GetHeroNextLevelRequirement());
        _character->Pause();
        // Pairs with `Pause` above. The callback has its own `Ref` and tests it, as the hero may
        // be gone when the lesson stops.
        OnStop([hero = _character] {
            if (hero)
                hero->Resume();
        });
        DefaultLocks();
    }

    /// Does again what `HoldHero` and the player's tap did: after a restart, the lesson may go on with this part.
    void OpenWindow() {
        TreatTo(_character->GetHeroNextLevelRequirement());
        DefaultLocks();
        // In an unbroken run the player's tap has opened the window already, and a second one
        // isn't wanted.
        if (!Window())
            _character->OpenHeroLevelUpWindow();
    }

    Ref<FarmCharacter> _character;
};
LESSON(TutorialSequenceHeroLevelUp)

}  // namespace game
