#pragma once

#include <vector>

#include "game/core/EventPayloads.h"
#include "game/interface/overlays/UIPopupBase.h"
#include "game/interface/tooltips/TextTooltips.h"
#include "game/people/cards/WorkerDetails.h"

namespace game {

class CityRatingView;
class UIRequestRewardItem;

/// Trains a worker, one level after the other. The rules are `WorkerTraining`'s.
class UIWorkerUpgrade : public UIPopupBase {
public:
    void SetContent(FarmWorker& worker);

    PrevWindow AsSource() const override { return PrevWindow::WorkerUpgrade; }
    UIButton* Confirm() const { return _upgradeButton; }
    UIComponentBase* CloseButton() const { return _closeButton; }
    /// Whether the worker has learnt something since the popup was opened.
    bool HasTrained() const { return _upgradeCounter > 0; }

private:
    void Initialize() override;
    void Opened() override;
    void HandleDeactivationStarted() override;

    void TryUpgrade();
    void HandleLockedClick();

    /// Shows the skill as it is now.
    void UpdateSkillsView();
    /// Shows what the next level brings and asks for, or that there is none.
    void UpdateOfferView();
    void UpdateUpgradePriceView();
    void UpdateRequirementView();
    void CrossFade(bool toCongrats);

    // Called by the clip of a lesson at its marks, in this order
    void Timeline_IconsCollided();
    void Timeline_ChangeToCongrats();
    void Timeline_ChangeToDescription();

    Ref<UIButton> _upgradeButton;
    Ref<Text> _workerName, _efficiencyCurrent, _efficiencyNext, _descriptionLocale;
    Ref<Image> _portrait;
    Ref<UIWorkerSkillIcon> _currentLevelSkill, _nextLevelSkill;
    /// The recipe or find that the next level brings.
    Ref<UIWorkerRecipeDetail> _nextRecipe;
    std::vector<Ref<UIRequestRewardItem>> _startPrice;
    Ref<CityRatingView> _cityRatingView;
    Ref<UISimpleTextPopup> _cityRatingTooltip;
    Ref<Node> _priceObject, _priceParentObject, _requirementParentObject;
    Ref<Node> _newSkillObject, _arrowBetweenSkills, _congratsCanvas;
    Ref<Animator> _upgradeAnimation;

    Ref<FarmWorker> _worker;
    int _upgradeCounter = 0;
    bool _levelingInProgress = false;

    BOOST_DESCRIBE_CLASS(UIWorkerUpgrade, (UIPopupBase), (), (),
                         (_upgradeButton, _workerName, _efficiencyCurrent, _efficiencyNext, _descriptionLocale,
                          _portrait, _currentLevelSkill, _nextLevelSkill, _nextRecipe, _startPrice, _cityRatingView,
                          _cityRatingTooltip, _priceObject, _priceParentObject, _requirementParentObject,
                          _newSkillObject, _arrowBetweenSkills, _congratsCanvas, _upgradeAnimation,
                          Timeline_IconsCollided, Timeline_ChangeToCongrats, Timeline_ChangeToDescription))
};

}  // namespace game
