#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace game::RequirementStringBuilder {

enum class RequirementTypes { None, Level, SceneObject, Narrative };

struct BuildStringResult {
    RequirementTypes Type = RequirementTypes::None;
    /// The message's term.
    std::string Locale;
    std::vector<std::string> Parameters;
};

/// Tells the player what a condition still asks of them: the first of its parts, between the words "and", that doesn't
/// hold. `None` where all of them do.
BuildStringResult Build(std::string_view expressionString);

}  // namespace game::RequirementStringBuilder
