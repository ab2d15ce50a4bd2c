#include "game/fair/minigame/UIEndGameItem.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/core/SoundEngine.h"
#include "game/core/texts/GroupDigits.h"
#include "game/fair/FairIcons.h"
#include "game/fair/FairManager.h"

namespace game {

COMPONENT(UIEndGameItem)

void UIEndGameItem::SetContent(int scoreCount) {
    const int coins = FairManager::GetGoldBonus(scoreCount);
    _coin->SetActive(coins > 0);
    const auto countTo = [=, this](float share) {
        _scoreText->SetText(GroupDigits(static_cast<int>(static_cast<float>(scoreCount) * share)));
        _coinText->SetText(GroupDigits(static_cast<int>(static_cast<float>(coins) * share)));
    };
    countTo(0);
    Tween(this, 0.0f, 1.0f, _textAnimDuration, countTo).With(Ease::Linear).OnComplete([=, this] {
        BumpUp(this, _scoreText->GetNode());
        if (coins > 0)
            SoundEngine::PlaySound("coins");
    });
}

void UIEndGameItem::AnimShow(std::span<const int> resources, Node* exitButton) {
    if (std::ranges::any_of(resources, [](int count) { return count > 0; }))
        StartRoutine(this, Unwrap({resources.begin(), resources.end()}, exitButton));
}

Routine UIEndGameItem::Unwrap(std::vector<int> resources, Ref<Node> exitButton) {
    exitButton->SetActive(false);
    _prizes->SetActive(true);
    co_await Seconds(_textAnimDuration);

    PopUp(this, _gift);
    ShakeRotation(this, _gift, {0, 0, 14}, 0.7f, 8, 0).Delay(0.3f);
    co_await Seconds(1);

    _gift->SetActive(false);
    SoundEngine::PlaySound("building_unwrap");
    for (size_t kind = 0; kind < std::min(resources.size(), _tokens.size()); ++kind) {
        if (resources[kind] > 0) {
            _tokens[kind]->GetBelow<Text>()->SetText(std::to_string(resources[kind]));
            PopUp(this, _tokens[kind]);
        }
    }
    co_await Seconds(0.75f);
    PopUp(this, exitButton);
}

}  // namespace game
