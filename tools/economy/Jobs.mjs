// What houses and the town's buildings ask of the heroes, level by level.

import * as Formulas from "./Formulas.mjs";
import {orderPayOf, requirementOf} from "./Goods.mjs";
import {coins, find, numbered, pile, range, time} from "./Values.mjs";
import {Buildings, Goods, HouseJobs, LastLevel, Materials, TownJobs} from "./Sheet.mjs";

/// An order is offered at exactly its level, so each is repeated up to the top.
const levelsFrom = level => range(level, LastLevel + 1);

function houseJob({id, weight, pools, hero}, level) {
    const worth = Formulas.jobWorth(level), seconds = Formulas.jobSeconds(level);
    return {
        Id: numbered(id, level), LevelRequirement: level, Weight: weight, Pool: pools,
        ...(hero && {Condition: `hasHero('${hero}')`}),
        MinTime: time(seconds), MaxTime: time(3 * seconds),
        // A hero's card has room for the price in one good.
        Generator: {
            ItemGroup: "HeroJobs", Value: {Min: worth, Max: 2 * worth}, UniqueCount: {Min: 1, Max: 1},
            MaximumInUnique: Formulas.HeroLoad,
        },
    };
}

/// The town adds a material, each in its turn.
function townJob({building, pool, good: goodId}, level) {
    const good = find(Goods, goodId), worth = orderPayOf(good).coins;
    const count = Math.min(8, Math.ceil(Formulas.jobWorth(level) / worth));
    const materials = Materials.filter(material => material.level <= level);
    const material = materials[(level + good.level) % materials.length];
    return {
        Id: numbered(building, level), LevelRequirement: level, Weight: 1, Pool: [pool], Condition: requirementOf(good),
        StrictRules: {
            CommunalBuilding: [building], RequestTime: time(3 * Formulas.jobSeconds(level)),
            Required: [pile(good.id, count)],
            Reward: [pile(material.id, 1), coins(Formulas.townJobCoins(level, count * worth))],
            StartPhrase: `Jobs_${building}_ask`, EndPhrase: `Jobs_${building}_thanks`,
        },
    };
}

const firstLevelOf = building => find(Buildings, building).levels[0];

export function jobs() {
    return {
        OrderItemGroup: [{Id: "HeroJobs"}],
        HeroTaskOrder: [
            ...HouseJobs.flatMap(job => levelsFrom(job.level).map(level => houseJob(job, level))),
            ...TownJobs.flatMap(job => levelsFrom(firstLevelOf(job.building)).map(level => townJob(job, level))),
        ],
    };
}
