/*
 * Plays clips by sequence name through the node's clip player. SetSequence, Play and GotoAndPlay
 * all start through Begin, which resolves the stored name with ClipName and waits for the player
 * to report the end, when the stored action fires. SetSequence and GotoAndPlay drop that action
 * first, so it can't fire for something it wasn't given for. Skins and tint work apart from
 * playback, on the nodes below.
 */
#include "game/interface/clips/FATMovieClip.h"

#include "engine/draw/visuals/Visual.h"
#include "engine/motion/clips/ClipPlayer.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Node.h"
#include "engine/ui/Graphic.h"

namespace game {

COMPONENT(FATMovieClip)

ClipPlayer& FATMovieClip::Controller() const {
    return *Ref(GetNode()->Get<ClipPlayer>());
}

// The fallback happens here at each lookup, so `_currentSequence` may hold a name that no clip
// has. "default", say, leads to the first clip unless a clip bears that name. Without clips the
// result is empty.
std::string FATMovieClip::ClipName() const {
    const std::vector<std::string> names = Controller().ClipNames();
    return std::ranges::count(names, _currentSequence) ? _currentSequence : names.empty() ? "" : names.front();
}

float FATMovieClip::CurrentSequenceDuration() const {
    return Controller().ClipLength(ClipName());
}

std::vector<std::string> FATMovieClip::GetSequencesIDs() const {
    std::vector<std::string> names = Controller().ClipNames();
    names.emplace_back("default");
    return names;
}

void FATMovieClip::SetSequence(std::string_view name, bool playImmediately, bool doRewind) {
    CancelEvents();
    if (name == _currentSequence && !(playImmediately && doRewind))
        return;
    _currentSequence = name;
    // Both are read before Begin, which starts the clip anew and so changes them.
    const bool wasPlaying = Controller().IsPlaying();
    const float time = Controller().Time();
    Begin();
    if (!doRewind && wasPlaying)
        Controller().Seek(time);
    // With both flags false, a sequence that was playing goes on in the new clip from the old
    // time; one that stood still is stopped again.
    if (!playImmediately && (doRewind || !wasPlaying))
        Controller().Stop();
}

void FATMovieClip::Begin() {
    _playing = Make<Object>();
    // The slot is emptied before the action runs, so the action may call Play with a new one
    // without losing it.
    Controller().Play(_playing.Get(), ClipName(), [self = Ref(this)] {
        if (self)
            std::exchange(self->_onClipStopped, {})();
    });
}

void FATMovieClip::Play(Callback<> onFinish, float speed) {
    Controller().SetSpeed(speed);
    Begin();
    _onClipStopped = std::move(onFinish);
}

void FATMovieClip::Stop(bool cancelEvent) {
    if (cancelEvent)
        CancelEvents();
    Controller().Seek(0);
    Controller().Stop();
}

int FATMovieClip::GetFrameCount() const {
    constexpr float FramesASecond = 30;
    // Rounded, not cut off, so a length just under 1.5 s still gives 45 frames.
    return static_cast<int>(std::lround(CurrentSequenceDuration() * FramesASecond));
}

void FATMovieClip::GotoAndPlay(int frame) {
    CancelEvents();
    Begin();
    // Frame 15 of 45 in a clip of 1.5 s is a share of 1/3, and so 0.5 s. The lower bound of 1
    // avoids dividing by zero for an empty clip.
    const float share = static_cast<float>(frame) / static_cast<float>(std::max(GetFrameCount(), 1));
    Controller().Seek(std::clamp(share, 0.0f, 1.0f) * CurrentSequenceDuration());
}

void FATMovieClip::Reverse(bool doReverse) {
    ClipPlayer& player = Controller();
    // Only the sign changes, so a speed of 2 becomes -2 and a repeated call doesn't turn it back.
    player.SetSpeed(std::copysign(player.Speed(), doReverse ? -1.0f : 1.0f));
    player.Seek(doReverse ? player.Length() : 0);
}

void FATMovieClip::SetSkinByName(std::string_view name) {
    if (!_skins || _skins->Children().empty())
        return;
    const Node* named = name.empty() ? nullptr : _skins->Find(name);
    // Keeps the name of the skin that is shown, which after a fallback isn't the one asked for.
    _currentSkin = (named ? named : _skins->Children().front())->Name();
    for (Node* skin : _skins->Children())
        skin->SetActive(skin->Name() == _currentSkin);
}

void FATMovieClip::SetColor(Color color) {
    _color = color;
    for (Graphic* graphic : GetNode()->GetAllBelow<Graphic>(Search::All))
        graphic->SetColor(color);
    for (Visual* visual : GetNode()->GetAllBelow<Visual>(Search::All))
        visual->Tint = color;
}

RunningTween FATMovieClip::DOColor(Color color, float duration) {
    return TweenTo(
        this, [this] { return _color; }, color, duration, [this](Color now) { SetColor(now); });
}

}  // namespace game
