#pragma once

#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "game/economy/items/ResourceType.h"
#include "game/interface/overlays/PrevWindow.h"
#include "game/player/ItemPileState.h"

namespace game {

class UIWindowBase;

struct MissingOffer {
    ResourceType Type = ResourceType::Materials;
    PrevWindow From = PrevWindow::MainScreen;
    /// The window over which the popup opens, and which hides meanwhile.
    UIWindowBase* Parent = nullptr;
    /// Called when the purchase popup closes, if the whole price can be paid by then.
    Callback<> Retry;
    /// Leaves `Retry` out if the things have come another way, as in a letter: the player then goes on himself.
    bool RetryOnlyIfBought = false;
    /// If set, called with an item's id when the player asks where to find it. Otherwise the finder shows the way.
    Callback<const std::string&> Find;
    /// Lets "Not enough resources" rise from the pointer.
    bool WithBubble = true;
};

/// What every feature does when a price is too high. Missing goods are offered for gems; missing coins or gems lead to
/// the bank; what nobody sells is only told. It takes nothing of the price, and does nothing if that can be paid.
///
///     if (!InventoryManager::instance->Take(recipe.Content))
///         return OfferMissing(recipe.Content, {.Parent = this, .Retry = {this, [this] { Start(); }}});
void OfferMissing(const std::vector<ItemPileState>& price, MissingOffer offer = {});
void OfferMissing(const std::vector<cfg::ItemPile>& price, MissingOffer offer = {});

/// Opens the bank at its gems, and tells the player that there are too few. Without a bank it does nothing.
void OfferGems(PrevWindow from);

}  // namespace game
