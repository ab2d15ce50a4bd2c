#pragma once

namespace game {

/// What has come of dragging seeds or a basket over cells or animals. Whoever has swept in vain is told why.
class Sweep {
public:
    /// Takes in a cell or animal under the finger, and returns whether there is anything to do on it.
    bool Cross(bool hasWork) {
        _hasCrossed = true;
        _hasFoundWork |= hasWork;
        return hasWork;
    }
    bool HasCrossed() const { return _hasCrossed; }
    /// Whether nothing was to be done on all that was crossed. Work that was refused has told its reason already.
    bool IsInVain() const { return _hasCrossed && !_hasFoundWork; }

private:
    bool _hasCrossed = false, _hasFoundWork = false;
};

}  // namespace game
