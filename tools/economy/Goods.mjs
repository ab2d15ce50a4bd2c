// Items, recipes, and what orders and trucks pay for them.

import * as Formulas from "./Formulas.mjs";
import {coins, find, fromLevel, numbered, pile, piles, range} from "./Values.mjs";
import {Buildings, Goods, LastLevel, Materials, Specialities} from "./Sheet.mjs";

const kindOf = good => find(Buildings, good.building).kind;
const ingredientsOf = good => Object.keys(good.ingredients).map(id => find(Goods, id));

export function worthOf(good) {
    const ingredients = ingredientsOf(good).reduce((sum, part) => sum + good.ingredients[part.id] * worthOf(part), 0);
    return Formulas.worth(kindOf(good), good, ingredients);
}

const buildingsFor = good => new Set([good.building, ...ingredientsOf(good).flatMap(part => [...buildingsFor(part)])]);

/// Nobody asks for a good before the farm has everything that it takes.
export const requirementOf = good =>
    [fromLevel(good.level), ...[...buildingsFor(good)].map(id => `have_building('${id}')`)].join(" and ");

const named = id => ({Name: `Items_${id}_title`, Description: `Items_${id}_description`});

export const recipeId = good => `Recipe_${good.id}`;

export function goods() {
    return {
        Item: [
            ...Goods.map(good => ({
                Id: good.id, Type: "Item", ...named(good.id),
                SalePrice: Formulas.salePrice(orderPayOf(good).coins),
                PurchaseCost: Formulas.gemPrice(worthOf(good)),
                RewardExp: Formulas.collectExperience(kindOf(good), good),
                Requirement: requirementOf(good),
                HeroTaskOrderData: jobFor(good),
            })),
            ...Specialities.map(good => ({
                Id: good.id, Type: "Item", ...named(good.id),
                SalePrice: Formulas.specialitySalePrice(worthOf(good)),
                PurchaseCost: Formulas.gemPrice(2 * worthOf(good)),
                RewardExp: Formulas.collectExperience(kindOf(good), good),
                Requirement: `haveSkill('${good.id}')`,
            })),
            ...Materials.map(({id, gems}) => ({
                Id: id, Type: "Item", ...named(id),
                SalePrice: Formulas.salePrice(gems * Formulas.CoinsPerGem),
                PurchaseCost: gems,
            })),
        ],
        Recipe: [...Goods, ...Specialities].filter(good => kindOf(good) !== "Pasture").map(good => ({
            Id: recipeId(good), Name: named(good.id).Name, Result: good.id,
            // No level promises what only a trained worker makes.
            RequiredLevelToUnlock: Specialities.includes(good) ? 1 : good.level,
            MinimalProductionTime: good.seconds, Content: piles(good.ingredients),
        })),
    };
}

const experienceFor = good => pile("Experience", Formulas.orderExperience(worthOf(good)));

/// The coins and the experience that the order board pays for one.
export const orderPayOf = good => Formulas.orderPay(kindOf(good), good, worthOf(good));
const orderReward = ({coins: count, experience}) => [coins(count), pile("Experience", experience)];

function jobFor(good) {
    const pay = orderPayOf(good);
    const isTooLittle = level => Formulas.HeroLoad * pay.coins < Formulas.jobWorth(level);
    const end = range(good.level, LastLevel + 1).find(isTooLittle);
    return {
        Value: pay.coins, Group: ["HeroJobs"],
        Condition: requirementOf(good) + (end ? ` and level('player') < ${end}` : ""),
        Reward: orderReward({...pay, coins: Formulas.jobCoins(pay.coins)}),
    };
}

/// Behind all others, so that these keep their places.
const FirstLateOrder = 1001;

export function orders() {
    const late = fromLevel(Formulas.LateLevel);
    const isEarlyCrop = good => kindOf(good) !== "Factory" && !Formulas.isFresh(kindOf(good), good);
    return {
        RequestOrderData: [
            ...Goods.map((good, index) => ({
                Id: index + 1, TargetItem: good.id, ...(isEarlyCrop(good) && {SpecialCondition: `not (${late})`}),
                Reward: orderReward(orderPayOf(good)),
            })),
            ...Goods.filter(isEarlyCrop).map((good, index) => ({
                Id: FirstLateOrder + index, TargetItem: good.id, SpecialCondition: late,
                Reward: orderReward(Formulas.latePay),
            })),
        ],
        OrdersProgressItems: Materials.map(({id, level, weight}) => ({
            Id: id, Item: id, Condition: fromLevel(level), Weight: weight, MaxCount: 3,
        })),
    };
}

export function trucks() {
    return {
        TruckRequestData: Goods.map(good => ({
            Id: good.id, Item: good.id, MaximumPerBox: Formulas.truckBoxSize(kindOf(good), orderPayOf(good).coins),
            Reward: [coins(Formulas.truckBoxCoins(orderPayOf(good).coins)), experienceFor(good)],
        })),
        TruckRequest: range(1, LastLevel).map(level => ({
            Id: numbered("trucks", level),
            Types: [{Type: "Truck", Price: Formulas.truckBudget(level)}],
            Recipes: [{Item: Goods[0].id}],  // never read, but without one no truck comes
            Range: Formulas.truckBoxes(level),
            Drop: Materials.filter(material => material.level <= Math.max(level, Materials[0].level))
                           .map(({id, weight}) => ({Item: id, Count: 1, Rate: weight})),
        })),
    };
}
