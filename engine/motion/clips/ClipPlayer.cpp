/*
 * Drives one playhead through the current clip and tells when it ends. Playing, queueing and
 * autoplay all go through `Begin`, which replaces the playhead; `Advance` moves it, runs the
 * completion at the end and takes the next clip from the queue. Callbacks may start or stop clips
 * in the middle of this, so `_turn` is compared before and after them, and the older call gives
 * way when it differs.
 */
#include "engine/motion/clips/ClipPlayer.h"

#include "engine/scene/ComponentClass.h"
#include "engine/time/Clock.h"

namespace engine {

COMPONENT(ClipPlayer)

void ClipPlayer::Play(std::string_view name) {
    Play(nullptr, name, nullptr);
}

void ClipPlayer::Play(const Object* owner, std::string_view name, std::function<void()> done) {
    _queue.clear();
    Begin(name);
    // `Begin` hands on the completion of the clip before, so the new one may be stored only after
    // it.
    _completion = {owner, std::move(done)};
    ShowStart();
    // The completion doesn't come at once: the node may be about to be activated.
    if (!IsRunning() && _completion.Call) {
        // By then the player may be running, and the completion waits for the clip's end instead.
        NextFrameCall(this, [this] {
            if (!IsRunning())
                Complete();
        });
    }
}

void ClipPlayer::Queue(std::string_view name) {
    if (_isPlaying)
        _queue.emplace_back(name);
    else
        Play(name);
}

void ClipPlayer::Stop() {
    ++_turn;
    _isPlaying = false;
    _queue.clear();
    _completion = {};
    Replace(_playhead, _playhead);
}

void ClipPlayer::Finish() {
    if (!std::exchange(_isPlaying, false))
        return;
    const int turn = ++_turn;
    _queue.clear();
    Seek(Speed() < 0 ? 0 : Length());
    if (turn == _turn)
        Complete();
}

void ClipPlayer::Resume() {
    _isPaused = false;
    _isPlaying = _isPlaying || _playhead.Played();
}

void ClipPlayer::Seek(float seconds) {
    _playhead.Seek(seconds);
    Show(_playhead);
}

void ClipPlayer::Check(std::vector<std::string>& problems) const {
    Animated::Check(problems);
    if (Source())
        CheckNamed(_clip, *Source(), "clip", problems);
}

void ClipPlayer::Enabled() {
    Animated::Enabled();
    if (_autoplay && !_isPlaying) {
        Begin("");
        ScatterStart(_playhead);
    }
}

void ClipPlayer::Disabled() {
    Animated::Disabled();
    CompleteSoon();
}

void ClipPlayer::Destroyed() {
    CompleteSoon();
}

void ClipPlayer::Advance(float deltaTime) {
    const int turn = _turn;
    if (!_isPlaying || _isPaused || !Move(_playhead, deltaTime) || turn != _turn)
        return;
    // Set before the completion runs: with clips queued the player still counts as playing, so a
    // `Queue` call from there lines up behind them instead of starting at once.
    _isPlaying = _playhead.Loops || !_queue.empty();
    Complete();
    if (turn != _turn || _queue.empty())
        return;
    // Taken out by value, as `Begin` gets only a view of the name and the queue's entry is erased
    // first.
    const std::string next = std::move(_queue.front());
    _queue.erase(_queue.begin());
    Begin(next);
    ShowStart();
}

void ClipPlayer::Begin(std::string_view name) {
    CompleteSoon();
    ++_turn;
    _current = std::string(name.empty() ? _clip : name);
    if (_current.empty() && !ClipNames().empty())
        _current = ClipNames().front();
    _isPlaying = true;
    _isPaused = false;
    Replace(_playhead, Playhead(_current.empty() ? nullptr : FindClip(_current)));
}

void ClipPlayer::ShowStart() {
    if (Speed() < 0)
        _playhead.Seek(Length());
    Show(_playhead);
}

void ClipPlayer::Complete() {
    // Emptied before the call, so it can't run twice and a `Play` from within it can store its
    // own.
    const Completion completion = std::exchange(_completion, {});
    if (completion.Call && completion.Owner && completion.Owner->IsAlive())
        Guarded("A clip's completion", completion.Call);
}

void ClipPlayer::CompleteSoon() {
    if (Completion completion = std::exchange(_completion, {}); completion.Call)
        NextFrameCall(completion.Owner, std::move(completion.Call));
}

}  // namespace engine
