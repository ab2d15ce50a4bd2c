#include "game/configuration/DB.h"
#include "game/farm/SceneManager.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/farm/land/UIWindowResourcesSpendExpansion.h"
#include "game/farm/land/plot/ExpansionView.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/guidance/lessons/AbstractTutorialSequence.h"
#include "game/guidance/lessons/Steps/Gifts.h"
#include "game/guidance/lessons/Steps/OrderBoard.h"
#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/tutorial/TutorialHand.h"

namespace game {

/// Buys the first plot of land.
class TutorialSequenceExpansions : public AbstractTutorialSequence {
    enum Bubble { Plot, Buy };

    static ExpansionsManager& Land() { return *ExpansionsManager::instance; }
    static bool IsBought() { return Land().IsUnlocked(Land().TutorialExpansion()); }
    static Ref<UIWindowResourcesSpendExpansion> PricePopup() {
        return UIManager::instance->GetOpenPopup<UIWindowResourcesSpendExpansion>();
    }

    void Initialize() override {
        UseSettings(DB::instance->GameData.ExpansionTutorial());
        const auto plot = Land().Expansions().find(Land().TutorialExpansion());
        if (plot == Land().Expansions().end() || !Land().IsReadyToUnlock(*plot->second.Model) ||
            !Land().CheckRequirementByAmount())
            return Finish();
        _expansionView = plot->second.View;
        CloseOrderBoard();
        allowLevelup = true;
        DefaultLocks();
        OnStop([hud = UIManager::instance->HUD] {
            if (hud)
                hud->ComeBack();
        });
    }

    void CreateSequence() override {
        LevelUpPart();
        Part("BuyExpansion")
            .Do([this] { IsBought() ? Finish() : UIManager::instance->DeactivateAllTop(true); })
            .LookAt([this] { return _expansionView->OffsetTransform(); })
            .Talk(0)
            .Do([this] { PointAtPlot(); })
            .When(PricePopup,
                  [this] {
                      StopPointing();
                      KeepOpen(PricePopup());
                  })
            .Tap([] { return PricePopup()->AcceptButton(); }, Buy, IsBought);
        // The player watches the weeds go.
        Part("OfferDelay").After(3, [] { SendEvent("Tutorial_Expansion", TutorialType::Extra); });
    }

    /// What grows on the plot answers for it.
    void PointAtPlot() {
        GiveWhatIsMissing(Land().GetCost());
        UIManager::instance->HUD->SetBottomPartVisibilityAnimated(false);
        SetClickTarget(_expansionView);
        for (SceneObjectView* view : SceneManager::instance->GetObjectViewsByType<SceneObjectView>()) {
            if (view->ReturnExpansion() == Land().TutorialExpansion())
                AddClickTargets({view});
        }
        ShowBubbleByIndex(Plot);
        ShowArrow(_expansionView->OffsetTransform());
        Hand().ComeAfter(ShowHandDelay);
    }

    Ref<ExpansionView> _expansionView;
};

LESSON(TutorialSequenceExpansions)

}  // namespace game
