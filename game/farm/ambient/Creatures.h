#pragma once

#include "game/farm/ambient/EnvironmentInteractiveAnimation.h"

namespace engine {
class Particles;
}

namespace game {

/// A sparrow lands, pecks and stays. Once it has calmed down, a first tap feeds it; any other tap sends it off for a
/// while.
class SparrowAnimation : public EnvironmentInteractiveAnimation {
public:
    static constexpr std::string_view Appear = "in", EatBig = "idle", EatLess = "idle_less", Idle = "idle_small",
                                      Disappear = "out", Feed = "feed";

    void HandleClick() override;

private:
    std::vector<SequenceItem> InitializeSequences() const override;

    int _clickCounter = 0;

    BOOST_DESCRIBE_CLASS(SparrowAnimation, (EnvironmentInteractiveAnimation), (), (), ())
};

/// A butterfly comes and goes above flowers. A tap on them sends it off early.
class ButterflyAnimation : public EnvironmentInteractiveAnimation {
public:
    static constexpr std::string_view Appear = "in", Idle = "idle", Disappear = "out";

    void HandleClick() override { SwitchTo(Disappear); }
    void SetParentView(SceneObjectView& view) override;

private:
    std::vector<SequenceItem> InitializeSequences() const override;

    BOOST_DESCRIBE_CLASS(ButterflyAnimation, (EnvironmentInteractiveAnimation), (), (), ())
};

/// Birds that a tap may startle out of a tree. Their nodes are inactive until then.
class BirdsVisual : public EnvironmentInteractiveAnimationBase {
public:
    /// How likely a tap startles each bird that sits in the tree, in percent.
    float AppearChance = 50;
    std::vector<Ref<Particles>> Birds;

    void Appear();
    void HandleClick() override { Appear(); }

private:
    void Disabled() override;

    BOOST_DESCRIBE_CLASS(BirdsVisual, (EnvironmentInteractiveAnimationBase), (AppearChance, Birds), (), ())
};

/// Starts the `FATMovieClip` on or below its node at any frame, so that the fish of a pond swim out of step.
class FishAnimation : public Component {
    void Started() override;

    BOOST_DESCRIBE_CLASS(FishAnimation, (Component), (), (), ())
};

}  // namespace game
