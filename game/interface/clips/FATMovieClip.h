#pragma once

#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ClipPlayer;
}

namespace game {

/// Plays the clips of its node's `ClipPlayer` as named sequences, on the farm or in a window, and adds
/// skins, a tint, and one action for the end of what it plays. The first clip is the default sequence.
///
///     <FATMovieClip>
///       <Add.ClipPlayer> <Clip name="idle" loop="true"> … </Add.ClipPlayer>
///       <Node name="_skins"> <Body name="brown" …/> <Body name="spotted" …/> </Node>        optional; one is shown
class FATMovieClip : public Component {
public:
    ClipPlayer& Controller() const;
    const std::string& CurrentSequence() const { return _currentSequence; }
    float CurrentSequenceDuration() const;
    /// The names of its clips, and then "default".
    std::vector<std::string> GetSequencesIDs() const;
    /// An unknown name is the default sequence. The one that it has already starts again only with both flags. Drops
    /// the stop action.
    void SetSequence(std::string_view name, bool playImmediately, bool doRewind);

    /// From the start. `onFinish` comes once, at the end of the sequence or of its first loop.
    void Play(Callback<> onFinish = {}, float speed = 1);
    /// Stops at the start. Unless `cancelEvent`, the stop action waits for the next end.
    void Stop(bool cancelEvent);
    /// Drops the stop action.
    void GotoAndPlay(int frame);
    /// Sets the direction, and goes to where that begins.
    void Reverse(bool doReverse);
    /// A clip that is not made of pictures has 30 frames a second.
    int GetFrameCount() const;
    void CancelEvents() { _onClipStopped = {}; }

    const std::string& CurrentSkin() const { return _currentSkin; }
    /// An unknown name is the first skin.
    void SetSkinByName(std::string_view name);

    /// Multiplies all that it shows.
    Color GetColor() const { return _color; }
    void SetColor(Color color);
    RunningTween DOColor(Color color, float duration);
    /// To white of this opacity.
    RunningTween PlayFatFade(float value, float duration) { return DOColor({1, 1, 1, value}, duration); }

private:
    void Created() override { SetSkinByName(""); }
    std::string ClipName() const;
    void Begin();

    OptionalRef<Node> _skins;
    std::string _currentSequence, _currentSkin;
    Callback<> _onClipStopped;
    Color _color;
    /// Owns the wait for the end of what was begun last.
    Own<Object> _playing;

    BOOST_DESCRIBE_CLASS(FATMovieClip, (Component), (), (), (_skins))
};

}  // namespace game
