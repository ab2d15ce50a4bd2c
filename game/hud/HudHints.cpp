// What the heads-up display says in passing: bubbles, the tooltip over a thing of the farm, and dropped items.

#include "engine/draw/Camera.h"
#include "game/hud/UIHUD.h"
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

}  // namespace game
