#pragma once

#include <vector>

#include "game/core/utils/Sequences.h"
#include "game/player/state/Records.h"
#include "game/scripting/LuaExtension.h"

namespace game {

/// Draws one of the phrases whose `Condition` holds, and notes its `Id` in `used`: none comes a second time before all
/// have had their turn. Null where no condition holds.
template <class Phrases>
auto DrawUnusedPhrase(const Phrases& phrases, IdSet& used) {
    const auto draw = [&] {
        std::vector<decltype(&*phrases.begin())> unused;
        for (const auto& phrase : phrases) {
            if (!used.contains(phrase.Id) && LuaExtension::IsTrue(phrase.Condition))
                unused.push_back(&phrase);
        }
        return GetRandomItem(unused);
    };
    auto phrase = draw();
    if (!phrase) {
        used.clear();
        phrase = draw();
    }
    if (phrase)
        used.insert(phrase->Id);
    return phrase;
}

}  // namespace game
