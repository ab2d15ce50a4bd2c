#include "engine/motion/clips/Animator.h"
#include "engine/motion/clips/ClipCheck.h"
#include "engine/motion/clips/ClipPlayer.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using testing::ElementsAre;
using testing::FloatNear;
using testing::HasSubstr;
using testing::Pointwise;

class TestLamp : public Component {
public:
    Color Tint;
    int Count = 0;
    std::string Picture;
    std::string Log;
    int Changes = 0;

private:
    void Click() { Log += 'c'; }
    void Burst() { GetNode()->Destroy(); }
    void FieldsChanged() override { ++Changes; }

    BOOST_DESCRIBE_CLASS(TestLamp, (Component), (Tint, Count, Picture), (), (Click, Burst))
};
COMPONENT(TestLamp)

TEST(Clip, TracksChangeNodesAndFields) {
    Files::MountText("clips/test/all.xml", R"(<Clip>
        <Track property="position.y" relative="true" keys="0: 0, 1: 4 in-quad"/>
        <Track node="Arm/Bulb" property="scale" relative="true" keys="0: 1, 1: 3 1 1"/>
        <Track node="Arm" property="rotation.x" keys="0: 0, 0.25: 120, 0.5: 160"/>
        <Track node="Arm" property="rotation.y" keys="0: 10"/>
        <Track node="Bulb" property="active" keys="0: false, 0.6: true"/>
        <Track property="TestLamp.tint.a" keys="0: 0, 1: 1"/>
        <Track property="TestLamp.count" keys="0: 0, 1: 10"/>
        <Track property="TestLamp.picture" keys="0: dark, 0.5: lit, 1: out"/>
        <Track property="TestLamp.on" keys="0: true, 0.5: false"/></Clip>)");
    Node* node = Build(R"(<TestLamp position="1 2 3" tint="#FF0000"><Add.ClipPlayer clip="test/all" autoplay="true"/>
        <Node name="Arm"><Node name="Bulb" scale="2"/></Node></TestLamp>)");
    RunQuarters(2);
    const TestLamp* lamp = node->Get<TestLamp>();
    EXPECT_EQ(node->Position(), Vec3(1, 3, 3));
    EXPECT_EQ(node->Find("Arm/Bulb")->LocalScale(), Vec3(4, 2, 2));
    EXPECT_NEAR(std::abs(glm::dot(node->Find("Arm")->LocalRotation(), FromEuler({160, 10, 0}))), 1, 1e-5);
    EXPECT_FALSE(node->Find("Arm/Bulb")->IsActive());
    EXPECT_EQ(lamp->Tint, (Color{1, 0, 0, 0.5f}));
    EXPECT_EQ(lamp->Count, 5);
    EXPECT_EQ(lamp->Picture, "lit");
    EXPECT_FALSE(lamp->IsRunning());
    EXPECT_GT(lamp->Changes, 0);
}

TEST(ClipPlayer, MovesCallsAndCompletes) {
    struct Case {
        const char* Name;
        std::function<void(ClipPlayer&)> Do;
        std::vector<float> Heights;
        std::string Log;
    };
    for (const Case& c : {Case{"once", [](auto&) {}, {2, 3, 4, 4}, "sce."},
                          {"backwards", [](auto& p) { p.SetSpeed(-1); }, {3, 2, 1, 1}, "ecs."},
                          {"looping", [](auto& p) { p.SetLooping(true), p.SetSpeed(2); }, {3, 2, 1}, "scesc.e"},
                          {"sought", [](auto& p) { p.Seek(0.5f); }, {4, 4}, "e."},
                          {"paused", [](auto& p) { p.Pause(); }, {1, 1}, ""},
                          {"queued", [](auto& p) { p.Queue("hover"); }, {2, 3, 9, 9}, "sce."},
                          {"stopped", [](auto& p) { p.Stop(); }, {1, 1}, ""},
                          {"finished", [](auto& p) { p.Finish(), p.Finish(); }, {4, 4}, "."},
                          {"replaced", [](auto& p) { p.Play("hover"); }, {9, 9}, "."},
                          {"a loop puts back", [](auto& p) { p.Play("hover"), p.Stop(); }, {0, 0}, "."},
                          {"switched off", [](auto& p) { p.SetOn(false); }, {1, 1}, "."},
                          {"destroyed", [](auto& p) { p.Destroy(); }, {1, 1}, "."}}) {
        SCOPED_TRACE(c.Name);
        Node* node = Build(R"(<TestLamp><ClipPlayer name="Shade">
            <Clip name="rise"><Track property="position.y" keys="0: 1, 0.75: 4"/>
              <Event time="0.75" name="e"/><Event time="0" name="s"/><Event time="0.25" call="Click"/></Clip>
            <Clip name="hover" seconds="1" loop="true"><Track property="position.y" keys="0: 9"/></Clip>
            </ClipPlayer></TestLamp>)");
        TestLamp* lamp = node->Get<TestLamp>();
        ClipPlayer* player = node->GetBelow<ClipPlayer>();
        player->OnEvent.Add(lamp, [lamp](const std::string& name) { lamp->Log += name; });
        player->Play(lamp, "", [lamp] { lamp->Log += '.'; });
        c.Do(*player);
        std::vector<float> heights;
        while (heights.size() < c.Heights.size()) {
            RunQuarters(1);
            heights.push_back(node->Find("Shade")->Position().y);
        }
        EXPECT_THAT(heights, Pointwise(FloatNear(1e-4f), c.Heights));
        EXPECT_EQ(lamp->Log, c.Log);
    }
}

