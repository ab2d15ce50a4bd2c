-- From the first frame to the farm, whatever the server does: no wait without an end, no stop without a reason.

local PATIENCE = 10

local function is_on_the_farm() return not sees("PreloaderScreen") and camera() end

local function retry()
    server("on")
    step("_reconnect", 1.5)
    expect(is_on_the_farm(), "trying again leads to the farm")
end

-- A cold start, and a player who reads before agreeing
ask_for_consent()
device("new")
expect(sees("Hollowbeck") and sees("Welcome!"), "the game says its name and asks for consent")
screenshot("start-consent.png")
step({0.05, 0.5}, 5)
expect(sees("Welcome!"), "nothing is loaded without an answer")

server("slow")
tap("Agree and play")
for _, status in ipairs({"Create new user...", "Registration on server...", "Enter to server...", "Loading...",
                         "Loading game progress..."}) do
    for _ = 1, 20 do
        if not sees(status) then wait(0.25) end
    end
    expect(sees(status), "the loading screen says '" .. status .. "'")
end
screenshot("start-loading.png")
server("on")
wait(3)
expect(is_on_the_farm(), "the farm is there")
expect_equal(music(), "MainTheme", "the music")

-- Two restarts in a row, and nobody asks again
name_town("Firstfield")
restart()
restart()
expect(is_on_the_farm(), "the farm is there after two restarts")
expect_equal(town(), "Firstfield", "the town")

-- Without a server there is no time of day
for _, mood in ipairs({"off", "refusing", "nonsense"}) do
    server(mood)
    restart()
    step("_reconnect", 1)
    expect(sees("_reconnect"), "the game asks again while the server is " .. mood)
    screenshot("start-no-server.png")
    retry()
end

-- A server that falls silent at one step. The game asks where it cannot do without the answer, and else goes on.
server("silent", "/time/current")
restart()
wait(PATIENCE)
retry()
for _, path in ipairs({"/login", "/preset/list", "/profile/get", "/storage/get"}) do
    server("silent", path)
    restart()
    wait(PATIENCE)
    expect(is_on_the_farm(), "the game goes on without " .. path)
    expect_equal(town(), "Firstfield", "the town without " .. path)
end
for index, path in ipairs({"/uuid/create", "/register"}) do
    server("off", path)
    device("newcomer " .. index)
    step("Agree and play", 1)
    retry()
end

-- A new farm never takes the place of one that only the server has
server("on")
device("new")
wait(6)
hide_window()
show_window()
server("off", "/storage/get")
reopen_damaged({"save.data", "save.bak"})
retry()
expect_equal(town(), "Firstfield", "the town from the server")
wait(2)
tap("OK")

-- Back from a pause, the time of day waits for the server
server("off")
local left = time_of_day()
advance(2)
expect_near(time_of_day(), left, 0.1, "the time while the server is away")
server("on")
step("_reconnect", 1)
expect_near(time_of_day(), left + 2 * 3600, 5, "the time that the server has told")

-- A version that the server doesn't know
server_says(("/%d.json"):format(time_of_day() // 1000), [[{"versions": []}]])
restart()
expect(sees("The game cannot start"), "the game says that it has stopped")
screenshot("start-stopped.png")
server("on")
step("_retryButton", 1.5)
expect(is_on_the_farm(), "trying again leads to the farm")

-- Who declines, leaves
device("declining")
step("No, quit", 0.1)
expect(has_quit(), "the game has ended")
