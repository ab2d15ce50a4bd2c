/*
 * Passes each edit of a text field to a greeting as its parameter, and hides the greeting while
 * the field is empty. Until the first edit, the greeting stays as the scene has it.
 */
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/text/TextInput.h"
#include "game/Game.h"

namespace game {
namespace {

/// Greets the name that is typed.
class GalleryGreeting : public Component {
    void Created() override {
        _field->OnEdited.Add(this, [this](const std::string& name) {
            _greeting->GetNode()->SetActive(!name.empty());
            _greeting->SetParameters({name});
        });
    }

    Ref<TextInput> _field;
    Ref<Text> _greeting;

    BOOST_DESCRIBE_CLASS(GalleryGreeting, (Component), (), (), (_field, _greeting))
};
COMPONENT(GalleryGreeting)

}  // namespace
}  // namespace game
