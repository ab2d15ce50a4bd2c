-- What is missing for a price can be bought; too few gems or coins are told, and then nothing is taken.

local function holdings()
    return ("%d planks, %d nails, %d coins, %d gems"):format(count("Planks"), count("Nails"), count("Coin"), count("Boost"))
end

wait(1)
set_count("Planks", 1)
set_count("Coin", 600)
set_count("Boost", 10)
devkey("Small cost")
expect(sees("1/3") and sees("0/2") and sees("600/500"), "what is there and what is needed")
screenshot("cost.png")

-- Ten gems are too few for two planks and two nails.
step("UIWindowResourcesSpendBuild/_yesButton")
expect_equal(text("_costCaption"), "16", "the price of the rest")
screenshot("too-dear.png")
step("UIWindowResourcesBuy/_items", 0.5)
screenshot("tooltip.png")
sounds()
step("UIWindowResourcesBuy/_yesButton")
expect(sees("Not enough resources") and sounds():find("not_enough_things"), "the refusal is told")
screenshot("too-few-gems.png")
step("_buttonExp")  -- a tap beside the bank
expect_equal(on_top(), "UIWindowResourcesBuy", "what lay below the bank")
step("UIWindowResourcesBuy/_closeButton")
expect_equal(holdings(), "1 planks, 0 nails, 600 coins, 10 gems", "after the refusal")

-- They are enough for one of the two.
step("_resourceButton")
screenshot("one-row.png")
step("UIWindowResourcesBuy/_yesButton")
expect_equal(holdings(), "1 planks, 2 nails, 600 coins, 2 gems", "after buying the nails")
expect(sees("2/2"), "the window is back, and knows of them")

-- Buying the last missing thing pays the whole price.
set_count("Boost", 8)
step("UIWindowResourcesSpendBuild/_yesButton")
step("UIWindowResourcesBuy/_yesButton")
expect_equal(holdings(), "0 planks, 0 nails, 100 coins, 0 gems", "after buying the planks")
expect(not sees("UIWindowResourcesSpendBuild") and sounds():find("building_unwrap"), "it is done")
expect_equal(on_top(), "", "what the star has left behind")

-- Coins are not sold for gems.
set_count("Planks", 3)
set_count("Nails", 2)
devkey("Small cost")
step("UIWindowResourcesSpendBuild/_yesButton")
expect(sees("Not enough coins") and text("_amount") == "400", "the missing coins are named")
expect(not sees("UIWindowResourcesSpendBuild"), "in place of the window")
screenshot("too-few-coins.png")
step("UiPopupCurrencyPurchase/_closeButton")
step("UIWindowResourcesSpendBuild/_closeButton")

-- Time costs gems.
devkey("Speed-up")
expect(sees("Not enough gems"), "no gems, no question")
step("_closeButton")
set_count("Boost", 20)
devkey("Speed-up")
step("Speed up")
expect_equal(count("Boost"), 5, "the gems after an hour was skipped")

-- A story can open the storage at one of its goods.
script("putAll() scrollInventory('Axe')")
wait(1)
expect(sees("UIWindowInventory/" .. count("Axe")) and not sees("UIWindowInventory/" .. count("Wheat")), "it shows the axes")
step("UIWindowInventory/_closeButton")
script("clearStorage()")

-- What lies ready somewhere needs only to be fetched.
local kitchen = objects("EggFabric")[1]
set_count("Egg", 5)
queue(kitchen, "Recipe_EggBoiled")
advance(1)
wait(2)
step("_buttonRequests")
step("_acceptButton")
screenshot("missing-ready.png")
step("UIWindowResourcesBuy/_findButton")
wait(1)
expect(pointed():find("EggFabric"), "the way leads to the kitchen")
step(object(kitchen), 2)
expect(sees("UIWindowMix") and pointed():find("torage"), "and to its table")
screenshot("missing-found.png")
step("UIWindowMix/_closeButton")

for _, language in ipairs{"German", "Russian", "English"} do
    devkey(language)
    set_count("Boost", 20)
    for name, popup in pairs{["Large cost"] = "UIWindowResourcesSpendBuild", ["Speed-up"] = "UIWindowSpeedupConfirm",
                             ["Queue place"] = "UIPopupSlotBuy"} do
        devkey(name)
        screenshot(("%s-%s.png"):format(popup, language))
        local left, top, right, bottom = area(popup .. "/MainBackground")
        expect(left > 0 and top > 0 and right < 1 and bottom < 1, popup .. " fits the screen in " .. language)
        step(popup .. "/_closeButton")
    end
end
