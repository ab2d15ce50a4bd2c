#pragma once

#include <span>
#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Text;
}

namespace game {

/// What a run has brought: the score and its coins count up, then a gift shakes and gives up the tokens.
class UIEndGameItem : public Component {
public:
    void SetContent(int scoreCount);
    /// Unwraps the tokens. `resources` has one count for each kind; if there are any, the button waits until they show.
    void AnimShow(std::span<const int> resources, Node* exitButton);

private:
    Routine Unwrap(std::vector<int> resources, Ref<Node> exitButton);

    Ref<Text> _scoreText, _coinText;
    Ref<Node> _coin, _prizes, _gift;
    std::vector<Ref<Node>> _tokens;
    float _textAnimDuration = 1;

    BOOST_DESCRIBE_CLASS(UIEndGameItem, (Component), (), (),
                         (_scoreText, _coinText, _coin, _prizes, _gift, _tokens, _textAnimDuration))
};

}  // namespace game
