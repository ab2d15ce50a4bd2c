/*
 * Keeps a storage gauge in step with the inventory, but holds back while goods fly to it. Flights
 * call ReadyForResource before they start and HandleResourceArrived as they land; in between,
 * _opened makes HandleItemsChanged ignore inventory events. HideBar ends that state, and with it
 * the gauge follows the inventory again. The hiding timers are cancelled whenever a new flight is
 * announced, so a later flight keeps the bar up.
 */
#include "game/hud/UIInventoryBar.h"

#include "engine/motion/NodeTweens.h"
#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/interface/Fades.h"
#include "game/interface/controls/bars/UIProgressBar.h"

namespace game {

COMPONENT(UIInventoryBar)

void UIInventoryBar::Initialize() {
    UIBase::Initialize();
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnInventoryItemsChanged.Add(this, &UIInventoryBar::HandleItemsChanged);
    hub.OnInventoryUpgraded.Add(this, [this] { UpdateView(true); });
    // Nothing flies here: the bar is called and sent away again by the same two steps as for a
    // flight, and the icon shakes if the storage is full.
    hub.OnNotEnoughStorageShow.Add(this, [this] {
        ReadyForResource();
        HandleResourceArrived();
    });
    // The upper frame of a conversation would cut the bar in half.
    hub.OnConversationStart.Add(this, [this] { HideBar(); });
    // It would lie over the window's title, also for as long as goods still fly.
    hub.OnSomeOverlayActivate.Add(this, [this] {
        if (_isCalled && !_isShownWithHud)
            HideBar();
    });
    UpdateView(true);
}

// Hidden items take no space, so they matter only if they are the item that enlarges the storage.
// One pending call is enough for many changes, as UpdateView reads the totals when it runs.
void UIInventoryBar::HandleItemsChanged(const InventoryItemsEvent& change) {
    const cfg::Item* item = DB::instance->GameData.FindItem(change.ItemId);
    const bool takesSpace = item && !item->IsHidden;
    if (_opened || _catchingUp.IsPending() || !(takesSpace || item == DB::CurrencySettings().InventorySpaceItem))
        return;
    // The bar waits for a frame, since a flight for this gain would be announced only now.
    _catchingUp = NextFrameCall(this, [this] {
        // Asked again, because a flight may have claimed the bar during the wait.
        if (!_opened)
            UpdateView(true);
    });
}

void UIInventoryBar::SetShownWithHud(bool isShown) {
    _isShownWithHud = isShown;
    ToggleVisibility(_isCalled);
}

void UIInventoryBar::ToggleVisibility(bool isCalled) {
    _isCalled = isCalled;
    _showAnimation->SetBool("Show", _isCalled || _isShownWithHud);
}

void UIInventoryBar::ReadyForResource() {
    ToggleVisibility(true);
    _opened = true;
    // Either timer, left from an earlier flight, would otherwise hide the bar or clear _opened
    // while this one is in the air.
    _hideTimer.Cancel();
    _closeDelay.Cancel();
}

void UIInventoryBar::HandleResourceArrived() {
    constexpr float StaySeconds = 2;
    UpdateView(false);
    _closeDelay.Cancel();
    _closeDelay = DelayedCall(this, StaySeconds, [this] { HideBar(); });
}

void UIInventoryBar::HideBar(float delay) {
    ToggleVisibility(false);
    _hideTimer.Cancel();
    // _opened stays set during the delay, so the number does not jump while the bar is still
    // leaving.
    _hideTimer = DelayedCall(this, delay, [this] {
        _opened = false;
        UpdateView(true);
    });
}

void UIInventoryBar::UpdateView(bool isInstant) {
    constexpr float SecondsForAll = 2;
    const int used = InventoryManager::instance->UsedSpace(), total = InventoryManager::instance->TotalSpace();
    const auto shareOf = [total](int amount) { return static_cast<float>(amount) / std::max<float>(total, 1); };
    // Filling the whole storage would take two seconds. With 100 places, going from 40 to 65 takes
    // 0.25 * 2 = 0.5 seconds; a loss counts as 0 and shows at once. The divisor is at least 1, for
    // a storage without places.
    const float seconds = isInstant ? 0 : shareOf(std::max(used - _cachedUsedSpace, 0)) * SecondsForAll;
    const bool isFull = used >= total;
    _cachedUsedSpace = used;

    _bar->SetProgress(static_cast<float>(used), static_cast<float>(total),
                      {.Time = seconds, .AnimateText = seconds > 0, .KillPrevious = true});
    _count->Ink = isFull ? std::optional(_fullColor) : std::nullopt;
    _full->SetActive(isFull);
    SetOpacity(_progressFill, isFull ? 1 : Blend(0.5f, 1.0f, shareOf(used)));
    if (isInstant)
        return;
    if (!isFull)
        return BumpIcon();
    FinishTweens(_icon);
    ShakeRotation(this, _icon, {0, 0, 20}, 0.6f, 8, 0);
}

void UIInventoryBar::BumpIcon() {
    FinishTweens(_icon);
    PunchScale(this, _icon, Vec3(0.3f), 0.4f, 2, 0.5f);
}

}  // namespace game
