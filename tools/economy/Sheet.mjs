// What the farm makes and builds, and from which level on. No price stands here: those follow from Formulas.mjs.
// Each id needs its texts (content/texts) and its picture (content/pictures); `hollowbeck --check` names what is missing.

import {entry} from "./Values.mjs";

const minutes = count => count * 60;
const hours = count => count * 3600;
const copies = (count, level) => Array(count).fill(level);
const good = ([id, level, building, seconds, ingredients = {}]) => ({id, level, building, seconds, ingredients});

/// Levels up to this one have an experience goal; the one above it is the top.
export const LastLevel = 15;

/// Times are those of a worker without skill. Ingredients stand above what is made of them. New goods go to the end:
/// orders know a good by its place here.
export const Goods = [
    // id           level  made at        time          from
    ["Egg",          1,  "Henhouse",     minutes(1)],
    ["EggBoiled",    1,  "EggFabric",    30,           {Egg: 1}],
    ["Wheat",        1,  "Field",        30],
    ["Flour",        2,  "Windmill",     minutes(1),   {Wheat: 2}],
    ["Corn",         2,  "Field",        minutes(2)],
    ["Bread",        3,  "Bakery",       minutes(3),   {Flour: 1, Egg: 1}],
    ["Carrot",       3,  "Field",        minutes(5)],
    ["Milk",         4,  "Cowshed",      minutes(6)],
    ["Popcorn",      4,  "EggFabric",    minutes(4),   {Corn: 3}],
    ["Butter",       5,  "Cheesemaker",  minutes(8),   {Milk: 2}],
    ["Pancakes",     5,  "EggFabric",    minutes(10),  {Flour: 1, Egg: 2, Milk: 1}],
    ["Cheese",       6,  "Cheesemaker",  minutes(15),  {Milk: 3}],
    ["Tomato",       6,  "Field",        minutes(10)],
    ["Croissant",    7,  "Bakery",       minutes(12),  {Flour: 2, Butter: 1}],
    ["Sunflower",    7,  "Field",        minutes(15)],
    ["Oil",          7,  "Windmill",     minutes(10),  {Sunflower: 2}],
    ["Honey",        8,  "Apiary",       minutes(20)],
    ["Cookies",      8,  "Bakery",       minutes(20),  {Flour: 2, Egg: 1, Honey: 1}],
    ["Salad",        9,  "EggFabric",    minutes(15),  {Tomato: 2, Carrot: 1, Oil: 1}],
    ["Potato",       9,  "Field",        minutes(30)],
    ["Wool",        10,  "Sheepfold",    minutes(40)],
    ["Soup",        10,  "EggFabric",    minutes(30),  {Potato: 2, Carrot: 2, Butter: 1}],
    ["Yarn",        11,  "Knittery",     minutes(20),  {Wool: 2}],
    ["Socks",       11,  "Knittery",     minutes(45),  {Yarn: 1}],
    ["Strawberry",  12,  "Field",        hours(1)],
    ["IceCream",    12,  "Cheesemaker",  minutes(40),  {Milk: 2, Strawberry: 2, Honey: 1}],
    ["Pizza",       12,  "Bakery",       hours(1),     {Flour: 2, Tomato: 3, Cheese: 1}],
    ["Lollipop",    13,  "SweetShop",    minutes(30),  {Honey: 2, Strawberry: 1}],
    ["Scarf",       13,  "Knittery",     hours(2),     {Yarn: 2}],
    ["Blueberry",   14,  "Field",        hours(2)],
    ["Pie",         14,  "Bakery",       hours(2),     {Flour: 2, Butter: 1, Blueberry: 3}],
    ["Pudding",     14,  "SweetShop",    hours(1),     {Milk: 3, Egg: 3, Honey: 1}],
    ["Cake",        15,  "SweetShop",    hours(3),     {Flour: 3, Butter: 2, Strawberry: 4}],
    ["Mittens",     15,  "Knittery",     hours(4),     {Yarn: 2, Wool: 1}],
].map(good);

/// What only a trained worker makes; the skills in content/configuration/skills.json name the recipes.
export const Specialities = [
    // id           level  made at        time          from
    ["Waffle",       2,  "EggFabric",    minutes(5),   {Flour: 1, Egg: 2}],
    ["Baguette",     3,  "Bakery",       minutes(6),   {Flour: 2}],
    ["Fondue",       6,  "Cheesemaker",  minutes(25),  {Cheese: 1, Bread: 1}],
    ["Cardigan",    11,  "Knittery",     hours(3),     {Yarn: 2, Wool: 2}],
].map(good);