TEST(ClipPlayer, NeverLeavesItsCallerWaiting) {
    CaughtLog log;
    struct Case {
        const char* Clip;
        bool IsActive;
    };
    for (const Case& c : {Case{"missing", true}, {"astray", true}, {"burst", true}, {"burst", false}}) {
        Node* node = Build(R"(<TestLamp><Add.ClipPlayer>
            <Clip name="astray"><Track node="Nobody" property="scale" keys="0: 1"/><Event time="0" call="Nothing"/></Clip>
            <Clip name="burst" seconds="9"><Event time="0" call="Burst"/><Event time="0.1" call="Click"/></Clip>
            </Add.ClipPlayer></TestLamp>)");
        node->SetActive(c.IsActive);
        Object owner;
        int completions = 0;
        node->Get<ClipPlayer>()->Play(&owner, c.Clip, [&] { ++completions; });
        RunQuarters(4);
        EXPECT_EQ(completions, 1) << c.Clip;
    }
    EXPECT_THAT(log.Lines, ElementsAre(HasSubstr("missing"), HasSubstr("Nobody"), HasSubstr("Nothing")));
}

TEST(ClipPlayer, AHerdDoesNotMoveInStep) {
    Node* cow = Build(R"(<ClipPlayer autoplay="true" random-start="true">
        <Clip name="graze" loop="true"><Track property="position.x" keys="0: 0, 9: 9"/></Clip></ClipPlayer>)");
    Node* other = cow->Clone();
    RunFrames();
    EXPECT_NE(other->Position().x, 0);
    EXPECT_GT(std::abs(cow->Position().x - other->Position().x), 0.1f);
}

TEST(Animator, FollowsItsParameters) {
    Node* node = Build(R"(<Animator>
        <Bool name="Working"/><Int name="Sacks"/><Float name="Wind" value="1"/><Trigger name="Bump"/>
        <State name="idle"/><State name="turn" speed-by="Wind"/><State name="jolt"/>
        <Transition from="idle" to="turn" when="Working, Sacks >= 2"/>
        <Transition from="turn" to="idle" when="!Working" at-end="true"/>
        <Transition from="idle" to="jolt" when="Bump"/><Transition from="jolt" to="idle"/>
        <Layer><State name="still"/><State name="bump"/>
          <Transition to="bump" when="Bump"/><Transition from="bump" to="still"/></Layer>
        <Clip name="turn" loop="true"><Track property="position.x" keys="0: 10, 1: 14"/></Clip>
        <Clip name="bump" seconds="0.5"/></Animator>)");
    Animator& mill = *node->Get<Animator>();
    struct Step {
        std::function<void()> Do;
        const char *First, *Second;
        float X;
    };
    int number = 0;
    for (const Step& step :
         {Step{[&] { mill.SetBool("Working", true); }, "idle", "still", 0},
          {[&] { mill.SetTrigger("Bump"), mill.ResetTrigger("Bump"); }, "idle", "still", 0},
          {[&] { mill.SetTrigger("Bump"); }, "jolt", "bump", 0},
          {[&] { mill.SetInt("Sacks", 2); }, "idle", "bump", 0},
          {[] {}, "turn", "still", 11},
          {[&] { mill.SetFloat("Wind", -2); }, "turn", "still", 13},
          {[&] { mill.SetFloat("Wind", 0.5f); }, "turn", "still", 13.5f},
          {[&] { mill.SetBool("Working", false); }, "turn", "still", 10},
          {[] {}, "idle", "still", 0},
          {[&] { mill.Play("turn", 0.5f); }, "turn", "still", 12.5f},
          {[&] { mill.SetOn(false); }, "turn", "still", 12.5f},
          {[&] { mill.SetOn(true); }, "turn", "still", 13},
          {[&] { mill.SetTrigger("Bump"), node->SetActive(false), node->SetActive(true); }, "idle", "still", 0}}) {
        SCOPED_TRACE(++number);
        step.Do();
        RunQuarters(1);
        EXPECT_EQ(mill.CurrentState(0), step.First);
        EXPECT_EQ(mill.CurrentState(1), step.Second);
        EXPECT_FLOAT_EQ(node->Position().x, step.X);
    }
}

