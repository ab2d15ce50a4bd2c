#include "game/farm/views/UIOrbEditModeArrow.h"

#include "engine/motion/clips/ClipPlayer.h"
#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(UIOrbEditModeArrow)

namespace {

constexpr std::string_view FillClip = "arrow_moves_up";

}  // namespace

void UIOrbEditModeArrow::Initialize() {
    UIWorldAttachableForMoving::Initialize();
    StopClip();
}

void UIOrbEditModeArrow::PlayClip() {
    if (_editModeArrowFAT->IsPlaying())
        return;
    SetVisibility(true);
    _editModeArrowFAT->Play(FillClip);
}

void UIOrbEditModeArrow::StopClip() {
    SetVisibility(false);
    _editModeArrowFAT->Stop();
}

float UIOrbEditModeArrow::GetClipDuration() const {
    return _editModeArrowFAT->ClipLength(FillClip);
}

}  // namespace game
