// What conditions and conversations can ask of the lessons, and do to them.

#include <cmath>

#include "engine/scene/Scene.h"
#include "game/camera/FarmCamera.h"
#include "game/community/cleanup/QteDrawTarget.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Tutorials.h"
#include "game/farm/SceneManager.h"
#include "game/guidance/lessons/AbstractTutorialSequence.h"
#include "game/interface/UIManager.h"
#include "game/production/field/FieldView.h"
#include "game/production/field/UIWindowField.h"
#include "game/production/recipes/ProductionRecipePanel.h"
#include "game/scripting/LuaRegistrator.h"
#include "game/story/conversation/ConversationManager.h"
#include "game/tutorial/TutorialBubble.h"
#include "game/tutorial/TutorialHand.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

void StartTutorial(std::string_view name) {
    TutorialManager::instance->RunSequence(name, true);
    UIManager::instance->HideDevkeys();
}

void ShowBubbleById(const std::string& id) {
    // An unknown id shows no bubble, but the dev keys are hidden all the same.
    if (const cfg::TutorialBubble* line = DB::instance->GameData.Find<cfg::TutorialBubble>(id))
        TutorialBubble::Get().Show(*line);
    UIManager::instance->HideDevkeys();
}

void ShowArrowAtNode(std::string name, float x, float y, float z, bool /*local*/, float zoom) {
    // A zoom of -1 keeps the present one. Any other value is applied even if no node has the name.
    if (zoom != -1)
        FarmCamera::Zoom(zoom, 0.5f, Ease::OutQuad);
    // The hand gets the node together with the offset, so x, y and z count from the target and not
    // from the world's origin.
    if (Node* target = FindNode(name))
        TutorialHand::Get().Show({target, Vec3(x, y, z)});
}

/// The three points are offsets from the wheat's card.
void ShowDragField(float x0, float y0, float x1, float y1, float x2, float y2) {
    const auto fields = SceneManager::instance->GetObjectViewsByType<FieldView>();
    if (fields.empty())
        return;
    FarmCamera::LookAt(fields.front()->OffsetTransform()->Position(), false, false);
    AbstractTutorialSequence::ZoomToStartSequences();
    // A field window that is already on top is kept and not entered a second time.
    if (!UIManager::instance->IsTop<UIWindowField>())
        fields.front()->EnterUi();
    constexpr float OpeningSeconds = 0.5f;
    // Captures the six numbers by copy, because the parameters are gone when the call runs. The
    // window is looked up only then, and without it or its wheat slot no hand is shown.
    DelayedCall(TutorialManager::instance, OpeningSeconds, [=] {
        const auto* window = UIManager::instance->GetTop<UIWindowField>();
        if (const FarmMixRecipeSlot* wheat = window ? window->RecipePanel()->GetFirstSlot("Recipe_Wheat") : nullptr) {
            // The drag shows the wheat's own icon. Each pair becomes an offset from the same slot
            // with z at 0, so the path moves along with the card.
            TutorialHand::Get().ShowIconDrag(
                GetIconPath(wheat->Data()),
                {wheat, {wheat, Vec3(x0, y0, 0)}, {wheat, Vec3(x1, y1, 0)}, {wheat, Vec3(x2, y2, 0)}});
        }
    });
}

void LookAtRequests(float x, float z, float dialogue) {
    AbstractTutorialSequence::ZoomToStartSequences();
    // Without a parking place only the unlocking and the camera move are left out; the
    // conversation still changes in the next frame.
    if (QteDrawTarget* parking = FindAnywhere<QteDrawTarget>(Search::All)) {
        parking->Locked = false;
        FarmCamera::LookAt(parking->GetEffectAnchor()->Position() + Vec3(x, 0, z), false, true);
    }
    // The conversation that calls this cannot be stopped from within.
    NextFrameCall(TutorialManager::instance, [dialogue] {
        // Stops the running conversation before the next one is played. Then `dialogue` chooses: 0
        // plays a conversation, 1 shows a single bubble, and -1 leaves it at the stop.
        ConversationManager::instance->Stop();
        if (dialogue == 0)
            ConversationManager::instance->Play("Tutorial_orders_1");
        else if (dialogue > 0)
            ShowBubbleById("Conversation_Tutorial_orders_2_2");
    });
    UIManager::instance->HideDevkeys();
}

const LuaRegistrator tutorialFunctions([](Script& script) {
    // Being static, the reference can be used by the functions below without a capture, and stays
    // valid after this registration has returned.
    static const Ref<TutorialManager>& lessons = TutorialManager::instance;
    script.Register("tutorialCompleted", [] { return lessons->IsTutorialCompleted(); });
    script.Register("tutorialSequenceCompleted", [](std::string name) { return lessons->SequenceIsCompleted(name); });
    script.Register("startTutorial", [](std::string name) { StartTutorial(name); });
    script.Register("playFieldTutor", [] { StartTutorial(Lessons::FieldProduction); });
    script.Register("tutorCompleteSequence", [](std::string name) { lessons->CompleteSequence(name); });
    script.Register("tutorStop", [] { lessons->TutorStop(); });
    script.Register("tutorFallback", [](float step) {
        // Without a running lesson there is nothing to fall back in, and the call does nothing.
        // The script's number is rounded down, so 2.7 becomes step 2; a plain cast would turn -0.5
        // into 0, while this gives -1.
        if (TutorialSequence* running = lessons->Current())
            running->FallbackSequencePart(static_cast<int>(std::floor(step)));
    });
    script.Register("lookAtRequests", LookAtRequests);

    script.Register("showBubble", [](std::string id) { ShowBubbleById(id); });
    script.Register("hb", [] {
        // Takes away the bubble that `showBubble` put up; no id is needed, since the hiding isn't
        // tied to a certain line.
        TutorialBubble::Hide();
        UIManager::instance->HideDevkeys();
    });
    script.Register("showArrow", ShowArrowAtNode);
    script.Register("showDragField", ShowDragField);
});

}  // namespace
}  // namespace game
