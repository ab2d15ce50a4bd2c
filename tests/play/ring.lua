-- A fourth game at the fair, of which the program knows nothing but what lies in stages/ring.
stage("ring")

local function play(hits)
    step("_buttonStart", 2.5)
    tap("_playButton")
    for _ = 1, hits do tap("Hit") end
    step("Miss", 1)
    step("_playOnButton")
    step("_exitButton")
    step("_leaveButton")
    step("_continueButton", 5)
end

prepare("level-8")
take_away("Construction_Fair")
put("Fair")
restart()
wait(2)
set_count("Boost", 40)
step("_buttonMinigame")
screenshot("ring-schedule.png")
expect(sees("Ring Toss"), "its card has its name")
step("Card Ring/_playButton", 1.5)
screenshot("ring-window.png")
expect_equal(text("UIWindowFair/_title") .. " " .. text("UIWindowFair/_bar"), "Ring Toss 0/260", "title and ladder")

-- From the second game on a hit brings more, also after a restart.
play(1)
expect_equal(text("UIWindowFair/_bar"), "130/260", "the ladder after the first game")
step("UIWindowFair/_closeButton")
restart()
wait(2)
step("_buttonMinigame")
step("Card Ring/_playButton", 1.5)
play(1)
screenshot("ring-prize.png")
expect_equal(text("UIWindowFair/_bar") .. " " .. count("FairToken0"), "70/330 2", "the ladder after the second")

-- A week later the day's launches count anew.
step("UIWindowFair/_closeButton")
advance(7 * 24)
wait(1)
step("_buttonMinigame")
step("Card Ring/_playButton", 1.5)
play(2)
expect_equal(text("UIWindowFair/_bar"), "140/330", "the ladder of the new week")

local function told(score, today, ever)
    local run = ('"Score":%d,"SequenceNumber":%d,"OpenNumber":%d,"Paid":"False"'):format(score, today, ever)
    return reported():find('"CompletedMiniGame","parameters":{"Name":"Ring","PlayOns":1,' .. run, 1, true)
end
expect(told(130, 1, 1) and told(200, 2, 2) and told(400, 1, 3), "analytics hears of each run by the game's name")
