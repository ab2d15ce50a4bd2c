// The fair's games. All have the same ladder.

import * as Formulas from "./Formulas.mjs";
import {pile} from "./Values.mjs";

const Games = ["Merge2048", "Tractor", "Slice"];
/// Workers' last lessons cost balloons, then kites and bears.
const Prizes = [["FairToken0", 2], ["FairToken1", 3], ["FairToken2", 1], ["FairToken0", 4], ["FairToken2", 2]];
const DayPrice = pile("Boost", 10);

const ladder = game => Prizes.map(([TokenType, TokenCount], index) => ({
    Id: 10 * game + index + 1, Score: Formulas.ladderScore(index + 1), TokenType, TokenCount,
}));

export const fair = () => ({
    FairGames: Games.map((name, index) => ({Id: name, Name: name, Price: DayPrice, Rewards: ladder(index + 1)})),
});
