#include "game/production/factory/FarmMixWorker.h"

#include "engine/motion/NodeTweens.h"
#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/interface/controls/Sprites.h"
#include "game/people/bubbles/FarmBubbleDialogManager.h"
#include "game/people/cards/WorkerTooltips.h"
#include "game/people/workers/FarmWorker.h"
#include "game/production/models/FarmFactory.h"

namespace game {

COMPONENT(FarmMixWorkerBubble)
COMPONENT(FarmMixWorker)

void FarmMixWorkerBubble::Show(std::string_view term, float seconds) {
    constexpr float PopSeconds = 0.25f;
    _text->SetTerm(term);
    GetNode()->SetActive(true);
    GetNode()->SetLocalScale(Vec3(0));
    StopTweens(this);
    TweenScale(this, GetNode(), 1.0f, PopSeconds).With(Ease::OutBack);
    TweenScale(this, GetNode(), 0.0f, PopSeconds).Delay(PopSeconds + seconds).OnComplete([this] { HideBubble(); });
}

void FarmMixWorker::Initialize() {
    UIBase::Initialize();
    _assignArea->OnClick.Add(this, &FarmMixWorker::MakeRemark);
    for (UIButton* button : {_assignArea.Get(), _assignButton.Get(), _replaceWorker.Get()})
        button->OnClick.Add(this, &FarmMixWorker::HandleSlotClicked);
    _perkIcon->OnClick.Add(this, [this] { Explain(*_skillTooltip, *_perkIcon); });
    _recipeIcon->OnClick.Add(this, [this] { Explain(*_skillTooltip, *_recipeIcon); });
}

void FarmMixWorker::SetContent(FarmFactory& factory) {
    _factory = &factory;
    _bubble->HideBubble();
    HandleWorkerChanged();
}

UIButton* FarmMixWorker::ButtonAssignWorker() const {
    return _factory && _factory->HasWorker() ? _replaceWorker : _assignButton;
}

Node* FarmMixWorker::Portrait() const {
    return _assignArea->GetNode();
}

void FarmMixWorker::Disabled() {
    UIBase::Disabled();
    _bubble->HideBubble();
}

void FarmMixWorker::MakeRemark() {
    const FarmWorker* worker = _factory ? _factory->GetWorker() : nullptr;
    if (!worker)
        return;
    if (const auto remark = FarmBubbleDialogManager::instance->TryBeginRemark(worker->Data()))
        _bubble->Show(remark->Term, remark->Seconds);
}

void FarmMixWorker::HandleSlotClicked() {
    if (_factory)
        EventAggregator::instance->HandleWorkerAssignClick(_factory, 0);
}

void FarmMixWorker::HandleWorkerChanged() {
    const FarmWorker* worker = _factory ? _factory->GetWorker() : nullptr;
    for (Node* node : _hasWorkerGroup)
        node->SetActive(worker != nullptr);
    for (Node* node : _noWorkerGroup)
        node->SetActive(!worker);
    _skillTooltip->Hide();
    if (!worker)
        return;
    ShowName(worker->NameTerm());
    _workerVisual->SetPicture(worker->Portrait());
    ShowAbilities(*worker);
}

void FarmMixWorker::ShowName(const std::string& term) {
    constexpr int LongestName = 9, RoomBesideDots = 8;
    if (LocalizationEngine::GetTermWithLimit(term, LongestName) == LocalizationEngine::GetTerm(term))
        _name->SetTerm(term);
    else
        _name->SetText(LocalizationEngine::GetTermWithLimit(term, RoomBesideDots));
}

void FarmMixWorker::ShowAbilities(const FarmWorker& worker) {
    _perkIcon->SetContent(worker.SaveState());
    _recipeIcon->SetContent(worker.Skills().empty() ? nullptr : &worker.Skills().front());

    const WorkerSkillState* skill = worker.TryGetSkill(*_factory);
    const cfg::WorkerSkill* needed = _factory->CachedNeedSkill();
    SetShown(_skillIcon, skill || needed);
    _wrongSkillIcon->SetActive(!skill);
    _workCloud->SetActive(!skill);
    _perkWorkCloud->SetActive(skill);
    if (skill) {
        _skillIcon->SetContent(skill, WorkerIconClicks::ExplainedIn(*_skillTooltip).OnSkillClick, true);
    } else if (needed) {
        const WorkerSkillState lacking{.SkillId = needed->Id};
        const auto explain = [this, needed](UIWorkerSkillIcon& icon) {
            _skillTooltip->Show(&icon, needed->NameLocale, "menu_device_wrong_perk");
        };
        _skillIcon->SetContent(&lacking, {this, explain}, false);
    }
    _skillIcon->SetGrayscale(!skill);
    _skillIcon->ToggleShine(skill != nullptr);
    if (!skill) {
        _perkIcon->SetDisable();
        _recipeIcon->SetDisable();
    }
}

void FarmMixWorker::WorkerPopIn() {
    FinishTweens(Portrait());
    PunchScale(this, Portrait(), Vec3(0.15f), 0.45f, 3);
}

void FarmMixWorker::Update(float /*deltaTime*/) {
    _workerAnimator->SetBool("Working", _factory && _factory->HasWork() && !_factory->IsBlocked());
}

}  // namespace game
