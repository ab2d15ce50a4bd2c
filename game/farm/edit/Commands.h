#pragma once

#include <optional>
#include <string_view>

namespace game {

/// What a button of the edit panel does to the object that is being moved or placed.
class Command {
public:
    explicit Command(void (*execute)()) : _execute(execute) {}
    void Execute() const { _execute(); }
    /// Does nothing: a command of its own cancels an edit.
    void Undo() const {}

private:
    void (*_execute)();
};

namespace CommandsFactory {

/// The command of that name, or none. While moving, "PlaceSceneObjectCommand" accepts and
/// "PlaceSceneObjectOnStartPositionCommand" cancels; while placing, "BuyNewSceneObject" or, from the storage,
/// "SetNewSceneObject" accepts and "RemovePreviewSceneObjectCommand" cancels; "RotateSceneObjectCommand" turns.
std::optional<Command> Create(std::string_view name);

}  // namespace CommandsFactory
}  // namespace game
