#pragma once

#include "engine/core/Callback.h"
#include "game/interface/overlays/UIWindowBase.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class FarmCharacter;
class FarmMixInfoSlot;
class UIButton;

/// Asks the price of the next level for a hero who has the experience for it. The hero's orb opens it.
class UIWindowHeroLevelUp : public UIWindowBase {
public:
    /// Raises a hero to his next level. Goods that are missing are offered, and he rises once they are bought.
    static void LevelHeroOrOffer(FarmCharacter& hero, Callback<> onRisen);

    PrevWindow AsSource() const override { return PrevWindow::UpgradeHero; }

    void SetContent(FarmCharacter& farmCharacter);

    // For lessons

    UIButton* UpgradeButton() const { return _upgradeButton; }

    // Nothing calls this at present.

    Text* LevelCaption() const { return _levelCaption; }

private:
    void Initialize() override;
    void HandleDeactivationStarted() override;
    void UpdateView();
    void UpdateTexts();
    void UpgradeButtonClick();
    void CloseOnUpgrade();

    Ref<Text> _levelCaption, _prevLevelCaption, _bubbleText, _characterNameText;
    Ref<Image> _specializationIcon, _heroImage;
    Ref<FarmMixInfoSlot> _requestItemProto;
    Ref<Node> _requestItemsParent;
    Ref<UIButton> _upgradeButton;

    Ref<FarmCharacter> _character;
    /// Whether the window closes because the hero has risen.
    bool _autoClose = false;

    BOOST_DESCRIBE_CLASS(UIWindowHeroLevelUp, (UIWindowBase), (), (),
                         (_levelCaption, _prevLevelCaption, _bubbleText, _characterNameText, _specializationIcon,
                          _heroImage, _requestItemProto, _requestItemsParent, _upgradeButton))
};

}  // namespace game
