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

/// Shows only the one of these that goes with a skill's level: each serves three levels, and the last all above.
void ShowSkillTier(const std::vector<Ref<Graphic>>& backgrounds, int level);

/// A skill and its level: "UI/People/SkillIcon".
class UIWorkerSkillIcon : public UIButton {
public:
    /// The skill fits the building for which a worker is chosen.
    bool Focused = false;

    /// None keeps what it shows.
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

/// One that can draw the eye to itself and to the time that it saves: "UI/People/CardSkillIcon".
class UIWorkerCardSkillIcon : public UIWorkerSkillIcon {
public:
    void BumpIcon();
    void AbortBump();
    void ToggleShine(bool isOn);
    /// Only a focused one shows it.
    void ToggleEfficiency(bool efficiencyOn);
    void SetEfficiency(int percentage);

private:
    Animator& BumpAnimator() const;

    Ref<Text> _efficiency;

    BOOST_DESCRIBE_CLASS(UIWorkerCardSkillIcon, (UIWorkerSkillIcon), (), (), (_efficiency))
};

/// "UI/People/PerkIcon".
class UIPerkIcon : public UIButton {
public:
    /// Hidden for none, and grey until the skills unlock perks.
    void SetContent(const cfg::WorkerPerk* perk, const std::vector<WorkerSkillState>& skills);
    /// The first of a worker's perks.
    void SetContent(const WorkerState& worker);
    /// For a place at which the perk is of no use.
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

/// Whether a skill has unlocked a recipe of its own, and for what kind of building: "UI/People/RecipeIcon".
class UIBonusRecipeIcon : public UIButton {
public:
    /// Whether it has one. The skill may be none.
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
