// A field's whole round: a worker, sowing, hurrying, the harvest, and sowing again.

#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/core/EventAggregator.h"
#include "game/guidance/lessons/Steps/Field.h"
#include "game/guidance/lessons/Steps/Journal.h"
#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UISpeedupButton.h"
#include "game/people/cards/UIContextMenuWorkersListItem.h"
#include "game/player/state/ProductionStates.h"
#include "game/production/field/FarmFieldCellView.h"
#include "game/production/field/FieldOrbs.h"
#include "game/production/field/FieldView.h"
#include "game/production/field/UIWindowField.h"
#include "game/production/models/FarmField.h"
#include "game/story/conversation/ConversationManager.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

// The parts follow the field's state: has it a worker, is a cell growing, is the harvest in.
// `_fieldView` is the common ground of them all, while the count of hurried cells, fed by an
// event, chooses the words that go with each speed-up. Once the round is complete, the display is
// hidden for a conversation and a look at the whole farm, and the quest reward closes the lesson.
class TutorialSequenceFieldProduction : public AbstractTutorialSequence {
    // The three hurry lines must stay next to each other and in this order, as HurryNextCell
    // reaches them by adding to FirstHurry.
    enum Bubble { Worker, Sow, OpenTimer, FirstHurry, SecondHurry, LastHurry, Harvest, SowAgain };

    void Initialize() override {
        UseSettings(DB::instance->GameData.FieldProductionTutorial());
        _fieldView = GetFieldView();
        if (!_fieldView)
            return Finish();
        // A restart after the completed round goes on to the reward without showing the farm
        // again.
        if (IsPartCompleted("Complete"))
            CompleteSequencePart("ShowFreedom");
        DefaultLocks();
        TutorialManager::instance->ShowHUDGroup(HUDGroups::HUDGroupShop);
        if (!UIManager::instance->IsTop())
            LookAt(_fieldView->GetNode()->Position());
        // Counts the event rather than taps on the button, so a tap that speeds nothing up does
        // not move the bubbles on.
        EventAggregator::instance->OnFieldCellSpeedup.Add(this, [this] { ++_speedUpCount; });
    }

    void CreateSequence() override {
        Part("AssignWorker").Then(LeadInField, AssignFirstWorker, [this] { return _fieldView->Field().HasWorker(); });
        Part("SetRecipe").Then(SowAllCells, Sow).Do([] { Report("Tutorial_FieldWheat"); });
        // The part ends when no cell is growing, which is also what lets HurryNextCell use its
        // cell without a null check.
        Part("SpeedUp").Then(
            LeadInField, [this](UIWindowField&) { return HurryNextCell(); }, [this] { return !GrowingCell(); });
        Part("Collect").Then(HarvestAllCells, Harvest);
        Part("SetRecipe_2").Do([] { Report("Tap_all_fields"); }).Then(SowAllCells, SowAgain);
        Part("Complete").After(1, [this] {
            _fieldView->ExitUi();
            Report("Tutorial_FieldCompleted");
        });
        // Hiding waits until the field's overlays are gone. The zoom starts after the talk, and
        // the two seconds count from when the camera has come to rest.
        Part("ShowFreedom")
            .When([] { return !HasActiveOverlay(); }, [this] { KeepDisplayHidden(); })
            .Talk(0)
            .Do([this] { ShowWholeFarm(); })
            .Until(IsCameraStable)
            .After(2);
        Part("Finish").Then(TakeQuestReward);
    }

    // Works in two rounds: a closed panel is opened and nothing is pointed at, and the next call
    // finds the panel open and goes on to the card.
    static NextMove AssignFirstWorker(UIWindowField& window) {
        if (!window.WorkerPanelOpened()) {
            window.ToggleWorkerPanel(true, true, false);
            return {};
        }
        // The player's own choice of worker is respected, and the first is selected only if he has
        // made none. There may be no card even then, so the button can be null.
        const UIContextMenuWorkersListItem* card = window.GetSelectedWorkerSlot();
        if (!card)
            card = window.GetAndSelectFirstWorker();
        return NextMove::TapFromCenter(card ? card->AssignButton() : nullptr, Worker).With(HandAngle::BottomLeft);
    }

    // Applies State to each cell and then IsGrowing to the result. Gives the first match in the
    // order of the cells, or null.
    FarmFieldCellView* GrowingCell() const {
        const auto& cells = _fieldView->FieldCells();
        const auto cell = std::ranges::find_if(cells, &FarmFieldCellState::IsGrowing, &FarmFieldCellView::State);
        return cell != cells.end() ? *cell : nullptr;
    }

    /// The player opens the first timer, and the others open by themselves.
    NextMove HurryNextCell() {
        FarmFieldCellView* cell = GrowingCell();
        UIOrbFieldCell& orb = *cell->Orb();
        // The timer is opened for the player only after he has opened one himself; until then the
        // finger points at the cell.
        if (!orb.TimerGroup()->IsActive()) {
            if (!_hasOpenedTimer)
                return NextMove::Tap(cell, OpenTimer);
            orb.SetTimerUIGroupVisible(true, true);
        }
        _hasOpenedTimer = true;
        // This method runs again and again for the same orb, and the check keeps it from
        // overriding a flag that is already set.
        if (!orb.IgnoreMissclicks)
            Override(&orb, orb.IgnoreMissclicks, true);
        const int line = FirstHurry + _speedUpCount;
        return NextMove::Tap(orb.SpeedUpButton(),
                             line <= LastHurry ? NextMove::BubbleName(line) : NextMove::BubbleName());
    }

    /// From the conversation until the player has seen the whole farm.
    void KeepDisplayHidden() {
        // The return of the display is tied to the end of the lesson, so it also happens if the
        // lesson stops during the conversation.
        OnStop([] { UIManager::instance->HUD->ComeBack(); });
        ConversationManager& conversations = *ConversationManager::instance;
        Override(&conversations, conversations.HudStateLock, true);
    }

    void ShowWholeFarm() {
        Report("Tap_close_dialogue_Scarlett_field");
        FarmCamera& camera = *FarmCamera::Instance;
        // The speed comes from the quest tutorial's settings, so a change there also changes this
        // zoom.
        Override(&camera, camera.ZoomSpeed, DB::instance->GameData.QuestTutorial().ZoomSpeed);
        FarmCamera::Zoom(FarmCamera::MaxZoom(), 0.5f, Ease::OutQuad);
    }

    static void Report(std::string step) { SendEvent(std::move(step), TutorialType::Basic); }

    Ref<FieldView> _fieldView;
    // Not stored: after a restart the count begins at 0 and the bubbles at FirstHurry.
    int _speedUpCount = 0;
    bool _hasOpenedTimer = false;
};
LESSON(TutorialSequenceFieldProduction)

}  // namespace game
