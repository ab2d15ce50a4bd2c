#pragma once

namespace game {

class SceneObjectBase;
struct IHeroTaskState;

/// Gives a house or a communal building that has no task a new one, once its timer has run for long enough.
void OfferHeroTaskWhenDue(SceneObjectBase& building, IHeroTaskState& state);

}  // namespace game
