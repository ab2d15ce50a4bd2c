/*
 * Creates a speech orb over a speaker and fills it with a term.
 */
#include "game/story/FarmBubbleDialogManager.h"

#include "game/interface/UIManager.h"
#include "game/story/UIOrbFarmDialog.h"

namespace game {

UIOrbFarmDialog* FarmBubbleDialogManager::ShowCutsceneBubble(Node& speaker, std::string_view term) {
    Node* anchor = speaker.Find("Speech");
    const Ref bubble = UIManager::instance->CreateOrb<UIOrbFarmDialog>(anchor ? anchor : &speaker);
    if (bubble)
        bubble->SetContent(term);
    // Null if no orb was created, so callers must check before they use it.
    return bubble;
}

}  // namespace game
