/*
 * Takes a component through its life and calls its hooks, logging what they throw. Create comes
 * first; from then on FollowSwitches compares the component's switch and its node's activity with
 * the stored state, and calls Enabled or Disabled on a change. Running components join a shared
 * list, which UpdateAll and then LateUpdateAll go through once a frame.
 */
#include "engine/scene/Component.h"

#include <vector>

#include "engine/assets/Element.h"
#include "engine/core/Errors.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"

namespace engine {
namespace {

// Holds a component at most once, which _listed ensures. One that stops stays in until the end of
// LateUpdateAll, so stopping and running again within a frame doesn't add it twice.
std::vector<Ref<Component>> updated;
// A depth and not a flag: a Created hook may add components, whose own Created then runs inside
// it.
int creationDepth = 0;

}  // namespace

template <class Hook>
void Component::RunHook(std::string_view name, Hook hook) {
    try {
        hook();
    } catch (...) {
        const ComponentClass* type = Class();
        LogFailure(fmt::format("{}::{} on '{}'{}", type ? type->Name : "Component", name, _node->Name(),
                               _source ? fmt::format(" ({}:{})", _source->File, _source->Line) : ""));
    }
}

const ComponentClass* Component::Class() const {
    return ComponentClass::Find(typeid(*this));
}

std::string Component::Problem(std::string_view field, std::string_view what) const {
    // A component that a control has made for itself counts as the control's.
    const Element* source = Source();
    for (const Node* node = GetNode(); node && !source; node = node->Parent())
        source = node->Components().empty() ? nullptr : node->Components().front()->Source();
    return source ? source->Error(field, what).what() : fmt::format("{} {}: {}", GetNode()->Path(), field, what);
}

void Component::SetOn(bool on) {
    _on = on;
    FollowSwitches();
}

void Component::Destroy() {
    // A component that was added to a destroyed node goes with that node: on its own it would outlast it.
    if (!IsAlive() || !_node->IsAlive())
        return;
    std::erase(_node->_components, this);
    Release(this);
}

void Component::UpdateAll() {
    const float deltaTime = Clock::DeltaTime();
    // The loop goes by index: a component that begins to run meanwhile joins the end, and has its turn in this frame.
    for (size_t index = 0; index < updated.size(); ++index) {
        Component* component = updated[index];
        // The flag is set before the hook, so a Started that throws isn't tried again. The checks
        // are repeated for Update, as Started may have switched the component off.
        if (component && component->IsRunning() && !std::exchange(component->_started, true))
            component->RunHook("Started", [&] { component->Started(); });
        if (component && component->IsRunning() && component->_updates)
            component->RunHook("Update", [&] { component->Update(deltaTime); });
    }
}

void Component::LateUpdateAll() {
    const float deltaTime = Clock::DeltaTime();
    for (size_t index = 0; index < updated.size(); ++index) {
        Component* component = updated[index];
        if (component && component->IsRunning() && component->_started && component->_updatesLate)
            component->RunHook("LateUpdate", [&] { component->LateUpdate(deltaTime); });
    }
    // Entries leave only here, after the loop, so that no index shifts during it. A class that
    // overrides neither update method has both flags cleared by the inherited ones, and drops out
    // once both have been called.
    std::erase_if(updated, [](Component* component) {
        if (component)
            component->_listed = component->_running && (component->_updates || component->_updatesLate);
        return !component || !component->_listed;
    });
}

void Component::CollectParts(std::vector<Object*>& parts) {
    if (_routineOwner)
        parts.push_back(_routineOwner.get());
    if (_whileActive)
        parts.push_back(_whileActive.Get());
}

Object* Component::OwnerIn(Own<Object>& holder) {
    if (!IsAlive())
        return this;
    if (!holder)
        holder = Make<Object>();
    return holder.Get();
}

void Component::Leave() {
    if (std::exchange(_running, false))
        RunHook("Disabled", [this] { Disabled(); });
    if (_created)
        RunHook("Destroyed", [this] { Destroyed(); });
}

void Component::Create() {
    if (!IsAlive() || _created)
        return;
    ++creationDepth;
    RunHook("Created", [this] { Created(); });
    --creationDepth;
    // Set after the hook, so that a SetOn within Created cannot bring on Enabled too early.
    _created = true;
}

void Component::FollowSwitches() {
    if (!IsAlive())
        return;
    // Stands before the comparison, because a component that is switched off may still have
    // routines: they end with the node's activity, not with the component's own switch.
    if (!_node->IsActiveInTree())
        _routineOwner.reset();
    const bool runs = _created && _on && _node->IsActiveInTree();
    // The new state is stored before a hook runs, so a hook that leads back here finds nothing to
    // do unless the switches have changed again.
    if (runs == std::exchange(_running, runs))
        return;
    if (!runs) {
        _whileActive.Reset();
        return RunHook("Disabled", [this] { Disabled(); });
    }
    if ((_updates || _updatesLate) && !std::exchange(_listed, true))
        updated.emplace_back(this);
    RunHook("Enabled", [this] { Enabled(); });
}

bool Component::IsAnyBeingCreated() {
    return creationDepth > 0;
}

RunningRoutine StartRoutine(Component* owner, Routine routine) {
    if (!owner->IsAlive() || !owner->GetNode()->IsActiveInTree())
        return {};
    if (!owner->_routineOwner)
        owner->_routineOwner = std::make_unique<Object>();
    return StartRoutine(owner->_routineOwner.get(), std::move(routine));
}

}  // namespace engine
