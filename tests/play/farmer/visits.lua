-- His days: four visits, between which the game is put aside by day and closed at night.

Visits = {}

local Hour, Day = 3600, 24 * 3600
local Hours = {8, 12, 16, 20}

-- Work and errands take turns for `rounds`, `pause` minutes apart, until `has_finished` says that he may stop.
function Visits.pay(rounds, pause, has_finished)
    local function go_through(chores)
        for _, chore in ipairs(chores) do
            if not has_finished() then Chores.attend(table.unpack(chore)) end
        end
    end
    Diary.begin_visit()
    go_through(Chores.work)
    for _ = 1, rounds do
        go_through(Chores.errands)
        advance(pause / 60)
        go_through(Chores.work)
    end
    expect_save_survives()
    expect_no_debts()
end

local function hours_to_next()
    local now = time_of_day() % Day / Hour
    for _, hour in ipairs(Hours) do
        if hour > now then return hour - now end
    end
    return 24 - now + Hours[1]
end

function Visits.await_next()
    local hours = hours_to_next()
    if hours <= 6 then return advance(hours) end
    Diary.close_day()
    close_for(hours)
end
