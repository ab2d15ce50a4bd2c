/*
 * Guides the repair of the locked fairground in two stretches: paying for the work, and unveiling
 * the result. Between them the lesson interrupts itself while the site isn't ready. FindSite opens
 * both stretches, refreshes the references to the site and its view, and decides whether to go on,
 * finish or interrupt.
 */
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/fair/FairManager.h"
#include "game/farm/construction/ConstructionOrbs.h"
#include "game/farm/construction/SocialConstructionView.h"
#include "game/farm/construction/UIWindowResourcesStageBuild.h"
#include "game/farm/models/EvolvableSceneObject.h"
#include "game/guidance/lessons/Steps/Gifts.h"
#include "game/guidance/lessons/events/WindowSteps.h"
#include "game/hud/UIHUD.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/story/quests/windows/UIProgressNotify.h"

namespace game {

/// For a player who has let the fairground lie: its repair, with what is missing thrown in. While the work goes on the
/// farm is his, and the lesson comes back for the end of it.
class TutorialSequenceFairRepairStart : public AbstractTutorialSequence {
    enum Bubble { Site, Pay, Unveil };

    void Initialize() override {
        UseSettings(DB::instance->GameData.FairRepairSequence());
        allowLevelup = true;
    }

    void CreateSequence() override {
        // Both lambdas read _fairView when a step runs, since it is still unset here and FindSite
        // changes it later.
        const auto site = [this] { return _fairView; };
        const auto middle = [this] { return _fairView->OffsetTransform(); };
        LevelUpPart();
        Part("Main")
            .Then(AwaitFreeScreen)
            .Do([this] { FindSite(false); })
            .Do([this] { TopUp(); })
            .Talk(0)
            .LookAt(middle)
            .Do([this] {
                PointAt(_fairView, Site);
                AddClickTargets({_fairView->ConstructionOrb()});
            })
            .Then(AwaitWindow(_window))
            .Tap([this] { return _window->AcceptButton(); }, Pay, [this] { return _fair->IsStarted(); });
        // The site is checked twice, as waiting for a free screen takes time in which its state
        // can change.
        Part("WaitComplete")
            .Do([this] { FindSite(true); })
            .Then(AwaitFreeScreen)
            .Do([this] { FindSite(true); })
            .LookAt(middle)
            .Tap(site, Unveil, [this] { return !_fair || _fair->IsDone(); });
        Part("Finish").Do([] { UIManager::instance->HUD->JournalProgressNotify()->SkipPointer(); });
    }

    /// The player may have got further by himself.
    void FindSite(bool isStarted) {
        _fair = dynamic_cast<SocialConstructionBase*>(FairManager::FairLocked());
        _fairView = _fair ? dynamic_cast<SocialConstructionView*>(_fair->View()) : nullptr;
        // For FindSite(true), a site not yet started or already done finishes the lesson, one
        // started but not ready interrupts it, and a ready one goes on. _fairView is null whenever
        // _fair is, so testing it first guards the calls on _fair.
        if (!_fairView || _fair->IsStarted() != isStarted || _fair->IsDone())
            Finish();
        else if (isStarted && !_fair->IsReady())
            Interrupt();
    }

    void TopUp() {
        TreatTo(_fair->CurrentCost());
        SendEvent("Tutorial_FairRepairStart", TutorialType::Extra);
    }

    Ref<SocialConstructionBase> _fair;
    Ref<SocialConstructionView> _fairView;
    Ref<UIWindowResourcesStageBuild> _window;
};

LESSON(TutorialSequenceFairRepairStart)

}  // namespace game
