// What a quest can ask for: each goal with its picture, its text and where "show me" leads.

import {Buildings, Goods, Specialities} from "./Sheet.mjs";
import {find} from "./Values.mjs";

/// `text` is the key without its "Goal_". A kind of goal that knows where to point needs no `target`.
const goal = (Type, parameters, text, icon, target) => ({
    Type, Parameters: parameters.map(value => ({Value: String(value)})),
    InfoText: `Goal_${text}`, Icon: `Sprites/${icon}`, ...(target && {TargetToFind: target}),
});
const at = (Type, Target = "") => ({Type, Target, Count: 0});

// Goods

const ofGood = (type, text) => (good, count) =>
    goal(type, [good, count], `${text}_${good}`, `Items/Item/${good}`, at("Product", good));

export const make = ofGood("Get", "make");
export const give = ofGood("Give", "give");
export const store = ofGood("Have", "store");

export const start = (good, count) => ({
    ...ofGood("StartProduction", "start")(good, count),
    Parameters: [find(Goods, good).building, `Recipe_${good}`, count].map(value => ({Value: String(value)})),
});

/// "Show me" leads to the building, and tells which skill its worker needs.
export const makeSpeciality = (good, count, WorkerSkill) => ({
    ...make(good, count),
    TargetToFind: {...at("WorkerTargetWithSkill", find(Specialities, good).building), WorkerSkill},
});

const Sources = {Farm: "Items/Field/Field", Pasture: "Items/Pasture/Henhouse", Factory: "Items/Factory/Bakery"};
export const produce = (source, count) =>
    goal("GetProductionItems", [source, count], `produce_${source}`, Sources[source], at("Production", source));

// Trade

const Truck = "Items/Truck/SalesTruck";
export const deliver = count => goal("Request", [count], "deliver", "Items/OrderBoard/post_new", at("Window", "Requests"));
/// Counts orders as `deliver` does, and words it more warmly.
export const deliverWithAChat = count =>
    goal("SingleRequest", [count], "deliver_with_a_chat", "Items/OrderBoard/post_new", at("Window", "Requests"));
export const deliverInContest = count =>
    goal("LeaderboardRequest", [count], "deliver_in_contest", "Items/Currency/LB_Score",
         at("Window", "ContestRequests"));
export const sendTrucks = count => goal("SendTruck", [count], "send_trucks", Truck, at("BigRequest"));
export const unloadTrucks = count => goal("Sale", [count], "unload_trucks", Truck, at("BigRequest"));
export const buyTrucks = count => goal("BuyTruck", [count], "buy_trucks", Truck);

// The fair and the films

export const playAtFair = count =>
    goal("MiniGameStart", ["", count], "play_at_fair", "Items/Decor/Fair", at("Device", "Fair"));
export const meetVisitor = count =>
    goal("EventDirectorWatch", [count], "meet_visitor", "Items/EventDirectorTruck/EventTruck", at("EventDirector"));
/// They shorten a truck's way.
export const watchOnTheRoad = count =>
    goal("CompleteAdWatch", ["truck", count], "watch_truck", Truck, at("Window", "Sales"));

// The farm

const pictureOf = building => `Items/${find(Buildings, building).kind}/${building}`;

/// Counts what stands, not what is bought: who has built ahead of the journal has nothing left to buy.
export const build = (building, count = 1) =>
    goal("HaveBuilt", [building, count, false], `build_${building}`, pictureOf(building));
/// Any building, and for `begin` any decoration too. Whoever has built everything can do neither.
export const begin = count => goal("Start", ["", count], "begin", "Shop/homes");
export const unwrap = count => goal("Finish", ["", count], "unwrap", "Constructions/construction_building_process");
export const extend = house => goal("UpgradeBuilding", [house, 1, 2, false], `extend_${house}`, pictureOf(house));
export const repairFair = () => goal("HaveBuilt", ["Fair", 1, false], "repair_fair", "Items/Decor/Fair");
export const clear = count => goal("ClearTrash", [count], "clear", "Items/Trash/Trash_Bush", at("Trash"));
export const ownPlots = count => goal("UnlockExpansion", ["", count], "own_plots", "Expansions/locked_territory_open");

const ofCells = (type, text) => count => goal(type, [count], text, "Items/Slot/FieldCell", at("BuyFieldCell", "Field"));
export const buyCells = ofCells("BuyFieldSlots", "buy_cells");
export const ownCells = ofCells("HaveFieldSlots", "own_cells");

export const keep = (animal, count) => goal("HaveAnimals", [animal, count], `keep_${animal}`, `Items/Animal/${animal}`,
                                            at("BuyAnimal", find(Buildings, animal, "animal").id));
export const breed = count => goal("UpgradeAnimal", ["", count, -1], "breed", "Items/Animal/skins/hen_02");

// People

/// The goal counts one above the player's level.
export const reach = level =>
    goal("Level", ["farm", level + 1], `reach_${level}`, "Items/Currency/Experience", at("Window", "Requests"));
export const hire = count => goal("Hire", [count], "hire", "Workers/worker_4", at("UpgradeWorker"));
export const trainWorkers = count => goal("UpgradeWorker", ["", count, -1], "train_workers", "Workers/worker_1");
export const trainHero = (hero, level) => goal("UpgradeHero", [hero, 1, level], `train_${hero}`, `Items/Heroes/${hero}`);

export const tidy = count => goal("LeaderboardCleanObject", [count], "tidy", "Jobs/Tidying");
export const help = (count, kind) => kind
    ? goal("TaskCompleted", [count, kind], `help_${kind}`, `Jobs/${kind}`, at("HeroTask", kind))
    : goal("TaskCompleted", [count], "help", "Jobs/Repair", at("HeroTask"));
