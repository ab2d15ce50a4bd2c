/*
 * Runs the arrival of new heroes as nested coroutines: the queue waits for a free screen, takes
 * one hero, and has him introduced, talked to and sent to his place. State is split by lifetime,
 * so that stopping the outer routine also undoes the scene: the camera, menu and blocked clicks
 * hang on a local object, while the hero on stage is remembered in a member for
 * SkipPresentation(). The saved Shown flag decides whether a hero still needs his scene.
 * Separately, offers can play a hero's cut scene, which is remembered in the saved state.
 */
#include "game/people/heroes/HeroPresentation.h"

#include <algorithm>
#include <numbers>

#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Characters.h"
#include "game/configuration/documents/Heroes.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/utils/MouseOrTouchInput.h"
#include "game/economy/LevelManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/interface/UIManager.h"
#include "game/people/CharacterManager.h"
#include "game/people/bubbles/FarmBubbleDialogManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/FarmCharacterView.h"
#include "game/people/heroes/NewHeroPanel.h"
#include "game/people/heroes/window/UIContextMenuHeroes.h"
#include "game/people/walking/NavMeshWalker.h"
#include "game/player/state/HeroStates.h"
#include "game/story/conversation/ConversationManager.h"
#include "game/story/quests/QuestManager.h"

namespace game {
namespace {

constexpr float ZoomSeconds = 0.5f;
/// How much longer than the menu the hero's name is shown.
constexpr float NameOutlastsMenu = 1.5f;

/// Holds the camera and the clicks for as long as it lives, however the presentation ends.
class Spotlight : public Object {
public:
    Ref<UIContextMenuHeroes> Menu;

    // Reads the zoom and swaps both camera speeds before anything moves, so that the destructor
    // can put back what it found. It has to be created before the first LookAt() of the scene,
    // which should already use the slower or faster speeds of the settings.
    explicit Spotlight(bool zoomsBack) : _zoomsBack(zoomsBack) {
        const cfg::HeroesSettings& settings = DB::HeroesSettings();
        _cachedZoom = _camera->ZoomFactor();
        _cachedZoomSpeed = std::exchange(_camera->ZoomSpeed, settings.ZoomSpeed);
        _cachedLookSpeed = std::exchange(_camera->MainSpeed, settings.CameraLookSpeed);
        FarmCamera::Lock(this);
        UIManager::instance->SetBlockEverything(this, true);
        UIManager::instance->OnHideHud.Raise();
    }

    ~Spotlight() override {
        if (!_camera || !_panel || !UIManager::instance)
            return;  // the game is closing
        CloseMenu();
        FarmBubbleDialogManager::instance->HideCurrentBubble();
        _camera->ZoomSpeed = _cachedZoomSpeed;
        _camera->MainSpeed = _cachedLookSpeed;
        // Without this the view stays at the close zoom of the introduction. The hero's
        // configuration decides.
        if (_zoomsBack)
            FarmCamera::Zoom(_cachedZoom, ZoomSeconds, Ease::OutQuad);
        _panel->HideNewHero();
    }

