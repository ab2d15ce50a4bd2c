#pragma once

#include <set>
#include <string>

namespace play {

/// What is wrong with the texts and pictures that show now, in any of the game's languages: a text that doesn't fit its
/// place or is a bare key, a picture that is missing, and whatever `FindCovered` names. One line for each.
std::set<std::string> Proofread();

}  // namespace play
