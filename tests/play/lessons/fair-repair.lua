-- After the first honey, the fairground is repaired by a player without the means, and he plays his first game.
include("lessons/harness/harness")

local function teach_fair() teach("TutorialSequenceFairRepairStart", "TutorialSequenceMinigameStart") end

-- A farm that was closed before the repaired fair could be shown has its lesson at the next start.
device("hurried")
prepare("level-8")
teach_fair()
step("_buttonSettings", 1)
take_away("Construction_Fair")
put("Fair")
wait(1)
reopen()
wait(6)
expect_equal(lesson(), "TutorialSequenceMinigameStart", "the lesson after the start")

device("first")
play_lesson{
    name = "TutorialSequenceMinigameStart",
    begin = function()
        prepare("level-8")
        set_count("Planks", 0)
        set_count("Coin", 0)
        give_quests()
        script("activateQuest('Bees')")
        teach_fair()
        local apiary = put("Apiary")
        assign(0, apiary)
        for _ = 1, 2 do
            advance(1)
            wait(1)
            collect_all(apiary)
        end
    end,
    unaided = function()
        local isPaid = lesson_parts("TutorialSequenceFairRepairStart") == 2
        if lesson() ~= "" or not isPaid or #objects("Construction_Fair") == 0 then return false end
        expect(not hand() and lock_left() == "", "the farm is the player's while the work goes on")
        advance(0.25)
        wait(2)
        return true
    end,
    afterwards = function(form)
        expect(lesson_done("TutorialSequenceFairRepairStart") and #objects("Fair") == 1, "the fair is repaired")
        if form.restarts then return end
        wait(1)
        expect(is_playing(), "the game has begun")
        teach("TutorialSequenceBankGift")
        start_lesson("TutorialSequenceBankGift")
        wait(1)
        expect_equal(lesson(), "", "the lesson that runs during a game")
        teach_fair()  -- or the next farm begins with the bank's
    end,
}
