// The farm needs wheat: the player buys a field in the shop, places it, and has it finished.

#include "game/configuration/DB.h"
#include "game/farm/construction/ConstructionSpotView.h"
#include "game/guidance/lessons/Steps/Building.h"
#include "game/guidance/lessons/Steps/Field.h"
#include "game/guidance/lessons/Steps/Journal.h"
#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

// On a restart, Initialize reads the progress from the farm itself and marks the parts that are
// already behind the player. The parts then run from buying through the hurried construction and
// the quest reward to opening the field.
class TutorialSequenceBuildField : public AbstractTutorialSequence {
    // The values are passed to the steps as bubble numbers, counted from 0, so changing their
    // order changes which bubble a step asks for.
    enum Bubble { OpenShop, Place, Hurry, TapField };

    void Initialize() override {
        const cfg::BuildFieldTutorial& settings = DB::instance->GameData.BuildFieldTutorial();
        UseSettings(settings);
        _fieldId = settings.FieldData.Id;
        TutorialManager::instance->ShowHUDGroup(HUDGroups::HUDGroupShop);
        // The site is looked for first: it means that buying is done but waiting is not, so just
        // one part is marked.
        if (const ConstructionSpotView* site = GetObjectViewInProgress(_fieldId)) {
            LookAt(site->GetNode()->Position());
            CompleteSequencePart("OpenQuestAndBuild");
        } else if (GetFieldView()) {
            // A field that already stands leaves neither buying nor waiting to be done.
            CompleteSequencePart("OpenQuestAndBuild");
            CompleteSequencePart("WaitForComplete");
        }
        DefaultLocks();
        ZoomToDefault();
        // Reported for the first click only, however often the shop is opened during the lesson.
        UIManager::instance->HUD->ButtonShop()->OnClick.AddOnce(this, [] { Report("Tap_store"); });
    }

    void CreateSequence() override {
        Part("OpenQuestAndBuild").Talk(0).Then(BuyAndPlace, _fieldId, OpenShop, Place);
        Part("WaitForComplete").Do([] { Report("Timer_construction"); }).Then(SpeedUpSite, _fieldId, Hurry);
        Part("TakeQuestReward").Then(TakeQuestReward);
        Part("OpenField").Then(OpenField, TapField).Do([] { Report("Tutorial_BuildField"); });
    }

    static void Report(std::string step) { SendEvent(std::move(step), TutorialType::Basic); }

    std::string _fieldId;
};
LESSON(TutorialSequenceBuildField)

}  // namespace game
