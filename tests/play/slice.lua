-- Chop Chop, once with care and once without.

include("fair/hands")

local function score() return tonumber(text("_scoreText")) end
local function begin()
    start_game("Slice")
    wait(1.5)
    screenshot("slice-start.png")
    tap("_playButton")
end

-- Chops until `done`, and lets go before the blockers of these types.
local function chop(feared, done)
    local holds = false
    for _ = 1, 2500 do
        if done() then
            if holds then release() end
            return
        end
        local clear = is_clear(feared)
        if clear and not holds then press(Table) elseif holds and not clear then release() end
        holds = clear
        wait(0.03)
    end
    expect(false, "the run comes to an end")
end
local function chop_well(done) chop({"SoftBlocker", "HardBlocker"}, done) end
local function is_offered() return sees("_playOnButton") end

prepare("level-8")
set_count("Boost", 7)
local coins = count("Coin")

-- Well
begin()
wait(1)
expect_equal(score(), 0, "the score while nobody holds")
sounds()
chop_well(function() return score() > 110 end)
screenshot("slice.png")
expect(sounds():find("crunch"), "slices are heard")
expect(tonumber(text("_comboText")) > 1, "steady chopping has raised the combo")

tap("_exitButton")
local way = way_to("Vegetable")
wait(2)
expect_equal(way_to("Vegetable"), way, "the table behind the exit screen")
tap("_stayButton")

chop_well(function() return way_to("Bonus") < 1.5 or way_to("Finish") < 5 end)
screenshot("slice-gift.png")
chop_well(function() return way_to("Finish") <= 0 end)
wait(0.4)
screenshot("slice-finish.png")
local good = score()
wait(3)
screenshot("slice-soup.png")
collect_score("slice-score.png")
expect(good > 250, "a careful cook scores well")
expect_equal(count("Coin"), coins + good * 6 // 5, "coins for the whole score")
expect(count("FairToken0") + count("FairToken1") + count("FairToken2") > 0, "the present has held tokens")

-- Badly, on the faster belt of later runs: he never lets go.
coins = count("Coin")
begin()
chop({}, function() return way_to("HardBlocker") < 1 end)
screenshot("slice-careless.png")
local Price = "Blunt knife: −25%"
chop({}, function() return sees(Price) end)
wait(0.3)
screenshot("slice-crash.png")
expect(not is_offered(), "he hears at once what the weight has cost")
wait(1.7)
screenshot("slice-offer.png")
expect(is_offered() and sees(Price), "and again before he decides")
step("_playOnButton", 0.3)
expect(text("_hardText") == "2" and text("_comboText") == "1", "five gems have bought a knife, which starts slowly")
chop({}, is_offered)
wait(0.5)
step("_playOnButton", 2)
expect(not is_offered(), "two gems lead to the bank")
step("_closeButton", 1.5)
expect_equal(text("_costText"), "10", "the price of the offer that still stands")
local paid = tonumber(text("_playOnScoreText"))
expect_near(paid, score() * 0.75, 1, "what a run pays short of the finish")
tap("_giveUpButton")
collect_score("slice-lost.png")
expect_equal(count("Coin"), coins + paid * 6 // 5, "coins for that share")
