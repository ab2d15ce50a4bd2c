-- The story's bar fills, conversations are tapped through and skipped, and each milestone pays once.

stage("story")

local function await(thing, seconds)
    for _ = 1, (seconds or 8) * 10 do
        if sees(thing) then return end
        wait(0.1)
    end
    expect(false, thing .. " comes")
end

local function said() return text("_typeWriterTextEffect") end

-- An open mouth closes again between the syllables.
local function talks()
    for _ = 1, 20 do
        wait(0.04)
        if sees("_stage/_openMouth") then return true end
    end
    return false
end

local function skip()
    await("_skipButton")
    wait(0.5)
    step("_skipButton", 0.2)
end

local function expect_free_farm()
    wait(4)
    local x = camera()
    drag({0.3, 0.3}, {0.36, 0.3})
    expect(camera() ~= x, "the camera is the player's")
    step("_buttonSettings", 1)
    step("_closeButton", 1)
end

local coins = count("Coin")
local function expect_paid(more, what)
    coins = coins + more
    expect_equal(count("Coin"), coins, what)
end

-- A chapter opens with its title, also where the game is closed before there is room for it. Points fill its bar.
step("_buttonSettings", 1)
begin_chapter("Gate")
wait(1)
reopen()
wait(4)
expect(sees("The squeaking gate") and sees("Chapter 98"), "the chapter's card")
screenshot("story-chapter.png")
wait(8)
earn("StoryPoint", 6)
wait(2.8)
expect_equal(text("_progressCount"), "6/10", "the bar counts to the next milestone")
screenshot("story-bar.png")
script("activateQuest('Get_Wheat')")
set_count("Wheat", count("Wheat") + 4)
wait(0.3)
expect(sees("_progressCount") and not sees("Well done!"), "a completed errand waits for the bar")
await("Well done!")
step("Collect", 3)
coins = count("Coin")
expect_free_farm()

-- A conversation is tapped through.
earn("StoryPoint", 4)
await("_skipButton")
local first = said()
expect(talks(), "the mouth moves while the line is typed")
tap("_continueButton")
expect(said() == first and sees("_endTextMarker"), "the first tap shows the whole line")
expect(not talks(), "then the mouth rests")
step("_continueButton", 1)
expect_equal(text("_rightNamePanel"), "Barnaby", "the next one speaks")
screenshot("story-conversation.png")
step("_continueButton", 1)
expect(sees("_stage/Granny") and not sees("_stage/Scarlett"), "a newcomer takes the place")
screenshot("story-newcomer.png")
step("_continueButton", 1)
expect(not sees("_leftNamePanel") and not sees("_rightNamePanel"), "the narrator has no name")
expect_paid(0, "nothing before the end")
tap("_continueButton")
expect_free_farm()
expect_paid(100, "the first milestone")

-- One that the game's end interrupts is played again. A level that it brings waits for its end.
earn("StoryPoint", 10)
await("_skipButton")
reopen()
await("UIOrbFarmDialog", 15)
wait(1)
screenshot("story-on-the-farm.png")
local _, z = camera()
expect(z > 205, "the camera has followed her")
await("_endTextMarker")
screenshot("story-picture.png")
expect_paid(0, "nothing for the interrupted one")
step("_continueButton", 0.2)
expect_paid(20, "the second milestone")
await("UIWindowLevelUp")
wait(4)
tap("_buttonOk")
expect_free_farm()
coins = count("Coin")

-- Three milestones at once wait for an open window, and end the chapter.
step("_buttonSettings", 1)
earn("StoryPoint", 35)
wait(2)
expect(not sees("_progressCount"), "the bar leaves the window's title free")
wait(6)
expect(not sees("_skipButton"), "the story waits for the window")
tap("_closeButton")
skip()
expect_paid(1, "a skipped one pays too")
wait(1)
expect_refused("", tap, "_buttonSettings")
skip()
await("_buttonGet")
wait(1)
screenshot("story-big-reward.png")
tap("_buttonGet")
await("Soup for all")
wait(10)
expect_paid(2 + 4, "the silent one and the last")
expect(chapter() == "Soup" and holds("arcCompleted('Gate')") and not holds("arcCompleted('Soup')"), "the next chapter")
expect_equal(count("StoryPoint"), 5, "points beyond the end carry over")
reopen()
expect_free_farm()
expect_paid(0, "nothing twice")

