#include "engine/draw/visuals/OnScreenSwitch.h"

#include <algorithm>

#include "engine/assets/Element.h"
#include "engine/draw/visuals/Visual.h"
#include "engine/scene/ComponentClass.h"

namespace engine {

COMPONENT(OnScreenSwitch)

void OnScreenSwitch::AddFollower(Component* follower) {
    if (std::ranges::count(_followers, follower, &Ref<Component>::Get) == 0)
        _followers.emplace_back(follower);
    follower->SetOn(_isOnScreen);
}

void OnScreenSwitch::Refresh() {
    for (Visual* visual : std::exchange(_watched, {})) {
        if (visual) {
            visual->OnCameOnScreen.RemoveAll(this);
            visual->OnLeftScreen.RemoveAll(this);
        }
    }
    std::vector<Component*> followers;
    for (Component* component : GetNode()->GetAllBelow<Component>(Search::All)) {
        if (component->Class() && std::ranges::count(Classes, component->Class()->Name) > 0) {
            followers.push_back(component);
        } else if (auto* visual = dynamic_cast<Visual*>(component)) {
            _watched.emplace_back(visual);
            visual->OnCameOnScreen.Add(this, &OnScreenSwitch::Follow);
            visual->OnLeftScreen.Add(this, &OnScreenSwitch::Follow);
        }
    }
    Follow();
    for (Component* follower : followers)
        AddFollower(follower);
}

void OnScreenSwitch::ReadOwnElements(const Element& element) {
    for (const std::string& name : Classes) {
        if (!ComponentClass::Find(name))
            throw element.Error("classes", fmt::format("there is no class '{}'", name));
    }
}

void OnScreenSwitch::Follow() {
    const bool isOnScreen =
        std::ranges::any_of(_watched, [](Visual* visual) { return visual && visual->IsOnScreen(); });
    if (std::exchange(_isOnScreen, isOnScreen) == isOnScreen)
        return;
    std::erase_if(_followers, [](Component* follower) { return !follower; });
    for (Component* follower : std::vector(_followers)) {
        if (follower)
            follower->SetOn(isOnScreen);
    }
    OnChanged.Raise(isOnScreen);
}

}  // namespace engine
