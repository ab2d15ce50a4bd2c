-- An older game's farm is brought up to date as it loads, or else left as it is.

name_town("Old Town")
reopen_after_version("0.0.570")
wait(2)
expect_equal(town(), "Old Town", "the town")
expect_farm_in_order()

misplace_farm()
reopen_after_version("0.0.570")
for _ = 1, 2 do
    wait(2)
    expect(sees("This farm was saved by an older version of the game and could not be brought up to date. The save is untouched."),
           "the start says why it stops")
    screenshot("old-saves-stopped.png")
    tap("_retryButton")
end
