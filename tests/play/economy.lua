-- What the player gains flies to its counter, and new levels bring their windows and rewards, each once.

local function coins() return text("_coinsCountPanel/_countText") end
local function storage() return text("_buttonStorage") end

wait(1)
expect_equal(coins(), "150", "a new player's coins")
expect_equal(storage(), "0/60", "the storage")
expect_equal(text("_buttonExp"), "0 / 18 1", "the way to level 2")
expect(not sees("_buttonMail") and not sees("_buttonJournal"), "what hasn't opened has no button")
screenshot("hud.png")
step("_cityRatingCountPanel", 0.5)
expect(sees("Unlocks new buildings. Grows with homes and pretty corners."), "what the rating is")
screenshot("rating.png")
step({0.62, 0.62}, 0.3)

-- The village has one roof on its badge, and gets its second, a blue one, with its hundredth point.
local function has_blue_roof()
    local left, top, right, bottom = area("_cityRatingCountPanel/_icon")
    local red, _, blue = color({left + (right - left) * 0.32, top + (bottom - top) * 0.38})
    return blue > red + 0.3
end
expect(not has_blue_roof(), "a new village is a hamlet")
earn("CityRating", 100 - count("CityRating"))
wait(4)
screenshot("village.png")
expect(has_blue_roof(), "and grows")

-- A counter waits for its flight.
sounds()
earn("Coin", 2350)
earn("Wheat", 7)
earn("Experience", 8)
wait(0.6)
expect_equal(coins() .. " " .. storage(), "150 0/60", "the counters while all is under way")
screenshot("flights.png")
wait(0.6)
expect(sees("+2 350"), "the gain pops up")
screenshot("landed.png")
wait(2)
expect_equal(coins() .. " " .. storage() .. " " .. text("_buttonExp"), "2 500 7/60 8 / 18 1", "the counters")

-- The star tells what the next level will bring, and gives nothing.
step("_buttonExp", 1.5)
expect(sees("8/18") and sees("+50"), "the way to level 2, and its coins")
screenshot("next-level.png")
step("_closeButton", 0.6)
expect(not sees("FlyItemIcon"), "nothing flies")
expect_equal(coins(), "2 500", "the coins")

-- One level.
earn("Experience", 13)
wait(3)
expect_equal(text("_levelCaption"), "2", "the new level")
expect(sounds():find("fanfare"), "a fanfare")
screenshot("level-up.png")
step("Planks", 0.5)
screenshot("level-up-tooltip.png")
tap({0.1, 0.1})
step("Great!", 5)
expect_equal(coins() .. " " .. storage() .. " " .. text("_buttonExp"), "2 550 10/60 3 / 90 2", "after level 2")

-- Three levels at once, and the game is closed before any window: each is still celebrated and paid, once.
earn("Experience", 90 + 210 + 460)
restart()
for level = 3, 5 do
    wait(4)
    expect_equal(text("_levelCaption"), tostring(level), "the level that is celebrated")
    screenshot("level-" .. level .. ".png")
    tap("Great!")
end
-- The hero who has come with them waits until the last is over.
wait(12)
expect(says("Heroes_Scarlett_hello"), "the hero's greeting")
tap({0.5, 0.5})
for _ = 1, 2 do
    wait(5)
    expect(not sees("Great!"), "no further window")
    expect_equal(coins() .. " " .. text("_buttonExp"), "3 100 3 / 760 5", "after level 5")
    restart()
end

-- Gifts: the counters move only once the player has collected.
wait(1)
for _, gift in ipairs{{"Gift box", "Collect", "3 600"}, {"Daily chest", "Collect", "4 100"}, {"Reward", "Great!", "4 600"}} do
    local name = gift[1]:lower():gsub(" ", "-")
    devkey(gift[1], 0)
    wait(1)
    screenshot(name .. "-opening.png")
    wait(2)
    tap({0.05, 0.5})
    screenshot(name .. ".png")
    step(gift[2], 4)
    expect_equal(coins(), gift[3], "the coins after the " .. name)
end

-- The storage says when it is full.
local used, room = storage():match("(%d+)/(%d+)")
earn("Wheat", room - used)
wait(4)
expect(sees("Full"), "the mark of a full storage")

-- Announcements.
devkey("New hero", 0)
devkey("Floating text", 0)
wait(0.3)
screenshot("new-hero.png")
wait(6)
devkey("Present journal", 0)
wait(2)
screenshot("journal-presented.png")
wait(3.5)
expect(sees("_buttonJournal"), "the journal has come")
screenshot("journal-shining.png")
devkey("Chapter card", 0)
wait(4)
expect(sees("A new home"), "the chapter's name")
screenshot("chapter.png")
wait(4)

for _, language in ipairs{"German", "Russian"} do
    devkey(language, 0)
    wait(1)
    step("_buttonExp", 1.5)
    screenshot("next-level-" .. language:lower() .. ".png")
    step("_closeButton", 1)
end

-- Every level shows all that it brings, up to the top, where the bar stays full.
devkey("English", 0)
for next = level() + 1, 16 do
    step("_buttonExp", 1.8)
    local left, top, right, bottom = area("MainBackground")
    local cardsLeft, _, cardsRight = area("Cards")
    expect(top > 0 and bottom < 1 and left < cardsLeft and cardsRight < right, "the window of level " .. next .. " fits")
    step("_closeButton", 0.7)
    if next < 16 then reach_level(next) end
end
earn("Experience", 30000)
wait(4)
expect_equal(text("_levelCaption"), "16", "the top level")
step("Great!", 4)
expect_equal(text("_buttonExp"), "1 star = 1 coin 16", "the star at the top")
step("_buttonExp", 1.5)
expect(sees("You have reached the top! From now on, each star brings a coin.") and not sees("Cards"), "nothing more is promised")
screenshot("top-level.png")
