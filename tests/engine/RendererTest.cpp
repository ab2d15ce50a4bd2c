#include "engine/draw/Camera.h"
#include "engine/draw/Display.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/textures/Texture.h"
#include "engine/draw/visuals/Body.h"
#include "engine/draw/visuals/Sprite.h"
#include "engine/draw/visuals/Veils.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

/// White ground, seen from straight above at ten pixels a unit. Shadows fall one unit towards +x for each unit of
/// height.
class Drawing : public testing::Test {
protected:
    Drawing() {
        Frames.SetQuality(Qualities::Best);
        Eye = Build(R"(<Camera position="0 20 0" rotation="90 0 0" orthographic-size="8"/>)")->Get<Camera>();
        Build(R"(<Ground size="40" fill="#FFFFFF" patches="#FFFFFF">
                   <Sunlight from="-1 1 0" sun="0.707" sky="0.5" ground="0.5"/></Ground>)");
    }

    Bitmap Draw() {
        RunFrames();
        Frames.Draw();
        return Output->ReadPicture();
    }

    static Vec3 ColorAt(const Bitmap& picture, float x, float z) {
        return glm::round(Vec3(picture.At(80 + x * 10, 80 - z * 10).ToVec4()) * 4.0f) / 4.0f;
    }

    static Sprite* AddSprite(Color color, Vec3 position) {
        Sprite* sprite = Build(R"(<Sprite pivot="0.5" height="2"/>)")->Get<Sprite>();
        sprite->SetTexture(Texture::Paint("half", 32, 32, [&](Vec2 at) { return color.WithAlpha(at.x < 16); }));
        sprite->GetNode()->SetPosition(position);
        return sprite;
    }

    const Vec3 White{1}, Shadow{0.5f}, Red{1, 0, 0}, Blue{0, 0, 1};
    std::unique_ptr<Display> Output = Display::OpenOffScreen({160, 160});
    Renderer Frames;
    Camera* Eye;
};

TEST_F(Drawing, MirroredBodiesAreRightSideOut) {
    for (const char* place : {R"(position="-3 0 0")", R"(position="3 0 0" scale="-1 1 1" rotation="0 90 0")"})
        Build(std::string("<Body ") + place + R"(><Box size="2" color="#FF0000"/></Body>)");
    const Bitmap picture = Draw();
    for (const float x : {-3, 3}) {
        EXPECT_EQ(ColorAt(picture, x, 0), Red);
        EXPECT_EQ(ColorAt(picture, x + 2, 0), Shadow);
    }
}

TEST_F(Drawing, ShadowsAreKeptAndRepairedOnlyAroundWhatMoves) {
    const std::string box = R"(<Body><Box size="2"/></Body>)";
    Node* mover = Build(box);
    Build(box)->SetPosition({-6, 0, 6});
    Draw();
    EXPECT_EQ(ColorAt(Draw(), 2, 0), Shadow);
    EXPECT_EQ(Frames.Statistics().ShadowTriangles, 0);

    mover->SetPosition({0, 0, -4});
    const Bitmap moved = Draw();
    EXPECT_EQ(Frames.Statistics().ShadowTriangles, 12);
    EXPECT_EQ(ColorAt(moved, 2, 0), White);
    EXPECT_EQ(ColorAt(moved, 2, -4), Shadow);
    EXPECT_EQ(ColorAt(moved, -4, 6), Shadow);

    mover->Destroy();
    EXPECT_EQ(ColorAt(Draw(), 2, -4), White);
}

TEST_F(Drawing, SpritesAreOneBatchSortedByOrderThenDistance) {
    Draw();
    const int callsWithout = Frames.Statistics().DrawCalls;
    AddSprite({1, 0, 0}, {0, 2, 0});
    Sprite* lower = AddSprite({0, 0, 1}, {0, 1, 0});
    EXPECT_EQ(ColorAt(Draw(), -0.5f, 0), Red);
    EXPECT_EQ(Frames.Statistics().DrawCalls, callsWithout + 1);

    lower->Order = 1;
    EXPECT_EQ(ColorAt(Draw(), -0.5f, 0), Blue);
    lower->Mirrored = true;
    const Bitmap mirrored = Draw();
    EXPECT_EQ(ColorAt(mirrored, -0.5f, 0), Red);
    EXPECT_EQ(ColorAt(mirrored, 0.5f, 0), Blue);
}

TEST_F(Drawing, ASpriteOnTopIsNotHiddenByAFadingBody) {
    AddSprite({0, 0, 1}, {0, 1, 0})->OnTop = true;
    Build(R"(<Body position="0 3 0" opacity="0.9"><Box size="4" color="#FF0000"/></Body>)");
    EXPECT_EQ(ColorAt(Draw(), -0.5f, 0), Blue);
}

TEST_F(Drawing, ASpriteLooksNoLargerFromTooNear) {
    AddSprite({0, 0, 1}, {0, 10, 0})->LargestFrom = 20;
    const Bitmap picture = Draw();
    EXPECT_EQ(ColorAt(picture, -0.25f, 0), Blue);
    EXPECT_EQ(ColorAt(picture, -0.75f, 0), White);
}

TEST_F(Drawing, AWindowThatIsPulledToASliverIsStillBlurred) {
    Build(R"(<Backdrop mix="1"/>)");
    Output->Resize({1600, 16});
    EXPECT_EQ(Vec3(Draw().At(800, 8).ToVec4()), White);
}

TEST_F(Drawing, AFrozenBackdropShowsTheSceneWithoutDrawingIt) {
    Body* roof = Build(R"(<Body><Box size="8 0.1 8" color="#FF0000"/></Body>)")->Get<Body>();
    Backdrop* backdrop = Build(R"(<Backdrop mix="1"/>)")->Get<Backdrop>();
    backdrop->Freeze();
    Draw();
    roof->SetOn(false);
    Eye->SetOn(false);
    EXPECT_EQ(ColorAt(Draw(), 0, 0), Red);
    EXPECT_EQ(Frames.Statistics().Triangles, 0);

    Eye->SetOn(true);
    backdrop->Mix = 0.5f;
    EXPECT_NEAR(ColorAt(Draw(), 0, 0).y, 0.5f, 0.01f) << "half the picture, half the scene as it is now";
    backdrop->Freeze();
    EXPECT_EQ(ColorAt(Draw(), 0, 0), White);
}

TEST_F(Drawing, ASpotlightDimsAllButItsHole) {
    Build(R"(<Spotlight mix="1" hole="0.5 0.5 0.9 0.9"/>)");
    const Bitmap picture = Draw();
    EXPECT_EQ(ColorAt(picture, 3, 3), White);
    EXPECT_EQ(ColorAt(picture, 3, -3), Shadow);
}

}  // namespace
}  // namespace tests
