// What the shop sells: each building with its construction site, its card, and the prices of cells and animals.

import * as Formulas from "./Formulas.mjs";
import {recipeId} from "./Goods.mjs";
import {coins, find, numbered, pile, piles, range, time, vector} from "./Values.mjs";
import {Buildings, BuildingsByMail, Goods, Materials, Skins, TownLooks} from "./Sheet.mjs";

/// The id of the page in shop.json, and where a building may stand.
const Kinds = {
    Factory:  {page: 1, zones: ["Farm"]},
    Field:    {page: 2, zones: ["Farm"]},
    Pasture:  {page: 2, zones: ["Farm"]},
    House:    {page: 3, zones: ["City"]},
    Communal: {page: 4, zones: ["City"]},
    Decor:    {page: 5, zones: ["Farm", "City"]},
};
const SightsPage = 6;

const productsOf = ({id, like = id}) => Goods.filter(good => good.building === like);
const cellsOf = ({size: [width, depth]}) => width * depth;

// Doors face -z. Orb anchors and spawn points are measured from the footprint's corner, all else from its middle.
const above = ({size: [width, depth]}, height) => vector(width / 2, height, depth / 2);
const doorstep = ({size: [width]}) => vector(width / 2, 0, -0.5);
/// Who waits for work keeps to the building's own ground, as somebody else's may begin at once behind it.
const workplace = (building, orbHeight, point = vector(0, 0, -building.size[1] / 2 - 0.05)) =>
    ({OrbData: {OrbAnchor: above(building, orbHeight)}, WorkerBuildingData: {WorkerPoints: [point]}});

/// A field's worker waits on its ground and before its crops, which would hide him.
const fieldSide = ({size: [width]}) => vector(0.1 - width / 2, 0, 0.2);

/// In the order of their purchase: a field grows as a square, from its front corner. The worker stands behind a cell.
function fieldCells({size: [width, depth]}) {
    const ring = cell => Math.max(cell % width, Math.floor(cell / width));
    return range(0, width * depth - 1).sort((a, b) => ring(a) - ring(b)).map(cell => {
        const x = cell % width - (width - 1) / 2, z = Math.floor(cell / width) - (depth - 1) / 2;
        return {First: vector(x, 0, z), Second: vector(x + 0.4, 0, z + 0.4)};
    });
}

/// Places in a pasture as shares of its size. Animals keep clear of the shelter at the back and the feeder at the front.
/// Their keeper waits behind the feeder: nowhere else does he hide none of them, whichever way the pasture is turned.
const AnimalPlaces = [[-0.05, -0.05], [-0.28, 0.05], [0.24, -0.1], [-0.25, -0.28], [-0.2, 0.3], [0, -0.3]];
const FeederPlace = [0.28, -0.36], KeeperPlace = [0.37, -0.26];
const placeIn = ({size: [width, depth]}, [x, z]) =>
    vector(Math.round(100 * x * width) / 100, 0, Math.round(100 * z * depth) / 100);

function pastureData(building) {
    const {animal, animals: [start, most], food} = building;
    const [product] = productsOf(building);
    return {
        AnimalId: animal, AnimalName: `Animals_${animal}_title`, AnimalDescription: `Animals_${animal}_description`,
        StartAnimals: start, MaxAnimals: most, ProducedItem: product.id, DropDelay: time(product.seconds),
        AnimalFood: pile(food, 1), FeederPosition: placeIn(building, FeederPlace),
        WaitPoints: AnimalPlaces.slice(0, most).map(place => placeIn(building, place)),
    };
}

/// From then on houses are polished, and no longer painted.
const PolishLevel = find(Materials, "Waxpolish").level;

const houseData = (building, beds) =>
    ({WorkerSlots: beds, CommunalRequired: 1, WorkerSpawn: doorstep(building), OrbAnchor: above(building, 3)});

const lookIds = id => Object.keys(Skins[id] ?? TownLooks[id].looks);
const skinData = ({id}) => ({DefaultSkin: lookIds(id)[0], AvailableSkins: lookIds(id)});
const skins = () => Object.entries(Skins).flatMap(([house, costs]) => Object.entries(costs).map(([Id, Cost], index) => ({
    Id, Name: `Skins_${Id}`, Cost, Icon: index > 0 ? `Skins/${Id}` : `House/${house}`, Prefab: index > 0 ? Id : "",
})));

