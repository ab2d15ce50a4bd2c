#include "game/fair/slice/SliceViews.h"

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Node.h"
#include "engine/ui/paint/Panel.h"
#include "engine/ui/text/Text.h"
#include "game/fair/FairIcons.h"
#include "game/fair/slice/SliceRun.h"
#include "game/interface/controls/bars/UIProgressBar.h"

namespace game::slice {

COMPONENT(TableElement)
COMPONENT(TapCatcher)
COMPONENT(SliceGauges)

void TableElement::Created() {
    for (const Ref<Node>& part : _parts)
        _startPositions.push_back(part->LocalPosition());
}

ElementShape TableElement::GetShape() const {
    ElementShape shape = *this;
    shape.PartsCount = static_cast<int>(_parts.size());
    return shape;
}

void TableElement::Toss(int part, Vec3 landing, float height, float seconds) {
    Node* slice = _parts.at(part);
    const Vec3 from = slice->LocalPosition(), to = GetNode()->ToLocal(landing);
    const Vec3 turn(0, Random::Shared().Range(-60.0f, 60.0f), 270 + Random::Shared().Range(-14.0f, 14.0f));
    Tween(this, 0.0f, 1.0f, seconds, [=](float share) {
        slice->SetLocalPosition(Blend(from, to, share) + Axis::Up * (4 * height * share * (1 - share)));
        slice->SetLocalEuler(turn * share);
    }).With(Ease::Linear);
}

void TableElement::ResetParts() {
    StopTweens(this);
    for (size_t index = 0; index < _parts.size(); ++index) {
        _parts[index]->SetLocalPosition(_startPositions[index]);
        _parts[index]->SetLocalEuler(Vec3(0));
    }
}

void TapCatcher::Created() {
    OnHold.Add(this, [this] { _wasTouched = true; });
}

bool TapCatcher::TakeHolding() {
    return std::exchange(_wasTouched, false) || IsHolding();
}

void SliceGauges::Show(const SliceRun& run) {
    const float way = run.GetTable().Level().GetTotalLength();
    const bool isComplete = run.State.Value() == GameState::GameComplete;
    _scoreProgress->SetProgress(isComplete ? way : run.GetTable().Length(), way, {.IgnoreCaption = true});
    _comboProgress->SetProgress(run.ComboProgress(), 1, {.IgnoreCaption = true});

    const int combo = run.Combo.Value();
    if (std::exchange(_shownCombo, combo) == combo)
        return;
    _comboText->SetText(std::to_string(combo));
    if (combo <= std::ssize(_comboLooks))
        _comboFill->SetLook(_comboLooks[combo - 1]);
    BumpUp(this, _comboText->GetNode()->Parent());
}

}  // namespace game::slice
