#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace engine {

class Visual;

/// Lets components run only while something on or below its node is on the screen:
///
///     <Add.OnScreenSwitch classes="Animator, Particles"/>
class OnScreenSwitch : public Component {
public:
    /// The components of these classes on and below its node are switched.
    std::vector<std::string> Classes;

    /// Raised with whether something of the node is on the screen now.
    Event<bool> OnChanged;
    bool IsOnScreen() const { return _isOnScreen; }

    /// Adds one more component to switch.
    void AddFollower(Component* follower);
    /// Call it when visuals or components of its classes were added below the node.
    void Refresh();

private:
    void ReadOwnElements(const Element& element) override;
    void Started() override { Refresh(); }
    void Follow();

    std::vector<Ref<Visual>> _watched;
    std::vector<Ref<Component>> _followers;
    bool _isOnScreen = false;

    BOOST_DESCRIBE_CLASS(OnScreenSwitch, (Component), (Classes), (), ())
};

}  // namespace engine