const townSkins = () => Object.values(TownLooks).flatMap(({price, looks}) =>
    Object.keys(looks).map(Id => ({Id, Name: `Skins_${Id}`, Cost: price, Icon: `Skins/${Id}`, Prefab: Id})));
const choices = ({id}) => Object.entries(TownLooks[id].looks).map(([Skin, neighbour]) =>
    ({
        Skin, Character: `Busts/${neighbour}`, SelectedEmotion: "happy", DeselectedEmotion: "idle",
        Dialogue: `Town/${Skin}`, CanSkipDialogue: true,
    }));

/// What makes a building one of its kind.
const Blocks = {
    Factory: building => ({
        Background: building.wall,
        ...workplace(building, 3.2),
        FactoryData: {Recipes: productsOf(building).map(recipeId), StartingSlotCount: 2, FinishedProductionMaxCount: 6},
    }),
    Field: building => ({
        ...workplace(building, 1.8, fieldSide(building)),
        FieldData: {
            WorkersCount: 1, StartCellsCount: building.startCells, FieldCellItem: "FieldCell",
            Recipes: productsOf(building).map(recipeId), FieldCells: fieldCells(building),
        },
    }),
    Pasture: building => ({...workplace(building, 1.5, placeIn(building, KeeperPlace)), PastureData: pastureData(building)}),
    House: building => ({
        HouseData: houseData(building, building.beds), SkinData: skinData(building),
        TooltipData: {OpenTooltip: true},
        EvolutionObject: `${building.id}_extended`,
        SocialConstructionData: {
            StartCost: piles({
                Planks: building.beds, Wallpapers: building.beds,
                [building.levels[0] < PolishLevel ? "Paintbrush" : "Waxpolish"]: building.beds,
            }),
            TimeToBuild: time(600 * building.beds), Stage: -1, OrbOffset: vector(0, 3, 0),
        },
    }),
    Communal: building => ({
        OrbData: {OrbAnchor: above(building, 3.2)},
        TooltipData: {OpenTooltip: true},
        SkinData: skinData(building),
        CommunalData: {
            CommunalCapacity: building.places, StartConversation: `Town/${building.id}`,
            CommunalOptions: choices(building),
            HeroPosition: vector(0, 0, -building.size[1] / 2 - 0.5),
        },
    }),
    Decor: () => ({}),
};

/// What a building has in common with its construction sites and its extension.
function form(building, Id, Type, Prefab) {
    const {id, kind, size: [Width, Height]} = building;
    return {
        Id, Type, Prefab, Name: `Buildings_${id}_title`, Description: `Buildings_${id}_description`,
        Icon: `${kind}/${id}`, Size: {Width, Height}, Zones: Kinds[kind].zones,
        CanMove: true, CanRotate: Type === kind, CanBounce: Type === kind,
    };
}

const copiesByLevel = levels =>
    [...new Set(levels)].map(Level => ({Level, Count: levels.lastIndexOf(Level) + 1}));

function finished(building) {
    const {id, kind, levels, rating, needs, permit} = building;
    return {
        ...form(building, id, kind, id),
        ...(permit ? {AdditionalCapResource: permit} : {LevelRequirements: copiesByLevel(levels)}),
        BuildingReward: piles({
            Experience: Formulas.buildingExperience(kind, levels[0]),
            ...(rating && {CityRating: rating}),
        }),
        ...(needs && {AmountData: [{BuildingRequirement: [pile("CityRating", needs)]}]}),
        ...Blocks[kind](building),
    };
}

const extension = house => ({
    ...form(house, `${house.id}_extended`, "House", `${house.id}_extended`),
    Icon: `House/${house.id}_extended`, IsLevel: true, BuildingReward: [pile("CityRating", 2 * house.rating)],
    HouseData: houseData(house, house.beds + 1), SkinData: skinData(house), TooltipData: {OpenTooltip: true},
});

