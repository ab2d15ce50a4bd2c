-- Cake Bake, once with thought and once without.

include("fair/hands")

local function turns() return tonumber(text("_turnsText")) end
local function score() return tonumber(text("_scoreText")) end
local function begin()
    start_game("Merge2048")
    wait(1.5)
    screenshot("merge-start.png")
    step("_playButton", 0.5)
end

local function merit(way)
    local _, merged = swiped(read_tray(), way)
    return merged
end

-- Plays until the turns are used up or nothing moves. `worth` rates a swipe.
local function play(worth)
    while turns() > 0 do
        local best
        for _, way in ipairs({Left, Down, Right, Up}) do
            if merit(way) and (not best or worth(way) > worth(best)) then best = way end
        end
        if not best then return end
        local before = turns()
        for _, way in ipairs({Left, Down}) do
            if not merit(way) then swipe(way) end
        end
        swipe(best)
        expect_equal(turns(), before - 1, "turns after one swipe that moves something")
        if before == 12 then screenshot("merge.png") end
    end
end

prepare("level-8")
set_count("Boost", 6)
local coins = count("Coin")
begin()
expect_equal(score(), 1 + 1 + 3 + 7 + 15, "the worth of the first tray")
step("_exitButton", 0.5)
screenshot("merge-exit.png")
expect(sees("Turns left: 54"), "he is told what he would give up")
tap("_stayButton")
sounds()
play(merit)
expect(sounds():find("chime"), "merges are heard")

-- He buys ten more turns; for the next twelve his gems don't suffice.
wait(1.5)
screenshot("merge-play-on.png")
step("_playOnButton", 0.5)
expect(turns() == 10 and text("_hardText") == "1", "five gems have bought ten turns")
play(merit)
wait(1.5)
local good = score()
step("_playOnButton", 2)
expect(not sees("_playOnButton"), "he is sent to the bank")
step("Gems1/_buyButton", 1)
step("UIPopupTestStore/_payButton", 2)
step("_closeButton", 1.5)
expect_equal(text("_hardText"), "41", "the game's gems after a purchase")
expect_equal(text("_costText"), "8", "the price of the offer that still stands")
tap("_giveUpButton")
collect_score("merge-score.png")
expect_equal(count("Coin"), coins + good * 6 // 5, "coins for the score")
expect(count("FairToken0") + count("FairToken1") + count("FairToken2") > 0, "the cake has won tokens")

-- Who avoids every merge scores less; sooner or later he fills the tray, and is offered nothing more.
set_count("Boost", 1000)
begin()
local function clumsily(way) return -merit(way) end
play(clumsily)
expect(score() < good, "he has less")
wait(1)
while sees("_playOnButton") do
    step("_playOnButton", 0.5)
    play(clumsily)
    wait(1)
end
screenshot("merge-stuck.png")
collect_score("merge-score.png")
