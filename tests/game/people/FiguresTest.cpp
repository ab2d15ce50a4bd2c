#include <set>

#include "engine/draw/visuals/Body.h"
#include "engine/motion/clips/ClipPlayer.h"
#include "engine/scene/Template.h"
#include "game/configuration/documents/Characters.h"
#include "game/interface/clips/BaseSpineAnimation.h"
#include "game/people/figures/CharacterSpineAnimation.h"
#include "game/people/figures/CharacterSpineVisual.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using namespace game;

struct Person {
    Person() {
        cfg::ChibiCharacter look;
        look.Skin = "worker_1";
        look.MainColor = "FF0000";
        Moves = Make<CharacterSpineAnimation>(*Figure, look);
    }

    /// Runs for so many seconds, and gives the clip that plays then.
    std::string After(int seconds) {
        for (int frame = 0; frame < seconds * 4; ++frame)
            Moves->Update(0.25f);
        return Moves->GetClipSpine();
    }
    Body& Part(std::string_view name) const { return *Figure->FindDeep(name)->Get<Body>(); }

    Node* Figure = Instantiate("Prefabs/Characters/Figure");
    Own<CharacterSpineAnimation> Moves;
};

TEST(Figures, AStatePlaysItsClipsOnceEachAndTheLastStays) {
    struct Case {
        AnimationType State;
        std::string First;
        int Seconds;
        std::string Last;
    };
    for (const Case& c :
         {Case{AnimationType::NoWork, "hand_wave", 4, "sleep"},
          Case{AnimationType::Device_Working, "work_bowl", 30, "work_book"},
          Case{AnimationType::Attention, "hand_wave", 30, "hand_wave"}, Case{AnimationType::None, "walk", 1, "walk"}}) {
        SCOPED_TRACE(c.First + " to " + c.Last);
        Person person;
        person.Moves->SetState(AnimationType::Walking);
        person.Moves->SetState(c.State);
        EXPECT_EQ(person.After(c.Seconds), c.First);
        person.Moves->SetState(c.State);
        EXPECT_EQ(person.After(1), c.Last);
        EXPECT_EQ(person.After(100), c.Last);
    }
}

TEST(Figures, ARestIsOneOfTwoAndStaysThat) {
    Person person;
    std::set<std::string> rests;
    for (int rest = 0; rest < 20; ++rest) {
        person.Moves->SetState(AnimationType::Idle);
        person.Moves->SetState(AnimationType::Rest);
        const std::string begun = person.After(0);
        EXPECT_EQ(person.After(40), begun);
        rests.insert(begun);
    }
    EXPECT_THAT(rests, testing::ElementsAre("sleep", "work_book"));
}

TEST(Figures, AnExpressionHoldsTheStateButLeavesTheToolInTheHand) {
    Person person;
    person.Moves->SetState(AnimationType::Device_Working);
    person.Moves->PlayAnimation("small_pupils", 2);
    EXPECT_EQ(person.After(40), "work_bowl");
    EXPECT_TRUE(person.Part("obj_bowl_whisk").IsRunning());
    EXPECT_TRUE(person.Part("Stare").IsRunning());
    person.Moves->ClearAnimation(2);
    EXPECT_FALSE(person.Part("Stare").IsRunning());
}

TEST(Figures, ANewLookTakesItsColoursAndGoesOnWorking) {
    Person person;
    person.Moves->SetState(AnimationType::Field_Working);
    EXPECT_EQ(person.Part("ArmL").SecondTint, (Color{1, 0, 0}));
    person.Figure->Get<CharacterSpineVisual>()->SetSkin("worker_2", {.MainColor = "0000FF", .LipsColor = "rosy"});
    EXPECT_EQ(person.Part("Head").Tint, (Color{0, 0, 1}));
    EXPECT_EQ(person.Part("Face").Tint, (Color{0, 0, 0}));
    EXPECT_EQ(person.After(0), "work_broom");
    EXPECT_TRUE(person.Part("obj_broom").IsRunning());
    EXPECT_FALSE(person.Part("obj_broom").CastsShadow);
}

TEST(Figures, AHeldClipKeepsItsPace) {
    ClipPlayer& player =
        *Build(R"(<ClipPlayer autoplay="true"><Clip name="long" seconds="9"/></ClipPlayer>)")->Get<ClipPlayer>();
    player.SetHeld(true);
    RunQuarters(3);
    EXPECT_EQ(player.Time(), 0);
    player.SetHeld(false);
    RunQuarters(2);
    EXPECT_FLOAT_EQ(player.Time(), 1.25f);
}

TEST(BaseSpineAnimation, PlaysPairsFallsBackToIdleAndAlwaysCompletes) {
    Node* node = Build(R"(<BaseSpineMeshAnimation _complexAnimations="open + glow">
        <Add.ClipPlayer>
          <Clip name="open" seconds="1"><Event time="0.5" name="creak"/></Clip> <Clip name="idle" seconds="1"/>
        </Add.ClipPlayer>
        <ClipPlayer name="Second"><Clip name="glow" seconds="9"/></ClipPlayer>
      </BaseSpineMeshAnimation>)");
    auto& chest = *node->Get<BaseSpineAnimation>();
    const auto& second = *node->Find("Second")->Get<ClipPlayer>();
    std::string heard;
    const auto say = [&](const char* word) { return Callback<>(&chest, [&heard, word] { heard += word; }); };
    chest.AddEventHandler("creak", say("replaced "));
    chest.AddEventHandler("creak", say("creak "));

    chest.PlayAnimation("open", false, say("open "));
    chest.SetAnimation("dance", false, say("none "), false, 0);
    RunQuarters(8);
    EXPECT_TRUE(second.IsPlaying());
    chest.PlayAnimation("dance", true, say("idle"));
    RunQuarters(12);
    EXPECT_EQ(chest.GetAnimation(), "idle");
    EXPECT_FALSE(second.IsPlaying());
    EXPECT_EQ(heard, "none creak open idle");
}

}  // namespace
}  // namespace tests
