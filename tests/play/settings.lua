-- The settings window: each control does what it says, and a restart finds it so.

local function expect_volumes(music, sounds, what)
    local actual_music, actual_sounds = volumes()
    expect_near(actual_music, music, 0.05, "the music " .. what)
    expect_near(actual_sounds, sounds, 0.05, "the sounds " .. what)
end

local function recipe_time()
    local x, y = stands("EggFabric")
    look_at(x + 1.5, y + 1.5)
    wait(0.1)
    step(object("EggFabric"))
    local caption = text("_facts/_time")
    step("UIWindowMix/_closeButton")
    return caption
end

local function is_chosen(mode) return sees(mode .. "/_activeImage") end

expect(recipe_time():find("s"), "the recipes' times are in English")
step("_buttonSettings")
screenshot("settings.png")

-- Volumes
local left, top, right = area("_musicItem/_slider")
drag("_musicItem/_knob", {left + (right - left) * 0.27, top})
step("_sfxItem/_toggle")
expect_volumes(0.25, 0, "after sliding one and muting the other")
step("_sfxItem/_toggle")
step("_musicItem/_toggle")
step("_musicItem/_toggle")
expect_volumes(0.25, 1, "when muted and switched on again")
drag("_sfxItem/_knob", {0, top})
expect(sees("_sfxItem/OffImage"), "a slider at its left end shows silence")
step("_sfxItem/_toggle")
expect_volumes(0.25, 0.5, "when switched on after sliding to silence")

-- Notifications
step("Notifications")
step("All")
expect(is_chosen("_allNotifications"), "the chosen mode stays chosen")
step("Off")
step("Important only")
expect(is_chosen("_importantNotifications") and not is_chosen("_noNotifications"), "one mode is chosen")
screenshot("settings-notifications.png")
step("_notificationsCloseButton")
step("_privacyToggle")

step("Copy")
expect(sees("Player ID copied"), "the copy is confirmed")
expect_equal(text("_userId"), "Player ID: " .. clipboard(), "the id")

-- Linking needs the server, and is undone only after a question
server("off")
step("Second device")
server("on")
step("Try again")
wait(1)
step("Connect")
wait(1)
step("Farm is linked")
step("Cancel")
step("Farm is linked")
screenshot("settings-unlink.png")
step("Disconnect")
expect(sees("Second device"), "the link has ended")

-- Languages
step("Language")
screenshot("settings-languages.png")
step("Русский")
expect(sees("Настройки") and not sees("English"), "the window speaks Russian, and the choice has closed")
screenshot("settings-ru.png")
step("UIWindowSettings/_closeButton")
expect(recipe_time():find("с"), "a window that was open before speaks Russian too")
step("_buttonSettings")
step("Язык")
step("Deutsch")

reopen()
wait(0.5)
step("_buttonSettings")
expect_volumes(0.25, 0.5, "after a restart")
expect(not is_chosen("_privacyToggle"), "visits are still not counted")
step("Mitteilungen")
expect(is_chosen("_importantNotifications"), "the mode is kept")
screenshot("settings-de.png")

-- A developer wipes the device
name_town("Gone")
step("Wipe all data")
expect(has_quit(), "the game has ended")
reopen()
expect(town() ~= "Gone", "the next start is a first one")
