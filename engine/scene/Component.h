#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/core/Describe.h"
#include "engine/core/Object.h"
#include "engine/time/Routine.h"

namespace engine {

class Node;
struct ComponentClass;
struct Element;

/// One behaviour or look of a node.
///
/// A class lists the fields that templates may fill, and the methods without arguments that clips may call, in its
/// `BOOST_DESCRIBE_CLASS`, and becomes known by name through `COMPONENT` (ComponentClass.h).
class Component : public Object {
public:
    Node* GetNode() const { return _node; }
    /// The description by which templates and clips know this component's class; null without a `COMPONENT` line.
    const ComponentClass* Class() const;
    /// The template element that this component was made from, whose place belongs into messages. Null if code has made
    /// it.
    const Element* Source() const { return _source.get(); }
    /// A line for the log about a bad value, with the place in the template. `field` may be empty.
    std::string Problem(std::string_view field, std::string_view what) const;

    /// Whether the component itself is switched on, whatever its node is. (Controls use "enabled" for whether they take
    /// clicks.)
    bool IsOn() const { return _on; }
    void SetOn(bool on);
    /// Whether the component is switched on and its node is active in the tree. That is so from `Enabled` to
    /// `Disabled`.
    bool IsRunning() const { return _running && IsAlive(); }
    /// An owner that ends when the component next stops running: for what `Enabled` subscribes to or starts.
    Object* WhileActive() { return OwnerIn(_whileActive); }

    /// Takes the component off its node. It is gone at once; its last hooks run at the end of the frame.
    void Destroy();

    /// Tells the component that somebody has written to its described fields by name, as a clip does.
    virtual void FieldsChanged() {}

    /// Called once a frame: runs `Started` and `Update` of all running components.
    static void UpdateAll();
    /// Called once a frame, later: runs `LateUpdate` of all running components.
    static void LateUpdateAll();

protected:
    /// Called once, when all nodes and fields of the component's template exist: from the leaves up, and also on
    /// inactive nodes.
    virtual void Created() {}
    /// Called whenever the component begins to run.
    virtual void Enabled() {}
    /// Called once, before the first `Update`.
    virtual void Started() {}
    /// Called whenever the component stops running, also before `Destroyed`.
    virtual void Disabled() {}
    /// Called at the end of the frame in which the component was destroyed. Its `Ref`s into the same destroyed tree
    /// still hold.
    virtual void Destroyed() {}

    /// Whether child elements with this tag are data of this component, as the boxes of a body are, and no nodes.
    virtual bool IsOwnElement(std::string_view /*tag*/) const { return false; }
    /// Reads the child elements that are data of this component, after its fields and before `Created`. Throws
    /// `element.Error(…)` for bad ones.
    virtual void ReadOwnElements(const Element& /*element*/) {}

    /// The owner of a stretch of the component's life, made at the first call after `holder` was reset. A class with a
    /// holder of its own adds that to its parts, so that the stretch ends with the component at the latest.
    Object* OwnerIn(Own<Object>& holder);
    void CollectParts(std::vector<Object*>& parts) override;

private:
    friend class Node;
    friend class NodeBuilder;
    friend RunningRoutine StartRoutine(Component* owner, Routine routine);

    // Private, as these take the component off the frame's lists: only classes that override them cost time.
    virtual void Update(float /*deltaTime*/) { _updates = false; }
    virtual void LateUpdate(float /*deltaTime*/) { _updatesLate = false; }

    void Leave() final;
    void Create();
    void FollowSwitches();
    template <class Hook>
    void RunHook(std::string_view name, Hook hook);
    /// Whether some component's `Created` is running. What that makes, a copy of the component makes again.
    static bool IsAnyBeingCreated();

    Node* _node = nullptr;
    std::shared_ptr<const Element> _source;
    std::unique_ptr<Object> _routineOwner;  // lives until the node is deactivated
    Own<Object> _whileActive;
    bool _on = true;
    bool _created = false;
    bool _started = false;
    bool _running = false;
    bool _listed = false;
    bool _updates = true;
    bool _updatesLate = true;
    bool _generated = false;

    BOOST_DESCRIBE_CLASS(Component, (), (), (), (_on))
};

/// A component's routines also end when its node is deactivated, and don't start on an inactive one.
RunningRoutine StartRoutine(Component* owner, Routine routine);

}  // namespace engine
