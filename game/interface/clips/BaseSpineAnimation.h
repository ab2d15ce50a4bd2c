#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Event.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ClipPlayer;
}

namespace game {

struct IAnimation {
    virtual void PlayAnimation(std::string_view animation, bool loop, Callback<> onComplete = {}) = 0;
};

/// Two clips that play together, written "main + additive": whenever the first is set on track 0, the second plays on
/// track 1.
struct ComplexAnimation {
    std::string Main, Additive;
};
void Parse(std::string_view text, ComplexAnimation& pair);

/// Plays a jointed picture's clips by name. Its tracks are the clip players on and below its node, in their order.
class BaseSpineAnimation : public Component, public IAnimation {
public:
    /// Raised for each named event of a clip, after the handler for that event.
    Event<const std::string&> OnEvent;

    void PlayAnimation(std::string_view animation, bool loop, Callback<> onComplete = {}) override;
    /// Plays a clip. `onComplete` is called once: at the end of the clip or of its first loop, or when another takes
    /// its place. If the track lacks the clip, it plays "idle" or its first one; without `playDefault` it completes at
    /// once.
    void SetAnimation(std::string_view animation, bool loop, Callback<> onComplete, bool playDefault, int trackIndex);
    /// Ends the clips of all tracks.
    void Reset();

    // The clip on track 0
    void Pause();
    virtual void Resume();
    const std::string& GetAnimation() const;
    float GetCurrentTime() const;
    void SetTime(float seconds);
    /// Moves a paused clip on by hand.
    void UpdateTime(float delta) { SetTime(GetCurrentTime() + delta); }

    // Only tests call this at present.

    /// Calls `handler` at the event of that name, in place of an earlier handler.
    void AddEventHandler(const std::string& key, Callback<> handler) { _eventHandlers[key] = std::move(handler); }

    // Nothing calls this at present.

    std::vector<std::string> GetAnimationsList() const;

protected:
    std::vector<Ref<ClipPlayer>> _tracks;

private:
    void Created() override;
    void HandleEvent(const std::string& name);

    std::vector<ComplexAnimation> _complexAnimations;
    std::map<std::string, Callback<>> _eventHandlers;

    BOOST_DESCRIBE_CLASS(BaseSpineAnimation, (Component), (), (), (_complexAnimations))
};

/// A `BaseSpineAnimation` in a window.
class BaseSpineUiAnimation : public BaseSpineAnimation {
public:
    static constexpr float DefaultFadeTime = 0.3f;

    /// Freezes all tracks until `Resume` or the next `PlayAnimation`.
    void Stop();
    void Resume() override;

    /// The tint, by which all that is shown is multiplied.
    Color GetColor() const { return _color; }
    void SetColor(Color color);
    void DOColor(Color color, float duration, Callback<> onComplete = {});

    // Nothing calls this at present.

    /// Fades to white of that opacity.
    void PlayFade(float alpha, float duration = DefaultFadeTime, Callback<> onComplete = {}) {
        DOColor({1, 1, 1, alpha}, duration, std::move(onComplete));
    }

private:
    Color _color;

    BOOST_DESCRIBE_CLASS(BaseSpineUiAnimation, (BaseSpineAnimation), (), (), ())
};

}  // namespace game
