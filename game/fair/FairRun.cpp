#include "game/fair/FairRun.h"

#include "engine/draw/visuals/Veils.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "game/camera/FarmCamera.h"
#include "game/core/SoundEngine.h"
#include "game/economy/InventoryManager.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/overlays/ConnectionBlocker.h"

namespace game {
namespace {

constexpr float TuneFadeIn = 0.5f;

/// Takes the farm out of sight, where it goes on all the same.
void SetActiveMainGameCameras(bool isActive) {
    if (FarmCamera::Instance)
        FarmCamera::Instance->EngineCamera()->SetOn(isActive);
    if (Canvas* canvas = UIManager::instance->BaseCanvas) {
        canvas->SetOn(isActive);
        if (auto* blur = canvas->GetNode()->GetBelow<Backdrop>())
            blur->SetOn(isActive);
    }
}

int GemsHeld() {
    return InventoryManager::instance->Count(InventoryManager::HardCurrency());
}

}  // namespace

void FairRun::Start(InputData input) {
    _hardHandedIn = GemsHeld();
    input.Resources = {_hardHandedIn};
    FarmCamera::Lock(this);
    _game->OnLoad.Add(this, &FairRun::OnMiniGameLoaded);
    _game->OnFailed.Add(this, [this] { OnFailed.Raise(); });
    _game->OnShopRequest.Add(this, &FairRun::OnShopRequest);
    _game->StartMiniGame(input, {this, [this](const ResultData& result) { OnMiniGameComplete(result); }});
}

void FairRun::OnMiniGameLoaded() {
    SetActiveMainGameCameras(false);
    _farmMusic = SoundEngine::CurrentMusic();
    SoundEngine::PlayMusic("FairTheme", 0, TuneFadeIn);
}

void FairRun::OnShopRequest(int hardValue) {
    OnPaid.Raise(PayForPlayOns(hardValue));
    SetActiveMainGameCameras(true);
    UIHelper::ShowBank(false, false, false, false, {}, PrevWindow::Fair);
    StartRoutine(this, ResumeAfterTheBank());
}

/// The bank may fail to open, at once or after its connection check: the game goes on whenever nothing of it is left.
Routine FairRun::ResumeAfterTheBank() {
    const Ref checking = FindAnywhere<ConnectionBlocker>(Search::All);
    co_await Until([&] { return !UIManager::NeedWaitForOverlay() && !(checking && checking->IsUp()); });
    ResumeMiniGame();
}

void FairRun::ResumeMiniGame() {
    SetActiveMainGameCameras(false);
    _hardHandedIn = GemsHeld();
    _game->ResumeMiniGame(_hardHandedIn);
}

void FairRun::OnMiniGameComplete(const ResultData& result) {
    SetActiveMainGameCameras(true);
    SoundEngine::PlayMusic(_farmMusic, 0, TuneFadeIn);
    PayForPlayOns(result.Resources.HardAmount);
    OnComplete.Raise(result);
}

/// Takes only what the game has spent, and says how much: gems that came meanwhile, by mail or from a late purchase,
/// stay.
int FairRun::PayForPlayOns(int hardLeft) {
    const int spent = std::min(std::exchange(_hardHandedIn, hardLeft) - hardLeft, GemsHeld());
    if (spent < 1)
        return 0;
    InventoryManager::instance->Take(InventoryManager::HardCurrency(), spent);
    return spent;
}

}  // namespace game
