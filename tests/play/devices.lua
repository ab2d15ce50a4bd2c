-- Two devices play one farm. Each choice does what it says, and no failure of the server costs a farm.
local function press_and_wait(thing)
    step(thing, 1)
end

local function open_key()
    press_and_wait("_buttonSettings")
    press_and_wait("_socialButton")
end

local function close_settings()
    press_and_wait("UIWindowSettings/_closeButton")
end

local function connect_with(farm_key)
    press_and_wait("I have a key")
    write(farm_key)
    press_and_wait("Connect")
end

local function choose(side)
    press_and_wait(side .. "/Choose")
    press_and_wait("Replace")
end

local function expect_failure(what)
    expect(says("Link_failed_title"), what .. " is told")
    press_and_wait("OK")
    server("on")
end

local function expect_farm(wanted_level, coins, what)
    expect_equal(level(), wanted_level, "the level " .. what)
    expect_equal(count("Coin"), coins, "the coins " .. what)
    expect(not sees("Two farms"), "no question " .. what)
end

local function play_on(new_level, coins)
    reach_level(new_level)
    set_count("Coin", coins)
    wait(10)
end

-- The first device gets its key.
play_on(4, 4444)
open_key()
local farm_key = text("_key/_label")
screenshot("farm-key.png")
press_and_wait("Connect")
close_settings()
expect_farm(4, 4444, "after connecting")

-- A server that doesn't know the key stores the farm under it, and the next start doesn't take that for another one.
server_says("/link/check", '{"code":0,"payload":{"ownerId":""}}')
reopen()
wait(4)
server("on")
reopen()
wait(4)
expect_farm(4, 4444, "where the server has just learnt the key")

-- The second mistypes it, and then meets a server that cannot hand the farm out.
device("second")
set_count("Coin", 22)
open_key()
connect_with(farm_key:sub(2))
expect(text("_hint"):find("no farm key"), "a mistyped key is refused")
server("nonsense", "/storage/get")
connect_with(farm_key)
expect_failure("a login without an answer")

-- An empty answer offers nothing to take.
server_says("/storage/get", '{"code":70}')
press_and_wait("_socialButton")
press_and_wait("Connect")
close_settings()
expect(sees("_server/_none"), "there is no farm on the server's side")
screenshot("one-farm.png")
step(middle("_server/Choose"), 1)
expect(not sees("Replace"), "no farm cannot be chosen")
server("on")

-- Left undecided, the question comes again at the next start, and neither a tap beside it nor "Cancel" ends it.
restart()
wait(2)
expect_equal(text("_server/_level") .. ", " .. text("_device/_level"), "Level 4, Level 1", "the two farms")
expect_equal(text("_device/_coins"), "22", "this device's coins")
screenshot("two-farms.png")
press_and_wait({0.03, 0.5})
press_and_wait("_server/Choose")
press_and_wait("Cancel")
advance(1)  -- which saves, but not over the farm that is on offer
wait(1)

for _, path in ipairs({"/storage/get", "/link/commit"}) do
    server("refusing", path)
    choose("_server")
    expect_failure("a refusal of " .. path)
    expect_equal(count("Coin"), 22, "the coins after a refusal of " .. path)
end

server("off")
choose("_server")
server("on")
press_and_wait("_reconnect")
wait(3)
expect_farm(4, 4444, "after taking the server's farm")
restart()
wait(2)
expect_farm(4, 4444, "after a restart")

-- The first device is offered what the second has played since, and keeps its own.
play_on(6, 6666)
device("first")
wait(2)
expect_equal(text("_server/_level"), "Level 6", "the second device's progress")
server("off", "/storage/put")
choose("_device")
expect_failure("a farm that has not arrived")
choose("_device")
expect_farm(4, 4444, "after keeping the device's farm")

-- He pays for gems there, and leaves before the store has told of it.
store("stalling")
for _, button in ipairs({"_boostCountPanel", "Gems1/_buyButton", "UIPopupTestStore/_payButton"}) do
    press_and_wait(button)
end
store("on")

-- So that is the farm which a third device gets: asked again although its own is further on, and however long the
-- player ponders.
device("third")
play_on(5, 55)
open_key()
connect_with(farm_key)
reopen()
wait(2)
advance(25)
choose("_server")
wait(3)
expect_farm(4, 4444, "on a third device")

-- Once it is disconnected, it is asked nothing, and doesn't save over a farm that is further on.
open_key()
press_and_wait("Disconnect")
device("second")
wait(2)
expect_equal(text("_server/_level") .. ", " .. text("_device/_level"), "Level 4, Level 6", "what was played elsewhere")
choose("_device")
wait(2)
play_on(7, 7777)
device("third")
wait(10)
expect_farm(4, 4444, "on a disconnected device")
device("first")
wait(2)
expect_equal(text("_server/_level"), "Level 7", "the farm on the server")

-- The gems wait until he has chosen, and go with the farm that he keeps.
wait(2)
expect_equal(open_purchases(), 1, "the open purchases")
local gems = tonumber(text("_server/_gems"))
choose("_server")
wait(4)
expect_farm(7, 7777, "of the second device")
expect_equal(count("Boost"), gems + 40, "the gems")

-- An evening that brings no experience counts as well, however long he leaves the question open.
set_count("Coin", 888)
device("second")
for _ = 1, 2 do
    wait(2)
    expect_equal(text("_server/_coins"), "888", "the coins of the first device")
    advance(0.1)
    restart()
end
wait(2)
choose("_server")
wait(4)
expect_farm(7, 888, "of the first device")

-- Both are open at once: what was played on the other is not saved over, though the figures are the same.
for _, side in ipairs({"_device", "_server"}) do
    play_elsewhere("first", 999)
    hide_window()
    show_window()
    wait(2)
    expect_equal(text("_server/_coins") .. ", " .. text("_server/_level"), "999, Level 7", "the farm of the open device")
    expect_equal(text("_server/_elsewhereBadge/Label"), "Last played elsewhere", "the mark of the farm that was played last")
    screenshot("played-elsewhere.png")
    -- While he ponders, the other goes on. He gives up nothing that he hasn't seen.
    play_elsewhere("first", 1111)
    choose(side)
    expect_equal(text("_server/_coins"), "1 111", "what was played meanwhile")
    choose(side)
    wait(4)
    expect_farm(7, side == "_device" and 888 or 1111, "after choosing " .. side)
end

-- A device that has lost its farm gets the server's, and is not asked whether it would rather have that.
play_elsewhere("first", 555)
reopen_damaged({"save.data", "save.bak"})
wait(2)
press_and_wait("OK")
expect_farm(7, 555, "after a loss")
