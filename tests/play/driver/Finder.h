#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Node.h"

/// The player's eyes. A thing is named by a node's name or by the text that it shows; "Shop/Buy" is the thing Buy
/// anywhere within the thing Shop, and "Order *" any node whose name begins so. What cannot be done throws a sentence
/// that says why.
namespace play::Finder {

using namespace engine;

/// A text as the player reads it: without its tags, and with plain blanks for those that hold a line together.
std::string AsRead(std::string text);

/// Whether some of the thing is on the screen. It may be covered.
bool Sees(std::string_view name);
/// Its rectangle on the screen, in pixels.
Rect AreaOf(std::string_view name);
/// The texts that show within it, from back to front, with blanks between.
std::string TextOf(std::string_view name);

struct Sight {
    std::string Name;
    std::string Text;
    Vec2 Pixel;
    bool MayBeClicked = false;
    std::string Picture;  ///< the id of the first good, building or person that it shows
};
/// All that listens to the pointer and is not wholly covered, and all other texts; the front-most first.
std::vector<Sight> Things();
/// All that answer to the name, in the order in which they are drawn. Each is judged by its middle alone.
std::vector<Sight> Every(std::string_view name);

enum class Purpose {
    Point,  ///< it is uncovered there
    Click,  ///< and it listens, and the game allows it now
};
/// The middle of what is uncovered of the thing, in pixels.
Vec2 PointOn(std::string_view name, Purpose purpose);

}  // namespace play::Finder
