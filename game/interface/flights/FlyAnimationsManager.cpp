/*
 * Sends what the player gains flying to the place that counts it. `RunDropsAnimation` splits a
 * batch into single flights, and `RunAddAnyItemAnimation` chooses the way for each: an item with
 * an entry in `_places` flies to that counter as a currency, any other to the storage as goods.
 * Both ways meet in `RunItemFlyToTarget`, which hands the flight to `Fly`. `Expect` is called as a
 * flight is arranged and its answer when that flight arrives, so the two must stay paired.
 */
#include "game/interface/flights/FlyAnimationsManager.h"

#include <numeric>

#include "engine/ui/RectFrame.h"
#include "engine/ui/paint/Image.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Items.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/player/ItemPileState.h"

namespace game {
namespace {

using TrailType = FlyItemIcon::TrailType;

Flight FlightFrom(Vec3 start, bool fromCanvas, FlightOptions options, TrailType trail) {
    return {.From = start, .FromCanvas = fromCanvas, .Options = std::move(options), .Trail = trail};
}

Flight ProductFlight(const cfg::Item& item, Node* target, Vec3 start, bool fromCanvas, FlightOptions options) {
    Flight flight = FlightFrom(start, fromCanvas, std::move(options), TrailType::Resource);
    flight.Picture = GetIconPath(item);
    flight.To = target;
    flight.HasGlitters = item.HasGlitter;
    flight.IsProduct = true;
    // Goods that drop to the ground keep the size of their template, whatever the caller asked
    // for.
    if (flight.Options.Type == FlyTypes::GroundDrop)
        flight.Options.Size.reset();
    return flight;
}

}  // namespace

void FlyAnimationsManager::PlaySound() {
    SoundEngine::PlaySound("resource_flying");
}

void FlyAnimationsManager::RunDropsAnimation(std::span<const ItemPileState> items, Vec3 start, bool fromCanvas,
                                             FlightOptions options) {
    constexpr float SecondsApart = 0.5f;
    std::vector<const cfg::Item*> flying;
    for (const ItemPileState& pile : items) {
        const cfg::Item* item = DB::instance->GameData.FindItem(pile.ItemName);
        // Sorted out beforehand, so that first, last and the spacing count only what really flies.
        if (item && pile.Type == ItemPileType::Items)
            flying.push_back(item);
    }
    // The caller still hears of completion, after the same delay, when nothing is left to fly.
    if (flying.empty())
        DelayedCall(this, options.Delay, options.OnComplete);
    for (size_t index = 0; index < flying.size(); ++index) {
        const bool isLast = index + 1 == flying.size();
        // Three items with a delay of 0.2 start at 0.2, 0.7 and 1.2 seconds, with the indexes 0, 1
        // and -1. A lone item gets index 0, and being also the last it carries `OnComplete`. The
        // caller's `Size` and `Order` are not passed on: experience flies in front with order 0,
        // the others with -1.
        RunAddAnyItemAnimation(*flying[index], start, fromCanvas,
                               {.Delay = options.Delay + SecondsApart * static_cast<float>(index),
                                .Type = options.Type,
                                .Shine = options.Shine,
                                .Index = index == 0 ? 0
                                         : isLast   ? -1
                                                    : 1,
                                .Order = flying[index] == DB::CurrencySettings().ExperienceItem ? 0 : -1,
                                .OnComplete = isLast ? options.OnComplete : Callback<>()});
    }
}

void FlyAnimationsManager::RunAddAnyItemAnimation(const cfg::Item& item, Vec3 start, bool fromCanvas,
                                                  FlightOptions options) {
    // Found by the item's address, so it has to be the item from the configuration and not a copy.
    const auto place = _places.find(&item);
    if (place == _places.end())
        return RunAddResourceItemAnimation(item, start, fromCanvas, std::move(options));
    RunAddCurrencyAnimation(item, place->second,
                            FlightFrom(start, fromCanvas, std::move(options), place->second.Trail));
}

void FlyAnimationsManager::RunAddCurrencyAnimation(const cfg::Item& item, const FlightPlace& place, Flight flight) {
    Callback<> land;
    // Without an icon the flight has no target and nothing is shown, but `arrive` is still called
    // after the delay.
    if (place.Icon) {
        // Called before the flight's delay has run, so the place knows of the gain from the moment
        // it is arranged.
        land = place.Expect();
        flight.Picture = place.Icon->Get<Image>()->Picture();
        flight.To = place.Icon;
        flight.DoBump = place.DoBump;
        // Replaces any size the caller chose, so that the icon matches the counter's when it gets
        // there.
        flight.Options.Size = RectFrame::Of(place.Icon).Height();
    }
    // Takes `OnComplete` out of the options, so that it is called on arrival and not a second time
    // at the flight's later completion.
    const auto arrive = [this, isCoin = &item == DB::CurrencySettings().SoftCurrencyItem, land,
                         onComplete = std::exchange(flight.Options.OnComplete, {})] {
        if (isCoin)
            PlayCoins();
        // The place learns of the landing first, then the listeners of the event, and the caller
        // last.
        land();
        EventAggregator::instance->HandleCurrencyDropAnimationComplete();
        onComplete();
    };
    flight.OnReachOffset = {this, arrive};
    // Calls `arrive` slightly early: for a landing at 1.05 seconds, at 1.0.
    flight.OffsetToDispatch = 0.05f;
    RunItemFlyToTarget(std::move(flight));
}

/// Lets coins be heard as they land: those that land together as one handful.
void FlyAnimationsManager::PlayCoins() {
    constexpr double HandfulSeconds = 0.3;
    // A coin that isn't heard doesn't extend the handful. Of coins landing at 0, 0.2 and 0.35
    // seconds, the first and the third are heard.
    if (Clock::Time() - _coinsHeardAt < HandfulSeconds)
        return;
    _coinsHeardAt = Clock::Time();
    SoundEngine::PlaySound("coins");
}

// This and the next five only name the item. Each goes through the general way, so an item whose
// counter has no entry in `_places` flies to the storage instead.
void FlyAnimationsManager::RunAddCoinsAnimation(Vec3 start, bool fromCanvas, FlightOptions options) {
    RunAddAnyItemAnimation(*DB::CurrencySettings().SoftCurrencyItem, start, fromCanvas, std::move(options));
}

void FlyAnimationsManager::RunAddBoostAnimation(Vec3 start, bool fromCanvas, FlightOptions options) {
    RunAddAnyItemAnimation(*DB::CurrencySettings().HardCurrencyItem, start, fromCanvas, std::move(options));
}

void FlyAnimationsManager::RunAddExperienceAnimation(Vec3 start, bool fromCanvas, FlightOptions options) {
    RunAddAnyItemAnimation(*DB::CurrencySettings().ExperienceItem, start, fromCanvas, std::move(options));
}

void FlyAnimationsManager::RunAddCityRatingAnimation(Vec3 start, bool fromCanvas, FlightOptions options) {
    RunAddAnyItemAnimation(*DB::CurrencySettings().CityRatingItem, start, fromCanvas, std::move(options));
}

void FlyAnimationsManager::RunAddLeaderboardAnimation(Vec3 start, bool fromCanvas, FlightOptions options) {
    RunAddAnyItemAnimation(*DB::CurrencySettings().LeaderboardScore, start, fromCanvas, std::move(options));
}

void FlyAnimationsManager::RunAddNarrativeProgressAnimation(Vec3 start, bool fromCanvas, FlightOptions options) {
    RunAddAnyItemAnimation(*DB::CurrencySettings().NarrativeCurrency, start, fromCanvas, std::move(options));
}

void FlyAnimationsManager::RunAddResourceItemAnimation(const cfg::Item& item, Vec3 start, bool fromCanvas,
                                                       FlightOptions options) {
    // If the storage has no icon, no picture flies, and the caller's callbacks come right after
    // the delay.
    RunItemFlyToTarget(ProductFlight(item, _storage.Icon, start, fromCanvas, std::move(options)), true);
}

void FlyAnimationsManager::RunAddHeroExpAnimation(Node* heroCard, Vec3 start, bool fromCanvas, FlightOptions options) {
    const cfg::Item& experience = *DB::HeroesSettings().HeroExperience;
    // The icon flies to the hero's card, yet the storage is still told to expect something and
    // hears when it lands.
    RunItemFlyToTarget(ProductFlight(experience, heroCard, start, fromCanvas, std::move(options)), true);
}

void FlyAnimationsManager::RunItemFlyToTarget(Flight flight, bool showInventory) {
    if (_storage.Icon && showInventory) {
        // Wraps the caller's callback: the storage's answer is called first, then the caller's.
        // `Expect` itself runs here, while the capture is built, and so before the flight begins.
        flight.Options.OnComplete = {this, [land = _storage.Expect(), then = flight.Options.OnComplete] {
                                         land();
                                         then();
                                     }};
    }
    Fly(this, std::move(flight));
}

void FlyAnimationsManager::RunPrefabAnimation(Vec3 start, Vec3 end, std::string prefab, bool fromCanvas,
                                              FlightOptions options) {
    FlyTemplate(this, std::move(prefab), start, fromCanvas, end, std::move(options));
}

// Deals out the ways to hop in turn, so that neighbours in a batch seldom land on the same spot.
// `localIndex` is an icon's place in its batch, as in `FlightOptions::Index`, and limits which
// variants it may get.
int FlyAnimationsManager::GetNewAnimIndex(int localIndex) {
    // Other indexes get variant 0 and leave the rotation untouched.
    if (std::abs(localIndex) > 1)
        return 0;
    // The first icon may get variants 0 to 2, one in between 0 to 3, and the last 0 to 5.
    const int highest = localIndex < 0 ? Flight::DropVariants - 1 : 2 + localIndex;
    // In rising order, so if the first is not allowed, none is.
    std::vector<int>& unused = _dropAnimationsRotation;
    // With 4 and 5 left, an index of 1 allows at most 3, so the list starts afresh and gives 0. An
    // index of -1 would take the 4.
    if (unused.empty() || unused.front() > highest) {
        unused.resize(Flight::DropVariants);
        std::iota(unused.begin(), unused.end(), 0);
    }
    const int variant = unused.front();
    unused.erase(unused.begin());
    return variant;
}

}  // namespace game
