#include "game/farm/views/SceneObjectView.h"

#include "engine/input/BodyCollider.h"
#include "engine/motion/NodeTweens.h"
#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/ambient/EnvironmentInteractiveAnimation.h"
#include "game/farm/edit/EditSession.h"
#include "game/farm/edit/PreviewView.h"
#include "game/farm/edit/TilesController.h"
#include "game/farm/effects/EffectsManager.h"
#include "game/farm/hints/UIOrbTooltip.h"
#include "game/farm/hints/UIWindowLocked.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/scene/GroundPoints.h"
#include "game/farm/scene/TileGrid.h"
#include "game/farm/views/LongPress.h"
#include "game/farm/views/Touches.h"
#include "game/farm/views/components/BounceComponentView.h"
#include "game/farm/views/components/MovableComponentView.h"
#include "game/farm/views/components/RotatableComponentView.h"
#include "game/farm/views/components/SkinSelectableComponentView.h"
#include "game/farm/visuals/RendererVisibleChecker.h"
#include "game/farm/visuals/RotatorControllerEngine.h"
#include "game/interface/UIManager.h"

namespace game {

COMPONENT(SceneObjectView)
COMPONENT(SceneObjectAnimatorFinder)

namespace {

constexpr std::string_view ClickTargetName = "Generated Click Target";
constexpr float GlideSeconds = 0.09f;

EditSession& Editing() {
    return SceneManager::instance->Edit();
}

/// Plays the effect that such an object has for good, or for a tap, and gives the creature in it, if there is one.
EnvironmentInteractiveAnimationBase* CallCreature(const cfg::SceneObject& object, Node* parent, bool forGood) {
    const Node* effect = EffectsManager::instance->TryCreateDecorEffect(object.Prefab, parent, forGood);
    return effect ? effect->Get<EnvironmentInteractiveAnimationBase>() : nullptr;
}

}  // namespace

void SceneObjectView::Initialize(SceneObjectBase& sceneObject, bool /*initialCreation*/) {
    _model = &sceneObject;
    _bufferPosition = sceneObject.Position();
    _offset = GetNode()->Find(OffsetName);
    if (!_offset)
        _offset = Node::Create(std::string(OffsetName), GetNode());

    SceneObjectAnimator = GetNode()->Get<Animator>();
    if (const auto* finder = SceneObjectAnimator ? nullptr : GetNode()->GetBelow<SceneObjectAnimatorFinder>())
        SceneObjectAnimator = finder->Animator;
    if (auto* checker = GetNode()->GetBelow<RendererVisibleChecker>())
        checker->BecameVisible.Add(this, &SceneObjectView::BecameVisible);

    AddComponentViews();
    AddCollider();
    RefitModel();
    OnInitializeComplete.Raise();
}

void SceneObjectView::AddComponentViews() {
    const cfg::SceneObject& data = Model().Data();
    const bool isPreview = dynamic_cast<PreviewView*>(this);
    if (data.CanMove || isPreview) {
        Movable = ComponentViewsFactory::Create<MovableByGridComponentView>(*this);
        Movable->OnPositionChange.Add(this, &SceneObjectView::PositionChanged);
        Movable->OnPick.Add(this, &SceneObjectView::HandlePicked);
        Movable->OnDrop.Add(this, &SceneObjectView::HandleDropped);
        Movable->OnPickAnimationComplete.Add(this, &SceneObjectView::HandlePickAnimationComplete);
        Movable->OnDropAnimationComplete.Add(this, &SceneObjectView::HandleDropAnimationComplete);
        Movable->OnDown.Add(this, &SceneObjectView::HandleMovablePointerDown);
    }
    if (data.CanBounce && !isPreview && data.Type != cfg::SceneObjectType::ConstructionSpot)
        ComponentViewsFactory::Create<BounceComponentView>(*this);
    if (data.SkinData)
        ComponentViewsFactory::Create<SkinSelectableComponentView>(*this);
    if (data.CanRotate)
        Rotatable = ComponentViewsFactory::Create<RotatableComponentView>(*this);
    if (EnvironmentInteractiveAnimationBase* creature = CallCreature(data, _offset, true))
        creature->SetParentView(*this);
}

void SceneObjectView::AddCollider() {
    if (const Node* own = FindRecursive(ClickTargetName)) {
        GeneratedClickTarget = own->Get<Collider>();
        return;
    }
    Node* target = Node::Create(std::string(ClickTargetName), _offset);
    GeneratedClickTarget = target->Add<BodyCollider>();
    target->Add<SceneObjectClickTarget>()->ParentSo = this;
}

void SceneObjectView::RefitModel() {
    // Any model with a "Geo" can be turned; its template need not say so.
    _offset->Walk(Search::All, [](Node& node) {
        if (node.Name() == "Geo")
            node.Parent()->GetOrAdd<RotatorControllerEngine>();
        return true;
    });
    SetRotation(GetCurrentRotation());
    if (auto* collider = dynamic_cast<BodyCollider*>(GeneratedClickTarget.Get()))
        collider->Fit(*_offset);
    if (Movable)
        Movable->HandleAdditionalActiveMeshesChange();
}

void SceneObjectView::GrowSuccessor(float delay) {
    const auto grow = [delay](SceneObjectBase*, SceneObjectView* successor) {
        successor->_offset->SetLocalScale(Vec3(0.3f));
        successor->_growth = TweenScale(successor, successor->_offset, 1.0f, 0.5f).Delay(delay).With(Ease::OutBack);
    };
    EventAggregator::instance->OnNewSceneObjectViewCreated.AddOnce(this, grow);
}

void SceneObjectView::PlayEffect(ParticleEffectType type) const {
    const Point size = GetSize();
    EffectsManager::instance->CreateEffect(
        type, {.Position = ToWorld(_bufferPosition) + CalculateOffsetPosition(size), .Area = Vec2(size.X, size.Y)});
}

SceneObjectBase& SceneObjectView::Model() const {
    return *_model;
}

Node* SceneObjectView::FindRecursive(std::string_view name) const {
    return GetNode()->Name() == name ? GetNode() : GetNode()->FindDeep(name);
}

void SceneObjectView::BecameVisible(bool isVisible) {
    if (SceneObjectAnimator)
        SceneObjectAnimator->SetOn(isVisible);
}

void SceneObjectView::Remove() {
    Retire();
    GetNode()->Destroy();
}

void SceneObjectView::Retire() {
    StopHolding();
    if (_currentState == EditObjectState::Flying)
        HideTiles();
    TryChangeEditState(EditObjectState::Landed);
    if (GeneratedClickTarget)
        GeneratedClickTarget->SetOn(false);
    // With them go their motions and their hold on the camera, and a finger that is still down is no longer heard.
    for (BaseComponentView* ability : GetNode()->GetAllBelow<BaseComponentView>())
        ability->Destroy();
    _model = nullptr;
}

// Holding

void SceneObjectView::OnPointerDown(const PointerEvent& /*event*/) {
    StopHolding();
    IsLongTap = false;
    if (!SceneManager::instance->LongTapEnabled || ReturnExpansion() || !TouchCounts(*GetNode()))
        return;
    _press = Make<LongPress>(*this);
}

void SceneObjectView::OnPointerUp(const PointerEvent& /*event*/) {
    StopHolding();
}

void SceneObjectView::OnBeginDrag(const PointerEvent& /*event*/) {
    StopHolding();
}

void SceneObjectView::CollectParts(std::vector<Object*>& parts) {
    Component::CollectParts(parts);
    if (_press)
        parts.push_back(_press.Get());
}

void SceneObjectView::StopHolding() {
    if (const Own<LongPress> press = std::exchange(_press, nullptr))
        press->HideArrow();
}

// Taps

void SceneObjectView::OnPointerClick(const PointerEvent& /*event*/) {
    if (!HasModel() || !TouchCounts(*GetNode()))
        return;
    if (const auto plot = ReturnExpansion())
        return ExpansionsManager::instance->HandleExpansionClick(*plot);
    HandleClick();
    OnObjectClick.Raise();
    // Who arranges the farm, or has just tried to lift the building, doesn't ask what it is.
    if (HasModel() && !IsLongTap && SceneManager::instance->CurrentGameMode() == GameMode::Game)
        ShowTooltip();
}

void SceneObjectView::HandleClick() {
    if (!GetNode()->GetBelow<EnvironmentInteractiveAnimationBase>()) {
        if (EnvironmentInteractiveAnimationBase* creature = CallCreature(Model().Data(), _offset, false))
            creature->HandleClick();
    }
    if (SceneManager::instance->CurrentGameMode() == GameMode::Game) {
        if (!IsLongTap)
            EnterUi();
    } else if (Editing().IsEditMode() ? !Movable : Editing().GetPreviewOrFlyingSceneObject() != this) {
        // In the edit modes, what can be moved was picked up when the finger left it.
        BringCarriedToTouch();
    }
}

void SceneObjectView::ShowTooltip() {
    const auto& tooltip = Model().Data().TooltipData;
    if (!tooltip || !tooltip->CloseTooltip)
        return;
    if (tooltip->Icon.empty())
        ShowCommonTooltip(false, {});
    else if (const auto window = UIManager::instance->ActivatePopup<UIWindowLocked>())
        window->SetContent(*tooltip, Model().Data().Name);
}

void SceneObjectView::ShowCommonTooltip(bool upgrade, Callback<> onUpgradeClick) const {
    const cfg::SceneObject& data = Model().Data();
    const auto rating = std::ranges::find_if(
        data.BuildingReward, [](const cfg::ItemPile& pile) { return pile.Item == &InventoryManager::CityRating(); });
    Callback<> chooseLook;
    const auto* looks = GetNode()->Get<SkinSelectableComponentView>();
    if (looks && looks->CanChange && Movable && SceneManager::instance->LongTapEnabled)
        chooseLook = {Movable, [movable = Movable.Get()] { LongPress::PickUp(*movable); }};
    UIOrbTooltip::ShowTooltip(_offset, data.TooltipData ? &*data.TooltipData : nullptr, data.Name,
                              rating != data.BuildingReward.end() ? rating->Count : 0, upgrade,
                              std::move(onUpgradeClick), std::move(chooseLook));
    EventAggregator::instance->HandleShowSOTooltip(_model);
}

std::optional<std::string> SceneObjectView::TryGetLockedExpansion() const {
    return ExpansionsManager::instance->FindExpansion(Model().Footprint(), false);
}

std::optional<std::string> SceneObjectView::ReturnExpansion() const {
    return SceneManager::instance->IsBuiltByPlayer(Model().Id()) ? std::nullopt : TryGetLockedExpansion();
}

// Turning

RotationType SceneObjectView::GetCurrentRotation() const {
    return Model().CurrentRotation();
}

Point SceneObjectView::GetSize(RotationType rotation) const {
    const Area footprint = FootprintOf(Model().Data(), {}, rotation);
    return {footprint.Width, footprint.Height};
}

bool SceneObjectView::CanRotate() const {
    return Rotatable && Rotatable->CanRotate();
}

void SceneObjectView::SetRotation(RotationType value) {
    Model().SetCurrentRotation(value);
    const Point size = GetSize(value);
    _glide.Stop();
    _offset->SetLocalPosition(CalculateOffsetPosition(size));
    if (auto* collider = dynamic_cast<BodyCollider*>(GeneratedClickTarget.Get()))
        collider->Size = {size.X, 0.1f, size.Y};
    for (RotatorControllerEngine* rotator : GetNode()->GetAllBelow<RotatorControllerEngine>(Search::All)) {
        if (rotator->CurrentRotation != value)
            rotator->SetRotation(value);
    }
    if (_turning)
        RotatorControllerEngine::Turn(*_turning, value);
}

Node* SceneObjectView::TurningTransform() {
    if (!_turning) {
        _turning = Node::Create("Turning", _offset);
        RotatorControllerEngine::Turn(*_turning, GetCurrentRotation());
    }
    return _turning;
}

Node* SceneObjectView::CreateAnchorFromCorner(std::string name, const cfg::Vector& point) {
    Node* anchor = Node::Create(std::move(name), TurningTransform());
    anchor->SetLocalPosition(ToVector3(point) - CalculateOffsetPosition(GetSize(RotationType::Left)));
    return anchor;
}

Node* SceneObjectView::CreateOrbAnchor(std::string name) {
    const auto& orb = Model().Data().OrbData;
    return orb ? CreateAnchorFromCorner(std::move(name), *orb->OrbAnchor)
               : Node::Create(std::move(name), TurningTransform());
}

void SceneObjectView::ChangeCurrentRotation(RotationType rotation) {
    SetRotation(rotation);
    ReacquireTiles();
}

// Carrying

bool SceneObjectView::CanPlace() const {
    return SceneManager::instance->Grid().CanPlace(_bufferPosition, Model());
}

void SceneObjectView::Pick() {
    if (Movable)
        Movable->PickUp();
}

void SceneObjectView::Place() {
    if (!Movable)
        return;
    Model().Reposition(_bufferPosition);
    Movable->Drop();
}

bool SceneObjectView::TryPlace(bool resetOnFail) {
    if (Movable && CanPlace()) {
        Place();
        return true;
    }
    if (Movable && resetOnFail) {
        Editing().ShowCantPlaceMessage();
        PlaceOnStartPosition();
    }
    return false;
}

void SceneObjectView::PlaceOnStartPosition() {
    if (!Movable)
        return;
    ChangeCurrentRotation(Model().SavedRotation());
    Movable->SetNewPosition(Model().Position());
    Movable->Drop();
}

void SceneObjectView::MoveToTouchPosition() {
    if (Movable)
        Movable->MoveToTouchPosition();
}

void SceneObjectView::HandleMovablePointerDown() {
    if (ReturnExpansion())
        return;
    if (Movable->CanMoveToTouchPosition())
        return Movable->MoveToTouchPosition();
    SceneObjectView* flying = Editing().GetFlyingSceneObject();
    if (!Editing().IsEditMode() || flying == this)
        return;
    if (flying && flying->TryPlace(true))
        Movable->NeedBounceEffect = true;
    Movable->PickUp();
}

void SceneObjectView::HandlePicked() {
    _bufferPosition = TileAt(GetNode()->Position());
    TryChangeEditState(EditObjectState::Flying);
    OnObjectPickup.Raise();
    EventAggregator::instance->HandleObjectPicked(_model);
}

void SceneObjectView::HandlePickAnimationComplete() {
    ReacquireTiles();
    Editing().TileController().SetMovingArrowVisible(true);
}

void SceneObjectView::PositionChanged(Point newPosition) {
    const Point step = newPosition - std::exchange(_bufferPosition, newPosition);
    if (_currentState != EditObjectState::Flying)
        return;
    ReacquireTiles();

    // The node leaps from tile to tile; the model glides after it.
    _glide.Stop();
    _offset->SetLocalPosition(_offset->LocalPosition() - ToWorld(step));
    _glide = TweenLocalPosition(this, _offset, CalculateOffsetPosition(GetSize()), GlideSeconds);
}

void SceneObjectView::HandleDropped() {
    TryChangeEditState(EditObjectState::Landed);
    HideTiles();
    EventAggregator::instance->HandleObjectDropped(_model);
}

void SceneObjectView::HandleDropAnimationComplete() {
    PlayEffect(ParticleEffectType::BuildingPoof);
}

void SceneObjectView::TryChangeEditState(EditObjectState newState) {
    if (std::exchange(_currentState, newState) != newState)
        HandleEditStateChange();
}

void SceneObjectView::ReacquireTiles() {
    TilesController& tiles = Editing().TileController();
    tiles.AcquireTiles(GetSize());
    tiles.UpdatePosition(_bufferPosition, Model());
}

void SceneObjectView::HideTiles() {
    Editing().TileController().SetVisibility(false);
    Editing().TileController().SetMovingArrowVisible(false);
}

}  // namespace game
