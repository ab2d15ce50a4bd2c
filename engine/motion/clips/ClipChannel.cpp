/*
 * Ties a track to one property of a node, or to one field of a component, and writes the track's
 * values there. The constructor finds the place and remembers its value as the rest, which
 * relative tracks build on and Restore writes back. Values pass through a Vec4, except for types
 * that are written as text, which are not restored. The node or component may go while the channel
 * lives, so Show and Restore ask IsThere first.
 */
#include "engine/motion/clips/ClipChannel.h"

#include "engine/motion/clips/TrackValue.h"
#include "engine/scene/ComponentClass.h"

namespace engine {
namespace {

using Property = ClipTrack::Property;

Component& ComponentFor(const Node& node, const ClipTrack& track) {
    for (Component* component : node.Components()) {
        const ComponentClass* type = component->Class();
        const Field* field = type ? type->FindField(track.FieldName) : nullptr;
        // Without a class in the track, the first component with such a field wins. With one, the
        // class must be the very same, so a derived class does not match.
        if (field && !field->IsSlot() && (!track.Class || type == track.Class))
            return *component;
    }
    throw track.Source->Error(
        track.Class ? "property" : "",
        fmt::format("'{}' has no {}", node.Name(), track.Class ? track.Class->Name : track.FieldName));
}

}  // namespace

Node& FindAnimatedNode(Node& player, std::string_view path, const Element& source) {
    Node* node = path.empty() ? &player : player.Find(path);
    if (!node && !(node = player.FindDeep(path)))
        throw source.Error("node", fmt::format("there is no '{}' below '{}'", path, player.Name()));
    return *node;
}

ClipChannel::ClipChannel(Node& player, const ClipTrack& track)
    : _property(track.Changes),
      _type(track.ValueType),
      _node(&FindAnimatedNode(player, track.NodePath, *track.Source)) {
    if (_property == Property::Field) {
        _component = &ComponentFor(*_node, track);
        _field = _component->Class()->FindField(track.FieldName);
    }
    _rest = Read();
}

bool ClipChannel::IsSameProperty(const ClipChannel& other) const {
    // The part is not compared, so tracks for rotation.x and rotation.y of one node share a
    // channel and its rest.
    return _property == other._property && _field == other._field && _node.Get() == other._node.Get();
}

void ClipChannel::Show(const ClipTrack& track, float time) {
    if (!IsThere())
        return;
    if (_type == ClipTrack::Type::Other)
        return WriteText(track.Keys[track.KeyAt(time)].Text);
    Vec4 value = track.ValueAt(time);
    // Measured from the rest and not from the present value, so that nothing piles up over the
    // frames. With a rest of 2, a key of 1.5 gives a scale of 3 but a position of 3.5.
    if (track.IsRelative)
        value = _property == Property::Scale ? _rest * value : _rest + value;
    Write(value, track.Part);
}

void ClipChannel::Restore(const ClipTrack& track) {
    if (IsThere() && _type != ClipTrack::Type::Other)
        Write(_rest, track.Part);
}

bool ClipChannel::IsThere() const {
    return _field ? _component && _component->IsAlive() : _node && _node->IsAlive();
}

Vec4 ClipChannel::Read() const {
    switch (_property) {
        case Property::Position: return Packed(_node->LocalPosition());
        case Property::Rotation: return Packed(_node->LocalRotation() == _rotation ? _degrees : _node->LocalEuler());
        // Angles worked out from a rotation may differ from those that were set. While the node
        // still has the rotation written last, the written degrees are used, so that changing one
        // part leaves the others as they were.
        case Property::Scale: return Packed(_node->LocalScale());
        case Property::Active: return Packed(_node->IsActive());
        case Property::Field: break;
    }
    Vec4 value;
    VisitType(_type, [&]<class T>(T) { value = Packed(*static_cast<T*>(_field->Address(*_component))); });
    return value;
}

void ClipChannel::Write(Vec4 value, std::optional<int> part) {
    const Vec4 before = Read();
    // With part 1, a value of 5 there turns (1, 2, 3) into (1, 5, 3).
    if (part) {
        const float changed = value[*part];
        value = before;
        value[*part] = changed;
    }
    if (value == before)
        return;
    switch (_property) {
        case Property::Position: return _node->SetLocalPosition(value);
        case Property::Scale: return _node->SetLocalScale(value);
        case Property::Active: return _node->SetActive(Unpacked<bool>(value));
        case Property::Field: return WriteField(value);
        case Property::Rotation:
            _degrees = value;
            _node->SetLocalEuler(_degrees);
            // Taken back from the node, since Read compares it with what the node holds.
            _rotation = _node->LocalRotation();
    }
}

void ClipChannel::WriteField(Vec4 value) {
    Component& component = *_component;
    VisitType(_type, [&]<class T>(T) { *static_cast<T*>(_field->Address(component)) = Unpacked<T>(value); });
    // The field may have been the component's own switch.
    component.SetOn(component.IsOn());
    component.FieldsChanged();
}

void ClipChannel::WriteText(const std::string& text) {
    if (_text == text)
        return;
    // Noted before parsing, so that a text that holds for many frames is parsed once, even if
    // parsing throws.
    _text = text;
    _field->Parse(text, _field->Address(*_component));
    _component->FieldsChanged();
}

}  // namespace engine
