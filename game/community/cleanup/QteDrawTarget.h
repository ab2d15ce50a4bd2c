#pragma once

#include "engine/draw/visuals/Sprite.h"
#include "engine/input/Pointer.h"
#include "game/Game.h"
#include "game/community/cleanup/RubMask.h"

namespace game {

/// Something that the player can rub clean, with `QteDrawManager`. Its dirt is a picture that lies flat on it, and that
/// is hidden while the thing is clean.
class QteDrawTarget : public Component, public ClickHandler {
public:
    /// The cleaning ends as soon as the part of the dirt that is still there is less than this, divided by 0.9.
    float CompletionMark = 0.45f;
    /// The size of the brush in tiles. Zero stands for the usual size.
    Vec2 CustomBrushSize{0};
    bool Locked = false;
    Event<> OnClick, OnCleaned;

    bool IsClean() const { return !_dirt->GetNode()->IsActive(); }
    void SetDirty();
    void FadeDirt(float seconds);
    void FinishQte();

    /// A mask over the dirt's picture, in which only what shows dirt counts.
    RubMask MaskOfDirt() const;
    Vec2 DirtSize() const { return _dirt->Size(); }
    /// Where on the dirt's picture a point of the ground lies, in shares of it.
    Vec2 PlaceOnDirt(Vec3 groundPoint) const;
    /// Draws the dirt that is left.
    void ShowRubbed(const RubMask& mask);

    Node* GetEffectAnchor() const { return _effectTransform ? _effectTransform.Get() : GetNode(); }

    // Nothing calls this at present.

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
