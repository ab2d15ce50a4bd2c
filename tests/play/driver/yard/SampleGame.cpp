/*
 * Implements a small fair game in which three buttons decide the outcome: one scores points, one
 * wins tokens and one offers to play on. Levels are read from the markup into a list, and starting
 * a game picks the points from it before the buttons are wired.
 */
#include "engine/assets/Element.h"
#include "engine/draw/Screen.h"
#include "engine/scene/ComponentClass.h"
#include "game/fair/minigame/MiniGameBase.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

struct SampleLevel : LevelDifficultyInfo {
    int Points = 0;  ///< for a hit
};
BOOST_DESCRIBE_STRUCT(SampleLevel, (LevelDifficultyInfo), (Points))

/// A fair game whose luck is three buttons. Its `<Level>`s say what a hit brings.
class SampleGame : public MiniGameBase {
    bool IsOwnElement(std::string_view tag) const override { return tag == "Level"; }
    void ReadOwnElements(const Element& element) override {
        for (const auto& child : element.Children) {
            if (child->Tag == "Level")
                _levels.push_back(child->As<SampleLevel>());
        }
    }

    void StartNewGame(const InputData& input) override {
        // The handler keeps a copy of the points for the level that `input` selects, so they stay
        // the same throughout the game.
        _hit->OnClick.Add(this, [this, points = GetLevelInfo(_levels, input).Points] {
            Score.Set(Score.Value() + static_cast<float>(points));
            ShowBubble(fmt::format("+{}", points), Screen::Size() / 2.0f);
        });
        _gift->OnClick.Add(this, [this] { WinTokens({1, 4}, Screen::Size() / 2.0f); });
        _miss->OnClick.Add(this, [this] {
            // The last number grows with the play-ons so far: 10 at a count of 0, 20 at 1.
            OfferPlayOn({"Fair_Slice_title", "emoji/2764-fe0f", "+1", 10 * (PlayOnCount() + 1)}, 0.5f);
        });
    }
    // There is no board or round to restore, so playing on needs no step here.
    void PlayOn(int /*playOnIndex*/) override {}

    Ref<UIButton> _hit, _gift, _miss;
    std::vector<SampleLevel> _levels;

    BOOST_DESCRIBE_CLASS(SampleGame, (MiniGameBase), (), (), (_hit, _gift, _miss))
};

COMPONENT(SampleGame)

}  // namespace game