/// What the shop sells. `levels` has one entry for each copy that a player may own; copies that a new farm starts with
/// count. Each field, pasture and factory needs a worker, each worker a bed, and each house a place in the town.
/// `rating` is what a building adds to the town's rating, and `needs` how much of that it takes to build one.
/// `share` prices a thing as that part of all that its level brings in. `wall` is the picture behind a factory's window.
export const Buildings = [
    {id: "Field",       kind: "Field",   size: [3, 3], levels: [1, 4, 9, 14, 16], startCells: 4},

    {id: "Henhouse",    kind: "Pasture", size: [5, 5], levels: [1, 7, 16], animal: "Hen",   animals: [3, 6], food: "Wheat"},
    {id: "Cowshed",     kind: "Pasture", size: [6, 6], levels: [4, 12],   animal: "Cow",   animals: [2, 5], food: "Corn"},
    {id: "Apiary",      kind: "Pasture", size: [4, 4], levels: [8, 15],   animal: "Bee",   animals: [2, 4], food: "Sunflower"},
    {id: "Sheepfold",   kind: "Pasture", size: [6, 6], levels: [10, 16],  animal: "Sheep", animals: [2, 5], food: "Carrot"},

    {id: "EggFabric",   kind: "Factory", size: [3, 3], levels: [1, 6, 15],  wall: "Tiles"},
    {id: "Windmill",    kind: "Factory", size: [3, 3], levels: [2, 8],      wall: "Planks"},
    {id: "Bakery",      kind: "Factory", size: [4, 3], levels: [3, 10, 16], wall: "Bricks"},
    {id: "Cheesemaker", kind: "Factory", size: [4, 3], levels: [5, 14],     wall: "Cheese", needs: 40},
    {id: "Knittery",    kind: "Factory", size: [3, 3], levels: [11, 16],    wall: "Argyle", needs: 200},
    {id: "SweetShop",   kind: "Factory", size: [3, 3], levels: [13, 16],    wall: "Candy",  needs: 350},

    // Heroes can extend a house by one more bed.
    {id: "House_01_small",  kind: "House", size: [3, 3], levels: [1, 1, 2, 3, 4], beds: 1, rating: 5},
    {id: "House_02_small",  kind: "House", size: [3, 3], levels: [1, 5, 7, 8, 10], beds: 2, rating: 10},
    {id: "House_03_medium", kind: "House", size: [4, 4], levels: [11, 13, 15, 15, 15], beds: 3, rating: 25},

    // `stages` are the materials for each stage of a building that the town raises together. `talks` are what is said
    // when a stage is placed, when its work begins, or when it is paid for.
    {id: "PetsShop",    kind: "Communal", size: [3, 3], levels: [4],  places: 3, rating: 20},
    {id: "Barbershop",  kind: "Communal", size: [3, 3], levels: [7],  places: 2, rating: 40,
        stages: [{Planks: 2, Bricks: 1}, {Nails: 2, Paintbrush: 1}],
        talks: [{}, {CompleteAcceptDialogue: "Town/Barbershop_roof"}]},
    {id: "Teahouse",    kind: "Communal", size: [4, 4], levels: [11], places: 5, rating: 80,
        stages: [{Planks: 4, Bricks: 4}, {Wallpapers: 2, Waxpolish: 2}],
        talks: [{PlaceBasementDialogue: "Town/Teahouse_site"}, {ResourcePayDialogue: "Town/Teahouse_walls"}]},

    {id: "FlowerBed",   kind: "Decor", size: [1, 1], rating: 1, levels: [2, 2, 2, 6, 6, 6, ...copies(6, 10), ...copies(8, 14)]},
    {id: "Haystack",    kind: "Decor", size: [1, 1], levels: [1, 1, 3, 3, 3, 3], rating: 1},
    {id: "Bench",       kind: "Decor", size: [2, 1], rating: 2, levels: [1, 5, 5, 9, 9, ...copies(5, 11), ...copies(9, 15)]},
    {id: "Scarecrow",   kind: "Decor", size: [1, 1], levels: [6, 6, 12, 15],     rating: 3},
    {id: "Lantern",     kind: "Decor", size: [1, 1], rating: 3, levels: [1, 1, 7, 7, 7, 7, ...copies(6, 12), ...copies(8, 16)]},
    {id: "AppleTree",   kind: "Decor", size: [2, 2], rating: 5, levels: [...copies(4, 9), ...copies(6, 13), ...copies(8, 16)]},
    {id: "Well",        kind: "Decor", size: [2, 2], levels: [12],         rating: 10, share: 0.2},
    {id: "Fountain",    kind: "Decor", size: [3, 3], levels: [14, 16, 16], rating: 20, share: 0.25},

    // What a finished farm saves up for.
    {id: "GoldenHen",   kind: "Decor", size: [2, 2], levels: [16], rating: 50,  share: 0.35},
    {id: "GoldenBee",   kind: "Decor", size: [2, 2], levels: [16], rating: 60,  share: 0.9},
    {id: "GoldenSheep", kind: "Decor", size: [2, 2], levels: [16], rating: 70,  share: 1.4},
    {id: "GoldenCow",   kind: "Decor", size: [2, 2], levels: [16], rating: 80,  share: 3.2},
    {id: "ClockTower",  kind: "Decor", size: [3, 3], levels: [16], rating: 120, share: 5},
    {id: "Lighthouse",  kind: "Decor", size: [3, 3], levels: [16], rating: 150, share: 13},

    {id: "CherryTree",  kind: "Decor", size: [2, 2], rating: 1, levels: [1, 1, 1, 8, 8, ...copies(5, 13), ...copies(8, 15)]},
    {id: "WashingLine", kind: "Decor", size: [3, 1], levels: [1, 10],             rating: 1},
    {id: "Fence",        kind: "Decor", size: [3, 1], levels: [...copies(7, 1), ...copies(9, 4)]},
    {id: "FlowerBorder", kind: "Decor", size: [2, 1], levels: [...copies(12, 1), ...copies(8, 3)]},

    // Sights are paid with the leaderboards' medals. With a `permit` there may be as many as the player has won of that
    // item, and the level only sets the price.
    {id: "Maypole",     kind: "Decor", size: [2, 2], levels: [10, 10], rating: 10, medals: 10},
    {id: "ValleyCup",   kind: "Decor", size: [2, 2], levels: [10],     rating: 30, medals: 35, permit: "LB_Cup"},
    {id: "Bandstand",   kind: "Decor", size: [3, 3], levels: [10],     rating: 60, medals: 70},
].map(entry);

