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

/// "main + additive": the second plays on track 1 whenever the first is set on track 0.
struct ComplexAnimation {
    std::string Main, Additive;
};
void Parse(std::string_view text, ComplexAnimation& pair);

/// Plays a jointed picture's clips by name. Its tracks are the clip players on and below its node, in their order.
class BaseSpineAnimation : public Component, public IAnimation {
public:
    /// For each named event of a clip, after its handler.
    Event<const std::string&> OnEvent;

    void PlayAnimation(std::string_view animation, bool loop, Callback<> onComplete = {}) override;
    /// `onComplete` comes once: at the end of the clip or of its first loop, or when another takes its place. For a
    /// name that the track lacks it plays "idle" or its first clip; without `playDefault` it completes at once instead.
    void SetAnimation(std::string_view animation, bool loop, Callback<> onComplete, bool playDefault, int trackIndex);
    /// Ends all tracks.
    void Reset();
    /// In place of an earlier one for that event.
    void AddEventHandler(const std::string& key, Callback<> handler) { _eventHandlers[key] = std::move(handler); }

    // Of track 0
    void Pause();
    virtual void Resume();
    const std::string& GetAnimation() const;
    std::vector<std::string> GetAnimationsList() const;
    float GetCurrentTime() const;
    void SetTime(float seconds);
    /// For one that is paused and moved by hand.
    void UpdateTime(float delta) { SetTime(GetCurrentTime() + delta); }

protected:
    std::vector<Ref<ClipPlayer>> _tracks;

private:
    void Created() override;
    void HandleEvent(const std::string& name);

    std::vector<ComplexAnimation> _complexAnimations;
    std::map<std::string, Callback<>> _eventHandlers;

    BOOST_DESCRIBE_CLASS(BaseSpineAnimation, (Component), (), (), (_complexAnimations))
};

/// In a window.
class BaseSpineUiAnimation : public BaseSpineAnimation {
public:
    static constexpr float DefaultFadeTime = 0.3f;

    /// Freezes all tracks until `Resume` or the next `PlayAnimation`.
    void Stop();
    void Resume() override;

    /// Multiplies all that it shows.
    Color GetColor() const { return _color; }
    void SetColor(Color color);
    void DOColor(Color color, float duration, Callback<> onComplete = {});
    /// To white of this opacity.
    void PlayFade(float alpha, float duration = DefaultFadeTime, Callback<> onComplete = {}) {
        DOColor({1, 1, 1, alpha}, duration, std::move(onComplete));
    }

private:
    Color _color;

    BOOST_DESCRIBE_CLASS(BaseSpineUiAnimation, (BaseSpineAnimation), (), (), ())
};

}  // namespace game
