#include "game/interface/clips/BaseSpineAnimation.h"

#include <algorithm>
#include <span>

#include "engine/motion/clips/ClipPlayer.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Node.h"
#include "engine/ui/Graphic.h"

namespace game {

COMPONENT(BaseSpineUiAnimation)

void Parse(std::string_view text, ComplexAnimation& pair) {
    const auto names = Split(text, "+");
    if (names.size() != 2)
        throw ContentError("'{}' is not two clips with a plus between", text);
    pair = {std::string(names[0]), std::string(names[1])};
}

void BaseSpineAnimation::Created() {
    for (ClipPlayer* track : GetNode()->GetAllBelow<ClipPlayer>(Search::All)) {
        _tracks.emplace_back(track);
        track->OnEvent.Add(this, &BaseSpineAnimation::HandleEvent);
    }
}

void BaseSpineAnimation::PlayAnimation(std::string_view animation, bool loop, Callback<> onComplete) {
    SetAnimation(animation, loop, std::move(onComplete), true, 0);
}

void BaseSpineAnimation::SetAnimation(std::string_view animation, bool loop, Callback<> onComplete, bool playDefault,
                                      int trackIndex) {
    ClipPlayer& track = *_tracks.at(trackIndex);
    const auto has = [names = track.ClipNames()](std::string_view name) { return std::ranges::count(names, name) > 0; };
    if (!has(animation) && !playDefault)
        return onComplete();
    track.Play(this, has(animation) ? animation : has("idle") ? "idle" : "", std::move(onComplete));
    track.SetLooping(loop);
    if (trackIndex != 0)
        return;

    for (ClipPlayer* other : std::span(_tracks).subspan(1)) {
        other->Finish();
        other->Stop();
    }
    const auto pair = std::ranges::find(_complexAnimations, animation, &ComplexAnimation::Main);
    if (pair != _complexAnimations.end())
        SetAnimation(pair->Additive, loop, {}, false, 1);
}

void BaseSpineAnimation::Reset() {
    for (ClipPlayer* track : _tracks) {
        track->Seek(0);
        track->Stop();
    }
}

void BaseSpineAnimation::Pause() {
    _tracks.at(0)->Pause();
}

void BaseSpineAnimation::Resume() {
    if (_tracks.at(0)->IsPlaying())
        _tracks.at(0)->Resume();
}

const std::string& BaseSpineAnimation::GetAnimation() const {
    return _tracks.at(0)->CurrentClip();
}

std::vector<std::string> BaseSpineAnimation::GetAnimationsList() const {
    return _tracks.at(0)->ClipNames();
}

float BaseSpineAnimation::GetCurrentTime() const {
    return _tracks.at(0)->Time();
}

void BaseSpineAnimation::SetTime(float seconds) {
    _tracks.at(0)->Seek(seconds);
}

void BaseSpineAnimation::HandleEvent(const std::string& name) {
    if (const auto handler = _eventHandlers.find(name); handler != _eventHandlers.end())
        handler->second();
    OnEvent.Raise(name);
}

void BaseSpineUiAnimation::Stop() {
    for (ClipPlayer* track : _tracks)
        track->Pause();
}

void BaseSpineUiAnimation::Resume() {
    for (ClipPlayer* track : _tracks) {
        if (track->IsPlaying())
            track->Resume();
    }
}

void BaseSpineUiAnimation::SetColor(Color color) {
    _color = color;
    for (Graphic* graphic : GetNode()->GetAllBelow<Graphic>(Search::All))
        graphic->SetColor(color);
}

void BaseSpineUiAnimation::DOColor(Color color, float duration, Callback<> onComplete) {
    TweenTo(
        this, [this] { return _color; }, color, duration, [this](Color now) { SetColor(now); })
        .OnComplete(std::move(onComplete));
}

}  // namespace game
