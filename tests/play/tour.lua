-- A curious visitor on a finished farm opens everything, and in each window tries every button once. Whatever comes up
-- is photographed, which proofreads it, and can be left again. He speaks German at 4:3; under `./test long` he comes
-- again in Russian at 20:9, and in English.

give_quests()
deliver_mail()
make_offers()
hold_contests()
prepare("top")
frame_rate(20)

local script, look_at, set_count = script, look_at, set_count
include("farmer/chores")
Diary.level = 16

-- These leave the window, the farm or the language.
local LeftAlone = {"close", "Back", "_playButton", "English", "Deutsch", "Русский", "anguage", "_watchButton", "Video",
                   "_connectButton"}

local language, photographed, tried
local function photograph(name)
    if name == "" or photographed[name] then return end
    photographed[name] = true
    wait(1.5)
    screenshot(("tour-%s-%s.png"):format(name, language))
end

local function untried_button()
    local overlay = on_top()
    for _, thing in ipairs(overlay ~= "" and things() or {}) do
        local key = overlay .. thing.name:gsub("%d", "")
        local isNew = thing.touchable and not tried[key] and sees(overlay .. "/" .. thing.name)
        for _, word in ipairs(LeftAlone) do isNew = isNew and not (thing.name .. thing.text):find(word) end
        if isNew then
            tried[key] = true
            return thing
        end
    end
end

local function explore(open)
    repeat
        Popups.clear()
        open()
        wait(1)
        local taps = 0
        photograph(on_top())
        for button in untried_button do
            tap(button.place)
            taps = taps + 1
            wait(0.6)
            photograph(on_top())
        end
    until taps == 0
    Popups.clear()
end

local function tour(spoken, width, height)
    language, photographed, tried = spoken, {}, {}
    speak(language)
    resize(width, height)
    load_farm("top.json")
    wait(3)
    set_count("Boost", 500)

    explore(function() end)
    photograph("farm")
    for _, button in ipairs{"_buttonExp", "_buttonStorage", "_buttonSettings", "_buttonPortrait", "_buttonShop",
                            "_buttonRequests", "_buttonSales", "_buttonWorkers", "_buttonFriends", "_buttonJournal",
                            "_buttonMail", "_buttonLeaderboard", "_buttonMinigame", "_buttonDailyQuest", "_boostCountPanel",
                            "_cityRatingCountPanel"} do
        explore(function() if touchable(button) then touch(button) end end)
    end

    local visited = {}
    for _, building in ipairs(Farm.all("Factory", "Field", "Pasture", "House", "Communal", "Trash", "Default")) do
        if not visited[shape(building.id)] then
            visited[shape(building.id)] = true
            explore(function()
                look_at(building.x, building.z)
                wait(0.2)
                pcall(Farm.touch, building)
            end)
        end
    end

    for _, code in ipairs{"rateus()", "showInventoryUpgrade()", "resetAds() showDirectorEventWindow()"} do
        explore(function() script(code) end)
    end
    for _, name in ipairs{"Connection", "New version", "Question", "Warning", "Bank error", "Notice", "Gift box",
                          "Daily chest", "Reward", "Small cost", "Large cost", "Speed-up", "Queue place"} do
        key("F1")
        tap(name)
        wait(0.5)
        photograph(on_top())
        close_everything()
        wait(0.5)
    end

    local names = {}
    for name in pairs(photographed) do table.insert(names, name) end
    table.sort(names)
    expect(#names >= 40, "he has seen more than " .. table.concat(names, ", "))
end

tour("de", 1200, 900)
if long_run then
    tour("ru", 2000, 900)
    tour("en", 1600, 900)
end
