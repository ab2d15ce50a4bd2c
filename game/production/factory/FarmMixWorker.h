#pragma once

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

/// What the worker on the card says when he is tapped.
class FarmMixWorkerBubble : public Component {
public:
    void Show(std::string_view term, float seconds);
    void HideBubble() { GetNode()->SetActive(false); }

private:
    Ref<Text> _text;

    BOOST_DESCRIBE_CLASS(FarmMixWorkerBubble, (Component), (), (), (_text))
};

/// The card of a factory's worker: at work or dozing, and with what they are good at here.
class FarmMixWorker : public UIBase {
public:
    void SetContent(FarmFactory& factory);
    /// Shows who works there now.
    void HandleWorkerChanged();
    void WorkerPopIn();

    Node* Portrait() const;
    /// The one of its two that shows: to assign a worker, or to change them.
    UIButton* ButtonAssignWorker() const;

private:
    void Initialize() override;
    void Update(float deltaTime) override;
    void Disabled() override;
    void MakeRemark();
    void HandleSlotClicked();
    void ShowAbilities(const FarmWorker& worker);

    std::vector<Ref<Node>> _hasWorkerGroup, _noWorkerGroup;
    Ref<UIButton> _assignArea, _assignButton, _replaceWorker;
    Ref<Image> _workerVisual;
    Ref<Animator> _workerAnimator;
    /// Over a worker who is busy; the second over one with a skill for the factory.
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
