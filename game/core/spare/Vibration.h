// Not in use: no desktop can vibrate, and the game never asks for it.
#pragma once

#include <memory>
#include <vector>

namespace game {

/// Seconds to wait, to vibrate, to wait, to vibrate and so on.
struct Pattern {
    std::vector<float> DelayDurationSequence;
};

class IVibrate {
public:
    virtual ~IVibrate() = default;

    virtual void Vibrate(float seconds) = 0;
    /// `repeat` is the index from which the pattern goes round until it is cancelled; -1 plays it once.
    virtual void Vibrate(const Pattern& pattern, int repeat) = 0;
    virtual void Cancel() = 0;
    virtual bool HasVibrator() const = 0;
};

/// For devices that cannot vibrate.
class VibrationStub : public IVibrate {
public:
    void Vibrate(float /*seconds*/) override {}
    void Vibrate(const Pattern& /*pattern*/, int /*repeat*/) override {}
    void Cancel() override {}
    bool HasVibrator() const override { return false; }
};

namespace Vibration {

/// No desktop has a vibrator; a build for phones gives its own here.
inline std::unique_ptr<IVibrate> GetVibrationApi() {
    return std::make_unique<VibrationStub>();
}

}  // namespace Vibration

}  // namespace game
