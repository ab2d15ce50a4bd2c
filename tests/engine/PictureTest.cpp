#include "engine/draw/Display.h"
#include "engine/draw/gl/Atlas.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

Asset<Texture> Plain(int side, Color color) {
    return Texture::Paint("plain", side, side, [&](Vec2) { return color; });
}

Pixel ReadTexel(const gl::Texture& sheet, Vec2 texel, int level) {
    const gl::Name reader(glGenFramebuffers, glDeleteFramebuffers);
    glBindFramebuffer(GL_FRAMEBUFFER, reader);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, sheet.Id(), level);
    Pixel pixel;
    glReadPixels(static_cast<int>(texel.x) >> level, static_cast<int>(texel.y) >> level, 1, 1, GL_RGBA,
                 GL_UNSIGNED_BYTE, &pixel);
    return pixel;
}

TEST(Texture, IsDecodedPremultiplied) {
    Files::MountText("half.svg",
                     R"(<svg width="4" height="2"><rect width="4" height="1" fill="red" opacity=".4"/></svg>)");
    const Asset<Texture> picture = Load<Texture>("Half.png");
    ASSERT_EQ(picture->Size(), Vec2(4, 2));
    const Bitmap pixels = picture->Unpacked();
    EXPECT_NEAR(pixels.Pixels().front().r, 102, 1);
    EXPECT_NEAR(pixels.At(0, 0).R, 1, 0.02);
    EXPECT_EQ(pixels.Pixels().back(), Pixel(0));
}

TEST(Texture, ABrokenOneIsNamedOnceAndShowsItsInitials) {
    Files::MountText("items/apple_pie.png", "no picture");
    CaughtLog log;
    const Asset<Texture> picture = Load<Texture>("items/apple_pie");
    EXPECT_THAT(log.Lines, testing::ElementsAre(testing::HasSubstr("items/apple_pie.png")));
    EXPECT_EQ(picture->Unpacked().Pixels(), Texture::Placeholder("AntPath")->Unpacked().Pixels());
    EXPECT_NE(picture->Unpacked().Pixels(), Texture::Placeholder("AntHill")->Unpacked().Pixels());
}

TEST(Texture, OfThoseThatNobodyHoldsOnlyTheLatestStayInMemory) {
    const auto load = [](int number) {
        Files::MountText(fmt::format("{}.svg", number), R"(<svg width="1" height="1"/>)");
        return Load<Texture>(std::to_string(number));
    };
    const Asset<Texture> held = load(0);
    std::vector<std::weak_ptr<const Texture>> unheld;
    for (int number = 1; number < 100; ++number)
        unheld.push_back(load(number));
    EXPECT_FALSE(unheld.front().expired()) << "it may be the frame of a flip-book";

    RunFrames();
    Load<Texture>("99");
    RunSeconds(5);
    load(100);
    EXPECT_EQ(std::ranges::count(unheld, false, &std::weak_ptr<const Texture>::expired), Texture::MostUnheld);
    EXPECT_FALSE(unheld.back().expired());
    EXPECT_EQ(Load<Texture>("0"), held);
}

TEST(Atlas, KeepsItsPicturesWhenItGrowsAndReusesTheRoomOfThoseThatAreGone) {
    const auto display = Display::OpenOffScreen({16, 16});
    Atlas atlas;
    const int firstHeight = atlas.Sheet().Size().y;
    Asset<Texture> red = Plain(40, {1, 0, 0});
    const Rect redPlace = atlas.Place(red);
    const Asset<Texture> large = Plain(firstHeight, {0, 0, 1});
    const Rect largePlace = atlas.Place(large);

    EXPECT_GT(atlas.Sheet().Size().y, firstHeight);
    for (const int level : {0, 4}) {
        EXPECT_EQ(ReadTexel(atlas.Sheet(), redPlace.Min, level), Pixel(255, 0, 0, 255));
        EXPECT_EQ(ReadTexel(atlas.Sheet(), largePlace.Max, level), Pixel(0, 0, 255, 255));
    }

    red.reset();
    atlas.BeginFrame();
    EXPECT_EQ(atlas.Place(Plain(40, {0, 1, 0})), redPlace);
    EXPECT_EQ(ReadTexel(atlas.Sheet(), redPlace.Center(), 0), Pixel(0, 255, 0, 255));
}

TEST(Atlas, TakesPicturesSmallerWhenOneFrameShowsMoreThanItHolds) {
    const auto display = Display::OpenOffScreen({16, 16});
    const CaughtLog log;
    Atlas atlas;
    std::vector<Asset<Texture>> pictures;
    for (int count = 0; count < 9; ++count)
        pictures.push_back(Plain(1030, {1, 0, 0}));
    Rect last;
    for (int frame = 0; frame < 2; ++frame) {
        atlas.BeginFrame();
        for (const Asset<Texture>& picture : pictures)
            last = atlas.Place(picture);
    }
    EXPECT_EQ(ReadTexel(atlas.Sheet(), last.Center(), 0), Pixel(255, 0, 0, 255));
}

}  // namespace
}  // namespace tests
