#include "game/tutorial/TutorialBubble.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/draw/Screen.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/RectFrame.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Characters.h"
#include "game/configuration/documents/Tutorials.h"
#include "game/interface/Fades.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/BubbleInfo.h"
#include "game/interface/display/ReadableAreas.h"
#include "game/interface/display/RoomWithinDisplay.h"
#include "game/interface/pointing/HighlightController.h"
#include "game/tutorial/TutorialHand.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

COMPONENT(TutorialBubble)

namespace {

constexpr float SecondsBetweenLines = 0.5f, BubbleFadeSeconds = 0.3f;
/// The counters stay in view above it, and later the buttons below: the first lessons show few of them. Of a window,
/// it covers the title rather than what is in it.
constexpr Insets FirstMargins{40, DisplayDepth.Top, 40, 44},
    LaterMargins{40, DisplayDepth.Top, 40, DisplayDepth.Bottom}, MarginsOverWindow{10, 10, 10, 44};
constexpr float GlideRate = 14;
constexpr float SecondsBetweenLooks = 0.25f;
/// In square units of the canvas.
constexpr float NoReasonToMove = 300;

/// The point of the bubble for each `cfg::Align`, in shares of its size from its bottom left.
constexpr Vec2 AlignedPoints[] = {{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 1}, {0.5f, 0}, {0, 0.5f},
                                  {0, 1},       {0, 0},       {1, 0.5f}, {1, 1},    {1, 0}};

/// In pixels.
std::vector<Rect> WhatMustStayInView() {
    std::vector<Rect> areas =
        HighlightController::instance ? HighlightController::instance->Shown() : std::vector<Rect>();
    if (const std::optional<Rect> reach = TutorialHand::Instance ? TutorialHand::Instance->Reach() : std::nullopt)
        areas.push_back(*reach);
    return areas;
}

bool IsOverWindow() {
    return UIManager::instance->GetTopWithBlur() != nullptr;
}

const Insets& BubbleMargins() {
    if (IsOverWindow())
        return MarginsOverWindow;
    return TutorialManager::instance->IsTutorialCompleted() ? LaterMargins : FirstMargins;
}

void PutOnSide(Node* node, float side) {
    RectFrame& frame = RectFrame::Of(node);
    frame.SetAnchoredPosition({std::abs(frame.AnchoredPosition().x) * side, frame.AnchoredPosition().y});
}

}  // namespace

TutorialBubble& TutorialBubble::Get() {
    if (!Instance)
        Instance = UIManager::CreateView<TutorialBubble>("Tutorial/Bubble", UIManager::instance->OverlayRoot);
    return *Instance;
}

void TutorialBubble::Hide() {
    if (!Instance)
        return;
    TutorialBubble& bubble = *Instance;
    bubble._current = nullptr;
    bubble._delayedAction.Cancel();
    if (!std::exchange(bubble._isSpeaking, false))
        return;
    bubble._fade.Stop();
    bubble._fade =
        Fade(&bubble, bubble._shape, 0, BubbleFadeSeconds).OnComplete([&bubble] { bubble.SetVisibility(false); });
}

void TutorialBubble::CleanUp() {
    Hide();
    if (!Instance)
        return;
    // The one that is still fading stays.
    std::erase_if(Instance->_cachedBubbles, [](const auto& cached) {
        if (cached.second && !cached.second->IsActiveInTree())
            cached.second->Destroy();
        return !cached.second;
    });
}

void TutorialBubble::Show(const cfg::TutorialBubble& line) {
    if (&line == _current)
        return;
    Hide();
    _current = &line;
    CacheBubble(*line.Portrait);
    _delayedAction = TimeManager::instance->DelayedCall(this, SecondsBetweenLines, [this] { PlayVariant(); });
}

Node* TutorialBubble::CacheBubble(const cfg::TutorialBubbleCharacter& speaker) {
    Ref<Node>& portrait = _cachedBubbles[&speaker];
    if (!portrait && (portrait = Instantiate(speaker.PrefabPath, _portraitContainer)))
        portrait->SetActive(false);
    return portrait;
}

