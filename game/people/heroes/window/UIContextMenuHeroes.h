#pragma once

#include <string>
#include <vector>

#include "game/interface/overlays/UIContextMenuBase.h"

namespace cfg {
struct Hero;
struct SceneObject;
}  // namespace cfg

namespace engine {
class RowLayout;
class ScrollView;
class Text;
}  // namespace engine

namespace game {

class FarmCharacter;
class FarmMixInfoSlot;
class IHeroTarget;
class UIButton;
class UIHeroBubble;
class UIHeroHouseTaskPopup;
class UIHeroListItem;
class UIHeroTaskPopup;
class UIPanelUpgradeBuilding;
class UITooltipRewardCleanEvent;

/// A strip of the heroes' cards along the screen's lower edge, from which one is sent to a job; `CharacterManager`
/// opens it for that. Without a job it shows a hero who has just arrived, or one who gains experience. Each new content
/// replaces the one before.
class UIContextMenuHeroes : public UIContextMenuBase {
public:
    /// Opens the menu on a hero's card, lets experience fly there as `FlyAnimationsManager` does, and closes it again.
    static void FlyExperience(const FarmCharacter& hero, Vec3 start, bool fromCanvas);

    /// Shows all heroes for a job. With `showTooltip` a bubble names the place, unless another tells its request.
    void SetContent(Ref<IHeroTarget> target, bool showTooltip);
    /// Adds what a house will become, before the blurred farm. Call it after `SetContent`.
    void SetUpgradeContent(int currentLevel, float upgradeTime, const cfg::SceneObject& currentSo,
                           const cfg::SceneObject& nextSo);
    /// Shows how the cards move aside for a new one. The player cannot close the menu then: the caller does.
    void ShowNewHero(const cfg::Hero& newHero);

    void Close() override;
    HudHiding HidesOfHud() const override;
    PrevWindow AsSource() const override { return PrevWindow::BuyHero; }

    // For the cards

    /// The place of the job. Null where the menu shows heroes without one.
    const IHeroTarget* CurrentTarget() const { return _currentTarget; }
    void HandleItemClick(UIHeroListItem& heroItem);
    /// Sends the card's hero to the job. False if he stays at home: the player has then been told why.
    bool TryBegin(UIHeroListItem& heroItem);

    // For lessons

    const std::vector<UIHeroListItem*>& Cards() const { return _cards; }
    /// The bubble or panel that tells of the job.
    Node* JobDescription() const;
    UIPanelUpgradeBuilding& UpgradeBuildingPanel() const { return *_upgradeBuildingPanel; }

private:
    enum class Mode { Job, Experience, NewHero };

    void Initialize() override;
    void Opened() override;
    void FrameUpdate(float deltaTime) override;
    void PerSecondUpdate(float deltaTime) override;
    void HandleDeactivationStarted() override;

    void BeginMode(Mode mode);
    void EndMode();
    void ArrangeScreen();

    void FillList(const std::vector<std::string>& heroes);
    void ResizeBack(size_t itemCount, bool instant);
    /// The distance from one card's middle to the next.
    float CardStep() const;
    void UpdateAvailability(UIHeroListItem& card) const;

    void UpdateTooltipPosition();
    void ShowTaskPopupOver(const UIHeroListItem& card);
    void ShowNotEnoughResources(UIHeroListItem& item);
    void CancelTask();

    /// Shows the hero's card alone, and gives the point on it at which the experience lands.
    Node* ShowHeroForExp(const FarmCharacter& hero);
    void GlowThenClose();
    void RaiseNewCard(const std::vector<std::string>& heroes);

    Ref<UIHeroListItem> _itemPrototype;
    Ref<CanvasGroup> _strip;
    Ref<Node> _scrollBack;
    Ref<ScrollView> _scroll;
    Ref<RowLayout> _layoutGroup;
    /// The number of cards from which on the strip runs across the screen and scrolls.
    int _scrollMin = 0;
    float _scrollBackPadding = 100;
    Ref<UIHeroBubble> _targetTooltip;
    Ref<Text> _title, _description;
    Ref<UIHeroTaskPopup> _taskPopup;
    Ref<UIHeroHouseTaskPopup> _heroTaskPopup;
    Ref<UITooltipRewardCleanEvent> _cleanEventTooltip;
    Ref<Node> _upgradeFrame;
    Ref<UIPanelUpgradeBuilding> _upgradeBuildingPanel;
    Ref<FarmMixInfoSlot> _upgradeCostProto;
    Ref<UIButton> _closeButton;

    Mode _mode = Mode::Job;
    /// Owns the calls and motions of what is shown now.
    Own<Object> _showing;
    std::vector<UIHeroListItem*> _cards;
    Ref<UIHeroListItem> _selected;
    Ref<IHeroTarget> _currentTarget;

    BOOST_DESCRIBE_CLASS(UIContextMenuHeroes, (UIContextMenuBase), (), (),
                         (_itemPrototype, _strip, _scrollBack, _scroll, _layoutGroup, _scrollMin, _scrollBackPadding,
                          _targetTooltip, _title, _description, _taskPopup, _heroTaskPopup, _cleanEventTooltip,
                          _upgradeFrame, _upgradeBuildingPanel, _upgradeCostProto, _closeButton))
};
REQUIRED(UIContextMenuHeroes, _scrollMin)

}  // namespace game
