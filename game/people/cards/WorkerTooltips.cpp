#include "game/people/cards/WorkerTooltips.h"

#include "game/configuration/DB.h"
#include "game/configuration/documents/Workers.h"
#include "game/people/skills/SkillUtils.h"

namespace game {

void Explain(UITextPopup& tooltip, UIWorkerSkillIcon& icon) {
    if (const cfg::WorkerSkill* skill = icon.State() ? icon.State()->Skill() : nullptr) {
        const std::string percent = std::to_string(SkillUtils::GetEfficiencyPercent(*icon.State()));
        tooltip.Show(&icon, skill->NameLocale, skill->DescriptionLocale, {percent}, {percent});
    }
}

void Explain(UITextPopup& tooltip, UIPerkIcon& icon) {
    const cfg::WorkerSettings& settings = DB::WorkerSettings();
    if (const cfg::WorkerPerk* perk = icon.Data()) {
        tooltip.Show(&icon, perk->Title, icon.IsLocked() ? settings.WorkerPerkLockedCaption : perk->Description, {},
                     {std::to_string(settings.PerkRequiredLevel + 1)});
    }
}

void Explain(UITextPopup& tooltip, UIBonusRecipeIcon& icon) {
    if (const WorkerSkillState* state = icon.RecipeSkill())
        tooltip.Show(&icon, DB::WorkerSettings().UniqueRecipeToolTipTitle, BonusRecipeDescription(*state));
}

const std::string& BonusRecipeDescription(const WorkerSkillState& state) {
    const bool isToCome = SkillUtils::HasUniqueRecipes(state) && !SkillUtils::HasUniqueRecipesForLevel(state);
    return isToCome || !state.Skill() ? DB::WorkerSettings().UniqueRecipeLockeDescription
                                      : state.Skill()->UniqueRecipeDescription;
}

WorkerIconClicks WorkerIconClicks::ExplainedIn(UITextPopup& tooltip) {
    const auto explain = [&tooltip](auto& icon) { Explain(tooltip, icon); };
    return {{&tooltip, explain}, {&tooltip, explain}, {&tooltip, explain}};
}

}  // namespace game
