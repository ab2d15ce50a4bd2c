-- What the fair's games pay a beginner, an average player and a master. All three cost the same ticket.
include("fair/hands")

-- How late each acts, in seconds; how far ahead he looks on a ride, and by how many radians he missteers; which share of
-- his swipes he thinks about, and whether he then thinks of the next one, too.
local Players = {
    {name = "a beginner", delay = 0.4, sight = 6, error = 1.2, thought = 0},
    {name = "an average player", delay = 0.25, sight = 8, error = 0.6, thought = 0.9},
    {name = "a master", delay = 0.08, sight = 10, error = 0.1, thought = 1, plans = true},
}
local Runs = long_run and 10 or 2

local seed = 7
local function chance()
    seed = seed * 48271 % 2147483647
    return seed / 2147483647
end

-- What he has seen so many steps ago.
local function late(seen, now, steps)
    table.insert(seen, now)
    return #seen > steps and table.remove(seen, 1) or seen[1]
end

local function is_over() return sees("_playOnButton") end

local function bake(player)
    local turn = 0
    while tonumber(text("_turnsText")) > 0 do
        turn = turn + 1
        local tray, best, bestWorth = read_tray(), nil, -1
        local thinks = chance() < player.thought
        -- Who doesn't think swipes left and down by turns, and otherwise only where nothing else is left.
        for place, way in ipairs(turn % 2 == 0 and {Left, Down, Right, Up} or {Down, Left, Right, Up}) do
            local after, worth = swiped(tray, way)
            if after and thinks and player.plans then
                local next = 0
                for _, another in ipairs({Left, Down, Right, Up}) do
                    local _, more = swiped(after, another)
                    next = math.max(next, more or 0)
                end
                worth = worth + next
            end
            if after and not thinks then worth = 5 - place end
            if after and worth > bestWorth then best, bestWorth = way, worth end
        end
        if not best then return end
        swipe(best)
    end
end

local function ride(player)
    local seen = {}
    press(Stick)
    while not is_over() do
        local way = best_way(player.sight) + player.error * (chance() - 0.5)
        steer(late(seen, way, math.floor(player.delay / 0.1)))
        wait(0.05)
    end
    release()
end

local function chop(player)
    local seen, holds = {}, false
    while not is_over() and way_to("Finish") > 0 do
        -- Who knows that he is slow lets go sooner.
        local isClear = is_clear({"SoftBlocker", "HardBlocker"}, player.delay * 2)
        local clear = late(seen, isClear and 1 or 0, math.floor(player.delay / 0.03)) == 1
        if clear and not holds then press(Table) elseif holds and not clear then release() end
        holds = clear
        wait(0.03)
    end
    if holds then release() end
end

local function run(game, player, play)
    start_game(game)
    wait(1.5)
    step("_playButton", 0.3)
    play(player)
    wait(3)
    local paid = tonumber(text(is_over() and "_playOnScoreText" or "_scoreText"))
    if is_over() then tap("_giveUpButton") end
    collect_score("fair-points.png")
    return paid
end

for _, player in ipairs(Players) do
    local least, most = math.huge, 0
    for _, game in ipairs({{"Merge2048", bake}, {"Tractor", ride}, {"Slice", chop}}) do
        prepare("level-8")
        local sum = 0
        for _ = 1, Runs do sum = sum + run(game[1], player, game[2]) end
        print(("%s pays %s %.0f points"):format(game[1], player.name, sum / Runs))
        least, most = math.min(least, sum / Runs), math.max(most, sum / Runs)
    end
    expect(most < 2 * least, "no game pays " .. player.name .. " twice as much as another")
end
