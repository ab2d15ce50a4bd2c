#pragma once

#include <string_view>

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace cfg {
struct FairDaySettings;
}

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class UIProgressBar;

/// One step of a game's ladder, "UI/Fair/LadderStep": a bar of the score, with the prize at its end.
class LadderStep : public Component {
public:
    /// Shows where that game stands now.
    void ShowGame(std::string_view id);
    /// Shows a score on its way to a step. Without a step, the bar is full and tells the bare score.
    void Show(const cfg::FairDaySettings* step, int score);
    /// Counts from the score that shows to this one, in larger figures meanwhile.
    void CountTo(int score, float seconds);

private:
    void ShowScore(float score);

    Ref<UIProgressBar> _bar;
    Ref<Image> _giftIcon;
    Ref<Text> _progressTokenCount;

    const cfg::FairDaySettings* _step = nullptr;
    float _score = 0;
    RunningTween _count;

    BOOST_DESCRIBE_CLASS(LadderStep, (Component), (), (), (_bar, _giftIcon, _progressTokenCount))
};

}  // namespace game
