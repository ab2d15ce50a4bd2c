/*
 * Gives the counter its kinds: coins, city rating, experience and an item set by the template.
 * They name their item and adjust the hooks of CountPanel, such as TextFor() or
 * HandleCountAnimChange(). Experience has the most to do: ShowLevel() stores the level and what
 * the next one needs, TextFor() writes from that, and the bar is moved apart from the number.
 */
#include "game/economy/counters/CountPanels.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/GroupDigits.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/economy/CityLevelManager.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/interface/Fades.h"
#include "game/interface/controls/bars/ProgressBar.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/tooltips/TextTooltips.h"

namespace game {

COMPONENT(CoinsCountPanel)
COMPONENT(CityRatingCountPanel)
COMPONENT(ExperienceCountPanel)
COMPONENT(ParametrizedCountPanel)

void CurrencyCountPanel::Initialize() {
    CountPanel::Initialize();
    if (auto* button = GetNode()->Get<UIButton>())
        button->OnClick.Add(this, &CurrencyCountPanel::ShowBank);
}

void CurrencyCountPanel::TryUpdateView() {
    UpdateView(false);
}

std::string_view CoinsCountPanel::ItemName() const {
    return DB::CurrencySettings().SoftCurrencyItem->Id;
}

void CoinsCountPanel::ShowBank() {
    UIHelper::ShowBank(true, true, true, true, OnBankClosed, PrevWindow::MainScreen);
}

void CityRatingCountPanel::Initialize() {
    CountPanel::Initialize();
    _icon->SetPicture(CityLevelManager::instance->GetIconPathByAmount(ShownCount()));
    if (!_tooltip)
        return;
    GetNode()->Get<UIButton>()->OnClick.Add(this, [this] {
        const cfg::Item& rating = *DB::CurrencySettings().CityRatingItem;
        _tooltip->Show(this, rating.Name, rating.Description);
    });
}

std::string_view CityRatingCountPanel::ItemName() const {
    return DB::CurrencySettings().CityRatingItem->Id;
}

void CityRatingCountPanel::HandleCountAnimChange() {
    // The old icon ends its jump, begins another, and changes at the top of that.
    constexpr float BumpSeconds = 0.65f, ChangeSeconds = 0.15f;
    const std::string picture = CityLevelManager::instance->GetIconPathByAmount(ShownCount());
    // Cancelled before the comparison, so that a rating that falls back during the wait keeps the
    // icon it has.
    _iconChange.Cancel();
    if (picture == _icon->Picture())
        return;
    _iconChange = DelayedCall(this, BumpSeconds, [this, picture] {
        AnimateIcon();
        // The second wait goes into the same handle, so one Cancel() stops either stage. The
        // picture changes after 0.65 + 0.15 = 0.8 seconds.
        _iconChange = DelayedCall(this, ChangeSeconds, [this, picture] { _icon->SetPicture(picture); });
    });
}

void ExperienceCountPanel::Initialize() {
    CountPanel::Initialize();
    // The base has written the text with `_required` still 0; this reads the level and writes the
    // text again.
    ShowLevel();
    LevelManager::instance->ExperienceBar = this;
    EventAggregator::instance->OnSceneLoaded.Add(this, &ExperienceCountPanel::InitExperiencePanel);
    LocalizationEngine::OnLanguageChanged().Add(this, [this] { ShowCount(ShownCount()); });
    // Experience that comes without a flight has nobody else to move the bar.
    OnChangedWithoutFlight.Add(this, [] { LevelManager::instance->UpdateExperienceBarVisual(); });
}

std::string_view ExperienceCountPanel::ItemName() const {
    return DB::CurrencySettings().ExperienceItem->Id;
}

// Progress of 0.98 gives 0.95 and 0.5 stays 0.5; at the top level any progress gives 1.
float ExperienceCountPanel::FillFor(float progress) {
    constexpr float FullestBar = 0.95f;
    return LevelManager::instance->IsTopLevel() ? 1 : std::min(progress, FullestBar);
}

void ExperienceCountPanel::ShowLevel() {
    const LevelManager& levels = *LevelManager::instance;
    // Stores the new level and compares the old one in one go, so that repeated calls do nothing
    // until the level changes.
    if (std::exchange(_shownLevel, levels.CurrentLevel()) == levels.CurrentLevel())
        return;
    // Has to precede UpdateView(), as TextFor() reads it.
    _required = levels.ExperienceRequired();
    LevelText->SetText(std::to_string(_shownLevel));
    UpdateView(true);
}

Callback<> ExperienceCountPanel::ExpectFlight() {
    LevelManager& levels = *LevelManager::instance;
    if (levels.LevelingInProgress() || levels.IsReadyToLevelUp())
        levels.StartLevelupAnimation(true);
    // The base method runs here, as the capture is made, and not on landing: the gain must be
    // claimed before the counter catches up. On landing the number goes first, then the bar.
    return {this, [&levels, land = CountPanel::ExpectFlight()] {
                land();
                levels.UpdateExperienceBarVisual();
            }};
}

// The bar

void ExperienceCountPanel::InitExperiencePanel() {
    XPProgressBar->SetProgress(FillFor(LevelManager::instance->ExperienceProgress()));
    ShowLevel();
}

void ExperienceCountPanel::UpdateExperiencePanel(bool reset, float progress) {
    // Twice the bar's length: it runs full at leisure.
    constexpr float BeyondFull = 2, Delay = 0.2f;
    progress = FillFor(progress);
    const auto beginAgain = [this, progress] {
        XPProgressBar->SetProgress(0);
        XPProgressBar->SetProgress(progress, true);
    };
    // The bar is emptied when its full run is over. The level and the star don't wait for that:
    // UpdateExperienceLevel() runs at once.
    if (reset)
        XPProgressBar->SetProgress(BeyondFull, true, Delay, {this, beginAgain});
    else
        XPProgressBar->SetProgress(progress, true);
    UpdateExperienceLevel();
}

void ExperienceCountPanel::UpdateExperienceLevel() {
    ShowLevel();
    // Ends a punch still under way, so that the next one starts from the icon's normal scale.
    // AnimateIcon() does nothing in this class, so counting alone leaves the star still.
    FinishTweens(_icon->GetNode());
    PunchScale(this, _icon->GetNode(), Vec3(0.2f), 0.4f, 2, 0.5f);
    SetOpacity(XPBarLight, 1);
    Fade(this, XPBarLight, 0, 0.5f);
}

void ExperienceCountPanel::AnimateLevelUp(Callback<> onComplete) {
    const auto showNewLevel = [this, onComplete] {
        UpdateExperienceLevel();
        onComplete();
    };
    // A restart left over from HandleLevelUpWindowClose() would pull the bar away from its run to
    // 1.
    _barRestart.Cancel();
    XPProgressBar->SetProgress(1, true, 0, {this, showNewLevel});
}

void ExperienceCountPanel::HandleLevelUpWindowClose() {
    constexpr float PauseSeconds = 1.5f;
    // Another level-up is still being shown, and resetting the bar now would break into it.
    if (LevelManager::instance->LevelingInProgress())
        return;
    XPProgressBar->SetProgress(FillFor(0));
    UpdateView(true);
    _barRestart.Cancel();
    _barRestart = DelayedCall(this, PauseSeconds, [this] {
        XPProgressBar->SetProgress(FillFor(LevelManager::instance->ExperienceProgress()), true);
    });
}

// A loss doesn't start the counting by itself; ShowLevel() and HandleLevelUpWindowClose() set such
// a number outright.
bool ExperienceCountPanel::ShouldUpdateView(const InventoryItemsEvent& change) const {
    return change.DeltaCount > 0;
}

std::string ExperienceCountPanel::TextFor(int count) const {
    // A requirement beyond the range of int stands for the top level, so the cast below loses
    // nothing.
    const bool isTopLevel = _required > std::numeric_limits<int>::max();
    return isTopLevel ? LocalizationEngine::GetTerm("Reward_star_is_coin")
                      : fmt::format("{} / {}", GroupDigits(count), GroupDigits(static_cast<int>(_required)));
}

}  // namespace game
