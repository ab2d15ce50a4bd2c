-- The truck yard is rubbed clean, and stays so. Then a clean-up week, from its letter to its end.

local function taps(...)
    for _, thing in ipairs{...} do
        tap(thing)
        wait(0.8)
    end
end

local function rub(z)
    drag(ground(211.2, z), ground(216.8, z), 0.5)
end

local function begin_rubbing()
    look_at(215, 213)
    wait(1)
    tap(ground(214, 214))
    wait(1.5)
    expect(sees("Rub the mud away!"), "a hand shows what to do")
end

begin_rubbing()
screenshot("cleanup-mud.png")
press(ground(211.5, 214.3))
move(ground(215, 214.3), 0.5)
screenshot("cleanup-rubbing.png")
release()
expect(not sees("Rub the mud away!"), "the hint makes way for the finger")
wait(6)
expect(sees("Rub the mud away!"), "one stroke is not enough, and the hint is back")
expect_refused("", tap, "_buttonShop")
reopen()
wait(2)
begin_rubbing()
for _, z in ipairs{213.4, 214.3, 215.2} do rub(z) end
wait(2.5)
screenshot("cleanup-yard.png")
taps("_buttonShop")
expect(sees("UIWindowShop2"), "the farm is the player's again")
reopen()
wait(2)
look_at(215, 213)
wait(1)
taps(ground(214, 214))
expect(not sees("Rub the mud away!"), "a clean yard stays clean")

-- The week

local function score() return select(3, leaderboard()) end

local function visit(kind)
    look_at(neglected_at(kind))
    wait(1)
    taps("Neglected " .. kind)
    wait(0.8)
end

local function send(hero) taps("Hero " .. hero, "Hero " .. hero .. "/_beginButton") end

prepare("level-8")
join_server_boards()
wait(2)
close_for(7 * 24)
wait(4)
expect_equal(leaderboard(), "CleanUp", "the second week's board")
expect_equal(neglected(), 5, "the things to see to")
look_at(224, 206)
wait(1)
screenshot("cleanup-week.png")

show_me("CleanObject", "", 0)
wait(2)
expect(pointed():find("Neglected"), "'show me' leads to one of them")

-- A hero works on across a restart.
visit("BirdTable")
expect(sees("Toppled bird table"), "the menu says what it is")
screenshot("cleanup-menu.png")
send("Scarlett")
wait(12)
expect_equal(hero_shows("Scarlett"), "feed", "what she is seen doing")
reopen()
wait(4)
expect(hero_shows("Scarlett") == "feed" and neglected() == 5, "all is as it was")
screenshot("cleanup-working.png")
server("refusing", "/leaderboard/top")
reopen()
wait(4)
expect_equal(neglected(), 0, "the things without their board")
server("on")
wait(20)
expect_equal(hero_shows("Scarlett"), "feed", "what she does when the board comes late")
script("SpeedUpClean(1)")
wait(2.5)
expect(hero_shows("Scarlett") ~= "feed", "she is done")
screenshot("cleanup-saved.png")
taps("UIOrbCleanEventTimer/_buttonReady")
wait(3)
expect(score() == 5 and neglected() == 4, "the bird table scores, and goes")

-- A reward waits for room in the storage.
set_count("Egg", 1)
visit("Hedgehog")
send("Scarlett")
expect_equal(count("Egg"), 0, "the eggs left after the hedgehog's")
advance(0.5)
wait(1)
set_count("Wheat", 500)
taps("UIOrbCleanEventTimer/_buttonReady")
expect(score() == 5 and neglected() == 4, "nothing is given to a full storage")
screenshot("cleanup-full.png")
set_count("Wheat", 0)
reopen()
wait(3)
local nails = count("Nails")
visit("Hedgehog")
expect(score() == 13 and count("Nails") == nails + 1, "the hedgehog's reward")
wait(3)

-- Gems finish the work at once.
visit("FlowerTub")
send("Scarlett")
local gems = count("Boost")
visit("FlowerTub")
screenshot("cleanup-speedup.png")
taps("_buttonConfirmSpeedup", "_yesButton")
expect(score() == 16 and count("Boost") < gems and neglected() == 2, "the flowers are paid for, and score")
close_for(4)
wait(4)
expect_equal(neglected(), 5, "the things after a while")

-- The end of the week takes them away, and lets the hero go.
visit("BirdTable")
send("Scarlett")
wait(12)
allow_devkeys(false)
script("EndLB()")
expect_equal(leaderboard(), "CleanUp", "the board after a player's script")
allow_devkeys(true)
script("EndLB()")
wait(0.1)
expect(hero_shows("Scarlett") ~= "feed" and not sees("UIOrbCleanEventTimer/_timerObject"), "her work is called off")
close_for(7 * 24)
wait(4)
expect_equal(neglected(), 0, "the things in a week of orders")
