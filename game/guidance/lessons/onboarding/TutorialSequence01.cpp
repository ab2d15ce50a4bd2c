/*
 * Welcomes the player with a conversation and then has him gather the first eggs from the pasture.
 * Initialize picks the pasture and drops the collecting part if nothing is missing. CreateSequence
 * lays out the steps, which read `_henhouse` and the open window whenever they run. MissingEggs
 * ties the lesson together: it decides whether the collecting part is needed, how many products
 * PrepareFarm makes ready, and when the sweeping ends.
 */
#include <algorithm>

#include "engine/ui/paint/Image.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Levels.h"
#include "game/configuration/documents/Tutorials.h"
#include "game/economy/InventoryManager.h"
#include "game/farm/SceneManager.h"
#include "game/guidance/lessons/Steps/Factory.h"
#include "game/guidance/lessons/Steps/Gifts.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/UIMultiIcon.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/people/workers/WorkersManager.h"
#include "game/production/ProductionManager.h"
#include "game/production/factory/FactoryView.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/models/FarmPasture.h"
#include "game/production/pasture/FarmAnimalView.h"
#include "game/production/pasture/PastureView.h"
#include "game/production/pasture/UIOrbAnimal.h"
#include "game/production/pasture/UIWindowPasture.h"
#include "game/production/units/UIDropCollector.h"
#include "game/tutorial/TutorialBubble.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

/// The welcome, and the first eggs.
class TutorialSequence01 : public AbstractTutorialSequence {
    static constexpr std::string_view ResourceId = "Egg";
    static constexpr int NeedResources = 3;
    static constexpr int HerderId = 1;
    static constexpr int CookId = 2;

    void Initialize() override {
        const auto pastures = SceneManager::instance->GetObjectViewsByType<PastureView>();
        // The later steps dereference `_henhouse` without asking, so a farm without a pasture has
        // to end the lesson here.
        if (pastures.empty())
            return Finish();
        _henhouse = pastures.front();

        ProductionManager& production = *ProductionManager::instance;
        Override(&production, production.IsProductionTimersLocked, true);
        TutorialManager::instance->ShowHUDGroup(HUDGroups::HUDGroupEmpty);
        ZoomToStartSequences();
        DefaultLocks();
        if (const auto* granny = DB::instance->GameData.Find<cfg::TutorialBubbleCharacter>("Granny"))
            TutorialBubble::Get().CacheBubble(*granny);
        PlayConversation("Tutorial/start_dialogue");
        SendEvent("First_dialogue_start", TutorialType::Basic);
        // After a restart with the eggs already gathered there is nothing left to show. A pasture
        // without animals gives zero as well.
        if (MissingEggs() == 0)
            CompleteSequencePart("Collect");
    }

    void CreateSequence() override {
        // PrepareFarm asks the buildings whether they have a worker, so the assignments must be
        // loaded before it runs, even if the conversation is long over.
        const auto isWelcomed = [] {
            return !IsConversationPlaying() && WorkersManager::instance->IsWorkerAssignmentsLoaded();
        };
        Part("WalkToHome").Until(isWelcomed);

        Part("Collect")
            .When(isWelcomed, [this] { PrepareFarm(); })
            .Then(
                OpenBuilding, [this] { return _henhouse.Get(); }, "Tutorial_first_egg_1", Window)
            .Do([] { SendEvent("Interface_henhouse_open", TutorialType::Basic); })
            .Then(
                Lead, [this] { return Sweep(); }, [this] { return MissingEggs() == 0; })
            .After(0.5f,
                   [this] {
                       // The window is released before the view is left, half a second after the
                       // last egg came in.
                       LetClose(Window());
                       _henhouse->ExitUi();
                       SendEvent("Tutorial_EggsHarvested", TutorialType::Basic);
                   })
            .After(1);

        LevelUpPart();
        Part("Finish").Until([] { return !HasActiveOverlay(); });
    }

    // Looked up anew on each call, so callers must expect an empty result once the window is no
    // longer on top.
    static Ref<UIWindowPasture> Window() { return UIManager::instance->GetTop<UIWindowPasture>(); }

    /// Eggs that were gathered before a restart count.
    int MissingEggs() const {
        // The storage may hold eggs from the start settings, which the player did not gather. With
        // 5 given and 7 in stock, 2 count as collected; with four hens, 3 are wanted and 1 is
        // missing.
        int collected = InventoryManager::instance->Count(ResourceId);
        for (const cfg::ItemPile& pile : DB::StartSettings().Inventory) {
            if (pile.Item.Id == ResourceId)
                collected -= pile.Count;
        }
        // A pasture with two hens is asked for two eggs, not three.
        const int wanted = std::min(NeedResources, _henhouse->Pasture().AnimalCount());
        // Both ends matter: eggs beyond the wanted number must not give a negative count, and eggs
        // spent below the starting stock must not raise it above what is wanted.
        return std::clamp(wanted - collected, 0, wanted);
    }

    // A worker already in the building stays, and an id for which there is no worker is passed
    // over.
    static void Staff(BuildingObjectBase& building, int workerId) {
        if (!building.HasWorker() && WorkersManager::instance->GetWorker(workerId))
            WorkersManager::instance->TrySetWorker(building, false, {}, workerId, 0);
    }

    void PrepareFarm() {
        DefaultLocks();
        TutorialManager::instance->ShowHUDGroup(HUDGroups::HUDGroupBase);
        TakeAllIn(*this);
        FarmPasture& pasture = _henhouse->Pasture();
        Staff(pasture, HerderId);
        if (FactoryView* kitchen = Kitchen::View())
            Staff(kitchen->Factory(), CookId);

        // With 3 eggs missing and 1 finished, this runs twice. It relies on each MakeReady adding
        // to the finished products, since nothing else in the loop changes the count.
        while (std::ssize(pasture.FinishedProducts()) < MissingEggs())
            pasture.MakeReady(pasture.NextToSpeedUp());
        SendEvent("Camera_henhouse", TutorialType::Basic);
    }

    /// The eggs may also be tapped, one by one.
    NextMove Sweep() const {
        // If the window is gone in the middle of the harvest, the player is first led back to the
        // henhouse.
        if (!Window())
            return NextMove::Tap(_henhouse, "Tutorial_first_egg_1");
        const UIDropCollector& basket = *Window()->DropCollector();
        NextMove move{.Target = basket.GetNode(), .Bubble = "Tutorial_first_egg_2", .Icon = basket.Icon()->Picture()};
        // Hens with nothing to collect are left out, so the path shrinks as the harvest goes on
        // and Sweep is asked again.
        for (const FarmAnimalView* hen : _henhouse->Animals()) {
            if (hen->CanCollect()) {
                move.Over.push_back(hen->GetNode());
                move.Also.push_back(hen->MainOrb()->DropReadyButton()->GetNode());
                move.Also.push_back(hen->MainOrb()->DropReadyIcon()->GetNode());
            }
        }
        return move;
    }

    Ref<PastureView> _henhouse;
};
LESSON(TutorialSequence01)

}  // namespace game
