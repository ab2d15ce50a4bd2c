#pragma once

#include <optional>
#include <vector>

#include "engine/motion/Tween.h"
#include "game/core/texts/Localization.h"
#include "game/people/cards/UIWorkerPanelElement.h"
#include "game/people/cards/WorkerIcons.h"

namespace game {

/// A worker in the panel in which a building's worker is chosen: what they can do, whether that helps here, and where
/// they work now. Its template is "UI/People/WorkerListCard".
class UIContextMenuWorkersListItem : public UIWorkerPanelElement {
public:
    bool Locked = false;
    std::optional<Localization> LockReason;

    Event<UIContextMenuWorkersListItem*> OnWorkerAssignClicked;
    /// Raised when the worker has been taken off the workplace.
    Event<> OnWorkerRemoveClicked;

    void SetContent(FarmWorker* farmWorker);
    /// Shows the worker anew. `target` is the building for which one is chosen, if any. With `animate` the portrait
    /// fades in.
    void Refresh(const BuildingObjectBase* target, bool animate);
    void UpdateView(bool animate);
    void UpdateSkills(const BuildingObjectBase* contextDevice);
    void UpdatePerk();
    void UpdateWorkerPlace(bool animate);

    void ToggleLocked(bool isLocked);
    void UpdateLocked(bool deviceLock, std::optional<Localization> reason);
    void ToggleStudying(bool isStudying);
    /// Sets whether the worker is at the building already. A button then takes him off, in place of the one to assign.
    void ToggleAssigned(bool isAssigned);
    void ToggleAssignEnabled(bool isEnabled) { _assignedButton->SetEnabled(isEnabled); }
    /// Shakes the card, as one shakes one's head.
    void HandleBlockedClick() { Animate("blocked"); }

    Node* Content() const { return _content; }
    Image* CharacterImage() const { return _characterImage; }
    UIButton* AssignButton() const override { return _workerAssignButton; }

    // Nothing calls this at present.

    void ShowAssignButton(bool show) { _workerAssignButton->Show(show); }

private:
    void Initialize() override;
    void ToggleSelectedInternal(bool isSelected) override;
    void HandleRemoveClicked();
    void ShowWorkplace(float markScale);
    Node* PlaceMark() const { return _isShownAtWork ? _workerPositionBack : _workerSleepImage; }

    Ref<Node> _content;
    Ref<Image> _characterImage, _workerPositionImage;
    std::vector<Ref<UIWorkerCardSkillIcon>> _skillIcons;
    Ref<UIPerkIcon> _perkIcon;
    Ref<UIBonusRecipeIcon> _recipeIcon;
    Ref<Node> _skillPanel, _skillsContainer, _studyingCaption, _studyingButtonCaption;
    Ref<Text> _name, _characterPositionLocale;
    Ref<Node> _workerSleepImage, _workerPositionBack;
    Ref<UIButton> _workerAssignButton, _assignedButton;
    Ref<Node> _lockedLook, _perked, _unlocked;

    RunningTween _switchPlaceSequence;
    bool _isShownAtWork = false;
    /// Whether the worker is free, and has a skill for the building.
    bool _hasSkill = false;

    BOOST_DESCRIBE_CLASS(UIContextMenuWorkersListItem, (UIWorkerPanelElement), (), (),
                         (_content, _characterImage, _workerPositionImage, _skillIcons, _perkIcon, _recipeIcon,
                          _skillPanel, _skillsContainer, _studyingCaption, _studyingButtonCaption, _name,
                          _characterPositionLocale, _workerSleepImage, _workerPositionBack, _workerAssignButton,
                          _assignedButton, _lockedLook, _perked, _unlocked))
};

}  // namespace game
