#pragma once

#include <map>
#include <span>
#include <vector>

#include "game/core/BaseManager.h"
#include "game/interface/flights/FlightPlace.h"

namespace cfg {
struct Item;
}

namespace game {

struct ItemPileState;

/// Lets what the player has gained fly to its counter, which counts up as it lands.
///
/// Flights change no holdings: put the gain into the inventory first, with `updateView` off. A start is a point of the
/// farm, or with `fromCanvas` a `Node::Position` of the interface.
class FlyAnimationsManager : public BaseManager<FlyAnimationsManager> {
public:
    /// Sets the counter to which a currency flies. The latest call counts.
    void SetPlace(const cfg::Item& currency, FlightPlace place) { _places[&currency] = std::move(place); }
    /// Sets the place for everything that has no counter of its own.
    void SetStorage(FlightPlace place) { _storage = std::move(place); }

    /// Plays the sound of flights. The caller does so once for each batch.
    static void PlaySound();

    /// Lets an icon fly for each pile, half a second apart. `OnComplete` is called when the last has landed.
    void RunDropsAnimation(std::span<const ItemPileState> items, Vec3 start, bool fromCanvas,
                           FlightOptions options = {});
    /// Lets an item fly: a currency to its counter, anything else to the storage.
    void RunAddAnyItemAnimation(const cfg::Item& item, Vec3 start, bool fromCanvas, FlightOptions options = {});
    /// Lets coins fly to their counter.
    void RunAddCoinsAnimation(Vec3 start, bool fromCanvas, FlightOptions options = {});
    /// Lets an item fly to the storage.
    void RunAddResourceItemAnimation(const cfg::Item& item, Vec3 start, bool fromCanvas, FlightOptions options = {});
    /// Lets experience fly to the card of a hero, which the caller shows.
    void RunAddHeroExpAnimation(Node* heroCard, Vec3 start, bool fromCanvas, FlightOptions options = {});

    /// Lets any picture fly to any element. With `showInventory` the storage bar waits for it, and counts as it
    /// completes.
    void RunItemFlyToTarget(Flight flight, bool showInventory = false);

    /// Chooses the `DropVariant` for an icon with this `Index` in its batch. None comes twice before the others have
    /// had their turn, and the first icons of a batch stay near the start.
    int GetNewAnimIndex(int localIndex);

    // Only tests call this at present.

    /// Lets a copy of a template fly to a `Node::Position` of the interface.
    void RunPrefabAnimation(Vec3 start, Vec3 end, std::string prefab, bool fromCanvas, FlightOptions options = {});

    // Nothing calls these at present.

    void RunAddBoostAnimation(Vec3 start, bool fromCanvas, FlightOptions options = {});
    void RunAddExperienceAnimation(Vec3 start, bool fromCanvas, FlightOptions options = {});
    void RunAddCityRatingAnimation(Vec3 start, bool fromCanvas, FlightOptions options = {});
    void RunAddLeaderboardAnimation(Vec3 start, bool fromCanvas, FlightOptions options = {});
    void RunAddNarrativeProgressAnimation(Vec3 start, bool fromCanvas, FlightOptions options = {});

private:
    void RunAddCurrencyAnimation(const cfg::Item& item, const FlightPlace& place, Flight flight);
    void PlayCoins();

    std::map<const cfg::Item*, FlightPlace> _places;
    FlightPlace _storage;
    std::vector<int> _dropAnimationsRotation;
    double _coinsHeardAt = -1;
};

}  // namespace game
