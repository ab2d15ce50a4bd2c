#include <algorithm>

#include "engine/input/Input.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/text/TextInput.h"
#include "game/developer/console/DebugCommands.h"
#include "game/developer/devkeys/Devkey.h"
#include "game/interface/UIBase.h"
#include "game/interface/Views.h"
#include "game/scripting/LuaExtension.h"

namespace game {
namespace {

/// A line at the bottom of the screen that takes commands, and script calls like `speedUpCrops(3)`.
class DebugConsole : public UIBase {
public:
    static constexpr std::string_view Key = "`";

    void Open() {
        Show(true);
        _inputField->SetText("");
        _inputField->Focus();
    }

    /// Closes the help if it is open, and else the console.
    void Dismiss() {
        if (!_help->IsActive())
            return Exit();
        _help->SetActive(false);
        _inputField->Focus();
    }

private:
    void Initialize() override {
        UIBase::Initialize();
        _commands.push_back(DebugCommand::WithoutArguments("help", "show a list of commands", [this] { ShowHelp(); }));
        _commands.push_back(
            DebugCommand::WithoutArguments("exit", "exit from console (hot key - Esc)", [this] { Exit(); }));
        _inputField->OnSubmitted.Add(this, &DebugConsole::HandleInput);
        _inputField->OnEdited.Add(this, &DebugConsole::HandleEdit);
        _inputField->OnKey.Add(this, &DebugConsole::HandleKey);
    }

    void HandleInput(const std::string& line) {
        _currentIndexBufferCommand = 0;
        const bool isScript = line.find('(') != std::string::npos;
        const bool hasRun = isScript ? LuaExtension::TryRun(line) : DebugCommand::TryRunLine(_commands, line);
        if (hasRun && std::ranges::count(_commandsBuffer, line) == 0)
            _commandsBuffer.push_back(line);
        if (IsVisible())
            Open();
    }

    /// While the line has the keyboard, the console's own key comes as a letter.
    void HandleEdit(const std::string& line) {
        if (const size_t key = line.find(Key); key != std::string::npos) {
            _inputField->SetText(std::string(line).erase(key, Key.size()));
            Dismiss();
        }
    }

    void HandleKey(EditKey key) {
        if (key == EditKey::Escape)
            Dismiss();
        else if (key == EditKey::Up || key == EditKey::Down)
            OnBufferCommand(key == EditKey::Up);
    }

    void OnBufferCommand(bool prev) {
        const size_t count = _commandsBuffer.size();
        if (count == 0)
            return;
        _currentIndexBufferCommand = (_currentIndexBufferCommand + (prev ? 1 : count - 1)) % count;
        _inputField->SetText(_commandsBuffer[_currentIndexBufferCommand]);
    }

    void ShowHelp() {
        std::string list;
        for (const DebugCommand& command : _commands)
            list += fmt::format("{} - {}\n", command.CommandId, command.CommandDescription);
        _helpText->SetPlain(true);
        _helpText->SetText(list + "A line with brackets is a script: speedUpCrops(3)");
        _help->SetActive(true);
    }

    void Exit() {
        _help->SetActive(false);
        Show(false);
    }

    Ref<TextInput> _inputField;
    Ref<Node> _help;
    Ref<Text> _helpText;

    std::vector<DebugCommand> _commands = DebugCommand::InitializeCommands();
    /// The lines that have done something, oldest first.
    std::vector<std::string> _commandsBuffer;
    size_t _currentIndexBufferCommand = 0;

    BOOST_DESCRIBE_CLASS(DebugConsole, (UIBase), (), (), (_inputField, _help, _helpText))
};
COMPONENT(DebugConsole)

/// Put into the scene, it lets the back-quote key open the console. For a player it does nothing.
class DebugConsoleKey : public Component {
    void Update(float /*deltaTime*/) override {
        if (!Devkey::AreAllowed)
            return;
        if (_console && _console->IsVisible()) {
            if (Input::KeyWentDown(DebugConsole::Key) || Input::KeyWentDown("Escape"))
                _console->Dismiss();
        } else if (Input::KeyWentDown(DebugConsole::Key)) {
            // The console stands outside the interface, which a script may hide.
            if (!_console)
                _console = Views::Create<DebugConsole>("Devkeys/DebugConsole", nullptr);
            if (_console)
                _console->Open();
        }
    }

    Ref<DebugConsole> _console;

    BOOST_DESCRIBE_CLASS(DebugConsoleKey, (Component), (), (), ())
};
COMPONENT(DebugConsoleKey)

}  // namespace
}  // namespace game
