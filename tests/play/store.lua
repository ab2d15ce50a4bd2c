-- The bank: gifts, a purchase cancelled, made and held up; a subscription through its week; the piggy bank.

local function buy(button)
    step(button)
    step("UIPopupTestStore/_payButton")
end

local function expect_gems(gems, what) expect_equal(count("Boost"), gems, what) end
local function close_bank() step("UIWindowBank/_closeButton") end

prepare("level-8")
set_count("Boost", 0)
wait(2)
screenshot("display.png")

step("_boostCountPanel")
screenshot("gems.png")
step("FreeGems/FreeButton")
expect_gems(2, "the day's gift")
expect(not sees("FreeGems/FreeButton") and sees("FreeGems/_timerText"), "comes once a day")

expect_equal(text("Gems1/_buyButton"), "0.99 USD", "the price on the card")
step("Gems1/_buyButton")
expect_equal(text("UIPopupTestStore/_price"), "0.99 USD", "the price in the store")
screenshot("test-store.png")
step("UIPopupTestStore/_cancelButton")
store("declining")
buy("Gems1/_buyButton")
expect_gems(2, "cancelled and declined")

store("on")
buy("Gems1/_buyButton")
expect_gems(42, "bought")
expect(not sees("UIWindowBank"), "the bank closes")
unpack_box()
expect_equal(text("_boostCountPanel/_countText"), "42", "the counter")
speak("de")
step("_boostCountPanel")
expect_equal(text("Gems1/_buyButton"), "0,99 USD", "the price as Germans write it")
close_bank()
speak("en")

-- The store keeps silent until the next start.
step("_boostCountPanel")
step("_coinsCountPanel")  -- turns the bank over
screenshot("coins.png")
expect(not sees("Gems4"), "only the coins' cards")
step("PageButton")
drag({0.85, 0.3}, {0.1, 0.3})
drag({0.85, 0.3}, {0.1, 0.3})
wait(1)
screenshot("everything.png")
store("stalling")
buy("Gems4/_buyButton")
expect_gems(42, "paid, but not reported")
step("Gems4/_buyButton")
expect(not sees("UIPopupTestStore"), "what is paid for is not asked for again")
store("on")
reopen()
wait(4)
expect_gems(892, "after the next start")
expect_equal(text("_boostCountPanel/_countText"), "892", "the counter")
expect_equal(open_purchases(), 0, "open purchases")

-- A week of gems, of which the third day is missed.
set_count("Boost", 0)
step("_boostCountPanel")
step("GemWeek/_tooltipButton")
screenshot("subscription-tooltip.png")
buy("SubscriptionTooltip/_buyButton")
step("SubscriptionTooltip/_closeButton")
screenshot("subscription-due.png")
step("_coinsCountPanel")
expect(sees("PageButton/GiftNotify"), "the coins' page says that gems are due beyond it")

-- A hand reminds of the day's gems, a minute after the last visit to the bank.
close_bank()
expect(not sees("PointingHand/Hand"), "no reminder at once")
for _ = 1, 70 do
    if not sees("PointingHand/Hand") then wait(1) end
end
expect(sees("PointingHand/Hand"), "the reminder")
screenshot("subscription-reminder.png")
step("_boostCountPanel")
expect(not sees("PointingHand/Hand"), "the reminder has done its work")

for day = 1, 7 do
    expect_equal(text("GemWeek/_collected"), ("Day %d of 7"):format(day), "the subscription")
    if day ~= 3 then step("GemWeek/_getRewardButton") end
    if day == 1 then screenshot("subscription-waiting.png") end
    advance(24.01)
    wait(1)
end
expect_gems(150, "six days' gems")
expect(sees("GemWeek/_buyButton") and sees("FreeGems/FreeButton"), "on sale again, and a new gift")
close_bank()

-- The piggy bank of the second week.
close_for(2)
wait(2)
set_count("Boost", 0)
open_piggy()
wait(1)
expect(not sees("_buy"), "an empty one is not sold")
step("HelpButton")
screenshot("piggy-hint.png")
step("UIPopupPiggyHint/_closeButton")
feed_piggy(60)
wait(0.2)
expect_equal(text("_buy"), "Open for 0.99 USD", "from the minimum on")
screenshot("piggy.png")
feed_piggy(500)
wait(0.2)
expect_equal(text("_buy"), "Open for 1.99 USD", "when it is full")
screenshot("piggy-full.png")

-- What it held comes while somebody talks, and its box waits for the end of that.
store("stalling")
buy("_buy")
store("on")
script("playConv('Chapter1/Chapter1_milestone_dialogue_1')")
wait(1)
script("restorePurchases()")
wait(2)
expect_gems(150, "all that it held")
expect(not sees("UILootBoxReward"), "nothing opens below a conversation")
step("ConversationPlayer/_skipButton")
unpack_box()
open_piggy()
wait(1)
expect_equal(text("_accumulated"), "0", "afterwards")

server("refusing", "/exclusive/list")
reopen()
wait(2)
server("on")
wait(31)
step("_boostCountPanel")
expect(sees("UIWindowBank"), "the bank opens once the server has recovered")

store("off")
reopen()
wait(2)
step("_boostCountPanel")
expect(sees("UIPopupBankError"), "without a store the bank is closed")
