#pragma once

#include <string>

#include "game/interface/tooltips/TextTooltips.h"
#include "game/people/cards/WorkerIcons.h"

// What a worker's icons say when they are tapped, in whichever window.

namespace game {

// Each has a tooltip say what the icon stands for. An icon that is empty shows none.

void Explain(UITextPopup& tooltip, UIWorkerSkillIcon& icon);
void Explain(UITextPopup& tooltip, UIPerkIcon& icon);
void Explain(UITextPopup& tooltip, UIBonusRecipeIcon& icon);

/// The text key of a skill's own recipe, or of the hint that it is still to be learnt.
const std::string& BonusRecipeDescription(const WorkerSkillState& state);

/// What taps on the three icons do.
struct WorkerIconClicks {
    /// Has a tooltip explain each icon that is tapped.
    static WorkerIconClicks ExplainedIn(UITextPopup& tooltip);

    Callback<UIWorkerSkillIcon&> OnSkillClick;
    Callback<UIPerkIcon&> OnPerkClick;
    Callback<UIBonusRecipeIcon&> OnRecipeClick;
};

}  // namespace game
