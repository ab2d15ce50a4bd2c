#pragma once

#include "game/core/EventPayloads.h"
#include "game/interface/UIBase.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class SceneObjectView;
class UIButton;

/// Accept, cancel and turn, for the object that the player is moving or placing; and its price while it is bought.
class EditModePanel : public UIBase {
public:
    using UIBase::SetVisibility;
    /// Shows or hides the panel, and lets its buttons do what they mean in this mode.
    void SetVisibility(bool value, GameMode mode);

    UIButton* AcceptButton() const { return _acceptButton; }
    /// The preview of a new building, or else the object that is picked up; null if there is neither.
    static SceneObjectView* GetCurrentMovingObject();

private:
    void Initialize() override;
    void Update(float deltaTime) override;
    void SetCommands(GameMode mode);
    void ShowPrice();

    Ref<UIButton> _acceptButton, _cancelButton, _rotateButton;
    Ref<Node> _purchasePrice, _pickupCaption;
    Ref<Text> _purchasePriceText;
    Ref<Image> _icon;

    std::string_view _acceptCommand, _cancelCommand;
    GameMode _mode = GameMode::Game;
    Ref<const SceneObjectView> _pricedPreview;

    BOOST_DESCRIBE_CLASS(EditModePanel, (UIBase), (), (),
                         (_acceptButton, _cancelButton, _rotateButton, _purchasePrice, _pickupCaption,
                          _purchasePriceText, _icon))
};

}  // namespace game
