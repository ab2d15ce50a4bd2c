-- He repairs the fairground, and then has one game a day: he bakes cakes, and leaves the other games at once.

Fair = {}

local Repairs = "UIWindowResourcesStageBuild"
local Swipes = {{0.45, 0.5}, {0.5, 0.58}, {0.55, 0.5}, {0.5, 0.58}, {0.45, 0.5}, {0.5, 0.42}}
local MostSwipes = 150

-- `Building.finish` unwraps it.
function Fair.repair()
    if not Diary.is_due("repair the fair", 1) then return end
    for _, site in ipairs(Farm.all("SocialConstruction")) do
        if site.kind == "Construction_Fair" then
            Farm.go_to(site)
            Farm.touch(site)
            if watch(function() return sees(Repairs .. "/_yesButton") end, 1) then Popups.pay(Repairs) end
        end
    end
end

local function bake()
    for swipe = 1, MostSwipes do
        if not sees("_exitButton") then return end
        drag({0.5, 0.5}, Swipes[(swipe - 1) % #Swipes + 1], 0.05)
        wait(0.15)
    end
end

function Fair.leave()
    for _ = 1, 30 do
        if sees("UIWindowFair") then return end
        local button = touchable("_continueButton") or touchable("_giveUpButton") or touchable("_leaveButton")
                       or touchable("_exitButton")
        if button then touch(button) end
        wait(0.5)
    end
    error("the game does not let him go", 0)
end

-- From the start screen of a game.
function Fair.play_on(hasCakes)
    touch("_playButton")
    await("_exitButton")
    if hasCakes then bake() end
    Fair.leave()
    Diary.note("fair games")
end

function Fair.play()
    if not sees("_buttonMinigame") or not Diary.is_due("play at the fair", 4) then return end
    touch("_buttonMinigame")
    await("UIWindowSchedule/_closeButton")
    if number(text("UIWindowSchedule/_ticketCount")) == 0 then return end
    local cakes = touchable("Card Merge2048/_playButton")
    touch(cakes or "UIWindowSchedule/_playButton")
    touch("UIWindowFair/_buttonStart")
    watch(function() return not sees("UIWindowFair") end)
    Fair.play_on(cakes)
end
