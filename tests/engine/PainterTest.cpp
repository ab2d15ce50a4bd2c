#include "engine/core/LinkTo.h"
#include "engine/draw/Display.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/textures/Texture.h"
#include "engine/scene/Template.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/paint/Panel.h"
#include "tests/support/Interface.h"

namespace tests {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

/// A black screen of 400 by 400 on which a canvas unit is a pixel.
class Painting : public testing::Test {
protected:
    Painting() {
        Files::MountText("halves.svg", R"(<svg width="20" height="10"><rect width="20" height="10" fill="#00f"/>
                                            <rect width="10" height="10" fill="#f00"/></svg>)");
    }

    void Show(const std::string& nodes) {
        if (_canvas)
            _canvas->Destroy();
        _canvas = Build(R"(<Canvas reference-size="400">)" + nodes + "</Canvas>");
        Redraw();
    }

    void Redraw() {
        RunFrames(2);
        _renderer.Draw();
        _picture = _display->ReadPicture();
    }

    /// Expects a colour at a place that is counted from the centre, with y up.
    void ExpectColor(glm::ivec2 at, unsigned rgb) const {
        const Vec4 seen = _picture->At(200 + at.x, 199 - at.y).ToVec4();
        EXPECT_LT(glm::distance(seen, Color::FromHex(rgb).ToVec4()), 0.03f)
            << fmt::format("{:.2f} {:.2f} {:.2f} at {} {}", seen.r, seen.g, seen.b, at.x, at.y);
    }

