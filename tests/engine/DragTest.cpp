#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/input/Pick.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/drag/Draggable.h"
#include "engine/ui/drag/SweepTarget.h"
#include "tests/support/Interface.h"

namespace tests {
namespace {

class TestBasket : public Component, public DropTarget {
public:
    bool Accepts = true;
    int Received = 0;

    bool CanBeDropped(Draggable&, const PointerEvent&) override { return Accepts; }
    void ReceiveDrop(Draggable&, const PointerEvent&) override { ++Received; }

    BOOST_DESCRIBE_CLASS(TestBasket, (Component), (), (), ())
};
COMPONENT(TestBasket)

/// An egg between two others on a shelf, carried over a basket and not yet let go.
struct CarriedEgg {
    static inline const Vec2 Start{150, 50}, OverBasket{800, 450};

    Node* Canvas = BuildOnCanvas(R"(
        <RowLayout name="shelf" at="bottom-left">
          <Node size="100"/><HitArea name="egg" size="100"><Add.Draggable/></HitArea><Node name="next" size="100"/>
        </RowLayout>
        <TestBasket><HitArea size="200"><Add.SweepTarget/></HitArea></TestBasket>)");
    Ref<Node> Shelf = Canvas->Find("shelf"), Egg = Shelf->Find("egg");
    Ref<TestBasket> Basket = Canvas->GetBelow<TestBasket>();
    std::vector<DragEnd> Ends;
    int Sweeps = 0;

    CarriedEgg() {
        Egg->Get<Draggable>()->OnDragEnded.Add(Canvas, [this](DragEnd end) { Ends.push_back(end); });
        Canvas->GetBelow<SweepTarget>()->OnSwept.Add(Canvas, [this] { ++Sweeps; });
        Input::PressFinger(0, Start);
        for (const Vec2& point : {Start, Start + 20.0f, OverBasket, OverBasket}) {
            Input::MoveFinger(0, point);
            RunFrames();
        }
    }
    ~CarriedEgg() { Canvas->Destroy(); }

    void LetGo() {
        RunFrames();
        Input::LiftFinger(0, OverBasket);
        Input::LiftFinger(1, Start);
        RunFrames(2);
    }
};

TEST(Draggable, LeavesAPlaceholderAndSweepsWhatItPasses) {
    CarriedEgg scene;
    EXPECT_TRUE(RectFrame::Of(scene.Egg).ContainsPixel(scene.OverBasket));
    EXPECT_EQ(scene.Canvas->Children().back(), scene.Egg);
    EXPECT_EQ(PixelsOf(scene.Shelf->Find("next")).Min.x, 200);
    EXPECT_EQ(scene.Sweeps, 1);
    scene.LetGo();
}

TEST(Draggable, IsPutBackHoweverItsDragEnds) {
    struct Case {
        const char* What;
        void (*Happen)(CarriedEgg&);
        DragEnd End;
        bool IsLogged = false;
    };
    const Case cases[] = {
        {"accepted", [](CarriedEgg&) {}, DragEnd::Dropped},
        {"refused", [](CarriedEgg& s) { s.Basket->Accepts = false; }, DragEnd::NotDropped},
        {"target gone", [](CarriedEgg& s) { s.Basket->GetNode()->Destroy(); }, DragEnd::NotDropped, true},
        {"filtered", [](CarriedEgg& s) { SetClickFilter(s.Canvas, [](const Node&) { return false; }); },
         DragEnd::NotDropped},
        {"second finger",
         [](CarriedEgg&) {
             Input::PressFinger(1, {5, 5});
         },
         DragEnd::Cancelled},
        {"focus lost", [](CarriedEgg&) { Input::CancelAll(); }, DragEnd::Cancelled},
        {"cancelled", [](CarriedEgg&) { Draggable::Current()->CancelDrag(); }, DragEnd::Cancelled},
        {"item hidden", [](CarriedEgg& s) { s.Egg->SetActive(false); }, DragEnd::Cancelled},
        {"home hidden", [](CarriedEgg& s) { s.Shelf->SetActive(false); }, DragEnd::Cancelled},
        {"another item cancels", [](CarriedEgg& s) { s.Shelf->Add<Draggable>()->CancelDrag(); }, DragEnd::Dropped},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.What);
        const CaughtLog log;
        CarriedEgg scene;
        c.Happen(scene);
        scene.LetGo();
        scene.Shelf->SetActive(true);
        scene.Egg->SetActive(true);
        RunFrames();

        EXPECT_THAT(scene.Ends, testing::ElementsAre(c.End));
        EXPECT_EQ(log.Lines.size(), c.IsLogged);
        EXPECT_THAT(log.Lines, testing::Each(testing::HasSubstr("test.xml:5: <TestBasket>")));
        EXPECT_EQ(scene.Basket ? scene.Basket->Received : 0, c.End == DragEnd::Dropped);
        EXPECT_FALSE(Draggable::Current());
        EXPECT_EQ(scene.Shelf->Children().size(), 3u);
        EXPECT_EQ(PixelsOf(scene.Egg), (Rect{{100, 0}, {200, 100}}));
        EXPECT_EQ(Pick(scene.Start).at(0).Target, scene.Egg) << "it can be grabbed again";
    }
}

TEST(Draggable, LeavesNothingBehindWhenItOrItsHomeIsDestroyed) {
    for (const bool destroysHome : {false, true}) {
        CarriedEgg scene;
        (destroysHome ? scene.Shelf : scene.Egg)->Destroy();
        scene.LetGo();
        EXPECT_FALSE(scene.Egg);
        EXPECT_FALSE(Draggable::Current());
        EXPECT_FALSE(scene.Canvas->FindDeep("empty_space_crunch"));
        EXPECT_EQ(scene.Basket->Received, 0);
    }
}

TEST(Draggable, OneThatWasLeftLyingGoesWithItsWindow) {
    CarriedEgg scene;
    Draggable::Current()->StopDrag();
    scene.LetGo();
    EXPECT_TRUE(RectFrame::Of(scene.Egg).ContainsPixel(scene.OverBasket));
    scene.Shelf->SetActive(false);
    RunFrames();
    EXPECT_FALSE(scene.Egg->IsActiveInTree());
}

TEST(Draggable, CarriesAThingOfTheWorldOnceTheFingerWasFarEnough) {
    const Camera* camera = Build(R"(<Camera position="0 0 -10"/>)")->Get<Camera>();
    Node* crate = Build(R"(<Draggable distance-to-start-moving="1"><Add.BoxCollider/></Draggable>)");
    const auto moveTo = [&](float x) {
        Input::MoveFinger(0, Vec2(camera->WorldToScreen({x, 0, 0})));
        RunSeconds(3);
        return crate->Position().x;
    };
    Input::PressFinger(0, {800, 450});
    RunFrames();
    EXPECT_EQ(moveTo(0.5f), 0);
    EXPECT_NEAR(moveTo(1.5f), 1.5f, 0.01f);
    EXPECT_NEAR(moveTo(0.5f), 0.5f, 0.01f);
    Input::LiftFinger(0, {800, 450});
    RunFrames();
    EXPECT_EQ(crate->Position(), Vec3(0));
}

}  // namespace
}  // namespace tests
