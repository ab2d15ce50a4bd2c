-- The first leaderboard to its reward, and a week on the server's with a rival on another device.

local function score() return select(3, leaderboard()) end
local function place() return (select(2, leaderboard())) end

local function deliver()
    for _ = 1, 8 do
        if contest_order() == 0 then advance(0.5) wait(2) end
    end
    local before, order = count("LB_Score"), contest_order()
    set_count("Boost", 2000)
    step("_buttonRequests")
    step("Order " .. order)
    if before == 0 then screenshot("rankings-order.png") end
    step("_acceptButton")
    if sees("UIWindowResourcesBuy") then tap("UIWindowResourcesBuy/_yesButton") end
    wait(4)
    expect(count("LB_Score") > before, "the order scores")
    while sees("_buttonGet") or sees("_buttonOk") do
        step(sees("_buttonGet") and "_buttonGet" or "_buttonOk")
        wait(2)
    end
    if sees("UIWindowRequestList") and not sees("UIWindowLeaderboardReward") then
        step("UIWindowRequestList/_closeButton")
    end
end

local function take_prize(picture)
    local medals = count("LB_Medal")
    screenshot(picture)
    step("_mailButton")
    wait(1)
    step(sees("_takeAllButton") and "_takeAllButton" or "_rewardButton", 4)
    step("UILootBoxReward/_buttonGet")
    wait(2)
    if sees("UIWindowMail") then step("UIWindowMail/_closeButton") end
    return count("LB_Medal") - medals
end

--- The score beside that town's name.
local function listed(name)
    step("_buttonLeaderboard")
    local found
    wheel("UIWindowLeaderboard/_scroll", -20)
    wait(1)
    for _ = 1, 10 do
        for row = 1, 13 do
            if sees("Place " .. row .. "/" .. name) then found = tonumber(text("Place " .. row .. "/_score")) end
        end
        wheel("UIWindowLeaderboard/_scroll", 1)
        wait(0.3)
    end
    screenshot("rankings-server.png")
    step("UIWindowLeaderboard/_closeButton")
    return found
end

-- The first board
prepare("level-8")
name_town("Brook")
expect(not sees("_buttonLeaderboard"), "there is no board yet")
show_me("Window", "ContestRequests", 0)
expect(says("Bubble_no_access_tasks") and not sees("UIWindowRequestList"), "no order scores yet")
reach_level(10)
hold_contests()
wait(2)
expect_equal(place(), 8, "the place at the start")
show_me("Window", "ContestRequests", 0)
wait(1)
expect(sees("UIWindowRequestList/_leaderboardScore"), "the journal shows an order that scores")
step("UIWindowRequestList/_closeButton")
for _ = 1, 3 do deliver() end
local before = score()
reopen()
wait(2)
expect(score() == before and place() == 3, "the board goes on where it was")
step("_buttonLeaderboard")
step("Place 1/RewardButton")
screenshot("rankings-first.png")
expect(sees("_rewardTooltip") and not sees("UIWindowLeaderboard/_timerPanel"), "it shows prizes, and no clock")
step("UIWindowLeaderboard/_closeButton")
for _ = 1, 2 do deliver() end
expect_equal(take_prize("rankings-won.png"), 16, "the winner's medals")

-- Medals buy sights.
step("_buttonShop")
screenshot("rankings-shop.png")
step("Sights")
screenshot("rankings-sights.png")
expect(not sees("Great cup"), "the great cup waits for a first place")
set_count("LB_Cup", 1)
step("_backButton")
step("Sights")
expect(sees("ValleyCup/_newNotify"), "a first place allows it")
step("Maypole")
wait(1)
step("Accept")
expect(#objects("Maypole") == 1 and count("LB_Medal") == 6, "the maypole is paid with medals")
wait(3)
screenshot("rankings-farm.png")

-- The server words its board in the player's language.
expect_equal((leaderboard()), "Orders", "the next board")
speak("de")
wait(1)
step("_buttonLeaderboard")
expect(sees("Marktwoche"), "the board's title follows a change of language")
step("UIWindowLeaderboard/_closeButton")
speak("en")

-- It loses no points, whatever fails.
deliver()
server("refusing", "/leaderboard/submit")
deliver()
server("silent", "/leaderboard/top")
reopen()
wait(3)
expect(sees("_buttonShop") and not sees("_buttonLeaderboard"), "the farm opens without its board")
server("on")
wait(45)
deliver()
local total = score()

device("second")
prepare("level-8")
name_town("Hill")
join_server_boards()
wait(2)
expect_equal(listed("Brook"), total, "his score on another device")
deliver()
local other = score()

device("first")
wait(2)
expect_equal(listed("Hill"), other, "the other's score")

-- A gain that counts from another score is taken all the same; those that the server has already are not.
queue_gain(total + 100, 3)
queue_gain(total + 103, 4)
reopen()
wait(3)
queue_gain(total, 3)
queue_gain(total + 3, 4)
reopen()
wait(3)
device("second")
wait(2)
expect_equal(listed("Brook"), total + 7, "his score after the refusals")
device("first")
wait(2)

-- The rivals pull ahead, and the week ends while he plays.
local earlier = place()
close_for(24)
wait(2)
expect(place() > earlier, "rivals score too")
step("_buttonLeaderboard")
screenshot("rankings-week.png")
step("UIWindowLeaderboard/_closeButton")
for _ = 1, 8 do
    if contest_order() == 0 then advance(0.5) wait(2) end
end
step("_buttonRequests")
step("Order " .. contest_order())
expect(sees("UIWindowRequestList/_leaderboardScore"), "the open board shows an order that scores")
advance(6 * 24)
wait(8)
expect(not sees("UIWindowRequestList/_leaderboardScore"), "after the week it promises no points")
screenshot("rankings-late.png")
step("UIWindowRequestList/_closeButton")
wait(2)
expect_equal(take_prize("rankings-over.png"), 5, "the medals of a low place")
deliver_mail()
reopen()
wait(6)
expect(not sees("UIWindowLeaderboardReward"), "the result is told once")

-- The open window follows the rivals. A contest's end closes it, also where nothing was won and the next contest begins
-- at once.
device("third")
prepare("level-8")
join_server_boards()
wait(2)
local ending = leaderboard()
step("_buttonLeaderboard")
local seventh = tonumber(text("Place 7/_score"))
advance(24)
wait(61)
expect(tonumber(text("Place 7/_score")) > seventh, "a rival scores while he looks on")
advance(6 * 24)
wait(3)
expect(leaderboard() ~= ending and leaderboard() ~= "", "the next contest runs")
expect(not sees("UIWindowLeaderboard"), "the window of the last one is closed")
