-- A curious visitor looks at all that the game can show: a table leads him to each window of a young farm, and on a
-- finished one he opens everything, and in each window tries every button once. Whatever comes up is photographed, which
-- proofreads it, and can be left again. An overlay or orb that has a template but doesn't come up fails him.
-- He speaks German at 4:3; under `./test long` he comes again in Russian at 20:9, and in English.

local script, look_at, set_count = script, look_at, set_count
local language, tried
local photographed = {}

-- These are named after what they hang over.
local OrbNames = {UIOrbGroupProduction = "Orb of *", UIOrbAnimal = "Hen 1 Orb"}

local function note_orbs()
    local seen = photographed[language]
    for _, orb in ipairs(templates("Orbs")) do seen[orb] = seen[orb] or #things(OrbNames[orb] or orb) > 0 end
end

local function photograph(name, seconds)
    if name == "" or photographed[language][name] then return end
    photographed[language][name] = true
    wait(seconds or 1.5)
    note_orbs()
    screenshot(("tour-%s-%s.png"):format(name, language))
end

-- The young farm

local function show(building)
    local x, z = stands(building)
    look_at(x + 1, z + 1)
    wait(0.8)
end

local function visit(building)
    show(building)
    step(object(building))
end

local function ask_for_land()
    look_at(222.5, 193.6)
    step(ground(222.5, 195.5))
end

local Ways = {
    {"CreditsWindow", function() devkey("Credits") end},
    {"UIWindowGallery", function() devkey("Gallery") end},
    {"UIWindowCityName", function()
        look_at(229, 197)
        step("Signboard")
    end},
    {"UIWindowJournal", function() step("_buttonJournal") end},
    {"UIWindowJournalComplete", function() script("showJournalComplete()") end},
    {"UIWindowResourcesSpendExpansion", ask_for_land},
    {"UiPopupCurrencyPurchase", function()
        set_count("Coin", 0)
        ask_for_land()
        step("UIWindowResourcesSpendExpansion/_yesButton")
    end},
    {"UIWindowResourcesStageBuild", function()
        set_count("Coin", 20000)
        visit("Construction_Fair")
    end},
    {"UIContextMenuSkinSelect", function()
        show(5016)
        press(object(5016))
        wait(0.6)
        note_orbs()
        wait(0.5)
        release()
    end},
    {"UIContextMenuSocialSkin", function()
        put("PetsShop")
        wait(1)
        step("ConversationPlayer/_skipButton")
    end},
    {"UIWindowLevelUp", function() script("levelup(1)") end, 3},
    {"UIWindowEventDirector", function()
        look_at(211, 213)
        wait(7)
        photograph("visitor")
        step("UIOrbEventDirector")
    end},
    {"UIWindowHeroLevelUp", function()
        train_hero("Scarlett")
        look_at(hero_stands("Scarlett"))
        wait(2)
        step("UIOrbHeroLevelUp")
    end},
    {"UIWindowWorkerSkip", function() steps("_buttonWorkers", "Hire Tab", "RefreshButton") end},
    {"UIWindowPastureUpgrade", function()
        reach_level(11)
        visit("Henhouse")
        for _ = 1, 3 do
            steps("AnimalBuyButton", "UIWindowResourcesBuy/_yesButton")
            wait(1.5)
        end
        step("AnimalBuyButton")
    end},
    {"UIWindowPasture", function() visit("Henhouse") end},
    {"UIWindowField", function()
        put("Field")
        assign(workers()[1], "Field")
        sow("Field", "Recipe_Wheat")
        advance(1)
        visit("Field")
    end},
    {"UIWindowLocked", function() sample_panels() end},
    {"UIWindowLeaderboardReward", function() tell_place(2) end},
    {"UIPopupFairReward", function() show_tokens(3) end},
    {"UIPopupWorkerRemove", function() ask_to_leave("Henhouse") end},
    {"UIWindowDialoguePlayer", function() ask_about_notifications() end, 3},
    {"UIWindowOffers", function()
        make_offers()
        close_for(49)
    end, 5},
    {"UIWindowPiggyBank", function() open_piggy() end},
    {"UIPopupPiggyHint", function()
        open_piggy()
        wait(1)
        step("HelpButton")
    end},
    {"UIWindowTriggerOffers", function()
        set_count("Boost", 0)
        devkey("Speed-up")
        steps("_toBankButton", "UIWindowBank/_closeButton")
        set_count("Boost", 1000)
        wait(3)
    end},
}
for _, name in ipairs{"UIPopupLinkFailed", "UIPopupSaveCannotWrite", "UIPopupSaveFarmLost",
                      "UIPopupSaveRestoredFromBackup", "UIPopupSaveRestoredFromServer", "UIWindowBuildRatingHint",
                      "UIWindowCommunalHint", "UIWindowHouseHint", "UIWindowRatingHint", "UIWindowWorkersHint",
                      "UIWindowLeaderboardInfo"} do
    table.insert(Ways, {name, function() open_popup(name) end})
