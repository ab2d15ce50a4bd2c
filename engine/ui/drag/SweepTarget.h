#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"

namespace engine {

/// Tells when a finger that is down comes onto its node, in the interface or the world, with an item
/// (`Draggable::Current`) or without. Silent while the node may not be clicked.
class SweepTarget : public Component, public HoverHandler {
public:
    Event<const PointerEvent&> OnSwept;

private:
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& /*event*/) override {}

    BOOST_DESCRIBE_CLASS(SweepTarget, (Component), (), (), ())
};

}  // namespace engine
