#pragma once

#include <string>
#include <string_view>

#include "game/player/state/Records.h"

namespace game {

BOOST_DEFINE_ENUM_CLASS(SourceType, Farm, Pasture, Factory, None);

/// How one item is made.
struct ItemProductionInfo {
    /// The kinds of building that make it.
    IdSet SourceProduction;
    std::string SourceRecipe;
    game::SourceType SourceType = game::SourceType::None;
    /// Seconds for one unit, when all cells or animals of the building work side by side.
    float CachedTime = -1;
};

/// Keeps several estimates from counting on the same stock. What one estimate has counted is kept or thrown away.
class TimeCounterContext {
public:
    /// Gives what the running estimate has counted of the item so far.
    int AddItemRecord(const std::string& item, int count) { return _lastCount[item] += count; }
    /// All that is counted of the item.
    int PeekItem(std::string_view item) const { return CountIn(_alreadyUsed, item) + CountIn(_lastCount, item); }

    void CommitLastCount() {
        for (const auto& [item, count] : _lastCount)
            _alreadyUsed[item] += count;
        _lastCount.clear();
    }
    void ReverseLastCount() { _lastCount.clear(); }

private:
    static int CountIn(const IdMap<int>& counts, std::string_view item) {
        const auto found = counts.find(item);
        return found != counts.end() ? found->second : 0;
    }

    IdMap<int> _alreadyUsed, _lastCount;
};

}  // namespace game
