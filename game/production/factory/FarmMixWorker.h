#pragma once

#include <string>
#include <vector>

#include "game/interface/UIBase.h"

namespace engine {
class Animator;
class Image;
class Text;
}  // namespace engine

namespace game {

class FarmFactory;
class FarmWorker;
class UIBonusRecipeIcon;
class UIButton;
class UIPerkIcon;
class UITextPopup;
class UIWorkerCardSkillIcon;

/// The bubble in which a factory's worker answers a tap on his card.
class FarmMixWorkerBubble : public Component {
public:
    void Show(std::string_view term, float seconds);
    void HideBubble() { GetNode()->SetActive(false); }

private:
    Ref<Text> _text;

    BOOST_DESCRIBE_CLASS(FarmMixWorkerBubble, (Component), (), (), (_text))
};

/// The card of a factory's worker, who works or dozes on it, with the skills that count in this factory.
class FarmMixWorker : public UIBase {
public:
    void SetContent(FarmFactory& factory);
    /// Shows who works in the factory now.
    void HandleWorkerChanged();
    void WorkerPopIn();

    Node* Portrait() const;
    /// The button that opens the list of workers: the one that assigns, or the one that replaces.
    UIButton* ButtonAssignWorker() const;

private:
    void Initialize() override;
    void Update(float deltaTime) override;
    void Disabled() override;
    void MakeRemark();
    void HandleSlotClicked();
    void ShowName(const std::string& term);
    void ShowAbilities(const FarmWorker& worker);

    std::vector<Ref<Node>> _hasWorkerGroup, _noWorkerGroup;
    Ref<UIButton> _assignArea, _assignButton, _replaceWorker;
    Ref<Image> _workerVisual;
    Ref<Animator> _workerAnimator;
    /// Two clouds over a working figure: the first for a worker without a skill for the factory, the second for one
    /// with it.
    Ref<Node> _workCloud, _perkWorkCloud;
    Ref<Text> _name;
    Ref<UIWorkerCardSkillIcon> _skillIcon;
    Ref<UIPerkIcon> _perkIcon;
    Ref<UIBonusRecipeIcon> _recipeIcon;
    Ref<Node> _wrongSkillIcon;
    Ref<UITextPopup> _skillTooltip;
    Ref<FarmMixWorkerBubble> _bubble;

    Ref<FarmFactory> _factory;

    BOOST_DESCRIBE_CLASS(FarmMixWorker, (UIBase), (), (),
                         (_hasWorkerGroup, _noWorkerGroup, _assignArea, _assignButton, _replaceWorker, _workerVisual,
                          _workerAnimator, _workCloud, _perkWorkCloud, _name, _skillIcon, _perkIcon, _recipeIcon,
                          _wrongSkillIcon, _skillTooltip, _bubble))
};

}  // namespace game
