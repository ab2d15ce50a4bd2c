#pragma once

#include <functional>
#include <string_view>

namespace engine {
class Node;
}

namespace play {

/// Names each text that can be read and each button that can be pressed, but for what lies over it or for the edge of
/// the screen: the thing, what it says, and what is the matter. What may cover what stands in a table of the `.cpp`.
/// Speech and hands look for their places as the game runs: they count only `withSpeech`, in the language that is
/// spoken.
void FindCovered(bool withSpeech,
                 const std::function<void(const engine::Node&, std::string_view, const std::string&)>& note);

}  // namespace play
