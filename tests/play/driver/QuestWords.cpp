// The quests of the story and of the day.

#include "game/story/quests/QuestItems.h"
#include "game/story/quests/QuestManager.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

using namespace game;

const Words questWords([](Script& script, Player& player) {
    script.Register("give_quests", [&player] {
        QuestManager::GivesQuests = true;
        QuestManager::instance->CheckUnlocks(false, true);
        player.Wait(0);
    });
    script.Register("active_quests", [] {
        std::vector<std::string> ids;
        for (const SequenceQuestItem* quest : QuestManager::instance->ActiveQuests())
            ids.push_back(quest->Id());
        return ids;
    });
    script.Register("quest_done", [](std::string id) { return QuestManager::instance->IsQuestCompleted(id); });
    script.Register("daily_quest", [] {
        const DailyQuestItem* quest = QuestManager::instance->DailyQuest();
        return std::tuple(quest ? quest->Id() : "", std::string(quest ? NameOf(quest->State()) : ""));
    });
});

}  // namespace
}  // namespace play
