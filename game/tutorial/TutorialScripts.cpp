// What conditions and conversations can ask of the lessons, and do to them.

#include "game/core/NotYet.h"
#include "game/interface/UIManager.h"
#include "game/scripting/LuaRegistrator.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

const LuaRegistrator tutorialFunctions([](Script& script) {
    static const Ref<TutorialManager>& lessons = TutorialManager::instance;
    script.Register("tutorialCompleted", [] { return lessons->IsTutorialCompleted(); });
    script.Register("tutorialSequenceCompleted", [](std::string name) { return lessons->SequenceIsCompleted(name); });
    script.Register("startTutorial", [](std::string name) {
        lessons->RunSequence(name, true);
        UIManager::instance->HideDevkeys();
    });
    script.Register("tutorCompleteSequence", [](std::string name) { lessons->CompleteSequence(name); });
    script.Register("tutorStop", [] { NotYet("tutorials: a script ends all guidance"); });
    script.Register("tutorFallback", [] { NotYet("tutorials: a script goes back to a step"); });
    script.Register("playFieldTutor", [] { NotYet("tutorials: a script replays the field's lesson"); });
    script.Register("lookAtRequests", [] { NotYet("tutorials: a script goes on with the orders' lesson"); });

    script.Register("showBubble", [] { NotYet("tutorials: a script shows the bubble"); });
    script.Register("hb", [] { NotYet("tutorials: a script hides the bubble"); });
    script.Register("showArrow", [] { NotYet("tutorials: a script points the hand at a node"); });
    script.Register("showDragField", [] { NotYet("tutorials: a script lets the hand sow wheat"); });
    script.Register("completeHintTimers", [] { NotYet("tutorials: a script makes the hints due"); });
    script.Register("forceHint", [] { NotYet("tutorials: a script restarts the hints and makes them due"); });
});

}  // namespace
}  // namespace game
