#pragma once

#include "game/farm/construction/IBuilderView.h"
#include "game/farm/views/SceneObjectView.h"

namespace game {

class EvolvableSceneObject;
class UIOrbSocialConstruction;
class UIWindowResourceSpendBase;

/// An object that is built or upgraded in paid stages. It leads through one stage: the price for starting, the wait or
/// its speed-up, the price for finishing, and the change into the next stage. A restart resumes at any of these steps.
class EvolvableView : public SceneObjectView, public IBuilderView {
public:
    void Initialize(SceneObjectBase& sceneObject, bool initialCreation) override;
    void Remove() override;

    EvolvableSceneObject& Evolvable() const;
    /// The orb over the construction. Null until the site is shown.
    UIOrbSocialConstruction* ConstructionOrb() const;
    Node* OrbTransform() const override;

    /// The player skips the rest of the building time for gems, and is led on to the finish.
    void HandleSpeedup();
    /// Asks the player for the next payment.
    void OpenResourcesWindow();
    /// The player makes the next payment. If he can, `window` closes, where one is given; if not, he is told so.
    void HandleConstructionPaid(UIWindowResourceSpendBase* window);

protected:
    /// Seconds from the finish to the change into the next stage.
    virtual float DisappearDelay() const { return 0.1f; }
    /// Whether a scaffolding of the footprint's size stands around the object while it is built.
    virtual bool HasScaffolding() const { return false; }
    /// Shows the site and its orb as the saved state has them.
    void InitializeInProgress();
    virtual void FinishConstruction();

    /// A tap takes the stage's next step.
    void HandleConstructionClick();

private:
    /// `initial` is false for work that went on while the game was closed.
    void HandleBeginConstruction(bool initial);
    void HandleTimerIsReady();
    /// Asks for the price of finishing, or finishes at once where there is none.
    void FinishConstructionResource();
    void BeginFinishDialogue();
    /// Whatever waits for a free screen would be closed by what the new building has to say.
    void HoldScreen();
    void PutUpScaffolding();
    void CreateOrb();
    void UpdateOrbVisibility();
    /// Plays the sound and the conversation with which new work begins.
    void AnnounceConstruction();
    void HandleUpdate();
    void ShowProgress();
    void StartFinishAnimation();
    void RemoveFromScene(float removeTime, bool isFinal);

    Ref<UIOrbSocialConstruction> _constructionOrb;
    Ref<Node> _scaffolding;
    Subscription _ticking;
    Own<Object> _unveiling;  // from the last payment until the next stage stands
    bool _done = false;
};

}  // namespace game
