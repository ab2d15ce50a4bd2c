#include "game/orders/visitor/UIWindowEventDirector.h"

#include "engine/input/Input.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/time/TimeManager.h"
#include "game/core/time/TimeUtils.h"
#include "game/economy/items/RewardInfo.h"
#include "game/interface/Fades.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/flights/FlyAnimationsManager.h"
#include "game/orders/visitor/DirectorEventManager.h"
#include "game/store/videos/AdManager.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

COMPONENT(UIWindowEventDirector)

void UIWindowEventDirector::Initialize() {
    UIWindowBase::Initialize();
    _watchButton->OnClick.Add(this, &UIWindowEventDirector::Watch);
    _takeAllButton->OnClick.Add(this, [this] { Take(std::nullopt); });
    for (int barrel = 0; const Ref<UIButton>& button : _takeButtons)
        button->OnClick.Add(this, [this, barrel = barrel++] { Take(barrel); });
}

void UIWindowEventDirector::Opened() {
    const bool isLesson = TutorialManager::instance->IsActive(Lessons::Director);
    _dialogueLine->SetTerm(isLesson ? "Conversation_Tutorial_Director_3" : _standardLine);
    FollowVideos();
    EventAggregator::instance->OnEventDirectorWatch.Add(WhileOpen(), [this] { Roll(); });

    // What an earlier video has earned is still there.
    const Node* first = DirectorEventManager::instance->HasOffer() ? FillResultScreen() : _canvasBeforeRoll.Get();
    for (Node* screen : {_canvasBeforeRoll, _canvasInRoll, _canvasAfterDefaultRoll, _canvasAfterJackpotRoll}) {
        screen->SetActive(screen == first);
        SetOpacity(screen, 1);
    }
}

void UIWindowEventDirector::FrameUpdate(float /*deltaTime*/) {
    const DirectorEventManager& visit = *DirectorEventManager::instance;
    if (!visit.IsTruckOnScene() && !visit.IsTruckHeld())
        return Close();
    _timerLocalization->GetNode()->Parent()->SetActive(visit.IsTruckOnScene() && !visit.HasOffer());
    _timerLocalization->SetParameters({TimeUtils::GetTimeCaption(visit.UntilTruckLeaves())});
}

void UIWindowEventDirector::FollowVideos() {
    _watchButton->SetVisualEnabled(AdManager::instance->IsRewardedAdAvailable());
}

void UIWindowEventDirector::Watch() {
    if (DirectorEventManager::instance->ShowAd() != OrderResult::NoVideo)
        return;
    _watchButton->SetVisualEnabled(false);
    UIHelper::ShowBubbleInfoUi(Input::PointerPosition(), "Menu_NoConnection");
}

void UIWindowEventDirector::Roll() {
    // No reward may suit this farm. Then there are no barrels to choose from.
    if (!DirectorEventManager::instance->HasOffer())
        return;
    SoundEngine::PlaySound("director_roll");
    CrossFade(_canvasBeforeRoll, _canvasInRoll);
    TimeManager::instance->DelayedCall(WhileOpen(), RollAnimationTime, [this] {
        SoundEngine::PlaySound(DirectorEventManager::instance->Offer().IsJackpot ? "director_jackpot"
                                                                                 : "director_open");
        CrossFade(_canvasInRoll, FillResultScreen());
        UIManager::instance->ExpectNoTap();
    });
}

Node* UIWindowEventDirector::FillResultScreen() {
    const DirectorEventRewardData& offer = DirectorEventManager::instance->Offer();
    Node* screen = offer.IsJackpot ? _canvasAfterJackpotRoll : _canvasAfterDefaultRoll;
    const std::vector<RewardInfo*> barrels = screen->GetAllBelow<RewardInfo>(Search::All);
    _barrels.assign(barrels.begin(), barrels.end());
    RewardInfo::Fill(_barrels, offer.Items, "+");
    _dialogueLine->SetTerm(offer.IsJackpot ? "Director_jackpot" : "Director_choose");
    return screen;
}

void UIWindowEventDirector::CrossFade(Node* from, Node* to) {
    constexpr float InSeconds = 0.25f, OutSeconds = 0.5f;
    to->SetActive(true);
    SetOpacity(to, 0);
    Fade(WhileOpen(), to, 1, InSeconds);
    Fade(WhileOpen(), from, 0, OutSeconds).OnComplete([from] { from->SetActive(false); });
}

void UIWindowEventDirector::Take(std::optional<int> barrel) {
    const OrderReward reward = DirectorEventManager::instance->TryTake(barrel);
    if (!reward)
        return;
    for (int index = barrel.value_or(0); const ItemPileState& pile : reward.Piles) {
        FlyAnimationsManager::instance->RunAddAnyItemAnimation(
            DB::instance->GameData.GetItem(pile.ItemName), _barrels.at(index++)->GetNode()->Position(), true,
            {.Type = FlyTypes::WindowDrop, .Order = 10, .Size = 125});
    }
    FlyAnimationsManager::PlaySound();
    Close();
}

}  // namespace game
