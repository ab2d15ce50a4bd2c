#include "game/people/jobs/CommunalView.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/Template.h"
#include "engine/time/Clock.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/farm/SceneManager.h"
#include "game/farm/effects/EffectsManager.h"
#include "game/farm/orbs/UIOrbCommunalFakeReady.h"
#include "game/farm/scene/SceneObjectFactory.h"
#include "game/farm/skins/UIContextMenuSocialSkin.h"
#include "game/farm/views/components/SkinSelectableComponentView.h"
#include "game/interface/UIManager.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/HeroTaskController.h"
#include "game/people/jobs/FarmCommunal.h"
#include "game/people/jobs/JobPlaces.h"
#include "game/player/state/SceneStates.h"
#include "game/story/conversation/ConversationManager.h"

namespace game {
namespace {

/// The building then stands above the menu.
const Vec3 CameraShortfall{1.5f, 0, 1.5f};
constexpr float SecondsBeforeComment = 0.5f;
constexpr float FakeSinkSeconds = 0.2f;

}  // namespace

SCENE_OBJECT(Communal, FarmCommunal, CommunalView)

CommunalView::CommunalView() : TaskBuilding(static_cast<SceneObjectView&>(*this)) {}

void CommunalView::Initialize(SceneObjectBase& sceneObject, bool initialCreation) {
    SceneObjectView::Initialize(sceneObject, initialCreation);
    const cfg::SceneObject& data = sceneObject.Data();
    BeginTasks(CreateOrbAnchor(), CreateAnchor("Hero point", TurningTransform(), *data.CommunalData->HeroPosition));
    _skinComponent = GetNode()->GetBelow<SkinSelectableComponentView>();
    InitializeLook();
}

void CommunalView::InitializeLook() {
    const CommunalState& state = Communal().CommunalState();
    if (!SceneManager::instance->IsBuiltByPlayer(Id()) && !state.SkinSelected) {
        Communal().EndFirstAppearance();
        UseDefaultSkin();
    }
    if (_skinComponent)
        _skinComponent->CanChange = state.SkinSelected;
    if (!state.SkinSelected && (!state.FirstAppearance || Model().Data().CommunalData->CommunalOptions.size() > 1))
        SetNoSkinFake(!state.FirstAppearance);
}

void CommunalView::PostInitialize() {
    if (Communal().CommunalState().FirstAppearance)
        ShowDialogue();
}

void CommunalView::Remove() {
    RemoveFake();
    EndTasks();
    SceneObjectView::Remove();
}

FarmCommunal& CommunalView::Communal() const {
    return dynamic_cast<FarmCommunal&>(Model());
}

// Taps

void CommunalView::HandleClick() {
    if (SceneManager::instance->CurrentGameMode() != GameMode::Game || IsLongTap)
        return SceneObjectView::HandleClick();

    const auto& tooltip = Model().Data().TooltipData;
    if (!Communal().CommunalState().SkinSelected)
        ShowDialogue();
    else if (TaskState().TaskRequest)
        TaskController().TaskOrbClick();
    else if (tooltip && tooltip->OpenTooltip)
        ShowCommonTooltip(false, {});
    else
        SceneObjectView::HandleClick();  // the town hall leads to the workers
}

void CommunalView::Click() {
    IsLongTap = false;
    SceneObjectView::HandleClick();
}

void CommunalView::EnterUi() {
    SceneObjectView::EnterUi();
    if (WaitsForHero())
        CharacterManager::instance->OpenCharacterMenu(this, true);
}

void CommunalView::ExitUi() {
    CloseHeroesMenu();
}

// The choice of its look

void CommunalView::ShowDialogue() {
    Communal().EndFirstAppearance();
    ConversationManager& story = *ConversationManager::instance;
    if (const std::string& conversation = Model().Data().CommunalData->StartConversation; !conversation.empty()) {
        BringIntoView();
        story.Play(conversation);
    }
    _conversationEnd.Remove();
    if (story.IsConversationActive())
        _conversationEnd = EventAggregator::instance->OnConversationEnd.AddOnce(this, &CommunalView::StartSkinChoose);
    else
        StartSkinChoose();
}

void CommunalView::StartSkinChoose() {
    const auto& choices = Model().Data().CommunalData->CommunalOptions;
    if (choices.empty())
        UseDefaultSkin();
    else if (choices.size() == 1)
        ApplySkin(choices.front());
    else
        return OpenChoice();
    RemoveFake();
}

void CommunalView::OpenChoice() {
    const Ref menu =
        UIManager::instance->Initialized() && !UIManager::instance->IsTopContextMenu<UIContextMenuSocialSkin>()
            ? UIManager::instance->ActivateContextMenu<UIContextMenuSocialSkin>()
            : nullptr;
    // While another building is being asked about, this one waits under its orb.
    if (!menu)
        return SetNoSkinFake(true);
    BringIntoView();
    RemoveFake();
    const auto tryOn = [this](const cfg::CommunalChoice& choice) {
        if (_skinComponent)
            _skinComponent->SetSkin(*choice.Skin);
    };
    menu->SetContent(Model().Data().CommunalData->CommunalOptions, {this, tryOn},
                     {this, [this, menu](const cfg::CommunalChoice& choice) { ConfirmChoice(*menu, choice); }});
}

void CommunalView::ConfirmChoice(UIContextMenuSocialSkin& window, const cfg::CommunalChoice& selectedSkin) {
    window.CanBeClosed = true;
    window.Close();
    ApplySkin(selectedSkin);
    PlayEffect(ParticleEffectType::BuildCompleted);
    SoundEngine::PlaySound("building_unwrap");
    if (selectedSkin.Dialogue.empty())
        return;
    const auto comment = [&selectedSkin] {
        ConversationManager::instance->Play(selectedSkin.Dialogue, false, selectedSkin.CanSkipDialogue);
    };
    // The window of a new level may have waited for this menu to close.
    DelayedCall(this, SecondsBeforeComment, [this, comment] { UIManager::instance->WaitForActivities(this, comment); });
}

void CommunalView::ApplySkin(const cfg::CommunalChoice& selectedSkin) {
    Communal().ChooseSkin(*selectedSkin.Skin);
    if (!_skinComponent)
        return;
    _skinComponent->CanChange = true;
    _skinComponent->ApplySkin(*selectedSkin.Skin, ApplySkinSources::OnBuildComplete);
}

void CommunalView::UseDefaultSkin() {
    Communal().KeepDefaultSkin();
    if (!_skinComponent)
        return;
    _skinComponent->CanChange = true;
    _skinComponent->Revert();
}

void CommunalView::BringIntoView() const {
    FarmCamera::LookAt(OffsetTransform()->Position() - CameraShortfall, true, false);
}

// The building site that stands in for it

void CommunalView::SetNoSkinFake(bool withOrb) {
    const cfg::SceneObject* stage = Communal().ParentStage();
    if (!stage)
        return;
    if (_skinComponent)
        _skinComponent->SetSkinsActive(false);
    if (!_fakeVisualContainer)
        _fakeVisualContainer = Instantiate("SceneObjects/" + stage->Prefab, GetNode());
    if (!withOrb || _fakeReady)
        return;
    _fakeReady = UIManager::instance->CreateOrb<UIOrbCommunalFakeReady>(OrbAnchor());
    if (_fakeReady)
        _fakeReady->SetContent({this, [this] { StartSkinChoose(); }});
}

void CommunalView::RemoveFake() {
    if (_skinComponent)
        _skinComponent->SetSkinsActive(true);
    if (_fakeReady)
        _fakeReady->GetNode()->Destroy();
    if (const Ref site = std::exchange(_fakeVisualContainer, nullptr)) {
        TweenScale(site, site, Vec3(1, 0.01f, 1), FakeSinkSeconds);
        site->DestroyAfter(FakeSinkSeconds);
    }
}

}  // namespace game
