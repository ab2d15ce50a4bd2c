-- The farm that the farmer ends with, four weeks after he began. He leaves a new top.json beside his screenshots.
close_for(28 * 24)
load_farm("top.json")
wait(3)
