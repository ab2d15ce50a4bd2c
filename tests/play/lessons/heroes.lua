-- The level that brings the first hero: she arrives, and clears a crate away, or a boulder where a mill hides the crate.
include("lessons/harness/harness")

local Crate, Boulder = 5106, 5108

play_lesson{
    name = "TutorialSequenceHeroes",
    begin = function(form)
        reach_level(2)
        wait(3)
        if form.monkey then set_count("Wheat", 500) end  -- a full storage refuses the nails
        if form.restarts then put("Windmill", 214, 217) end
        tap("_buttonRequests")  -- the board makes way
        wait(1)
        teach("TutorialSequenceHeroes")
        script("levelup(1)")
    end,
    unaided = function()
        if not sees("UIOrbFarmDialog") then return false end
        tap{0.5, 0.3}
        return true
    end,
    afterwards = function(form)
        if form.monkey or form.is_beset then return expect(stands(Crate), "the crate waits") end
        expect_refused("has no", stands, form.restarts and Boulder or Crate)
        expect_equal(hero_jobs("Scarlett"), 0, "her jobs")
        expect(sees("_buttonShop"), "the display is back")
    end,
}
