#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/Pick.h"
#include "engine/ui/CanvasGroup.h"
#include "game/farm/construction/ConstructionOrbs.h"
#include "game/interface/orbs/OrbKinds.h"
#include "tests/support/InterfaceFarm.h"

namespace tests {
namespace {

/// A farm with orbs of 100 × 100 over places near the middle of the view.
class OrbFarm : public InterfaceFarm {
public:
    OrbFarm() {
        Settle();
        FarmCamera::Instance->SetPosition(Vec3(0));
    }

    template <class T = UIWorldAttachable>
    Ref<T> Pin(std::string_view type, Vec3 fromMiddle = Vec3(0), std::string_view fields = "",
               std::string_view body = "") {
        Node* target = Node::Create("Target");
        target->SetPosition(FarmCamera::Instance->Position() + fromMiddle);
        const std::string xml = fmt::format(R"(<{0} {1}><Panel look="card" size="100"/>{2}</{0}>)", type, fields, body);
        const Ref orb = Build(xml, Manager.OrbsRoot)->Get<T>();
        orb->SetTargetTransform(target);
        RunFrames();
        return orb;
    }
    static Vec2 PixelOf(const UIWorldAttachable& orb) { return RectFrame::Of(&orb).LocalToScreen(Vec2(0)); }
};

TEST(Orbs, StayOverTheirTargetInTheVeryFrameInWhichAnythingMoves) {
    OrbFarm farm;
    const Ref orb = farm.Pin("UIWorldAttachable", {1, 0, 2});
    const std::function<void()> changes[] = {
        [] {
            FarmCamera::Instance->AddPosition({1, 0, 0});
        },
        [] { FarmCamera::Instance->SetZoomFactor(1.2f); },
        [] {
            Screen::SetSize({1000, 900});
        },
        [&] {
            orb->WorldTarget->SetPosition({0, 1, 1});
        },
    };
    for (const auto& change : changes) {
        change();
        RunFrames();
        const Vec2 target(FarmCamera::Instance->EngineCamera()->WorldToScreen(orb->WorldTarget->Position()));
        EXPECT_THAT(farm.PixelOf(*orb), IsNear(target, 0.1f));
    }
}

TEST(Orbs, ShowOnlyWhileWishClassScreenAndZoomAllAgree) {
    // A capital allows and its small letter forbids: the Wish, the Class, the Screen, the Zoom.
    for (const auto& [script, shows] : {std::pair("", true),
                                        {"w", false},
                                        {"c", false},
                                        {"s", false},
                                        {"z", false},
                                        {"ccC", true},
                                        {"cwC", false},
                                        {"wcW", false},
                                        {"wcWC", true},
                                        {"swSW", true},
                                        {"wsW", false},
                                        {"zsZ", false},
                                        {"zsSZ", true}}) {
        SCOPED_TRACE(script);
        OrbFarm farm;
        FarmCamera::Instance->SetZoomFactor(FarmCamera::MinZoom());
        const Ref orb = farm.Pin("UIOrbZoomDependent", Vec3(0), R"(min-zoom="0.5")");
        for (const char step : std::string_view(script)) {
            const bool allows = std::isupper(step);
            switch (std::tolower(step)) {
                case 'w': orb->SetVisibility(allows); break;
                case 'c': farm.Manager.SetOrbsVisibleByType("UIOrbZoomDependent", allows); break;
                case 's': orb->WorldTarget->SetPosition(allows ? Vec3(0) : Vec3(40, 0, -40)); break;
                case 'z':
                    FarmCamera::Instance->SetZoomFactor(allows ? FarmCamera::MinZoom() : FarmCamera::MaxZoom());
                    break;
            }
            RunFrames();
        }
        EXPECT_EQ(orb->GetNode()->IsActive(), shows);
    }
}

TEST(Orbs, ThatZoomShrinkAsTheCameraDrawsBack) {
    OrbFarm farm;
    const Ref orb = farm.Pin("UIOrbZooming", Vec3(0), "", R"(<Node name="_scaleTarget"/>)");
    for (const auto& [zoom, scale] : {std::pair(1.69f, 0.6f), {1.19f, 0.857f}}) {
        FarmCamera::Instance->SetZoomFactor(zoom);
        RunFrames();
        EXPECT_NEAR(orb->GetNode()->Find("_scaleTarget")->LocalScale().x, scale, 0.001f) << zoom;
    }
}

TEST(Orbs, AreHiddenByTheirExactClassAlsoIfTheyComeLater) {
    OrbFarm farm;
    farm.Manager.SetOrbsVisibleByType("UIWorldAttachable", false);
    farm.Manager.SetOrbsVisibleByType("UIWorldAttachableChild", false);
    EXPECT_FALSE(farm.Pin("UIWorldAttachable")->GetNode()->IsActive());
    const Ref group = farm.Pin<UiOrbMultiForBuilding>("UiOrbMultiForBuilding", Vec3(0), "",
                                                      R"(<UIWorldAttachableChild name="Children"/>)");
    EXPECT_TRUE(group->GetNode()->IsActive());
    EXPECT_FALSE(group->Children.at(0)->GetNode()->IsActive());
}

TEST(Orbs, StepOutFromUnderTheDisplayUnlessTheirTargetIsBeneathItToo) {
    struct Case {
        std::string_view Row;
        Vec2 Step;
    };
    // The bubble reaches 50 to each side of the middle.
    for (const auto& [row, step] : {Case{R"(size="300 100" offset="0 -80"><Add.OrbFence to="0 1"/>)", {0, 32}},
                                    Case{R"(size="300 100" offset="0 30"><Add.OrbFence to="0 1"/>)", {0, 0}},
                                    Case{R"(size="300 100" offset="0 30"><Add.OrbFence to="0 -1"/>)", {0, -82}},
                                    Case{R"(size="100 300" offset="-70 0"><Add.OrbFence to="1 0"/>)", {42, 0}},
                                    Case{R"(size="0 100" offset="0 -80"><Add.OrbFence to="0 1"/>)", {0, 0}}}) {
        SCOPED_TRACE(row);
        OrbFarm farm;
        const Ref orb = farm.Pin("UIOrbHeroLevelUp");
        Build(fmt::format("<Node {}</Node>", row), farm.Manager.OrbsRoot);
        RunSeconds(1);
        EXPECT_THAT(orb->MadeRoom.StepFromDisplay, IsNear(step, 0.5f));
    }
}

TEST(Orbs, FadeWhileAPanelLiesOverTheirEdge) {
    OrbFarm farm;
    const Ref orb = farm.Pin("UIOrbHeroLevelUp");
    const Ref panel = Build(R"(<Node size="300 100" offset="0 80"><Add.OrbFence/></Node>)", farm.Manager.OrbsRoot);
    for (const float offset : {80, 110, 80}) {
        RectFrame::Of(panel.Get()).SetAnchoredPosition({0, offset});
        RunSeconds(0.5f);
        const bool isCovered = offset < 100;
        EXPECT_EQ(orb->GetNode()->Get<CanvasGroup>()->Opacity, isCovered ? 0 : 1);
        EXPECT_EQ(Pick(farm.PixelOf(*orb)).empty(), isCovered);
    }
}

TEST(Orbs, AreSeenOnceTheyOfferSomethingThoughAPanelHadCoveredThem) {
    OrbFarm farm;
    Node* site = Node::Create("Site");
    site->SetPosition(FarmCamera::Instance->Position());
    const Ref orb = farm.Manager.CreateOrb<UIOrbBuildingConstruction>(site);
    Build(R"(<Node size="900"><Add.OrbFence/></Node>)", farm.Manager.OrbsRoot);
    for (const bool isOffer : {false, true}) {
        if (isOffer)
            orb->ShowSpeedup();
        RunSeconds(0.5f);
        EXPECT_EQ(orb->GetNode()->Get<CanvasGroup>()->Opacity, isOffer ? 1 : 0);
    }
}

TEST(Orbs, TakeATapBeforeWhatIsBehindThem) {
    OrbFarm farm;
    Build(R"(<BoxCollider name="Barn" size="4 4 4"/>)");
    std::string tapped;
    const auto pin = [&](const char* name, Vec3 place, std::string_view fields = "") {
        const Ref orb = farm.Pin("UIWorldAttachable", place, fields);
        orb->OnClick.Add(&farm, [&tapped, name] { tapped += name; });
        return orb;
    };
    const Ref near = pin("near ", Vec3(0));
    const Ref far = pin("far ", {0.2f, 0, 0});
    const Vec2 pixel = farm.PixelOf(*near);
    Tap(pixel);
    far->WorldTarget->SetPosition({-0.2f, 0, 0});
    RunFrames();
    Tap(pixel);
    pin("urgent", {0.2f, 0, 0}, R"(priority="1")");
    Tap(pixel);
    EXPECT_EQ(tapped, "near far urgent");
    EXPECT_EQ(Pick(pixel).back().Target->Name(), "Barn");
}

}  // namespace
}  // namespace tests
