// The economy's formulas. Every price and reward under content/configuration/derived follows from these and from
// Sheet.mjs. After an edit: `node tools/economy/derive.mjs`, then look at `hollowbeck --balance`.

/// Rounds to a number that looks chosen: 7, 45, 130, 2400.
export function nice(value) {
    const step = value < 20 ? 1 : value < 100 ? 5 : 10 ** (Math.floor(Math.log10(value)) - 1);
    return Math.max(1, Math.round(value / step) * step);
}

const whole = value => Math.max(1, Math.round(value));

// Goods

/// Coins for one minute of work. A factory makes one thing at a time, a field up to nine.
const Wage = {Field: 2.4, Pasture: 4, Factory: 16};

/// Slow goods earn more a piece and less an hour: one kind is for playing, the other for being away. Each level
/// pays a little better than the one before.
const work = (kind, {seconds, level}) => Wage[kind] * (seconds / 60) ** 0.62 * 1.05 ** (level - 1);

/// What an order pays for a good, in coins. Refining always pays better than delivering the ingredients.
export const worth = (kind, good, ingredientsWorth) => whole(1.15 * ingredientsWorth + work(kind, good));

export const CoinsPerGem = 20;
const CoinsPerExperience = 3;

export const salePrice = worth => whole(worth / 2);
/// No order asks for a worker's speciality, so the storage pays its whole worth.
export const specialitySalePrice = worth => worth;
export const gemPrice = worth => Math.ceil(worth / CoinsPerGem);
export const orderExperience = worth => whole(worth / CoinsPerExperience);

/// Neighbours pay more for what comes fresh from a field or pasture than anybody else does. Otherwise it would take so
/// many of a crop to make an order that the board never asked for one (`MinimumItemValue` in orders.json).
const FreshLevel = 6;
export const isFresh = (kind, {level}) => kind !== "Factory" && level >= FreshLevel;
export const orderPay = (kind, good, worth) => isFresh(kind, good)
    ? {coins: 2 * worth, experience: 3 * orderExperience(worth)}
    : {coins: worth, experience: orderExperience(worth)};
export const collectExperience = (kind, good) => whole(work(kind, good) / 10);

// Levels

/// The last levels take more of them: by then trucks, heroes and quests bring much of the experience.
export const ordersOnLevel = level => Math.round(1.5 * (level + 1)) + 4 * Math.max(level - 10, 0);
const experiencePerOrder = level => 1 + 5 * level ** 1.75;
export const levelExperience = level => nice(ordersOnLevel(level) * experiencePerOrder(level));

/// A large farm's first crops, eggs and milk would come by the hundred. From this level on each counts for the least that
/// the board asks for, and an order of them pays less than others.
export const LateLevel = 15;
const LeastShareOfOrder = 0.075;
const leastExperience = whole(LeastShareOfOrder * experiencePerOrder(LateLevel));
export const latePay = {coins: leastExperience, experience: leastExperience};

/// So many orders it really takes. Jobs, errands and trucks bring ever more, and without a few orders on top of what all
/// prices count with, the last levels would fly by.
export const ordersToRise = level => ordersOnLevel(level) + 2 * Math.max(level - 12, 0);
export const experienceToRise = level => nice(ordersToRise(level) * experiencePerOrder(level));

/// The coins that a level brings in; about a quarter of its experience comes from collecting, which pays none.
const income = level => 0.75 * CoinsPerExperience * levelExperience(level);

export const levelCoins = level => nice(20 + 0.15 * income(level));
export const levelGems = level => (level % 5 === 0 ? 10 : 3);

// Things to buy

/// Prices are shares of what the level brings in that offers the thing.
const Share = {Factory: 0.45, Pasture: 0.35, Field: 0.15, House: 0.2, Communal: 0.25, Decor: 0.04, Plot: 0.2};

