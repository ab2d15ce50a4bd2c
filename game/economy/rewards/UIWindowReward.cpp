#include "game/economy/rewards/UIWindowReward.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/layout/GridLayout.h"
#include "game/configuration/DB.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Items.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/economy/items/UIItemTooltip.h"
#include "game/economy/rewards/UIRewardResourceItem.h"
#include "game/farm/shop/UIWindowShop2.h"
#include "game/interface/ShowCopies.h"
#include "game/interface/flights/FlyAnimationsManager.h"

namespace game {

COMPONENT(UIWindowReward)

void UIWindowReward::Initialize() {
    UIWindowBase::Initialize();
    CanBeClosed = false;
    ComesUnasked = true;
    _buttonOk->OnClick.Add(this, &UIWindowReward::ButtonOkClicked);
    EventAggregator::instance->OnWindowTriedToActivate.Add(
        this, [this](std::type_index type) { _isShopWaiting |= type == typeid(UIWindowShop2); });
}

void UIWindowReward::SetContent(const RewardObject& reward) {
    _rewardObject = reward;
    _isShopWaiting = false;
    std::vector<GameDataItemWrapper> entries, currencies;
    for (const GameDataItemWrapper& entry : ShownEntriesOf(reward)) {
        const bool isCurrency = IsCurrency(DB::instance->GameData.FindItem(entry.Id));
        if (isCurrency ? _showCurrency && entry.Count > 0 : entry.Count > 0 || !IsGranted(entry))
            (isCurrency ? currencies : entries).push_back(entry);
    }
    std::ranges::stable_partition(entries, [this](const GameDataItemWrapper& entry) { return !IsGranted(entry); });
    entries.insert(entries.end(), currencies.begin(), currencies.end());
    ShowCards(entries);
    UpdateLayout(static_cast<int>(entries.size()));
}

void UIWindowReward::UpdateLayout(int cards) {
    Node* room = _grid->GetNode()->Parent();
    room->SetActive(cards > 0);
    // Of all numbers of rows, the lowest that leaves the cards largest.
    float largest = 0;
    for (int rows = 1; rows <= cards; ++rows) {
        const int columns = LinesFor(cards, rows);
        const Vec2 size = Vec2(columns, rows) * (_grid->CellSize() + _grid->Spacing()) - _grid->Spacing();
        const float scale = std::min({1.0f, _largestRoom.x / size.x, _largestRoom.y / size.y});
        if (scale <= largest)
            continue;
        largest = scale;
        _grid->SetColumns(columns);
        _grid->GetNode()->SetLocalScale(Vec3(scale));
        RectFrame::Of(room).SetSize(size * scale);
    }
}

bool UIWindowReward::IsGranted(const GameDataItemWrapper& entry) const {
    return std::ranges::any_of(_rewardObject.ItemsRewards, [&](const ItemPileState& pile) {
        return pile.ItemName == entry.Id && (pile.Type != ItemPileType::Items || pile.Count == entry.Count);
    });
}

void UIWindowReward::ShowCards(const std::vector<GameDataItemWrapper>& entries) {
    _elements.clear();
    auto entry = entries.begin();
    for (UIRewardResourceItem* card : ShowCopies(*_itemPrefab, *_grid->GetNode(), entries.size())) {
        if (IsGranted(*entry))
            card->ShowGain(*entry);
        else
            card->ShowUnlock(*entry, MarksUnlocks());
        card->GetNode()->SetName(entry++->Id);
        card->OnDragStart.RemoveAll(this);
        card->OnDragStart.Add(this, &UIWindowReward::ShowPopup);
        _elements.emplace_back(card);
    }
}

void UIWindowReward::Opened() {
    _clicked = false;
    _popup->Hide();
    PopInCards(0.1f);
    if (NeedToPlayRewardSound())
        SoundEngine::PlaySound("worker_lvlup_no_fly");
}

void UIWindowReward::PopInCards(float delay) {
    constexpr float SecondsApart = 0.1f;
    for (size_t index = 0; index < _elements.size(); ++index)
        _elements[index]->PopIn(delay + SecondsApart * static_cast<float>(index), 0.5f);
}

void UIWindowReward::ShowPopup(UIResourceItem* card) {
    _popup->Show(card, false);
}

void UIWindowReward::ButtonOkClicked() {
    if (std::exchange(_clicked, true))
        return;
    const std::string conversation = _rewardObject.Conversation;
    Close();
    if (!conversation.empty())
        EventAggregator::instance->HandleConversationWanted(conversation);
}

void UIWindowReward::HandleDeactivationStarted() {
    // Before anybody hears of it: a listener may fill the window with the next reward.
    if (_isShopWaiting)
        EventAggregator::instance->HandleCurrencyDropAnimationComplete();  // the counters catch up without flights
    else
        ShowAnimation();
    UIWindowBase::HandleDeactivationStarted();
}

void UIWindowReward::ShowAnimation() {
    constexpr float SecondsApart = 0.33f;
    FlightOptions options{.Type = FlyTypes::WindowDrop, .Order = 10};
    for (const UIRewardResourceItem* card : _elements) {
        const cfg::Item* item = DB::instance->GameData.FindItem(card->ItemId());
        if (!IsCurrency(item))
            continue;
        FlyAnimationsManager::instance->RunAddAnyItemAnimation(*item, _buttonOk->GetNode()->Position(), true, options);
        options.Delay += SecondsApart;
    }
    if (options.Delay > 0)
        FlyAnimationsManager::PlaySound();
}

}  // namespace game
