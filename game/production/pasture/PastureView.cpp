/*
 * Connects a pasture's model with the animals, window and worker that the player sees. Initialize
 * subscribes to the model and to the shared hub, whose events reach other pastures' views too, so
 * the click handlers first check that the animal or pasture is their own. Taps, sweeps and
 * speed-ups all end in ShowCollected, which shows a refusal or lets the product fly. The worker's
 * round visits animals that already count as fed; it is driven by its own callback, with the
 * half-second tick to start it and to revive it.
 */
#include "game/production/pasture/PastureView.h"

#include "engine/core/Strings.h"
#include "engine/input/Pick.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/economy/SpeedupManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/edit/EditSession.h"
#include "game/farm/scene/SceneObjectFactory.h"
#include "game/interface/UIManager.h"
#include "game/interface/finding/FindManager.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/IWorkerView.h"
#include "game/production/ProductionOffers.h"
#include "game/production/models/FarmPasture.h"
#include "game/production/pasture/FarmAnimalView.h"
#include "game/production/pasture/UIOrbAnimal.h"
#include "game/production/pasture/UIWindowPasture.h"
#include "game/production/pasture/UIWindowPastureUpgrade.h"
#include "game/production/units/UIOrbWorkerPanel.h"
#include "game/production/views/CollectedFlights.h"
#include "game/production/views/UIOrbGroupProduction.h"

