// Orders, trucks, the heroes' jobs, and quests.

#include "game/community/LeaderboardManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Quests.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/player/state/QuestStates.h"
#include "game/reports/analytics/Reporting.h"
#include "game/story/narrative/NarrativeManager.h"
#include "game/story/quests/QuestItems.h"
#include "game/story/quests/goals/AbstractGoal.h"

namespace game::Reports {
namespace {

EventsData::Quest AboutQuest(const QuestItemBase& quest) {
    using enum EventsData::AnalyticsQuestType;
    const bool isNarrative = CountIn(quest.Saved().reward, DB::CurrencySettings().NarrativeCurrency.Id) > 0;
    const cfg::NarrativeArc* arc = isNarrative ? NarrativeManager::instance->GetCurrentArc() : nullptr;
    return {quest.Id(), SizeOf(quest.Goals()), isNarrative ? Narrative : Quest, arc ? arc->Order + 1 : 0};
}

EventsData::OrderBoardBase AboutOrder(const RequestState& order) {
    std::vector<ItemPileState> piles = order.RequestItems;
    piles.resize(3);
    const bool scores = !order.LeaderboardRequestId.empty() && LeaderboardManager::instance->LeaderboardInProgress();
    return {piles[0].ItemName,
            piles[0].Count,
            piles[1].ItemName,
            piles[1].Count,
            piles[2].ItemName,
            piles[2].Count,
            scores ? "LeaderBoard" : "Basic"};
}

}  // namespace

void OrdersEvents(EventAggregator& hub, const Object* group) {
    hub.OnHeroTaskCompleted.Add(group, [](int totalTasks, int heroTasks, int price, bool fromSpeedUp,
                                          std::string specialization, std::string hero, int workTime) {
        Send(EventsData::HeroTask{specialization, FinishType(fromSpeedUp), totalTasks, heroTasks, workTime, price,
                                  hero});
    });
    hub.OnQuestBecomesAvailable.Add(group,
                                    [](QuestItemBase* quest) { Send(EventsData::QuestGet{AboutQuest(*quest)}); });
    hub.OnQuestCompleted.Add(group, [](QuestItemBase* quest) {
        if (dynamic_cast<DailyQuestItem*>(quest))
            Send(EventsData::DailyQuest{quest->Id(), GetSequenceNumber("DailyQuest")});
        else
            Send(EventsData::QuestCompleted{AboutQuest(*quest)});
    });
    hub.OnGoalCompleted.Add(group, [](bool /*questCompleted*/, QuestItemBase* quest, AbstractGoal* goal) {
        EventsData::QuestTaskCompleted task{AboutQuest(*quest), goal ? std::to_string(goal->GoalId()) : ""};
        task.QuestId = goal ? goal->ParentQuestId() : "";
        Send(task);
    });
    hub.OnRequestCancel.Add(group, [](RequestState* order) {
        Send(EventsData::OrderBoardCancelled{AboutOrder(*order), BoardRequestsManager::FullnessRequest(*order)});
    });
    hub.OnRequestCompleted.Add(group, [](RequestState* order) {
        const BoardRequestsManager& board = *BoardRequestsManager::instance;
        Send(EventsData::OrderBoard{AboutOrder(*order), GetSequenceNumber("OrderBoardCompleted"),
                                    board.GetAvailableRequestsCount(), board.GetCompletableRequestsCount()});
    });
}

void SalesTruckEvents(EventAggregator& hub, const Object* group) {
    hub.OnSalesTruckWaiting.Add(group, [](SalesTruckState* truck) {
        if (truck->Status == SalesStatus::Locked)
            return;
        const int trucks = SalesTruckManager::instance->UnlockedTrucksCount();
        Report()
            .Add({{"TruckCount", trucks}})
            .AddPiles(truck->CurrentRequest ? Piles(truck->CurrentRequest->RequestItems) : Piles())
            .Add({{"SlotsReady", trucks}})
            .Send("TruckExpects");
    });
    hub.OnSalesTruckArrived.Add(group, [](int truck, TruckArrivedType type) {
        const RequestState* load = SalesTruckManager::instance->GetRequest(truck);
        Report()
            .Add({{"TruckCount", SalesTruckManager::instance->UnlockedTrucksCount()}})
            .AddPiles(load ? Piles(load->RewardItems) : Piles())
            .Add({{"ReadyType", TextOf(type)}})
            .Send("TruckReady");
    });
}

}  // namespace game::Reports
