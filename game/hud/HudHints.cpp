// What the heads-up display says in passing: bubbles, the tooltip over a thing of the farm, and dropped items.

#include "engine/draw/Camera.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/hud/UIHUD.h"
#include "game/hud/orbs/UIOrbResourceDrop.h"
#include "game/hud/orbs/UIOrbTooltip.h"
#include "game/interface/UIManager.h"

namespace game {
namespace {

Vec2 PixelOver(Vec3 farmPoint) {
    const Camera* camera = Camera::Main();
    return camera ? Vec2(camera->WorldToScreen(farmPoint)) : Vec2(0);
}

}  // namespace

void UIHUD::ShowBubbleInfoUi(Vec2 pixel, std::string_view term, std::vector<std::string> parameters,
                             BubbleTextAlign align) {
    ShowBubble(pixel, term, std::move(parameters), align, std::nullopt);
}

void UIHUD::ShowBubbleInfoWorld(Vec3 position, std::string_view term, std::vector<std::string> parameters) {
    ShowBubbleInfoUi(PixelOver(position), term, std::move(parameters));
}

void UIHUD::ShowBubbleInfoWorldWithInterval(Vec3 position, std::string_view term, float fontSize,
                                            std::vector<std::string> parameters) {
    constexpr float BubbleShowInterval = 1.5f;
    if (_bubblePause.IsPending())
        return;
    _bubblePause = DelayedCall(this, BubbleShowInterval, [] {});
    ShowBubble(PixelOver(position), term, std::move(parameters), BubbleTextAlign::Center, fontSize);
}

void UIHUD::ShowBubble(Vec2 pixel, std::string_view term, std::vector<std::string> parameters, BubbleTextAlign align,
                       std::optional<float> fontSize) {
    BubbleInfo* bubble = _bubblePool.Get(true);
    if (!bubble)
        return;
    bubble->SetLocale(term, std::move(parameters));
    bubble->SetFontSize(fontSize);
    bubble->ShowAt(pixel, align);
    _bubblePool.Release(bubble, BubbleInfo::ShowDuration);
}

BubbleInfo* UIHUD::CreateBubble() const {
    return Instantiate<BubbleInfo>("UI/Hud/BubbleInfo", UIManager::instance->OverlayRoot);
}

void UIHUD::ShowResourceDrop(const cfg::Item& item, int quantity, const Node* target) {
    constexpr float Seconds = 1.5f;
    // A place of its own: the thing that dropped it may go, as cleared rubbish does.
    Node* place = Node::Create("drop orb target");
    place->SetPosition(target->Position());
    place->DestroyAfter(Seconds);
    if (const Ref orb = UIManager::instance->CreateOrb<UIOrbResourceDrop>(place)) {
        orb->SetContent(item, quantity);
        orb->GetNode()->DestroyAfter(Seconds);
    }
}

void UIHUD::ShowTooltip(Node* target, const cfg::TooltipData* data, std::string_view title, int rating, bool upgrade,
                        Callback<> onUpgradeClick) {
    if (_tooltipOrb && _tooltipOrb->WorldTarget == target)
        return;
    ResetTooltip();
    _tooltipOrb = UIManager::instance->CreateOrb<UIOrbTooltip>(target);
    if (!_tooltipOrb)
        return;
    _tooltipOrb->SetContent(data, title, rating, upgrade, std::move(onUpgradeClick));
    _tooltipOrb->SetVisibility(true);
    _tooltipDelayedCall = DelayedCall(this, SoToolTipResetTime(), [this] { ResetTooltip(); });
}

void UIHUD::ResetTooltip() {
    CancelToolTipHide();
    if (_tooltipOrb)
        _tooltipOrb->GetNode()->Destroy();
}

float UIHUD::SoToolTipResetTime() {
    return DB::UiSettings().TooltipAnimationTime * 2 + DB::UiSettings().TooltipAnimationDelay;
}

}  // namespace game
