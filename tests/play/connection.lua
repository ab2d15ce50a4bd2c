-- The server can't be reached when the player is back. He is asked to try again, and then all goes on where it was.
frame_rate(20)

local function look_away()
    server("off")
    hide_window()
    show_window()
    wait(40)
end

local function try_again()
    server("on")
    step("_reconnect", 5)
end

local function expect_somebody_to_speak(when)
    expect(sees("ConversationPlayer/_skipButton") and not sees("UIPopupConnection"), "somebody speaks " .. when)
end

teach("TutorialSequence01")
wait(1)
look_away()
try_again()
expect_somebody_to_speak("who was about to")
look_away()
try_again()
expect_somebody_to_speak("who had begun")

-- A game at the fair doesn't mind, and the question waits for its end.
device("fair")
prepare("level-8")
start_game("Merge2048")
wait(1.5)
step("_playButton", 1)
look_away()
for _, button in ipairs{"_exitButton", "_leaveButton", "_continueButton"} do
    step(button, 3)
end
try_again()
step("UIWindowFair/_closeButton")
expect_equal(lock_left(), "", "the lock that is left")
