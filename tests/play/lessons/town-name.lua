-- After the scene in which the town wants a name, it gets one and enters its first contest.
include("lessons/harness/harness")

play_lesson{
    name = "TutorialLeaderboardSequence",
    begin = function()
        prepare("level-8")
        teach("TutorialSequenceCityName", "TutorialLeaderboardSequence")
        begin_chapter("Chapter5")
        wait(12)
        earn("StoryPoint", 40)
    end,
    unaided = function()
        if not sees("_inputName") then return false end
        write("Brookton")
        tap("_okButton")
        return true
    end,
    afterwards = function()
        expect(lesson_done("TutorialSequenceCityName") and leaderboard() ~= "", "the naming leads to the first board")
    end,
}