namespace game {

COMPONENT(PastureView)
SCENE_OBJECT(Pasture, FarmPasture, PastureView)

void PastureView::Initialize(SceneObjectBase& sceneObject, bool initialCreation) {
    ProductionView::Initialize(sceneObject, initialCreation);
    Node* geo = FindRecursive("Geo");
    _animalPoints = Node::Create("AnimalPoints", geo);
    _feeder = Node::Create("FeederTransform", geo);
    _feeder->SetLocalPosition(ToVector3(*sceneObject.Data().PastureData->FeederPosition));

    FarmPasture& pasture = Pasture();
    for (int index = 0; index < pasture.AnimalCount(); ++index)
        SpawnAnimal(index);
    pasture.OnAnimalAdded.Add(this, &PastureView::HandleAnimalAdded);
    pasture.OnAnimalUpgrade.Add(this, &PastureView::HandleAnimalUpgrade);
    pasture.OnPastureWorkerChanged.Add(this, &PastureView::HandleWorkerChanged);
    pasture.OnAnimalStatusChanged.Add(this, [this](AnimalStatus, int index) {
        // An animal without a place has no view, yet the model still reports on it.
        if (FarmAnimalView* animal = ViewOfAnimal(index))
            animal->UpdateStatus();
    });

    EventAggregator& hub = *EventAggregator::instance;
    hub.OnHalfSecondTick.Add(this, &PastureView::LookAfterWorker);
    hub.OnAnimalClick.Add(this, &PastureView::HandleAnimalClick);
    hub.OnAnimalSpeedUpClick.Add(this, &PastureView::HandleAnimalSpeedUpClick);
    hub.OnAnimalBuyClick.Add(this, &PastureView::HandleAnimalBuyClick);
}

void PastureView::PostInitialize() {
    ProductionView::PostInitialize();
    // A pasture that appears while a pasture window is already open has to catch up with that
    // state. The window isn't its own, hence false.
    if (Window())
        HandleWindowOpen(false);
}

FarmPasture& PastureView::Pasture() const {
    // The cast throws if the model is of another kind, so this view works only with a FarmPasture.
    return dynamic_cast<FarmPasture&>(Model());
}

bool PastureView::CanBySlot() const {
    return Pasture().CanBuyAnimal() && Pasture().GetAnimalBuyPrice();
}

// The animals

FarmAnimalView* PastureView::SpawnAnimal(int index) {
    const std::vector<cfg::Vector>& places = Model().Data().PastureData->WaitPoints;
    const AnimalDataContainer& data = Pasture().AnimalData();
    // With three places, index 3 gets no view.
    auto* animal =
        index < std::ssize(places) ? Instantiate<FarmAnimalView>(data.GetPrefab(index), _animalPoints) : nullptr;
    if (!animal)
        return nullptr;
    animal->GetNode()->SetName(fmt::format("{} {}", data.Id, index + 1));
    animal->GetNode()->SetLocalPosition(ToVector3(places[index]));
    const std::string skin = Pasture().GetSkinNameByAnimal(index);
    animal->Initialize(Pasture(), index, skin.empty() ? data.DefaultSkin() : skin);
    // An animal bought while the window is open must take taps at once.
    animal->HandleWindowOpenChange(_windowOpened);
    // The view's position in the list serves as the animal's index, so animals have to be spawned
    // in ascending order.
    return _animals.emplace_back(animal);
}

FarmAnimalView* PastureView::ViewOfAnimal(int index) const {
    return index >= 0 && index < std::ssize(_animals) ? _animals[index].Get() : nullptr;
}

bool PastureView::IsOwn(const FarmAnimalView* animal) const {
    // Animals of two pastures can have the same index, so the view itself is compared.
    return animal && animal == ViewOfAnimal(animal->Index());
}

FarmAnimalView* PastureView::GetAnimalToCollect() const {
    const auto found = std::ranges::find_if(_animals, [](FarmAnimalView* animal) { return animal->CanCollect(); });
    return found != _animals.end() ? found->Get() : nullptr;
}

void PastureView::HandleAnimalAdded(int index) {
    if (FarmAnimalView* animal = SpawnAnimal(index))
        animal->ShowSpawnAnim();
    if (UIOrbWorkerPanel* panel = WorkerPanelOrb())
        panel->UpdateUpgradeButtons(true);
}

void PastureView::HandleAnimalUpgrade() {
    // The event carries no details, so the model is asked which animal was upgraded last and how.
    // A level without a skin leaves the look as it is, but the panel is refreshed all the same.
    const cfg::AnimalUpgradeLevel* level = Pasture().GetLastUpgrade();
    if (FarmAnimalView* animal = ViewOfAnimal(Pasture().GetLastUpgradedAnimal()); animal && level && level->Skin)
        animal->ApplyUpgrade(level->Skin->Skin);
    if (UIOrbWorkerPanel* panel = WorkerPanelOrb())
        panel->UpdateUpgradeButtons(false);
}

// The window

UIWindowPasture* PastureView::Window() const {
    return UIManager::instance->GetTop<UIWindowPasture>();
}

void PastureView::EnterUi() {
    if (FarmCamera::IsMovedByHand())
        return;
    UIWindowPasture* window = Window();
    // A pasture window that is already open is kept and just gets this pasture as its content, so
    // the player can go from one to the next.
    if (!window) {
        UIManager::instance->DeactivateTop();
        window = UIManager::instance->EnqueueWindow<UIWindowPasture>();
    }
    if (window)
        window->SetContent(*this);
    SoundEngine::PlaySound("pasture_open_" + ToLower(Pasture().AnimalId()));
    FindManager::instance->HidePointer(PointerType::WorldOrb);
}

void PastureView::ExitUi() {
    if (UIWindowPasture* window = Window())
        window->Close();
}

void PastureView::HandleWindowOpen(bool fromThisView) {
    SetWindowOpened(true);
    // The animals of this pasture react to any pasture's window, but the highlight and the
    // worker's orb belong only to the one it was opened for.
    if (!fromThisView)
        return;
    SceneManager::instance->Edit().HighlightBuilding(*this);
    UpdateWorkerOrb(true);
}

void PastureView::HandleWindowClose(bool fromThisView) {
    SetWindowOpened(false);
    if (!fromThisView)
        return;
    SceneManager::instance->Edit().StopHighlightBuilding();
    UpdateWorkerOrb(false);
}

void PastureView::SetWindowOpened(bool isOpened) {
    // Stored as well as passed on, because SpawnAnimal and HandleWorkerChanged need it later.
    _windowOpened = isOpened;
    Pasture().ResetCollectionFailStreak();
    for (FarmAnimalView* animal : _animals)
        animal->HandleWindowOpenChange(isOpened);
    UpdateInteractOrb(isOpened);
    if (OrbGroup)
        OrbGroup->SetVisibility(!isOpened);
}

void PastureView::HandleAnimalBuyClick(FarmPasture* pasture) {
    if (!HasModel() || pasture != &Model())
        return;
    // A free place for an animal comes first. The upgrade is offered only when no animal can be
    // bought and there is a price for it; otherwise nothing happens.
    if (pasture->CanBuyAnimal())
        OfferAnimal(*pasture, Window());
    else if (pasture->GetCurrentUpgradePrice())
        UIManager::instance->ActivatePopup<UIWindowPastureUpgrade>(Window())->SetContent(*pasture);
}

// Collecting

void PastureView::HandleAnimalClick(FarmAnimalView* animal) {
    if (!IsOwn(animal) || !MayClick(*animal->GetNode()))
        return;
    // Open timers close before anything else, so a tap leaves at most the timer of the tapped
    // animal open. The animal hops whether or not there was something to collect.
    HideAnimalTimers();
    if (!TryCollectFromAnimal(*animal, false))
        TryShowTimerOrb(animal);
    animal->HandleAnimalTapped();
}

bool PastureView::TryCollectFromAnimal(FarmAnimalView& animal, bool byDrag) {
    // If the product isn't ready, the model isn't asked at all, so no refusal is shown.
    return animal.CanCollect() && ShowCollected(animal, Pasture().CollectFromAnimal(animal.Index(), byDrag));
}

bool PastureView::ShowCollected(FarmAnimalView& animal, const Collected& collected) {
    if (ShowRefusal(collected.Result))
        return false;
    FlyToStorage(collected, animal.GetNode()->Position(), false);
    animal.PlayFed();
    return true;
}

void PastureView::UpdateCollectColliders(bool fromDrag) {
    // At a zoom factor of 2.5 the radius grows 2.5 times; at 0.6 it stays as it was. The scale
    // applies to the original radius, so repeated calls don't add up, and a call with false
    // restores it.
    const float scale = fromDrag ? std::max(FarmCamera::Instance->ZoomFactor(), 1.0f) : 1;
    for (FarmAnimalView* animal : _animals)
        animal->ScaleCollider(scale);
}

void PastureView::HandleAnimalSpeedUpClick(FarmAnimalView* animal) {
    if (!IsOwn(animal))
        return;
    const auto speedUp = [this, animal] {
        // After a successful speed-up the timer of the next candidate opens, so the player can go
        // on. An index without a view gives null, which TryShowTimerOrb accepts.
        if (ShowCollected(*animal, Pasture().TrySpeedUp(animal->Index())))
            TryShowTimerOrb(ViewOfAnimal(Pasture().NextToSpeedUp()));
    };
    SpeedupManager::instance->ShowSpeedupConfirm(
        [animal] { return animal->State().fedTimer.Remaining(); }, {animal, speedUp}, true, "", true,
        [this](int price) { return Pasture().ProcessSpeedupPrice(price); }, Window());
}

void PastureView::TryShowTimerOrb(FarmAnimalView* animal) {
    // Only a fed animal has time left to show, and only one that takes taps may show it.
    if (!animal || animal->State().status != AnimalStatus::Fed || !animal->Interactable)
        return;
    HideAnimalTimers();
    animal->MainOrb()->SetTimerUIGroupVisible(true, true);
}

bool PastureView::ShowsTimer() const {
    return std::ranges::any_of(_animals, [](const FarmAnimalView* animal) {
        return animal->MainOrb() && animal->MainOrb()->TimerGroup()->IsActiveInTree();
    });
}

void PastureView::HideAnimalTimers() {
    for (const FarmAnimalView* animal : _animals) {
        if (UIOrbAnimal* orb = animal->MainOrb())
            orb->SetTimerUIGroupVisible(false, false);
    }
}

// The worker's round

void PastureView::SendWorkers() {
    ProductionView::SendWorkers();
    // Forgets the errand under way, so that the next tick can begin a new one instead of waiting
    // for a report.
    _feeding.Reset();
}

void PastureView::HandleWorkerChanged() {
    UpdateInteractOrb(_windowOpened);
    _feeding.Reset();
    // The loops depend on the worker: without one the animals sleep, unless their product is
    // ready.
    for (FarmAnimalView* animal : _animals)
        animal->UpdateStatus();
}

void PastureView::LookAfterWorker(float deltaTime) {
    FarmWorker* worker = GetWorker();
    if (!worker || CurrentState() == EditObjectState::Flying)
        return;
    _idleTime += deltaTime;
    // An errand gets 15 seconds, counted from its start. After that the round moves on as if the
    // worker had reported.
    if (_feeding && _idleTime < LongestFeeding)
        return;
    // An overdue errand goes through here even when there is no work left, because FakeFedAnimal
    // is also what ends the round.
    if (_feeding || Pasture().HasWork()) {
        FakeFedAnimal();
    } else if (_idleTime >= TimeToIdle) {
        _idleTime = 0;
        worker->Work();
    }
}

FarmAnimalView* PastureView::NextToFeed() {
    // Looks once around the circle, starting after the animal served last. With four animals and
    // _lastFed at 1 the order is 2, 3, 0, 1, so a single fed animal is served again and again.
    // With no animals the loop doesn't run, and nothing is divided by zero.
    for (size_t step = 1; step <= _animals.size(); ++step) {
        const size_t index = (_lastFed + step) % _animals.size();
        if (_animals[index]->State().status == AnimalStatus::Fed)
            return _animals[_lastFed = index];
    }
    return nullptr;
}

void PastureView::FakeFedAnimal() {
    FarmWorker* worker = GetWorker();
    FarmAnimalView* animal = NextToFeed();
    _idleTime = 0;
    if (!animal) {
        // The worker is sent back only if a round was under way. Otherwise each tick that finds
        // work but no fed animal would give the order again.
        if (std::exchange(_feeding, nullptr))
            worker->MoveToTargetAndWork();
        return;
    }
    // Each errand gets a fresh object, which is handed over with the callback below. It replaces
    // the one before, so an overdue errand and its successor don't share an owner.
    _feeding = Make<Object>();
    const auto fed = [self = Ref(this), worker, animal] {
        // The view may be gone by the time the worker arrives.
        if (!self)
            return;
        worker->View().TogglePerk(false);
        // The product may have become ready while the worker was walking; then no food is thrown,
        // but the round goes on.
        if (animal->State().status == AnimalStatus::Fed)
            animal->PlayFed();
        self->FakeFedAnimal();
    };
    worker->View().TogglePerk(Pasture().WorkerHasPerk());
    // An animal without a feeding spot of its own is approached at its node.
    worker->FeedAnimal(animal->FeedTarget ? animal->FeedTarget.Get() : animal->GetNode(), _feeder,
                       {_feeding.Get(), fed}, Pasture().WorkerHasPerk());
}

}  // namespace game
