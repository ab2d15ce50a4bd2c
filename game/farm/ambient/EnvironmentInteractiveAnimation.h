#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/LinkTo.h"
#include "engine/input/Pointer.h"
#include "game/Game.h"

namespace game {

class FATMovieClip;
class SceneObjectView;

/// A small creature that answers taps. Nothing of it is saved, and it changes nothing in the game.
class EnvironmentInteractiveAnimationBase : public Component {
public:
    virtual void HandleClick() {}
    /// The farm object around which it lives.
    virtual void SetParentView(SceneObjectView& /*view*/) {}

    BOOST_DESCRIBE_CLASS(EnvironmentInteractiveAnimationBase, (Component), (), (), ())
};

/// A creature that plays the sequences of the `FATMovieClip` on or below its node by a schedule, round and round.
class EnvironmentInteractiveAnimation : public EnvironmentInteractiveAnimationBase {
public:
    /// The name of the sequence that is playing. Empty before the first frame, and without a clip.
    std::string_view CurrentSequence() const;

protected:
    /// Plays a sequence to its end, and one that loops until a tap ends it.
    static constexpr float OwnLength = -1;

    struct SequenceItem {
        std::string_view Name;
        float Duration = OwnLength;
        bool Loop = false;
        /// False for a sequence that only a tap brings.
        bool RunByOrder = true;
    };

    virtual std::vector<SequenceItem> InitializeSequences() const = 0;
    /// Plays that sequence now. One that is playing already goes on.
    void SwitchTo(std::string_view name);

private:
    void Created() override;
    void Update(float deltaTime) override;
    void SetSequence(const SequenceItem& sequence);
    void SwitchSequenceByTime();

    Ref<FATMovieClip> _fatClip;
    std::vector<SequenceItem> _sequences;
    float _targetTime = 0;
    float _timePassed = 0;

    BOOST_DESCRIBE_CLASS(EnvironmentInteractiveAnimation, (EnvironmentInteractiveAnimationBase), (), (), ())
};

/// A creature's own spot on the farm. Its collider takes the taps for it.
///
///     <EnvironmentAnimationController _template="bodies/wildlife/sparrow"> <Add.SphereCollider/> </…>
class EnvironmentAnimationController : public Component, public ClickHandler {
    void Created() override;
    void OnPointerClick(const PointerEvent& event) override;

    LinkTo<Template> _template;
    Ref<EnvironmentInteractiveAnimation> _animation;

    BOOST_DESCRIBE_CLASS(EnvironmentAnimationController, (Component), (), (), (_template))
};
REQUIRED(EnvironmentAnimationController, _template)

}  // namespace game
