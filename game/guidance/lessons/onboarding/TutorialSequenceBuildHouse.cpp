/*
 * Has the player buy and place a house, hurry its construction, and hire a worker for it. Progress
 * is judged by comparing the present number of workers with the number stored when the lesson
 * first began, so it survives a restart. The hiring part waits for the window to come by itself,
 * asks for a tap on the house if it does not, and then lets Hire choose each gesture until the
 * count has risen.
 */
#include "game/configuration/DB.h"
#include "game/farm/SceneManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/guidance/lessons/Steps/Building.h"
#include "game/guidance/lessons/Steps/Farm.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/people/hiring/HireCards.h"
#include "game/people/hiring/HirePopups.h"
#include "game/people/hiring/UIHireWorkersView.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/people/window/UIWindowWorkers.h"
#include "game/people/workers/WorkersManager.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

/// A house from the shop, and a worker to live in it.
class TutorialSequenceBuildHouse : public AbstractTutorialSequence {
    enum Bubble { OpenShop, Place, Hurry, TapHouse, HireHer };
    /// How many the farm had when the lesson first began.
    static constexpr std::string_view WorkersBefore = "workers";
    static constexpr float SecondsToLook = 4;

    void Initialize() override {
        const cfg::BuildHouseTutorial& settings = DB::instance->GameData.BuildHouseTutorial();
        UseSettings(settings);
        _houseId = settings.HouseData.Id;
        // Stored once and kept over restarts. If the farm began with 2 workers and the third was
        // hired before a restart, a new count of 3 would hide that hire.
        if (!GetNumber(WorkersBefore))
            SetData(WorkersBefore, WorkersManager::instance->WorkersCount());
        // HasHired needs the number stored just above. A house still under construction also
        // counts as bought, and the waiting part takes over from there.
        if (HasHired() || EmptyHouse() || GetObjectViewInProgress(_houseId))
            CompleteSequencePart("Build");
        DefaultLocks();
        ZoomToStartSequences();
        TutorialManager::instance->ShowHUDGroup(HUDGroups::HUDGroupShop);
    }

    void CreateSequence() override {
        LevelUpPart();
        // The zoom begun in Initialize has to come to rest before the conversation starts.
        Part("Build").Until(IsCameraStable).Talk(0).Then(BuyAndPlace, _houseId, OpenShop, Place).Do([] {
            SendEvent("Tap_construction_confirmation", TutorialType::Basic);
        });
        Part("WaitForComplete").Then(SpeedUpSite, _houseId, Hurry);

        const auto hasHired = [this] { return HasHired(); };
        // A finished hire counts as well, because EmptyHouse may then have no house left to point
        // at.
        const auto isHiring = [this] { return HasHired() || Window(); };
        // The workers' window comes by itself once the player has had a look at the new house.
        Part("HireWorker")
            .Do([this] { _asksForTap = Clock::Time() + SecondsToLook; })
            .Until([=, this] { return isHiring() || Clock::Time() > _asksForTap; })
            .Then(
                OpenBuilding, [this] { return EmptyHouse(); }, TapHouse, isHiring)
            .Do([this] { PresentHer(); })
            .Then(
                Lead, [this] { return Hire(); }, hasHired)
            .Do([] {
                // Takes the last in the list for the one just hired, which relies on new workers
                // being added at the end.
                TutorialManager::instance->TutorialWorker() = WorkersManager::instance->Workers().back()->id;
                SendEvent("Tutorial_BuildHouse", TutorialType::Basic);
            });
        // The pause gives the welcome popup time to appear; without it the step could find no
        // overlay and end at once.
        Part("Finish").After(0.5f).Then(Lead, Welcome, [] { return !HasActiveOverlay(); }).After(1);
    }

    static Ref<UIWindowWorkers> Window() { return UIManager::instance->GetTop<UIWindowWorkers>(); }

    // Dereferences the stored number, so it must not be called before Initialize has set it.
    bool HasHired() const { return WorkersManager::instance->WorkersCount() > *GetNumber(WorkersBefore); }

    // Gives the first house of this kind that nobody lives in, or null if there is none, be it
    // that none is built or that all are taken.
    SceneObjectView* EmptyHouse() const {
        for (const FarmHouse* house : SceneManager::instance->GetObjectsByDataId<FarmHouse>(_houseId)) {
            if (!WorkersManager::instance->HouseHasWorker(house->Id()))
                return house->View();
        }
        return nullptr;
    }

    /// The bubble announces her, and must not lie on her face.
    void PresentHer() {
        SendEvent("Interface_hiring_open", TutorialType::Basic);
        // The step before also ends when the hire is done, so the window may be absent here.
        if (Window())
            KeepInView(Window()->HiringPage().PremiumWorker());
    }

    // Leads back to the house if the window was closed. Otherwise it points at the free hiring
    // button, or at nothing while that button is missing or hidden.
    NextMove Hire() const {
        if (!Window())
            return NextMove::Tap(EmptyHouse(), TapHouse);
        const UIButton* button = Window()->HiringPage().PremiumWorker()->FreeButton();
        return button && button->GetNode()->IsActiveInTree() ? NextMove::TapFromCenter(button, HireHer) : NextMove{};
    }

    // An empty move while the popup is not open lets the step wait without pointing at anything.
    static NextMove Welcome() {
        const auto* popup = UIManager::instance->GetOpenPopup<UIPopupHireAccept>();
        return popup ? NextMove::Tap(popup->WelcomeButton()) : NextMove{};
    }

    std::string _houseId;
    // Clock time after which the lesson stops waiting for the window and asks for the tap.
    double _asksForTap = 0;
};
LESSON(TutorialSequenceBuildHouse)

}  // namespace game
