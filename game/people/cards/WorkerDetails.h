#pragma once

#include "game/people/cards/WorkerIcons.h"

// Rows that spell out what a worker's icon stands for.

namespace game {

class UIWorkerSkillDetail : public UIComponentBase {
public:
    /// Describes a skill. Null stands for having none, which has a text of its own.
    void SetContent(const WorkerSkillState* skillState);

private:
    Ref<Text> _nameCaption, _description;
    Ref<UIWorkerSkillIcon> _icon;

    BOOST_DESCRIBE_CLASS(UIWorkerSkillDetail, (UIComponentBase), (), (), (_nameCaption, _description, _icon))
};

class UIWorkerPerkDetail : public UIComponentBase {
public:
    /// Describes a worker's perk. The row is hidden for a worker without one.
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
