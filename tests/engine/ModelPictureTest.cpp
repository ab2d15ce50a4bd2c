#include <fstream>

#include <fmt/format.h>

#include "engine/device/Device.h"
#include "engine/device/FileReplacement.h"
#include "engine/draw/textures/ModelPicture.h"
#include "engine/draw/textures/Texture.h"
#include "engine/draw/textures/models/KeptPictures.h"
#include "tests/support/FullDisk.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

TEST(ModelPicture, ShowsTheNearestActiveBodyOnAClearGround) {
    Files::MountText("models/pair.xml", R"(<Node>
        <Body position="-1 0.85 -1"><Box color="#FF0000"/></Body>
        <Body><Box size="1.5" color="#00FF00"/></Body>
        <Body position="-2 1.7 -2" active="false"><Box color="#0000FF"/></Body></Node>)");
    Files::MountText("models/icons.links", "Sprites/Pair = models/pair");

    const Bitmap picture = Load<Texture>("Sprites/Pair.png")->Unpacked();
    const Color middle = picture.At(picture.Width() / 2, picture.Height() * 2 / 3);
    EXPECT_GT(middle.R, 0.4f);
    EXPECT_EQ(middle.G + middle.B, 0);
    EXPECT_GT(picture.At(picture.Width() / 2, picture.Height() / 8).G, 0.9f) << "the larger one's sunny top";
    EXPECT_EQ(picture.At(0, 0).A, 0);
}

class KeptPicture : public testing::Test {
protected:
    KeptPicture() { KeptPictures::KeepIn(Folder); }
    ~KeptPicture() override { KeptPictures::KeepIn({}); }

    static std::vector<Pixel> PictureOfBox(std::string_view color) {
        Files::MountText("box.xml", fmt::format(R"(<Node><Add.PictureView side="{}"/>
                                                   <Body><Box color="{}"/></Body></Node>)",
                                                Side, color));
        return Load<Texture>("box", {.IgnoreCache = true})->Unpacked().Pixels();
    }

    static std::string Plain(int side) {
        return PackedBitmap(Bitmap::Paint(glm::ivec2(side), [](Vec2) { return Color{0, 0, 1}; })).Bytes();
    }

    std::filesystem::path OnlyFile() const { return std::filesystem::directory_iterator(Folder)->path(); }

    static constexpr int Side = 64;
    const std::filesystem::path Folder = Device::DataFolder() / "pictures";
};

TEST_F(KeptPicture, IsUsedUntilTheModelChanges) {
    PictureOfBox("#FF0000");
    ReplaceFile(OnlyFile(), Plain(Side));
    const std::vector<Pixel> kept(Side * Side, Pixel(0, 0, 255, 255));
    EXPECT_EQ(PictureOfBox("#FF0000"), kept);
    EXPECT_NE(PictureOfBox("#FE0000"), kept);
}

TEST_F(KeptPicture, IsDrawnAnewWhereItsFileIsDamaged) {
    const std::vector<Pixel> drawn = PictureOfBox("#FF0000");
    const std::filesystem::path file = OnlyFile();
    const std::string whole = Files::ReadFromDisk(file);
    std::string changed = whole;
    changed[whole.size() / 2] ^= 1;
    for (const std::string& damaged : {std::string(), whole.substr(0, whole.size() / 2), whole + "and more", changed,
                                       Plain(Side / 2), Plain(2 * Side)}) {
        SCOPED_TRACE(testing::Message() << damaged.size() << " of " << whole.size() << " bytes");
        ReplaceFile(file, damaged);
        EXPECT_EQ(PictureOfBox("#FF0000"), drawn);
        EXPECT_EQ(Files::ReadFromDisk(file), whole);
    }
}

TEST_F(KeptPicture, IsNotNeeded) {
    const std::vector<Pixel> drawn = PictureOfBox("#FF0000");
    std::filesystem::remove(OnlyFile());
    {
        const FullDisk disk;
        EXPECT_EQ(PictureOfBox("#FF0000"), drawn);
        EXPECT_TRUE(std::filesystem::is_empty(Folder));
    }
    PictureOfBox("#FF0000");
    KeptPictures::KeepIn(OnlyFile() / "below a file");
    EXPECT_EQ(PictureOfBox("#FF0000"), drawn);
}

TEST_F(KeptPicture, GoesWhenItWasUnusedForLongestAndThereAreTooMany) {
    const auto now = std::filesystem::file_time_type::clock::now();
    for (const int days : {1, 2, 3}) {
        const std::filesystem::path file = Folder / std::to_string(days);
        std::ofstream{file};
        std::filesystem::resize_file(file, 25 << 20);
        std::filesystem::last_write_time(file, now - std::chrono::days(days));
    }
    KeptPictures::KeepIn(Folder);
    EXPECT_TRUE(std::filesystem::exists(Folder / "2"));
    EXPECT_FALSE(std::filesystem::exists(Folder / "3"));
}

}  // namespace
}  // namespace tests
