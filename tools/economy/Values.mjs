// The small values that documents are made of.

export const pile = (Item, Count) => ({Item, Count});
export const piles = counts => Object.entries(counts).map(([item, count]) => pile(item, count));
export const coins = count => pile("Coin", count);
export const vector = (X, Y, Z) => ({X, Y, Z});
/// As hours, minutes and seconds, with whole days before them: 1.01:00:00.
export const time = seconds => {
    const days = Math.floor(seconds / (24 * 60 * 60));
    return (days > 0 ? `${days}.` : "") + new Date(seconds * 1000).toISOString().slice(11, 19);
};
export const range = (first, last) => Array.from({length: last - first + 1}, (_, index) => first + index);
export const fromLevel = level => `level('player') >= ${level}`;

/// The entry of a list by its id, or by another member. A misspelt one is answered with all that there are.
export function find(list, id, member = "id") {
    const found = list.find(entry => entry[member] === id);
    if (!found)
        throw new Error(`There is no "${id}", only ${list.map(entry => entry[member]).filter(Boolean).join(", ")}`);
    return found;
}

const entries = [];

/// An entry of a sheet, which remembers what has been read of it. `refuseMisspelt` names the rest.
export function entry(members) {
    const unread = new Set(Object.keys(members));
    entries.push({members, unread});
    return new Proxy(members, {
        get(_, name) {
            unread.delete(name);
            return members[name];
        },
    });
}

/// To be called once all tables are derived. What nothing has read by then is misspelt, or has no use in its entry.
export function refuseMisspelt() {
    const slips = entries.flatMap(({members, unread}) =>
        [...unread].map(name => `Nothing reads "${name}" of ${JSON.stringify(members)}`));
    if (slips.length > 0)
        throw new Error(slips.join("\n"));
}

/// Lists are sorted by id as text, and the game reads some by position.
export const numbered = (prefix, number) => `${prefix}_${String(number).padStart(2, "0")}`;
