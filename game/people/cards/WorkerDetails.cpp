#include "game/people/cards/WorkerDetails.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/documents/Workers.h"
#include "game/interface/controls/Sprites.h"
#include "game/people/cards/WorkerTooltips.h"
#include "game/people/skills/SkillUtils.h"

namespace game {

COMPONENT(UIWorkerSkillDetail)
COMPONENT(UIWorkerPerkDetail)
COMPONENT(UIWorkerRecipeDetail)

void UIWorkerSkillDetail::SetContent(const WorkerSkillState* skillState) {
    const bool isReal = skillState && skillState->Skill();
    const WorkerSkillState shown = isReal ? *skillState : WorkerSkillState{SkillUtils::NullSkill().Id};
    SetShown(_nameCaption, isReal);
    _nameCaption->SetTerm(shown.Skill()->NameLocale);
    SkillUtils::SkillStateLocaleSet(*_description, shown);
    _icon->SetContent(&shown, {}, isReal);
}

void UIWorkerPerkDetail::SetContent(const WorkerState& worker) {
    _perk->SetContent(worker);
    const cfg::WorkerPerk* perk = _perk->Data();
    Show(perk);
    if (!perk)
        return;
    _nameCaption->SetTerm(perk->Title);
    _description->SetTerm(perk->Description);
}

void UIWorkerRecipeDetail::SetContent(const WorkerSkillState* state) {
    _recipe->SetContent(state);
    _description->SetTerm(state ? BonusRecipeDescription(*state) : "");
}

}  // namespace game
