#include "game/people/window/AccountCards.h"

#include "engine/core/Parse.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/interface/controls/Sprites.h"
#include "game/people/skills/SkillUtils.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/IWorkersTarget.h"
#include "game/people/workers/WorkersManager.h"

namespace game {
namespace {

struct TrainingLook {
    std::string_view Card, NameColor, WorkplaceColor;
};
constexpr TrainingLook MaxedLook{"cell-buy", "#C6542A", "#CD8962"};
constexpr TrainingLook CanLevelLook{"card-selected", "#0E80B7", "#44ADE0"};
constexpr TrainingLook PlainLook{"card", "#7F5151", "#BC9974"};
constexpr std::string_view NoWorkColor = "#EF5C5C";

}  // namespace

COMPONENT(UIWorkerAccountItem)
COMPONENT(UIWorkerAccountPopup)

void UIWorkerAccountItem::SetContent(FarmWorker& worker, const WorkerIconClicks& clicks) {
    _worker = &worker;
    const bool isMaxed = worker.Training().IsMaxSkillLevel(), canLevel = !isMaxed && worker.Training().CanLevel();
    const TrainingLook& look = isMaxed ? MaxedLook : canLevel ? CanLevelLook : PlainLook;
    _maxLevel->SetActive(isMaxed);
    _canLevel->SetActive(canLevel);
    _cardBg->SetLook(look.Card);

    Color nameColor;
    Parse(look.NameColor, nameColor);
    _workerInfo->SetContent(worker, clicks, nameColor);
    UpdateWorkerPlace(look.WorkplaceColor);
}

void UIWorkerAccountItem::UpdateWorkerPlace(std::string_view color) {
    const IWorkersTarget* workplace = _worker->BuildingTarget();
    _workerSleep->SetActive(!workplace);
    _workerInfo->SetPortraitBg(workplace ? GetAssignBgPath(workplace->BuildingData()) : "");
    _workPlaceIcon->SetPicture(workplace ? GetAssignIconPath(workplace->BuildingData()) : "");
    SetShown(_workPlaceIcon, workplace);
    _workPlaceCaption->SetTerm(workplace ? workplace->BuildingData().Name : "menu_workers_no_work");
    Parse(workplace ? color : NoWorkColor, _workPlaceCaption->Ink.emplace());

    _invalidSkillWarning->SetActive(ShowSkillWarnings());
    _workerInfo->FirstSkill()->SetGrayscale(ShowSkillWarnings());
}

bool UIWorkerAccountItem::CanBeRemoved() const {
    return _worker->IsFree() || _worker->BuildingTarget()->CanFreeWorker(*_worker);
}

bool UIWorkerAccountItem::ShowSkillWarnings() const {
    const std::vector<WorkerSkillState>& skills = _worker->SaveState().Skills;
    return !_worker->IsFree() && !skills.empty() &&
           !SkillUtils::HelpsAt(skills.front(), _worker->BuildingTarget()->BuildingData().Id);
}

void UIWorkerAccountPopup::Initialize() {
    UITooltipBase::Initialize();
    const auto forward = [this](UIButton& button, Event<>& event) {
        for (Event<>* click : {&button.OnClick, &button.OnLockedClick})
            click->Add(this, [&event] { event.Raise(); });
    };
    forward(*_find, OnFindClick);
    forward(*_remove, OnRemoveClick);
    forward(*_lvlUp, OnLevelUpClick);
}

void UIWorkerAccountPopup::Show(UIWorkerAccountItem& item, bool fromBottom) {
    const FarmWorker* worker = item.Worker();
    if (!worker)
        return;
    _remove->SetEnabled(item.CanBeRemoved() && WorkersManager::instance->CanRemoveWorker(worker->WorkerId()));
    _lvlUp->SetEnabled(!worker->Training().IsMaxSkillLevel());
    _wrongSkillCaption->SetActive(item.ShowSkillWarnings());
    UITooltipBase::Show(&item);
    PointAt(*item.GetNode(), 1, !fromBottom);
}

}  // namespace game
