#include "game/interface/flights/FlyItemIcon.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Node.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/paint/Image.h"

namespace game {
namespace {

Color SparkColor(FlyItemIcon::TrailType trail, size_t spark) {
    using enum FlyItemIcon::TrailType;
    constexpr uint32_t Rainbow[] = {0xFF8068, 0xFFD34E, 0xA5E352, 0x74D2FB, 0xC9A0FF};
    switch (trail) {
        case Exp: return Color::FromHex(0xFFF3A0);
        case Coin: return Color::FromHex(0xFFD34E);
        case Boost: return Color::FromHex(0x8BDDFD);
        case Narrative: return Color::FromHex(0xFF8068);
        case CityRating: return Color::FromHex(0xB9EC5E);
        case UniqueResource: return Color::FromHex(Rainbow[spark % std::size(Rainbow)]);
        default: return Color::FromHex(0xFFFFFF);
    }
}

}  // namespace

COMPONENT(FlyItemIcon)
COMPONENT(UIFlyAnimItem)

void FlyItemIcon::SetContent(std::string_view picture) {
    _icon->SetPicture(picture);
}

void FlyItemIcon::SetOrderOnLayer(int order) {
    GetNode()->GetOrAdd<Canvas>()->Order = order;
}

void FlyItemIcon::ToggleGlitter(bool isOn) {
    constexpr float BlinksASecond = 3;
    _icon->Blink = isOn ? BlinksASecond : 0;
}

void FlyItemIcon::PlayTweens() {
    ScaleTarget->SetLocalScale(Vec3(0));
    TweenScale(this, ScaleTarget, 1, 0.25f).With(Ease::OutBack);
}

void FlyItemIcon::Update(float /*deltaTime*/) {
    constexpr float SparkGap = 36;
    const Vec3 here = GetNode()->Position();
    if (!_lastSpark)
        _lastSpark = here;
    if (_trailType == TrailType::None || glm::distance(here, *_lastSpark) < SparkGap)
        return;
    LeaveSpark();
    _lastSpark = here;
}

void FlyItemIcon::LeaveSpark() {
    constexpr float Seconds = 0.4f, Scatter = 12;
    // Beside the icon and not within it: a spark stays where it is, and outlasts the flight.
    Node* spark = _trail->GetNode()->Clone(GetNode()->Parent());
    const auto turn = static_cast<float>(++_sparks);
    spark->SetPosition(*_lastSpark + Scatter * Vec3(std::sin(turn * 2.4f), std::cos(turn * 3.7f), 0));
    spark->Get<Graphic>()->SetColor(SparkColor(_trailType, _sparks));
    spark->SetActive(true);
    TweenScale(spark, spark, 0, Seconds).With(Ease::InQuad);
    spark->DestroyAfter(Seconds);
}

}  // namespace game
