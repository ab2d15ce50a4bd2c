#include "game/interface/flights/UIComboText.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/interface/Fades.h"
#include "game/interface/UIManager.h"

namespace game {

COMPONENT(UIComboText)

void UIComboText::Show(Node* target, std::string_view text, std::optional<Color> color, bool setParentByTarget) {
    UIComboText* effect = UIManager::instance->CreateEffect<UIComboText>(target);
    if (!effect)
        return;
    if (setParentByTarget)
        effect->GetNode()->SetParent(target, Keep::WorldPlace);
    effect->_text->SetText(text);
    effect->_text->Ink = color;
    effect->Play();
}

void UIComboText::Play() {
    constexpr Vec3 StartOffset{0, 100, 0}, Rise{0, 50, 0};
    constexpr float StartScaleCoefficient = 0.2f, ScaleDuration = 0.6f, Overlap = 0.2f, FadeOutTopDuration = 0.3f;
    Node* node = GetNode();
    node->SetLocalPosition(node->LocalPosition() + StartOffset);
    node->SetLocalScale(node->LocalScale() * StartScaleCoefficient);
    TweenSequence(this)
        .Append(TweenScale(this, node, 1, ScaleDuration).With(Ease::OutElastic))
        .AppendInterval(-Overlap)
        .Append(Fade(this, node, 0, FadeOutTopDuration))
        .Join(TweenLocalMoveBy(this, node, Rise, FadeOutTopDuration))
        .OnComplete([node] { node->Destroy(); });
}

}  // namespace game