export const price = (kind, level, share = Share[kind]) => nice(10 + share * income(level));
/// A further copy brings nothing new, so it costs less than a new building of its level would. But another workshop or
/// pasture is what a level without a new one has to save up for.
export const copyPrice = (kind, firstLevel, level) =>
    price(kind, kind === "Factory" || kind === "Pasture" ? level : (firstLevel + 2 * level) / 3);
export const buildingSeconds = level => (level <= 2 ? 10 : 60 * whole(0.25 * level ** 2));
export const buildingExperience = (kind, level) => whole(price(kind, level) / 25);

/// The price of a further cell or animal; `bought` counts those that the building has got since it was built.
export const placePrice = (kind, level, bought) => nice(0.2 * price(kind, level) * 1.7 ** bought + 5 * (bought + 1));

/// Each upgrade of an animal takes another 15 % off its first time, and is priced for a later level than the one before.
export const animalUpgrade = (step, place) => ({
    efficiency: (100 - 15 * step) / 100,
    price: nice(0.08 * price("Pasture", 8 + 3 * step) * (1 + 0.25 * place)),
});

export const storageUpgrade = step => ({space: step < 6 ? 25 : 50, materialsEach: Math.ceil(step ** 1.25)});

// Trucks

/// A truck takes as much as two orders, and pays in materials, so its coins are fewer.
export const truckBudget = level => nice(2 * experiencePerOrder(level));
export const truckBoxes = level => level < 8 ? {Min: 2, Max: 3} : level < 13 ? {Min: 3, Max: 4} : {Min: 4, Max: 6};
export const truckBoxCoins = worth => whole(2 * worth);
/// A box of what animals give is full after one round of a full pasture.
export const truckBoxSize = (kind, worth) => Math.min(kind === "Pasture" ? 5 : 9, whole(80 / Math.sqrt(worth)));

// Heroes' jobs

/// The least that a job asks for and takes. It is a third of an order, and pays better for taking a hero's time.
export const jobWorth = level => nice(experiencePerOrder(level));
export const jobSeconds = level => 60 * whole(0.07 * level ** 2);
export const jobCoins = worth => whole(1.25 * worth);
/// A hero carries no more of one good. When a load of it is worth too little, neighbours no longer ask for it.
export const HeroLoad = 6;
/// The town's buildings always need the same, so what they pay for a hero's time doesn't hang on its worth.
export const townJobCoins = (level, worth) => whole(worth + 0.5 * jobWorth(level));

// Quests

/// A level has some four quests. Together they pay a fifth of its coins and a tenth of its experience once more. Each
/// goal after the first adds a third, and what has to be built for it a fifth of its price. Goods that somebody takes
/// are paid on top, as on the order board.
export const questCoins = (level, goals, built, taken) =>
    nice((5 + 0.05 * income(level)) * (2 + goals) / 3 + 0.2 * built + taken);
export const questExperience = level => nice(0.025 * levelExperience(level));
export const PointsPerQuest = 10;
export const sceneCoins = level => nice(10 + 0.03 * income(level));

/// A day's goals are what two or three visits get done.
export const dailyOrders = level => 3 + Math.floor(level / 6);
export const dailyHarvest = level => nice(8 + 2 * level);
export const dailyGoalCoins = level => nice(0.2 * CoinsPerExperience * experiencePerOrder(level));
export const dailyChestGems = level => (level < 10 ? 2 : 3);

// The fair

/// Runs at the fair. A chest on five days of seven is enough for two a day.
export const FairLevel = 8, DailyChestTickets = 3;

/// What an average player makes in a run, in any of the games.
const PointsPerRun = 370;
/// A step of a game's ladder takes a little less than such a run, and the first one about a beginner's. A week's runs
/// add up. Each game is on for two days, and on Sunday with the others: who plays once a day has two or three runs of it
/// and climbs as many steps, and who plays twice has four or five and climbs them all.
export const ladderScore = step => nice((step === 1 ? 0.7 : 0.9) * PointsPerRun);
