#include "game/fair/FairGround.h"

#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/documents/Fair.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/fair/FairManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/effects/EffectsManager.h"
#include "game/farm/models/EvolvableSceneObject.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/interface/UIManager.h"
#include "game/player/state/FairState.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialManager.h"
#include "game/tutorial/TutorialSequence.h"

namespace game {
namespace {

const cfg::SceneObject& FirstStage() {
    return *DB::instance->GameData.FairSettings().InitialSceneObject;
}

const cfg::SceneObject& LastStage() {
    return GetEndChildResult(FirstStage());
}

void OpenScheduleOnTap(const Object* owner, SceneObjectView& view) {
    view.OnTryEnterUi.Add(owner, [] { FairManager::instance->OpenSchedule(); });
}

void UpdateFairButton() {
    UIManager::instance->OnHudButtonsChanged.Raise();
}

}  // namespace

FairGround::FairGround() {
    EventAggregator& hub = *EventAggregator::instance;
    if (const SceneObjectBase* fair = Unlocked()) {
        _isRepaired = true;
        if (fair->View())
            OpenScheduleOnTap(this, *fair->View());
        UpdateFairButton();
        // The game may have been closed while the lesson still waited for a free screen.
        TryRunTutorial();
        return;
    }
    TrackSocialConstruction();
    hub.OnLevelUp.Add(this, &FairGround::TryUpdate);
    hub.OnNewSceneObject.Add(this, &FairGround::HandleNewSceneObject);
    hub.OnSceneObjectViewCreated.Add(this, &FairGround::HandleSOViewCreated);
}

SceneObjectBase* FairGround::Locked() {
    const SceneManager& scene = *SceneManager::instance;
    SceneObjectBase* closed = scene.GetObjectByDataId(FirstStage().Id);
    return closed || !FirstStage().EvolutionObject ? closed : scene.GetObjectByDataId(FirstStage().EvolutionObject->Id);
}

SceneObjectBase* FairGround::Unlocked() {
    return SceneManager::instance->GetObjectByDataId(LastStage().Id);
}

void FairGround::TryUpdate(int level) {
    SceneObjectBase* fair = Locked();
    if (_isRepaired || level < DB::instance->GameData.FairSettings().LevelToUnlock || !fair ||
        &fair->Data() != &FirstStage())
        return;
    fair->Evolve();
    TrackSocialConstruction();
}

void FairGround::TrackSocialConstruction() {
    if (auto* site = dynamic_cast<SocialConstructionBase*>(Locked()))
        site->OnConstructionBegan.AddOnce(
            this, [] { TutorialSequence::SendEvent("Tutorial_FairStartFixing", TutorialType::Extra); });
}

void FairGround::HandleNewSceneObject(SceneObjectBase* object) {
    _isRepaired |= &object->Data() == &LastStage();
}

void FairGround::HandleSOViewCreated(SceneObjectBase* object, SceneObjectView* view) {
    if (&object->Data() != &LastStage())
        return;
    EventAggregator::instance->OnSceneObjectViewCreated.Remove(this, &FairGround::HandleSOViewCreated);
    OpenScheduleOnTap(this, *view);
    const Vec3 middle = view->OffsetTransform()->Position();
    EffectsManager::instance->CreateEffect(ParticleEffectType::FairUnlock, {.Position = middle});
    StartRoutine(this, PlayUnlocked(middle));
}

Routine FairGround::PlayUnlocked(Vec3 position) {
    constexpr float TimeToAdmire = 1.5f;
    UIManager& interface = *UIManager::instance;
    co_await NextFrame();
    co_await Until([&] { return !interface.HasBlockingActivities(); });

    interface.SetBlockEverything(this, true);
    FarmCamera::LookAt(position, false, false);
    UpdateFairButton();
    TryRunTutorial();
    // A lesson that has begun holds a block of its own.
    co_await Seconds(TimeToAdmire);
    interface.SetBlockEverything(this, false);
}

void FairGround::TryRunTutorial() {
    if (TutorialManager::instance->SequenceIsCompleted(Lessons::FairStart))
        return;
    FairManager::instance->State().FairOpen = true;
    TutorialManager::instance->AddToQueue(Lessons::FairStart, true);
}

}  // namespace game
