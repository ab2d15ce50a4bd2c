#include "engine/core/Parse.h"
#include "engine/motion/NodeTweens.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using testing::ElementsAre;
using testing::FloatNear;
using testing::Pointwise;

TEST(Ease, HasTheUsualShapes) {
    struct Case {
        const char* Curve;
        float Time, Value;
    };
    for (const Case& c : {Case{"linear", 0.3f, 0.3f},
                          {"in-quad", 0.5f, 0.25f},
                          {"out-cubic", 0.5f, 0.875f},
                          {"in-out-quart", 0.75f, 0.96875f},
                          {"in-quint", 0.5f, 0.03125f},
                          {"out-sine", 1 / 3.0f, 0.5f},
                          {"in-expo", 0.9f, 0.5f},
                          {"in-circ", 0.6f, 0.2f},
                          {"out-back", 0.58f, 1.1f},
                          {"out-elastic", 0.15f, 1.3536f},
                          {"out-bounce", 1 / 2.75f, 1},
                          {"out-bounce", 1.5f / 2.75f, 0.75f},
                          {"out-flash", 0.5f, 0.75f},
                          {"1 2, 3 6", 1.5f, 3},
                          {"1 2, 3 6", 0, 2},
                          {"1 2, 3 6", 9, 6},
                          {"0 0, 1 1, 2 0", 0.5f, 0.625f},
                          {"0 0, 1 1, 2 1", 1.5f, 1},
                          {"0 0, 2 4 in-quad", 1, 1}})
        EXPECT_NEAR(ParseAs<Curve>(c.Curve).At(c.Time), c.Value, 1e-3) << c.Curve << " at " << c.Time;
    for (const char* broken : {"0", "0 0, 0 1", "0 0, 1 1 wobbly"})
        EXPECT_THROW(ParseAs<Curve>(broken), ContentError) << broken;
}

TEST(Tween, FollowsItsOptions) {
    struct Case {
        const char* Name;
        std::function<void(RunningTween)> Choose;
        std::vector<float> Values;
        int Completions;
        std::function<void(RunningTween)> MeddleInSetter = [](auto) {};
    };
    for (const Case& c : {Case{"plain", [](auto) {}, {2, 4, 4, 4, 4}, 1},
                          {"eased", [](auto t) { t.With(Ease::InQuad); }, {1, 4, 4, 4, 4}, 1},
                          {"curve", [](auto t) { t.With(ParseAs<Curve>("0 0, 0.5 2, 1 0")); }, {8, 0, 0, 0, 0}, 1},
                          {"delay", [](auto t) { t.Delay(0.5f); }, {-1, 0, 2, 4, 4}, 1},
                          {"speed", [](auto t) { t.AtSpeed(4); }, {1, 2, 3, 4, 4}, 1},
                          {"loops", [](auto t) { t.Loops(2); }, {2, 0, 2, 4, 4}, 1},
                          {"yoyo", [](auto t) { t.Yoyo(2); }, {2, 4, 2, 0, 0}, 1},
                          {"endless", [](auto t) { t.Yoyo(); }, {2, 4, 2, 0, 2}, 0},
                          {"stopped", [](auto) {}, {2, 2, 2, 2, 2}, 0, [](auto t) { t.Stop(); }},
                          {"finished", [](auto) {}, {4, 4, 4, 4, 4}, 1, [](auto t) { t.Finish(); }},
                          {"finished in its delay", [](auto t) { t.Delay(9).Finish(); }, {4, 4, 4, 4, 4}, 1},
                          {"endless, finished", [](auto t) { t.Yoyo().Finish(); }, {0, 0, 0, 0, 0}, 1},
                          {"no target", [](auto t) { t.Loops().Target(nullptr); }, {-1, -1, -1, -1, -1}, 1}}) {
        SCOPED_TRACE(c.Name);
        Object owner;
        float value = -1;
        int completions = 0;
        RunningTween tween;
        const auto set = [&](float now) {
            value = now;
            c.MeddleInSetter(tween);
        };
        tween = Tween(&owner, 0.0f, 4, 0.5f, set).With(Ease::Linear).OnComplete([&] { ++completions; });
        c.Choose(tween);
        std::vector<float> values;
        while (values.size() < c.Values.size()) {
            RunQuarters(1);
            values.push_back(value);
        }
        EXPECT_THAT(values, Pointwise(FloatNear(1e-4f), c.Values));
        EXPECT_EQ(completions, c.Completions);
        EXPECT_EQ(IsTweening(&owner), c.Name == std::string("endless"));
    }
}

TEST(Tween, EndsSilentlyWithItsOwnerAndCompletesWithoutItsTarget) {
    Node *owner = Node::Create("Owner"), *target = Node::Create("Target");
    std::vector<std::string> calls;
    TweenScale(owner, target, 2, 9).OnComplete([&] {
        calls.push_back("first");
        owner->Destroy();
    });
    TweenScale(owner, target, 3, 9).OnComplete([&] { calls.push_back("second"); });
    RunFrames(1);
    target->Destroy();
    RunFrames(3);
    EXPECT_THAT(calls, ElementsAre("first"));
}

