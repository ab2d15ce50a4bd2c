-- The bank's gift, also when the store is down.
include("lessons/harness/harness")

local gems

play_lesson{
    name = "TutorialSequenceBankGift",
    begin = function()
        store("off")
        restart()
        reach_level(5)
        wait(3)
        teach("TutorialSequenceBankGift")
        reach_level(6)
        gems = count("Boost")
    end,
    afterwards = function()
        expect(count("Boost") > gems, "the gift is taken")
    end,
}
