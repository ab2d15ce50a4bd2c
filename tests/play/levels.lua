-- Every level is celebrated, whatever the player is doing, and the names of all that it brings fit on their cards.

local function coins_after(action)
    local before = count("Coin")
    action()
    return count("Coin") - before
end

-- Behind an open window: the celebration waits, also if the game closes first, and the reward comes with it, once.
wait(1)
step("_buttonShop", 1)
expect_equal(coins_after(function() earn("Experience", 18) wait(5) end), 0, "the coins while the shop is open")
expect_equal(on_top(), "UIWindowShop2", "the window that the player has opened")
restart()
wait(4)
expect_equal(text("_levelCaption"), "2", "the level that is celebrated after a restart")
expect_equal(count("Coin"), 200, "its coins")
step("Great!", 4)

-- Over a building in the hand: it is put down first.
step("_buttonShop", 1)
earn("Experience", 90)
wait(4)
step("Homes", 0.6)
step("House_01_small/ButtonBuy", 3)
expect(on_top() == "" and carried(), "the building can be placed")
screenshot("levels-placing.png")
step("Cancel", 2)
expect_equal(text("_levelCaption"), "3", "the level that is celebrated once the hand is free")
step("Great!", 6)  -- it brings Scarlett

-- Among the hens: once the basket is let go, and without a tap.
restart()
wait(1)
look_at(218.5, 203.5)
wait(0.3)
step(ground(220.3, 203), 1.5)
press("_dropCollector")
script("levelup(1)")
wait(6)
expect_equal(on_top(), "UIWindowPasture", "what is open in the middle of a sweep")
release()
wait(4)
expect_equal(text("_levelCaption"), "4", "the level that is celebrated after the sweep")
step("Great!", 4)

for level = 5, 16 do
    reach_level(level - 1)
    wait(1)
    script("levelup(1)")
    wait(4)
    expect_equal(on_top(), "UIWindowLevelUp", "what celebrates level " .. level)
    screenshot(("levels-%d.png"):format(level))
    restart()
    wait(1)
end
