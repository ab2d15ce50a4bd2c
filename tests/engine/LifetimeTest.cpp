#include "engine/assets/Assets.h"
#include "engine/core/Event.h"
#include "engine/motion/Tween.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

/// Three listeners a, b and c; each case gives b something to do when it hears the event for the first time.
struct Audience {
    std::unique_ptr<Event<int>> Bell = std::make_unique<Event<int>>();
    Own<Object> Owners[3];
    Subscription Subscriptions[3];
    std::string Heard;
};

TEST(Event, SurvivesWhateverAHandlerDoes) {
    struct Case {
        const char* What;
        std::function<void(Audience&)> Act;
        const char* Heard;  // in two raises
    };
    const Case cases[] = {
        {"nothing", [](Audience&) {}, "abc|abc"},
        {"removes itself", [](Audience& a) { a.Subscriptions[1].Remove(); }, "abc|ac"},
        {"removes a later one", [](Audience& a) { a.Subscriptions[2].Remove(); }, "abc|ab"},
        {"lets its own owner go", [](Audience& a) { a.Owners[1].Reset(); }, "abc|ac"},
        {"lets a later one's owner go", [](Audience& a) { a.Owners[2].Reset(); }, "ab|ab"},
        {"adds one", [](Audience& a) { a.Bell->Add(a.Owners[0].Get(), [&a] { a.Heard += 'd'; }); }, "abc|abcd"},
        {"raises again", [](Audience& a) { a.Bell->Raise(0); }, "ababcc|abc"},
        {"destroys the event", [](Audience& a) { a.Bell = std::make_unique<Event<int>>(); }, "abc|"},
        {"throws", [](Audience&) { throw std::runtime_error("oops"); }, "abc|abc"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.What);
        const CaughtLog log;
        Audience audience;
        bool hasActed = false;
        for (int index = 0; index < 3; ++index) {
            audience.Owners[index] = Make<Object>();
            audience.Subscriptions[index] = audience.Bell->Add(audience.Owners[index].Get(), [&, index] {
                audience.Heard += "abc"[index];
                if (index == 1 && !std::exchange(hasActed, true))
                    c.Act(audience);
            });
        }
        audience.Bell->Raise(0);
        RunFrames();
        audience.Heard += '|';
        audience.Bell->Raise(0);
        EXPECT_EQ(audience.Heard, c.Heard);
        EXPECT_EQ(log.Lines.size(), c.What == std::string("throws") ? 1u : 0u);
    }
}

TEST(Event, KnowsMethodsAgainAndCallsOneShotsOnce) {
    struct Counter : Object {
        void Add(int amount) { Sum += amount; }
        void Double() { Sum *= 2; }
        int Sum = 0;
    } counter;
    Event<int> event;
    event.AddOnce(&counter, [&] { event.Raise(1); });
    event.AddOnce(&counter, &Counter::Add);
    event.Add(&counter, &Counter::Double);
    event.Raise(100);
    EXPECT_EQ(counter.Sum, 4) << "the nested raise has used up the one-shot";

    event.Add(&counter, &Counter::Add);
    event.Remove(&counter, &Counter::Double);
    event.Raise(1);
    EXPECT_EQ(counter.Sum, 5);
}

TEST(Own, AnObjectMayRemoveItselfAndEndsWithTheFrame) {
    struct Task : Object {
        explicit Task(bool& ended) : Ended(ended) {}
        ~Task() override { Ended = true; }
        bool& Ended;
    };
    bool ended = false;
    Own<Task> holder = Make<Task>(ended);
    const Ref<Task> ref = holder.Get();
    NextFrameCall(ref, [&, task = holder.Get()] {
        holder.Reset();
        EXPECT_FALSE(ref);
        EXPECT_FALSE(task->Ended);
    });
    RunFrames();
    EXPECT_TRUE(ended);
    EXPECT_THROW(ref->IsAlive(), std::logic_error);
}

