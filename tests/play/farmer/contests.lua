-- His orders score by themselves. Once a day he looks where he stands; the prizes come by mail.

Contests = {}

function Contests.follow()
    if not touchable("_buttonLeaderboard") or not Diary.is_due("follow the contest", 4) then return end
    touch("_buttonLeaderboard")
    await("UIWindowLeaderboard/_closeButton")
    expect(watch(function() return sees("Place */_score") end), "the contest has a ranking")
    Diary.note("contests")
end
