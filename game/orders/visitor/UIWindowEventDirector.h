#pragma once

#include <optional>
#include <vector>

#include "engine/core/LinkTo.h"
#include "game/interface/overlays/UIWindowBase.h"

namespace engine {
class Text;
}

namespace game {

class RewardInfo;
class UIButton;

/// The visiting truck's three barrels: shut, rolling after the video, then open. It closes when the truck leaves.
class UIWindowEventDirector : public UIWindowBase {
public:
    static constexpr float RollAnimationTime = 3;

private:
    void Initialize() override;
    void Opened() override;
    void FrameUpdate(float deltaTime) override;
    void PerSecondUpdate(float /*deltaTime*/) override { FollowVideos(); }

    void FollowVideos();
    void Watch();
    void Roll();
    Node* FillResultScreen();
    void CrossFade(Node* from, Node* to);
    void Take(std::optional<int> barrel);

    Ref<Text> _dialogueLine, _timerLocalization;
    Ref<Node> _canvasBeforeRoll, _canvasInRoll, _canvasAfterDefaultRoll, _canvasAfterJackpotRoll;
    Ref<UIButton> _watchButton, _takeAllButton;
    /// The buttons of the three barrels, from left to right.
    std::vector<Ref<UIButton>> _takeButtons;

    LinkTo<Terms::Entry> _standardLine;
    /// The barrels of the result screen that shows.
    std::vector<Ref<RewardInfo>> _barrels;

    BOOST_DESCRIBE_CLASS(UIWindowEventDirector, (UIWindowBase), (), (),
                         (_dialogueLine, _timerLocalization, _canvasBeforeRoll, _canvasInRoll, _canvasAfterDefaultRoll,
                          _canvasAfterJackpotRoll, _watchButton, _takeAllButton, _takeButtons, _standardLine))
};

}  // namespace game
