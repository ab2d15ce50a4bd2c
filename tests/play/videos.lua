-- Videos as an order, for a truck and at the visiting truck; and the question whether one likes the game.

local function watch(button)
    step(button, 6.5)
    expect(not sees("Test Video"), "the video ends by itself")
end
local function holdings()
    local sum = 0
    for _, item in ipairs({"Coin", "Boost", "Planks", "Bricks", "Nails", "FairTicket"}) do sum = sum + count(item) end
    return sum
end

prepare("level-8")

-- As an order. Closed early it pays nothing; watched, it pays even into a full storage.
local function open_video_order()
    step("_buttonRequests")
    pin_video(1, "Planks")
    wait(0.5)
    step("Order 1")
end
set_count("Egg", 500)
local planks = count("Planks")
open_video_order()
step("_acceptButton", 3)
screenshot("videos-film.png")
local before = camera()
drag({0.3, 0.5}, {0.6, 0.5})
expect_equal(camera(), before, "where the farm stands behind the film")
script("showFriends()")
wait(1)
expect_equal(on_top(), "", "what has opened behind the film")
step("Close Video")
step("UIWindowFriends/_closeButton")
wait(5)
expect_equal(count("Planks"), planks, "planks after half a video")
open_video_order()
watch("_acceptButton")
wait(3)
step("_buttonGet")
expect_equal(count("Planks"), planks + 1, "planks after a whole one")
set_count("Egg", 0)

-- For a truck, three times a day.
local function send_truck()
    set_count("Wheat", 2)
    script("salesRequest({'Wheat'})")
    step("_buttonSales")
    wait(2)
    step("Lane 1/Box 1")
    step("Fill")
    wait(5)
end
local function send_it_again()
    step("_closeButton")
    answer_the_carter()
    advance(2)
    wait(1)
    step("_buttonSales")
    wait(2)
    step("Lane 1/Reward 1")
    step("_closeButton")
    send_truck()
end
send_truck()
for _ = 1, 3 do send_it_again() end  -- its first trips are too short for a video
for _, mood in ipairs({"fails", "stalls"}) do
    videos(mood)
    step("Lane 1/Video", 10)
    if mood == "stalls" then step("Close Video") end
    expect(sees("Lane 1/Video"), "the yard stays open, and the truck away, when the video " .. mood)
end
videos("plays")
for _ = 1, 3 do
    watch("Lane 1/Video")
    send_it_again()
end
expect(sees("Lane 1/Speed Up") and not sees("Lane 1/Video"), "there is no fourth that day")
advance(0.5)  -- it will be a quarter to three
send_it_again()
expect(not sees("Lane 1/Video"), "nor after midnight")
send_it_again()
wait(30)
expect(sees("Lane 1/Video"), "but in the morning")
step("_closeButton")

-- The visiting truck. Its first visit is a jackpot.
local Orb = "UIOrbEventDirector"
reach_level(9)
look_at(211, 213)
wait(3.5)
screenshot("visitor-arriving.png")
wait(3)
screenshot("visitor.png")
step(Orb)
screenshot("visitor-window.png")
step("_watchButton")
local cross = middle("Close Video")
tap(cross)
step(cross)
expect(sees("_watchButton"), "the film's cross, tapped twice, closes only the film")
local coins = count("Coin")
watch("_watchButton")
screenshot("visitor-rolling.png")
wait(4)
screenshot("visitor-jackpot.png")
step("_takeAllButton")
wait(2)
expect_equal(count("Coin"), coins + 300, "coins from the jackpot")
expect(not sees(Orb), "the truck leaves")

-- Half an hour later it is back. What its video has earned waits for the player, even beyond the visit's end.
advance(0.45)
wait(5)
expect(not sees(Orb), "it takes its time")
advance(0.06)
wait(5)
step(Orb)
watch("_watchButton")
close_for(1)
look_at(211, 213)
wait(3)
step(Orb)
screenshot("visitor-choice.png")
local before, prize = holdings(), tonumber(text("_canvasAfterDefaultRoll"):match("%+%d+ %+(%d+)"))
step("Take Central")
expect_equal(holdings(), before + prize, "what he has with the middle barrel")

-- A visit that ends takes its window along.
advance(2.01)
wait(5)
videos("has nothing")
step(Orb)
step("_watchButton", 0.3)
expect(sees("No connection"), "without a video the player is told")
advance(0.4)
wait(2)
expect(not sees("UIWindowEventDirector") and not sees(Orb), "window and truck have gone")

-- The rating question comes after the level's own window, once.
earn("Experience", 3600)
for _ = 1, 20 do
    wait(1)
    if sees("UIWindowRate") then break end
    if sees("_buttonOk") then tap("_buttonOk") end
end
wait(1)
screenshot("rating.png")
local gems = count("Boost")
step("_yesButton")
wait(3)
step("_buttonGet")
expect_equal(count("Boost"), gems + 5, "gems for the rating")
expect(store_page():find("Hollowbeck"), "the page to rate it on")
reopen()
script("levelupvip(1)")
wait(3)
expect(not sees("UIWindowRate"), "it is not asked again")
