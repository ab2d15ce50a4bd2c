#include "game/guidance/lessons/trade/TruckSteps.h"

#include "game/interface/UIManager.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/orders/trucks/window/SalesBoxes.h"
#include "game/orders/trucks/window/UIWindowSalesLoad.h"
#include "game/tutorial/TutorialHand.h"

namespace game {
namespace {

constexpr float SecondsToPark = 2;

void PointAtRewards(AbstractTutorialSequence& lesson, int bubble) {
    const SalesTruckManager& trucks = *SalesTruckManager::instance;
    std::vector<LessonTarget> boxes;
    std::vector<HandPlace> way;
    for (int index = 0; index < trucks.GetBoxCount(TaughtTruck); ++index) {
        if (trucks.IsBoxEmpty(TaughtTruck, index))
            continue;
        SalesBoxReward* box = LoadingRamp()->GetReward(TaughtTruck, index);
        boxes.emplace_back(box);
        way.emplace_back(box->TutorialAnchor);
    }
    if (boxes.size() == 1)
        return lesson.PointAt(boxes.front(), bubble);

    lesson.ClearClickTargets();
    lesson.AddClickTargets(boxes);
    lesson.ShowBubbleByIndex(bubble);
    lesson.Hand().ShowSwipe(std::move(way));
    lesson.Hand().ComeAfter(AbstractTutorialSequence::ShowHandDelay);
}

}  // namespace

Ref<UIWindowSalesLoad> LoadingRamp() {
    const UIManager& windows = *UIManager::instance;
    return windows.IsTopWindow<UIWindowSalesLoad>() ? windows.GetTop<UIWindowSalesLoad>() : nullptr;
}

bool IsTaughtTruckBack() {
    return SalesTruckManager::instance->GetStatus(TaughtTruck) == SalesStatus::Arrived;
}

void UnloadTruck(LessonScript& script, int bubble) {
    AbstractTutorialSequence& lesson = script.Lesson;
    const auto stopPointing = [&lesson] { lesson.StopPointing(); };
    script.When([] { return LoadingRamp() && IsTaughtTruckBack(); }, stopPointing)
        .After(SecondsToPark, [&lesson, bubble] { PointAtRewards(lesson, bubble); })
        .When([] { return SalesTruckManager::instance->AllBoxesEmpty(TaughtTruck); }, stopPointing);
}

}  // namespace game
