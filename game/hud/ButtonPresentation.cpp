#include "game/hud/ButtonPresentation.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "engine/ui/layout/Layout.h"
#include "game/interface/Fades.h"

namespace game {

COMPONENT(ButtonPresentation)

void ButtonPresentation::Present(Node* stage) {
    _sequence.Stop();
    if (_picture)
        _picture->Destroy();
    _picture = Instantiate(_effect, stage);
    _hidesButton = true;
    GetNode()->SetActive(false);
    HideShine();
    _sequence = TweenSequence(this).InsertCall(_flyTime, [this] { Reveal(); });
}

void ButtonPresentation::Reveal() {
    constexpr float FlySeconds = 0.6f, FlashAt = 0.3f, ShineAt = 0.5f;
    _hidesButton = false;
    Node* button = GetNode();
    button->SetActive(true);
    LayOutNow(button->Parent());
    if (_picture) {
        TweenPosition(_picture, _picture, button->Position(), FlySeconds).With(Ease::InOutQuad);
        TweenScale(_picture, _picture, 0, FlySeconds).With(Ease::InQuad);
        _picture->DestroyAfter(FlySeconds);
    }
    button->SetLocalScale(Vec3(0));
    TweenScale(this, button, 1, FlySeconds).With(Ease::OutBack).Delay(FlashAt);
    _sequence = TweenSequence(this)
                    .InsertCall(FlashAt, [this] { SetOpacity(_flash, 1); })
                    .Insert(ShineAt, Fade(this, _flash, 0, FlySeconds))
                    .InsertCall(ShineAt, [this] { ShowShine(); });
}

void ButtonPresentation::ShowShine() {
    StopTweens(_shine);
    _shine->SetLocalScale(Vec3(1));
    _shine->SetActive(true);
}

void ButtonPresentation::HideShine() {
    TweenScale(this, _shine, 0, 0.5f).OnComplete([this] { _shine->SetActive(false); });
}

}  // namespace game
