// "Show me", and its pointer.

#include "engine/core/Parse.h"
#include "engine/draw/Screen.h"
#include "engine/ui/RectFrame.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/Tutorials.h"
#include "game/interface/UIManager.h"
#include "game/interface/finding/FindManager.h"
#include "game/interface/finding/FinderPointer.h"
#include "game/interface/popups/UIServerPopupBase.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

using namespace game;

// Registers script words that send the finder to a target, close what lies open and tell where the
// pointer points. The finding itself is left to `FindManager`; the texts from the script are first
// parsed into its enums.
const Words findWords([](Script& script, Player& player) {
    script.Register("show_me", [&player](std::string kind, std::string target, int count) {
        FindManager::instance->FindTarget({{.Target = target, .Count = count}, ParseAs<cfg::FindTarget>(kind)});
        player.Wait(0);
    });
    script.Register("follow_hint", [](std::string type, std::string target) {
        FindManager::instance->FindHintTarget({{.Target = target}, ParseAs<cfg::HintTypes>(type)});
    });
    script.Register("close_everything", [] {
        UIManager::instance->DeactivateAllTop(true);
        // Asks anew after each closing, since several popups of this kind may be open; it ends
        // when none is found.
        while (auto* ofServer = UIManager::instance->GetOpenPopup<UIServerPopupBase>())
            UIManager::instance->DeactivatePopup(ofServer);
    });
    script.Register("lock_pointer", [] { FindManager::instance->LockPointer(); });
    script.Register("pointed", [] {
        const FinderPointer* pointer = FindManager::instance->Pointer();
        // A missing pointer and a pointer without a target give the same answer, an empty path and
        // zeros.
        Node* target = pointer ? pointer->Target() : nullptr;
        if (!target)
            return std::tuple(std::string(), 0.0f, 0.0f);
        // In world mode the pointer's own rectangle marks the place, otherwise that of its target.
        const Vec2 pixel = pointer->CurrentMode == PointerType::World ? RectFrame::Of(pointer).ScreenArea().Center()
                                                                      : RectFrame::Of(target).ScreenArea().Center();
        // Pixels become fractions of the screen, with y turned over: on 1000 by 500 pixels, (250,
        // 100) gives 0.25 and 0.8.
        return std::tuple(target->Path(), pixel.x / Screen::Size().x, 1 - pixel.y / Screen::Size().y);
    });
});

}  // namespace
}  // namespace play
