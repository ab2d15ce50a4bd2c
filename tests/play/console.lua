-- The developers' console, and the script functions that no feature's scenario plays.
local function enter(line)
    write(line)
    key("Return")
    wait(0.2)
end

local function line()
    return text("_inputField/_label")
end

prepare("level-8")
wait(2)
key("`")

-- Each line, and how many planks there are afterwards.
set_count("Planks", 0)
for _, case in ipairs({{"add Planks 5", 5}, {"remove planks 2", 3}, {"add  Planks 5", 3}, {"add Planks 1.5", 3},
                       {"addremove Planks 5", 3}, {"add Planks 5", 8}, {"put('Planks', 2)", 10}}) do
    enter(case[1])
    expect_equal(count("Planks"), case[2], "the planks after " .. case[1])
end

for _, step in ipairs({{"Up", "remove planks 2"}, {"Up", "addremove Planks 5"}, {"Up", "put('Planks', 2)"},
                       {"Up", "add Planks 5"}, {"Down", "put('Planks', 2)"}}) do
    key(step[1])
    expect_equal(line(), step[2], "the history")
end
key("Return")

enter("notification test_range 5")
expect_near(select(2, planned("VazezaziArrived")), 5, 0.1, "the minutes until the trial notification")
enter("notification vazezaziarrived 5")
expect(errors()[1]:find("cant parse type"), "an unknown event is logged")

enter("showOrHideUi()")
expect(not sees("_buttonSettings") and sees("_inputField"), "the console outlasts the interface")
enter("showOrHideUi()")
expect(sees("_buttonSettings"), "the interface is back")

enter("help")
screenshot("console.png")
key("Escape")
expect(not sees("_helpText") and sees("_inputField"), "Escape closes the help first")
write("`")
expect(not sees("_inputField"), "its key closes the console")

-- What scripts switch for testers shows in the developer window.
script("DisableTimeLock(true)")
key("F1")
expect(text("_statusLabel"):find("Quick shop: false. Time lock off: true"), "the switches")
screenshot("console-keys.png")
key("F1")

-- The camera.
local before = camera()
script("lookAt('Camera', false, 9, 0, 9) lookAt('Nothing', true, 0, 0, 0) follow('Nothing') unlockCamera()")
wait(3)
expect(camera() ~= before, "the camera has moved")

-- The server's copy of the farm takes the place of the device's, but for a player neither it nor the console comes.
set_count("Coin", 777)
wait(5)  -- copies go out no faster
advance(1)
wait(1)
set_count("Coin", 1)
allow_devkeys(false)
script("getStorageSave('')")
key("`")
wait(5)
expect(count("Coin") == 1 and not sees("_inputField"), "nothing happens for a player")
allow_devkeys(true)
script("getStorageSave('')")
wait(5)
expect_equal(count("Coin"), 777, "the coins of the server's copy")

-- What waits over a building can be collected from there, if a tester wants it so.
look_at(stands("Henhouse"))
set_count("Egg", 0)
script("collectFromOrbs(true)")
step("Orb of Henhouse/_button")
expect(count("Egg") > 0 and not sees("UIWindowPasture"), "a tap over the henhouse has collected the eggs")
script("collectFromOrbs(false) showNodeEffect() restorePurchases()")
script("sendNews('Fair', 'Come today', 60)")
wait(0.3)
screenshot("console-node-effect.png")

script("dumpSave()")
expect(clipboard():find("^save id:'.+'\n.*dump_save_[%d_-]+%.json$"), "support is told the user and the file")

key("`")
enter("levelup 10")
enter("levelup")
enter("exit")
expect_equal(level(), 11, "the level")
expect(not sees("_inputField"), "exit closes the console")
