#pragma once

#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Runs the tutorials.
class TutorialManager : public BaseManager<TutorialManager> {
public:
    /// The top of the heads-up display stays as it is, whatever opens or closes.
    bool HudTopPanelLocked = false;
    /// What a factory finishes goes straight into the storage.
    bool IsProductionTimersLocked = false;
    /// An animal that is fed now needs one second.
    bool AnimalFastProduce = false;
    /// The lesson of the trucks is running, and needs the road to itself.
    bool IsVazezaziTutorialActive = false;

    void Initialize(PlayerState& state) override;

    void RunSequence(std::string_view /*sequence*/, bool /*clear*/) { NotYet("tutorials: run a lesson"); }
    void CompleteSequence(std::string_view /*sequence*/) { NotYet("tutorials: count a lesson as over"); }

    bool IsActiveAny() const {
        NotYet("tutorials: is one running");
        return false;
    }
    bool IsTutorialCompleted() const {
        NotYet("tutorials: are the first lessons over");
        return true;
    }
    bool IsActive(std::string_view /*sequence*/) const {
        NotYet("tutorials: is a lesson running");
        return false;
    }
    bool SequenceIsCompleted(std::string_view /*sequence*/) const {
        NotYet("tutorials: is a lesson over");
        return true;
    }
    bool IsInactiveOrCompleted(std::string_view /*sequence*/) const {
        NotYet("tutorials: is a lesson not running");
        return true;
    }
    bool IsActiveOrCompleted(std::string_view /*sequence*/) const {
        NotYet("tutorials: has a lesson begun");
        return false;
    }
};

}  // namespace game
