-- The fair: its repair, a week of its schedule, tickets, and the ladder. Three buttons stand in for a game.
stage("booth")

local function close(window)
    step(window .. "/_closeButton")
end

local function open_schedule()
    step("_buttonMinigame", 0.6)
end

local function choose(game, button)
    step("Card " .. game .. "/" .. (button or "_playButton"), 1)
end

local function playable()
    local games = {}
    for _, game in ipairs({"Merge2048", "Tractor", "Slice"}) do
        if sees("Card " .. game .. "/_playButton") then games[#games + 1] = game end
    end
    return table.concat(games, " ")
end

local function begin_play()
    wait(2.5)
    tap("_playButton")
end

local function score_and_leave(hits)
    for _ = 1, hits do tap("Hit") end
    step("_exitButton", 0.4)
    step("_leaveButton", 0.4)
    tap("_continueButton")
end

local function play(hits)
    tap("_buttonStart")
    begin_play()
    score_and_leave(hits)
    wait(5)
end

local function tokens()
    return count("FairToken0") .. " " .. count("FairToken1") .. " " .. count("FairToken2")
end

-- The fairground is closed until its level, and then wants repairing.
reach_level(7)
expect_equal(#objects("Fair_locked"), 1, "closed fairs at level 7")
prepare("level-8")
set_count("Planks", 2)
look_at(235, 216)
wait(1)
step(object("Construction_Fair"), 1)
step("UIWindowResourcesStageBuild/Start", 1)
advance(0.3)
wait(1)
expect(not sees("_buttonMinigame"), "the display has no button for a building site")
step(object("Construction_Fair"), 7)
screenshot("fair-repaired.png")
expect(sees("_buttonMinigame"), "the repaired fair has its button")

-- Monday. A tap on the fair shows the week, and the first tickets are a present.
step(object("Fair"), 1)
screenshot("fair-schedule.png")
expect_equal(playable(), "Merge2048", "Monday's game")
expect_equal(text("_ticketCount"), "5", "the first tickets")
choose("Merge2048")
step("_buttonBasket", 0.3)
screenshot("fair-window.png")
expect(sees("2 × Balloon"), "the prize tells what it is")

-- A run with a gift and a play-on, a second play-on that is too dear, and gems that come by the way.
set_count("Boost", 15)
local coins = count("Coin")
tap("_buttonStart")
begin_play()
expect(music():find("FairTheme") and not sees("_buttonShop"), "the game has screen and music to itself")
set_count("Boost", 18)
tap("Hit")
tap("Gift")
step("Miss", 1)
screenshot("fair-play-on.png")
tap("_playOnButton")
expect_equal(text("_hardText"), "5", "the game's gems after a play-on")
step("Miss", 1)
step("_playOnButton", 2)
screenshot("fair-bank.png")
expect(not sees("_playOnButton") and count("Boost") == 8, "the bank knows what was spent, and what has come")
close("MainBackground")
wait(1)
expect_equal(text("_hardText") .. " " .. text("_costText"), "8 20", "gems and offer after the bank")
step("_giveUpButton", 0.5)
expect(not sees("_continueButton"), "the gift is unwrapped first")
wait(2.8)
screenshot("fair-score.png")
local continue = middle("_continueButton")
for _ = 1, 2 do
    tap(continue)  -- the second time on what lies there in the booth
    wait(0.2)
end
wait(3)
expect(music():find("MainTheme"), "the farm's music is back")
expect_equal(count("Coin") - coins .. " " .. count("Boost") .. " " .. tokens(), "120 8 0 4 0", "coins, gems and tokens")
expect_equal(text("UIWindowFair/_bar") .. ", " .. text("_ticketCount"), "100/260, 4", "the step and the tickets")

-- Each step pays once, also two at a time, and not again after a restart. One in the middle of a run returns its ticket.
tap("_buttonStart")
begin_play()
score_and_leave(6)
wait(2.8)
screenshot("fair-prize.png")
wait(3)
expect_equal(text("UIWindowFair/_bar") .. ", " .. tokens(), "110/330, 2 7 0", "two steps further")
local tickets, gems = count("FairTicket"), count("Boost")
set_count("Boost", 12)
tap("_buttonStart")
begin_play()
for _ = 1, 2 do
    step("Miss", 1)
    step("_playOnButton", 2)
end
expect_equal(count("Boost"), 2, "the gems that the bank knows of")
restart()
wait(2)
expect_equal(count("FairTicket") .. " " .. count("Boost"), tickets .. " 12", "tickets and gems after a run that was closed")
set_count("Boost", gems)
open_schedule()
choose("Merge2048")
expect_equal(text("UIWindowFair/_bar") .. ", " .. tokens(), "110/330, 2 7 0", "after a restart")

-- A ticket that comes by itself is his to spend. A missing one is bought on the way into the game.
set_count("FairTicket", 0)
step("_buttonStart", 0.6)
set_count("FairTicket", 1)
wait(3)
expect(not is_playing() and text("_ticketCount") == "1", "he sees the ticket that has come")
set_count("FairTicket", 0)
step("_buttonStart", 0.6)
step("_yesButton", 0.5)
begin_play()
score_and_leave(0)
wait(1)
expect_equal(count("Boost") .. " " .. count("FairTicket"), "5 0", "gems and tickets after a bought start")

-- Another day's game is bought until midnight, with tickets. One that cannot load gives its ticket back.
step("_buttonSchedule", 1)
set_count("Boost", 10)
choose("Slice", "_buyButton")
expect_equal(count("Boost") .. " " .. count("FairTicket"), "0 3", "gems and tickets after buying a game")
step("_buttonStart", 2)
expect(errors()[1]:find("holds no game"), "the broken game is logged")
expect(not is_playing() and count("FairTicket") == 3, "its ticket is back")
open_schedule()
expect_equal(playable(), "Merge2048 Slice", "today's and the bought game")

-- The week moves on before the player's eyes, and after Sunday the ladders begin again.
for _, games in ipairs({"Tractor", "Slice", "Merge2048", "Tractor", "Slice", "Merge2048 Tractor Slice"}) do
    advance(24)
    wait(1)
    expect_equal(playable(), games, "the day's games")
end
expect_equal(text("Card Merge2048/_bar"), "110/330", "the ladder on Sunday")
choose("Merge2048")
advance(24)
wait(1)
expect_equal(text("UIWindowFair/_bar"), "0/260", "the ladder in a window that was open overnight")
play(3)
expect_equal(text("UIWindowFair/_bar") .. ", " .. tokens(), "40/330, 4 7 0", "the first step of the new week")

-- Game after game leaves nothing behind.
set_count("FairTicket", 30)
play(1)
local before = megabytes()
for _ = 1, long_run and 20 or 4 do play(1) end
expect_near(megabytes(), before, 0.5, "the memory after more games")

-- A run is paid once its score shows, also if the game is closed there.
tap("_buttonStart")
begin_play()
local coinsBefore, ticketsLeft = count("Coin"), count("FairTicket")
tap("Hit")
step("_exitButton", 0.4)
step("_leaveButton", 0.4)
reopen()
wait(2)
expect(count("Coin") > coinsBefore, "the run is paid")
expect_equal(count("FairTicket"), ticketsLeft, "the tickets after it")

-- Gems for a ticket to Monday's game don't start Tuesday's.
open_schedule()
choose("Merge2048")
set_count("FairTicket", 0)
set_count("Boost", 10)
step("_buttonStart", 0.6)
advance(24)
step("_yesButton", 3)
expect(not is_playing() and text("_ticketCount") == "1", "the ticket waits until he has seen the new day's game")
