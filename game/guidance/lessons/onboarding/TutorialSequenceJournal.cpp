// Granny hands over her journal. Its first quest leads back to the field, for a harvest and one more cell.

#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/spending/UIWindowResourcesBuy.h"
#include "game/guidance/lessons/Steps/Field.h"
#include "game/guidance/lessons/Steps/Journal.h"
#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/player/state/ProductionStates.h"
#include "game/production/field/FarmFieldCellView.h"
#include "game/production/field/FieldOrbs.h"
#include "game/production/field/FieldView.h"
#include "game/production/models/FarmField.h"
#include "game/production/units/UIOrbWorkerPanel.h"
#include "game/story/quests/QuestManager.h"
#include "game/story/quests/windows/UIProgressNotify.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

// The journal is presented and its first quest opened, and the rest takes place in the field:
// harvest, buy one cell, sow. Each field part opens the field for itself, so that a restart can
// begin at any of them. IsFieldBare and IsCellToBeBought read the farm's present state, which lets
// the lesson pass over a harvest already taken or a cell that is bought or too dear.
class TutorialSequenceJournal : public AbstractTutorialSequence {
    enum Bubble { OpenJournal, ShowMe, Harvest, Sow, BuyCell, TapField };
    static constexpr float PresentationSeconds = 4.5f;

    void Initialize() override {
        UseSettings(DB::instance->GameData.JournalTutorialSettings());
        allowLevelup = true;
        // Comes before the check of the field, so the journal is active even if the lesson ends
        // right here.
        QuestManager::instance->ActivateJournal();
        _fieldView = GetFieldView();
        if (!_fieldView || !_fieldView->Field().HasWorker())
            return Finish();
        DefaultLocks();
        // Until the Start part is done, the journal stays out of the display, as PresentJournal
        // brings it in later.
        TutorialManager::instance->ShowHUDGroup(IsPartCompleted("Start") ? HUDGroups::HUDGroupJournal
                                                                         : HUDGroups::HUDGroupShop);
    }

    void CreateSequence() override {
        LevelUpPart();
        Part("IconIntroduction").Until([] { return !HasBlockingActivities(); }).Talk(0);
        // The pause lets the presentation play out before the finger points at the journal.
        Part("Start").Do(PresentJournal).After(PresentationSeconds).Then(FindFirstQuest, OpenJournal, ShowMe, [] {
            SendEvent("Tutorial_JournalOpened", TutorialType::Extra);
        });
        Part("Collect")
            .Do([this] {
                ZoomToDefault();
                // The part closes itself before OpenField, or the player would be sent to harvest
                // an empty field.
                if (IsFieldBare())
                    CompleteSequencePart("Collect");
            })
            .Then(OpenField, TapField)
            .Then(HarvestAllCells, Harvest);
        // The condition also ends the part if the player cannot pay, so a lack of means does not
        // hold up the sowing.
        Part("BuyField")
            .Then(OpenField, BuyCell)
            .Then(
                LeadInField, [this](UIWindowField&) { return BuyNextCell(); }, [this] { return !IsCellToBeBought(); });
        Part("SetRecipe").Then(OpenField, Sow).Then(SowAllCells, Sow).After(1, [this] {
            _fieldView->ExitUi();
            SendEvent("Tap_sow_seeds2", TutorialType::Basic);
        });
    }

    // The group that holds the journal is shown first, and old progress notices are cleared before
    // the journal makes its entrance.
    static void PresentJournal() {
        SendEvent("Tutorial_JournalAdded", TutorialType::Extra);
        TutorialManager::instance->ShowHUDGroup(HUDGroups::HUDGroupJournal);
        UIManager::instance->HUD->JournalProgressNotify()->Clear();
        UIManager::instance->HUD->PresentJournal();
    }

    /// The player may have taken the harvest on the way here.
    bool IsFieldBare() const {
        // A cell with a recipe is either growing or waiting for the harvest. One such cell is
        // enough to keep the harvest part.
        return std::ranges::none_of(_fieldView->FieldCells(),
                                    [](const FarmFieldCellView* cell) { return cell->State().CurrentRecipe(); });
    }

    /// The first one, and only if the player can pay for it.
    bool IsCellToBeBought() const {
        const FarmField& field = _fieldView->Field();
        // If the field starts with 4 cells, 4 unlocked means that none has been bought, and 5 ends
        // the part. The price is tested before it is dereferenced, as there may be none.
        return field.UnlockedCellsCount() <= field.Data().FieldData->StartCellsCount && field.GetCellPrice() &&
               InventoryManager::instance->CanTake(*field.GetCellPrice());
    }

    NextMove BuyNextCell() const {
        // The offer for missing resources lies over the field, so it has to be answered before the
        // buying button can be reached.
        if (const auto* offer = UIManager::instance->GetOpenPopup<UIWindowResourcesBuy>())
            return NextMove::Tap(offer->YesButton());
        // Points at the button in the worker panel, but also accepts the orb on the cell itself.
        return {.Target = _fieldView->WorkerPanelOrb()->AnimalBuyButton->GetNode(),
                .Bubble = BuyCell,
                .Also = {_fieldView->BuyCellOrb()->GetNode()}};
    }

    Ref<FieldView> _fieldView;
};
LESSON(TutorialSequenceJournal)

}  // namespace game
