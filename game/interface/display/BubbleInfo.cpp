#include "game/interface/display/BubbleInfo.h"

#include <algorithm>
#include <numeric>

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Scene.h"
#include "engine/ui/RectFrame.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/text/Text.h"
#include "game/core/EventAggregator.h"
#include "game/interface/Fades.h"
#include "game/interface/display/ReadableAreas.h"
#include "game/interface/overlays/UIOverlayBase.h"

namespace game {
namespace {

constexpr float Margin = 24;

/// The nearest place, of some around the wanted one, that leaves most of what can be read uncovered.
Vec2 ClearestPlace(const RectFrame& frame, Vec2 wanted, Vec2 lowest, Vec2 highest, float rise) {
    const Affine toCanvas = RectFrame::Of(frame.GetNode()->Parent()).ToPixels().Inverse();
    const std::vector<Rect> areas = ReadableAreas(Readable::AlsoSpeech);
    std::vector<Vec2> places;
    for (const float side : {0.0f, 1.0f, -1.0f, 2.0f, -2.0f, 3.0f, -3.0f, 4.0f, -4.0f}) {
        for (const float step : {0.0f, 1.0f, -2.0f, 2.0f, -3.0f, 3.0f, -4.0f, 4.0f, -6.0f, 6.0f})
            places.push_back(glm::clamp(wanted + Vec2(side * 3, step) * rise, lowest, highest));
    }
    return std::ranges::min(places, {}, [&](Vec2 place) {
        const Rect way{place + frame.Area().Min, place + frame.Area().Max + Vec2(0, rise)};
        return std::accumulate(areas.begin(), areas.end(), 0.0f, [&](float sum, const Rect& area) {
            const Vec2 shared = Intersection(way, toCanvas(area)).Size();
            return sum + shared.x * shared.y;
        });
    });
}

}  // namespace

COMPONENT(BubbleInfo)

void BubbleInfo::HideAll() {
    for (const BubbleInfo* bubble : FindAllAnywhere<BubbleInfo>())
        SetOpacity(bubble->GetNode(), 0);
}

void BubbleInfo::SetLocale(std::string_view term, std::vector<std::string> parameters) {
    _text->SetTerm(term, std::move(parameters));
}

void BubbleInfo::SetFontSize(std::optional<float> size) {
    _text->SetFontSize(size);
}

void BubbleInfo::ShowAt(Vec2 pixel, BubbleTextAlign align) {
    constexpr float AboveTheFinger = 40, Rise = 70, FadeSeconds = 0.4f;
    Node* node = GetNode();
    RectFrame& frame = RectFrame::Of(this);
    StopTweens(this);
    HideAll();
    node->SetAsLastSibling();
    frame.SetPivot({align == BubbleTextAlign::Left ? 0 : 0.5f, 0});
    LayOutNow(node);
    frame.MoveToPixel(pixel);

    const Rect screen = RectFrame::Of(node->Parent()).Area();
    const Vec2 lowest = screen.Min - frame.Area().Min + Margin;
    const Vec2 highest = screen.Max - frame.Area().Max - Vec2(Margin, Margin + Rise);
    const Vec2 wanted = Vec2(node->LocalPosition()) + Vec2(0, AboveTheFinger);
    const Vec2 place = ClearestPlace(frame, glm::max(lowest, glm::min(wanted, highest)), lowest, highest, Rise);
    node->SetLocalPosition(Vec3(place, 0));

    SetOpacity(node, 1);
    node->SetLocalScale(Vec3(0.6f));
    TweenScale(this, node, 1, 0.2f).With(Ease::OutBack);
    _rise = TweenLocalMoveBy(this, node, {0, Rise, 0}, ShowDuration);
    Fade(this, node, 0, FadeSeconds).Delay(ShowDuration - FadeSeconds);
}

void BubbleInfo::Enabled() {
    EventAggregator::instance->OnActivateOverlay.Add(WhileActive(), [this](UIOverlayBase* overlay) {
        // By the next frame its opener has filled it, and it has its size.
        NextFrameCall(WhileActive(), [this, overlay = Ref(overlay)] {
            if (overlay && overlay->MainBackground)
                StepAsideFor(*overlay);
        });
    });
}

/// A refusal is often followed by a popup, whose words it would cover: it goes to stand below that.
void BubbleInfo::StepAsideFor(const UIOverlayBase& overlay) {
    constexpr float Seconds = 0.15f;
    Node* node = GetNode();
    Node* paper = overlay.MainBackground;
    LayOutNow(paper);
    // The paper is still growing, so its corners are not yet where they will be.
    const Vec3 foot = node->Parent()->ToLocal(paper->Position()) + Vec3(0, RectFrame::Of(paper).Area().Min.y, 0);
    const float lowest = RectFrame::Of(node->Parent()).Area().Min.y + Margin;
    const float height = std::max(foot.y - Margin - RectFrame::Of(this).Height(), lowest);
    _rise.Stop();
    _rise = TweenLocalPosition(this, node, Vec3(foot.x, height, 0), Seconds);
}

}  // namespace game
