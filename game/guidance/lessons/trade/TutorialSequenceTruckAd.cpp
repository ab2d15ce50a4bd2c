#include "game/configuration/DB.h"
#include "game/economy/SpeedupManager.h"
#include "game/guidance/lessons/Steps/Gifts.h"
#include "game/guidance/lessons/trade/TruckSteps.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/orders/trucks/window/UITruckVideoAdButton.h"
#include "game/orders/trucks/window/UIWindowSalesLoad.h"
#include "game/store/videos/AdManager.h"

namespace game {

/// A video brings a truck back sooner. It begins in the trucks' window, while the first one is on the road.
class TutorialSequenceTruckAd : public AbstractTutorialSequence {
    enum Bubble { Watch, Unload };

    static bool IsVideoOnOffer() {
        return SalesTruckManager::instance->CanStartVideoAd(TaughtTruck) &&
               AdManager::instance->IsRewardedAdAvailable();
    }

    void Initialize() override {
        UseSettings(DB::instance->GameData.TutorialTruckAd());
        // It comes back with the trucks' window, once there is something to show.
        if (!LoadingRamp() || !IsVideoOnOffer())
            return Postpone();
        KeepOpen(LoadingRamp());
        DefaultLocks();
        TakeAllIn(*this);
        // Beside a free way back, a video would be pointless.
        SpeedupManager::instance->AllFree = false;
    }

    void CreateSequence() override {
        Part("")
            .After(3.5f, [this] { PointAtVideo(); })
            .Until([this] { return _wasAsked || !IsVideoOnOffer(); })
            .Until([] { return !AdManager::instance->TruckAdInProgress(); })
            .After(1,
                   [this] {
                       // A trip that is longer than a video saves is not waited out.
                       BlockEverything();
                       if (!IsTaughtTruckBack() || !LoadingRamp())
                           CompleteTutorial();
                   })
            .Then(UnloadTruck, Unload)
            .Do([this] { CompleteTutorial(); });
    }

    void PointAtVideo() {
        if (!IsVideoOnOffer())
            return;
        UIButton* button = LoadingRamp()->GetAdButton(TaughtTruck);
        PointAt(button, Watch);
        button->OnClick.AddOnce(this, [this] {
            _wasAsked = true;
            StopPointing();
            // The video has buttons of its own.
            UiUnlocks();
        });
    }

    void CompleteTutorial() {
        SendEvent("Tutorial_TruckAdvertisementComplete", TutorialType::Extra);
        Finish();
    }

    bool _wasAsked = false;
};

LESSON(TutorialSequenceTruckAd)

}  // namespace game