    // Called both by the timer in Introduce() and by the destructor. The exchange empties Menu, so
    // the second call does nothing.
    void CloseMenu() {
        if (const Ref menu = std::exchange(Menu, nullptr)) {
            menu->CanBeClosed = true;
            menu->Close();
        }
    }

private:
    Ref<FarmCamera> _camera = FarmCamera::Instance;
    Ref<NewHeroPanel> _panel = NewHeroPanel::Instance;
    bool _zoomsBack;
    float _cachedZoom, _cachedZoomSpeed, _cachedLookSpeed;
};

const cfg::Hero& HeroOf(const FarmCharacter& character) {
    return DB::instance->GameData.GetHero(character.ChibiData->Id);
}

// The configured point serves unless the hero has an anchor. The anchor's object, if it is in the
// scene, replaces the point, and the anchor's offset is added in either case.
Vec3 ArrivalPointOf(const cfg::Hero& hero) {
    Vec3 point = ToVector3(*DB::HeroesSettings().ArriavalPoint);
    if (!hero.SoAnchor)
        return point;
    if (const SceneObjectView* anchor = SceneManager::instance->GetObjectViewByDataId(hero.SoAnchor->SceneObject.Id))
        point = anchor->GetNode()->Position();
    return hero.SoAnchor->Offset ? point + ToVector3(*hero.SoAnchor->Offset) : point;
}

/// The one before may still stand there, or be about to walk home: the newcomer keeps out of his way.
Vec3 BesideOthers(Vec3 point, const FarmCharacter& newcomer) {
    constexpr float Room = 1.2f;
    const auto& others = CharacterManager::instance->Characters();
    const auto isTaken = [&](const FarmCharacter* other) {
        // The limit is 1.08, a little less than the step of 1.2, so that one step is surely enough
        // to get clear of the one who stood there.
        return other && other != &newcomer && other->GetNode()->IsActiveInTree() &&
               glm::distance(other->GetNode()->Position(), point) < Room * 0.9f;
    };
    Vec3 aside(0);
    for (auto taker = std::ranges::find_if(others, isTaken); taker != others.end();
         taker = std::ranges::find_if(others, isTaken)) {
        // The side is chosen once, by the first who is in the way. Stepping always in that
        // direction keeps the newcomer from going back and forth between two others.
        if (aside == Vec3(0)) {
            const Vec3 screenRight = Vec3(1, 0, -1) / std::numbers::sqrt2_v<float>;
            // The saved position tells where the other is going, not where he stands now. If that
            // lies to the right, the newcomer moves to the left.
            const bool goesRight = glm::dot((*taker)->SaveState->Position - point, screenRight) > 0;
            aside = screenRight * (goesRight ? -Room : Room);
        }
        point += aside;
    }
    return point;
}

// The menu stays for the sum of the card's animation steps, so a change to one of those settings
// moves its closing too.
float SecondsOfMenu() {
    const cfg::HeroesSettings& settings = DB::HeroesSettings();
    return (settings.NewHeroBackResizeDelayTime + settings.NewHeroCardAppearDelayTime +
            settings.NewHeroCardGlowDelayTime + settings.NewHeroCardExtendToNormalDelayTime +
            settings.NewHeroCardExtendToNormalTime)
        .count();
}

// Ends a hero's arrival, with a scene or without: he counts as shown, gets back the visibility
// that AddToShowQueue() took from him, and takes up his task if he has one.
void SendToHisPlace(FarmCharacter& character) {
    SceneCharacterState& state = *character.SaveState;
    state.Shown = true;
    character.GetNode()->SetActive(state.Active);
    if (character.HasNoTasks())
        character.ClearActiveCommandsQueue(true, true);
    else
        character.ReturnToTask(false);
}

}  // namespace

HeroPresentation::HeroPresentation(SceneCharactersState& state) : _state(state) {
    EventAggregator::instance->OnPlayerControlReceived.Add(this, [this] { _playerHasControl = true; });
}

void HeroPresentation::AddToShowQueue(FarmCharacter& character) {
    character.GetNode()->SetActive(false);
    _newHeroesShowQueue.emplace_back(&character);
}

// A running routine is left alone, since its loop also picks up heroes who are added meanwhile.
// Starting another would present two at once.
void HeroPresentation::TryShowNewHero() {
    if (!_showing.IsRunning())
        _showing = StartRoutine(this, ShowQueue());
}

// The hero on stage is no longer in the queue, so he is taken from _presented, and before the
// routine is stopped. Stopping it destroys its locals, which releases the camera and closes the
// menu.
void HeroPresentation::SkipPresentation() {
    const Ref interrupted = std::exchange(_presented, nullptr);
    _showing.Stop();
    // The queue is emptied before the loop, so nothing that the calls below set off can find these
    // heroes waiting.
    for (FarmCharacter* character : std::exchange(_newHeroesShowQueue, {})) {
        if (!character)
            continue;
        // Several would set out from one spot, and walk in each other.
        character->PlaceAt(ToVector3(*character->ChibiData->IdlePosition));
        SendToHisPlace(*character);
    }
    if (interrupted) {
        SendToHisPlace(*interrupted);
        // The stopped routine never reaches its last lines, so the interface that the scene hid
        // and the end event are seen to here.
        UIManager::instance->OnUnhideHud.Raise();
        EventAggregator::instance->HandleNewHeroPresentationEnd();
    }
}

bool HeroPresentation::IsScreenFree() const {
    if (!_playerHasControl || !FarmCamera::Instance || !NewHeroPanel::Instance ||
        UIManager::instance->IsWaitingForServer())
        return false;
    // An invitation lifts the checks for level-ups, other activities and finished quests, but not
    // those above: control, camera, panel and server still count.
    return IsInvited || (!LevelManager::instance->LevelUpIsActive() && !UIManager::instance->HasBlockingActivities() &&
                         !QuestManager::instance->IsAnyQuestReadyToComplete());
}

Routine HeroPresentation::ShowQueue() {
    // What has brought the hero, a level or a reward, gets to open its window first.
    co_await NextFrame();
    while (!_newHeroesShowQueue.empty()) {
        co_await Until([this] { return IsScreenFree(); });
        const Ref character = _newHeroesShowQueue.front();
        _newHeroesShowQueue.pop_front();
        // He may have been destroyed or already shown while he waited for the screen.
        if (!character || character->SaveState->Shown)
            continue;
        co_await ShowHeroAsNew(*character);
        // The next one gives back the zoom that it finds, so the view has to be back from this one.
        co_await Seconds(2 * ZoomSeconds);
    }
}

Routine HeroPresentation::ShowHeroAsNew(FarmCharacter& character) {
    {
        // Its lifetime marks the scene: _scene refers to it, so ShowHeroInProgress() turns false
        // when the block ends, before the end event is raised below.
        Object scene;
        _scene = &scene;
        _presented = &character;
        EventAggregator::instance->HandleNewHeroPresentationStart();
        co_await Introduce(character);

        ConversationManager& story = *ConversationManager::instance;
        if (const std::string& conversation = HeroOf(character).Conversation; !conversation.empty()) {
            story.Play(conversation);
            co_await Until([&story] { return !story.IsConversationActive(); });
        }
        SendToHisPlace(character);
        // From here SkipPresentation() has nobody to send home a second time.
        _presented = nullptr;
    }
    UIManager::instance->OnBringHudBack.Raise();
    EventAggregator::instance->HandleNewHeroPresentationEnd();
}

Routine HeroPresentation::Introduce(FarmCharacter& character) {
    const cfg::Hero& hero = HeroOf(character);
    const Vec3 arrival = BesideOthers(ArrivalPointOf(hero), character);
    // Lives until this routine ends, so it also covers the greeting. The conversation that follows
    // is played with the camera and clicks released.
    Spotlight spotlight(hero.PlayZoomOut);
    FarmCamera::LookAt(arrival, false, true);
    co_await Until([] { return !FarmCamera::Instance->IsScrollToPosition(); });

    // He is switched on only after the camera has arrived, so that the player sees him pop up.
    character.GetNode()->SetActive(true);
    character.ClearActiveCommandsQueue(true, false);
    character.Teleport(arrival, false, true);
    character.View().Walker().FaceCamera();
    // The saved place is his usual one, not this spot, and BesideOthers() goes by it when the next
    // hero comes.
    character.SavePosition(false, ToVector3(*character.ChibiData->IdlePosition));
    // Set this early, so that ShowQueue() doesn't present him again once he has been seen.
    character.SaveState->Shown = true;
    SoundEngine::PlaySound("worker_pop");
    FarmCamera::Zoom(FarmCamera::MinZoom(), ZoomSeconds, Ease::OutQuad);
    co_await Seconds(ZoomSeconds);

    const float secondsOfMenu = SecondsOfMenu();
    character.AttentionIdle();
    // With a menu of 4 seconds the name stays for 6.
    NewHeroPanel::Instance->ShowNewHero(hero.Name, secondsOfMenu * NameOutlastsMenu);
    spotlight.Menu = UIManager::instance->ActivateContextMenu<UIContextMenuHeroes>();
    if (spotlight.Menu)
        spotlight.Menu->ShowNewHero(hero);
    // Runs beside the waits below. They last for the wave plus the menu's time, so the menu closes
    // before he speaks.
    DelayedCall(&spotlight, secondsOfMenu, [&spotlight] { spotlight.CloseMenu(); });
    co_await Seconds(DB::HeroesSettings().HandWaveDuration);
    character.Idle();
    co_await Seconds(secondsOfMenu);

    FarmBubbleDialogManager::instance->ShowCutsceneDialog(*character.GetNode(), hero.IntroductionPhrase, -1);
    FarmBubbleDialogManager::instance->LockCurrentBubble();
    co_await Until(MouseOrTouchInput::IsDown);
    // The tap that ends the scene is not meant for what lies under the finger.
    co_await Until(MouseOrTouchInput::IsNoTouches);
}

// Offers

bool HeroPresentation::TryShowOfferCutscene(const std::vector<ItemPileState>& drops) {
    // Only the first pile of heroes counts. If its hero has no cut scene or was presented before,
    // later ones are not tried.
    const auto drop = std::ranges::find(drops, ItemPileType::Heroes, &ItemPileState::Type);
    const cfg::Hero* hero = drop != drops.end() ? DB::instance->GameData.FindHero(drop->ItemName) : nullptr;
    if (!hero || hero->OfferCutScene.empty() || WasOfferHeroPresented(hero->Id))
        return false;
    // Only at its end, so that the game's doesn't cut it short for good. One that cannot be played ends at once.
    EventAggregator::instance->OnConversationEnd.AddOnce(
        this, [this, id = hero->Id] { _state.PresentedOfferHeroes.push_back(id); });
    ConversationManager::instance->Play(hero->OfferCutScene, false, false);
    return true;
}

bool HeroPresentation::WasOfferHeroPresented(std::string_view heroId) const {
    return std::ranges::count(_state.PresentedOfferHeroes, heroId) > 0;
}

}  // namespace game
