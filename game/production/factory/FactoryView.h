#pragma once

#include "game/production/views/ProductionView.h"

namespace game {

class FarmFactory;
class FxController;

/// A factory on the farm. While a worker makes something there, its effects run and its animator's "Working" is on.
class FactoryView : public ProductionView {
public:
    /// Where workers fetch products, bring ingredients, and put down what they have made.
    Ref<Node> CollectResourcePoint, ResourceDropPoint;
    OptionalRef<Node> WorkerPlaceResourcePoint;

    void Initialize(SceneObjectBase& sceneObject, bool initialCreation) override;
    void EnterUi() override;
    bool CanBySlot() const override;
    void SendWorkers() override;

    FarmFactory& Factory() const;

private:
    void ShowWhetherWorking();

    Ref<FxController> fxc;
    std::optional<bool> _wasAnimated;

    BOOST_DESCRIBE_CLASS(FactoryView, (ProductionView), (WorkerPlaceResourcePoint), (), ())
};

}  // namespace game
