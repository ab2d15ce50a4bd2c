-- The farmer keeps his finished farm for a year (for eight days, in the short form), with a short visit a day: each
-- time he does the next few of his chores. The game gives him something to do all along, and neither its memory nor
-- its save grows.

include("farmer/finished-farm")
Diary.level = 16

local Days, ChoresADay = long_run and 364 or 8, 2
local Quarter = Days // 4
-- Of growth after the first quarter, in which he gets to see everything. Memory goes up and down by some 15 MB.
local MostMegabytes, MostKilobytes = 25, 5

local errandsDone = 0

local function visit(day)
    Diary.begin_visit()
    Chores.attend(table.unpack(Chores.work[day % #Chores.work + 1]))
    for _ = 1, ChoresADay do
        Chores.attend(table.unpack(Chores.errands[errandsDone % #Chores.errands + 1]))
        errandsDone = errandsDone + 1
    end
    Popups.clear()
    sounds()
    expect_save_survives()
    expect_no_debts()
end

-- What a running game has loaded depends on the day's chores, so it is weighed as it opens, without an offer's window.
local function weigh()
    server("on")
    make_offers(false)
    reopen()
    wait(3)
    color({0.5, 0.5})
    collectgarbage()
    make_offers()
    return {memory = megabytes(), save = save_kilobytes(), orders = Diary.totals.orders or 0}
end

local quarters = {}
for day = 1, Days do
    Troubles.brew()
    local hours = 20 + math.random() * 8
    if day % 3 == 0 then close_for(hours) else advance(hours) end
    wait(2)
    visit(day)
    if day % Quarter == 0 then
        local now = weigh()
        table.insert(quarters, now)
        print(("day %3d  %.1f MB of memory  %.1f kB of save  %d orders"):format(day, now.memory, now.save, now.orders))
    end
end

screenshot("year.png")
keep_farm("year.json")
expect_farm_in_order()
expect_workers_in_order()
local first, third, last = quarters[1], quarters[3], quarters[4]
if long_run then expect(last.orders > third.orders, "he still delivers orders") end
expect(last.memory - first.memory < MostMegabytes, "memory stays level")
expect(last.save - first.save < MostKilobytes, "the save stays level")
