#pragma once

#include "game/farm/views/SceneObjectView.h"
#include "game/people/jobs/TaskBuilding.h"

namespace cfg {
struct CommunalChoice;
}

namespace game {

class FarmCommunal;
class SkinSelectableComponentView;
class UIContextMenuSocialSkin;
class UIOrbCommunalFakeReady;

/// A building of the town. When it is finished the player chooses its look, and until then its building site stands in
/// for it. Afterwards it has requests for the heroes.
class CommunalView : public SceneObjectView, public TaskBuilding {
public:
    using SceneObjectView::OffsetTransform;

    CommunalView();

    void Initialize(SceneObjectBase& sceneObject, bool initialCreation) override;
    void PostInitialize() override;
    void Remove() override;
    FarmCommunal& Communal() const;

    void HandleClick() override;
    void Click() override;
    void EnterUi() override;
    void ExitUi() override;

    /// Its conversation, if it has one, and then the choice.
    void ShowDialogue();
    /// Asks only where there are several looks.
    void StartSkinChoose();
    /// It wears this look from now on, and the player owns it.
    void ApplySkin(const cfg::CommunalChoice& selectedSkin);

private:
    void InitializeLook();
    const cfg::SceneObject* FindParentStage() const;
    void UseDefaultSkin();
    void OpenChoice();
    void ConfirmChoice(UIContextMenuSocialSkin& window, const cfg::CommunalChoice& selectedSkin);
    void BringIntoView() const;

    void SetNoSkinFake(bool withOrb);
    void RemoveFake();

    /// None for a building that has only one look.
    Ref<SkinSelectableComponentView> _skinComponent;
    Ref<Node> _fakeVisualContainer;
    Ref<UIOrbCommunalFakeReady> _fakeReady;
    Subscription _conversationEnd;
};

}  // namespace game
