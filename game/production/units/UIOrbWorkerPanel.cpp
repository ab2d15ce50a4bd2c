#include "game/production/units/UIOrbWorkerPanel.h"

#include <algorithm>

#include "engine/draw/Screen.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/RectFrame.h"
#include "engine/ui/paint/Image.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/TimeManager.h"
#include "game/interface/Fades.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/RoomWithinDisplay.h"
#include "game/interface/orbs/OrbRegistry.h"
#include "game/interface/tooltips/TextTooltips.h"
#include "game/people/cards/WorkerIcons.h"
#include "game/people/workers/FarmWorker.h"
#include "game/production/ProductionObjectBase.h"
#include "game/production/units/WorkerPanelBuyer.h"

namespace game {
namespace {

constexpr float PanelFadeSeconds = 0.4f, HiddenPanelScale = 0.3f;
constexpr float PopSeconds = 0.35f, HintDelay = 0.3f;
/// Room that is kept free above the panel for the upgrade hint, in canvas units.
constexpr float HintRoom = 70;
/// What the windows have at the screen's foot, in canvas units.
constexpr float FieldTrayHeight = 360, PastureTrayHeight = 250;
/// How far the panel may come down over the building's far corner.
constexpr float FarthestDown = 75;

void PopIn(const Object* owner, Node* node) {
    FinishTweens(node);
    node->SetLocalScale(Vec3(HiddenPanelScale));
    TweenScale(owner, node, 1, PopSeconds).With(Ease::OutBack);
}

}  // namespace

COMPONENT(UIOrbWorkerPanel)

UIOrbWorkerPanel::UIOrbWorkerPanel() = default;
UIOrbWorkerPanel::~UIOrbWorkerPanel() = default;

void UIOrbWorkerPanel::Initialize() {
    UIWorldAttachableForMoving::Initialize();
    for (UIButton* button : {_button.Get(), _workerPortrait.Get(), _changeButton.Get(), _assignButton.Get()})
        button->OnClick.Add(this, &UIOrbWorkerPanel::HandleWorkerClicked);
    AnimalBuyButton->OnClick.Add(this, &UIOrbWorkerPanel::HandleBuyClick);
    _upgradeTooltip->OnClick.Add(this, &UIOrbWorkerPanel::HandleBuyClick);

    SetOpacity(_animTarget, 0);
    _animTarget->SetLocalScale(Vec3(HiddenPanelScale));
    UIWorldAttachableForMoving::SetVisibility(false);
}

void UIOrbWorkerPanel::SetContent(ProductionObjectBase& building) {
    _building = &building;
    const Point size = building.Footprint().Size();
    _worldOffset = Vec3(size.X, 0, size.Y) / 2.0f;
    _currentBuyer = WorkerPanelBuyer::For(building);
    if (_currentBuyer)
        _currentBuyer->OnConditionsChanged.Add(this, [this](bool /*show*/) { UpdateUpgradeButtons(true); });
    UpdateBuildingPanel();
}

// Coming and going

void UIOrbWorkerPanel::SetVisibility(bool value) {
    _animSequence.Stop();
    _animSequence = TweenSequence(this)
                        .Append(Fade(this, _animTarget, value ? 1 : 0, PanelFadeSeconds))
                        .Join(TweenScale(this, _animTarget, value ? 1 : HiddenPanelScale, PanelFadeSeconds));
    if (value) {
        UIWorldAttachableForMoving::SetVisibility(true);
        return;
    }
    _delayedShowHint.Cancel();
    _upgradeTooltip->Hide();
    _animSequence.OnComplete([this] { UIWorldAttachableForMoving::SetVisibility(false); });
}

void UIOrbWorkerPanel::Enabled() {
    UIWorldAttachableForMoving::Enabled();
    if (!_building)
        return;
    _upgradeWasClicked = false;
    UpdateBuildingPanel();
    UpdateUpgradeButtons(false);
    Reposition();

    _building->OnWorkerChanged.Add(WhileActive(), [this](FarmWorker*, int) { UpdateBuildingPanel(); });
    if (_currentBuyer)
        _currentBuyer->SetActive(true);
}

void UIOrbWorkerPanel::Disabled() {
    UIWorldAttachableForMoving::Disabled();
    _nextReposition.Cancel();
    if (_currentBuyer)
        _currentBuyer->SetActive(false);
}

Vec2 UIOrbWorkerPanel::GetScreenSpaceOffset() const {
    Vec2 offset = _screenOffset * (1 - OrbRegistry::DistanceBeyondDefault());
    // From close by there is no room above the building: the panel comes down over its far corner.
    if (const auto corner = FarCorner())
        offset.y = std::min(offset.y, std::max(HighestPlace() - corner->y, -FarthestDown) - HintHeight());
    return offset;
}

float UIOrbWorkerPanel::HighestPlace() const {
    return RoomWithinDisplay().Max.y - PanelSize().y;
}

Vec2 UIOrbWorkerPanel::PanelSize() const {
    return RectFrame::Of(_size).Size();
}

float UIOrbWorkerPanel::HintHeight() const {
    return _upgradeTooltip->IsVisible() ? HintRoom : 0;
}

std::optional<Vec2> UIOrbWorkerPanel::FarCorner() const {
    return WorldTarget ? WorldToScreenPosition(WorldTarget->Position() + _worldOffset) : std::nullopt;
}

/// Brings the building between the window's tray and this panel, which hangs below the display's counters. Where it is
/// too tall for that, the camera first goes farther away.
void UIOrbWorkerPanel::Reposition(bool mayZoom) {
    if (!EnableCameraMove || !FarmCamera::Instance || !WorldTarget)
        return;
    const float height = Screen::Size().y / GetScreenDivider();
    const float tray = _building->Data().PastureData ? PastureTrayHeight : FieldTrayHeight;
    const float lowest = tray - height / 2, highest = HighestPlace() - HintHeight();

    // The lower the building stands, the larger it is seen. So it is measured with its near corner at the lowest place.
    const auto near = WorldToScreenPosition(WorldTarget->Position() - _worldOffset);
    if (!near)
        return;
    const Vec3 way = FarmCamera::GetRayPoint({near->x, lowest}) - FarmCamera::GetRayPoint(*near);
    const auto far = WorldToScreenPosition(WorldTarget->Position() + _worldOffset + way);
    if (!far)
        return;

    // The panel may hide a little of the far corner.
    constexpr float Overlap = 30, ZoomSeconds = 0.4f;
    const float excess = (far->y - lowest) / (highest + Overlap - lowest), zoom = FarmCamera::Instance->ZoomFactor();
    if (excess > 1 && mayZoom && zoom < FarmCamera::MaxZoom()) {
        FarmCamera::Zoom(std::min(zoom * excess, FarmCamera::MaxZoom()), ZoomSeconds, Ease::InOutQuad);
        _nextReposition = DelayedCall(this, ZoomSeconds + 0.05f, [this] { Reposition(false); });
        return;
    }
    // A low building may stay higher up, as long as its panel has room above it.
    constexpr float SideMargin = 70;
    const float slack = std::max(highest - _screenOffset.y - far->y, 0.0f), above = height - tray - slack;
    FarmCamera::Carry(*near, FarmCamera::GetBoundedPosition({SideMargin, tray, SideMargin, above}, {0, 0, 0, above},
                                                            {PanelSize().x, 0}, *near));
}

// The worker

void UIOrbWorkerPanel::UpdateBuildingPanel() {
    if (!_building)
        return;
    const FarmWorker* worker = _building->Worker();
    _buildingCaption->SetTerm(_building->Data().Name);
    _workerImage->SetPicture(worker ? worker->PortraitIcon() : "");
    _plusIcon->SetActive(!worker);
    _assignButton->SetVisibility(!worker);
    _changeButton->SetVisibility(worker);

    if (worker)
        _perkIcon->SetContent(worker->SaveState());
    else
        _perkIcon->SetContent(nullptr, {});

    const WorkerSkillState* skill = worker ? worker->TryGetSkill(*_building) : nullptr;
    WorkerSkillState needed;
    if (_building->CachedNeedSkill())
        needed.SkillId = _building->CachedNeedSkill()->Id;
    _skillIcon->SetContent(skill ? skill : &needed, {}, skill);
    _skillIcon->SetGrayscale(!skill);
}

void UIOrbWorkerPanel::UpdateOnWorkerAssign() {
    UpdateBuildingPanel();
    PopIn(this, _workerImage->GetNode());
}

void UIOrbWorkerPanel::HandleWorkerClicked() {
    if (_building)
        EventAggregator::instance->HandleWorkerAssignClick(_building, 0);
}

// What can be bought

void UIOrbWorkerPanel::UpdateUpgradeButtons(bool onBuy) {
    const bool canBuy = _currentBuyer && _currentBuyer->CanBuy();
    const bool didOfferUpgrade = std::exchange(_offersUpgrade, !canBuy && _currentBuyer && _currentBuyer->CanUpgrade());
    const bool hasOffer = canBuy || _offersUpgrade;
    AnimalBuyButton->SetVisibility(hasOffer);
    RectFrame::Of(_animTarget).SetWidth(hasOffer ? PanelSize().x : _widthWithoutOffer);
    if (canBuy)
        _currentBuyer->SetIcon(AnimalBuyButton->ShowBuyContent());
    else if (_offersUpgrade)
        _currentBuyer->SetUpgradeIcon(AnimalBuyButton->ShowUpgradeContent());

    if (!onBuy || !_offersUpgrade) {
        UpdateUpgradeHint();
    } else if (!didOfferUpgrade) {
        PopIn(this, AnimalBuyButton->GetNode());
        _delayedShowHint = TimeManager::instance->DelayedCall(this, PopSeconds + HintDelay, [this] {
            UpdateUpgradeHint();
            if (_upgradeTooltip->IsVisible())
                Reposition();
        });
    }
}

void UIOrbWorkerPanel::UpdateUpgradeHint() {
    _upgradeTooltip->SetVisibility(_offersUpgrade && !_upgradeWasClicked && _currentBuyer->NeedShowUpgradeHint());
}

void UIOrbWorkerPanel::HandleBuyClick() {
    if (_offersUpgrade) {
        _upgradeWasClicked = true;
        UpdateUpgradeHint();
    }
    if (_currentBuyer)
        _currentBuyer->HandleClick();
}

}  // namespace game