/// Never in the shop: an offer sends it by mail, and it may stand at once. It makes what the building `like` makes.
export const BuildingsByMail = [
    {id: "Bakery_premium", like: "Bakery", kind: "Factory", size: [3, 3], levels: copies(20, 1), rating: 20, wall: "Bricks"},
].map(entry);

/// A house's first look is its own model and is free. The others are content/SceneObjects/Skins/<id>.xml.
export const Skins = {
    House_01_small:  {Cottage_Poppy: 0,   Cottage_Seaside: 60,     Cottage_Blossom: 250,    Cottage_Toadstool: 900},
    House_02_small:  {Farmhouse_Straw: 0, Farmhouse_Meadow: 120,   Farmhouse_Lavender: 500, Farmhouse_Winter: 1500},
    House_03_medium: {Manor_Butter: 0,    Manor_Brick: 2000,       Manor_Mint: 6000,        Manor_Midnight: 15000},
};

/// When a town building is finished, the player picks one of its looks for free; the other then costs `price`. Each is
/// content/SceneObjects/Skins/<id>.xml, and has a neighbour who speaks for it.
export const TownLooks = {
    PetsShop:   {price: 150,  looks: {PetsShop_Lilac: "Gardener",  PetsShop_Lime: "Painter"}},
    Barbershop: {price: 500,  looks: {Barbershop_Navy: "Painter",  Barbershop_Cherry: "Gardener"}},
    Teahouse:   {price: 1500, looks: {Teahouse_Rose: "Gardener",   Teahouse_Jade: "Painter"}},
};

/// Materials cannot be made: trucks, level rewards and the order board's gift bring them. An axe
/// then fetches two planks, and a pickaxe two bricks, so bolts have to be more common.
export const Materials = [
    // id          level  gems  how common
    ["Planks",      2,    4,    3],
    ["Bricks",      2,    4,    3],
    ["Nails",       2,    4,    9],
    ["Axe",         3,    3,    3],
    ["Shovel",      3,    3,    3],
    ["Pickaxe",     4,    3,    2],
    ["Paintbrush",  6,    6,    2],
    ["Wallpapers",  6,    6,    2],
    ["Waxpolish",   9,    8,    1],
].map(([id, level, gems, weight]) => ({id, level, gems, weight}));

/// What the houses ask of the heroes. The pools with their phrases are in content/configuration/heroes.json; a job that
/// only one hero can do waits for him.
export const HouseJobs = [
    {id: "errand",  level: 3,  weight: 4, pools: ["Repair", "Search", "Advice"]},
    {id: "cooking", level: 7,  weight: 1, pools: ["Cooking"], hero: "Barnaby"},
    {id: "mystery", level: 11, weight: 1, pools: ["Mystery"], hero: "Juniper"},
    {id: "rescue",  level: 3,  weight: 1, pools: ["Rescue"],  hero: "Marigold"},
].map(entry);

/// Each of the town's buildings has one trouble that comes back.
export const TownJobs = [
    {building: "PetsShop",   pool: "Search",  good: "Carrot"},
    {building: "Barbershop", pool: "Repair",  good: "Butter"},
    {building: "Teahouse",   pool: "Cooking", good: "Cookies"},
].map(entry);

export const StorageUpgrades = 16;
