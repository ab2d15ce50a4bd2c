// What the journal asks for, and when the story moves on. Saves know quests, chapters and scenes by their ids.
// The words are in content/texts/story: Quest_<id>_title and _text, and for each goal the key that Goals.mjs gives it.

import * as to from "./Goals.mjs";
import {entry} from "./Values.mjs";

/// The `giver` is anybody who speaks in conversations. A `gift` is paid in place of experience. The conversation
/// Quests/<id> presents the quest: with `talk` when the journal is opened, with `news` as soon as the quest comes. With
/// `farewell`, Quests/<id>_end follows its reward. Its end starts the `lesson`. An errand `follows` the quest of that id,
/// and no longer comes from the level `until` on. Whoever gave it is happy at its end, or in another `mood`.
///
/// A quest is numbered and paid by its `level`. It comes with that, or `from` another one on: so it can move without a
/// change of the numbers in the players' journals. One that asks for what a lesson shows comes `after` that lesson, or
/// asks for more, as does one for what could be bought levels ago: else it would be done before it was read.
const quest = (id, level, giver, goals, more = {}) => {
    const {from, after, gift, talk, news, farewell, lesson, follows, until, mood} = entry(more);
    return {id, level, from: from ?? level, after, giver, goals, gift, talk, news, farewell, lesson, follows, until, mood};
};
/// The chapter's next conversation. It is due when the quests above it are done.
const scene = gift => ({isScene: true, gift});

/// One after the other, beside the first lessons. The end of the last one starts the chapters.
export const Prologue = [
    quest("Get_Wheat",            1, "Granny",    [to.make("Wheat", 4)]),
    quest("More_Wheat",           2, "Granny",    [to.make("Wheat", 4)], {lesson: "TutorialSequenceJournalSecondOrder"}),
    quest("Second_Order",         2, "Granny",    [to.make("EggBoiled", 1), to.deliver(1)], {lesson: "TutorialSequenceHints"}),
    quest("Narrative_quest_0",    2, "Granny",    [to.build("Windmill"), to.make("Flour", 1)]),
];

