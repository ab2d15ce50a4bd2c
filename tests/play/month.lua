-- The farmer keeps his finished farm as before, with four visits a day, for a month (in the short form, for a day). There
-- is always something left to save up for.

include("farmer/finished-farm")
Fields.CellsAtFirst = 9  -- he has bought the others long ago

local Days = long_run and 30 or 1
local function has_finished() return Diary.seconds() >= Days * 24 * 3600 end

while not has_finished() do
    Visits.pay(2, 5, has_finished)
    Visits.await_next()
end

screenshot("month.png")
expect_farm_in_order()
expect_workers_in_order()
expect(Diary.totals.orders >= Days, "he still delivers orders")
