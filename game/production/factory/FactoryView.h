#pragma once

#include "game/production/views/ProductionView.h"

namespace game {

class FarmFactory;
class FxController;

/// A factory on the farm. While a worker makes something there, its effects run and its animator's "Working" is on.
class FactoryView : public ProductionView {
public:
    /// Where workers fetch products, and where they bring ingredients.
    Ref<Node> CollectResourcePoint, ResourceDropPoint;
    /// Where workers put down what they have made.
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
