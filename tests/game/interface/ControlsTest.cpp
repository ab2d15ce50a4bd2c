#include "engine/assets/Files.h"
#include "engine/input/Input.h"
#include "engine/input/Pick.h"
#include "engine/scene/Template.h"
#include "engine/sound/Sound.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/paint/Panel.h"
#include "engine/ui/text/Text.h"
#include "game/core/texts/GroupDigits.h"
#include "game/interface/controls/ColoredText.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/controls/UICounterEffect.h"
#include "game/interface/controls/UIMultiIcon.h"
#include "game/interface/controls/bars/ProgressBar.h"
#include "game/interface/controls/bars/UIProgressBar.h"
#include "game/interface/controls/buttons/UISpeedupButton.h"
#include "game/interface/controls/buttons/UIToggleGroup.h"
#include "game/interface/orbs/UIWorldAttachableChild.h"
#include "game/interface/spare/ButtonContents.h"
#include "game/interface/spare/PreciseLayout.h"
#include "game/interface/spare/TextProgressBar.h"
#include "game/interface/spare/UIPagedPanel.h"
#include "game/interface/spare/UITimer.h"
#include "tests/support/Interface.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

template <class Control>
Control& BuildControl(const std::string& xml) {
    return *BuildOnCanvas(xml)->GetBelow<Control>(Search::All);
}

/// The texts that show at and below a control, with blanks between.
std::string TextsOf(const Component& control) {
    std::string all;
    for (Text* text : control.GetNode()->GetAllBelow<Text>())
        all += text->GetText().empty() ? "" : text->GetText() + " ";
    return std::string(Trim(all));
}

TEST(UIPagedPanel, TurnsWithinItsPagesAndReopensOnTheFirst) {
    TestFarm farm;
    auto& panel = BuildControl<UIPagedPanel>(R"(<UIPagedPanel>
        <CanvasGroup name="_pages"/><CanvasGroup name="_pages"/>
        <UIButton name="_back" look="green" at="left"/>
        <UIButton name="_forward" look="green" at="right"/>
        <Image name="_dotPrototype" active="false"/></UIPagedPanel>)");
    const auto shownAfter = [&](const char* button) {
        Tap(PixelsOf(panel.GetNode()->FindDeep(button)).Center());
        RunFrames(10, Clock::LongestFrame);
        std::string shown;
        for (const int page : {0, 1})
            shown += panel.GetNode()->Children()[page]->Get<CanvasGroup>()->Opacity > 0 ? "X" : "-";
        return shown;
    };
    EXPECT_EQ(shownAfter("_back"), "X-");
    EXPECT_EQ(shownAfter("_forward"), "-X");
    EXPECT_EQ(shownAfter("_forward"), "-X");
    panel.Show(false);
    panel.Show(true);
    EXPECT_EQ(panel.CurrentPage(), 0);
}

TEST(UIButton, TellsWhatTheFingerDidAndAlwaysSpringsBack) {
    // A letter a frame: down, down just beside it, slide off, up, block clicks, lock it, hide it, make it visible.
    struct Case {
        const char *Attributes, *Steps, *Heard;
    };
    for (const Case& c :
         {Case{"", "du", "down up sound click "},
          {"", "nu", "down up sound click "},
          {"", "dsu", "down exit "},
          {"", "bdu", ""},
          {"", "dbu", "down "},
          {"", "dlu", "down locked "},
          {"", "dhvu", "down "},
          {R"(enabled="false")", "du", "locked "},
          {R"(always-available="true" play-sound="false")", "bdu", "click "},
          {R"(one-shot-button="true" play-sound="false")", "duduhvdu", "down up click down up down up click "}}) {
        SCOPED_TRACE(fmt::format("{} {}", c.Attributes, c.Steps));
        TestFarm farm;
        auto& button = BuildControl<UIButton>(fmt::format(R"(<UIButton look="green" {}/>)", c.Attributes));
        std::string heard;
        for (auto [event, word] : {std::pair{&button.OnDown, "down "},
                                   {&button.OnUp, "up "},
                                   {&button.OnExit, "exit "},
                                   {&button.OnClick, "click "},
                                   {&button.OnLockedClick, "locked "}})
            event->Add(&farm, [&heard, word] { heard += word; });
        Sound::OnPlayed().Add(&farm, [&] { heard += "sound "; });

        Vec2 finger = Middle;
        for (const char step : std::string_view(c.Steps)) {
            if (step == 'd' || step == 'n')
                Input::PressFinger(0, finger = Middle + Vec2(0, step == 'n' ? 58 : 0));
            else if (step == 's')
                Input::MoveFinger(0, finger = Vec2(100));
            else if (step == 'u')
                Input::LiftFinger(0, finger);
            else if (step == 'b')
                SetClickFilter(&farm, [](const Node&) { return false; });
            else if (step == 'l')
                button.SetEnabled(false);
            else
                button.Show(step == 'v');
            RunFrames();
            if (step == 'd' && heard == "down ") {
                EXPECT_THAT(button.GetNode()->LocalScale(), IsNear(Vec3(0.95f, 0.95f, 1)));
            }
        }
        RunSeconds(0.2f);
        EXPECT_EQ(heard, c.Heard);
        EXPECT_EQ(button.GetNode()->LocalScale(), Vec3(1));
        EXPECT_THAT(button.GetNode()->Get<Panel>()->GetLook()->Name, Not(HasSubstr("pressed")));
        button.GetNode()->Parent()->Destroy();
    }
}

