-- A house asks for help while the only hero is busy with a crate.
include("lessons/harness/harness")

play_lesson{
    name = "TutorialSequenceHouseTask",
    begin = function()
        reach_level(3)
        wait(3)
        look_at(217, 220)
        wait(0.5)
        for _, thing in ipairs{object(5106), "Hero Scarlett", "_beginButton"} do
            step(thing, 1.5)
        end
        teach("TutorialSequenceHouseTask")
        script("levelup(1)")
        -- What it asks for is spent before the level has been celebrated.
        wait(0.2)
        set_count(request_asks(5016), 0)
    end,
    afterwards = function(form)
        -- A restart in the heroes' menu leaves the rest to the player.
        if form.restarts then return expect(has_request(5016), "the request waits") end
        expect(select(2, hero_level("Scarlett")) > 0 and not has_request(5016), "she has helped")
        expect_equal(hero_jobs("Scarlett"), 0, "her jobs")
    end,
}
