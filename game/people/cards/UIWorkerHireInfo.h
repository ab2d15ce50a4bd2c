#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "game/core/EventPayloads.h"
#include "game/people/cards/WorkerTooltips.h"

namespace game {

/// A worker or a candidate at a glance: portrait, name, skills, perk and recipe. Its template is
/// "UI/People/WorkerInfo".
class UIWorkerHireInfo : public UIBase {
public:
    /// Shows a candidate. An empty `customPortrait` stands for the portrait of the look.
    void SetContent(const WorkerPreview& worker, WorkerIconClicks clicks, std::string_view customPortrait = {});
    void SetContent(const FarmWorker& worker, WorkerIconClicks clicks, std::optional<Color> nameColor = {});

    /// Sets the picture behind the portrait, until the next content. An empty name removes it.
    void SetPortraitBg(std::string_view picture);

    UIWorkerSkillIcon* FirstSkill() const { return _skillItems.front(); }

    // Nothing calls this at present.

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

}  // namespace game
