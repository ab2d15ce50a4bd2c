#pragma once

namespace game {

/// What keeps the player busy apart from overlays. The feature that runs one signs it in with the window manager.
enum class Activity { Conversation, Building, LevelUp, Tutorial, HeroPresentation, MiniGame };

}  // namespace game
