#pragma once

#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Keeps the player's mail.
class MailManager : public BaseManager<MailManager> {
public:
    bool HasNewMessages() const {
        NotYet("community: is there unread mail");
        return false;
    }
    void OpenMail() { NotYet("community: open the mail"); }
};

}  // namespace game
