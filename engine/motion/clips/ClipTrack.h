#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/assets/Element.h"
#include "engine/motion/Ease.h"

namespace engine {

struct ComponentClass;

/// One property of one node over the time of a clip.
///
///     <Track node="Body/Tail" property="rotation.z" relative="true" ease="in-out-sine" keys="0: -8, 0.5: 8, 1: -8"/>
///     <Track property="scale" keys="0: 1, 0.1: 1.2 0.8 1.2, 0.5: 1 out-back"/>
///     <Track node="Glow" property="Sprite.tint.a" keys="0: 0, 0.3: 1"/>
///
/// - `node`: a path from the player's node, or the name of the nearest node below it. None is that node itself.
/// - `property`: the local `position`, `rotation` (degrees) or `scale`, `active`, or `Class.field` for a described
///   field of a component. `.x`, `.y`, `.z`, `.w` or `.r`, `.g`, `.b`, `.a` after it mean one part only.
/// - `keys`: "time: value", perhaps with the easing that leads to it; otherwise that is `ease`, or linear. Numbers,
///   vectors and colours glide; every other value changes at its key.
/// - `relative`: the values are added to what the node had when the player first touched it; scales multiply it.
struct ClipTrack {
    enum class Property { Position, Rotation, Scale, Active, Field };
    /// How a value is kept in a `Vec4`. `Other` is kept as its text.
    enum class Type { Bool, Int, Float, Vec2, Vec3, Vec4, Color, Other };

    struct Key {
        float Time = 0;
        Vec4 Value;
        std::string Text;
        Ease Arrival = Ease::Linear;
    };

    /// Reads an element. Throws a ContentError with file, line, element and field.
    static ClipTrack Read(const std::shared_ptr<const Element>& element);

    /// The last key that is not later than `time`, or else the first.
    size_t KeyAt(float time) const;
    Vec4 ValueAt(float time) const;

    std::string NodePath;
    Property Changes = Property::Field;
    const ComponentClass* Class = nullptr;  ///< null: whichever component has the field
    std::string FieldName;
    Type ValueType = Type::Other;
    std::optional<int> Part;
    bool IsRelative = false;
    std::vector<Key> Keys;  ///< at least one, sorted by time
    std::shared_ptr<const Element> Source;
};

}  // namespace engine
