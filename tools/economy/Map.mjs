// The map, in tiles; an area is [x, y, width, height]. content/scenes/Landscape.xml paints the same roads and water.

import {entry} from "./Values.mjs";

export const Zones = {Farm: [192, 176, 36, 64], City: [228, 176, 28, 64]};

export const Blocked = [
    [192, 211, 64, 2], [226, 196, 2, 15], [238, 216, 8, 6],  // the main road, the side road and the pond
    [221, 200, 1, 11], [216, 200, 5, 1], [228, 205, 5, 1], [228, 200, 4, 1], [226, 213, 2, 7],  // footpaths
    [228, 196, 2, 2],  // the signboard of content/scenes/Farm.xml
];

/// The land of a new farm. A plot is for sale once it borders on this or on a plot that was bought.
export const StartLand = [[200, 196, 40, 15], [208, 213, 38, 11]];

export const Plots = [
    // id  level  area                chapter to be finished first
    [ 1,   3,  [218, 186, 10, 10]],
    [ 2,   4,  [228, 186, 12, 10]],
    [ 3,   5,  [208, 186, 10, 10]],
    [ 4,   6,  [192, 196,  8, 15]],
    [ 5,   7,  [240, 196, 16, 15]],
    [ 6,   8,  [208, 224, 20,  8]],
    [ 7,   9,  [192, 213, 16, 11], "Chapter2"],
    [ 8,  10,  [228, 224, 14, 16]],
    [ 9,  11,  [192, 186, 16, 10]],
    [10,  12,  [246, 213, 10, 11]],
    [11,  12,  [210, 176, 18, 10]],
    [12,  13,  [240, 186, 16, 10]],
    [13,  13,  [208, 232, 20,  8]],
    [14,  14,  [242, 224, 14, 16]],
    [15,  14,  [192, 224, 16, 16]],
    [16,  15,  [228, 176, 28, 10]],
    [17,  15,  [192, 176, 18, 10]],
].map(([id, level, area, chapter]) => ({id, level, area, chapter}));

/// What grows on the plots, in turn: one thing to each square of `spacing` tiles. Saves know these by id and place too.
export const Woods = entry({
    spacing: 5,
    objects: ["Trash_Fir", "Trash_Tree", "Trash_Fir", "Trash_Bush", "Trash_Fir", "Trash_Stone", "Trash_Bush"],
});

/// Saves know a start object by its id, so none is ever changed or used again. The first worker lives in 5017.
export const StartObjects = [
    // id    object             corner
    [5001, "Henhouse",         216, 201],
    [5002, "EggFabric",        217, 207],
    [5003, "post_new",         223, 208],
    [5004, "Barn",             220, 215],
    [5005, "SalesTruck",       211, 213],
    [5006, "CityHall",         228, 214],
    [5007, "Fair_locked",      233, 214],
    [5008, "EventTruck",       208, 213],
    [5016, "House_01_small",   229, 201],
    [5017, "House_02_small",   229, 206],

    [5101, "Trash_Bush",       208, 198],
    [5102, "Trash_Tree",       205, 200],
    [5103, "Trash_Stone",      214, 197],
    [5104, "Trash_Tree",       201, 197],
    [5105, "Trash_Bush",       207, 208],
    [5106, "Trash_Box",        217, 220],
    [5107, "Trash_Tree",       209, 220],
    [5108, "Trash_Stone",      213, 222],
    [5109, "Trash_Tree",       237, 207],
    [5110, "Trash_Bush",       235, 198],
    [5111, "Trash_Stone",      238, 201],
    [5112, "Trash_Box",        231, 221],
    [5113, "Trash_Tree",       224, 222],
    [5114, "Trash_Bush",       243, 214],

    [5201, "Fence",            229, 210],
    [5202, "Fence",            222, 210],
    [5203, "Fence",            213, 210],
    [5204, "Fence",            209, 204],
    [5205, "Fence",            210, 210],
    [5206, "Fence",            228, 219],
    [5207, "Fence",            216, 198],
    [5208, "FlowerBorder",     219, 210],
    [5209, "FlowerBorder",     216, 210],
    [5210, "FlowerBorder",     232, 210],
    [5211, "FlowerBorder",     228, 204],
    [5212, "FlowerBorder",     230, 204],
    [5213, "FlowerBorder",     228, 199],
    [5214, "FlowerBorder",     230, 199],
    [5215, "FlowerBorder",     228, 213],
    [5216, "FlowerBorder",     231, 213],
    [5217, "FlowerBorder",     219, 199],
    [5218, "FlowerBorder",     224, 213],
    [5219, "FlowerBorder",     213, 205],
    [5220, "Lantern",          228, 210],
    [5221, "Lantern",          223, 213],
    [5222, "Haystack",         218, 217],
    [5223, "Haystack",         219, 214],
    [5224, "Bench",            233, 213],
    [5225, "WashingLine",      233, 208],
    [5226, "CherryTree",       217, 214],
    [5227, "CherryTree",       231, 196],
    [5228, "CherryTree",       213, 207],
].map(([id, object, x, y]) => ({id, object, x, y}));
