#include "game/interface/orbs/ResourceOrbs.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/core/texts/GroupDigits.h"
#include "game/interface/Fades.h"
#include "game/interface/UIManager.h"

namespace game {

COMPONENT(UIOrbResourceAdd)
COMPONENT(UIOrbItemDelivering)
COMPONENT(UIOrbIcon)

void UIOrbResourceAdd::ShowAddItemsAnimation(Node* building, std::string_view itemSprite, int count) {
    ShowAddItemsAnimationAdjustable(building, itemSprite, count, Duration, Ease::OutQuad, Ease::OutQuad);
}

void UIOrbResourceAdd::ShowAddItemsAnimationAdjustable(Node* building, std::string_view itemSprite, int count,
                                                       float duration, Ease fadeEase, Ease offsetEase) {
    const auto orb = UIManager::instance->CreateOrb<UIOrbResourceAdd>(building);
    if (!orb)
        return;
    orb->SetContent(itemSprite, count);
    orb->Sink(duration < 0 ? Duration : duration, fadeEase, offsetEase);
}

void UIOrbResourceAdd::SetContent(std::string_view sprite, int count) {
    _itemIcon->SetPicture(sprite);
    _countCaption->SetText(count == -1 ? "" : "x" + GroupDigits(count));
}

void UIOrbResourceAdd::Sink(float duration, Ease fadeEase, Ease offsetEase) {
    constexpr float StartHeight = 2.5f, EndHeight = 1.5f, FadeInSeconds = 0.2f;
    const auto show = [=, this, anchor = _worldOffset](float share) {
        _worldOffset = anchor + Axis::Up * glm::mix(StartHeight, EndHeight, Eased(offsetEase, share));
        SetOpacity(GetNode(), std::min(share * duration / FadeInSeconds, 1 - Eased(fadeEase, share)));
    };
    show(0);
    Tween(this, 0.0f, 1.0f, duration, show).With(Ease::Linear).OnComplete([this] { GetNode()->Destroy(); });
}

void UIOrbItemDelivering::SetSprite(std::string_view sprite) {
    _icon->SetPicture(sprite);
}

const std::string& UIOrbItemDelivering::GetSprite() const {
    return _icon->Picture();
}

void UIOrbItemDelivering::AppearAnimation() {
    FinishTweens(GetNode());
    ShakeScale(this, GetNode(), {0.1f, 0.2f, 0}, 1);
}

void UIOrbIcon::SetContent(std::string_view picture) {
    if (!picture.empty())
        _icon->SetPicture(picture);
}

}  // namespace game
