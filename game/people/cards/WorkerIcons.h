#pragma once

#include <optional>
#include <vector>

#include "engine/core/Callback.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/player/state/WorkerStates.h"

namespace cfg {
struct WorkerPerk;
}

namespace engine {
class Animator;
}

// The three icons that say what a worker can do. What they say when they are tapped is in WorkerTooltips.h.

namespace game {

/// Shows the background that goes with a skill's level, and hides the others. Each serves three levels, and the last
/// one all above.
void ShowSkillTier(const std::vector<Ref<Graphic>>& backgrounds, int level);

/// The icon of a skill, with its level. Its template is "UI/People/SkillIcon".
class UIWorkerSkillIcon : public UIButton {
public:
    /// Whether the skill fits the building for which a worker is chosen.
    bool Focused = false;

    /// Shows a skill. Null keeps the picture of the last one.
    void SetContent(const WorkerSkillState* skillState, Callback<UIWorkerSkillIcon&> onClick, bool showLevel);
    const WorkerSkillState* State() const { return _state ? &*_state : nullptr; }
    void SetGrayscale(bool gray);
    void SetFocus(bool focus);

protected:
    void Initialize() override;

private:
    Ref<Image> _picture;
    Ref<Text> _levelCaption;
    Ref<Node> _skillLevelContainer;
    std::vector<Ref<Graphic>> _skillBack;

    std::optional<WorkerSkillState> _state;
    Callback<UIWorkerSkillIcon&> _onClick;

    BOOST_DESCRIBE_CLASS(UIWorkerSkillIcon, (UIButton), (), (),
                         (_picture, _levelCaption, _skillLevelContainer, _skillBack))
};

/// The icon of a skill that can draw the eye to itself, and to the time that it saves. Its template is
/// "UI/People/CardSkillIcon".
class UIWorkerCardSkillIcon : public UIWorkerSkillIcon {
public:
    void BumpIcon();
    void AbortBump();
    void ToggleShine(bool isOn);
    /// Shows or hides the time that the skill saves. Only a focused icon shows it.
    void ToggleEfficiency(bool efficiencyOn);
    void SetEfficiency(int percentage);

private:
    Animator& BumpAnimator() const;

    Ref<Text> _efficiency;

    BOOST_DESCRIBE_CLASS(UIWorkerCardSkillIcon, (UIWorkerSkillIcon), (), (), (_efficiency))
};

/// The icon of a perk. Its template is "UI/People/PerkIcon".
class UIPerkIcon : public UIButton {
public:
    /// Shows a perk, in grey until the skills unlock it. The icon is hidden for null.
    void SetContent(const cfg::WorkerPerk* perk, const std::vector<WorkerSkillState>& skills);
    /// Shows the first of a worker's perks.
    void SetContent(const WorkerState& worker);
    /// Greys the icon out, for a place at which the perk is of no use.
    void SetDisable() { ShowLook(false, true); }

    const cfg::WorkerPerk* Data() const { return _data; }
    bool IsLocked() const { return _isLocked; }

private:
    void ShowLook(bool isPremium, bool isGrey);

    Ref<Image> _perkIcon;
    Ref<Graphic> _perkBackNormal, _perkBackPremium;
    Ref<Node> _lock;

    const cfg::WorkerPerk* _data = nullptr;
    bool _isLocked = false;

    BOOST_DESCRIBE_CLASS(UIPerkIcon, (UIButton), (), (), (_perkIcon, _perkBackNormal, _perkBackPremium, _lock))
};

/// Shows whether a skill has unlocked a recipe of its own, and for what kind of building. Its template is
/// "UI/People/RecipeIcon".
class UIBonusRecipeIcon : public UIButton {
public:
    /// Takes a skill, or null. Returns whether it has unlocked a recipe.
    bool SetContent(const WorkerSkillState* recipeSkill);
    void SetDisable() { ShowRecipe(false); }

    const WorkerSkillState* RecipeSkill() const { return _recipeSkill ? &*_recipeSkill : nullptr; }

private:
    void ShowRecipe(bool hasRecipe);
    static void ToggleIcons(const std::vector<Ref<Node>>& objects, bool isOn);

    Ref<Node> _hasRecipe, _noRecipe;
    std::vector<Ref<Node>> _farmIcons, _factoryIcons, _pastureIcons;

    std::optional<WorkerSkillState> _recipeSkill;

    BOOST_DESCRIBE_CLASS(UIBonusRecipeIcon, (UIButton), (), (),
                         (_hasRecipe, _noRecipe, _farmIcons, _factoryIcons, _pastureIcons))
};

}  // namespace game
