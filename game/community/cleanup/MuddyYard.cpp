#include "engine/scene/ComponentClass.h"
#include "game/community/cleanup/AbstractWorldQteObject.h"
#include "game/community/cleanup/QteDrawManager.h"
#include "game/community/cleanup/QteDrawTarget.h"
#include "game/core/EventAggregator.h"
#include "game/farm/SceneManager.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

/// The mud on the disused truck yard, beside a `QteDrawTarget`. A tap lets the player rub it away for good; what is
/// left when the trucks come, the carter sweeps up.
class MuddyYard : public AbstractWorldQteObject {
    std::string QteObjectName() const override { return GetNode()->Name(); }
    void ApplyVisualState() override { GetNode()->SetActive(!IsQteCompleted()); }

    QteDrawTarget& Mud() const { return *GetNode()->Get<QteDrawTarget>(); }

    void Started() override {
        Mud().OnClick.Add(this, &MuddyYard::BeginCleaning);
        Mud().OnCleaned.Add(this, &MuddyYard::Remember);
    }

    void Update(float /*deltaTime*/) override {
        if (!SalesTruckManager::instance || QteDrawManager::instance->IsCleaning())
            return;
        if (!SalesTruckManager::instance->IsSalesTruckLocked() && !IsQteCompleted())
            return GetNode()->SetActive(false);
        if (Mud().Locked && TutorialManager::instance->IsTutorialCompleted())
            Mud().Locked = false;
        _sponge->SetActive(!Mud().Locked && !Mud().IsClean());
    }

    void BeginCleaning() {
        if (Mud().Locked || SceneManager::instance->CurrentGameMode() != GameMode::Game)
            return;
        _sponge->SetActive(false);
        EventAggregator::instance->HandleQteStarted(QteObjectName());
        QteDrawManager::instance->BeginStartingQte(Mud());
    }

    void Remember() {
        EventAggregator::instance->HandleWorldQteCompleted(QteObjectName());
        EventAggregator::instance->HandleQteCompleted(QteObjectName());
    }

    /// Invites the tap.
    Ref<Node> _sponge;

    BOOST_DESCRIBE_CLASS(MuddyYard, (Component), (), (), (_sponge))
};

COMPONENT(MuddyYard)

}  // namespace game