void TutorialBubble::PlayVariant() {
    BubbleInfo::HideAll();
    const cfg::TutorialBubbleCharacter& speaker = *_current->Portrait;
    for (const auto& [whose, portrait] : _cachedBubbles) {
        if (portrait)
            portrait->SetActive(whose == &speaker);
    }
    const cfg::ConversationCharacter* person = DB::instance->GameData.FindConversationCharacter(speaker.Id);
    _name->SetTerm(person ? std::string_view(person->Name) : "");
    _text->SetTerm(_current->Text);

    using enum cfg::TutorialBubbleOrientation;
    const bool isOnTheLeft = _current->Orientation == Left || _current->Orientation == LeftBottom;
    PutOnSide(_speaker, isOnTheLeft ? -1 : 1);
    PutOnSide(_sheet, isOnTheLeft ? 1 : -1);
    _leftTail->SetActive(isOnTheLeft);
    _rightTail->SetActive(!isOnTheLeft);

    SetVisibility(true);
    LookAround();
    _place = FindClearPlace();
    _isSpeaking = true;
    _isResting = false;
    RectFrame::Of(_shape).SetAnchoredPosition(_place);
    _fade.Stop();
    SetOpacity(_shape, 0);
    _fade = Fade(this, _shape, 1, BubbleFadeSeconds);
    _shape->SetLocalScale(Vec3(0.8f));
    TweenScale(this, _shape, 1, BubbleFadeSeconds).With(Ease::OutBack);
}

void TutorialBubble::LateUpdate(float deltaTime) {
    if (!_isSpeaking)
        return;
    if (const bool isCovered = TutorialHand::IsLessonCovered(); std::exchange(_isResting, isCovered) != isCovered) {
        _fade.Stop();
        _fade = Fade(this, _shape, isCovered ? 0 : 1, BubbleFadeSeconds);
    }
    if (_isResting)
        return;
    RectFrame& shape = RectFrame::Of(_shape);
    shape.SetHeight(std::max(RectFrame::Of(_speaker).Height(), RectFrame::Of(_sheet).Height()));
    if (Clock::Time() >= _nextLook)
        LookAround();
    _place = FindClearPlace();
    shape.SetAnchoredPosition(glm::mix(_place, shape.AnchoredPosition(), std::exp(-GlideRate * deltaTime)));
}

void TutorialBubble::LookAround() {
    constexpr float Gap = 12;
    _readable = ReadableAreas(Readable::TextsAndButtons);
    for (Rect& area : _readable)
        area = {area.Min - Gap, area.Max + Gap};
    _nextLook = Clock::Time() + SecondsBetweenLooks;
}

Vec2 TutorialBubble::WishedPlace(const Rect& room, Vec2 size) const {
    if (_current->Position) {
        const Vec2 aligned = AlignedPoints[static_cast<int>(_current->Align)];
        return Vec2(_current->Position->X, _current->Position->Y) + (0.5f - aligned) * size;
    }
    using enum cfg::TutorialBubbleOrientation;
    const bool isAtTop = _current->Orientation == Left || _current->Orientation == Right || IsOverWindow();
    return {0, isAtTop ? room.Max.y : room.Min.y};
}

Vec2 TutorialBubble::FindClearPlace() const {
    const Affine toCanvas = RectFrame::Of(this).ToPixels().Inverse();
    const Vec2 size = RectFrame::Of(_shape).Size();
    Rect room = BubbleMargins().Shrink(toCanvas(Screen::SafeArea()));
    room = {room.Min + size / 2.0f, room.Max - size / 2.0f};  // for its middle

    // The first of these that covers least. Once it has stepped aside it stays there, or it would dance with the hand.
    const Vec2 wished = WishedPlace(room, size);
    std::vector<Vec2> places = {_isSpeaking ? _place : wished, wished};
    for (const float height : {0.0f, 1.0f, 0.5f, 0.25f, 0.75f}) {
        for (const float side : {0.5f, 0.0f, 1.0f, 0.25f, 0.75f})
            places.push_back(glm::mix(room.Min, room.Max, Vec2(side, height)));
    }
    for (Vec2& place : places)
        place = glm::max(room.Min, glm::min(place, room.Max));

    const std::vector<Rect> areas = WhatMustStayInView();
    return std::ranges::min(places, {}, [&](Vec2 place) {
        const auto coveredOf = [&](const Rect& area) {
            const Vec2 shared = Intersection({place - size / 2.0f, place + size / 2.0f}, toCanvas(area)).Size();
            return shared.x * shared.y;
        };
        const auto coveredOfAll = [&](const std::vector<Rect>& all) {
            return std::accumulate(all.begin(), all.end(), 0.0f,
                                   [&](float sum, const Rect& area) { return sum + coveredOf(area); });
        };
        // What the lesson is about weighs more, but a corner of it less than a whole title. A timer that ticks nearby
        // is no reason to move.
        const float lesson = 3 * coveredOfAll(areas);
        const bool hasMore = AlsoInView && AlsoInView->IsActiveInTree();
        const float also = hasMore ? 2 * coveredOf(RectFrame::Of(AlsoInView).ScreenArea()) : 0;
        return lesson + also + coveredOfAll(_readable) - (place == _place ? NoReasonToMove : 0);
    });
}

}  // namespace game
