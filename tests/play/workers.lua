-- Workers come and go: refused without a bed, hired into a new house, trained, dismissed, and all still there next time.

local function taps(...)
    for _, thing in ipairs{...} do
        step(type(thing) == "function" and thing() or thing, 0.7)
    end
end

-- All things of one name, from left to right.
local function all(name)
    local found = {}
    for _, thing in ipairs(things()) do
        if thing.name:sub(-#name) == name then table.insert(found, thing) end
    end
    table.sort(found, function(a, b) return a.place[1] < b.place[1] end)
    return found
end

local function names()
    local list = {}
    for index, caption in ipairs(all("_workerInfo")) do list[index] = caption.text end
    return table.concat(list, " ")
end

-- These two are looked for when their turn comes.
local function last(name) return function() return table.remove(all(name)).place end end
local function first(name) return function() return all(name)[1].place end end

local function await_candidates(number)
    for _ = 1, 600 do
        if #all("_buyButton") >= number then return end
        wait(0.05)
    end
    expect(false, "the candidates come")
end

local function idle() return tonumber(text("_buttonWorkers/_countText")) end

set_count("Coin", 1000)
look_at(235, 202)
wait(1)
local idle_at_first = idle()
screenshot("workers-display.png")

-- The first three cannot be dismissed.
taps("_buttonWorkers")
expect_equal(text("_workerCount"), "3/3", "the beds of a new farm")
taps(last("_workerInfo"))
screenshot("workers-team.png")
taps("_remove")
expect(says("Workers_cannot_dismiss") and #workers() == 3, "the last workers stay")

-- Without a bed nobody is hired.
taps("Candidates")
wait(1.5)
screenshot("workers-no-bed.png")
expect(sees("_houseLimitTooltip/No bed is free"), "the page says what is missing")
taps(first("_buyButton"))
expect(sees("No bed is free. Build a house!"), "so does the refusal")
expect(#workers() == 3 and count("Coin") == 1000, "nobody has come, and nothing is paid")

-- The shop has opened at the houses, and a new one asks for somebody to live in it.
taps("House_01_small/ButtonBuy", "Accept")
advance(1)
wait(1)
taps("_buttonReady")
script("playConv('Chapter1/Chapter1_milestone_dialogue_1')")
wait(4)
expect_equal(on_top(), "", "what opens below a conversation")
tap("ConversationPlayer/_skipButton")
await_candidates(1)
tap(first("_buyButton")())
wait(1)
expect_equal(text("_workerCount"), "3/4", "the beds with the new house, after a tap that was meant for the farm")
taps(first("_skillItems"))
expect(sees("Bakes 5% faster."), "a skill explains itself")
screenshot("workers-candidates.png")

local coins, price, hired = count("Coin"), tonumber(all("_buyButton")[1].text), all("_workerInfo")[1].text
taps(first("_buyButton"))
expect_equal(text("_workerName"), hired, "who is presented")
screenshot("workers-welcome.png")
taps("Welcome!")
expect_equal(count("Coin"), coins - price, "the coins after the hire")
expect_equal(idle(), idle_at_first + 1, "those without work")

-- Training, until the town's rating is too low.
taps("_buttonWorkers", last("_workerInfo"), "Train")
expect_equal(text("_efficiencyCurrent") .. text("_efficiencyNext"), "5%10%", "what the next level brings")
expect(sees("Knows how to bake baguettes."), "so does a recipe")
screenshot("workers-training.png")
coins = count("Coin")
tap("_upgradeButton")
taps("_upgradeButton")
screenshot("workers-trained.png")
wait(2)
expect_equal(count("Coin"), coins - 150, "two quick taps pay once")
expect_equal(text("_efficiencyCurrent"), "10%", "the skill after the training")
expect(not sees("Knows how to bake baguettes."), "the recipe is no news any longer")
taps("_upgradeButton")
expect(sees("You need a better reputation first"), "the next level is refused")
screenshot("workers-training-locked.png")
sounds()
close_everything()
wait(1)
expect_equal(heard("pop"), 1, "back on the farm, he is pleased with what he has learnt")
screenshot("workers-pleased.png")
taps("_buttonWorkers")

-- A candidate is sent away, and gems bring the next.
taps("Candidates", last("RefreshButton"))
screenshot("workers-skip.png")
taps("Send away")
expect_equal(#all("SpeedUpButton"), 2, "the slots that wait")
screenshot("workers-waiting.png")
local gems = count("Boost")
taps(last("SpeedUpButton"), "_yesButton")
expect(count("Boost") < gems and #all("SpeedUpButton") == 1, "one has come at once")

-- All is the same after a restart, and others come after a night away.
local candidates = names()
taps("_buttonBack")
local team = names()
restart()
look_at(230, 216)
taps(object("CityHall"))
expect_equal(names(), team, "the team after a restart")
expect_equal(text("_workerCount"), "4/4", "their beds")
taps("Candidates")
expect_equal(names(), candidates, "the candidates after a restart")
taps(last("RefreshButton"))
advance(9)
wait(1.5)
expect(not sees("Send away"), "nobody asks about a candidate who has left")
expect(#all("_workerInfo") == 3 and not names():find(candidates, 1, true), "there are new candidates")

-- Dismissing frees the bed.
taps("_buttonBack", last("_workerInfo"), "_remove")
screenshot("workers-dismiss.png")
taps("Dismiss")
expect_equal(text("_workerCount"), "3/4", "the beds after the dismissal")

-- A tap for gems doesn't hire whoever has just come.
taps("Candidates", last("RefreshButton"), "Send away")
local for_gems = last("SpeedUpButton")()
advance(0.03)
await_candidates(3)
tap(for_gems)
wait(1)
expect_equal(#workers(), 3, "the team after a tap on what was there before")
taps("_buttonBack")
taps(first("_workerInfo"), "_find")
expect_equal(idle(), idle_at_first, "those without work")
expect_workers_in_order()

-- A grower's next talent takes the longest line.
prepare("level-8")
taps("_buttonWorkers", first("_workerInfo"), "Train")
screenshot("workers-training-grower.png")
local window_left, _, window_right = area("UIWorkerUpgrade/MainBackground")
local line_left, _, line_right = area("_nextRecipe")
expect(window_left + 0.03 < line_left and line_right < window_right - 0.03, "the line stays within the window's frame")
close_everything()
wait(1)

-- A master comes for gems, once there is a bed.
local house = objects("House_01_small")
local x, y = stands(house[#house])
look_at(x + 1, y + 1)
taps(object(house[#house]))
screenshot("workers-premium.png")
taps("_premiumItem/_buyButton")
add_worker()
taps("UIWindowResourcesBuy/_yesButton")
expect(#workers() == 4 and count("Boost") == 100, "the gems come back if the last bed was taken meanwhile")
put("House_01_small")
taps("_premiumItem/_buyButton", "UIWindowResourcesBuy/_yesButton", "Welcome!")
expect(#workers() == 5 and count("Boost") == 60, "the master has come, and is paid")

-- The fifth card stands beside the window's tabs.
taps("_buttonWorkers", first("_workerInfo"))
screenshot("workers-beside-the-tabs.png")
taps("_find")

key("F1")
tap("German")
taps("_buttonWorkers")
screenshot("workers-german-team.png")
taps("Bewerber")
expect(sees("90"), "the next master is on offer")
screenshot("workers-german.png")