/// The objects that stand in a building's place until it is finished, in order.
function sitesOf(building) {
    const {id, kind, size, levels, stages, talks} = building;
    const scaffolding = `Construction_${kind === "Field" ? "Field" : size.join("x")}`;
    const duration = time(Formulas.buildingSeconds(levels[0]));
    if (kind === "Decor")
        return [];
    if (!stages) {
        return [{
            ...form(building, `Construction_${id}`, "ConstructionSpot", scaffolding),
            EvolutionObject: id, ConstructionData: {Time: duration}, OrbData: {OrbAnchor: above(building, 1)},
        }];
    }
    return stages.map((materials, index) => ({
        ...form(building, `Construction_${id}_${index + 1}`, "SocialConstruction", scaffolding),
        EvolutionObject: index + 1 < stages.length ? `Construction_${id}_${index + 2}` : id,
        SocialConstructionData: {
            TimeToBuild: duration, Cost: piles(materials), Stage: index + 1, TotalStages: stages.length,
            OrbOffset: vector(0, 2.5, 0), ...(index > 0 && {IsAbandoned: true}),
            ...talks?.[index],
        },
    }));
}

function placePrices(building) {
    const {id, kind, levels} = building;
    const [start, most] = kind === "Field" ? [building.startCells, cellsOf(building)] : building.animals;
    // A field counts the cells that were bought, a pasture all its animals.
    const first = kind === "Field" ? 0 : -start;
    const pricesAt = level =>
        range(first, most - start - 1).map(bought => coins(Formulas.placePrice(kind, level, Math.max(bought, 0))));
    const copies = levels.slice(0, 4).map((level, copy) => [`Building${copy + 1}Prices`, pricesAt(level)]);
    return {Id: id, SceneObject: id, ...Object.fromEntries(copies)};
}

/// Three finer breeds follow the common one, whose skin is number 1. The finest bees bring two jars at a time.
function animalUpgrades({id, animal, animals: [, most]}) {
    const Finest = 3;
    const Levels = range(1, Finest).map(step => {
        const Skin = numbered(animal.toLowerCase(), step + 1);
        return {
            Id: numbered(animal, step),
            Prices: range(0, most - 1).map(place => coins(Formulas.animalUpgrade(step, place).price)),
            Skin: {Id: Skin, Skin, Title: `Animals_skin_${Skin}`},
            ProductionSpeed: {
                Id: Skin, Efficiency: Formulas.animalUpgrade(step, 0).efficiency,
                Title: "Animals_bonus_speed", Icon: "Items/Animal/bonuses/speedup",
            },
            ...(animal === "Bee" && step === Finest && {
                MultipleDrop: {
                    Id: Skin, Multiplier: 2,
                    Title: "Animals_bonus_two_at_a_time", Icon: "Items/Animal/bonuses/multi_drop",
                },
            }),
        };
    });
    return {Id: id, TargetName: id, Levels};
}

export function buildings() {
    return {
        SceneObject: [
            ...Buildings.flatMap(building =>
                [...sitesOf(building), finished(building), ...(building.kind === "House" ? [extension(building)] : [])]),
            ...BuildingsByMail.map(finished),
        ],
    };
}

const priceOf = ({kind, levels, medals, share}, level) => {
    if (medals)
        return pile("LB_Medal", medals);
    return coins(share ? Formulas.price(kind, level, share) : Formulas.copyPrice(kind, levels[0], level));
};

export function shop() {
    return {
        ShopItem: Buildings.map((building, index) => ({
            Id: index + 1, SceneObject: sitesOf(building)[0]?.Id ?? building.id, PreviewSceneObject: building.id,
            Category: building.medals ? SightsPage : Kinds[building.kind].page, Order: -1,
            Price: building.levels.map(level => priceOf(building, level)),
        })),
        BuildingSkin: [...skins(), ...townSkins()],
        BuildingSlotPrices: Buildings.filter(({kind}) => kind === "Field" || kind === "Pasture").map(placePrices),
        AnimalUpgrades: Buildings.filter(({kind}) => kind === "Pasture").map(animalUpgrades),
    };
}
