#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/motion/clips/Animated.h"

namespace engine {

/// Plays one clip at a time, by name (Animated.h), and stands still while it is not running.
///
///     <Add.ClipPlayer clip="animals/graze" autoplay="true" random-start="true"/>
///
/// `clip` is the default clip; without it, that is its first own one. With `autoplay` it plays that whenever it begins
/// to run and has nothing else to play.
class ClipPlayer : public Animated {
public:
    /// Plays a clip from its start, in place of what is playing or queued. No name is the default clip.
    void Play(std::string_view name = "");
    /// Plays a clip from its start and then calls `done`: exactly once, unless `Stop` is called or the owner goes. The
    /// call comes at the end of the clip or of its first loop, or else within a frame of the clip being missing or
    /// replaced, or of the player being off or gone.
    void Play(const Object* owner, std::string_view name, std::function<void()> done);
    /// Plays a clip after the current one, or its current loop, and after those queued before.
    void Queue(std::string_view name);
    /// Ends the current clip without its completion, and forgets the queue.
    void Stop();
    /// Jumps to the end of the current clip without the events on the way, completes it, and forgets the queue.
    void Finish();

    void Pause() { _isPaused = true; }
    /// Plays on after `Pause`, or from where `Seek` has put a clip that had ended.
    void Resume();
    /// Shows the current clip at a time, without the events on the way.
    void Seek(float seconds);
    /// Lets the current clip loop or not, whatever its content says.
    void SetLooping(bool loops) { _playhead.Loops = loops; }

    /// Whether a clip is playing or paused.
    bool IsPlaying() const { return _isPlaying; }
    /// The name of the clip that plays or has played last.
    const std::string& CurrentClip() const { return _current; }
    float Time() const { return _playhead.Time(); }
    float Length() const { return _playhead.Seconds(); }

    void Check(std::vector<std::string>& problems) const override;

protected:
    void Enabled() override;
    void Disabled() override;
    void Destroyed() override;

private:
    struct Completion {
        Ref<const Object> Owner;
        std::function<void()> Call;
    };

    void Advance(float deltaTime) override;
    void Begin(std::string_view name);
    void ShowStart();
    void Complete();
    void CompleteSoon();

    std::string _clip;
    bool _autoplay = false;

    Playhead _playhead;
    std::string _current;
    std::vector<std::string> _queue;
    Completion _completion;
    int _turn = 0;  // differs once a callback has started or stopped a clip
    bool _isPlaying = false;
    bool _isPaused = false;

    BOOST_DESCRIBE_CLASS(ClipPlayer, (Animated), (), (), (_clip, _autoplay))
};

}  // namespace engine
