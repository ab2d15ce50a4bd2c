// The ladders: player levels and storage.

import * as Formulas from "./Formulas.mjs";
import {coins, numbered, pile, piles, range} from "./Values.mjs";
import {LastLevel, Materials, StorageUpgrades} from "./Sheet.mjs";

/// A level gives a first few of each material that it brings, or else of one of the storage's three in turn.
function materialsFor(level) {
    const fresh = Materials.filter(material => material.level === level);
    return fresh.length > 0 ? fresh.map(({id}) => pile(id, 1)) : [pile(Materials[level % 3].id, 2)];
}

const rewardFor = level =>
    [coins(Formulas.levelCoins(level)), pile("Boost", Formulas.levelGems(level)), ...materialsFor(level)];

export function levels() {
    return {
        // A level is found by its position, so the list starts with a level 0 that nobody has. The top level
        // asks for no experience.
        Level: range(0, LastLevel + 1).map(level => ({
            Id: numbered("level", level), LevelNum: level,
            Experience: level > LastLevel ? 0 : Formulas.experienceToRise(level),
            RequestsOnLevel: Formulas.ordersToRise(level),
            Reward: level > 1 ? rewardFor(level) : [],
        })),
        // An upgrade is on offer only while another one follows it.
        InventoryUpgrade: range(1, StorageUpgrades + 1).map(step => {
            const {space, materialsEach: each} = Formulas.storageUpgrade(step);
            return {Id: step, StackSize: space, Price: piles({Planks: each, Bricks: each, Nails: each})};
        }),
    };
}
