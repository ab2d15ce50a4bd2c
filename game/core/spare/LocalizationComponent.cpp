/*
 * Shows a record, else a term, in the label of its node, and writes it anew when the term, the
 * parameters or the language change. Without a label the setters only store their values.
 */
#include "game/core/spare/LocalizationComponent.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/core/texts/LocalizationEngine.h"

namespace game {

COMPONENT(LocalizationComponent)

void LocalizationComponent::SetTerm(std::string term, std::vector<std::string> parameters) {
    _term = std::move(term);
    // UpdateTerm prefers a record, so one left from an earlier call would hide the new term.
    _record.reset();
    ChangeParameters(std::move(parameters));
}

void LocalizationComponent::SetTerm(const Localization& record) {
    _term = record.Id;
    _record = record;
    UpdateTerm();
}

void LocalizationComponent::ChangeParameters(std::vector<std::string> parameters) {
    _parameters = std::move(parameters);
    UpdateTerm();
}

void LocalizationComponent::UpdateTerm() {
    if (!_label)
        return;
    if (_record)
        _label->SetText(LocalizationEngine::GetTerm(&*_record, _parameters));
    else if (!_term.empty())
        _label->SetTerm(_term, _parameters);
    else if (!IgnoreEmptyTerm)
        _label->SetText("");
}

void LocalizationComponent::Created() {
    _label = GetNode()->Get<Text>();
    // An own term goes first; only an empty one is taken from the label.
    if (_label && _term.empty())
        _term = _label->Term();
    LocalizationEngine::OnLanguageChanged().Add(this, &LocalizationComponent::UpdateTerm);
}

}  // namespace game
