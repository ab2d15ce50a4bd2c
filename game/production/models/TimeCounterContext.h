#pragma once

#include <string>
#include <string_view>

#include "game/player/state/Records.h"

namespace game {

/// Lets several estimates of production time share one stock, so that no item in it is counted on twice. The items that
/// an estimate has counted on are kept with `CommitLastCount`, or given back with `ReverseLastCount`.
class TimeCounterContext {
public:
    /// Notes that the running estimate counts on `count` more of the item, and answers on how many it counts by now.
    int AddItemRecord(const std::string& item, int count) { return _lastCount[item] += count; }
    /// How many of the item all estimates count on, the running one included.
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
