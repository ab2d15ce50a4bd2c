-- The server's offers take turns, count down, are bought and run out. Others come at moments of need.

local function buy()
    step("_buttonBuy")
    step("UIPopupTestStore/_payButton")
    unpack_box()
end

local function expect_title(title, what) expect_equal(text("UIWindowOffers/_title"), title, what) end

local function icons()
    local names = {}
    for id = 100, 400, 100 do
        if sees("Offer " .. id) then names[#names + 1] = id end
    end
    return table.concat(names, " ")
end

prepare("level-8")
make_offers()
close_for(49)
wait(5)
expect_title("Builder’s crate", "what ends soonest opens by itself")
expect_equal(text("UIWindowOffers/_priceText"), "1.99 USD", "its price")
screenshot("crate.png")
step("_arrowLeft")
expect_title("A helping hand", "back from the first")
step("_skillItems")
screenshot("worker.png")
step("_arrowLeft")
screenshot("oven.png")
step("UIWindowOffers/_closeButton")
wait(4)
expect(not sees("UIWindowOffers"), "no other opens by itself")

local turns = {}
for _ = 1, 3 do
    turns[#turns + 1] = icons()
    wait(6)
end
table.sort(turns)
expect_equal(table.concat(turns, ", "), "100 200, 100 300, 100 400", "the piggy bank stays, and the others take turns")
feed_piggy(60)
wait(0.2)
expect_equal(text("Offer 100/_timerTextNormal"), "60", "what the piggy bank holds")
screenshot("display.png")

step("Offer 100")
step("UIWindowPiggyBank/_arrowRight")
wait(0.5)
expect_title("Builder’s crate", "on from the piggy bank")
step("_arrowRight")
set_count("Boost", 0)
buy()
expect_equal(count("Boost"), 80, "the village green's gems")
expect(reported():find('"PurchaseCompleted","parameters":{"TimeLeft":%d+,"BundleName":"300_[^\n]*"OffersAvailable":3}'),
       "three offers of four are left")
expect(not sees("UIWindowOffers"), "what is bought closes")
step("_buttonMail")
step("_buildButton")
step("Accept")
expect_equal(#objects("Bakery_premium"), 1, "the village oven may stand at once, whatever the level")

for _ = 1, 12 do
    if not sees("Offer 200") then wait(0.6) end
end
wait(0.5)
step("Offer 200")
advance(22.9)
wait(1)
expect(text("_timerCaption"):find("^5"), "five minutes are left")
advance(0.2)
wait(2)
expect(not sees("UIWindowOffers"), "what has run out closes")
expect_equal(icons(), "100 400", "what is left")
step("Offer 400")
expect(not sees("_arrowRight"), "one offer has no arrows")
step("UIWindowOffers/_closeButton")

-- Now the piggy bank ends soonest, and opens at each start.
restart()
wait(0.5)
step("Offer 100")
step("UIWindowPiggyBank/_closeButton")
wait(4)
expect(not sees("UIWindowPiggyBank"), "what the player has just looked at stays closed")

restart()
script("playConv('Chapter1/Chapter1_milestone_dialogue_1')")
wait(8)
expect(not sees("UIWindowPiggyBank"), "an offer waits for the end of a conversation")
step("_skipButton")
wait(4)
step("UIWindowPiggyBank/_closeButton")
restart()
wait(8)
expect(not sees("UIWindowPiggyBank"), "one offer a day opens by itself")

-- Moments of need.
local function go_to_the_bank()
    set_count("Boost", 0)
    devkey("Speed-up")
    step("_toBankButton")
end

local function leave_the_bank()
    go_to_the_bank()
    step("UIWindowBank/_closeButton")
end

local function give_up_on_the_storage()
    step("_buttonStorage")
    step("_upgradeButton")
    step("UIWindowResourcesSpendBuild/_closeButton")
    step("UIWindowInventory/_closeButton")
    wait(3)
end

local function expect_offer(isShown, what) expect_equal(sees("UIWindowTriggerOffers"), isShown, what) end

go_to_the_bank()
step("FreeGems/FreeButton")
expect(sees("PageButton/GiftNotify"), "there are coins to take, too")
step("UIWindowBank/_closeButton")
wait(4)
expect_offer(false, "after a gift")
step("_boostCountPanel")
step("PageButton")
step("UIWindowBank/_closeButton")
wait(4)
expect_offer(false, "after a look round the bank")
leave_the_bank()
step("_buttonShop")
wait(3)
expect_offer(false, "while the shop is open")
step("UIWindowShop2/_closeButton")
expect_offer(false, "the delay begins anew")
show_me("Building", "EggFabric", 1)
wait(3)
expect(pointed() ~= "", "the pointer still shows the way")
expect_offer(false, "while somebody looks where it points")
wait(5)
screenshot("bank-offer.png")
tap({0.03, 0.5})
step("UIWindowTriggerOffers/_closeButton")
screenshot("pass-it-up.png")
step("_cancelButton")
buy()
expect_equal(count("Boost"), 70, "the offer's gems, once")

for _, material in ipairs({"Planks", "Nails", "Bricks"}) do set_count(material, 0) end
advance(35)
give_up_on_the_storage()
expect_offer(false, "within a day and a half of one that was bought")
advance(1)
give_up_on_the_storage()
screenshot("storage.png")
step("_buttonBuy")
unpack_box()
expect_equal(count("Boost") .. " " .. count("Planks"), "40 4", "paid with gems")

set_count("Planks", 0)
advance(37)
give_up_on_the_storage()
expect_offer(false, "within its own three days")
leave_the_bank()
wait(3)
step("UIWindowTriggerOffers/_closeButton")
step("_confirmButton")
expect_offer(false, "rejected")

-- The next week brings a hero, who introduces herself before her offer.
close_for(48)
wait(5)
for _ = 1, 6 do step{0.5, 0.5} end
expect_title("Marigold to the rescue", "after the conversation")
screenshot("marigold.png")
buy()
wait(8)
step{0.5, 0.3}
wait(2)
screenshot("marigold-arrived.png")
expect_equal(hero_level("Marigold"), 1, "she has joined")
close_for(72)
close_for(264)
wait(2)
expect(sees("Offer 100") and not sees("Offer 500"), "she is not sold twice")
