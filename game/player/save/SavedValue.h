#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include <nlohmann/json_fwd.hpp>

#include "game/player/save/SaveFormat.h"
#include "game/player/state/TutorialStates.h"

namespace game::SaveFormat {

/// One value of a save that is being read, be it BSON or JSON. Asked for another kind than the value is, it throws
/// `Damaged` and names the value's place. It is valid only during the call that it was given to.
class SavedValue {
public:
    using Visit = std::function<void(const SavedValue&)>;

    // These two call `visit` with the outermost value. Bytes after the end of a BSON document are ignored.
    static void ParseBson(std::string_view bytes, const Visit& visit);
    static void ParseJson(std::string_view text, const Visit& visit);

    bool IsNull() const;
    bool Bool() const;
    int64_t Integer(int64_t min, int64_t max) const;
    double Number() const;
    const std::string& Text() const;
    DateTime Date() const;
    TimeSpan Span() const;
    CustomValue Any() const;

    /// The member of an object that is spelled exactly so, else in any letter case. None where there is none.
    std::optional<SavedValue> Member(std::string_view name) const;
    void VisitMembers(const Visit& visit) const;
    void VisitElements(const Visit& visit) const;
    /// The name of a member; empty for the element of a list.
    std::string_view Name() const { return _name; }

    Damaged Error(std::string_view fault) const;

private:
    SavedValue(const nlohmann::json& json, const SavedValue* parent, std::string_view name);

    void Require(bool holds, std::string_view kind) const;
    std::string Place() const;

    const nlohmann::json* _json;
    const SavedValue* _parent;
    std::string_view _name;
    int _depth;
};

}  // namespace game::SaveFormat
