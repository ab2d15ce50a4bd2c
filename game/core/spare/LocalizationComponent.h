// Not in use: no template has it, as a `Text` follows the language by itself.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/core/texts/Localization.h"

namespace engine {
class Text;
}

namespace game {

/// Keeps the `Text` of its node in the current language. A `Text` does so by itself for a key; this component adds
/// records, such as the server sends, and `IgnoreEmptyTerm`.
class LocalizationComponent : public Component {
public:
    /// True: an empty term leaves the label as it is.
    bool IgnoreEmptyTerm = false;

    /// The key of the text that shows. At first it is the label's own, unless the template gives another.
    const std::string& Term() const { return _term; }
    void SetTerm(std::string term, std::vector<std::string> parameters = {});
    /// Shows a record in place of a term. The parameters stay.
    void SetTerm(const Localization& record);
    void ChangeParameters(std::vector<std::string> parameters);
    void UpdateTerm();

private:
    void Created() override;
    void Enabled() override { UpdateTerm(); }

    std::string _term;
    std::vector<std::string> _parameters;
    std::optional<Localization> _record;  // set in place of a term: the text table doesn't know its id
    Ref<Text> _label;

    BOOST_DESCRIBE_CLASS(LocalizationComponent, (Component), (IgnoreEmptyTerm), (), (_term, _parameters))
};

}  // namespace game
