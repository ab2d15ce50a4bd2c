#pragma once

#include <set>
#include <string>

namespace play {

/// What is wrong with the texts and pictures that show now, in any of the game's languages: a text that doesn't fit its
/// place, is a bare key or has an open gap, a picture that is missing, and whatever `FindCovered` names. One line for
/// each.
std::set<std::string> Proofread();

}  // namespace play
