-- Once a day he watches the visiting truck's video, and takes the middle barrel or the jackpot.

Visitor = {}

local Parking, FirstVisit = {x = 211, z = 213}, 9  -- a level

local function prize() return touchable("Take Central") or touchable("UIWindowEventDirector/_takeAllButton") end

function Visitor.meet()
    if Diary.level < FirstVisit or not Diary.is_due("meet the visiting truck", 4) then return end
    Farm.go_to(Parking)
    if not watch(function() return touchable("UIOrbEventDirector") end, 2) then return end
    touch("UIOrbEventDirector")
    wait(1)
    if not prize() then touch("_watchButton") end
    touch(watch(prize, 15) or error("the barrels don't open", 0))
    Diary.note("barrels")
    wait(2)
end
