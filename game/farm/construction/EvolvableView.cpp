#include "game/farm/construction/EvolvableView.h"

#include "engine/scene/Template.h"
#include "engine/time/Clock.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/economy/InventoryManager.h"
#include "game/farm/BuildingsManager.h"
#include "game/farm/construction/ConstructionOrbs.h"
#include "game/farm/construction/ConstructionVisual.h"
#include "game/farm/construction/UIWindowResourcesStageBuild.h"
#include "game/farm/effects/EffectsManager.h"
#include "game/farm/models/EvolvableSceneObject.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/player/state/SceneStates.h"

namespace game {
namespace {

/// Tells the player if he can't pay.
bool IsAccepted(ConstructionPayment payment) {
    if (payment == ConstructionPayment::TooExpensive)
        UIHelper::ShowNotEnoughResourcesUI();
    return payment == ConstructionPayment::Paid;
}

}  // namespace

void EvolvableView::Initialize(SceneObjectBase& sceneObject, bool initialCreation) {
    SceneObjectView::Initialize(sceneObject, initialCreation);
    if (!sceneObject.Data().SocialConstructionData)
        return;
    Evolvable().OnConstructionBegan.Add(this, [this] {
        CreateOrb();
        HandleBeginConstruction(true);
    });
    if (!Evolvable().IsStarted())
        return;
    InitializeInProgress();
    if (initialCreation)
        AnnounceConstruction();
}

EvolvableSceneObject& EvolvableView::Evolvable() const {
    return dynamic_cast<EvolvableSceneObject&>(Model());
}

UIOrbSocialConstruction* EvolvableView::ConstructionOrb() const {
    return _constructionOrb;
}

Node* EvolvableView::OrbTransform() const {
    return _constructionOrb ? _constructionOrb->GetNode() : nullptr;
}

void EvolvableView::InitializeInProgress() {
    if (Evolvable().IsStarted())
        PutUpScaffolding();
    CreateOrb();
    if (Evolvable().IsReady())
        HandleTimerIsReady();
    else if (Evolvable().IsStarted())
        HandleBeginConstruction(false);
    // The game was closed while the neighbours talked about the payment. What the next stage has to say must not pass
    // behind the loading screen.
    if (Evolvable().IsDone()) {
        HoldScreen();
        EventAggregator::instance->OnPlayerControlReceived.AddOnce(this, &EvolvableView::StartFinishAnimation);
    }
}

void EvolvableView::PutUpScaffolding() {
    const std::string path = HasScaffolding() ? BuildingsManager::GetScaffoldingBySize(GetSize()) : "";
    if (_scaffolding || path.empty())
        return;
    _scaffolding = Instantiate(path, TurningTransform());
    RefitModel();
}

void EvolvableView::CreateOrb() {
    if (!_constructionOrb) {
        Node* anchor = Node::Create("Orb Anchor", OffsetTransform());
        if (const auto& offset = Model().Data().SocialConstructionData->OrbOffset)
            anchor->SetLocalPosition(ToVector3(*offset));
        _constructionOrb = UIManager::instance->CreateOrb<UIOrbSocialConstruction>(anchor);
        _constructionOrb->OnReadyClick.Add(this, [this] {
            IsLongTap = false;
            HandleClick();
        });
        EventAggregator::instance->OnExpansionUnlocked.Add(_constructionOrb.Get(), [this] { UpdateOrbVisibility(); });
    }
    _constructionOrb->SetContent(*this);
    _constructionOrb->UpdateOrbs(!Evolvable().IsStarted() || Evolvable().IsReady());
    UpdateOrbVisibility();
}

void EvolvableView::UpdateOrbVisibility() {
    _constructionOrb->SetVisibility(!Evolvable().IsDone() && !ReturnExpansion());
}

void EvolvableView::HandleConstructionClick() {
    if (_done)
        return;
    if (Evolvable().IsDone())
        BeginFinishDialogue();
    else if (Evolvable().IsReady())
        FinishConstructionResource();
    else if (Evolvable().IsStarted())
        _constructionOrb->ShowSpeedup();
    else
        OpenResourcesWindow();
}

// The wait

void EvolvableView::HandleBeginConstruction(bool initial) {
    PutUpScaffolding();
    ConstructionVisual::Of(*this).Begin(Evolvable().IsReady(), !Model().State().ParentId.empty());
    ShowProgress();
    _constructionOrb->UpdateOrbs(false);
    _ticking.Remove();
    _ticking = EventAggregator::instance->OnSecondTick.Add(this, &EvolvableView::HandleUpdate);
    if (initial)
        AnnounceConstruction();
}

void EvolvableView::AnnounceConstruction() {
    SoundEngine::PlaySound("building_repair");
    if (const std::string& dialogue = Model().Data().SocialConstructionData->ResourcePayDialogue; !dialogue.empty())
        EventAggregator::instance->HandleConversationWanted(dialogue);
}

void EvolvableView::HandleUpdate() {
    if (Evolvable().IsReady())
        HandleTimerIsReady();
    else
        ShowProgress();
}

void EvolvableView::ShowProgress() {
    const cfg::SocialConstructionData& stage = *Model().Data().SocialConstructionData;
    const float ofStage = Evolvable().IsReady() ? 1 : Evolvable().EvolvableState().ConstructionTimer->Progress();
    const bool isOneOfSeveral = stage.Stage > 0 && stage.TotalStages > 0;
    ConstructionVisual::Of(*this).SetProgress(isOneOfSeveral ? (stage.Stage - 1 + ofStage) / stage.TotalStages
                                                             : ofStage);
}

void EvolvableView::HandleTimerIsReady() {
    _ticking.Remove();
    ShowProgress();
    ConstructionVisual::Of(*this).ToggleWork(false);
    _constructionOrb->HideSpeedup();
    _constructionOrb->UpdateOrbs(true);
}

void EvolvableView::HandleSpeedup() {
    if (!HasModel() || !IsAccepted(Evolvable().TrySpeedUp()))
        return;
    HandleTimerIsReady();
    FinishConstructionResource();
}

// Paying

void EvolvableView::FinishConstructionResource() {
    if (Evolvable().CurrentCost().empty())
        HandleConstructionPaid(nullptr);
    else
        OpenResourcesWindow();
}

void EvolvableView::OpenResourcesWindow() {
    const cfg::SceneObject& data = Model().Data();
    if (!data.SocialConstructionData || UIManager::instance->IsTopPopup<UIWindowResourcesStageBuild>())
        return;
    EventAggregator::instance->HandleConstructionUI(&Model());
    const Ref window = UIManager::instance->ActivatePopup<UIWindowResourcesStageBuild>();
    if (!window)
        return;

    const auto giveUp = [this] {
        if (HasModel() && !InventoryManager::instance->CanTake(Evolvable().CurrentCost()))
            EventAggregator::instance->HandlePurchaseGivenUp(PrevWindow::SocialBuild);
    };
    const cfg::SocialConstructionData& stage = *data.SocialConstructionData;
    window->SetContent({.Cost = ItemPileState::Create(Evolvable().CurrentCost()),
                        .Time = Evolvable().TimeAfterPayment(),
                        .Label = GetClosestChildLabel(data),
                        .Stage = Evolvable().IsStarted() ? stage.Stage : UIWindowResourcesStageBuild::NotStarted,
                        .TotalStages = stage.TotalStages,
                        .OnAccept = {this, [this, window] { HandleConstructionPaid(window); }},
                        .OnManuallyClose = {this, giveUp}});
    window->SetBack("Sprites/" +
                    (stage.CustomBack.empty() ? "Constructions/construction_building_process" : stage.CustomBack));
}

void EvolvableView::HandleConstructionPaid(UIWindowResourceSpendBase* window) {
    const bool isLast = Evolvable().IsStarted();
    if (!IsAccepted(isLast ? Evolvable().TryFinishConstruction() : Evolvable().TryStartConstruction()))
        return;
    if (isLast)
        BeginFinishDialogue();
    if (window)
        window->CloseOnPaid();
}

// The finish

void EvolvableView::BeginFinishDialogue() {
    UpdateOrbVisibility();
    HoldScreen();
    const std::string& dialogue = Model().Data().SocialConstructionData->CompleteAcceptDialogue;
    if (dialogue.empty())
        return StartFinishAnimation();
    // One that cannot be played closes at once.
    EventAggregator::instance->OnConversationClose.AddOnce(this, &EvolvableView::StartFinishAnimation);
    EventAggregator::instance->HandleConversationWanted(dialogue);
}

void EvolvableView::HoldScreen() {
    UIManager::instance->AddActivity(Activity::Unveiling, OwnerIn(_unveiling), [] { return true; });
}

void EvolvableView::StartFinishAnimation() {
    if (std::exchange(_done, true))
        return;
    FinishConstruction();
    DelayedCall(this, DisappearDelay(), [this] {
        if (Evolvable().IsFinal())
            GrowSuccessor(0);
        PlayEffect(Evolvable().IsFinal() ? ParticleEffectType::BuildCompleted : ParticleEffectType::BuildingPoof);
        Evolvable().FinishConstruction();
        _unveiling.Reset();
        EventAggregator::instance->HandleActivityEnd();
    });
}

void EvolvableView::FinishConstruction() {
    if (!Evolvable().IsFinal())
        return;
    ConstructionVisual::Of(*this).ToggleScaffold(false);
    SoundEngine::PlaySound("building_unwrap");
}

void EvolvableView::Remove() {
    _ticking.Remove();
    if (_constructionOrb)
        _constructionOrb->GetNode()->Destroy();
    if (!_done)
        return SceneObjectView::Remove();

    const bool isFinal = Evolvable().IsFinal();
    const float removeTime = ConstructionVisual::Of(*this).Deactivate(isFinal);
    Retire();
    RemoveFromScene(removeTime, isFinal);
}

void EvolvableView::RemoveFromScene(float removeTime, bool isFinal) {
    constexpr float SecondsBeforeSinking = 0.5f, SecondsOfSinking = 0.2f;
    if (!isFinal)
        return GetNode()->DestroyAfter(removeTime);
    DelayedCall(this, SecondsBeforeSinking, [this] {
        ConstructionVisual::Of(*this).EndBuildingAnimation();
        GetNode()->DestroyAfter(SecondsOfSinking);
    });
}

}  // namespace game
