// Misspells every word of the content, and lists those that the content check lets pass: free text, names that nothing
// reads, and whatever it doesn't know how to check yet.
//
//     node tools/misspell.mjs [part of a path] [jobs]
//
// It needs the built program, and content without faults. One word takes a second, all of them half an hour on eight
// cores.

import {execFile} from "node:child_process";
import {cpSync, mkdtempSync, readdirSync, readFileSync, rmSync, symlinkSync, writeFileSync} from "node:fs";
import {availableParallelism, tmpdir} from "node:os";
import {dirname, extname, join} from "node:path";
import {fileURLToPath} from "node:url";

const Home = dirname(dirname(fileURLToPath(import.meta.url)));
const MostAtOnce = 80;

/// How the words of a kind of file are found: the text before them that says what they are for, and the words. A song's
/// notes are none.
const Grammar = {
    ".xml": /\b(?!notes=)(?<use>[\w.-]+=)"(?<words>[^"]+)"/g,
    ".json": /(?<use>"\w+": *[[{]*)?"(?<words>(?:[^"\\]|\\.)+)"/g,
    ".links": /^(?<use>)(?<words>[^#\n]+)$/gm,
    ".txt": /^(?!--)(?<use>\w+)(?<words>.*)$/gm,
};

function wordsOf(file) {
    const grammar = Grammar[extname(file)];
    // Texts are for people.
    if (!grammar || file.startsWith("texts/") || !file.includes("/") && file.endsWith(".txt"))
        return [];
    const text = readFileSync(join(Home, "content", file), "utf8")
                     .replace(/<!--.*?-->|^ *\/\/[^\n]*/gms, comment => comment.replace(/[^\n]/g, " "));
    return [...text.matchAll(grammar)].flatMap(found => {
        const {use = "", words} = found.groups;
        const start = found.index + found[0].lastIndexOf(words);
        return [...words.matchAll(/[\w/.#-]*[A-Za-z][\w/.#-]*/g)].map(word => ({
            file, use, text: word[0], end: start + word.index + word[0].length, line: text.slice(0, start).split("\n").length,
        }));
    });
}

/// A copy of the game, in which words may be misspelt.
class Copy {
    constructor() {
        this.folder = mkdtempSync(join(tmpdir(), "misspell-"));
        for (const needed of ["node_modules", "engine", "game", "tests"])
            symlinkSync(join(Home, needed), join(this.folder, needed));
        for (const changed of ["content", "build/release/hollowbeck"])
            cpSync(join(Home, changed), join(this.folder, changed), {recursive: true});
    }

    /// Whether the check finds faults, and what it says.
    check() {
        return new Promise(resolve => {
            execFile(join(this.folder, "build/release/hollowbeck"), ["--check"], {maxBuffer: 2 ** 28},
                     (failure, out, log) => resolve([failure, out + log]));
        });
    }

    /// Misspells the words together, and gives those of which the check says nothing.
    async passing(words) {
        const files = new Set(words.map(word => word.file));
        for (const file of files) {
            let text = readFileSync(join(Home, "content", file), "utf8");
            for (const word of words.filter(word => word.file === file).sort((a, b) => b.end - a.end))
                text = `${text.slice(0, word.end)}${word.mark}${text.slice(word.end)}`;
            writeFileSync(join(this.folder, "content", file), text);
        }
        const [failure, problems] = await this.check();
        for (const file of files)
            cpSync(join(Home, "content", file), join(this.folder, "content", file));
        // What breaks something else has been noticed, too.
        return words.length === 1 && failure ? [] : words.filter(word => !problems.toLowerCase().includes(word.mark));
    }
}

const [part = "", jobs = availableParallelism()] = process.argv.slice(2);
const copies = Array.from({length: jobs}, () => new Copy());
const waiting = [];
const [failure, problems] = await copies[0].check();
if (failure)
    throw new Error(`The content has faults as it is:\n${problems}`);

/// One fault can hide others: the words of which nothing is said are tried again in smaller groups, down to single ones.
async function tryOut(words) {
    const copy = copies.pop() ?? await new Promise(resolve => waiting.push(resolve));
    const rest = await copy.passing(words);
    waiting.length > 0 ? waiting.shift()(copy) : copies.push(copy);
    if (words.length === 1)
        return rest.forEach(({file, line, use, text}) => console.log(`${file}:${line}: ${use.trim()} ${text}`));
    const half = Math.ceil(rest.length / 2);
    await Promise.all([rest.slice(0, half), rest.slice(half)].filter(part => part.length > 0).map(tryOut));
}

// Words of one use rarely hide each other.
const words = readdirSync(join(Home, "content"), {recursive: true}).filter(file => file.includes(part)).flatMap(wordsOf);
words.forEach((word, number) => word.mark = `qz${number}q`);
words.sort((a, b) => a.use.localeCompare(b.use));
const groups = [];
while (words.length > 0)
    groups.push(words.splice(0, MostAtOnce));
await Promise.all(groups.map(tryOut));
copies.forEach(copy => rmSync(copy.folder, {recursive: true}));
