#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "game/core/EventPayloads.h"
#include "game/people/cards/WorkerTooltips.h"

namespace game {

/// A worker or a candidate at a glance: portrait, name, skills, perk and recipe. "UI/People/WorkerInfo".
class UIWorkerHireInfo : public UIBase {
public:
    /// Without a `customPortrait` it is that of the look.
    void SetContent(const WorkerPreview& worker, WorkerIconClicks clicks, std::string_view customPortrait = {});
    void SetContent(const FarmWorker& worker, WorkerIconClicks clicks, std::optional<Color> nameColor = {});

    /// Behind the portrait, until the next content. Empty is plain.
    void SetPortraitBg(std::string_view picture);

    UIWorkerSkillIcon* FirstSkill() const { return _skillItems.front(); }
    void ResizeSkillIcons(int toSize);

private:
    void Initialize() override;
    void Describe(std::string_view portrait, std::string_view nameTerm, const std::vector<WorkerSkillState>& skills,
                  WorkerIconClicks clicks);

    Ref<Text> _nameCaption;
    Ref<Image> _portrait, _portraitBg;
    std::vector<Ref<UIWorkerSkillIcon>> _skillItems;
    Ref<UIPerkIcon> _perkIcon;
    Ref<UIBonusRecipeIcon> _recipeIcon;

    WorkerIconClicks _clicks;

    BOOST_DESCRIBE_CLASS(UIWorkerHireInfo, (UIBase), (), (),
                         (_nameCaption, _portrait, _portraitBg, _skillItems, _perkIcon, _recipeIcon))
};

// Rows that spell out what an icon stands for.

class UIWorkerSkillDetail : public UIComponentBase {
public:
    /// None shows the skill that stands for having none.
    void SetContent(const WorkerSkillState* skillState);

private:
    Ref<Text> _nameCaption, _description;
    Ref<UIWorkerSkillIcon> _icon;

    BOOST_DESCRIBE_CLASS(UIWorkerSkillDetail, (UIComponentBase), (), (), (_nameCaption, _description, _icon))
};

class UIWorkerPerkDetail : public UIComponentBase {
public:
    /// It is hidden for a worker without a perk.
    void SetContent(const WorkerState& worker);

private:
    Ref<Text> _nameCaption, _description;
    Ref<UIPerkIcon> _perk;

    BOOST_DESCRIBE_CLASS(UIWorkerPerkDetail, (UIComponentBase), (), (), (_nameCaption, _description, _perk))
};

class UIWorkerRecipeDetail : public UIComponentBase {
public:
    void SetContent(const WorkerSkillState* state);

private:
    Ref<Text> _description;
    Ref<UIBonusRecipeIcon> _recipe;

    BOOST_DESCRIBE_CLASS(UIWorkerRecipeDetail, (UIComponentBase), (), (), (_description, _recipe))
};

}  // namespace game
