#include "game/people/hiring/HirePopups.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/utils/Sequences.h"

namespace game {

COMPONENT(UIPopupHireAccept)
COMPONENT(UIWindowWorkerSkip)
COMPONENT(UIPopupConfirmRemove)

void UIPopupHireAccept::Initialize() {
    UIPopupBase::Initialize();
    _welcomeButton->OnClick.Add(this, &UIPopupHireAccept::Close);
}

void UIPopupHireAccept::SetContent(const WorkerState& worker) {
    for (int i = 0; i < std::ssize(_skillDetails); ++i)
        _skillDetails[i]->SetContent(ElementAt(worker.Skills, i));
    const WorkerSkillState* firstSkill = ElementAt(worker.Skills, 0);
    _recipeDetail->SetContent(firstSkill);
    _perkDetail->SetContent(worker);

    _workerName->SetTerm(worker.UniqueName);
    _workerImage->SetPicture(worker.Data() ? GetListIconPath(*worker.Data()) : "");
    const int level = firstSkill ? firstSkill->Level : 0;
    _workerLevel->SetParameters({std::to_string(level + 1)});
    ShowSkillTier(_portraitBack, level);
    SoundEngine::PlaySound("reward");
}

void PartingQuestion::Initialize() {
    UIPopupBase::Initialize();
    _cancelButton->OnClick.Add(this, &PartingQuestion::Close);
    _yesButton->OnClick.Add(this, &PartingQuestion::HandleOkClick);
}

void PartingQuestion::Opened() {
    EventAggregator::instance->OnWorkerHireRefreshed.Add(WhileOpen(), [this] {
        // The answer goes with the candidate whom it was about.
        if (!_onConfirm)
            Close();
    });
}

void PartingQuestion::HandleOkClick() {
    std::exchange(_onConfirm, {})();
    Close();
}

}  // namespace game
