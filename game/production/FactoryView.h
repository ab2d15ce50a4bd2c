#pragma once

#include "game/farm/views/BuildingView.h"

namespace game {

/// A factory on the farm. Its animator's "Working" is on while a worker has something to make there.
class FactoryView : public BuildingView {
public:
    /// Where workers fetch products, bring ingredients, and put down what they have made.
    Ref<Node> CollectResourcePoint, ResourceDropPoint;
    OptionalRef<Node> WorkerPlaceResourcePoint;

    void Initialize(SceneObjectBase& sceneObject, bool initialCreation) override;
    void PostInitialize() override;
    void EnterUi() override;

private:
    void ShowWhetherWorking();

    bool _wasAnimated = false;

    BOOST_DESCRIBE_CLASS(FactoryView, (BuildingView), (WorkerPlaceResourcePoint), (), ())
};

}  // namespace game