TEST(UIButton, IsPressedAlsoThroughTheElementsThatItHolds) {
    TestFarm farm;
    auto& button = BuildControl<UIButton>(R"(
        <UIButton size="300"><UIBase size="200"><Text text="4/6" size="200"><Add.ColoredText/></Text></UIBase></UIButton>)");
    std::string heard;
    for (auto [event, word] : {std::pair{&button.OnDown, "down "}, {&button.OnUp, "up "}, {&button.OnClick, "click"}})
        event->Add(&farm, [&heard, word] { heard += word; });
    Tap(Middle);
    EXPECT_EQ(heard, "down up click");
}

TEST(UIButton, IsAsLargeAsItsLookAndItsCaptionNeed) {
    TestFarm farm;
    const auto areaOf = [](const char* xml) { return PixelsOf(BuildControl<UIButton>(xml).GetNode()); };
    EXPECT_EQ(areaOf(R"(<UIButton look="blue-small" text="OK"/>)").Size(), Vec2(132, 80));
    EXPECT_EQ(areaOf(R"(<UIButton look="red-square" icon="Signs/truck"/>)").Size(), Vec2(104));
    EXPECT_GT(areaOf(R"(<UIButton look="green" text="Deliver all of it now"/>)").Size().x, 400);
    EXPECT_EQ(areaOf(R"(<UIButton look="close" at="top-right"/>)"), (Rect{{1530, 830}, {1630, 930}}));

    auto& plain = BuildControl<UIButton>(R"(
        <UIButton size="100 80"><Node name="_boundTarget">
          <Node size="40" offset="10 0"/> <Node size="60" offset="100 0"/> <Node size="900" active="false"/>
        </Node></UIButton>)");
    plain.ForceSizeToChild({30, 0});
    RunFrames();
    EXPECT_EQ(PixelsOf(plain.GetNode()).Size(), Vec2(200, 80));
    EXPECT_EQ(plain.GetNode()->Find("_boundTarget")->LocalPosition().x, -60);
}

TEST(UIButton, KeepsItsFaceWhenCopiedAndGreysItsPrice) {
    TestFarm farm;
    auto& original = BuildControl<UISpeedupButton>(R"(<Use template="UI/Controls/SpeedupButton" text="Now"/>)");
    auto& button = *original.GetNode()->Clone()->Get<UISpeedupButton>();
    button.SetPrice(0);
    EXPECT_EQ(TextsOf(button), "Speed up for free");
    button.SetPrice(4);
    EXPECT_EQ(TextsOf(button), "Now 4");

    button.SetEnabled(false);
    EXPECT_EQ(button.GetNode()->Get<Panel>()->GetLook()->Name, "button-grey");
    EXPECT_EQ(button.GetNode()->Find("_priceText")->Get<Text>()->Style()->Name, "button-grey");
    EXPECT_EQ(button.GetNode()->Find("_currencyImage")->Get<Image>()->Greyscale, 1);
}

