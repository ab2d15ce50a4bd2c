-- A quarter of an hour on the farm: its pieces take turns, and none stays in memory. The next is made in the last 20
-- seconds, which takes twice its size for a moment, so memory is read in the middle of each.
prepare("level-8")
listen()
frame_rate(5)

local pieces, looks, least, most = {music()}, 0, math.huge, 0
for _ = 1, 15 * 60 / 3 do
    wait(3)
    looks = looks + 1
    if music() ~= pieces[#pieces] then pieces[#pieces + 1], looks = music(), 0 end
    if looks == 10 then least, most = math.min(least, megabytes()), math.max(most, megabytes()) end
end
local round = "MainTheme MorningTheme BusyTheme AfternoonTheme EveningTheme "
expect_equal(table.concat(pieces, " "), round .. round .. "MainTheme", "what was played")
-- A piece takes 13 to 17 MB.
expect(most - least < 10, ("memory stays between %.0f and %.0f MB"):format(least, most))

-- A game at the fair has its own music, and then the farm's goes on.
while music() == "MainTheme" do wait(3) end
frame_rate(60)
start_game("Merge2048")
wait(1.5)
expect_equal(music(), "FairTheme", "the music of the fair")
step("_playButton", 0.5)
step("_exitButton", 0.5)
tap("_leaveButton")
collect_score("music-score.png")
expect_equal(music(), "MorningTheme", "the music after the game")

restart()
expect_equal(music(), "MainTheme", "the music after a new start")
