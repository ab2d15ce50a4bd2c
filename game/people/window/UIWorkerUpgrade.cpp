#include "game/people/window/UIWorkerUpgrade.h"

#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/counters/CityRatingView.h"
#include "game/economy/items/UIRequestRewardItem.h"
#include "game/economy/spending/MissingItems.h"
#include "game/interface/Fades.h"
#include "game/people/skills/SkillUtils.h"
#include "game/people/workers/FarmWorker.h"

namespace game {
namespace {

void ShowSkillWithPercent(const WorkerSkillState& skill, UIWorkerSkillIcon& icon, Text& percent) {
    icon.SetContent(&skill, {}, true);
    percent.SetTerm("Unit_percent", TextParameters(SkillUtils::GetEfficiencyPercent(skill)));
}

}  // namespace

COMPONENT(UIWorkerUpgrade)

void UIWorkerUpgrade::Initialize() {
    UIPopupBase::Initialize();
    _upgradeButton->OnClick.Add(this, &UIWorkerUpgrade::TryUpgrade);
    _upgradeButton->OnLockedClick.Add(this, &UIWorkerUpgrade::HandleLockedClick);
    _cityRatingView->OnClick.Add(this, [this] {
        _cityRatingTooltip->Show(_cityRatingView, LocalizationEngine::GetTerm("required_city_rating"));
    });
}

void UIWorkerUpgrade::Opened() {
    EventAggregator::instance->OnInventoryItemsChanged.Add(WhileOpen(), [this] {
        if (_worker && !_levelingInProgress)
            UpdateOfferView();
    });
}

void UIWorkerUpgrade::SetContent(FarmWorker& worker) {
    _worker = &worker;
    const WorkerState& state = worker.SaveState();
    _workerName->SetTerm(state.UniqueName);
    _portrait->SetPicture(worker.Portrait());

    _levelingInProgress = false;
    _upgradeAnimation->Play("rest");
    SetOpacity(_descriptionLocale->GetNode(), 1);
    SetOpacity(_congratsCanvas, 0);
    UpdateSkillsView();
    UpdateOfferView();
}

void UIWorkerUpgrade::UpdateSkillsView() {
    if (const auto& skills = _worker->SaveState().Skills; !skills.empty())
        ShowSkillWithPercent(skills.front(), *_currentLevelSkill, *_efficiencyCurrent);
}

void UIWorkerUpgrade::UpdateOfferView() {
    const bool isMaxed = _worker->Training().IsMaxSkillLevel();
    for (Node* part : {_newSkillObject.Get(), _arrowBetweenSkills.Get(), _nextRecipe->GetNode(), _priceObject.Get()})
        part->SetActive(!isMaxed);
    _upgradeButton->SetEnabled(!isMaxed && _worker->Training().RequirementCheck());
    if (isMaxed)
        return _descriptionLocale->SetTerm(DB::WorkerSettings().WorkerMaxLevelCaption);

    const WorkerSkillState& current = _worker->SaveState().Skills.front();
    WorkerSkillState next = current;
    ++next.Level;
    ShowSkillWithPercent(next, *_nextLevelSkill, *_efficiencyNext);
    _nextRecipe->SetContent(&next);
    _nextRecipe->Show(SkillUtils::HasUniqueRecipesForLevel(next) && !SkillUtils::HasUniqueRecipesForLevel(current));
    const cfg::WorkerSkill& skill = next.Skill() ? *next.Skill() : SkillUtils::NullSkill();
    _descriptionLocale->SetTerm("Worker_upgrade_description", {LocalizationEngine::GetTerm(skill.NameLocale)});
    UpdateUpgradePriceView();
    UpdateRequirementView();
}

void UIWorkerUpgrade::UpdateUpgradePriceView() {
    const std::vector<cfg::ItemPile> cost = _worker->Training().GetUpgradeCost();
    for (size_t i = 0; i < _startPrice.size(); ++i) {
        UIRequestRewardItem& line = *_startPrice[i];
        line.Show(i < cost.size());
        if (i >= cost.size())
            continue;
        line.SetContent(ItemPileState::Create(cost[i]), true);
        line.Count->SetStyle(line.HaveEnoughResources() ? "number-enough" : "number-short");
    }
}

void UIWorkerUpgrade::UpdateRequirementView() {
    const bool isMet = _worker->Training().RequirementCheck();
    _priceParentObject->SetActive(isMet);
    _requirementParentObject->SetActive(!isMet);
    for (const cfg::ItemPile& pile : _worker->Training().GetUpgradeRequirement()) {
        if (pile.Item == &InventoryManager::CityRating())
            _cityRatingView->SetRatingNeed(pile.Count);
    }
}

void UIWorkerUpgrade::TryUpgrade() {
    if (!_worker || _levelingInProgress)
        return;
    // Set first, or the window would show the next training as this one is paid.
    _levelingInProgress = true;
    const TrainingResult result = _worker->Training().TryTrain();
    _levelingInProgress = result == TrainingResult::Trained;
    if (result == TrainingResult::MissingItems) {
        return OfferMissing(_worker->Training().GetUpgradeCost(), {.Type = ResourceType::FairToken,
                                                                   .From = PrevWindow::Undefined,
                                                                   .Parent = this,
                                                                   .Retry = {WhileOpen(), [this] { TryUpgrade(); }}});
    }
    if (result != TrainingResult::Trained)
        return HandleLockedClick();

    ++_upgradeCounter;
    _upgradeButton->SetEnabled(false);
    _upgradeAnimation->Play("icons_collide");
}

void UIWorkerUpgrade::HandleLockedClick() {
    if (!_worker || _levelingInProgress)
        return;
    SkillUtils::ShowLevelingLockCaption(*_worker);
    if (!_worker->Training().RequirementCheck()) {
        EventAggregator::instance->HandleNotEnoughCityRating("Worker_Upgrade", std::to_string(_worker->WorkerId()),
                                                             _cityRatingView->Amount);
    }
}

void UIWorkerUpgrade::Timeline_IconsCollided() {
    SoundEngine::PlaySound("reward");
}

void UIWorkerUpgrade::Timeline_ChangeToCongrats() {
    CrossFade(true);
    UpdateSkillsView();
    _portrait->SetPicture(_worker->Portrait());
}

void UIWorkerUpgrade::Timeline_ChangeToDescription() {
    CrossFade(false);
    _levelingInProgress = false;
    UpdateOfferView();
}

void UIWorkerUpgrade::CrossFade(bool toCongrats) {
    const float seconds = DB::UiSettings().ButtonShowTime / 2;
    Fade(WhileOpen(), _descriptionLocale->GetNode(), toCongrats ? 0 : 1, seconds);
    Fade(WhileOpen(), _congratsCanvas, toCongrats ? 1 : 0, seconds);
}

void UIWorkerUpgrade::HandleDeactivationStarted() {
    const bool hasTrained = std::exchange(_upgradeCounter, 0) > 0;
    if (!hasTrained && _worker && !InventoryManager::instance->CanTake(_worker->Training().GetUpgradeCost()))
        EventAggregator::instance->HandlePurchaseGivenUp(PrevWindow::WorkerUpgrade);
    UIPopupBase::HandleDeactivationStarted();
}

}  // namespace game
