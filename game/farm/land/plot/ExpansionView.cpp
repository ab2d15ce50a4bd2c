/*
 * Shows a locked plot and takes it away once it is bought. `Initialize` places the parts and must
 * come before the updates, which read the model. While the plot is locked, the updates add an orb
 * and light the dots as the land around it opens. `Remove` ends input at once, lets the parts fade
 * after a pause and destroys the node when the last has gone.
 */
#include "game/farm/land/plot/ExpansionView.h"

#include "engine/draw/visuals/Mesh.h"
#include "engine/draw/visuals/Visual.h"
#include "engine/input/Collider.h"
#include "engine/motion/Tween.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "game/configuration/ScenesRegistry.h"
#include "game/configuration/documents/Expansions.h"
#include "game/farm/land/AreaExtensions.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/farm/land/plot/DotsGenerator.h"
#include "game/farm/land/plot/ExpansionTrash.h"
#include "game/farm/orbs/UIOrbExpansion.h"
#include "game/farm/views/Touches.h"
#include "game/interface/UIManager.h"

namespace game {

COMPONENT(ExpansionView)

namespace {

constexpr float SecondsBeforeFading = 1.5f, SecondsOfFrameFading = 1.3f, SecondsOfTrashFading = 0.5f;

/// 1 for each corner of the plot that lies on the other one's border.
Vec4 CornersTouching(const Area& plot, const Area& other) {
    // The tolerance absorbs rounding, as a corner on the border may not measure exactly 0.
    constexpr float Touching = 0.1f;
    Vec4 touching(0);
    // For a plot from (0, 0) to (10, 10) and another from (10, 5) to (20, 15), only the corner
    // (10, 10) gets 1.
    for (int index = 0; const Vec2& corner : GetCorners(plot)) {
        touching[index++] = std::ranges::any_of(GetSegments(other), [corner](const LineSegment& border) {
            return PointSegmentDistance(corner, border) < Touching;
        });
    }
    return touching;
}

}  // namespace

void ExpansionView::Initialize(const Expansion& model) {
    _model = &model;
    const Rect area = ToRect(model.Data().Area);
    GetNode()->SetName(fmt::format("expansion: '{}'", model.Id()));
    // The node moves first, since whatever hangs below it moves along.
    GetNode()->SetPosition(OnGround(area.Min));
    _offset->SetPosition(OnGround(area.Center()));
    // Only the ground size comes from the plot, and the collider keeps its own height.
    _collider->Size = OnGround(area.Size(), _collider->Size.y);
    _dotGenerator->GetNode()->SetPosition(OnGround(area.Min));
    // The size has to be known here, because `UpdateCorners` may build the dots at once.
    _dotGenerator->SetSize(area.Size());
    UpdateCorners();
    RuntimeLoadTrash();
}

void ExpansionView::RuntimeLoadTrash() {
    // A template for this plot is optional, and the weeds are scattered with or without it.
    if (const std::string own = "Scenes/Scene_1_Data/TrashData/TrashMB_" + _model->Id(); Exists<Template>(own))
        Instantiate(own, _trash);
    _weeds->Scatter(_model->Data());
}

UIOrbExpansion* ExpansionView::Orb() const {
    return _orb;
}

void ExpansionView::UpdateOrb() {
    // Repeated calls make no second orb, and a plot that is fading gets none.
    if (!_orb && !_disposed && UIManager::instance->HaveComponentsFound() &&
        ExpansionsManager::instance->IsReadyToUnlock(*_model))
        _orb = UIManager::instance->CreateOrb<UIOrbExpansion>(_offset);
}

void ExpansionView::UpdateCorners() {
    const ExpansionsManager& land = *ExpansionsManager::instance;
    const SceneExpansionData& plot = _model->Data();
    if (land.HasPrerequisite(plot.Document()))
        return _dotGenerator->SetCornerAlpha(Vec4(1));

    // A required plot counts only while it is still locked and within reach itself. The corners
    // add up, so two such plots can each light their own side, and a lit corner stays lit.
    for (const cfg::Expansion* required : GetRequiredExpansions(plot.Document())) {
        const auto locked = land.Expansions().find(std::to_string(required->Id));
        if (locked != land.Expansions().end() && land.HasPrerequisite(*required))
            _dotGenerator->SetCornerAlpha(CornersTouching(plot.Area, locked->second.Model->Data().Area));
    }
}

void ExpansionView::SetVisibility(bool value) {
    _frame->SetActive(value);
}

void ExpansionView::OnPointerClick(const PointerEvent& /*event*/) {
    if (!_disposed && TapIsFor(*GetNode()))
        ExpansionsManager::instance->HandleExpansionClick(_model->Id());
}

void ExpansionView::Remove() {
    // The flag comes first, so that no tap or new orb gets in during the fade.
    _disposed = true;
    // The view stays for almost 3 seconds more, and its colliders must not catch taps meant for
    // the opened land.
    for (Collider* collider : GetNode()->GetAllBelow<Collider>(Search::All))
        collider->TakesPointer = false;
    if (_orb)
        _orb->PlayUnlockEffect();
    FadeOut(*_frame, SecondsOfFrameFading);
    FadeOut(*_trash, SecondsOfTrashFading);
    // The frame is the last to fade, at 1.5 + 1.3 = 2.8 seconds, while the trash is gone at 2.
    GetNode()->DestroyAfter(SecondsBeforeFading + SecondsOfFrameFading);
}

void ExpansionView::FadeOut(const Node& part, float seconds) {
    for (Visual* visual : part.GetAllBelow<Visual>(Search::All)) {
        // Each tween belongs to its visual and starts from the opacity that this one has now.
        Tween(visual, visual->Opacity, 0.0f, seconds, [visual](float opacity) {
            visual->Opacity = opacity;
        }).Delay(SecondsBeforeFading);
    }
}

void ExpansionView::Destroyed() {
    // The orb was made through `UIManager`, so it is destroyed explicitly. A plot that was never
    // for sale has none.
    if (_orb)
        _orb->GetNode()->Destroy();
}

}  // namespace game
