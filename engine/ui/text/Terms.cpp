#include "engine/ui/text/Terms.h"

namespace engine::Terms {
namespace {

Lifetime tableOwner;
Table currentTable;

}  // namespace

void SetTable(const Object* owner, Table table) {
    tableOwner = Lifetime(owner);
    currentTable = std::move(table);
    HandleChanged();
}

void HandleChanged() {
    OnChanged().Raise();
}

Event<>& OnChanged() {
    static Event<> event;
    return event;
}

std::string Translate(std::string_view key, std::span<const std::string> parameters) {
    return tableOwner.IsAlive() && currentTable ? currentTable(key, parameters) : std::string(key);
}

}  // namespace engine::Terms
