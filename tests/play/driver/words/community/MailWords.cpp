// The mailbox, which stays shut in scenarios until one asks for letters.

#include "game/community/MailManager.h"
#include "game/community/mail/MailSources.h"
#include "game/core/Unasked.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

const Words mailWords([](Script& script, Player&) {
    using game::MailManager;
    script.Register("await_mail", [] { game::Unasked::Letters = true; });
    script.Register("deliver_mail", [] {
        game::Unasked::Letters = true;
        MailManager::instance->Sources().Load();
    });
});

}  // namespace
}  // namespace play
