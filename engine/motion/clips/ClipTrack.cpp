/*
 * Turns a Track element into typed keys and finds the value between them. The property is read
 * first, since its type and part decide how a key's value is parsed. Numbers, vectors, colours and
 * flags end up in a `Vec4`; values of other types stay text that has been parsed once as a test.
 * `ValueAt` relies on what `ReadKeys` ensures: there is a key, and times don't go back.
 */
#include "engine/motion/clips/ClipTrack.h"

#include <algorithm>
#include <span>

#include "engine/motion/clips/TrackValue.h"
#include "engine/scene/ComponentClass.h"

namespace engine {
namespace {

using Type = ClipTrack::Type;
using Property = ClipTrack::Property;

struct TrackAttributes {
    std::string Node, Property, Keys;
    engine::Ease Ease = Ease::Linear;
    bool Relative = false;
};
BOOST_DESCRIBE_STRUCT(TrackAttributes, (), (Node, Property, Keys, Ease, Relative))
REQUIRED(TrackAttributes, Property, Keys)

struct NodeProperty {
    std::string_view Name;
    Property Changes;
    Type ValueType;
};
constexpr NodeProperty NodeProperties[] = {
    {"position", Property::Position, Type::Vec3},
    {"rotation", Property::Rotation, Type::Vec3},
    {"scale", Property::Scale, Type::Vec3},
    {"active", Property::Active, Type::Bool},
};

struct FieldType {
    const std::type_info& Declared;
    Type Kept;
    std::string_view Parts;
};
const FieldType FieldTypes[] = {
    {typeid(bool), Type::Bool, ""},       {typeid(int), Type::Int, ""},      {typeid(float), Type::Float, ""},
    {typeid(Vec2), Type::Vec2, "xy"},     {typeid(Vec3), Type::Vec3, "xyz"}, {typeid(Vec4), Type::Vec4, "xyzw"},
    {typeid(Color), Type::Color, "rgba"},
};

void ReadField(std::string_view className, std::string_view fieldName, ClipTrack& track) {
    track.Class = ComponentClass::Find(className);
    if (!track.Class)
        throw ContentError("there is no class '{}'", className);
    const Field* field = track.Class->FindField(fieldName);
    if (!field || field->IsSlot())
        throw ContentError("{} has no value '{}'", className, fieldName);
    track.FieldName = field->Name;
    // A type that isn't in the table leaves `ValueType` at `Other`, its default, and the keys stay
    // text.
    for (const FieldType& type : FieldTypes) {
        if (type.Declared == *field->Type)
            track.ValueType = type.Kept;
    }
}

// The place of the letter in the type's `Parts` is the result: `a` in "rgba" gives 3, `z` in "xyz"
// gives 2. Flags and single numbers have empty `Parts`, so a part of them is an error, as is a
// second part after the first.
int ReadPart(std::span<const std::string_view> names, Type whole) {
    const auto type = std::ranges::find(FieldTypes, whole, &FieldType::Kept);
    const bool isLetter = names.size() == 1 && names[0].size() == 1 && type != std::end(FieldTypes);
    const size_t part = isLetter ? type->Parts.find(names[0]) : std::string_view::npos;
    if (part == std::string_view::npos)
        throw ContentError("it has no part '{}'", names.back());
    return static_cast<int>(part);
}

void ReadProperty(std::string_view text, ClipTrack& track) {
    const std::vector<std::string_view> names = Split(text, ".");
    const auto own = std::ranges::find(NodeProperties, names.empty() ? "" : names[0], &NodeProperty::Name);
    const bool isOfNode = own != std::end(NodeProperties);
    if (isOfNode) {
        track.Changes = own->Changes;
        track.ValueType = own->ValueType;
    } else if (names.size() >= 2) {
        ReadField(names[0], names[1], track);
    } else {
        throw ContentError("'{}' is none of position, rotation, scale, active and Class.field", text);
    }
    // For `rotation.z` one name is used up and `z` is left; for `Sprite.tint.a` two are, and `a`
    // is left.
    if (const auto rest = std::span(names).subspan(isOfNode ? 1 : 2); !rest.empty())
        track.Part = ReadPart(rest, track.ValueType);
}

ClipTrack::Key ReadKey(std::string_view text, const ClipTrack& track, Ease ease) {
    const size_t colon = text.find(':');
    if (colon == std::string_view::npos)
        throw ContentError("'{}' is not 'time: value'", text);
    ClipTrack::Key key{.Time = ParseAs<float>(text.substr(0, colon)), .Arrival = ease};
    std::string_view value = Trim(text.substr(colon + 1));

    if (track.ValueType == Type::Other) {
        // The value is tried on a spare component, so that a wrong one is found now and not in play.
        const Field& field = *track.Class->FindField(track.FieldName);
        field.Parse(value, field.Address(*track.Class->Make()));
        key.Text = value;
        // Returns before an easing is looked for, since the last word belongs to the text.
        return key;
    }
    // From "1 out-back" the last word becomes the easing and "1" the value. A lone word, such as
    // `true`, is the value itself.
    if (const auto words = Split(value);
        words.size() > 1 && std::isalpha(static_cast<unsigned char>(words.back()[0]))) {
        key.Arrival = ParseAs<Ease>(words.back());
        value = Trim(value.substr(0, value.size() - words.back().size()));
    }
    // A track of one part has a single number in each key, whatever the whole property holds.
    VisitType(track.Part ? Type::Float : track.ValueType, [&]<class T>(T) { key.Value = Packed(ParseAs<T>(value)); });
    return key;
}

void ReadKeys(std::string_view text, Ease ease, ClipTrack& track) {
    for (const std::string_view piece : Split(text, ",")) {
        ClipTrack::Key key = ReadKey(piece, track, ease);
        // For the first key the limit is 0, so a negative time is refused. Equal times pass and
        // make a jump, as `KeyAt` picks the last of them.
        if (key.Time < (track.Keys.empty() ? 0 : track.Keys.back().Time))
            throw ContentError("'{}' goes back in time", piece);
        track.Keys.push_back(std::move(key));
    }
    if (track.Keys.empty())
        throw ContentError("there is no key");
}

}  // namespace

ClipTrack ClipTrack::Read(const std::shared_ptr<const Element>& element) {
    const auto attributes = element->As<TrackAttributes>();
    ClipTrack track{.NodePath = attributes.Node, .IsRelative = attributes.Relative, .Source = element};
    std::string_view reading = "property";
    try {
        ReadProperty(attributes.Property, track);
        reading = "keys";
        ReadKeys(attributes.Keys, attributes.Ease, track);
    } catch (const ContentError& error) {
        throw element->Error(reading, error.what());
    }
    if (track.IsRelative && (track.ValueType == Type::Bool || track.ValueType == Type::Other))
        throw element->Error("relative", "only numbers, vectors and colours can be");
    return track;
}

size_t ClipTrack::KeyAt(float time) const {
    // With keys at 0, 0.5 and 1, time 0.7 finds the key at 1, and one back is index 1. Before the
    // first key that would be -1, hence the signed maximum with 0.
    return std::max<ptrdiff_t>(std::ranges::upper_bound(Keys, time, {}, &Key::Time) - Keys.begin() - 1, 0);
}

Vec4 ClipTrack::ValueAt(float time) const {
    const size_t index = KeyAt(time);
    const Key& from = Keys[index];
    if (index + 1 == Keys.size() || ValueType == Type::Bool)
        return from.Value;
    const Key& to = Keys[index + 1];
    // The easing belongs to the key ahead. Between keys at 0 and 0.5, time 0.25 is half of the
    // way, which a linear ease leaves as it is.
    return Blend(from.Value, to.Value, Eased(to.Arrival, InverseLerp(from.Time, to.Time, time)));
}

}  // namespace engine