TEST(Clock, MakesCallsInTheRightFrames) {
    using Call = std::function<void()>;
    struct Case {
        const char* What;
        std::function<PendingCall(Object*, Call)> Ask;
        const char* Frames;  // of 0.125 s
    };
    const Case cases[] = {
        {"delayed", [](Object* o, Call c) { return DelayedCall(o, 0.3f, c); }, "..x....."},
        {"next frame", [](Object* o, Call c) { return NextFrameCall(o, c); }, "x......."},
        {"repeated", [](Object* o, Call c) { return RepeatCall(o, 0.2f, c); }, ".x.x.x.x"},
        {"counted", [](Object* o, Call c) { return RepeatCall(o, 0.2f, 2, c); }, ".x.x...."},
        {"from a call", [](Object* o, Call c) { return NextFrameCall(o, [=] { NextFrameCall(o, c); }); }, ".x......"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.What);
        Object owner;
        std::string frames;
        c.Ask(&owner, [&] { frames.back() = 'x'; });

        PendingCall cancelled = c.Ask(&owner, [] { ADD_FAILURE() << "was cancelled"; });
        cancelled.Cancel();
        cancelled.Cancel();
        const PendingCall orphan = c.Ask(Make<Object>().Get(), [] { ADD_FAILURE() << "has no owner"; });
        EXPECT_FALSE(cancelled.IsPending() || orphan.IsPending());

        while (frames.size() < 8) {
            frames += '.';
            RunFrames(1, 0.125f);
        }
        EXPECT_EQ(frames, c.Frames);
    }
}

TEST(Clock, CapsTheFrameAfterAPause) {
    Object owner;
    const PendingCall call = DelayedCall(&owner, 1, [] {});
    RunFrames(1, 3600);
    EXPECT_TRUE(call.IsPending());
}

struct Walker : Component {
    Routine Walk() {
        Steps += "start ";
        co_await NextFrame();
        co_await Rest();
        co_await Until([this] { return MayGoOn; });
        Steps += "end";
    }
    Routine Rest() {
        co_await Seconds(0.5f);
        Steps += "rested ";
        if (WhileResting)
            WhileResting();
    }

    std::string Steps;
    bool MayGoOn = false;
    std::function<void()> WhileResting;
};

TEST(Routine, WaitsAndNests) {
    Walker* walker = Node::Create("Walker")->Add<Walker>();
    const RunningRoutine walk = StartRoutine(walker, walker->Walk());
    RunSeconds(0.4f);
    EXPECT_EQ(walker->Steps, "start ");
    RunSeconds(1);
    EXPECT_EQ(walker->Steps, "start rested ");
    walker->MayGoOn = true;
    RunFrames();
    EXPECT_EQ(walker->Steps, "start rested end");
    EXPECT_FALSE(walk.IsRunning());
}

TEST(Routine, EndsFromInside) {
    using End = std::function<void(Node&, RunningRoutine&)>;
    for (const End& end : {End([](Node&node, auto&) { node.Destroy(); }),
                           End([](Node&node, auto&) { node.SetActive(false), node.SetActive(true); }),
                           End([](Node&, RunningRoutine&walk) { walk.Stop(); }),
                           End([](Node&, auto&) { throw std::runtime_error("stumbled"); })}) {
        const CaughtLog log;
        Node* node = Node::Create("Walker");
        Walker* walker = node->Add<Walker>();
        RunningRoutine walk = StartRoutine(walker, walker->Walk());
        walker->WhileResting = [&] { end(*node, walk); };
        RunSeconds(0.4f);
        EXPECT_TRUE(walk.IsRunning());
        RunSeconds(1);
        EXPECT_FALSE(walk.IsRunning());
    }
}

