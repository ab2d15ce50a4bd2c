#pragma once

#include <functional>
#include <vector>

#include "engine/draw/visuals/Sprite.h"
#include "engine/input/Pointer.h"
#include "game/Game.h"

namespace game {

/// Something that can be rubbed clean (`QteDrawManager`). Its dirt is a picture that lies on it, level, and that is
/// hidden while it is clean.
class QteDrawTarget : public Component, public ClickHandler {
public:
    /// The cleaning ends once less than this / 0.9 of the dirt's rectangle on the screen is unrubbed.
    float CompletionMark = 0.45f;
    /// Zero is the usual size.
    Vec2 CustomBrushSize{0};
    bool Locked = false;
    Event<> OnClick, OnCleaned;

    bool IsClean() const { return !_dirt->GetNode()->IsActive(); }
    void SetDirty();
    /// Leaves of the dirt what `rubbedAt`, from 0 to 1 for a point of the world, has not taken away.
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