TEST(UIToggleGroup, TellsOfEachChoiceOnce) {
    TestFarm farm;
    auto& group = BuildControl<UIToggleGroup>(R"(
        <UIToggleGroup><Add.RowLayout/>
          <Use template="UI/Controls/Tab" name="_buttons"/> <Use template="UI/Controls/Tab" name="_buttons"/>
          <Use template="UI/Controls/Tab" name="_buttons"/>
        </UIToggleGroup>)");
    std::string heard;
    group.OnSelectedIndexChanged.Add(&farm, [&](int index) { heard += fmt::format("{} ", index); });
    group.OnLockedElementClicked.Add(&farm, [&](int index) { heard += fmt::format("locked{} ", index); });

    group.InitializeButtons(group.ButtonElements(), 5);
    group.Select(0);
    group.Select(0);
    group.SetElementEnable(2, false);
    for (const int tab : {0, 1, 2})
        Tap(Middle + Vec2((tab - 1) * 236, 0));
    EXPECT_EQ(heard, "0 0 1 locked2 ");
    EXPECT_FALSE(group.ButtonElements()[0]->IsSelected);

    group.RemoveElementByPositionId(-1);
    EXPECT_EQ(group.SelectedIndex, 0);
    EXPECT_TRUE(group.ButtonElements()[0]->IsSelected);
}

TEST(UIProgressBar, ShowsItsShareAsFillOrWidth) {
    struct Case {
        const char* Attributes;
        float Current, Max, Fill, Width;
        const char* Caption;
    };
    constexpr auto ByWidth = R"(transform-progress="true" min-transform-size="20")";
    constexpr auto Remapped = R"(transform-progress="true" min-transform-size="20" remap-to-min="true")";
    TestFarm farm;
    for (const Case& c : {Case{"", 5, 0, 0, 200, "5/0"},
                          {"", 15, 10, 1, 200, "15/10"},
                          {"", 3600, 2400, 1, 200, "3\u00A0600/2\u00A0400"},
                          {R"(inverse-image-progress="true")", 3, 10, 0.7f, 200, "3/10"},
                          {R"(inverse-text-progress="true")", 12, 10, 1, 200, "0/10"},
                          {ByWidth, 0.5f, 10, 1, 20, "0.5/10"},
                          {ByWidth, 0, 10, 1, 0, "0/10"},
                          {Remapped, 5, 10, 1, 110, "5/10"}}) {
        SCOPED_TRACE(fmt::format("{} {}", c.Attributes, c.Caption));
        auto& bar = BuildControl<UIProgressBar>(fmt::format(
            R"(<UIProgressBar {}><Image name="_progressImage" size="200 40"/><Text name="_textCaption"/></UIProgressBar>)",
            c.Attributes));
        bar.SetProgress(c.Current, c.Max);
        EXPECT_FLOAT_EQ(bar.GetNode()->GetBelow<Image>()->FillAmount, c.Fill);
        EXPECT_EQ(bar.GetSizeDelta(), c.Width);
        EXPECT_EQ(TextsOf(bar), c.Caption);
    }
}

