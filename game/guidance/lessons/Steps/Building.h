#pragma once

#include <functional>
#include <string>

namespace game {

class ConstructionSpotView;
class LessonScript;

/// The site on which a building of this id is going up, or none.
ConstructionSpotView* GetObjectViewInProgress(std::string_view building);

/// From the shop's button, through the building's page and card, until its site stands.
void BuyAndPlace(LessonScript& script, std::string building, int shopBubble, int placeBubble);
/// The same for a building whose site is of another kind.
void BuyAndPlaceUntil(LessonScript& script, std::string building, int shopBubble, int placeBubble,
                      std::function<bool()> isPlaced);
/// Until that site has turned into the building, by the speed-up or in its own time.
void SpeedUpSite(LessonScript& script, std::string building, int bubble);

}  // namespace game
