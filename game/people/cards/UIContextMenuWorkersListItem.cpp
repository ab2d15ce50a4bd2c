#include "game/people/cards/UIContextMenuWorkersListItem.h"

#include <algorithm>

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/utils/Sequences.h"
#include "game/interface/Fades.h"
#include "game/people/skills/SkillUtils.h"
#include "game/people/workers/BuildingObjectBase.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/WorkersManager.h"

namespace game {

COMPONENT(UIContextMenuWorkersListItem)

void UIContextMenuWorkersListItem::Initialize() {
    UIWorkerPanelElement::Initialize();
    _workerAssignButton->OnClick.Add(this, [this] { OnWorkerAssignClicked.Raise(this); });
    _assignedButton->OnClick.Add(this, &UIContextMenuWorkersListItem::HandleRemoveClicked);
}

void UIContextMenuWorkersListItem::SetContent(FarmWorker* farmWorker) {
    Data = farmWorker;
}

void UIContextMenuWorkersListItem::Refresh(const BuildingObjectBase* target, bool animate) {
    UpdateView(animate);
    UpdateSkills(target);
    UpdatePerk();
    UpdateWorkerPlace(false);
}

void UIContextMenuWorkersListItem::UpdateView(bool animate) {
    const WorkerState& worker = Data->SaveState();
    _name->SetTerm(worker.UniqueName);
    _characterImage->SetColor({});

    Node* portrait = _characterImage->GetNode();
    FinishTweens(portrait);
    SetOpacity(portrait, animate ? 0 : 1);
    if (animate)
        Fade(portrait, portrait, 1, 0.2f);
}

void UIContextMenuWorkersListItem::UpdateSkills(const BuildingObjectBase* contextDevice) {
    const std::vector<WorkerSkillState>& skills = Data->SaveState().Skills;
    _skillsContainer->SetActive(!skills.empty());
    _recipeIcon->SetContent(ElementAt(skills, 0));
    _hasSkill = false;
    for (int i = 0; i < std::ssize(_skillIcons); ++i) {
        UIWorkerCardSkillIcon& icon = *_skillIcons[i];
        const WorkerSkillState* skill = ElementAt(skills, i);
        icon.Show(skill);
        icon.SetContent(skill, {}, true);
        if (!skill || !contextDevice)
            continue;
        const bool fits = SkillUtils::HelpsAt(*skill, contextDevice->DataId());
        icon.ToggleShine(false);
        icon.SetFocus(fits);
        icon.SetEfficiency(SkillUtils::GetEfficiencyPercent(*skill));
        _hasSkill |= fits && Data->IsFree();
    }
}

void UIContextMenuWorkersListItem::UpdatePerk() {
    _perkIcon->SetContent(Data->SaveState());
}

void UIContextMenuWorkersListItem::UpdateWorkerPlace(bool animate) {
    _switchPlaceSequence.Stop();
    if (!animate)
        return ShowWorkplace(1);

    constexpr float Swollen = 1.3f;
    Node* next = Data->IsFree() ? _workerSleepImage : _workerPositionBack;
    _switchPlaceSequence = TweenSequence(this)
                               .Append(TweenScale(this, PlaceMark(), Swollen, 0.5f))
                               .AppendCall([this] {
                                   Animate("flash");
                                   ShowWorkplace(Swollen);
                               })
                               .Append(TweenScale(this, next, 1, 0.5f))
                               .Append(TweenScale(this, next, 1.2f, 0.3f))
                               .Append(TweenScale(this, next, 1, 0.3f));
}

void UIContextMenuWorkersListItem::ShowWorkplace(float markScale) {
    const IWorkersTarget* workplace = Data ? Data->BuildingTarget() : nullptr;
    _isShownAtWork = workplace;
    _characterImage->SetPicture(Data ? Data->Portrait() : "");
    _characterPositionLocale->SetTerm(workplace ? workplace->BuildingData().Name : "Menu_worker_sleep_desc");
    if (workplace)
        _workerPositionImage->SetPicture(GetAssignIconPath(workplace->BuildingData()));
    for (Node* mark : {_workerSleepImage.Get(), _workerPositionBack.Get()})
        mark->SetLocalScale(Vec3(mark == PlaceMark() ? markScale : 0));
}

void UIContextMenuWorkersListItem::ToggleLocked(bool isLocked) {
    Locked = isLocked;
    _lockedLook->SetActive(isLocked);
    _unlocked->SetActive(!isLocked && !_hasSkill);
    _perked->SetActive(!isLocked && _hasSkill);
    _characterImage->Greyscale = isLocked;
    _workerAssignButton->SetColor(isLocked ? ButtonColor::Grey : _hasSkill ? ButtonColor::Green : ButtonColor::Blue);
}

void UIContextMenuWorkersListItem::UpdateLocked(bool deviceLock, std::optional<Localization> reason) {
    LockReason = std::move(reason);
    ToggleLocked(deviceLock);
}

void UIContextMenuWorkersListItem::ToggleStudying(bool isStudying) {
    _studyingCaption->SetActive(isStudying);
    _studyingButtonCaption->SetActive(isStudying);
    _skillPanel->SetActive(!isStudying);
}

void UIContextMenuWorkersListItem::ToggleAssigned(bool isAssigned) {
    _assignedButton->Show(isAssigned);
    _assignedButton->SetEnabled(isAssigned);
    _workerAssignButton->Show(!isAssigned);
}

void UIContextMenuWorkersListItem::ToggleSelectedInternal(bool isSelected) {
    for (UIWorkerCardSkillIcon* icon : _skillIcons) {
        if (!isSelected)
            icon->AbortBump();
        else if (icon->Focused)
            icon->BumpIcon();
        icon->ToggleShine(isSelected && icon->Focused);
        icon->ToggleEfficiency(isSelected);
    }
}

void UIContextMenuWorkersListItem::HandleRemoveClicked() {
    if (!Data || Data->IsFree())
        return;
    WorkersManager::instance->SetWorkerFree(*Data->BuildingTarget(), *Data, false);
    OnWorkerRemoveClicked.Raise();
}

}  // namespace game