TEST(UIProgressBar, CountReachesItsTargetAlsoWhileHidden) {
    TestFarm farm;
    for (const auto& [from, to] : {std::pair{0, 10}, {900, 3}, {1'999'001, 1'999'003}, {512'345, 1'876'543}}) {
        auto& bar = BuildControl<UIProgressBar>(R"(<Use template="UI/Controls/Bar" active="false"/>)");
        std::string done;
        bar.SetProgress(from, 2e6f, {.Time = 1, .OnDone = {&bar, [&] { done += "first"; }}});
        bar.SetProgress(to, 2e6f, {.Time = 0.2f, .AnimateText = true, .OnDone = {&bar, [&] { done += "second"; }}});
        RunFrames(8);
        std::string count = TextsOf(bar);
        count.erase(count.find('/'));
        std::erase_if(count, [](unsigned char each) { return !std::isdigit(each); });
        EXPECT_NEAR(std::stoi(count), std::lerp(from, to, 8.0 / 17), 1);
        RunFrames(10);
        EXPECT_EQ(TextsOf(bar), GroupDigits(to) + "/" + GroupDigits(2'000'000));
        EXPECT_EQ(done, "second");
    }
}

TEST(ProgressBar, TakesTheTimeOfItsUnclampedWay) {
    auto& bar = BuildControl<ProgressBar>(R"(<ProgressBar><Panel name="_fill"/></ProgressBar>)");
    int completions = 0;
    bar.SetProgress(0.5f, true, 0, {&bar, [&] { ++completions; }});
    bar.SetProgress(2, true, 0, {&bar, [&] { ++completions; }});
    RunSeconds(1.4f);
    EXPECT_EQ(completions, 1);
    RunSeconds(0.2f);
    EXPECT_EQ(completions, 2);
    EXPECT_EQ(FillAmountOf(bar.FillImage()), 1);
}

TEST(TextProgressBar, CountsInShrinkingSteps) {
    auto& bar = BuildControl<TextProgressBar>(
        R"(<TextProgressBar active="false"><Text name="_countText" text="50%"/></TextProgressBar>)");
    bool isDone = false;
    bar.SetProgress(80, true, 0, {&bar, [&] { isDone = true; }});
    std::string shown;
    for (int frame = 0; frame < 13; ++frame) {
        RunFrames();
        shown += TextsOf(bar);
    }
    RunFrames();
    EXPECT_EQ(shown, "60%63%66%69%72%73%74%75%76%77%78%79%80%");
    EXPECT_TRUE(isDone);
}

TEST(UITimer, AsksEachSecondWhileItIsShownAndItsOwnerIsThere) {
    TestFarm farm;
    auto& timer = BuildControl<UITimer>(R"(<UITimer><Text name="_timerCaption"/></UITimer>)");
    Own<Object> owner = Make<Object>();
    int asked = 0;
    timer.SetContent(owner.Get(), [&] { return std::to_string(++asked); });
    RunSeconds(2.2f);
    timer.Show(false);
    RunSeconds(2);
    EXPECT_EQ(TextsOf(timer), "3");
    timer.Show(true);
    owner.Reset();
    RunSeconds(1.1f);
    EXPECT_EQ(TextsOf(timer), "00:00");
}

TEST(UICounterEffect, ShowsItsSignAndFadesInAndOut) {
    auto& effect = BuildControl<UICounterEffect>(R"(<Use template="UI/Controls/CounterEffect"/>)");
    for (const auto& [count, shown] : {std::pair{12, "+12"}, {-3, "-3"}, {0, "0"}}) {
        effect.SetValue(count);
        EXPECT_EQ(TextsOf(effect), shown);
    }
    for (const float opacity : {1, 0}) {
        RunSeconds(0.7f);
        EXPECT_EQ(effect.GetNode()->Get<CanvasGroup>()->Opacity, opacity);
    }
}

TEST(ColoredText, HighlightsThePartThatItsTemplateNames) {
    struct Case {
        const char* Type;
        bool IsColorized;
        const char* Shown;
    };
    for (const Case& c : {Case{"left", false, "<color=#FFFFFF>5/10"},
                          {"left", true, "<color=#D8361F>5<color=#FFFFFF>/<color=#FFFFFF>10"},
                          {"right", true, "<color=#FFFFFF>5<color=#FFFFFF>/<color=#D8361F>10"},
                          {"whole", true, "<color=#D8361F>5<color=#D8361F>/<color=#D8361F>10"}}) {
        auto& text = BuildControl<ColoredText>(
            fmt::format(R"(<Text><Add.ColoredText color="#D8361F" coloring-type="{}"/></Text>)", c.Type));
        text.SetText(c.IsColorized, "5", "10", "/");
        EXPECT_EQ(text.GetText(), c.Shown);
    }
}

TEST(UIMultiIcon, FansItsCopiesOutBehindTheFirst) {
    auto& icon = BuildControl<UIMultiIcon>(R"(<Use template="UI/Controls/MultiIcon"/>)");
    const auto anglesFor = [&](int count) {
        icon.SetContent("emoji/1f95a", count, false);
        std::vector<long> angles;
        for (const Image* image : icon.GetNode()->GetAllBelow<Image>())
            angles.push_back(std::lround(image->GetNode()->LocalEuler().z));
        return angles;
    };
    EXPECT_THAT(anglesFor(3), ElementsAre(-40, -20, 0));
    EXPECT_THAT(anglesFor(0), ElementsAre());
    EXPECT_THAT(anglesFor(2), ElementsAre(-20, 0));
}

TEST(SpecialLayouts, PutTheirChildrenInPlace) {
    struct Case {
        const char *Class, *Attributes;
        std::vector<Vec2> Middles;
    };
    for (const Case& c : {
             Case{"AnimatedVerticalLayout", R"(size="100 400" space-between-elements="10")", {{0, 140}, {0, 30}}},
             {"CircularLayout", R"(distance="100" start-angle="90" max-angle="180")", {{0, 100}, {-100, 0}, {0, -100}}},
             {"CircularLayout", R"(distance="100" max-angle="180")", {{100, 0}}},
             {"TriangleGridLayoutGroup", R"(columns="2")", {{-50, 50}, {50, 50}, {0, -50}}},
             {"TriangleGridLayoutGroup", R"(columns="5")", {{-50, 0}, {50, 0}}},
             {"TriangleGridLayoutGroup",
              R"(columns="3" start-corner="bottom-right")",
              {{50, -50}, {-50, -50}, {100, 50}, {0, 50}, {-100, 50}}},
         }) {
        SCOPED_TRACE(fmt::format("{} {}", c.Class, c.Attributes));
        const std::vector<std::string> children(c.Middles.size(), R"(<Node size="100"/>)");
        const Node* layout =
            BuildOnCanvas(fmt::format("<{0} {1}>{2}</{0}>", c.Class, c.Attributes, fmt::join(children, "")))
                ->Children()[0];
        RunSeconds(0.2f);
        for (size_t index = 0; index < c.Middles.size(); ++index)
            EXPECT_THAT(PixelsOf(layout->Children()[index]).Center() - Middle, IsNear(c.Middles[index]));
    }
}

TEST(PreciseLayout, TakesTheOptionForItsNumberOfElements) {
    auto& layout = BuildControl<PreciseLayout>(R"(
        <PreciseLayout>
          <LayoutData name="_layoutOptions" font-size="40"><Node offset="0 70" scale="2"/></LayoutData>
          <LayoutData name="_layoutOptions"><Node/></LayoutData>
          <Node name="_elementsContainer"><Text name="Hidden" active="false"/><Text name="Shown"/></Node>
        </PreciseLayout>)");
    layout.RebuildLayout();
    const Node* shown = layout.GetNode()->FindDeep("Shown");
    EXPECT_THAT(shown->Position(), IsNear(Vec3(0, 70, 0)));
    EXPECT_EQ(shown->Get<Text>()->FontSize(), 20);

    layout.GetNode()->FindDeep("Hidden")->SetActive(true);
    EXPECT_THROW(layout.RebuildLayout(), ContentError);
}

TEST(Controls, BadContentIsLoggedWithItsPlaceAndTheRestWorks) {
    struct Case {
        const char *Broken, *Logged, *Place = "Broken.xml";
    };
    for (const Case& c : {Case{"<UIProgressBar/>", "_progressImage"},
                          {"<UISwitch/>", "_knob"},
                          {"<UIItemCell/>", "_back"},
                          {"<UIScrollList/>", "UIScrollRect"},
                          {R"(<UIButton look="mauve"/>)", "mauve"},
                          // Only the content check looks for a picture before it is drawn.
                          {R"(<UIButton look="blue" icon="emoji/nothing"/>)", "emoji/nothing", "Nothing provides"},
                          {R"(<UIButton look="blue" term="No_such_term"/>)", "No_such_term"}}) {
        SCOPED_TRACE(c.Broken);
        TestFarm farm;
        CaughtLog log;
        Files::MountText("Broken.xml",
                         fmt::format(R"(<Node>{}<UIButton name="Close" look="close"/></Node>)", c.Broken));
        Node* canvas = BuildOnCanvas(R"(<Use template="Broken"/>)");
        EXPECT_THAT(log.Lines, Contains(AllOf(HasSubstr(c.Place), HasSubstr(c.Logged))));

        int clicks = 0;
        canvas->FindDeep("Close")->Get<UIButton>()->OnClick.Add(&farm, [&] { ++clicks; });
        Tap(Middle);
        EXPECT_EQ(clicks, 1);
        canvas->Destroy();
    }
}

TEST(ButtonContents, WorkOnTheFaceOfTheirButton) {
    const TestFarm farm;
    auto& button = BuildControl<UIButtonTextIcon>(R"(<UIButtonTextIcon look="green" text="Buy" icon="emoji/1f48e"/>)");
    button.TextContent->SetTextCaption("Sell");
    button.ImageContent->SetIconVisibility(false);
    RunFrames();
    EXPECT_EQ(TextsOf(button), "Sell");
    EXPECT_FALSE(button.Icon()->IsRunning());
}

TEST(UIWorldAttachableChild, ShowsOnlyWhileItsOwnerAndItsTypeAgree) {
    const TestFarm farm;
    auto& part = BuildControl<UIWorldAttachableChild>("<UIWorldAttachableChild/>");
    for (const bool isWanted : {false, true}) {
        part.SetVisibleByType(false);
        part.SetVisibility(isWanted);
        EXPECT_FALSE(part.GetNode()->IsActive());
        part.SetVisibleByType(true);
        EXPECT_EQ(part.GetNode()->IsActive(), isWanted);
    }
}

}  // namespace
}  // namespace tests
