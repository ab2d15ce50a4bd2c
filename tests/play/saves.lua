-- Whatever happens to the save files, the player hears of it once and keeps as much of the farm as there is.

local function is_told(title, picture)
    wait(2)
    expect(sees(title), "the popup '" .. title .. "' is shown")
    screenshot(picture)
    step("OK", 2)
    expect(not sees("OK"), "nothing more is told")
end

-- A full disk
for _ = 1, 3 do save_on_full_disk() end
is_told("Farm not saved", "saves-full-disk.png")
save_on_full_disk()
wait(2)
expect(not sees("Farm not saved"), "the same trouble is not told again")
expect_equal(#errors(), 4, "each failed save is logged")

-- The newest file is damaged
name_town("In the backup")
save()
name_town("In the newest save")
reopen_damaged({"save.data"})
is_told("Farm restored", "saves-from-backup.png")
expect_equal(town(), "In the backup", "the town")

-- Both are, but the server got its copy as the game was closed, although another had just gone out
hide_window()
show_window()
name_town("On the server")
reopen_damaged({"save.data", "save.bak"})
is_told("Farm restored", "saves-from-server.png")
expect_equal(town(), "On the server", "the town")

-- A newer version of the game has played this farm
reopen_after_version("999.0")
wait(2)
expect(sees("This farm was saved by a newer version of the game. Please update the game to carry on."), "the start says why it stops")
screenshot("saves-newer-version.png")
