-- Counts its saves in the town's name, and spends nearly all of its time on them. killed.sh ends it.

local count = tonumber(town()) or 0
report("loaded " .. count)
while true do
    count = count + 1
    name_town(string.format("%d", count))
    save()
    report("saved " .. count)
end
