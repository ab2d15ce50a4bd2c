-- Every workplace gets a worker, and one is hired when nobody is free.

Workers = {}

local isShortHanded = false

-- In the open window of a workplace: says whether somebody works there now.
function Workers.staff()
    if not sees("_assignButton") then return true end
    await("_workersPanel/_workerAssignButton")
    if sees("_inviteCard") then
        isShortHanded = true
        return false
    end
    touch("_workersPanel/_workerAssignButton")
    return watch(function() return not sees("_workersPanel") end)
end

function Workers.hire()
    if not isShortHanded then return end
    touch("_buttonWorkers")
    await("Candidates")
    local taken, beds = number(text("_workerCount"))
    Building.lacks.beds = taken >= beds
    if taken >= beds then return end

    touch("Candidates")
    wait(1.5)
    local cheapest
    for _, offer in ipairs(things("_activeView/_buyButton")) do
        if not cheapest or number(offer.text) < number(cheapest.text) then cheapest = offer end
    end
    local free = touchable("_activeView/_freeButton")
    if not free and not (cheapest and number(cheapest.text) <= Diary.coins) then return end
    touch(free or cheapest)
    if watch(function() return sees("_welcomeButton") end, 1) then
        isShortHanded = false
        Diary.note("hired")
    end
end

-- Only when the journal asks for it, and then the first who has a skill.
function Workers.train()
    if not Journal.asks["Raise a worker’s skill"] or not Diary.is_due("train a worker", 2) then return end
    touch("_buttonWorkers")
    await("Candidates")
    wait(0.6)
    for _, worker in ipairs(things("_workerInfo")) do
        if worker.touchable then
            touch(worker)
            if watch(function() return touchable("Train") end, 1) then
                touch("Train")
                -- The last steps take prizes and rating, which he may lack.
                local button = watch(function() return touchable("UIWorkerUpgrade/_upgradeButton") end, 1)
                if button then touch(button) end
                return wait(2)
            end
        end
    end
end

function Workers.are_short() return isShortHanded end
