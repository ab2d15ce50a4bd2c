-- He repairs the fairground when he is asked to, and then has one game a day, whichever is on. He plays it plainly.

Fair = {}

local Repairs = "UIWindowResourcesStageBuild"
local Swipes = {{0.45, 0.5}, {0.5, 0.58}, {0.55, 0.5}, {0.5, 0.58}, {0.45, 0.5}, {0.5, 0.42}}
local MostSwipes = 150
local Stick, StickRadius, MostTurns = {0.7, 0.7}, 0.05, 250
local Board, MostChops = {0.5, 0.7}, 150

function Fair.is_asked_for() return Journal.asks["Repair the fair"] end

-- `Building.finish` unwraps it.
function Fair.repair()
    if not Fair.is_asked_for() or not Diary.is_due("repair the fair", 1) then return end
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

local function is_over() return sees("_playOnButton") or not sees("_exitButton") end

-- In wide circles.
local function drive()
    press(Stick)
    for turn = 1, MostTurns do
        if is_over() then break end
        local angle = turn / 6
        move({Stick[1] + StickRadius * math.cos(angle), Stick[2] + StickRadius * math.sin(angle)}, 0.1)
        wait(0.2)
    end
    release()
end

local function chop()
    for _ = 1, MostChops do
        if is_over() then return end
        hold(Board, 0.6)
        wait(0.3)
    end
end

-- What the screen counts tells which game it is.
local function play_plainly()
    if sees("_heartsText") then drive() elseif sees("_comboText") then chop() else bake() end
end

function Fair.leave()
    for _ = 1, 30 do
        if sees("UIWindowFair") then return end
        local button = touchable("_continueButton") or touchable("_giveUpButton") or touchable("_leaveButton")
                       or touchable("_exitButton") or touchable("_playButton")  -- the start screen has no other way out
        if button then touch(button) end
        wait(0.5)
    end
    error("the game does not let him go", 0)
end

-- From the start screen of a game.
function Fair.play_on()
    touch("_playButton")
    await("_exitButton")
    play_plainly()
    Fair.leave()
    Diary.note("fair games")
end

function Fair.play()
    if not sees("_buttonMinigame") or not Diary.is_due("play at the fair", 4) then return end
    touch("_buttonMinigame")
    await("UIWindowSchedule/_closeButton")
    if number(text("UIWindowSchedule/_ticketCount")) == 0 then return end
    touch("UIWindowSchedule/_playButton")
    touch("UIWindowFair/_buttonStart")
    watch(function() return not sees("UIWindowFair") end)
    Fair.play_on()
end
