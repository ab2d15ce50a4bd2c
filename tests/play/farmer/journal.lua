-- He reads the journal and the day's chores, hands over what he can, and takes the rest into his plans.

Journal = {asks = {}}  -- what an open goal says or shows: true

local Middle = 0.5  -- where the card lies that can be read
local MostGoals = 5
local EagerVisits = 2  -- in these he looks in every round

-- What he must bring or store counts as it lies; all else must be made anew.
local function note(goal, wishes)
    local words, picture = text(goal .. "/_description"), things(goal .. "/_icon")[1].picture
    Journal.asks[words] = true
    if picture then Journal.asks[picture] = true end
    if not Plan.recipes[picture] then return end
    local done, needed = number(text(goal .. "/_textCaption"))
    local isKept = words:find("^Bring") or words:find("^Have")
    table.insert(wishes, {good = picture, count = isKept and needed or Plan.has(picture) + needed - done})
end

local function note_open_goals(card, wishes)
    for row = 1, MostGoals do
        local goal = ("%s/Goal %d"):format(card, row)
        if sees(goal .. "/_lupa") then note(goal, wishes) end
    end
end

local function card_at(side)
    for _, card in ipairs(things("_scrollList/Quest *")) do
        local offset = card.place[1] - Middle
        if side == 0 and math.abs(offset) < 0.15 or side * offset > 0.15 then return card end
    end
end

local function turn_to(side)
    local card = card_at(side)
    if not card then return false end
    touch(card)
    wait(0.7)
    return true
end

-- Says whether he has got to the last card: a quest that is done closes the journal.
local function leaf_through(wishes)
    while turn_to(-1) do end
    repeat
        watch(function() return not sees(card_at(0).name .. "/_caseNumCaption") end)
        local card = card_at(0).name
        local gift = touchable(card .. "/_giveButton")
        if gift then
            touch(gift)
            Diary.note("favours")
            wait(1)
            return false
        end
        note_open_goals(card, wishes)
    until not turn_to(1)
    return true
end

local lastRead = {}

local function has_news()
    for _, wish in ipairs(Plan.wishes.journal or {}) do
        if Plan.has(wish.good) >= wish.count then return true end
    end
    return Diary.visits <= EagerVisits or lastRead.visit ~= Diary.visits or lastRead.level ~= Diary.level
end

-- Somebody may have a word to say first.
local function is_open()
    Popups.listen()
    return sees("UIWindowJournal")
end

function Journal.read()
    if not has_news() then return end
    local wishes
    repeat
        Popups.clear()
        if not sees("_buttonJournal") then return end
        tap("_buttonJournal")  -- its notes would pull a touch off the middle
        if not watch(is_open, 1) then return end  -- it is empty, or the story went on instead
        await("UIWindowJournal/_closeButton")
        wait(0.6)
        Journal.asks, wishes = {}, {}
    until leaf_through(wishes)
    Plan.wishes.journal, lastRead = wishes, {visit = Diary.visits, level = Diary.level}
end

function Journal.do_chores()
    if not Diary.is_due("do the day's chores", 1) then return end
    Plan.wishes.chores = {}
    if not sees("_buttonDailyQuest") then return end
    tap("_buttonDailyQuest")
    await("UIWindowDaily/_closeButton")
    note_open_goals("UIWindowDaily", Plan.wishes.chores)
    if not touchable("Open the chest") then return end
    touch("Open the chest")
    watch(function() return touchable("_buttonGet") end, 10)
    Diary.note("chests")
end
