// Writes the long tables of content/configuration from Formulas.mjs, Sheet.mjs, Map.mjs, Fair.mjs and Story.mjs.
// With --check it writes nothing, and fails if a file is not what it would write.

import {existsSync, readFileSync, writeFileSync} from "node:fs";

import {buildings, shop} from "./Buildings.mjs";
import {fair} from "./Fair.mjs";
import {goods, orders, trucks} from "./Goods.mjs";
import {jobs} from "./Jobs.mjs";
import {land, registry} from "./Land.mjs";
import {levels} from "./Levels.mjs";
import {chapters, quests} from "./Quests.mjs";
import {refuseMisspelt} from "./Values.mjs";

const Header = "// Written by tools/economy/derive.mjs: edit the formulas, the sheet or the map there.\n";
const LineLength = 120;

function oneLine(value) {
    if (Array.isArray(value))
        return `[${value.map(oneLine).join(", ")}]`;
    if (typeof value === "object")
        return `{${Object.entries(value).map(([key, member]) => `"${key}": ${oneLine(member)}`).join(", ")}}`;
    return JSON.stringify(value);
}

/// JSON with full lines, so that the tables can be read and a change of balance makes a small diff.
function format(value, indent = "", label = "") {
    const line = label + oneLine(value);
    if (typeof value !== "object" || indent.length + line.length < LineLength)
        return line;

    const inner = `${indent}  `;
    const isList = Array.isArray(value);
    const lines = [];
    for (const [key, member] of Object.entries(value)) {
        const text = format(member, inner, isList ? "" : `"${key}": `);
        const joined = `${lines.at(-1)}, ${text}`;
        const startsLine = lines.length === 0 || member.Id !== undefined || joined.includes("\n");
        if (startsLine || inner.length + joined.length >= LineLength)
            lines.push(text);
        else
            lines[lines.length - 1] = joined;
    }
    const [open, close] = isList ? "[]" : "{}";
    return `${label}${open}\n${inner}${lines.join(`,\n${inner}`)}\n${indent}${close}`;
}

const files = {"DB_Scenes.json": registry()};
const tables = {goods, levels, buildings, shop, orders, trucks, jobs, land, quests, chapters, fair};
for (const [name, collections] of Object.entries(tables))
    files[`derived/${name}.json`] = {Collections: collections()};
refuseMisspelt();

for (const [name, content] of Object.entries(files)) {
    const file = new URL(`../../content/configuration/${name}`, import.meta.url);
    const text = `${Header}${format(content)}\n`;
    if (existsSync(file) && readFileSync(file, "utf8") === text)
        continue;
    if (process.argv.includes("--check")) {
        console.error(`content/configuration/${name} is out of date: run node tools/economy/derive.mjs`);
        process.exitCode = 1;
    } else {
        writeFileSync(file, text);
        console.log(`Wrote content/configuration/${name}`);
    }
}
