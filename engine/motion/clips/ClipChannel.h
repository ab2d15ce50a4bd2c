#pragma once

#include "engine/core/Object.h"
#include "engine/motion/clips/ClipTrack.h"

namespace engine {

class Component;
class Node;
struct Field;

/// The node that a track or an event names, from its player's node. Throws a ContentError if there is none.
Node& FindAnimatedNode(Node& player, std::string_view path, const Element& source);

/// A property of an actual node or component, which all tracks of one player that change it share.
class ClipChannel {
public:
    /// Finds the property that a track means below a player's node. Throws a ContentError if that isn't there.
    ClipChannel(Node& player, const ClipTrack& track);

    bool IsSameProperty(const ClipChannel& other) const;

    /// Gives the property a track's value at a time. Nothing happens once the node or the component is gone.
    void Show(const ClipTrack& track, float time);
    /// Puts back the number, vector, colour or flag that was there at first, as far as the track changes it.
    void Restore(const ClipTrack& track);
    /// A text is written only when it changes. After this, the next one is written in any case.
    void ForgetText() { _text.reset(); }

private:
    bool IsThere() const;
    Vec4 Read() const;
    void Write(Vec4 value, std::optional<int> part);
    void WriteField(Vec4 value);
    void WriteText(const std::string& text);

    ClipTrack::Property _property;
    ClipTrack::Type _type;
    Ref<Node> _node;
    Ref<Component> _component;
    const Field* _field = nullptr;
    Vec4 _rest;
    std::optional<std::string> _text;
    // Angles read back from a rotation flip beyond a quarter turn, so those last written are kept.
    Vec3 _degrees;
    Quat _rotation;
};

}  // namespace engine
