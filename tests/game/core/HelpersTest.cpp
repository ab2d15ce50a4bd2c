/*
 * Checks small helpers that share no state: parsing and JSON, log lines and tags, and then pieces
 * of the interface and the view. The text helpers are called and compared directly. The others
 * need a node tree built from markup and frames run after each change, since their results are
 * read from the nodes once the frame has passed.
 */
#include <nlohmann/json.hpp>
#include <spdlog/formatter.h>

#include "engine/core/Errors.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "game/core/EventAggregator.h"
#include "game/core/logging/LogUtils.h"
#include "game/core/logging/TagLogger.h"
#include "game/core/utils/DeviceHelper.h"
#include "game/core/utils/JsonHelper.h"
#include "game/core/utils/ParseUtils.h"
#include "game/farm/visuals/RendererVisibleChecker.h"
#include "game/interface/controls/layouts/RectFrameUtils.h"
#include "game/interface/overlays/MissclickHelper.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

TEST(ParseUtils, TakesCommaOrPointAndGivesZeroForTheRest) {
    // Outer blanks and exponents are accepted. A comma and a point together give 0, so a comma is
    // not taken for a thousands separator, and text after a number spoils the whole instead of
    // giving the number before it.
    const std::pair<const char*, float> cases[] = {{"1,5", 1.5f}, {" +2.5e1 ", 25}, {"-.5", -0.5f}, {"1,000.5", 0},
                                                   {"3 hens", 0}, {"+-1", 0},       {"nan", 0},     {"", 0}};
    for (const auto& [text, number] : cases)
        EXPECT_EQ(ParseUtils::InvariantTryParseFloat(text), number) << text;
}