TEST(Assets, AreFoundInAnySpellingAndShared) {
    Files::MountText("Notes/Letter.txt", "Dear neighbour");
    Files::MountText("notes.links",
                     "# comment\nMail/First.png = notes/letter\n"
                     "{who} = Eve, Tom\n{when}=old,new\nMail/{who}/{when} = notes/letter");
    const Asset<TextAsset> letter = Load<TextAsset>("Notes/Letter.txt");
    ASSERT_TRUE(letter);
    for (const char* path :
         {"notes/letter", "NOTES/LETTER.TXT", "notes/letter.asset", "mail/first", "mail/eve/new", "mail/tom/old"})
        EXPECT_EQ(Load<TextAsset>(path), letter) << path;
    EXPECT_FALSE(Exists<TextAsset>("../CMakeLists.txt"));
}

TEST(Assets, AnswerOnlyTheNewestRequestOfALivingOwner) {
    for (const char* name : {"old", "new", "orphan"})
        Files::MountText(fmt::format("{}.txt", name), name);
    const CaughtLog log;
    std::vector<std::string> answers;
    const auto note = [&](Asset<TextAsset> text) { answers.push_back(text ? text->Text : "none"); };
    Object owner, cell;

    LoadAsync<TextAsset>(&owner, "old", note, {.Target = &cell});
    LoadAsync<TextAsset>(&owner, "new", note, {.Target = &cell});
    LoadAsync<TextAsset>(Make<Object>().Get(), "orphan", note);
    LoadAsync<TextAsset>(&owner, "missing", note);
    RunFrames(2);

    EXPECT_THAT(answers, ElementsAre("new", "none"));
    EXPECT_THAT(log.Lines, ElementsAre(HasSubstr("'missing'")));
}

TEST(Registrations, MayBeMadeByWhatAnEndedOneHasCaptured) {
    Object owner;
    Event<> bell;
    using Register = std::function<void(const Object*, std::function<void()>)>;
    const std::pair<const char*, Register> kinds[] = {
        {"delayed call", [](const Object* who, auto call) { NextFrameCall(who, call); }},
        {"tween", [](const Object* who, auto call) { Tween(who, 0.0f, 1, 0, [](float) {}).OnComplete(call); }},
        {"subscription", [&](const Object* who, auto call) { bell.AddOnce(who, call); }},
    };
    for (const auto& [kind, add] : kinds) {
        int calls = 0;
        const auto addMany = [&, &add = add](void*) {
            for (int added = 0; added < 100; ++added)
                add(&owner, [&] { ++calls; });
        };
        add(&owner, [lastWill = std::shared_ptr<void>(nullptr, addMany)] {});
        for (int frame = 0; frame < 3; ++frame) {
            bell.Raise();
            RunFrames();
        }
        EXPECT_EQ(calls, 100) << kind;
    }
}

TEST(Component, AddedToADestroyedNodeGoesWithThatNode) {
    struct Farewell : Component {
        std::string* From = nullptr;
        void Destroyed() override { *From = GetNode()->Name(); }
    };
    std::string from;
    Node* node = Node::Create("Barn");
    node->Destroy();
    Farewell* late = node->Add<Farewell>();
    late->From = &from;
    late->Destroy();
    RunFrames();
    EXPECT_EQ(from, "Barn");
}

TEST(Routine, ItsLocalsGoWhileItsOwnerIsStillInMemory) {
    struct Baker : Object {
        std::string* Diary = nullptr;
        ~Baker() override { *Diary += "gone"; }
        void TidyUp() { *Diary += "tidied, "; }
        Routine Bake() {
            const std::unique_ptr<Baker, void (*)(Baker*)> atTheEnd(this, [](Baker* baker) { baker->TidyUp(); });
            co_await Seconds(60);
        }
    };
    std::string diary;
    Own<Baker> baker = Make<Baker>();
    baker->Diary = &diary;
    StartRoutine(baker.Get(), baker->Bake());
    baker.Reset();
    Object::DestroyReleased();
    RunFrames();
    EXPECT_EQ(diary, "tidied, gone");
}

}  // namespace
}  // namespace tests
