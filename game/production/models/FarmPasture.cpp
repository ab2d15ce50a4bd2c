/*
 * Runs animals that switch between two statuses, `Fed` and `WaitingForCollect`. `FeedAnimal`
 * starts an animal's timer, `FinishDue` turns it ready through `MakeReady` once that has run out,
 * and `Collect` feeds it again while its product goes into the inventory. Upgrades are saved as
 * one number for the whole pasture; each animal's level is worked out from that number and its
 * index, and decides its production time, its yield and its skin. Buying, upgrading and speeding
 * up pay first and change the state only after that.
 */
#include "game/production/models/FarmPasture.h"

#include <algorithm>
#include <ranges>

#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/SpeedupManager.h"
#include "game/production/ProductionManager.h"
#include "game/scripting/LuaExtension.h"

namespace game {
namespace {

constexpr int RefusalsToldInADrag = 2;
constexpr float SecondsInALesson = 1;

}  // namespace

void FarmPasture::Initialize(SceneObjectState& state, const cfg::SceneObject& data) {
    // Ahead of the base, which may bring the saved worker back and finish what is due.
    _animalData.emplace(*data.PastureData);
    // The first entry for this building wins. Without one, `_upgrades` stays null, and every
    // animal keeps a factor of 1, a single product and no skin. The pointer leads into the game
    // data, which has to outlive the pasture.
    for (const cfg::AnimalUpgrades& upgrades : DB::instance->GameData.GetAnimalUpgrades()) {
        if (!_upgrades && upgrades.TargetName == data.Id)
            _upgrades = &upgrades;
    }
    ProductionObjectBase::Initialize(state, data);

    // The level arithmetic divides this number and takes remainders of it, which works only from 0
    // upwards.
    PastureState().UpgradesCount = std::max(UpgradesCount(), 0);
    // Any other status that a save may hold would never end.
    for (const auto& animal : Animals()) {
        if (animal->status != AnimalStatus::Fed)
            animal->status = AnimalStatus::WaitingForCollect;
    }
}

FarmPastureState& FarmPasture::PastureState() const {
    return static_cast<FarmPastureState&>(State());
}

bool FarmPasture::Is(int animal, AnimalStatus status) const {
    return animal >= 0 && animal < AnimalCount() && Animal(animal).status == status;
}

// Digesting

void FarmPasture::FeedAnimal(int animal) {
    // The short lesson time ignores both the delay and the upgrades. Otherwise a delay of 600
    // seconds at a factor of 0.8 gives 480. No event is raised here; that is left to `Collect`.
    const float seconds = ProductionManager::instance->AnimalFastProduce
                              ? SecondsInALesson
                              : AnimalData().DropDelay * GetUpgradeEfficiency(animal);
    Animal(animal).status = AnimalStatus::Fed;
    StartTimer(Animal(animal).fedTimer, TimeUtils::CurrentUnixTime(), seconds);
}

std::vector<TimerState*> FarmPasture::Timers() const {
    std::vector<TimerState*> timers;
    for (const auto& animal : Animals()) {
        if (animal->status == AnimalStatus::Fed)
            timers.push_back(&animal->fedTimer);
    }
    return timers;
}

// The animal with the least time left is also the next one due, so the speed-up offer and the
// schedule share one search.
int64_t FarmPasture::NextDue() const {
    const int next = NextToSpeedUp();
    return next >= 0 ? Animal(next).fedTimer.EndsAt() : TimerState::Never;
}

void FarmPasture::FinishDue(int64_t now) {
    for (int animal = 0; animal < AnimalCount(); ++animal) {
        if (Is(animal, AnimalStatus::Fed) && Animal(animal).fedTimer.EndsAt() <= now)
            MakeReady(animal);
    }
}

// Leaves the timer alone, because timers count only while the status is `Fed`. The index isn't
// checked softly: a wrong one throws in `Animal`.
void FarmPasture::MakeReady(int animal) {
    Animal(animal).status = AnimalStatus::WaitingForCollect;
    OnAnimalStatusChanged.Raise(AnimalStatus::WaitingForCollect, animal);
}

int FarmPasture::NextToSpeedUp() const {
    const auto left = [this](int animal) {
        const TimerState& timer = Animal(animal).fedTimer;
        return timer.MillisLeft(timer.TargetMillis());
    };
    int next = -1;
    for (int animal = 0; animal < AnimalCount(); ++animal) {
        // `next < 0` must be tested first, as `left(-1)` would throw. The strict comparison lets
        // the lower index win a tie: with 30, 10 and 10 seconds left, the answer is 1.
        if (Is(animal, AnimalStatus::Fed) && (next < 0 || left(animal) < left(next)))
            next = animal;
    }
    return next;
}

int FarmPasture::FreeFinishedProductionSlots() const {
    // A fed animal counts as a free place, since its product is still to come.
    return static_cast<int>(Timers().size());
}

std::map<std::string, std::vector<float>> FarmPasture::GetProductionTimes() const {
    std::map<std::string, std::vector<float>> times;
    if (!HasWorker())
        return times;
    for (const TimerState* timer : Timers())
        times[AnimalData().ProductionItem->Id].push_back(timer->Remaining());
    return times;
}

// Collecting

bool FarmPasture::CanCollect(int animal) const {
    return Is(animal, AnimalStatus::WaitingForCollect);
}

std::vector<std::string> FarmPasture::FinishedProducts() const {
    // Animals that aren't fed are ready, so 5 animals with 2 fed give 3 entries. Each animal adds
    // one entry, even if an upgrade makes it yield several pieces.
    return std::vector<std::string>(AnimalCount() - FreeFinishedProductionSlots(), AnimalData().ProductionItem->Id);
}

Collected FarmPasture::CollectFromAnimal(int animal, bool byDrag) {
    SettleNow();
    if (!CanCollect(animal))
        return {ProductionResult::NothingReady};
    // The whole yield has to fit: an animal that gives 3 pieces is refused with 2 places free,
    // rather than collected in part.
    if (InventoryManager::instance->FreeSpace() < ProductsAtOnce(animal))
        return {RefuseForFullStorage(animal, byDrag)};
    ResetCollectionFailStreak();
    return Collect(animal);
}

Collected FarmPasture::TryCollectAll() {
    return CollectEach(std::views::iota(0, AnimalCount()), [this](int animal) { return CollectFromAnimal(animal); });
}

ProductionResult FarmPasture::RefuseForFullStorage(int animal, bool byDrag) {
    // Dragging over animals 0, 0, 1 and 2 with a full storage answers `StorageFull`,
    // `AlreadyTold`, `StorageFull`, `AlreadyTold`. Outside a drag each refusal is told, but it
    // still adds to the streak. A successful collection resets it.
    if (byDrag && (animal == _lastRefusedAnimal || _failStreak >= RefusalsToldInADrag))
        return ProductionResult::AlreadyTold;
    ++_failStreak;
    _lastRefusedAnimal = animal;
    return ProductionResult::StorageFull;
}

void FarmPasture::ResetCollectionFailStreak() {
    _failStreak = 0;
    _lastRefusedAnimal = -1;
}

Collected FarmPasture::TrySpeedUp(int animal) {
    SettleNow();
    if (!Is(animal, AnimalStatus::Fed))
        return {ProductionResult::NotRunning};
    if (!TryPaySpeedup(Animal(animal).fedTimer.Remaining(), AnimalId(), SpeedUpTypes::PastureProduction))
        return {ProductionResult::CannotPay};

    // Skips the test for free space on purpose of the paid delivery, and feeds the animal anew, so
    // its timer starts over with the full time.
    const Collected collected = Collect(animal);
    EventAggregator::instance->HandlePastureProductionSpeedUp();
    return collected;
}

Collected FarmPasture::Collect(int animal) {
    // Feeding comes first, so that whatever reacts to the inventory or the events below already
    // finds the animal fed and can't collect the same product twice.
    FeedAnimal(animal);
    const int count = ProductsAtOnce(animal);
    const Collected collected = PutIntoInventory(*AnimalData().ProductionItem, count);
    OnAnimalStatusChanged.Raise(AnimalStatus::Fed, animal);
    Changed();
    // The hub is told once for each piece, so a yield of 3 counts as three products.
    for (int piece = 0; piece < count; ++piece)
        EventAggregator::instance->HandlePastureCollectProduction(DataId(), AnimalData().ProductionItem);
    return collected;
}

// More animals

int FarmPasture::MaxAnimals() const {
    return Data().PastureData->MaxAnimals;
}

const cfg::ItemPile* FarmPasture::GetAnimalBuyPrice() const {
    // All animals count towards the price step: the first costs the price at index 0, and with 2
    // owned the one at index 2 applies.
    return CanBuyAnimal() ? GetSlotBuyPrice(AnimalCount()) : nullptr;
}

ProductionResult FarmPasture::TryBuyAnimal() {
    const ProductionResult result = TryPay(GetAnimalBuyPrice(), CurrencySource::BuyAnimal, AnimalId());
    if (result != ProductionResult::Done)
        return result;

    // The new animal starts ready, without a timer. A larger herd also changes how the upgrades
    // are shared out, which is harmless to levels already bought only because `GetCurrentUpgrade`
    // offers none before the pasture is full.
    PastureState().Animals.emplace_back(Make<AnimalSaveState>())->status = AnimalStatus::WaitingForCollect;
    OnAnimalAdded.Raise(AnimalCount() - 1);
    Changed();
    EventAggregator::instance->HandleAddAnimal();
    return result;
}

// Upgrades

const cfg::AnimalUpgradeLevel* FarmPasture::FindLevel(int index) const {
    // An index of -1 is a normal input here, as it stands for an animal without upgrades.
    return _upgrades && index >= 0 && index < std::ssize(_upgrades->Levels) ? &_upgrades->Levels[index] : nullptr;
}

int FarmPasture::GetAnimalUpgrade(int animal) const {
    if (AnimalCount() == 0)
        return -1;
    // With 7 upgrades and 3 animals, each has had two and one is left over: animal 0 is at index
    // 2, animals 1 and 2 are at index 1. With 2 upgrades, animal 2 is still at -1.
    const bool isAhead = animal < UpgradesCount() % AnimalCount();
    return UpgradesCount() / AnimalCount() - (isAhead ? 0 : 1);
}

int FarmPasture::GetLastUpgradedAnimal() const {
    return UpgradesCount() > 0 && AnimalCount() > 0 ? (UpgradesCount() - 1) % AnimalCount() : -1;
}

const cfg::AnimalUpgradeLevel* FarmPasture::GetLastUpgrade() const {
    return UpgradesCount() > 0 ? FindLevel(GetAnimalUpgrade(GetLastUpgradedAnimal())) : nullptr;
}

const cfg::AnimalUpgradeLevel* FarmPasture::GetCurrentUpgrade() const {
    // Full rounds give the level on sale: 7 upgrades among 3 animals lead to index 2. With three
    // levels, the ninth upgrade is the last, as index 3 doesn't exist. The script condition is
    // evaluated only if a level is left and the pasture is full.
    const cfg::AnimalUpgradeLevel* level = AnimalCount() > 0 ? FindLevel(UpgradesCount() / AnimalCount()) : nullptr;
    const auto& condition = DB::instance->GameData.SceneObjectSettings().PastureUpgradeCondition;
    return level && !CanBuyAnimal() && LuaExtension::IsTrue(condition) ? level : nullptr;
}

const cfg::ItemPile* FarmPasture::GetCurrentUpgradePrice() const {
    const cfg::AnimalUpgradeLevel* level = GetCurrentUpgrade();
    if (!level || level->Prices.empty())
        return nullptr;
    // Prices go by the place within the round, and the last one repeats if the list is shorter
    // than the herd. The remainder can't divide by zero, since an offered level implies at least
    // one animal.
    return &level->Prices[std::min<size_t>(UpgradesCount() % AnimalCount(), level->Prices.size() - 1)];
}

ProductionResult FarmPasture::TryUpgradeAnimal() {
    SettleNow();
    const cfg::AnimalUpgradeLevel* level = GetCurrentUpgrade();
    if (!level)
        return ProductionResult::SoldOut;
    const ProductionResult result =
        TryPay(GetCurrentUpgradePrice(), CurrencySource::UpgradeAnimal, AnimalData().AnimalName + "_" + level->Id);
    if (result != ProductionResult::Done)
        return result;

    // The number has to rise before the lines below, which read the animal and its new level from
    // it; the adjustment of -1 then means the level before.
    ++PastureState().UpgradesCount;
    const int animal = GetLastUpgradedAnimal();
    TimerState& timer = Animal(animal).fedTimer;
    const float pace = GetUpgradeEfficiency(animal) / GetUpgradeEfficiency(animal, -1);
    // Only the time still to go is rescaled. Going from factor 1 to 0.8 with 100 seconds elapsed
    // and 500 left sets the target to 100 + 0.8 * 500 = 500, which leaves 400.
    timer.SetTargetWithoutResetPause(timer.ElapsedSeconds() + pace * timer.Remaining(), true);
    OnAnimalUpgrade.Raise();
    Changed();
    EventAggregator::instance->HandleAnimalUpgrade(this, &AnimalData());
    return result;
}

float FarmPasture::GetUpgradeEfficiency(int animal, int levelAdjust) const {
    const int highest = _upgrades ? static_cast<int>(_upgrades->Levels.size()) - 1 : -1;
    // A save may count more upgrades than the content has levels, so the index is capped at the
    // highest. Only that level's own factor applies; a level without one gives 1.
    const cfg::AnimalUpgradeLevel* level = FindLevel(std::min(GetAnimalUpgrade(animal) + levelAdjust, highest));
    return level && level->ProductionSpeed ? level->ProductionSpeed->Efficiency.value_or(1) : 1;
}

// Walks up from the first level and keeps the latest bonus found, so a level without one inherits
// from below: with skins at indexes 0 and 2, an animal at index 1 wears the first.
template <class Bonus>
const Bonus* FarmPasture::FindBonus(int animal, auto member) const {
    const Bonus* last = nullptr;
    for (int index = 0; index <= GetAnimalUpgrade(animal) && FindLevel(index); ++index) {
        if (const Bonus* bonus = FindLevel(index)->*member)
            last = bonus;
    }
    return last;
}

int FarmPasture::ProductsAtOnce(int animal) const {
    const cfg::AnimalMultipleDrop* bonus =
        FindBonus<cfg::AnimalMultipleDrop>(animal, &cfg::AnimalUpgradeLevel::MultipleDrop);
    // A missing, zero or negative multiplier still yields one piece.
    return bonus ? std::max(bonus->Multiplier.value_or(1), 1) : 1;
}

const cfg::AnimalSkinChange* FarmPasture::GetSkinByAnimal(int animal) const {
    return FindBonus<cfg::AnimalSkinChange>(animal, &cfg::AnimalUpgradeLevel::Skin);
}

std::string FarmPasture::GetSkinNameByAnimal(int animal) const {
    const cfg::AnimalSkinChange* skin = GetSkinByAnimal(animal);
    return skin ? skin->Skin : "";
}

}  // namespace game