end
for key, name in pairs{["Connection"] = "UIPopupConnection", ["New version"] = "UIPopupNewVersion",
                       ["Question"] = "UiPopupConfirm", ["Warning"] = "UIPopupWaringConfirm",
                       ["Bank error"] = "UIPopupBankError", ["Notice"] = "UiPopupText", ["Reward"] = "UIWindowReward",
                       ["Daily chest"] = "UIPopupDailyReward", ["Large cost"] = "UIWindowResourcesSpendBuild",
                       ["Speed-up"] = "UIWindowSpeedupConfirm", ["Queue place"] = "UIPopupSlotBuy"} do
    table.insert(Ways, {name, function() devkey(key, 0.3) end})
end

local function leave()
    close_everything()
    wait(0.8)
    -- These must be answered.
    for _, answer in ipairs{"Cancel", "_applyButton", "_buttonOk", "_buttonGet", "_skipButton"} do
        if sees(answer) then step(answer) end
    end
end

local function arrive()
    ask_for_consent()
    device("young " .. language)
    speak(language)
    photograph("UIPopupConsent")
    server("slow")
    tap("_confirmButton")
    photograph("loading", 3)
    server_says(("/%d.json"):format(time_of_day() // 1000), [[{"versions": []}]])
    restart()
    photograph("UIPopupLoadingStopped")
    server("on")
    step("_retryButton", 3)
end

-- Those that come late in the game, or for a moment.
local function look_at_orbs()
    look_at(235, 200)
    wait(0.5)
    for index, orb in ipairs{"UIOrbItemDelivering", "UIOrbNoResource", "UIOrbStorageFull", "UIOrbIcon",
                             "UIOrbResourceAdd", "UIOrbResourceDrop"} do
        pin_orb(orb, 0.08 + index * 0.11, 0.5)
    end
    photograph("bare-orbs", 0.3)
    sample_orbs(600)
    photograph("orbs", 0.3)
    look_at(225, 200)
    sample_worker_orbs(workers()[1])
    photograph("worker-orbs", 0.3)
    put("Construction_Windmill")
    show("Construction_Windmill")
    show_me("Building", "Construction_Windmill", 1)
    photograph("site")
end

-- The same farm on two devices
local function link()
    steps("_buttonSettings", "_socialButton")
    local key = text("_key/_label")
    step("UIPopupFarmKey/_connectButton")
    wait(10)
    device("other " .. language)
    speak(language)
    step("_confirmButton", 3)
    steps("_buttonSettings", "_socialButton", "_otherKeyButton")
    write(key)
    step("UIPopupFarmKey/_connectButton")
    wait(1)
    step("UIWindowSettings/_closeButton")
    expect_equal(on_top(), "UiWindowSelectSave", "the question")
    photograph("UiWindowSelectSave")
end

local function visit_the_young_farm()
    make_offers(false)
    arrive()
    prepare("level-8")
    photograph("young-farm")
    for _, way in ipairs(Ways) do
        local name, go, seconds = table.unpack(way)
        go()
        wait(seconds or 0.5)
        expect_equal(on_top(), name, "what comes up")
        photograph(name)
        leave()
    end
    look_at_orbs()
    link()
end

-- The finished farm

-- These leave the window, the farm or the language.
local LeftAlone = {"close", "Back", "_playButton", "_buttonStart", "English", "Deutsch", "Русский", "anguage",
                   "_watchButton", "Video", "_connectButton"}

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

local function explore_the_finished_farm()
    tried = {}
    device("finished " .. language)
    step("_confirmButton", 3)
    load_farm("top.json")
    speak(language)
    wait(3)
    Diary.level = 16
    set_count("Boost", 500)

    explore(function() end)
    photograph("farm")
    for _, button in ipairs{"_buttonExp", "_buttonStorage", "_buttonSettings", "_buttonPortrait", "_buttonShop",
                            "_buttonRequests", "_buttonSales", "_buttonWorkers", "_buttonFriends", "_buttonJournal",
                            "_buttonMail", "_buttonLeaderboard", "_buttonMinigame", "_buttonDailyQuest", "_boostCountPanel",
                            "_cityRatingCountPanel"} do
        explore(function() if touchable(button) then touch(button) end end)
    end

    explore(function()
        touch("_buttonMinigame")
        touch("UIWindowSchedule/_playButton")
    end)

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

    for _, code in ipairs{"rateus()", "showInventoryUpgrade()"} do
        explore(function() script(code) end)
    end
end

-- Both farms, in each language

local Visits = {{"de", 1200, 900}}
if long_run then Visits = {Visits[1], {"ru", 2000, 900}, {"en", 1600, 900}} end

local function in_each_language(look)
    for _, each in ipairs(Visits) do
        language = each[1]
        photographed[language] = photographed[language] or {}
        resize(each[2], each[3])
        speak(language)
        look()
    end
end

give_quests()
deliver_mail()
frame_rate(20)
in_each_language(visit_the_young_farm)
include("farmer/chores")  -- which takes the words that prepare something
in_each_language(explore_the_finished_farm)

-- An idle player's hints and the clocks of a near field come in their own time: `hints` and `field` photograph them.
local SeenElsewhere = {TutorialHintOrb = true, UIOrbZoomInTimer = true}

in_each_language(function()
    local missed = {}
    for _, folder in ipairs{"Windows", "Popups", "ContextMenus", "Orbs"} do
        for _, name in ipairs(templates(folder)) do
            if not (photographed[language][name] or SeenElsewhere[name]) then table.insert(missed, name) end
        end
    end
    expect_equal(table.concat(missed, " "), "", "what he has not seen in " .. language)
end)