    std::unique_ptr<Display> _display = Display::OpenOffScreen({400, 400});
    Renderer _renderer;
    Ref<Node> _canvas;
    std::optional<Bitmap> _picture;
};

TEST_F(Painting, ShowsWhatTheAttributesSay) {
    struct Case {
        std::string Nodes;
        std::vector<std::pair<glm::ivec2, unsigned>> Colors;
    };
    const std::string halves = R"(<Image picture="halves" size="200" )";
    const std::string letter = R"(<Text font-size="300" )";
    for (const Case& c : {
             Case{R"(<Shape size="300" radius="0 80 0 0" fill="#FF0000 #0000FF" edge="10 #00FF00"/>)",
                  {{{-149, 149}, 0x00FF00}, {{140, 140}, 0}, {{0, 135}, 0xF3000C}, {{0, 0}, 0x800080}, {{150, 0}, 0}}},
             Case{R"(<Shape size="100" shadow="40 20 1 #FF0000"/>)", {{{0, -90}, 0x850000}, {{0, 60}, 0}}},
             Case{R"(<Shape size="300" fill="#FF0000" greyscale="1" color="#FFFFFF80"/>)", {{{0, 0}, 0x262626}}},
             Case{R"(<Shape size="300 20" rotation="0 0 45"/>)", {{{80, 80}, 0xFFFFFF}, {{80, 0}, 0}}},
             Case{R"(<ClipArea size="100"><Shape size="300"/></ClipArea>)", {{{49, 0}, 0xFFFFFF}, {{50, 0}, 0}}},
             Case{R"(<Image picture="halves" size="400"/><ClipArea size="100"><Shape size="300"/></ClipArea>)",
                  {{{-51, 0}, 0xFF0000}, {{-50, 0}, 0xFFFFFF}, {{50, 0}, 0x0000FF}, {{-20, 50}, 0xFF0000}}},
             Case{R"(<Shape size="300" fill="#FF0000 #0000FF"/><Shape size="100"/>)", {{{99, 0}, 0x800080}}},
             Case{halves + "/>", {{{-90, 0}, 0xFF0000}, {{90, 0}, 0x0000FF}, {{90, 60}, 0}}},
             Case{halves + R"(mirrored="true" keep-aspect="false"/>)", {{{90, 90}, 0xFF0000}}},
             Case{halves + R"(fill-amount="0.25" fill-from="right"/>)", {{{45, 0}, 0}, {{55, 0}, 0x0000FF}}},
             Case{halves + R"(slices="12 2 2 2"/>)", {{{-95, 90}, 0xFF0000}, {{-80, 90}, 0x0000FF}}},
             Case{halves + R"(outline="10"/>)", {{{-95, 0}, 0xFF0000}, {{-105, 0}, 0xFFFFFF}, {{-115, 0}, 0}}},
             Case{halves + R"(greyscale="1" tint="#008000"/>)", {{{-90, 0}, 0x4CCC4C}}},
             Case{letter + R"(text="&lt;color=#00FF00>I" style="title"/>)",
                  {{{0, 0}, 0x00FF00}, {{38, 0}, 0x5E2C10}, {{60, 0}, 0}}},
             Case{letter + R"(text="&lt;color=#00FF00>I" style="title" greyscale="1"/>)",
                  {{{0, 0}, 0x969696}, {{38, 0}, 0x383838}}},
             Case{letter + R"(text="II" ink="#FFFFFF" visible-characters="1"/>)", {{{-43, 0}, 0xFFFFFF}, {{43, 0}, 0}}},
         }) {
        SCOPED_TRACE(c.Nodes);
        Show(c.Nodes);
        for (const auto& [at, color] : c.Colors)
            ExpectColor(at, color);
    }
}

TEST_F(Painting, NeighboursShareBatchesButWhatOverlapsKeepsItsOrder) {
    std::string rows;
    for (int y = -180; y < 180; y += 40) {
        rows += fmt::format(R"(<Shape size="300 36" offset="0 {}"><Image picture="halves" size="60" offset="-100 0"/>
                                 <Text text="Egg" style="bar"/></Shape>)",
                            y);
    }
    Show("");
    const int callsWithout = _renderer.Statistics().DrawCalls;
    Show(rows);
    EXPECT_LE(_renderer.Statistics().DrawCalls - callsWithout, 3);

    Show(rows + R"(<Shape size="20" offset="-115 20" fill="#00FF00"/>)");
    ExpectColor({-115, 20}, 0x00FF00);
    ExpectColor({-115, 60}, 0xFF0000);
}

TEST_F(Painting, MorePicturesThanTheSheetHoldsAllShow) {
    Show(R"(<Image size="1600" offset="-800 0"/><Image size="1600" offset="800 0"/>)");
    const auto plain = [](Color color) { return Texture::Paint("plain", 1100, 1100, [=](Vec2) { return color; }); };
    _canvas->GetAllBelow<Image>()[0]->SetTexture(plain({1, 0, 0}));
    _canvas->GetAllBelow<Image>()[1]->SetTexture(plain({0, 1, 0}));
    for (int frame = 0; frame < 2; ++frame) {
        Redraw();
        ExpectColor({-50, 0}, 0xFF0000);
        ExpectColor({50, 0}, 0x00FF00);
    }
}

TEST(Image, ShowsOnlyTheNewestPicture) {
    Load<Texture>("emoji/1f95a");
    Image& image = *Build(R"(<Image picture="emoji/1f35e"/>)")->Get<Image>();
    image.SetPicture("emoji/1f95a");
    RunFrames(2);
    EXPECT_EQ(image.GetTexture(), Load<Texture>("emoji/1f95a"));

    image.SetPicture("emoji/1f9c0");
    EXPECT_EQ(image.GetTexture(), nullptr);
    image.SetPicture("");
    RunFrames(2);
    EXPECT_EQ(image.GetTexture(), nullptr);
}

TEST(Image, ItsWidthFollowsItsHeight) {
    Node* bar =
        BuildOnCanvas(R"(<Node size="500 64"><Image picture="emoji/1f95a" at="stretch-left"/></Node>)")->Children()[0];
    Image& image = *bar->GetBelow<Image>();
    for (const float height : {64, 100}) {
        RectFrame::Of(bar).SetHeight(height);
        RunFrames(2);
        EXPECT_EQ(image.Frame().Size(), Vec2(height));
    }
    image.Frame().SetAnchors({});
    image.Frame().SetHeight(30);
    RunFrames();
    image.SetNativeSize();
    RunFrames();
    EXPECT_EQ(image.Frame().Size(), image.GetTexture()->Size());
}

TEST(Looks, WhatATemplateNamesWronglyIsFoundWithItsPlace) {
    Files::MountText("shop.xml", R"(<Panel look="windw">
                                      <Text style="titel"/>
                                      <Image picture="nowhere"/>
                                      <Shape edge="4"/>
                                      <Panel look="button-orange-small-pressed"><Text style="button-red-main"/></Panel>
                                    </Panel>)");
    LinkCheck check;
    check.Add<LinkTo<Texture>>([](std::string_view path) { throw ContentError("nothing provides '{}'", path); });
    EXPECT_THAT(
        Load<Template>("shop")->Check(),
        ElementsAre(HasSubstr("shop.xml:1: <Panel> look: 'windw'"), HasSubstr("shop.xml:2: <Text> style: 'titel'"),
                    HasSubstr("shop.xml:3: <Image> picture"), HasSubstr("shop.xml:4: <Shape> edge")));

    Panel& panel = *Build(R"(<Panel look="card"/>)")->Get<Panel>();
    CaughtLog log;
    panel.SetLook("crad");
    EXPECT_THAT(log.Lines, ElementsAre(HasSubstr(".xml:1: <Panel> look: 'crad'")));
    EXPECT_EQ(panel.GetLook()->Name, "card");
}

TEST(Looks, AFaultInTheirFileIsNamed) {
    for (const auto& [looks, message] : std::initializer_list<std::pair<std::string, std::string>>{
             {R"(<Look name="a"><Layer fill="$pink"/></Look>)", "<Layer> fill: the palette has no 'pink'"},
             {R"(<Look name="a" each="hat"/>)", "no variants of 'hat'"},
             {R"(<Look name="a" each="button"/>)", "'a' is taken"},
             {R"(<Look name="a"><Use look="a"/></Look>)", "<Use>"},
         }) {
        Files::MountText("theme/looks.xml", R"(<Looks palette="theme/palette">)" + looks + "</Looks>");
        Assets::ClearCache();
        CaughtLog log;
        EXPECT_THROW(Look::Named("a"), ContentError);
        EXPECT_THAT(log.Lines, ElementsAre(HasSubstr(message)));
    }
}

}  // namespace
}  // namespace tests
