#include "game/production/staff/UIWorkerPanel.h"

#include <algorithm>

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/RectFrame.h"
#include "engine/ui/paint/Image.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/SoundEngine.h"
#include "game/interface/Views.h"
#include "game/interface/controls/lists/UIScrollRect.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/flights/Flight.h"
#include "game/people/cards/UIContextMenuWorkersListItem.h"
#include "game/people/cards/UIInviteWorker.h"
#include "game/people/workers/BuildingObjectBase.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/WorkersManager.h"
#include "game/production/staff/UIWorkerListProduction.h"

namespace game {

COMPONENT(UIWorkerPanel)

namespace {

/// How far the closed panel lies below its place.
constexpr float HiddenPanelY = -700;

bool IsAcademy(const IWorkersTarget* workplace) {
    return workplace && workplace->BuildingData().Type == cfg::SceneObjectType::Academy;
}

}  // namespace

void UIWorkerPanel::Initialize() {
    UIBase::Initialize();
    _inviteCard->OnItemClicked.Add(this, [this] { SelectItem(*_inviteCard, true); });
}

void UIWorkerPanel::SetContext(BuildingObjectBase& device, int slotId, UIWorkerListProduction& window) {
    _contextDevice = &device;
    _inviteCard->Building = &device;
    _slotId = slotId;
    _parentWindow = &window;
}

// Coming and going

void UIWorkerPanel::TogglePanel(bool doShow, bool animate, bool force) {
    if (!force && !CanToggle())
        return;
    _switchSequence.Stop();
    _slide.Stop();
    Deselect();
    _isOpened = doShow;
    if (doShow)
        ShowPanel(animate);
    else
        HidePanel(animate);
}

void UIWorkerPanel::ShowPanel(bool animated) {
    Show(true);
    _inviteCard->Show(WorkersManager::instance->FreeWorkersCount() < 1 && !_contextDevice->HasWorker());
    UpdateWorkerList();
    FitToCards();
    UpdateScrolling();
    _scrollRect->SetScrolled(Vec2(0));
    if (_inviteCard->IsVisible())
        SelectItem(*_inviteCard, false);
    else if (!_items.empty() && !_items.front()->Locked)
        SelectItem(*_items.front(), false);

    _animationTarget->SetLocalPosition({0, animated ? HiddenPanelY : 0, 0});
    if (animated)
        _slide = TweenLocalPosition(this, _animationTarget, Coordinate::Y, 0, SlideSeconds).With(Ease::OutBack);
}

/// Makes the tray no wider than its cards, as a young farm has few workers.
void UIWorkerPanel::FitToCards() {
    constexpr float Frame = 16, Narrowest = 760;
    const float cards = RectFrame::Of(_contentTransform).PreferredWidth() + Frame;
    const float spare = std::max(RectFrame::Of(this).Width() - std::max(cards, Narrowest), 0.0f);
    RectFrame::Of(_animationTarget).SetMargins({spare / 2, 0, spare / 2, 0});
}

void UIWorkerPanel::HidePanel(bool animated) {
    if (!animated || !IsVisible())
        return Show(false);
    _slide = TweenLocalPosition(this, _animationTarget, Coordinate::Y, HiddenPanelY, SlideSeconds)
                 .With(Ease::InBack)
                 .OnComplete([this] { Show(false); });
}

void UIWorkerPanel::CloseByItself() {
    TogglePanel(false, true, true);
    OnPanelClosedInner.Raise();
}

void UIWorkerPanel::SetScrollEnabled(bool isEnabled) {
    _scrollEnabledExternal = isEnabled;
    UpdateScrolling();
}

void UIWorkerPanel::UpdateScrolling() {
    _scrollRect->DragEnabled = _scrollEnabledExternal && CanToggle();
}

// The cards

void UIWorkerPanel::UpdateWorkerList() {
    UpdateWorkers();
    SetWorkerItems();
}

void UIWorkerPanel::UpdateWorkers() {
    std::vector<Ref<Card>> cards;
    for (FarmWorker* worker : WorkersManager::instance->GetTotalWorkers()) {
        Card* card = CardOf(worker);
        if (!card) {
            card = Views::Create<Card>("People/WorkerListCard", _contentTransform);
            card->GetNode()->SetName(fmt::format("Card of worker {}", worker->WorkerId()));
            card->SetContent(worker);
            card->OnItemClicked.Add(this, [this, card] { SelectItem(*card, true); });
            card->OnWorkerAssignClicked.Add(this, &UIWorkerPanel::WorkerAssignClicked);
            card->OnWorkerRemoveClicked.Add(this, &UIWorkerPanel::WorkerRemoveClicked);
        }
        cards.emplace_back(card);
    }
    for (Card* old : std::exchange(_items, std::move(cards))) {
        if (!old->Data)
            old->GetNode()->Destroy();
    }
}

void UIWorkerPanel::SetWorkerItems() {
    const WorkersManager& workers = *WorkersManager::instance;
    const FarmWorker* slotWorker = _contextDevice->GetWorker(_slotId);
    const FarmWorker* suggested = workers.OverrideSelectionWorker;
    const bool freeOnesFirst = !slotWorker && !IsAcademy(_contextDevice) && workers.AnyWorkerFree();
    for (Card* card : _items) {
        card->Refresh(_contextDevice, true);
        UpdateLock(*card, freeOnesFirst);
        card->ToggleStudying(card->Locked && IsAcademy(card->Data->BuildingTarget()));
        card->ToggleAssigned(!card->Locked && !suggested && card->Data == slotWorker);
    }

    const FarmWorker* chosen = suggested ? suggested : slotWorker;
    std::ranges::stable_sort(_items, {}, [&](const Card* card) {
        const FarmWorker& worker = *card->Data;
        return std::tuple(card->Locked, &worker != chosen, worker.BuildingTarget() != nullptr,
                          !worker.TryGetSkill(*_contextDevice));
    });
    for (const Card* card : _items)
        card->GetNode()->SetAsLastSibling();
}

void UIWorkerPanel::UpdateLock(Card& card, bool freeOnesFirst) const {
    const FarmWorker& worker = *card.Data;
    const IWorkersTarget* workplace = worker.BuildingTarget();
    std::optional<Localization> reason =
        workplace && freeOnesFirst ? UIHelper::FreeWorkersLock() : _contextDevice->CanAssignWorker(worker).Refusal;
    if (!reason && workplace)
        reason = workplace->CanFreeWorker(worker).Refusal;
    card.UpdateLocked(reason.has_value(), reason);
}

UIWorkerPanel::Card* UIWorkerPanel::CardOf(const FarmWorker* worker) const {
    const auto found = std::ranges::find(_items, worker, [](const Card* card) { return card->Data.Get(); });
    return worker && found != _items.end() ? found->Get() : nullptr;
}

// Choosing

void UIWorkerPanel::SelectItem(UIWorkerPanelElement& item, bool focus) {
    if (!CanToggle() || !_isOpened)
        return;
    if (auto* card = dynamic_cast<Card*>(&item); card && card->Locked) {
        UIHelper::ShowWorkerLockedReason(card->LockReason ? &*card->LockReason : nullptr);
        return card->HandleBlockedClick();
    }
    if (focus)
        item.Focus();
    if (_lastSelected == &item)
        return;
    if (focus)
        item.PlayClickSound();
    Deselect();
    _lastSelected = &item;
    item.ToggleSelected(true);
}

void UIWorkerPanel::Deselect() {
    if (UIWorkerPanelElement* selected = std::exchange(_lastSelected, nullptr))
        selected->ToggleSelected(false);
}

UIWorkerPanel::Card* UIWorkerPanel::GetFirstWorker() {
    if (_items.empty())
        return nullptr;
    SelectItem(*_items.front(), true);
    return _items.front();
}

UIWorkerPanel::Card* UIWorkerPanel::GetFreeWorkerSlot() const {
    const auto found =
        std::ranges::find_if(_items, [](const Card* card) { return card->Data && card->Data->IsFree(); });
    return found != _items.end() ? found->Get() : nullptr;
}

UIWorkerPanel::Card* UIWorkerPanel::SelectedWorkerCard() const {
    return dynamic_cast<Card*>(_lastSelected.Get());
}

UIButton* UIWorkerPanel::SuggestedButton() const {
    return _lastSelected ? _lastSelected->AssignButton() : nullptr;
}

// Putting to work, and taking off

void UIWorkerPanel::WorkerAssignClicked(Card* card) {
    if (card != SelectedWorkerCard())
        return SelectItem(*card, true);
    IWorkersTarget* workplace = card->Data->BuildingTarget();
    if (RemoveWarningDisabled || !IsAcademy(_contextDevice) || !workplace)
        return HandleWorkerAssign(*card);
    WorkersManager::instance->OpenWorkerRemovePopup(*workplace, {card, [this, card] { HandleWorkerAssign(*card); }});
}

void UIWorkerPanel::HandleWorkerAssign(Card& card) {
    Card* previous = CardOf(_contextDevice->GetWorker(_slotId));
    if (WorkersManager::instance->TrySetWorker(*_contextDevice, false, "", card.Data->WorkerId(), _slotId))
        ShowSwitchAnim(previous, &card);
}

void UIWorkerPanel::ShowSwitchAnim(Ref<Card> previous, Ref<Card> card) {
    constexpr float PlacesChange = 0.7f, PanelCloses = 2.3f;
    Deselect();
    card->ToggleAssignEnabled(false);
    if (previous)
        previous->ToggleAssignEnabled(false);

    const Image& portrait = *card->CharacterImage();
    const auto land = [this] {
        SoundEngine::PlaySound("worker_pop");
        _parentWindow->HandlePortraitLanded();
    };
    Fly(this, {.Picture = portrait.Picture(),
               .From = UIHelper::GetGlobalPosition(portrait.Frame()),
               .FromCanvas = true,
               .To = _parentWindow->FlyPortraitTarget(),
               .Options = {.Size = portrait.Frame().Height()},
               .Speed = 9,
               .OnReachOffset = {_parentWindow->WhileOpen(), land}});

    const auto changePlaces = [previous, card] {
        card->UpdateWorkerPlace(true);
        if (previous) {
            previous->UpdateWorkerPlace(true);
            previous->ToggleAssigned(false);
        }
    };
    _switchSequence =
        TweenSequence(this).InsertCall(PlacesChange, changePlaces).InsertCall(PanelCloses, [this] { CloseByItself(); });
    UpdateScrolling();
}

void UIWorkerPanel::WorkerRemoveClicked() {
    _parentWindow->HandlePortraitLanded();
    CloseByItself();
}

}  // namespace game
