#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Math.h"
#include "game/Game.h"
#include "game/core/texts/Localization.h"
#include "game/interface/display/BubbleInfo.h"
#include "game/interface/overlays/PrevWindow.h"
#include "game/scripting/RequirementStringBuilder.h"

namespace cfg {
struct Item;
}  // namespace cfg

namespace engine {
class Node;
class RectFrame;
}  // namespace engine

namespace game::UIHelper {

// Bubbles that say why something cannot be done. Those of the functions with "UI" rise from the pointer or from a
// pixel, those with "World" from a point of the farm. Before there is an interface, nothing shows.

void ShowBubbleInfoUi(Vec2 pixel, std::string_view term, std::vector<std::string> parameters = {},
                      BubbleTextAlign align = BubbleTextAlign::Center);
void ShowBubbleInfoWorld(Vec3 position, std::string_view term, std::vector<std::string> parameters = {});
/// Shows a refusal of which many may come at once: nothing is shown within 1.5 s of the last one.
void ShowBubbleInfoWorldWithInterval(Vec3 position, std::string_view term, float fontSize);
/// Shows any text, with the sound of a refusal.
void Refuse(std::string_view term);
void ShowNotEnoughResourcesUI();
inline void ShowNotEnoughResourcesWorld() {
    ShowNotEnoughResourcesUI();
}
/// Says that the storage is full, and tells the hub.
void ShowNotEnoughStorageUI();
void ShowNotEnoughStorageUI(Vec2 pixel);
void ShowNotEnoughHeroesUI();
void ShowNoWorkerUI();
void ShowQueueIsFullUI();
void ShowNotEnoughIngredientsUI();
void ShowInventoryAtMaxLevelUI();
void ShowRequiredLevelUI(int level);
void ShowRequiredLevelUI(const RequirementStringBuilder::BuildStringResult& locale);
void ShowLowLevelUI(Vec2 pixel, std::string_view term, int level);
/// Says why a worker cannot be chosen. Does nothing for null.
void ShowWorkerLockedReason(const Localization* reason);
void ShowNewHero(Vec3 position, std::string_view nameLocale);

/// The reason why a busy worker cannot be taken while others are free.
Localization FreeWorkersLock();

/// Lets an item and its amount rise over a thing of the farm.
void ShowResourceDrop(const cfg::Item& item, int quantity, const Node* target);

/// Opens the bank, and returns false if there is none to open. `onPurchaseDone` is called when the bank closes, whether
/// or not anything was bought, and also when the player gives up on a server that cannot be reached.
bool ShowBank(bool isSoftCurrency, bool openManually, bool showReward, bool closeOnPurchase, Callback<> onPurchaseDone,
              PrevWindow prevWindow);

// Places. `UIWorldAttachable::WorldToScreenPosition` leads from the farm to the canvas.

/// The `Node::Position` of a rectangle's middle.
Vec3 GetGlobalPosition(const RectFrame& target);

// Nothing calls these at present.

void ShowLowLevelWorld(Vec3 position, std::string_view term, int level);
/// The place of a rectangle's bottom left corner in the space of another.
Vec3 GetLocalRelativePosition(const RectFrame& target, const RectFrame& relativeTo);
void ShowNotEnoughCityRating();
void ShowNotEnoughStoryCurrencyUI();

}  // namespace game::UIHelper
