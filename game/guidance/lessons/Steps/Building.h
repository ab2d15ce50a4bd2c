#pragma once

#include <functional>
#include <string>

namespace game {

class ConstructionSpotView;
class LessonScript;

/// The site on which a building of this id is being built. Null if there is none.
ConstructionSpotView* GetObjectViewInProgress(std::string_view building);

/// Leads from the shop's button through the building's page and card, until its site stands.
void BuyAndPlace(LessonScript& script, std::string building, int shopBubble, int placeBubble);
/// Does the same as `BuyAndPlace` for a building without such a site: `isPlaced` tells when it stands. If `mayMove`,
/// the player may take it to another place first.
void BuyAndPlaceUntil(LessonScript& script, std::string building, int shopBubble, int placeBubble,
                      std::function<bool()> isPlaced, bool mayMove);
/// Has the player speed the site up, and waits until it has turned into the building, be it by that or in its own time.
void SpeedUpSite(LessonScript& script, std::string building, int bubble);

}  // namespace game