/// The quests between two scenes are open side by side, each from its level on.
export const Chapters = [
    [
        quest("Narrative_quest_1",    2, "Granny",    [to.make("Corn", 2), to.deliver(1)]),
        scene({Planks: 1}),
        quest("Signs_Of_Life",        3, "Pemberton", [to.build("House_01_small", 3), to.produce("Factory", 8)], {mood: "surprised"}),
        quest("Squeaks",              3, "Scarlett",  [to.help(2)], {from: 4, gift: {Shovel: 1}}),
        quest("Quests03_Bakery",      3, "Granny",    [to.build("Bakery"), to.make("Bread", 2)]),
        scene({Axe: 1}),
        quest("Brambles",             3, "Scarlett",  [to.clear(1)]),
        quest("Cows",                 4, "Granny",    [to.build("Cowshed"), to.make("Milk", 2)]),
        quest("More_Land",            4, "Pemberton", [to.ownPlots(2)], {mood: "thinking"}),
        scene({Bricks: 2, Nails: 2}),
    ], [
        quest("Dolores",              5, "Vazezazi",  [to.sendTrucks(1), to.unloadTrucks(1)], {after: "TutorialSequenceBigRequests", talk: true}),
        quest("Quests01_Cheesemaker", 5, "Granny",    [to.build("Cheesemaker"), to.make("Butter", 2)]),
        quest("Pet_Shop",             5, "Pemberton", [to.build("PetsShop"), to.deliver(5)], {from: 4, mood: "thinking"}),
        scene({Planks: 2}),
        quest("Pancakes",             5, "Vazezazi",  [to.give("Pancakes", 2)]),
        quest("Hens",                 5, "Granny",    [to.keep("Hen", 5), to.make("Egg", 8)]),
        quest("Sharp_Ears",           6, "Scarlett",  [to.trainHero("Scarlett", 2), to.give("Bread", 2)], {gift: {Pickaxe: 1}}),
        scene({Nails: 2}),
        quest("Samples",              6, "Pemberton", [to.give("Cheese", 2)]),
        quest("Tomatoes",             6, "Granny",    [to.make("Tomato", 6), to.build("Scarecrow")]),
        quest("Long_Haul",            6, "Vazezazi",  [to.sendTrucks(1)], {gift: {Paintbrush: 1}}),
        scene({Planks: 2, Bricks: 2}),
    ], [
        quest("Galley",               7, "Barnaby",   [to.start("Croissant", 2)]),
        quest("Oil",                  7, "Scarlett",  [to.make("Sunflower", 4), to.give("Oil", 2)]),
        quest("Barber",               7, "Pemberton", [to.build("Barbershop"), to.give("Butter", 1)]),
        scene({Paintbrush: 1}),
        quest("Bees",                 8, "Granny",    [to.build("Apiary"), to.make("Honey", 4)], {gift: {Axe: 2}, lesson: "TutorialSequenceFairRepairStart"}),
        quest("Cookies",              8, "Vazezazi",  [to.give("Cookies", 2)]),
        scene({Shovel: 2}),
        quest("Scurvy",               9, "Barnaby",   [to.give("Salad", 2)]),
        quest("Orchard",              9, "Granny",    [to.build("AppleTree", 2), to.ownCells(16)]),
        quest("Brook",                9, "Scarlett",  [to.clear(3)]),
        scene({Wallpapers: 2}),
        quest("Provisions",          10, "Barnaby",   [to.store("Potato", 8)], {lesson: "TutorialLeaderboardSequence"}),
        quest("Big_Pot",             10, "Barnaby",   [to.give("Soup", 3)], {talk: true}),
        scene({Planks: 3, Bricks: 3}),
    ], [
        quest("Sheep",               10, "Granny",    [to.build("Sheepfold"), to.make("Wool", 4)]),
        quest("Thread",              11, "Juniper",   [to.build("Knittery"), to.make("Yarn", 2)]),
        scene({Waxpolish: 2}),
        quest("Witnesses",           11, "Juniper",   [to.help(4)], {gift: {Wallpapers: 2}}),
        quest("Decoy",               11, "Juniper",   [to.give("Socks", 2)], {talk: true}),
        quest("Teahouse",            11, "Granny",    [to.build("Teahouse")]),
        scene({Nails: 3}),
        quest("Stakeout",            12, "Juniper",   [to.give("Pizza", 2)]),
        quest("Cold_Soup",           12, "Barnaby",   [to.make("Strawberry", 6), to.make("IceCream", 2)]),
        quest("Well",                12, "Scarlett",  [to.build("Well")]),
        scene({Pickaxe: 2}),
        quest("Business",            12, "Pemberton", [to.deliver(6)]),
        scene({Planks: 3, Paintbrush: 2, Wallpapers: 2}),
    ], [
        quest("Census",              13, "Pemberton", [to.build("House_03_medium", 2), to.extend("House_01_small")]),
        scene({Bricks: 4}),
        quest("Sweets",              13, "Juniper",   [to.build("SweetShop"), to.make("Lollipop", 2)]),
        quest("Scarf",               13, "Granny",    [to.give("Scarf", 1)]),
        scene({Nails: 4}),
        quest("Survey",              13, "Pemberton", [to.ownPlots(10)]),
        scene({Paintbrush: 3}),
        quest("Fountain",            14, "Scarlett",  [to.build("Fountain")]),
        quest("Courage",             14, "Vazezazi",  [to.make("Blueberry", 6), to.give("Pie", 1)]),
        quest("Invitations",         14, "Vazezazi",  [to.sendTrucks(1), to.deliver(4)]),
        scene({Planks: 4}),
        quest("Feast",               15, "Barnaby",   [to.give("Cake", 1), to.give("Pudding", 2)]),
        quest("Gloves",              15, "Juniper",   [to.give("Mittens", 1)]),
        quest("Proof_Of_Trade",      16, "Pemberton", [to.deliver(25)], {from: 14}),
        quest("Chairs",              16, "Vazezazi",  [to.sendTrucks(4)], {from: 15, gift: {FairTicket: 3}}),
        quest("Way_Home",            16, "Scarlett",  [to.build("Lantern", 18)], {gift: {Waxpolish: 3}}),
        quest("Monument",            16, "Granny",    [to.build("GoldenHen")]),
        scene({Boost: 40}),
    ],
];

