/*
 * Draws the rows and pages of the mailbox. A page owns its entries, sorts them and hands them to
 * its scroll list; each row then reads its own entry through `BaseData`. Rows decide nothing
 * themselves: clicks and sightings go up to the window above them, which updates the state, and
 * the news row redraws its marks afterwards.
 */
#include "game/community/mail/MailViews.h"

#include <algorithm>

#include <fmt/chrono.h>

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/community/mail/UIWindowMail.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/controls/lists/UIScrollList.h"

namespace game {
namespace {

constexpr float SecondsToSeeALetter = 1;

// Dereferenced without a check, so a row must sit somewhere below a `UIWindowMail` in the node
// tree.
UIWindowMail& WindowOf(const Component& row) {
    return *row.GetNode()->GetAbove<UIWindowMail>();
}

// Takes milliseconds and gives the day in the device's time zone. 86400000 becomes 86400 seconds,
// which in UTC reads 02/01/1970 in English and 02.01.1970 in other languages.
std::string DateCaption(int64_t unixTime) {
    const std::tm date = fmt::localtime(std::time_t(unixTime / 1000));
    const bool isEnglish = LocalizationEngine::CurrentLanguage() == LocalizationLanguage::en;
    return isEnglish ? fmt::format("{:%d/%m/%Y}", date) : fmt::format("{:%d.%m.%Y}", date);
}

}  // namespace

COMPONENT(UIMailRewardItem);
COMPONENT(UIMailNewsItem);
COMPONENT(UIMailView);

void UIMailRewardItem::Initialize() {
    ScrollListItem::Initialize();
    SetTimeToSee(SecondsToSeeALetter);
    // All three buttons share one handler, because the window chooses the action by the entry's
    // `RewardType` and not by the button.
    for (UIButton* button : {_rewardButton.Get(), _buildButton.Get(), _hireButton.Get()})
        button->OnClick.Add(this, [this] { WindowOf(*this).HandleTakeClick(*RewardData()); });
}

UIButton* UIMailRewardItem::TakeButton() const {
    return _rewardButton;
}

void UIMailRewardItem::SetContent(IScrollListItemData* data) {
    ScrollListItem::SetContent(data);
    const MailRewardItem& reward = *RewardData();
    _newMark->SetActive(!reward.Seen);
    _picture->SetPicture(reward.Icon);
    _caption->SetText(reward.Title);
    std::string description = reward.Description;
    // Tabs and line breaks are cut from a copy, so the entry keeps its text. A description made
    // only of them ends up empty and hides its node.
    std::erase_if(description, [](char letter) { return letter == '\t' || letter == '\n' || letter == '\r'; });
    _description->SetText(description);
    _description->GetNode()->SetActive(!description.empty());

    using enum MailRewardItem::Types;
    _rewardButton->Show(reward.RewardType == Items);
    _buildButton->Show(reward.RewardType == SceneObject);
    _hireButton->Show(reward.RewardType == Worker);
}

void UIMailRewardItem::HandleElementSeen() {
    ScrollListItem::HandleElementSeen();
    _newMark->SetActive(false);
    if (const MailRewardItem* reward = RewardData())
        WindowOf(*this).HandleRewardSeen(*reward);
}

void UIMailNewsItem::Initialize() {
    ScrollListItem::Initialize();
    SetTimeToSee(SecondsToSeeALetter);
    // The window sets `Seen` and `HasRead` on this very entry, so the marks must be redrawn after
    // the call, not before.
    _button->OnClick.Add(this, [this] {
        WindowOf(*this).HandleNewsItemClick(News());
        ShowMarks();
    });
}

void UIMailNewsItem::Enabled() {
    // A tick can reach a row that has no entry yet, and `News` dereferences without a check.
    EventAggregator::instance->OnSecondTick.Add(WhileActive(), [this] {
        if (BaseData())
            ShowTimeLeft();
    });
}

void UIMailNewsItem::SetContent(IScrollListItemData* data) {
    ScrollListItem::SetContent(data);
    const MailNewsItem& news = News();
    _caption->SetText(LocalizationEngine::GetLocalizedTerm(news.Texts.PreviewText));

    // A negative date, such as the default -1, means that the letter has none.
    _date->GetNode()->SetActive(news.StartDate >= 0);
    if (news.StartDate >= 0)
        _date->SetText(DateCaption(news.StartDate));
    ShowTimeLeft();
    ShowMarks();
}

void UIMailNewsItem::ShowTimeLeft() {
    // Milliseconds become whole seconds: 90500 left shows 90, while 999 gives 0 and hides the
    // timer. The default `EndDate` of -1 lies in the past, so such letters show no timer.
    const int64_t secondsLeft = (News().EndDate - TimeUtils::CurrentUnixTime()) / 1000;
    _timer->GetNode()->SetActive(secondsLeft > 0);
    if (secondsLeft > 0) {
        _timer->SetText(fmt::format("{} {}", TimeUtils::GetTimeCaption(float(secondsLeft)),
                                    LocalizationEngine::GetTerm("menu_remaining_short")));
    }
}

void UIMailNewsItem::HandleElementSeen() {
    ScrollListItem::HandleElementSeen();
    if (!BaseData())
        return;
    WindowOf(*this).HandleNewsSeen(News());
    ShowMarks();
}

// Seen and read are separate: a letter that was in view but never opened loses its new mark, yet
// keeps the background of an unread one.
void UIMailNewsItem::ShowMarks() {
    _newMark->SetActive(!News().Seen);
    _rewardMarker->SetActive(News().HasRewardToTake);
    _readBackground->SetActive(News().HasRead);
    _newBackground->SetActive(!News().HasRead);
}

void UIMailView::Activate(std::vector<Own<MailItem>> entries, bool keepsPlace) {
    _entries = std::move(entries);
    // Letters of the same date keep the order in which the window collected them.
    std::ranges::stable_sort(_entries, std::greater(), [](const Own<MailItem>& entry) { return entry->StartDate; });
    Show(true);
    UIScrollRect& view = _list->ScrollRect();
    // Measured before the content changes, since the range changes with it. With a range of 1000
    // and 300 passed, 700 are to come; if new letters stretch the range to 1200, the view goes to
    // 500.
    const Vec2 passed = view.Scrolled(), toCome = view.Range() - passed;
    _list->SetContent(_entries);
    // New letters lie on top, so what the player reads stays as far from the end.
    if (keepsPlace && passed.y > 0)
        view.SetScrolled(view.Range() - toCome);
    _nothing->SetActive(_entries.empty());
}

// The window puts off its refill while this is true.
bool UIMailView::IsMoving() const {
    const UIScrollRect& view = _list->ScrollRect();
    return view.IsDragged() || view.IsGliding() || view.Velocity() != Vec2(0);
}

}  // namespace game
