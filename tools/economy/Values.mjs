// The small values that documents are made of.

export const pile = (Item, Count) => ({Item, Count});
export const piles = counts => Object.entries(counts).map(([item, count]) => pile(item, count));
export const coins = count => pile("Coin", count);
export const vector = (X, Y, Z) => ({X, Y, Z});
export const time = seconds => new Date(seconds * 1000).toISOString().slice(11, 19);
export const range = (first, last) => Array.from({length: last - first + 1}, (_, index) => first + index);
export const fromLevel = level => `level('player') >= ${level}`;

/// Lists are sorted by id as text, and the game reads some by position.
export const numbered = (prefix, number) => `${prefix}_${String(number).padStart(2, "0")}`;