TEST(Tween, ASetterThatThrowsIsLoggedOnceAndStillCompletes) {
    CaughtLog log;
    Object owner;
    int completions = 0;
    Tween(&owner, 0.0f, 1, 1, [](float) { Ref<Node>()->Destroy(); }).OnComplete([&] { ++completions; });
    RunQuarters(8);
    EXPECT_EQ(log.Lines.size(), 1u);
    EXPECT_EQ(completions, 1);
}

TEST(Tween, FinishingATargetLeavesAloneWhatItsCompletionsStart) {
    Object owner;
    Node* node = Node::Create("Star");
    TweenSequence(&owner).Append(TweenScale(&owner, node, 2, 1)).OnComplete([&] { TweenScale(&owner, node, 5, 1); });
    FinishTweens(node);
    EXPECT_EQ(node->LocalScale(), Vec3(2));
    EXPECT_TRUE(IsTweening(node));
    StopTweens(node);
    RunQuarters(4);
    EXPECT_EQ(node->LocalScale(), Vec3(2));
}

TEST(Tween, MovesAddUpAndSwingsEndWhereTheyBegan) {
    Node* node = Node::Create("Tractor");
    TweenLocalMoveBy(node, node, {1, 0, 0}, 0.5f);
    TweenLocalMoveBy(node, node, {2, 0, 4}, 1).Delay(0.25f);
    TweenPosition(node, node, Coordinate::Y, 7, 1);
    PunchScale(node, node, Vec3(0.5f), 1, 3);
    ShakeRotation(node, node, {30, 0, 0}, 1);
    RunQuarters(1);
    EXPECT_EQ(node->LocalScale(), Vec3(1.5f));
    EXPECT_NE(node->LocalEuler().x, 0);
    RunQuarters(4);
    EXPECT_EQ(node->Position(), Vec3(3, 7, 4));
    EXPECT_EQ(node->LocalScale(), Vec3(1));
    EXPECT_EQ(node->LocalRotation(), Quat());
}

TEST(TweenSequence, PlaysItsStepsAtTheirTimes) {
    struct Case {
        const char* Name;
        std::function<void(TweenSequence)> Choose;
        std::vector<float> Heights;
        std::string Calls;
    };
    for (const Case& c :
         {Case{"once", [](auto) {}, {1, 2, 4, 6, 6, 6}, "abc."},
          {"twice", [](auto s) { s.Loops(2); }, {1, 2, 4, 0, 1, 2, 4, 6}, "abcabc."},
          {"yoyo", [](auto s) { s.Yoyo(2); }, {1, 2, 4, 6, 4, 2, 1, 0}, "abc."},
          {"overlap", [](auto s) { s.AppendInterval(-0.75f).AppendCall([s] { s.Stop(); }); }, {1, 1}, "a"},
          {"finished inside", [](auto s) { s.InsertCall(0.25f, [s] { s.Finish(); }); }, {6, 6}, "abc."}}) {
        SCOPED_TRACE(c.Name);
        Object owner;
        Node* node = Node::Create("Kite");
        std::string calls;
        const auto rise = [&](float to) {
            return TweenLocalPosition(&owner, node, Coordinate::Y, to, 0.5f).With(Ease::Linear);
        };
        const auto sequence = TweenSequence(&owner)
                                  .AppendCall([&] { calls += 'a'; })
                                  .Append(rise(2))
                                  .Append(rise(6).OnComplete([&] { calls += 'c'; }))
                                  .Join(TweenScale(&owner, node, 2, 0.25f))
                                  .InsertCall(0.4f, [&] { calls += 'b'; });
        sequence.OnComplete([&] { calls += '.'; });
        c.Choose(sequence);
        std::vector<float> heights;
        while (heights.size() < c.Heights.size()) {
            RunQuarters(1);
            heights.push_back(node->Position().y);
        }
        EXPECT_THAT(heights, Pointwise(FloatNear(1e-4f), c.Heights));
        EXPECT_EQ(calls, c.Calls);
    }
}

TEST(Tween, ComesToItsEndWhateverItsNumbers) {
    constexpr float NoNumber = std::numeric_limits<float>::quiet_NaN();
    struct Case {
        const char* What;
        float Seconds, Delay;
        int Loops;
    };
    for (const Case& c : {Case{"seconds of 0 / 0", NoNumber, 0, 1},
                          {"a delay of 0 / 0", 0.1f, NoNumber, 1},
                          {"billions of loops", 0, 0, std::numeric_limits<int>::max()}}) {
        const Object owner;
        float value = 0;
        int completions = 0;
        Tween(&owner, 0.0f, 1, c.Seconds, [&](float reached) { value = reached; })
            .Delay(c.Delay)
            .Loops(c.Loops)
            .OnComplete([&] { ++completions; });
        RunQuarters(1);
        EXPECT_EQ(value, 1) << c.What;
        EXPECT_EQ(completions, 1) << c.What;
    }
}

TEST(Tween, AnEndlessOneOfAlmostNoLengthHoldsUpNoFrame) {
    const Object owner;
    int shown = 0;
    const RunningTween flicker = Tween(&owner, 0.0f, 1, 1e-9f, [&](float) { ++shown; }).Yoyo();
    RunQuarters(12);
    EXPECT_TRUE(flicker.IsRunning());
    EXPECT_THAT(shown, testing::AllOf(testing::Gt(0), testing::Lt(1000)));
}

}  // namespace
}  // namespace tests
