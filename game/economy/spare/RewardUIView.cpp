#include "game/economy/spare/RewardUIView.h"

#include <cmath>

#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "game/camera/FarmCamera.h"

namespace game {

COMPONENT(RewardUIView)

void RewardUIView::Run() {
    Play("Show", 1, 1);
}

void RewardUIView::RunAnimal(std::string_view picture) {
    FarmCamera::DecreaseLock(this);
    FarmCamera::Lock(this);
    _iconImage->SetPicture(picture);
    Play("Show Animal", 1, 1);
}

void RewardUIView::RunStar(float from, float to) {
    Play("Show Radial", from, to);
}

void RewardUIView::Play(std::string_view trigger, float from, float to) {
    _animate = false;
    _iconImage->FillAmount = from;
    _starTo = to;
    GetNode()->SetActive(true);
    GetNode()->GetBelow<Animator>(Search::All)->SetTrigger(trigger);
}

void RewardUIView::Stop() {
    _animate = false;
    GetNode()->SetActive(false);
    FarmCamera::DecreaseLock(this);
}

void RewardUIView::Update(float deltaTime) {
    constexpr float Rate = 4, CloseEnough = 1e-5f;
    float& fill = _iconImage->FillAmount;
    _animate &= std::abs(fill - _starTo) > CloseEnough;
    if (_animate)
        fill = std::lerp(fill, _starTo, std::min(deltaTime * Rate, 1.0f));
}

}  // namespace game
