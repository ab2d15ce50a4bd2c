#include "game/store/bank/UIBankTeaser.h"

#include <algorithm>

#include "engine/scene/ComponentClass.h"
#include "game/configuration/documents/Store.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/store/SubscriptionManager.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

COMPONENT(UIBankTeaser)

void UIBankTeaser::Initialize() {
    UIBase::Initialize();
    _toBankButton->Show(false);
    _toBankButton->OnClick.Add(this, [] { HandleClick(); });

    EventAggregator& hub = *EventAggregator::instance;
    hub.OnPlayerControlReceived.AddOnce(this, [this] { DelayedCall(this, 1, [this] { Refresh(); }); });
    hub.OnSubscriptionStatusChanged.Add(this, &UIBankTeaser::Refresh);
    hub.OnAllOverlaysDeactivated.Add(this, &UIBankTeaser::Refresh);
}

void UIBankTeaser::Refresh() {
    // Behind a window nobody would see it come; it looks again when the last one has closed.
    if (UIManager::instance->IsTop())
        return;
    const RewardManager& rewards = *RewardManager::instance;
    const bool isNew = rewards.HasNewFreeOptions();
    const bool hasGift =
        SubscriptionManager::instance->HasRewardToCollect() || !rewards.GetAvailableOptions(false).empty();
    const bool isActive = TutorialManager::instance->IsTutorialCompleted() && (isNew || hasGift);
    _newOptionsGroup->SetActive(isNew);
    _freeOptionsGroup->SetActive(!isNew);
    if (std::exchange(_isActive, isActive) != isActive)
        Pop(isActive);
}

void UIBankTeaser::Pop(bool isShown) {
    constexpr float Seconds = 0.4f;
    const auto resize = [this](float scale) { GetNode()->SetLocalScale(Vec3(scale)); };
    _pop.Stop();
    _toBankButton->Show(true);
    _pop = Tween(this, isShown ? 0.0f : 1.0f, isShown ? 1.0f : 0.0f, Seconds, resize)
               .With(isShown ? Ease::OutBack : Ease::InBack)
               .OnComplete([this, isShown] { _toBankButton->Show(isShown); });
    if (isShown)
        SoundEngine::PlaySound("Bank_teaser_appear");
}

void UIBankTeaser::HandleClick() {
    const bool isForGems =
        SubscriptionManager::instance->HasRewardToCollect() || SubscriptionManager::instance->HasNewDeals() ||
        std::ranges::any_of(RewardManager::instance->GetAvailableOptions(false), &cfg::FreeBankOptions::InHardGroup);
    UIHelper::ShowBank(!isForGems, true, true, true, {}, PrevWindow::MainScreen);
}

}  // namespace game