-- Granny speaks when she is tapped, and stops when she is tapped again.
look_at(228.5, 204)
wait(1)
step("Granny", 0.6)
expect(sees("UIOrbFarmDialog"), "she has a word")
screenshot("story-granny.png")
step("Granny", 0.6)
expect(not sees("UIOrbFarmDialog"), "she falls silent")
wait(115)
await("UIOrbFarmDialog")

-- The inspector comes on foot and stays, with a word for whoever taps him.
local function play(scene, lines)
    script(("playConv('%s')"):format(scene))
    for _ = 1, lines do
        await("_endTextMarker")
        step("_continueButton", 0.2)
    end
end
play("Chapter1/Chapter1_milestone_dialogue_1", 0)
expect_equal(music(), "TenseTheme", "the music to which the inspector comes")
skip()
expect_equal(music(), "MainTheme", "the music for a player who has skipped his scene")
look_at(228, 213)
wait(1)
step("Pemberton", 0.6)
expect(sees("UIOrbFarmDialog"), "he has a word, also for a player who has skipped his scene")
screenshot("story-inspector-stays.png")
play("Chapter1/Chapter1_milestone_dialogue_1", 1)
wait(2)
screenshot("story-inspector.png")
await("_endTextMarker", 10)
skip()

-- The player pulls a lever. No bubble of the farm hangs over the scene.
look_at(226, 207)
wheel({0.5, 0.5}, -2)
wait(1)
local x_before, z_before, zoom_before = camera()
pin_orb("UIOrbStorageFull", 0.4, 0.4)
wait(1)
expect(sees("UIOrbStorageFull"), "a bubble on the farm")
play("Chapter3/Chapter3_milestone_dialogue_3", 3)
await("_qteTapAreaButton")
wait(1)
expect(not sees("UIOrbStorageFull"), "it is gone for the scene")
screenshot("story-lever.png")
tap("_qteTapAreaButton")
await("_endTextMarker")
screenshot("story-flood.png")
expect(select(3, camera()) < zoom_before - 0.5, "the scene is seen from near")
skip()
wait(2)
expect(sees("UIOrbStorageFull"), "and back after it")
local x_after, z_after, zoom_after = camera()
expect_near(x_after, x_before, 0.2, "the view goes back to the east")
expect_near(z_after, z_before, 0.2, "and to the north")
expect_near(zoom_after, zoom_before, 0.02, "and as far away as before")
look_at(228, 213)
wheel({0.5, 0.5}, 12)
wait(1)
tap("Pemberton")  -- who would be out of sight in the pond
wait(0.6)
expect(sees("UIOrbFarmDialog"), "the inspector is back, though nobody has heard him out")

-- The carter's question.
pin_orb("UIOrbNoResource", 0.6, 0.4)
ask_about_notifications()
wait(0.4)
expect(not sees("_noButton"), "the answers wait for the question")
await("_noButton")
wait(0.5)
expect(not sees("UIOrbFarmDialog") and not sees("UIOrbNoResource"), "Granny and the farm let him speak")
screenshot("story-question.png")
local no = middle("_noButton")
tap(no)
wait(0.1)
step(no, 2)
expect(not sees("_noButton"), "the answers go, also where one is tapped twice")
tap("UIWindowDialoguePlayer/_continueButton")
await("UIWindowSettings")
wait(0.5)
step("_closeButton", 1)
expect(sees("UIOrbNoResource"), "the farm has its bubbles again")