/// These show a corner of the game. They take luck or savings, so the story does not wait for them. Some are done much
/// later, so they pay in what keeps its worth.
export const Errands = [
    quest("Garden_Beds",      3, "Granny",    [to.buyCells(1)]),
    quest("Helping_Hands",    4, "Granny",    [to.hire(1)]),
    quest("Regular_Runs",     6, "Vazezazi",  [to.sendTrucks(2)], {gift: {Boost: 3}, farewell: true, follows: "Long_Haul"}),
    quest("Training",         7, "Pemberton", [to.trainWorkers(1)], {after: "TutorialSequenceWorkerPerkUp", gift: {Boost: 3}}),
    quest("Road_Film",        7, "Vazezazi",  [to.watchOnTheRoad(2)], {from: 6, gift: {Boost: 3}, follows: "Regular_Runs"}),
    quest("House_Calls",      8, "Barnaby",   [to.help(1, "Cooking")], {from: 7, gift: {Boost: 4}}),
    quest("Fairground",       8, "Scarlett",  [to.repairFair()], {gift: {FairTicket: 2}, follows: "Bees"}),
    quest("Test_Ride",        8, "Scarlett",  [to.playAtFair(2)], {gift: {FairTicket: 3}, follows: "Fairground"}),
    quest("Second_Truck",     9, "Vazezazi",  [to.buyTrucks(1)], {gift: {Boost: 5}}),
    quest("Three_Barrels",    9, "Pemberton", [to.meetVisitor(1)], {gift: {FairTicket: 2}}),
    quest("Small_Mysteries", 12, "Juniper",   [to.help(1, "Mystery")], {gift: {Boost: 6}}),
    quest("Fine_Breeds",     13, "Granny",    [to.breed(3)], {from: 7, after: "TutorialAnimalUpgradeSequence", gift: {Boost: 6}}),

    // Some weeks' work. The statues come after the story.
    quest("Jealous_Bee",     16, "Granny",    [to.build("GoldenBee")], {gift: {Boost: 15}, follows: "Monument"}),
    quest("Diplomas",        16, "Pemberton", [to.trainWorkers(6)], {from: 13, gift: {FairToken2: 4}, follows: "Training"}),
    quest("Season_Ticket",   16, "Barnaby",   [to.playAtFair(12)], {from: 12, gift: {FairToken1: 6}, follows: "Test_Ride"}),
    quest("Jealous_Sheep",   16, "Granny",    [to.build("GoldenSheep")], {gift: {Boost: 15}, follows: "Jealous_Bee"}),
    quest("Beauty_Contest",  16, "Granny",    [to.breed(8)], {from: 14, gift: {Boost: 15}, follows: "Fine_Breeds"}),
    quest("Old_Friends",     16, "Juniper",   [to.help(40)], {from: 15, gift: {FairTicket: 6}, follows: "Witnesses"}),
    quest("Jealous_Cow",     16, "Granny",    [to.build("GoldenCow")], {gift: {Boost: 20}, follows: "Jealous_Sheep"}),
    quest("Edge_Of_The_Map", 16, "Pemberton", [to.ownPlots(17)], {gift: {Boost: 25}, follows: "Monument"}),
    quest("Right_On_Time",   16, "Scarlett",  [to.build("ClockTower")], {gift: {Boost: 25}, follows: "Jealous_Cow"}),
    quest("Sea_View",        16, "Barnaby",   [to.build("Lighthouse")], {gift: {Boost: 40}, follows: "Right_On_Time"}),
];

