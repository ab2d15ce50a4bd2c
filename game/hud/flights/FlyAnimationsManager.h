#pragma once

#include <span>
#include <vector>

#include "game/core/BaseManager.h"
#include "game/hud/flights/Flight.h"

namespace cfg {
struct Item;
}

namespace game {

class CountPanel;
struct ItemPileState;

/// Lets what the player has gained fly to its counter, which counts up as it lands.
///
/// Flights change no holdings: put the gain into the inventory first, with `updateView` off. A start is a point of the
/// farm, or with `fromCanvas` a `Node::Position` of the interface.
class FlyAnimationsManager : public BaseManager<FlyAnimationsManager> {
public:
    /// For the caller to play, once a batch.
    static void PlaySound();

    /// One icon for each pile of items, half a second apart. The completion comes when the last has landed.
    void RunDropsAnimation(std::span<const ItemPileState> items, Vec3 start, bool fromCanvas,
                           FlightOptions options = {});
    /// A currency to its counter, anything else to the storage.
    void RunAddAnyItemAnimation(const cfg::Item& item, Vec3 start, bool fromCanvas, FlightOptions options = {});

    void RunAddCoinsAnimation(Vec3 start, bool fromCanvas, FlightOptions options = {});
    void RunAddBoostAnimation(Vec3 start, bool fromCanvas, FlightOptions options = {});
    /// Also begins to show a level-up that is due.
    void RunAddExperienceAnimation(Vec3 start, bool fromCanvas, FlightOptions options = {});
    void RunAddCityRatingAnimation(Vec3 start, bool fromCanvas, FlightOptions options = {});
    void RunAddLeaderboardAnimation(Vec3 start, bool fromCanvas, FlightOptions options = {});
    void RunAddNarrativeProgressAnimation(Vec3 start, bool fromCanvas, FlightOptions options = {});
    void RunAddResourceItemAnimation(const cfg::Item& item, Vec3 start, bool fromCanvas, FlightOptions options = {});
    /// To the hero's card, which the caller shows.
    void RunAddHeroExpAnimation(Node* heroCard, Vec3 start, bool fromCanvas, FlightOptions options = {});

    /// Any picture to any element. With `showInventory` the storage bar waits for it, and counts as it completes.
    void RunItemFlyToTarget(Flight flight, bool showInventory = false);
    /// A copy of a template to a `Node::Position` of the interface.
    void RunPrefabAnimation(Vec3 start, Vec3 end, std::string prefab, bool fromCanvas, FlightOptions options = {});

    /// The `DropVariant` for an icon with this `Index` in its batch. None comes twice before the others have had their
    /// turn, and the first icons of a batch stay near the start.
    int GetNewAnimIndex(int localIndex);

private:
    void RunAddCurrencyAnimation(const cfg::Item& item, CountPanel* panel, Flight flight, Callback<> onArrival = {});

    void PlayCoins();

    std::vector<int> _dropAnimationsRotation;
    double _coinsHeardAt = -1;
};

}  // namespace game
