#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "game/Game.h"

namespace game {

class SceneObjectView;

/// One ability of a farm object, on the node of its view: to be moved, to be turned, to bounce, to change its look.
class BaseComponentView : public Component {
public:
    /// An override calls its base first.
    virtual void Init(SceneObjectView& view);
    SceneObjectView& View() const;

    /// Called when the object is picked up, and when it is dropped.
    virtual void OnSelect() {}
    virtual void OnDeselect() {}
    /// Called when the object shows other bodies than before.
    virtual void HandleAdditionalActiveMeshesChange() {}

protected:
    /// The object's other abilities.
    std::vector<BaseComponentView*> Siblings() const;

private:
    void Started() override;

    Ref<SceneObjectView> _view;
};

namespace ComponentViewsFactory {

/// Gives a view an ability, unless its template has done so, and initialises that.
template <std::derived_from<BaseComponentView> T, std::derived_from<Component> View>
T* Create(View& view) {
    T* component = view.GetNode()->template GetOrAdd<T>();
    component->Init(view);
    return component;
}

}  // namespace ComponentViewsFactory
}  // namespace game
