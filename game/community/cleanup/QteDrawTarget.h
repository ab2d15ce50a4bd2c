#pragma once

#include <functional>
#include <vector>

#include "engine/draw/visuals/Sprite.h"
#include "engine/input/Pointer.h"
#include "game/Game.h"

namespace game {

/// Something that the player can rub clean, with `QteDrawManager`. Its dirt is a picture that lies flat on it, and that
/// is hidden while the thing is clean.
class QteDrawTarget : public Component, public ClickHandler {
public:
    /// The cleaning ends as soon as the part of the dirt's rectangle that is still unrubbed is less than this, divided
    /// by 0.9.
    float CompletionMark = 0.45f;
    /// The size of the brush. Zero stands for the usual size.
    Vec2 CustomBrushSize{0};
    bool Locked = false;
    Event<> OnClick, OnCleaned;

    bool IsClean() const { return !_dirt->GetNode()->IsActive(); }
    void SetDirty();
    /// Draws the dirt that is left. For each point of the world, `rubbedAt` says how much was rubbed away, from 0 to 1.
    void ShowRubbed(const std::function<float(Vec3)>& rubbedAt);
    void FadeDirt(float seconds);
    void FinishQte();

    Bounds GetDrawBounds() const { return _dirt->WorldBounds(); }
    Node* GetEffectAnchor() const { return _effectTransform ? _effectTransform.Get() : GetNode(); }
    Node* TutorialPoint() const { return _tutorialPoint; }

private:
    void Created() override { _dirty = _dirt->GetTexture(); }
    void OnPointerClick(const PointerEvent& event) override;

    Ref<Sprite> _dirt;
    OptionalRef<Node> _effectTransform, _tutorialPoint;
    Asset<Texture> _dirty;

    BOOST_DESCRIBE_CLASS(QteDrawTarget, (Component), (CompletionMark, CustomBrushSize, Locked), (),
                         (_dirt, _effectTransform, _tutorialPoint))
};

}  // namespace game