TEST(JsonHelper, PacksEachValueAsATextOfItsOwn) {
    // The time mark is 2^53 + 1, which a double can't hold: a detour through floating point would
    // give a number ending in 992.
    const JsonHelper::ObjectDictionary values{{"target", "Mill"}, {"timeMark", 9'007'199'254'740'993}};
    const std::string packed = JsonHelper::ObjectDictionaryToJSON(values);
    EXPECT_EQ(packed, R"({"target":"\"Mill\"","timeMark":"9007199254740993"})");
    EXPECT_EQ(JsonHelper::JSONToObjectDictionary(packed), values);

    // Four ways to fail: no JSON at all, an array in place of the object, a value that is not a
    // text, and a text that is not JSON itself.
    for (const char* broken : {"", "[]", R"({"a":1})", R"({"a":"{"})"})
        EXPECT_THROW(JsonHelper::JSONToObjectDictionary(broken), nlohmann::json::exception) << broken;
}

TEST(Logging, ALineHasTimeAndLevel) {
    spdlog::memory_buf_t line;
    LogUtils::MakeFormatter()->format({"", spdlog::level::warn, "x"}, line);
    EXPECT_THAT(fmt::to_string(line), testing::MatchesRegex("\\[..:..:..\\....\\] Warning: x\n"));
}

TEST(Logging, BadTagsAreSkippedAndABadLevelEndsTheReading) {
    TagLogger logger;
    // The first line holds levels and the others hold tags: a plus or minus for enabled, the text
    // shown, the colour, and the key in Tags. The line with three fields is skipped, but a colour
    // that can't be read just leaves its tag uncoloured.
    logger.LoadData("Error;;Warning\n+;Short;#FFFFFF\n+;Net;#FF8000;Network\n-;Ui;notacolour;Window\n");
    // The unknown level throws before the tag below it is read, so "Late" is missing from the two
    // tags counted next, which are still those of the first load.
    EXPECT_THROW(logger.LoadData("Loud\n+;Late;;Late"), ContentError);

    ASSERT_EQ(logger.Tags.size(), 2);
    EXPECT_EQ(logger.Tags["Network"].ToString(), "<color=#FF8000>Net</color>");
    EXPECT_EQ(logger.Tags["Window"].ToString(), "Ui");
    EXPECT_FALSE(logger.Tags["Window"].Enabled);
}

TEST(Logging, ATagTakesAColourInEachSpellingOfTheWeb) {
    // Short forms double their digits, so F80 becomes FF8800, and a fourth digit, the alpha, is
    // left out of the result. Colour names work in any case. All zeros, or a wrong number of
    // digits, give the text without a colour tag.
    const std::pair<std::string, const char*> cases[] = {{"#F80", "<color=#FF8800>Net</color>"},
                                                         {"#F808", "<color=#FF8800>Net</color>"},
                                                         {"Teal", "<color=#008080>Net</color>"},
                                                         {"#00000000", "Net"},
                                                         {"#F8", "Net"}};
    for (const auto& [color, text] : cases) {
        LogTag tag;
        EXPECT_EQ(tag.Deserialize("+;Net;" + color + ";Network"), "Network");
        EXPECT_EQ(tag.ToString(), text) << color;
    }
}

TEST(DeviceHelper, ASquarishScreenIsATablet) {
    using enum DeviceSizeType;
    // What counts is the longer side over the shorter, whichever way the device is held: 2048 /
    // 1536 is 1.33, 1920 / 1080 is 1.78. The last size, 1.77, lies just below 16:9 and must still
    // be a phone.
    const std::pair<Vec2, DeviceSizeType> cases[] = {
        {{2048, 1536}, Tablet}, {{1080, 1920}, Phone}, {{1770, 1000}, Phone}};
    for (const auto& [size, type] : cases) {
        Screen::SetSize(size);
        EXPECT_EQ(DeviceHelper::GetCanvasType(), type) << size.x;
    }
}

TEST(MissclickHelper, OnlyAFreshPressBesideTheListedNodesIsAMiss) {
    TestFarm farm;
    Node* canvas = Build(R"(<Canvas>
        <HitArea name="Menu" size="400 400"><HitArea size="100 100" offset="400 0"/></HitArea>
    </Canvas>)");
    Node* menu = canvas->Find("Menu");
    int misses = 0;
    // The helper is asked in every frame, so a press that counted for as long as it is held would
    // give more than one miss.
    EventAggregator::instance->OnFrameTick.Add(&farm, [&] { misses += MissclickHelper::IsNotClickedOn({menu}); });
    RunFrames();

    // The canvas is scaled to the screen: the child's offset of 400 units comes to 333 pixels, and
    // 800 + 333 is 1133. A press on the child is a miss although its parent is listed, as the list
    // is not extended to nodes below.
    const Vec2 onMenu(800, 450), onChild(1133, 450), beside(100, 100);
    for (const auto& [press, expected] : {std::pair(onMenu, 0), {onChild, 1}, {beside, 1}}) {
        misses = 0;
        // All three drags end beside the menu, so the 0 for the first shows that the place of the
        // press decides and not that of the release.
        Drag(press, beside);
        EXPECT_EQ(misses, expected) << press.x;
    }
    // The ray hits the child, and the Canvas is found among the nodes above it. Where nothing is
    // hit the result is null.
    EXPECT_EQ(MissclickHelper::RaycastFirst<Canvas>(onChild), canvas->Get<Canvas>());
    EXPECT_EQ(MissclickHelper::RaycastFirst<Canvas>(beside), nullptr);
}

TEST(ParentFitScaler, ShrinksAndMovesWhenTheParentGetsTooNarrow) {
    struct Case {
        const char* Anchors;
        float ParentHeight, Scale;
        Vec2 Position;
    };
    // Scale is width / height / TargetRatio, at most 1: 1000 / 400 / 2 gives 1, and 1000 / 1000 /
    // 2 gives 0.5. At 0.5 the offset is halved towards a right or bottom anchor (-580 to -290),
    // grows by half from a left or top one (-580 to -870), and stays for the centre. A height of 0
    // must not be divided by and leaves the scale at 1.
    for (const Case& c : {Case{"bottom-right", 400, 1, {-580, 596}}, Case{"bottom-right", 1000, 0.5f, {-290, 298}},
                          Case{"top-left", 1000, 0.5f, {-870, 894}}, Case{"center", 1000, 0.5f, {-580, 596}},
                          Case{"center", 0, 1, {-580, 596}}}) {
        SCOPED_TRACE(testing::Message() << c.Anchors << " in a height of " << c.ParentHeight);
        Node* parent = Build(fmt::format(R"(<Node size="1000 2000">
            <ParentFitScaler name="Box" anchors="{}" TargetRatio="2" ChangePosition="true"
                             TargetAnchoredPosition="-580 596"/>
        </Node>)",
                                         c.Anchors));
        // The box first settles in a height of 2000. A position reckoned from the last one, and
        // not from TargetAnchoredPosition, would then come out wrong after the change of height.
        RunFrames();
        RectFrame::Of(parent).SetHeight(c.ParentHeight);
        RunFrames();
        EXPECT_EQ(parent->Find("Box")->LocalScale(), Vec3(c.Scale));
        EXPECT_EQ(RectFrame::Of(parent->Find("Box")).AnchoredPosition(), c.Position);
    }
}

TEST(RectFrameUtils, MoveOneEdgeOrTheWholeRectangle) {
    Node* parent = Build(R"(<Node size="200 100"><Node name="Inner" anchors="stretch"/></Node>)");
    RectFrame& inner = RectFrame::Of(parent->Find("Inner"));
    SetRight(inner, 20);
    SetTop(inner, 10);
    // The parent spans -100 to 100 and -50 to 50 around its centre. The insets take 20 off the
    // right and 10 off the top, while the left and bottom edges stay.
    EXPECT_EQ(inner.AreaIn(*parent), (Rect{{-100, -50}, {80, 40}}));

    // Pivot 0, 0 puts the lower left corner on the origin, which moves the centre to half the
    // size, 100 and 50.
    SetPositionByPivot(RectFrame::Of(parent), {0, 0});
    EXPECT_EQ(parent->LocalPosition(), Vec3(100, 50, 0));
}

TEST(RendererVisibleChecker, TellsWhenItsSpriteEntersAndLeavesTheView) {
    Build("<Camera/>");
    Node* cow = Build(R"(<Sprite picture="emoji/1f404" position="0 0 -10"><Add.RendererVisibleChecker/></Sprite>)");
    std::vector<bool> heard;
    cow->Get<RendererVisibleChecker>()->BecameVisible.Add(cow, [&](bool isVisible) { heard.push_back(isVisible); });
    // The camera looks along positive z. The first step changes nothing and the move from 10 to 12
    // stays in view, so four steps give just two calls.
    for (const float z : {-10.0f, 10.0f, 12.0f, -10.0f}) {
        cow->SetPosition({0, 0, z});
        RunFrames();
        EXPECT_EQ(cow->Get<RendererVisibleChecker>()->IsVisible(), z > 0);
    }
    EXPECT_THAT(heard, testing::ElementsAre(true, false));
}

TEST(AlphaPulsing, PulsesBothTargetsUntilItIsHidden) {
    Node* node = Build(R"(<AlphaPulsing _alphaRange="0.2 0.8" _duration="0.5">
        <HitArea name="_targetText"/><HitArea name="_targetImage"/>
    </AlphaPulsing>)");
    const auto areAt = [](float alpha) {
        return testing::Each(testing::Property(&Graphic::Alpha, testing::FloatNear(alpha, 0.05f)));
    };
    const std::vector<Graphic*> targets = node->GetAllBelow<Graphic>();
    EXPECT_THAT(targets, areAt(0.8f));
    // One way takes 0.5 seconds, so 1.5 seconds are three ways: down to 0.2, up to 0.8 and down
    // again. Another 0.5 seconds would bring 0.8, which is how the hidden node below proves that
    // it stands still.
    RunSeconds(1.5f);
    EXPECT_THAT(targets, areAt(0.2f));
    node->SetActive(false);
    RunSeconds(0.5f);
    EXPECT_THAT(targets, areAt(0.2f));
}

}  // namespace
}  // namespace tests
