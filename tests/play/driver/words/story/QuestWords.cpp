// The quests of the story and of the day.

#include "game/configuration/DB.h"
#include "game/configuration/documents/Quests.h"
#include "game/core/Unasked.h"
#include "game/interface/finding/FindManager.h"
#include "game/story/narrative/NarrativeManager.h"
#include "game/story/quests/DailyQuests.h"
#include "game/story/quests/QuestItems.h"
#include "game/story/quests/QuestManager.h"
#include "game/story/quests/goals/GoalBuilder.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

using namespace game;

// Registers script words that let quests be given, list what is active or still to do, lead the
// player to a goal and report the daily quest. They read the configuration for what exists and the
// quest and narrative managers for what has been completed.
const Words questWords([](Script& script, Player& player) {
    script.Register("give_quests", [&player] {
        // Set before the check, so that the unlocking already runs with quests allowed.
        Unasked::Quests = true;
        QuestManager::instance->CheckUnlocks();
        player.Wait(0);
    });
    script.Register("active_quests", [] {
        std::vector<std::string> ids;
        for (const SequenceQuestItem* quest : QuestManager::instance->ActiveQuests())
            ids.push_back(quest->Id());
        return ids;
    });
    script.Register("quest_done", [](std::string id) { return QuestManager::instance->IsQuestCompleted(id); });
    script.Register("story_left", [] {
        std::vector<std::string> ids;
        // Quest ids come first and chapter ids follow in the same list. Contest quests are left
        // out, so an empty list means that the rest of the quests and all chapters are completed.
        for (const cfg::Quest& quest : DB::instance->GameData.GetQuests()) {
            if (!QuestManager::instance->IsQuestCompleted(quest.Id) && !QuestManager::IsOfContest(quest))
                ids.push_back(quest.Id);
        }
        for (const cfg::NarrativeArc& chapter : DB::instance->GameData.GetNarrativeArcs()) {
            if (!NarrativeManager::instance->IsArcCompleted(chapter.Id))
                ids.push_back(chapter.Id);
        }
        return ids;
    });
    script.Register("show_goal", [&player](std::string questId, int number) {
        const cfg::Quest* quest = DB::instance->GameData.FindQuest(questId);
        // Goals are numbered from 1, so 1 reads `Goals[0]`. An unknown quest or a number past the
        // last goal gives false.
        if (!quest || number > std::ssize(quest->Goals))
            return false;
        SavedGoal saved = GoalBuilder::Begin(quest->Goals[number - 1], -1);
        // A goal may have no target; then nothing is sought, yet the word still returns true.
        if (const auto target = GoalBuilder::CreateGoal(saved, questId)->GetTarget())
            FindManager::instance->FindTarget(*target);
        player.Wait(0);
        return true;
    });
    script.Register("daily_quest", [] {
        const DailyQuestItem* quest = QuestManager::instance->Daily().DailyQuest();
        // Without a daily quest both the id and the state are empty texts.
        return std::tuple(quest ? quest->Id() : "", std::string(quest ? NameOf(quest->State()) : ""));
    });
});

}  // namespace
}  // namespace play
