#pragma once

#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "game/interface/UIComponentBase.h"

namespace cfg {
struct Hero;
}  // namespace cfg

namespace engine {
class Animator;
class Image;
class Text;
}  // namespace engine

namespace game {

class UIButton;
class UIContextMenuHeroes;
struct ItemPileState;

/// A hero's card in the heroes' menu. Selected, it rises and uncovers the button that sends the hero off.
class UIHeroListItem : public UIComponentBase {
public:
    /// Whether the selected card shows how long the job takes, in place of the hero's name.
    bool ShowTimeOnName = false;

    void SetContent(UIContextMenuHeroes& parent, const cfg::Hero& hero);
    void SetAvailable(bool specializationFits, bool queueAvailable);
    void ToggleSelected(bool isSelected);
    /// Shows the price of the job on the button, which has room for the first pile.
    void UpdateCost(const std::vector<ItemPileState>& cost);
    /// Shows how long the job takes this hero. `time` is what it takes one without any bonus, in seconds.
    void UpdateTime(float time);
    void EnableGlowAnimation() { _glowAnimation->SetActive(true); }

    const std::string& CharacterId() const { return _characterId; }
    bool IsSpecializationFits() const { return _isSpecializationFits; }
    bool IsQueueAvailable() const { return _isQueueAvailable; }
    bool IsSelected() const { return _isSelected; }
    /// The share of the job's time that this hero saves. None of a job that runs on its place's own clock.
    float GetHeroTimeCoefficient() const;

    UIButton* BeginButton() const { return _beginButton; }
    Node* ExpDropPoint() const { return _expDropPoint; }
    /// The node with all that is seen of the card. It can be moved, while the strip holds the card's place.
    Node* Body() const;

private:
    void Initialize() override;
    void HandleBeginTask();

    Ref<Text> _heroName, _levelText, _timerText, _payBeginCaption;
    Ref<Image> _heroPortrait, _specializationIcon, _payBeginIcon;
    Ref<UIButton> _beginButton;
    Ref<Animator> _selectionAnimator;
    Ref<Node> _freeBeginCaption, _taskTimer, _disabledBackground, _glowAnimation, _expDropPoint;

    Ref<UIContextMenuHeroes> _parent;
    std::string _characterId;
    RunningTween _timerFade;
    bool _isSpecializationFits = true, _isQueueAvailable = true, _isSelected = false;
    /// Whether the hero has been sent off. A second press does nothing.
    bool _blocked = false;

    BOOST_DESCRIBE_CLASS(UIHeroListItem, (UIComponentBase), (), (),
                         (_heroName, _levelText, _timerText, _heroPortrait, _specializationIcon, _payBeginIcon,
                          _beginButton, _payBeginCaption, _selectionAnimator, _freeBeginCaption, _taskTimer,
                          _disabledBackground, _glowAnimation, _expDropPoint))
};

/// Has an icon show the first of a hero's specializations. It is hidden for a hero without any.
void ShowSpecializationOf(const cfg::Hero& hero, Image& icon);

}  // namespace game
