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
    /// Chooses a sequence, or the default one for an unknown name, and drops the action for the end. The present
    /// sequence starts again only with both flags.
    void SetSequence(std::string_view name, bool playImmediately, bool doRewind);

    /// Plays the sequence from its start. `onFinish` is called once, at the end of the sequence or of its first loop.
    void Play(Callback<> onFinish = {}, float speed = 1);
    /// Stops at the start. Unless `cancelEvent`, the action for the end waits for the next end.
    void Stop(bool cancelEvent);
    /// Plays from a frame on, and drops the action for the end.
    void GotoAndPlay(int frame);
    /// The number of frames in the sequence, of which a second has 30.
    int GetFrameCount() const;
    void CancelEvents() { _onClipStopped = {}; }

    const std::string& CurrentSkin() const { return _currentSkin; }
    /// Shows one of the skins, or the first one for an unknown name.
    void SetSkinByName(std::string_view name);

    /// The tint, by which all that is shown is multiplied.
    Color GetColor() const { return _color; }
    void SetColor(Color color);
    RunningTween DOColor(Color color, float duration);

    // Nothing calls these at present.

    /// The names of its clips, and then "default".
    std::vector<std::string> GetSequencesIDs() const;
    /// Sets the direction, and goes to the frame where playing in that direction begins.
    void Reverse(bool doReverse);
    /// Fades to white of that opacity.
    RunningTween PlayFatFade(float value, float duration) { return DOColor({1, 1, 1, value}, duration); }

private:
    void Created() override { SetSkinByName(""); }
    std::string ClipName() const;
    void Begin();

    OptionalRef<Node> _skins;
    std::string _currentSequence, _currentSkin;
    Callback<> _onClipStopped;
    Color _color;
    /// Owns the wait for the end of the sequence that plays.
    Own<Object> _playing;

    BOOST_DESCRIBE_CLASS(FATMovieClip, (Component), (), (), (_skins))
};

}  // namespace game
