#include <gtest/gtest.h>

#include "engine/draw/textures/Texture.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using namespace engine;

TEST(ModelPicture, ShowsTheNearestActiveBodyOnAClearGround) {
    Files::MountText("models/pair.xml", R"(<Node>
        <Body position="-1 0.85 -1"><Box color="#FF0000"/></Body>
        <Body><Box size="1.5" color="#00FF00"/></Body>
        <Body position="-2 1.7 -2" active="false"><Box color="#0000FF"/></Body></Node>)");
    Files::MountText("models/icons.links", "Sprites/Pair = models/pair");

    const Asset<Texture> picture = Load<Texture>("Sprites/Pair.png");
    const Color middle = picture->At(picture->Width() / 2, picture->Height() * 2 / 3);
    EXPECT_GT(middle.R, 0.4f);
    EXPECT_EQ(middle.G + middle.B, 0);
    EXPECT_GT(picture->At(picture->Width() / 2, picture->Height() / 8).G, 0.9f) << "the larger one's sunny top";
    EXPECT_EQ(picture->At(0, 0).A, 0);
}

TEST(ModelPicture, HidesTheFileThatHadItsPath) {
    Files::MountText("emoji/plum.webp", "no picture at all");
    Files::MountText("plums.links", R"(emoji/plum = <Body><Box color="#0000FF"/></Body>)");
    const Asset<Texture> picture = Load<Texture>("emoji/plum");
    EXPECT_GT(picture->At(picture->Width() / 2, picture->Height() / 2).B, 0.4f);
}

}  // namespace
}  // namespace tests
