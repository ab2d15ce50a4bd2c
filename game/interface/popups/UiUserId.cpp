/*
 * Puts the user id into one text, read anew at each Show, so a changed id needs another call.
 */
#include "game/interface/popups/UiUserId.h"

#include "engine/scene/ComponentClass.h"
#include "game/network/NetworkEngine.h"

namespace game {

COMPONENT(UiUserId)

void UiUserId::Show(bool localize) {
    const std::string id = NetworkEngine::UserId();
    _textUserId->SetOn(!id.empty());
    _textUserId->SetTerm(localize ? "UserID" : "Loading_user_id", {id});
}

}  // namespace game
