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

    /// Plays the building's conversation, if it has one, and then lets the player choose a look.
    void ShowDialogue();
    /// Lets the player choose where there are several looks, and else takes the only one.
    void StartSkinChoose();
    /// Gives the building a look that the player owns from now on.
    void ApplySkin(const cfg::CommunalChoice& selectedSkin);

private:
    void InitializeLook();
    void UseDefaultSkin();
    void OpenChoice();
    void ConfirmChoice(UIContextMenuSocialSkin& window, const cfg::CommunalChoice& selectedSkin);
    void BringIntoView() const;

    void SetNoSkinFake(bool withOrb);
    void RemoveFake();

    /// Null for a building that has only one look.
    Ref<SkinSelectableComponentView> _skinComponent;
    Ref<Node> _fakeVisualContainer;
    Ref<UIOrbCommunalFakeReady> _fakeReady;
    Subscription _conversationEnd;
};

}  // namespace game
