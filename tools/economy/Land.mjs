// The plots with their prices, and the scene registry.

import * as Formulas from "./Formulas.mjs";
import {Blocked, Plots, StartLand, StartObjects, Woods, Zones} from "./Map.mjs";
import {coins, fromLevel, range} from "./Values.mjs";

/// Whether two areas share a piece of their edges; a corner is not enough.
function border([ax, ay, aWidth, aHeight], [bx, by, bWidth, bHeight]) {
    const alongX = Math.min(ax + aWidth, bx + bWidth) - Math.max(ax, bx);
    const alongY = Math.min(ay + aHeight, by + bHeight) - Math.max(ay, by);
    return (alongX === 0 && alongY > 0) || (alongY === 0 && alongX > 0);
}

function waysTo({area}) {
    if (StartLand.some(land => border(area, land)))
        return [];
    return Plots.filter(other => border(area, other.area)).map(other => ({Expansions: [other.id]}));
}

const requirementFor = ({level, chapter}) => (chapter ? `arcCompleted('${chapter}') and ` : "") + fromLevel(level);

export function land() {
    return {
        Expansion: Plots.map(plot => ({
            Id: plot.id, Requirement: requirementFor(plot), CommunalCount: 3, RequiredExpansions: waysTo(plot),
        })),
        // The price depends on how many plots were bought, not on which.
        ExpansionSettings: [{
            Id: "Expansions",
            CostGroups: Plots.map(({level}, bought) => ({Count: bought, Cost: [coins(Formulas.price("Plot", level))]})),
        }],
    };
}

const asArea = ([X, Y, Width, Height]) => ({X, Y, Width, Height});
const tilesOf = ([x, y, width, height]) =>
    range(x, x + width - 1).flatMap(X => range(y, y + height - 1).map(Y => ({X, Y})));

/// Each thing is at most two tiles wide, and shifted within its square so that no rows show. None hides the sign
/// in the plot's middle from the camera, which looks from the lower corner.
function woodsOn({id: plot, area: [left, bottom, width, height]}) {
    const {spacing, objects} = Woods;
    const columns = Math.floor(width / spacing), rows = Math.floor(height / spacing);
    const shift = seed => (seed ** 2 % 23) % (spacing - 1);
    const hidesSign = ({x, y}) => Math.hypot(x + 2 - (left + width / 2), y + 2 - (bottom + height / 2)) < 2.4;
    return range(0, columns * rows - 1).map(index => ({
        id: 6000 + 100 * plot + index,
        object: objects[(plot + index) % objects.length],
        x: left + index % columns * spacing + shift(plot + 7 * index),
        y: bottom + Math.floor(index / columns) * spacing + shift(5 * plot + 3 * index),
    })).filter(thing => !hidesSign(thing));
}

export function registry() {
    return {
        DefaultScene: "Farm",
        Scenes: {
            Farm: {
                TileSize: 1,
                StartIdForDynamicObjects: 10000,
                Zones: Object.fromEntries(Object.entries(Zones).map(([name, area]) => [name, {Area: asArea(area)}])),
                Expansions: Object.fromEntries(Plots.map(({id, area}) => [id, {Id: id, Area: asArea(area)}])),
                UnlockExpansionsByVersion: {1: []},
                TutorialExpansion: String(Plots[0].id),
                StartObjects: [...StartObjects, ...Plots.flatMap(woodsOn)]
                    .map(({id, object, x, y}) => ({Id: id, SceneObject: object, Position: {X: x, Y: y}})),
                LockedTails: Blocked.flatMap(tilesOf),
            },
        },
    };
}
