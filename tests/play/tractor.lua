-- The hay ride, by pointer alone: once well, until the fuel is gone, and once into the fence.

include("fair/hands")

local function wait_for(thing, seconds)
    for _ = 1, seconds * 4 do
        if sees(thing) then return end
        wait(0.25)
    end
    error(thing .. " did not come", 2)
end

local function start(picture)
    start_game("Tractor")
    wait(1.5)
    if picture then screenshot(picture) end
    expect_equal(text("_timeText"), "01:00", "the fuel behind the start screen")
    tap("_playButton")
end

prepare("level-8")
set_count("Boost", 7)

-- Well
start("tractor-start.png")
drive_well(12)
screenshot("tractor-early.png")
release()
expect(tractor()[5] >= 1, "haystacks have hitched trailers")

tap("_exitButton")
local stood, fuel = tractor()[1], text("_timeText")
wait(3)
expect(tractor()[1] == stood and text("_timeText") == fuel, "all stands still behind the exit screen")
tap("_stayButton")

drive_well(30)
screenshot("tractor-long.png")
release()
drive_well(70)
release()
wait(0.5)
screenshot("tractor-offer.png")
expect(sees("Out of fuel!"), "a careful driver lasts until the tank is empty")
expect_equal(text("_costText"), "5", "the first price")
tap("_playOnButton")
expect_equal(text("_timeText"), "00:15", "the fuel that was bought")
drive_well(40)
release()
wait_for("_giveUpButton", 3)
wait(0.5)
local score, coins = tonumber(text("_playOnScoreText")), count("Coin")
expect(score >= 100, "a good ride scores well")
tap("_giveUpButton")
collect_score("tractor-score.png")
expect_equal(count("Boost"), 2, "the gems after playing on")
expect(count("Coin") > coins, "the points have paid coins")

-- Badly: nobody steers.
start()
while text("_heartsText") == "5" do wait(0.1) end
wait(0.3)
screenshot("tractor-crash.png")
expect(sees("−1"), "the lost heart rises from the wreck")
local wreck = tractor()[1]
wait(2)
expect(tractor()[1] < wreck - 4, "the tractor is put back from the fence")
wait_for("_playOnButton", 50)
wait(0.5)
expect(sees("The tractor is broken!"), "five crashes end the ride")

step("_playOnButton", 1.5)
expect(not sees("_playOnButton"), "two gems lead to the bank")
screenshot("tractor-bank.png")
set_count("Boost", 20)
step("_closeButton", 1.5)
expect_equal(text("_hardText"), "20", "the gems after the bank")
tap("_playOnButton")
expect_equal(text("_heartsText"), "1", "the heart that was bought")
wait_for("_giveUpButton", 7)
wait(0.5)
expect_equal(text("_costText"), "10", "the second price")
tap("_giveUpButton")
collect_score("tractor-score.png")
expect_equal(count("Boost"), 15, "the gems after the second ride")
