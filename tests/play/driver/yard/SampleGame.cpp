#include "engine/draw/Screen.h"
#include "engine/scene/ComponentClass.h"
#include "game/fair/minigame/MiniGameBase.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

/// A fair game whose luck is three buttons.
class SampleGame : public MiniGameBase {
    void StartNewGame(const InputData& /*input*/) override {
        _hit->OnClick.Add(this, [this] {
            Score.Set(Score.Value() + 100);
            ShowBubble("+100", Screen::Size() / 2.0f);
        });
        _gift->OnClick.Add(this, [this] { WinTokens({1, 4}, Screen::Size() / 2.0f); });
        _miss->OnClick.Add(this, [this] {
            OfferPlayOn({"Fair_Slice_title", "emoji/2764-fe0f", "+1", 10 * (PlayOnCount() + 1)}, 0.5f);
        });
    }
    void PlayOn(int /*playOnIndex*/) override {}

    Ref<UIButton> _hit, _gift, _miss;

    BOOST_DESCRIBE_CLASS(SampleGame, (MiniGameBase), (), (), (_hit, _gift, _miss))
};

COMPONENT(SampleGame)

}  // namespace game
