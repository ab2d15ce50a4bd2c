/*
 * Supplies what each kind of counter adds to CountPanel: the item it counts, and its own reaction
 * to clicks, changes and animations. Currency counters compare the number on show with the
 * inventory before they redraw, and open the bank from their button. The city rating swaps its
 * icon as the amount grows. The experience counter keeps the level and the amount it requires,
 * which ShowLevel must refresh before the text is built.
 */
#include "game/hud/counters/CountPanels.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/core/texts/GroupDigits.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/core/time/TimeUtils.h"
#include "game/economy/CityLevelManager.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/hud/UIHelper.h"
#include "game/interface/Fades.h"
#include "game/interface/controls/bars/ProgressBar.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/store/SubscriptionManager.h"

namespace game {

COMPONENT(CoinsCountPanel)
COMPONENT(BoostCountPanel)
COMPONENT(CityRatingCountPanel)
COMPONENT(ExperienceCountPanel)
COMPONENT(ParametrizedCountPanel)
COMPONENT(StarCountPanel)

void CurrencyCountPanel::Initialize() {
    CountPanel::Initialize();
    // The button is optional; a counter without one only shows its number.
    if (auto* button = GetNode()->Get<UIButton>())
        button->OnClick.Add(this, &CurrencyCountPanel::ShowBank);
}

void CurrencyCountPanel::TryUpdateView() {
    if (ShownCount() != InventoryManager::instance->Count(ItemName()))
        UpdateView(false);
}

std::string_view CoinsCountPanel::ItemName() const {
    return DB::CurrencySettings().SoftCurrencyItem->Id;
}

void CoinsCountPanel::ShowBank() {
    UIHelper::ShowBank(true, true, true, true, OnBankClosed, PrevWindow::MainScreen);
}

void BoostCountPanel::Initialize() {
    CurrencyCountPanel::Initialize();
    if (UseReminder)
        ReminderManager::instance->AddReminderTarget(this);
}

std::string_view BoostCountPanel::ItemName() const {
    return DB::CurrencySettings().HardCurrencyItem->Id;
}

void BoostCountPanel::ShowBank() {
    if (UseReminder) {
        // Opening the bank counts as having seen the hand, so the quiet minute starts here too.
        HandleShown();
        ReminderManager::instance->CancelPointer(this);
    }
    UIHelper::ShowBank(false, true, true, true, {}, PrevWindow::MainScreen);
}

// _quietUntil begins at 0, so a waiting reward can show the hand right away. After HandleShown at
// second 1000 the hand is held back up to and including second 1060.
bool BoostCountPanel::NeedShowArrow() const {
    return SubscriptionManager::instance->HasRewardToCollect() && TimeUtils::CurrentUnixTimeSeconds() > _quietUntil;
}

void BoostCountPanel::HandleShown() {
    _quietUntil = TimeUtils::CurrentUnixTimeSeconds() + 60;
}

void CityRatingCountPanel::Initialize() {
    CountPanel::Initialize();
    _icon->SetPicture(CityLevelManager::instance->GetIconPathByAmount(ShownCount()));
}

std::string_view CityRatingCountPanel::ItemName() const {
    return DB::CurrencySettings().CityRatingItem->Id;
}

void CityRatingCountPanel::HandleCountAnimChange() {
    // The old icon ends its jump, begins another, and changes at the top of that.
    constexpr float BumpSeconds = 0.65f, ChangeSeconds = 0.15f;
    const std::string picture = CityLevelManager::instance->GetIconPathByAmount(ShownCount());
    // Cancelled before the comparison: if the amount returns to the range of the current icon
    // during the wait, the planned change must not happen.
    _iconChange.Cancel();
    if (picture == _icon->Picture())
        return;
    // The new picture appears 0.65 + 0.15 = 0.8 seconds after the count changed. Both steps share
    // _iconChange, so one Cancel stops whichever is pending.
    _iconChange = DelayedCall(this, BumpSeconds, [this, picture] {
        AnimateIcon();
        _iconChange = DelayedCall(this, ChangeSeconds, [this, picture] { _icon->SetPicture(picture); });
    });
}

void ExperienceCountPanel::Initialize() {
    CountPanel::Initialize();
    ShowLevel();
    // The same count is shown again because at the top level its text is a translated term.
    LocalizationEngine::OnLanguageChanged().Add(this, [this] { ShowCount(ShownCount()); });
}

std::string_view ExperienceCountPanel::ItemName() const {
    return DB::CurrencySettings().ExperienceItem->Id;
}

float ExperienceCountPanel::FillFor(float progress) {
    constexpr float FullestBar = 0.95f;
    // Progress of 0.5 stays 0.5, while 0.99 is drawn as 0.95; only the top level gives 1.
    return LevelManager::instance->IsTopLevel() ? 1 : std::min(progress, FullestBar);
}

void ExperienceCountPanel::ShowLevel() {
    const LevelManager& levels = *LevelManager::instance;
    // The exchange stores the new level and compares the old one with it, so a repeated call for
    // the same level does no work.
    if (std::exchange(_shownLevel, levels.CurrentLevel()) == levels.CurrentLevel())
        return;
    // Has to be set before UpdateView, since TextFor reads it.
    _required = levels.ExperienceRequired();
    LevelText->SetText(std::to_string(_shownLevel));
    UpdateView(true);
}

void ExperienceCountPanel::AnimStart() {
    FinishTweens(_icon->GetNode());
    PunchScale(this, _icon->GetNode(), Vec3(0.2f), 0.4f, 2, 0.5f);
    SetOpacity(XPBarLight, 1);
    Fade(this, XPBarLight, 0, 0.5f);
}

bool ExperienceCountPanel::ShouldUpdateView(const InventoryItemsEvent& change) const {
    return change.DeltaCount > 0;
}

std::string ExperienceCountPanel::TextFor(int count) const {
    // A requirement beyond the range of int marks the top level. That test also keeps the cast
    // below within range.
    const bool isTopLevel = _required > std::numeric_limits<int>::max();
    return isTopLevel ? LocalizationEngine::GetTerm("Reward_star_is_coin")
                      : fmt::format("{} / {}", GroupDigits(count), GroupDigits(static_cast<int>(_required)));
}

}  // namespace game
