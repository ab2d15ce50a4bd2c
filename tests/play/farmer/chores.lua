-- All that he can do, and how he goes about one chore.

for _, file in ipairs{"hands", "popups", "farm", "plan", "diary", "workers", "storage", "pastures", "fields",
                      "factories", "orders", "trucks", "mail", "heroes", "building", "land", "journal", "fair",
                      "lessons", "troubles", "contests", "visitor", "piggy-bank", "visits"} do
    include("farmer/" .. file)
end

Chores = {}

-- A visit begins and ends with the work on the farm; in between, errands and that work take turns.
Chores.work = {
    {"tend the animals", Pastures.tend},
    {"tend the fields", Fields.tend},
    {"tend the factories", Factories.tend},
}
Chores.errands = {
    {"unwrap", Building.finish},
    {"fetch the mail", Mail.fetch},
    {"read letters", Mail.read},
    {"read the journal", Journal.read},
    {"do the day's chores", Journal.do_chores},
    {"serve the trucks", Trucks.serve},
    {"deliver orders", Orders.deliver},
    {"follow the contest", Contests.follow},
    {"meet the visiting truck", Visitor.meet},
    {"look into the piggy bank", PiggyBank.look},
    {"employ the heroes", Heroes.employ},
    {"train the heroes", Heroes.train},
    {"shop", Building.shop},
    {"buy land", Land.buy},
    {"repair the fair", Fair.repair},
    {"play at the fair", Fair.play},
    {"hire", Workers.hire},
    {"train a worker", Workers.train},
    {"tidy the storage", Storage.tidy},
}

-- A popup may open under his finger at any time: he closes it and begins the chore again.
function Chores.attend(name, chore)
    local mishaps = 0
    for _ = 1, 10 do
        Popups.clear()
        local done, why = Troubles.attempt(chore)
        if done then return end
        if not (Lessons.call() or Troubles.excuse(why)) then
            Diary.mishap(name, why)
            mishaps = mishaps + 1
            if mishaps == 3 then error(("he cannot %s: %s"):format(name, why), 0) end
        end
    end
    error("he keeps being called away when he wants to " .. name, 0)
end
