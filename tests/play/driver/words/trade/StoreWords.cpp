// The test store and the piggy bank.

#include "engine/web/Web.h"
#include "game/interface/UIManager.h"
#include "game/store/BillingManager.h"
#include "game/store/bank/UIWindowPiggyBank.h"
#include "game/store/billing/TestStore.h"
#include "game/store/rating/RateManager.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

using namespace game;

// Registers script words that set the test store's behaviour, fetch the store page and work the
// piggy bank. The behaviour lives in the static `TestStore::Habit`, so it holds until the next
// change.
const Words storeWords([](Script& script, Player& player) {
    script.Register("store", [](std::string mood) {
        // A misspelt mood throws before anything is changed.
        if (mood != "on" && mood != "off" && mood != "declining" && mood != "stalling")
            throw std::runtime_error(fmt::format("The store cannot be '{}'", mood));
        // The whole habit is replaced, so no earlier mood lingers; "on" leaves all three flags
        // false.
        TestStore::Habit = {
            .IsUnreachable = mood == "off", .Declines = mood == "declining", .Stalls = mood == "stalling"};
    });
    script.Register("open_purchases", [] { return static_cast<int>(TestStore::OpenPurchases().size()); });
    script.Register("store_page", [&player] {
        std::string page;
        const Own<Object> browser = Make<Object>();
        Web::Get(browser.Get(), RateManager::StoreLink(), [&page](const Web::Response& answer) { page = answer.Body; });
        // The answer arrives through a callback that fills `page`; if none has come by the end of
        // the wait, the text is empty.
        player.Wait(0.5f);
        return page;
    });
    script.Register("feed_piggy", [](int gems) { BillingManager::instance->PiggyBank().UpdateAccumulated(gems); });
    script.Register("open_piggy", [] {
        const OfferData* offer = BillingManager::instance->PiggyBank().CurrentPiggyOffer();
        // Stops the script with a clear message, as the window needs an offer to show.
        if (!offer)
            throw std::runtime_error("No piggy bank is on offer");
        UIManager::instance->EnqueueWindow<UIWindowPiggyBank>()->SetContent(*offer);
    });
});

}  // namespace
}  // namespace play
