-- Back to the bare farm, from whatever he has opened or has opened by itself.

Popups = {}

-- The first of these that he can touch is what he touches. He takes what is given, and agrees to nothing.
local WaysOut = {"UIWindowDialoguePlayer/_okButton", "_continueButton", "UIWindowJournalComplete/_buttonClose",
                 "_buttonOk", "_buttonGet", "_welcomeButton", "_okButton", "_applyButton", "_closeButton",
                 "UIWindowLeaderboardReward/_mailButton", "_buttonBack", "Cancel", "_editModeCloseButton"}
-- Beside a field or a pasture may lie another, so he tries one place after the other.
local Beside = {{0.02, 0.45}, {0.98, 0.5}, {0.2, 0.2}, {0.8, 0.2}, {0.25, 0.5}, {0.75, 0.5}, {0.02, 0.2}}
local Conversation = "ConversationPlayer/_skipButton"

function Popups.is_farm_bare()
    return touchable("_buttonShop") and not sees("UIWindow*") and not sees("UIContextMenu*")
end

local function way_out()
    local turnDown = sees("UIWindowTriggerOffers") and touchable("_confirmButton")
    if turnDown then return turnDown end
    for _, name in ipairs(WaysOut) do
        local button = touchable(name)
        if button then return button end
    end
end

-- He hears a conversation out, and says whether there was one.
function Popups.listen()
    if not sees(Conversation) then return false end
    Diary.note("conversations")
    for _ = 1, 200 do
        if not sees(Conversation) then return true end
        tap{0.5, 0.5}
        wait(0.4)
    end
    error("a conversation does not end", 0)
end

-- While the server is away he waits, and tries again.
function Popups.reconnect()
    for _ = 1, 20 do
        if not sees("UIPopupConnection") then return end
        Troubles.let_time_pass()
        if touchable("_reconnect") then
            tap("_reconnect")
            Diary.note("reconnections")
        end
        wait(3)
    end
    error("the game does not find its server again", 0)
end

function Popups.step_back(try)
    if touchable("UIWindowLeaderboardReward/_mailButton") then Diary.note("contest prizes") end
    local button = way_out()
    local hasNoButton = try % 4 == 0 or sees("UIWindowField") or sees("UIWindowPasture") or sees("UIContextMenu*")
    if not (button or hasNoButton) then return end
    Hands.taps = Hands.taps + 1
    tap(button and button.place or Beside[(try - 1) % #Beside + 1])
end

function Popups.clear()
    for try = 1, 100 do
        Popups.reconnect()
        Lessons.follow()
        Popups.listen()
        if Popups.is_farm_bare() then return Diary.read_display() end
        if not Lessons.call() and not choose_farm() then Popups.step_back(try) end
        wait(0.4)
    end
    error("something on the screen cannot be closed", 0)
end

-- In a popup that lists materials: pays, with some of his gems for what is missing, or closes it. Says which.
function Popups.pay(popup)
    await(popup .. "/_closeButton")
    touch(touchable(popup .. "/_buttonFinish") or popup .. "/_yesButton")
    wait(0.6)
    if not sees("UIWindowResourcesBuy") then return true end
    local gems = number(text("UIWindowResourcesBuy/_costCaption"))
    if gems <= Diary.gems / 2 then
        touch("UIWindowResourcesBuy/_yesButton")
        Diary.gems = Diary.gems - gems
        return true
    end
    touch("UIWindowResourcesBuy/_closeButton")
    touch(popup .. "/_closeButton")
    return false
end
