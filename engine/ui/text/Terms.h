#pragma once

#include <functional>
#include <span>
#include <string>
#include <string_view>

#include "engine/core/Event.h"

/// The game's text table, as far as the engine needs it to show a `Text` by its key.
namespace engine::Terms {

/// The text of a key in the current language, with the parameters in their places; an unknown key as it is.
using Table = std::function<std::string(std::string_view key, std::span<const std::string> parameters)>;

/// Sets the table, which serves for as long as its owner lives. Every `Text` with a term follows.
void SetTable(const Object* owner, Table table);

/// To be called when the table answers differently, as after a change of language: every `Text` with a term follows.
void HandleChanged();
Event<>& OnChanged();

/// The text of a key in the current language; without a table, the key itself.
std::string Translate(std::string_view key, std::span<const std::string> parameters = {});

}  // namespace engine::Terms