TEST(ClipCheck, NamesWhatIsBrokenWithoutPlayingIt) {
    const auto inClip = [](std::string xml) {
        return "<Add.ClipPlayer><Clip name='a'>" + xml + "</Clip></Add.ClipPlayer>";
    };
    const auto inAnimator = [](std::string xml) { return "<Add.Animator><State name='a'/>" + xml + "</Add.Animator>"; };
    struct Case {
        std::string Xml;
        const char* Problem;
    };
    for (const Case& c :
         {Case{inClip("<Track property='size' keys='0: 1'/>"), "<Track> property: 'size'"},
          {inClip("<Track property='scale.w' keys='0: 1'/>"), "<Track> property: it has no part 'w'"},
          {inClip("<Track property='TestLamp.wick' keys='0: 1'/>"), "<Track> property: TestLamp has no value"},
          {inClip("<Track property='Animator.speed' keys='0: 1'/>"), "<Track> property: 'lamp' has no Animator"},
          {inClip("<Track property='scale' keys='1: 1, 0: 2'/>"), "<Track> keys: '0: 2' goes back"},
          {inClip("<Track property='scale' keys='0: 1 wobbly'/>"), "<Track> keys: 'wobbly'"},
          {inClip("<Track property='scale' keys=''/>"), "<Track> keys: there is no key"},
          {inClip("<Track node='Arm' property='scale' keys='0: 1'/>"), "<Track> node: there is no 'Arm'"},
          {inClip("<Event time='1' call='Hum'/>"), "<Event> call: nothing"},
          {"<Add.ClipPlayer clip='nowhere'/>", "<Add.ClipPlayer> clip: there is no clip"},
          {inAnimator("<State name='b' clip='nowhere'/>"), "<State> clip: there is no clip"},
          {inAnimator("<Transition to='b'/>"), "<Transition> to: there is no 'b'"},
          {inAnimator("<Int name='N'/><Transition to='a' when='N > x'/>"), "<Transition> when: 'x'"}}) {
        const Asset<Template> content =
            Template::Decode({"lamp.xml", [&] { return "<TestLamp>\n" + c.Xml + "</TestLamp>"; }});
        std::vector<std::string> problems = content->Check();
        std::ranges::copy(CheckClipsOf(*content), std::back_inserter(problems));
        EXPECT_THAT(problems, ElementsAre(HasSubstr(std::string("lamp.xml:2: ") + c.Problem)));
    }

    Files::MountText("clips/short.xml", "<Clip seconds='1'><Event time='2' name='late'/></Clip>");
    EXPECT_THAT(CheckClipFiles(), ElementsAre(HasSubstr("clips/short.xml:1: <Clip> seconds")));
}

TEST(ClipPlayer, FinishingLeavesAloneAClipThatItsLastKeyStarts) {
    struct Switch : Component {
        std::function<void()> WhenOn;
        void Enabled() override { WhenOn(); }
    };
    Node* node = Build(R"(<ClipPlayer>
        <Clip name="open"><Track node="Lamp" property="active" keys="0: false, 1: true"/></Clip>
        <Clip name="glow" seconds="5"/>
        <Node name="Lamp" active="false"/>
    </ClipPlayer>)");
    auto* player = node->Get<ClipPlayer>();
    std::string ended;
    node->Find("Lamp")->Add<Switch>()->WhenOn = [&] { player->Play(node, "glow", [&] { ended += "glow"; }); };

    player->Play(node, "open", [&] { ended += "open"; });
    player->Finish();
    RunFrames();
    EXPECT_EQ(ended, "open");
}

}  // namespace
}  // namespace tests
