#include "engine/motion/clips/Animator.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Requests.h"
#include "game/farm/SceneManager.h"
#include "game/farm/traffic/MovingCarsManager.h"
#include "game/guidance/lessons/Steps/Gifts.h"
#include "game/guidance/lessons/Steps/OrderBoard.h"
#include "game/guidance/lessons/trade/TruckSteps.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/orders/trucks/TruckVisual.h"
#include "game/orders/trucks/window/SalesBoxes.h"
#include "game/orders/trucks/window/UISalesItemContext.h"
#include "game/orders/trucks/window/UIWindowSalesLoad.h"
#include "game/tutorial/TutorialHand.h"

namespace game {

/// The carter comes with his first request. The player loads two boxes, hurries the truck back, and unloads it.
class TutorialSequenceBigRequests : public AbstractTutorialSequence {
    enum Bubble { TapCarter, FirstBox, SecondBox, Hurry, Unload };
    static constexpr std::string_view HasRequest = "request";

    static SalesTruckManager& Trucks() { return *SalesTruckManager::instance; }

    void Initialize() override {
        UseSettings(DB::instance->GameData.SalesTruckSequence());
        const auto yards = SceneManager::instance->GetObjectViewsByType<TruckVisual>();
        const bool hadTrucksBefore = !Trucks().IsSalesTruckLocked() && !GetNumber(HasRequest);
        const bool isUnloaded = IsPartCompleted("SpeedUp") && Trucks().GetStatus(TaughtTruck) == SalesStatus::Waiting;
        if (yards.empty() || hadTrucksBefore || isUnloaded)
            return Finish();
        _yard = yards.front();
        CloseOrderBoard();
        allowLevelup = true;
        DefaultLocks();
        Override(MovingCarsManager::instance, MovingCarsManager::instance->IsVazezaziTutorialActive, true);
        TakeAllIn(*this);
    }

    void CreateSequence() override {
        LevelUpPart();

        LessonScript start = Part("StartRequest");
        start.Do([] { UIManager::instance->DeactivateAllTop(true); })
            .When([] { return !HasActiveOverlay(); }, [this] { ShowFrames(); })
            .LookAt([this] { return _yard->TutorialAnchor(); })
            .Do([this] { CallTruck(); })
            .Until([this] { return _yard->HasVisuallyArrived(); })
            .After(0.6f)
            .Talk(0)
            .Do([this] { PointAtCarter(); })
            .When(LoadingRamp, [this] { HoldRamp(); });
        LoadBox(start, 1, FirstBox);

        LessonScript second = OnRamp("PutSecond");
        LoadBox(second, 0, SecondBox);

        OnRamp("SpeedUp")
            .Do([] { Trucks().SendToTown(TaughtTruck); })
            .After(2.5f, [this] { PointAtSpeedUp(); })
            .Until(IsTaughtTruckBack);

        OnRamp("Collect").Then(UnloadTruck, Unload).After(1.5f, [] {
            LoadingRamp()->Close();
            SendEvent("Tutorial_TruckOrderComplete", TutorialType::Extra);
        });
    }

    /// A part that plays in the trucks' window. After a restart it opens that, once an owed level-up is celebrated.
    LessonScript OnRamp(std::string name) {
        const auto isFree = [] { return LoadingRamp() || !IsLevelUpActive(); };
        return Part(std::move(name))
            .Do([this, isFree] { isFree() ? BlockEverything() : UiUnlocks(); })
            .When(isFree,
                  [this] {
                      DefaultLocks();
                      if (LoadingRamp())
                          return;
                      UIManager::instance->DeactivateAllTop(true);
                      Trucks().HandleSalesTruckClicked();
                  })
            .When(LoadingRamp, [this] { HoldRamp(); });
    }

    /// Sends the first truck: once, however often the game is closed during the lesson.
    void CallTruck() {
        if (GetNumber(HasRequest))
            return;
        const cfg::PredefinedRequest& first = DB::instance->GameData.GetPredefinedRequest("tutorialBigRequest");
        Own<RequestState> request = Make<RequestState>();
        request->RequestItems = ItemPileState::Create(first.Items);
        request->RewardItems = ItemPileState::Create(first.Reward);
        for (const cfg::ItemPile& pile : first.Items) {
            request->RequestExps.push_back(pile.Item->RewardExp);
            InventoryManager::instance->Put(pile);
        }
        Trucks().UnlockSalesTruck();
        Trucks().CreateNewRequest(TaughtTruck, std::move(request));
        SetData(HasRequest, 1);
    }

    /// A tap on the carter and one on his truck both open the yard.
    void PointAtCarter() {
        SendEvent("Close_dialogue_Vazezazi", TutorialType::Basic);
        HideFrames();
        SetClickTarget(_yard);
        ShowBubbleByIndex(TapCarter);
        ShowArrow(_yard->FindRecursive("CarterAnchor"), HandAngle::BottomLeft);
        Hand().ComeAfter(ShowHandDelay);
    }

    void HoldRamp() {
        StopPointing();
        UIWindowSalesLoad* ramp = LoadingRamp();
        KeepOpen(ramp);
        Override(ramp, ramp->ItemContext().CloseOnMissclick, false);
    }

    /// A full box opens the popup of the next by itself.
    void LoadBox(LessonScript& script, int box, Bubble bubble) {
        const auto isLoaded = [box] {
            return Trucks().GetStatus(TaughtTruck) != SalesStatus::Waiting || !Trucks().IsBoxEmpty(TaughtTruck, box);
        };
        const auto pointAtBox = [=, this] {
            if (isLoaded())
                return;
            GiveWhatIsMissing(std::vector{*Trucks().Truck(TaughtTruck).GetRequestPile(box)});
            SalesBoxIcon* icon = LoadingRamp()->GetBox(TaughtTruck, box);
            PointAt(icon, bubble);
            if (bubble == FirstBox)
                icon->OnClick.AddOnce(this, [] { SendEvent("Tap_box1", TutorialType::Basic); });
        };
        const auto pointAtButton = [=, this] {
            HideArrow();
            if (bubble == FirstBox)
                HideBubble();  // it would lie over the popup
            if (!isLoaded())
                PointAt(LoadingRamp()->ItemContext().FillButton);
        };
        script.After(0.5f, pointAtBox)
            .When([=] { return isLoaded() || LoadingRamp()->ItemContext().IsVisible(); }, pointAtButton)
            .When(isLoaded, [this] { StopPointing(); });
    }

    void PointAtSpeedUp() {
        if (IsTaughtTruckBack())
            return;
        UIButton* button = LoadingRamp()->SpeedupButton();
        button->OnClick.AddOnce(this, [] { SendEvent("Tap_acceleration_Vazezazi", TutorialType::Basic); });
        PointAt(button, Hurry);
    }

    Ref<TruckVisual> _yard;
};

LESSON(TutorialSequenceBigRequests)

}  // namespace game
