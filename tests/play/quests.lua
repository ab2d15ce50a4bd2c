-- The journal and the daily quest, with the few quests of a stage.

local function gain(item, amount)
    set_count(item, count(item) + amount)
    wait(0.5)
end

local function open(button)
    step(button, 0.6)
end

local function close()
    step("_closeButton", 1)
end

local function progress(goal)
    return (text(goal .. "/_textCaption"):gsub("%s", ""))
end

stage("quests")
give_quests()
wait(3)
expect(not sees("_buttonJournal") and #active_quests() == 0, "a beginner has no journal")

-- A quest announces itself, and lies covered until the player has looked at it.
reach_level(2)
wait(2.6)
expect_equal(text("_buttonJournal/_notifyStepDesc"), "The barn has been empty f...", "the note")
speak("de")
expect_equal(text("_buttonJournal/_notifyStepDesc"), "Die Scheune steht seit Ja...", "the note in another language")
speak("en")
screenshot("quests-note.png")
step("_buttonJournal", 0.45)
expect_equal(text("_caseNumCaption"), "Errand no. 1", "the cover")
screenshot("quests-covered.png")
wait(1)
expect(not sees("_caseNumCaption"), "the cover is lifted")
close()

-- It counts before and after a restart.
gain("Wheat", 3)
reopen()
wait(2)
gain("Wheat", 1)
open("_buttonJournal")
expect_equal(progress("Quest Wheat/Goal 1"), "4/5", "the wheat")
screenshot("quests-journal.png")
step("Show me", 1)
expect(not sees("UIWindowJournal"), "the journal makes way for the pointer")
expect(pointed() ~= "" or sees("UIWindowShop2/_pointer"), "which leads to the wheat")

-- It pays once, though the game closes on its window, and brings the next.
reopen()
wait(2)
local coins = count("Coin")
gain("Wheat", 1)
expect(sees("UIWindowJournalComplete"), "the quest is completed")
reopen()
wait(3)
screenshot("quests-completed.png")
expect_equal(count("Coin"), coins, "the coins before they are collected")
step("Collect", 3)
reopen()
wait(3)
expect(quest_done("Wheat") and not sees("UIWindowJournalComplete"), "it is over")
expect_equal(count("Coin"), coins + 40, "the coins")
expect_equal(table.concat(active_quests(), " "), "Eggs Level", "what comes next")

-- The journal glides to what is new, and a tap brings a card to the middle.
open("_buttonJournal")
wait(1)
close()
open("_buttonJournal")
wait(1.5)
expect_near(middle("Quest Level/_title")[1], 0.55, 0.1, "the place of the unseen quest")
expect_equal(progress("Quest Level/Goal 1"), "2/12", "the level")
step("Quest Eggs/_shade", 1)
expect(not sees("Quest Eggs/_giveButton"), "there is nothing to hand over yet")
close()

-- The last goal is handed over.
gain("Egg", 3)
expect_equal(text("_notifyDoneDesc"), "Collect eggs at the henho...", "the note of a goal")
open("_buttonJournal")
screenshot("quests-goals.png")
close()
gain("Wheat", 9)
local eggs = count("Egg")
open("_buttonJournal")
step("Quest Eggs/_giveButton", 3)
expect_equal(count("Egg"), eggs - 2, "the eggs that are left")
screenshot("quests-completed-goals.png")
step("Collect", 3)
expect(quest_done("Eggs"), "the second quest is over")

-- Conversations present a quest, at once or when the journal is opened, and end it.
local function skip_conversation()
    wait(2.5)
    step("_skipButton", 2.5)
end

script("activateQuest('Told')")
skip_conversation()
expect_near(middle("Quest Told")[1], 0.5, 0.01, "the place of the quest that was told")
close()
gain("Egg", 1)
wait(1.5)
screenshot("quests-completed-speaker.png")
tap("Collect")
skip_conversation()
expect(quest_done("Told"), "it is over after its last conversation")

script("activateQuest('Asked')")
wait(2)
tap("_buttonJournal")
skip_conversation()
expect(sees("Quest Asked/_title"), "the journal follows the conversation")
wait(1)
local place = middle("Quest Asked/_title")[1]
script("activateQuest('Late')")
wait(0.3)
screenshot("quests-late.png")
expect(sees("Quest Late"), "one that comes meanwhile joins the others")
expect_near(middle("Quest Asked/_title")[1], place, 0.01, "the place of the one that is read")
close()

-- A day's chores: each pays, and all of them open the chest.
reach_level(3)
wait(4)
open("_buttonDailyQuest")
step("_chestButton", 0.6)
expect(sees("_rewardInfo/100"), "the chest tells what it holds")
screenshot("quests-daily.png")
close()

coins = count("Coin")
local gems = count("Boost")
gain("Egg", 2)
screenshot("quests-daily-note.png")
open("_buttonDailyQuest")
step("Goal 1/_rewardButton", 1.2)
screenshot("quests-daily-collect.png")
wait(2.5)
expect(count("Coin") == coins + 15 and sees("Goal 1/_check"), "the first chore has paid")
close()

gain("Wheat", 4)
open("_buttonDailyQuest")
screenshot("quests-daily-done.png")
step("Open the chest", 5)
step("_buttonGet", 3)
expect(count("Coin") == coins + 115 and count("Boost") == gems + 4, "the chest has paid, and the chore left lying")
open("_buttonDailyQuest")
expect(sees("All done. See you tomorrow!"), "the day's work is over")
screenshot("quests-daily-over.png")
close()

close_for(15)
wait(3)
expect_equal(select(2, daily_quest()), "Finalized", "the daily quest before four in the morning")
advance(1)
wait(3)
open("_buttonDailyQuest")
expect_equal(progress("Goal 1"), "0/2", "the new day's first chore")

-- The chest pays at the tap, also if the next day begins before it is open.
gain("Egg", 2)
gain("Wheat", 4)
coins = count("Coin")
tap("Open the chest")
advance(24)
wait(3)
expect_equal(count("Coin"), coins + 115, "the coins after midnight")

-- What waits for a tap is paid before a new day begins: with its window open, and while the game is closed.
for _, sleep in ipairs{advance, close_for} do
    gain("Egg", 2)
    gain("Wheat", 4)
    coins, gems = count("Coin"), count("Boost")
    sleep(24)
    wait(3)
    expect_equal(count("Coin") .. ", " .. count("Boost"), coins + 115 .. ", " .. gems + 4, "yesterday's pay")
    expect_equal(select(2, daily_quest()), "Active", "the new day's chores")
end

-- Nor does it matter if the game closes meanwhile.
gain("Egg", 2)
gain("Wheat", 4)
coins = count("Coin")
open("_buttonDailyQuest")
step("Open the chest", 0.3)
reopen()
expect_equal(count("Coin"), coins + 115, "the coins of a chest on which the game has closed")
