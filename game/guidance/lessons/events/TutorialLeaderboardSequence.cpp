/*
 * Walks the player from a level-up to the leaderboard and on to the order board. The first half
 * opens the leaderboard and explains the player's card and its score; the second tries to make the
 * first slot's order a scoring one, opens the orders and finds a sticker to press. Later steps
 * read card and sticker through the windows opened before them, so the order of the steps matters.
 */
#include "engine/core/Random.h"
#include "game/community/LeaderboardManager.h"
#include "game/community/leaderboards/LeaderboardButton.h"
#include "game/community/leaderboards/LeaderboardCard.h"
#include "game/community/leaderboards/UIWindowLeaderboard.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Leaderboards.h"
#include "game/guidance/lessons/events/WindowSteps.h"
#include "game/hud/UIHUD.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/window/UIWindowRequestList.h"
#include "game/player/state/OrderStates.h"
#include "game/story/quests/windows/UIProgressNotify.h"

namespace game {

/// Starts the first leaderboard, and shows the player's place on it and the orders that score.
class TutorialLeaderboardSequence : public AbstractTutorialSequence {
    // The values serve as bubble indices in the lesson's settings, so they must keep the order of
    // the bubbles there.
    enum Bubble { BoardButton, OwnPlace, OwnScore, Close, Order, Points };
    static constexpr TutorialType Kind = TutorialType::FakeLeaderboard;

    void Initialize() override {
        UseSettings(DB::instance->GameData.TutorialLeaderboard());
        // A leaderboard that is already done ends the lesson before another is started. The start
        // itself is tried again after a reload, while the event is sent just on the first run.
        if (LeaderboardManager::instance->TutorialLeaderboardIsDone())
            return Finish();
        LeaderboardManager::instance->TryStartFakeLeaderboard();
        if (!IsAfterReload())
            SendEvent("Fake_Leaderboard_Start", Kind);
    }

    void CreateSequence() override {
        Part("LevelUp").Then(AwaitFreeScreen).Do([] { UIManager::instance->HUD->DailyProgressNotify()->Clear(); });
        Part("Conversation").Talk(0);
        Part("Leaderboard")
            .Then(AwaitFreeScreen)
            .Then(
                OpenWindow(_window), [] { return UIManager::instance->HUD->ButtonLeaderboard(); }, BoardButton)
            .Do(Reporting("Look_at_place", Kind))
            .Explain([this] { return _window->CachedPlayerItem(); }, OwnPlace)
            .Do(Reporting("Look_at_score", Kind))
            .Explain([this] { return Score(); }, OwnScore)
            .Do(Reporting("Finger_to_Close_Leaderboard", Kind))
            .Do([this] { KeepInView(_window->CachedPlayerItem()); })
            .Tap([this] { return _window->CloseButton(); }, Close, [this] { return !_window->IsShowing(); });
        Part("RequestBoard")
            .Then(AwaitFreeScreen)
            .Do(MarkFirstOrder)
            .Do(Reporting("Finger_to_Orderboard", Kind))
            .Then(
                OpenWindow(_requestWindow), [] { return UIManager::instance->HUD->ButtonRequests(); }, std::nullopt)
            .Do([this] { FindSticker(); })
            .Then(
                Press, [this] { return _sticker.Get(); }, Order)
            .Do(Reporting("Look_at_Order_Score", Kind))
            .Explain([this] { return _sticker->LeaderboardBack(); }, Points);
        Part("Finish").Do(Reporting("Fake_Leaderboard_Finish", Kind));
    }

    // Null while the player has no card, which the explaining step then receives as its target.
    Node* Score() const {
        const LeaderboardCard* card = _window->CachedPlayerItem();
        return card ? card->ScoreTransform() : nullptr;
    }

    static void MarkFirstOrder() {
        BoardRequestsManager& board = *BoardRequestsManager::instance;
        RequestSlot& slot = *board.GetSlot(0);
        // For an empty slot the timer is run out and the board updated, so that an order can
        // arrive at once. The slot is held by reference, so the test below sees what the update
        // has put there.
        if (!slot.Request) {
            slot.timerUntilNext.ForceComplete();
            board.UpdateRequests();
        }
        const auto grades = DB::instance->GameData.List<cfg::LeaderboardRequestSettings>();
        // The order stays as it is if there is none, if it is an ad, if no grade exists to draw
        // from, or if it already scores. The last case keeps the grade of an order that was marked
        // in an earlier run.
        if (!slot.Request || IsAd(slot.Request.Get()) || grades.empty() || Scores(slot.Request.Get()))
            return;
        slot.Request->Type = OrderType::Leaderboard;
        slot.Request->LeaderboardRequestId = grades[Random::Shared().Range(0, static_cast<int>(grades.size()))].Id;
    }

    static bool Scores(const RequestState* order) {
        return order && BoardRequestsManager::RequestHasLeaderboardScore(*order);
    }

    void FindSticker() {
        // The refresh comes before the search, which takes the first scoring sticker. That needn't
        // be the order in slot 0: an ad there is left unmarked, yet another order may score.
        _requestWindow->UpdateStickersContent(true);
        const auto& stickers = _requestWindow->Stickers;
        const auto found = std::ranges::find_if(stickers, [](const auto& each) { return Scores(each->Request()); });
        if (found == stickers.end())
            return Finish();
        _sticker = *found;
        SendEvent("Look_at_Special_Order", Kind);
    }

    Ref<UIWindowLeaderboard> _window;
    Ref<UIWindowRequestList> _requestWindow;
    Ref<UIRequestListItem> _sticker;
};

LESSON(TutorialLeaderboardSequence)

}  // namespace game