/// Errands that were added when farms were running already. They have the highest numbers, so that those in the players'
/// journals stay as they are; add new ones at the end.
export const LateErrands = [
    quest("Ribbon",           4, "Pemberton", [to.begin(1), to.unwrap(1)], {gift: {Boost: 3}, news: true, until: 6}),
    quest("Old_Picture",      6, "Granny",    [to.deliverWithAChat(3)], {gift: {Boost: 3}, news: true}),
    quest("Baguettes",        8, "Barnaby",   [to.makeSpeciality("Baguette", 2, "Baker")], {from: 7, gift: {Boost: 4}, follows: "Training"}),

    // Each leads to a scene of its own, in the days between the town's name and the feast. They hold after it, too.
    quest("Ship_Lamps",      13, "Barnaby",   [to.give("Lollipop", 2)],  {gift: {Boost: 5}, farewell: true, follows: "Survey"}),
    quest("Town_Picture",    14, "Pemberton", [to.give("Blueberry", 6)], {gift: {Boost: 5}, farewell: true, follows: "Fountain"}),
    quest("Dance_Partner",   15, "Vazezazi",  [to.give("Mittens", 1)],   {gift: {Boost: 6}, farewell: true, follows: "Gloves"}),
];

/// Levels to reach. Each is asked for as soon as the one before is reached, so the journal is never empty.
export const Ranks = [[4, "Granny"], [7, "Pemberton"], [10, "Barnaby"], [13, "Scarlett"], [16, "Juniper"]]
    .map(([level, giver]) => quest(`Level_${level}`, level, giver, [to.reach(level)], {gift: {Boost: 3}}));

/// Each comes with its contest. The clean-up's goes with it and comes anew in the next; the other keeps what was
/// delivered, and is out of sight until orders score again.
export const Contests = [
    {during: ["Tutorial_leaderboard", "Orders"],
        quest: quest("Cups",     10, "Vazezazi",  [to.deliverInContest(3)], {gift: {Boost: 5}})},
    {during: ["CleanUp"],
        quest: quest("Clean_Up", 10, "Scarlett",  [to.tidy(8)], {gift: {Boost: 3}})},
];

/// Every day asks for orders and a harvest, and for one of the lists that stand here. Lists hold from their level up to
/// the next, and take turns from day to day.
export const Days = {
    5: [
        [to.produce("Pasture", 10), to.make("Bread", 2)],
        [to.produce("Factory", 6),  to.help(1)],
        [to.make("Corn", 8),        to.make("Flour", 3)],
        [to.make("Egg", 8),         to.help(1)],
    ],
    7: [
        [to.produce("Pasture", 15), to.sendTrucks(1)],
        [to.produce("Factory", 8),  to.help(1)],
        [to.make("Butter", 2),      to.unloadTrucks(1)],
        [to.make("Tomato", 8),      to.help(1)],
    ],
    10: [
        [to.produce("Pasture", 20), to.sendTrucks(1)],
        [to.produce("Factory", 10), to.help(1)],
        [to.make("Honey", 4),       to.unloadTrucks(1)],
        [to.make("Sunflower", 9),   to.help(2)],
    ],
    13: [
        [to.produce("Pasture", 25), to.help(2)],
        [to.produce("Factory", 12), to.unloadTrucks(1)],
        [to.make("Wool", 4),        to.sendTrucks(1)],
        [to.make("Strawberry", 9),  to.make("Yarn", 2)],
    ],
    16: [
        [to.produce("Factory", 15), to.sendTrucks(1),       to.help(1)],
        [to.produce("Pasture", 30), to.make("Yarn", 3),     to.help(1)],
        [to.make("Strawberry", 9),  to.make("IceCream", 2), to.unloadTrucks(1)],
        [to.produce("Factory", 12), to.make("Wool", 6),     to.help(2)],
        [to.make("Blueberry", 9),   to.make("Honey", 8),    to.sendTrucks(1)],
        [to.produce("Pasture", 25), to.make("Lollipop", 3), to.help(1)],
        [to.make("Milk", 12),       to.make("Butter", 4),   to.help(3)],
    ],
};
