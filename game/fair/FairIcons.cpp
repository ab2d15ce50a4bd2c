#include "game/fair/FairIcons.h"

#include "engine/motion/NodeTweens.h"
#include "engine/time/Clock.h"
#include "engine/ui/paint/Image.h"
#include "game/configuration/AssetPaths.h"
#include "game/fair/FairManager.h"

namespace game {

std::string FairTokenIcon(int kind) {
    return GetIconPath(FairManager::TokenItem(kind));
}

std::string FairGameIcon(std::string_view game) {
    return "Sprites/fair_previews/" + std::string(game);
}

void PopUp(const Object* owner, Node* node) {
    node->SetActive(true);
    node->SetLocalScale(Vec3(0));
    TweenScale(owner, node, 1, 0.25f).With(Ease::OutBack);
}

void BumpUp(const Object* owner, Node* node) {
    FinishTweens(node);
    PunchScale(owner, node, Vec3(0.25f), 0.25f, 1);
}

void FlyIcon(const Object* owner, const Image& prefab, std::string_view picture, Vec3 from, Vec3 to,
             std::function<void()> onArrival) {
    constexpr float SwellSeconds = 0.4f;
    Node* icon = prefab.GetNode()->Clone();
    icon->Get<Image>()->SetPicture(picture);
    icon->SetActive(true);
    icon->SetPosition(from);
    TweenPosition(icon, icon, to, IconFlightSeconds).With(Ease::InOutSine);
    TweenScale(icon, icon, 1.5f, SwellSeconds).Yoyo(2);
    icon->DestroyAfter(IconFlightSeconds);
    if (onArrival)
        DelayedCall(owner, IconFlightSeconds, std::move(onArrival));
}

}  // namespace game
