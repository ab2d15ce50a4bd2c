/*
 * Gives Lua scripts functions to query and begin quests, switch the journal on, and reset or
 * reschedule the daily quest. `questFunctions` holds the callback that registers them by name.
 * Each function looks up its managers only when a script calls it, so they must exist by then.
 */
#include "game/core/time/DateUtils.h"
#include "game/core/time/TimeUtils.h"
#include "game/interface/UIManager.h"
#include "game/scripting/LuaRegistrator.h"
#include "game/story/quests/DailyQuests.h"
#include "game/story/quests/QuestItems.h"
#include "game/story/quests/QuestManager.h"
#include "game/story/quests/windows/UIWindowJournalComplete.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

// A repeated call does nothing, so the lesson runs only when this call has activated the journal.
void EnableJournal() {
    if (QuestManager::instance->JournalActivated())
        return;
    QuestManager::instance->ActivateJournal();
    TutorialManager::instance->RunSequence(Lessons::Journal);
}

/// By the device's clock.
void SetDailyQuestResetTime(int hours, int minutes, int seconds) {
    // Turns local time into seconds without the zone's offset. With an offset of 7200, 6:30:00
    // gives 23400 - 7200 = 16200, which is 4:30; an early hour can give a negative number.
    QuestManager::instance->Daily().SetDailyQuestResetTime(hours * int64_t{3600} + minutes * int64_t{60} + seconds -
                                                           DateUtils::ZoneOffset().count());
}

void ShowJournalComplete() {
    // Takes the first quest in the journal whether or not it is completed; with an empty journal
    // the window gets null.
    const std::vector<SequenceQuestItem*> quests = QuestManager::instance->GetJournalQuests();
    if (const Ref window = UIManager::instance->EnqueueWindow<UIWindowJournalComplete>())
        window->SetContent(quests.empty() ? nullptr : quests.front());
    UIManager::instance->HideDevkeys();
}

const LuaRegistrator questFunctions([](Script& script) {
    script.Register("questCompleted", [](std::string id) { return QuestManager::instance->IsQuestCompleted(id); });
    script.Register("activateQuest", [](std::string id) { QuestManager::instance->PopulateQuest(id); });
    script.Register("enableJournal", EnableJournal);
    script.Register("showJournalComplete", ShowJournalComplete);
    script.Register("ResetDailyQuest", [] { QuestManager::instance->Daily().ResetDailyQuest(); });
    script.Register("SetDailyQuestResetTime", SetDailyQuestResetTime);
});

}  // namespace
}  // namespace game
