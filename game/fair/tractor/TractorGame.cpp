/*
 * Shows a `TractorRun` and feeds it the player's steering. The elements give the levels and the
 * tuning, `StartNewGame` builds the field and the run and listens to its events, and `OnTutorEnd`
 * sets it going. From then on `Update` advances the run while it is driving, and the run answers
 * through its events, which place and remove the items' views and announce stages and crashes. A
 * crash that leaves a heart plays the `Respawn` routine, while an empty tank or the last lost
 * heart leads to an offer to play on.
 */
#include "game/fair/tractor/TractorGame.h"

#include "engine/assets/Element.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/visuals/Particles.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "game/core/SoundEngine.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/fair/tractor/HintArrows.h"
#include "game/fair/tractor/SteeringStick.h"
#include "game/fair/tractor/TractorField.h"
#include "game/fair/tractor/TractorGauges.h"
#include "game/fair/tractor/TractorTrain.h"
#include "game/farm/shop/UnlockManager.h"

namespace game::tractor {
namespace {

// `Prefab` is what stands on the field, and `Picture` is what the hint arrow shows for it.
struct ItemLook {
    const char *Prefab, *Picture, *Sound, *Effect;
};

/// How the things on the field look, in the order of `ItemKind`.
constexpr ItemLook ItemLooks[] = {
    {"bodies/tractor/haystack", "Sprites/Tractor/Haystack", "minigames_Tractor_wheat_take", "Effects/Tractor/Straw"},
    {"bodies/tractor/big-haystack", "Sprites/Tractor/BigHaystack", "minigames_Tractor_wheat_take",
     "Effects/Tractor/Straw"},
    {"bodies/tractor/can", "Sprites/Tractor/Can", "minigames_Tractor_fuel_take", "Effects/Tractor/Stars"},
    {"bodies/tractor/gift", "Signs/gift", "minigames_Tractor_wheat_take", "Effects/Tractor/Stars"},
};

constexpr const char* HeartPicture = "emoji/2764-fe0f";
// How long the offer waits after the last heart is lost. A crash that leaves a heart waits for
// `DekayTime` instead.
constexpr float SecondsToSeeTheWreck = 2;

// The kind's number is the index, so a new kind needs its row at the same place in the table.
const ItemLook& LookOf(ItemKind kind) {
    return ItemLooks[static_cast<size_t>(kind)];
}

LevelInfo ReadLevelInfo(const Element& element) {
    // `Stages` and `Gift` are not among the described members of `LevelInfo`, so the children have
    // to fill them below.
    LevelInfo level = element.As<LevelInfo>();
    for (const auto& child : element.Children) {
        if (child->Tag == "Stage")
            level.Stages.push_back(child->As<StateInfo>());
        else if (child->Tag == "Gift")
            level.Gift = child->As<GiftInfo>();
        else
            throw child->Error("", "is neither a Stage nor a Gift");
    }
    // This also ensures that there is a stage at all, which the run relies on: it looks up stage 0
    // without a check.
    if (level.GetTotalDuration() < 1)
        throw element.Error("", "needs a Stage that lasts");
    return level;
}

}  // namespace

COMPONENT(TractorGame)

bool TractorGame::IsOwnElement(std::string_view tag) const {
    return tag == "Level" || tag == "PlayOn" || tag == "Driving" || tag == "Respawn";
}

void TractorGame::ReadOwnElements(const Element& element) {
    for (const auto& child : element.Children) {
        if (child->Tag == "Level")
            _levels.push_back(ReadLevelInfo(*child));
        else if (child->Tag == "PlayOn")
            _tuning.PlayOn = child->As<PlayOnData>();
        else if (child->Tag == "Driving")
            _tuning.Driving = child->As<TractorSettings>();
        else if (child->Tag == "Respawn")
            _tuning.Respawn = child->As<RespawnSettings>();
    }
    // `Timer` is empty by default, so this also catches a `<PlayOn>` that was never given.
    if (_levels.empty() || _tuning.PlayOn.Timer.empty())
        throw element.Error("", "needs a Level and a PlayOn");
}

void TractorGame::StartNewGame(const InputData& input) {
    const LevelInfo& info = GetLevelInfo(_levels, input);
    const TractorField* field = Instantiate<TractorField>(info.LevelPrefab, _levelHolder);
    if (!field)
        throw ContentError("'{}' is no field for the tractor", info.LevelPrefab);
    Level level = field->ReadLevel();
    // The rules have no camera of their own, so the level is lent this test before it moves into
    // the run.
    level.IsOnScreen = [this](Vec2 point) { return IsOnScreen(point); };
    _cameraRig->SetLocalPosition(OnGround(level.TractorSpawn.Position));

    // The run's constructor has already set the hearts and the time when the listeners are added.
    // The gauges therefore read both for themselves in `Watch`.
    _run.emplace(info, std::move(level), _tuning);
    _run->Score.OnValueChange.Add(this, [this](int score) { Score.Set(static_cast<float>(score)); });
    _run->State.OnValueChange.Add(this, &TractorGame::HandleState);
    _run->StateIndex.OnValueChange.Add(this, [this] { ShowNextStage(); });
    _run->OnPlaced.Add(this, &TractorGame::ShowItem);
    _run->OnCollected.Add(this, &TractorGame::ShowCollected);
    _gauges->Watch(*_run);
}

void TractorGame::OnTutorEnd() {
    _run->Start();
    SoundEngine::PlaySound("minigames_Tractor_start");
}

void TractorGame::PlayOn(int playOnIndex) {
    // The state has to be asked before the run's `PlayOn`, which sets it to `Playing`. After an
    // empty tank there is no wreck to restore.
    if (_run->State.Value() == GameState::TractorBroken)
        _train->PlayReSpawnAnim();
    _run->PlayOn(_tuning.PlayOn.GetPlayOnInfo(playOnIndex));
    SoundEngine::PlaySound("minigames_Tractor_start");
}

void TractorGame::SaveAnalyticsData() {
    UnlockManager& unlocks = *UnlockManager::instance;
    unlocks.SaveMiniGameState("TractorHP", _run->HP.Value());
    unlocks.SaveMiniGameState("TractorLenght", static_cast<int>(_run->GetTractor().Trailers().size()));
    unlocks.SaveMiniGameState("TractorWin", _run->Win());
}

void TractorGame::Update(float deltaTime) {
    // `IsDriving` reads the run, so this must come before it.
    if (!_run)
        return;
    const Vec2 wish = IsDriving() ? _stick->Direction(*_camera) : Vec2(0);
    if (IsDriving()) {
        _run->Advance(deltaTime, wish);
        _cameraRig->SetLocalPosition(OnGround(_run->GetTractor().GetPose().Position));
    }
    // `IsDriving` is asked anew, for `Advance` may just have ended the driving, and then the dust
    // has to stop.
    _train->Show(_run->GetTractor(), IsDriving());
    _train->ShowWish(wish, deltaTime);
}

bool TractorGame::IsOnScreen(Vec2 point) const {
    const Vec3 seen = _camera->WorldToViewport(OnGround(point));
    // A point behind the camera can also fall within the unit square, so its depth has to be
    // positive too.
    return seen.z > 0 && Rect{Vec2(0), Vec2(1)}.Contains(Vec2(seen));
}

Vec2 TractorGame::PixelOver(Vec2 point) const {
    return Vec2(_camera->WorldToScreen(OnGround(point) + Axis::Up * 2.0f));
}

void TractorGame::ShowItem(const Collectable& item) {
    const ItemLook& look = LookOf(item.Kind);
    Node* view = Node::Create("Item", _levelHolder);
    Instantiate(look.Prefab, view);
    view->SetLocalPosition(OnGround(item.Position));
    view->SetLocalScale(Vec3(0));
    TweenScale(view, view, 1, 0.5f).With(Ease::OutBack);
    // The id links the view to its item, which the run has already dropped from its list when
    // `OnCollected` is raised.
    _itemViews[item.Id] = view;
    _hints->PointAt(view, look.Picture, _camera);
}

void TractorGame::ShowCollected(const Collectable& item, int gain) {
    const ItemLook& look = LookOf(item.Kind);
    // `mapped` needs an entry, so an item must have come through `ShowItem` before it is
    // collected.
    _itemViews.extract(item.Id).mapped()->Destroy();
    SoundEngine::PlaySound(look.Sound);
    PlayBurst(look.Effect, OnGround(item.Position));

    const Vec2 pixel = PixelOver(item.Position);
    // The run reports a gain of 0 for a gift, and what is in it is drawn only here.
    if (item.Kind == ItemKind::Gift) {
        WinTokens(_run->Info().Gift.Draw(), pixel);
    } else if (item.Kind == ItemKind::Booster) {
        ShowBubble(LocalizationEngine::GetTerm("Fair_Tractor_PlayOn_time", gain), pixel);
    } else {
        ShowBubble("+" + std::to_string(gain), pixel);
        _train->Jump(_tuning.Driving);
    }
}

void TractorGame::ShowNextStage() {
    // The place is high enough to hide neither the tractor nor what lies in its way.
    ShowNotice("Fair_Tractor_faster", Screen::Size() * Vec2(0.5f, 0.82f));
    SoundEngine::PlaySound("minigames_Tractor_start");
}

// `Playing` needs no answer here, since `Update` goes by the state itself.
void TractorGame::HandleState(GameState state) {
    if (state == GameState::TimeExpired) {
        Offer("Fair_Tractor_out_of_fuel", LookOf(ItemKind::Booster).Picture, 0);
    } else if (state == GameState::TractorBroken) {
        ShowCrash();
        Offer("Fair_Tractor_broken", HeartPicture, SecondsToSeeTheWreck);
    } else if (state == GameState::TractorRespawning) {
        ShowCrash();
        StartRoutine(this, Respawn());
    }
}

void TractorGame::ShowCrash() {
    // The state changes within `Advance`, when the tractor has moved but the train has not been
    // shown there yet. So the train is first brought to the place of the crash, and then thrown.
    _train->Show(_run->GetTractor(), false);
    _train->Kill(_tuning.Driving);
    PlayBurst("Effects/Tractor/Crash", OnGround(_run->GetTractor().Nose()));
    ShowBubble("−1", PixelOver(_run->GetTractor().Nose()), HeartPicture);
    ShakeRotation(this, _camera->GetNode(), Vec3(0.8f), 0.4f);
    SoundEngine::PlaySound("minigames_Tractor_crash");
}

void TractorGame::Offer(std::string title, std::string picture, float delay) {
    // One lookup gives both the price and the seconds and hearts that the text promises.
    const PlayOnInfo info = _tuning.PlayOn.GetPlayOnInfo(PlayOnCount());
    const std::string gain = LocalizationEngine::GetTerm("Fair_Tractor_PlayOn_time", info.Timer) + "\n" +
                             LocalizationEngine::GetTerm("Fair_Tractor_PlayOn_hearts", info.AddHP);
    OfferPlayOn({std::move(title), std::move(picture), gain, info.HardValue}, delay);
}

// With the default settings this takes 3.1 seconds: 2 for the wreck, 0.3 to shrink, 0.3 to grow
// and 0.5 of waiting. No fuel is used meanwhile, for the run counts time only while it is
// `Playing`.
Routine TractorGame::Respawn() {
    const RespawnSettings& times = _tuning.Respawn;
    co_await Seconds(times.DekayTime);
    _train->PlayScaleAnim(0, times.FadeTime);
    co_await Seconds(times.FadeTime);

    // The tractor goes back while the train is scaled to 0, so its leap along the track is not
    // seen.
    _run->PutBack();
    _train->PlayReSpawnAnim();
    _train->PlayScaleAnim(1, times.FadeTime);
    // `Update` moves the rig only while driving, so the way back has to be covered here, before
    // `Resume`.
    TweenLocalPosition(this, _cameraRig, OnGround(_run->GetTractor().GetPose().Position), times.FadeTime);
    co_await Seconds(times.FadeTime + times.AfterRespawnDelay);
    _run->Resume();
}

}  // namespace game::tractor
