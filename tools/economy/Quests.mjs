// The journal's quests, the daily ones and the chapters, with what they pay.

import * as Formulas from "./Formulas.mjs";
import {deliver, produce} from "./Goals.mjs";
import {orderPayOf} from "./Goods.mjs";
import {Buildings, Goods, LastLevel, Materials} from "./Sheet.mjs";
import {Chapters, Contests, Days, Errands, LateErrands, Prologue, Ranks} from "./Story.mjs";
import {coins, find, fromLevel, numbered, pile, piles, range} from "./Values.mjs";

const done = quest => `questCompleted('${quest.id}')`;

/// A chapter as its scenes, each with the quests that lead up to it.
function actsOf(chapter) {
    const acts = [{quests: []}];
    for (const entry of chapter) {
        if (entry.isScene) {
            acts.at(-1).gift = entry.gift;
            acts.push({quests: []});
        } else {
            acts.at(-1).quests.push(entry);
        }
    }
    acts.at(-2).endsChapter = true;
    return acts.slice(0, -1);
}

/// The price of what a goal has the player build. A monument is its own reward.
function priceOf({Type, Parameters: [id]}) {
    const building = Type === "HaveBuilt" && Buildings.find(each => each.id === id.Value);
    return building && !building.share ? Formulas.price(building.kind, building.levels[0]) : 0;
}

/// What the goods would bring that a goal takes from the player.
const worthTakenBy = ({Type, Parameters: [id, count]}) =>
    (Type === "Give" ? count.Value * orderPayOf(find(Goods, id.Value)).coins : 0);

const sum = (goals, value) => goals.reduce((total, goal) => total + value(goal), 0);

function questDocument(quest, index, quests) {
    const {id, level, giver, goals, gift, talk, news, farewell, lesson, mood, waitsFor, movesStory, endsChapter} = quest;
    const rewards = [
        ...(movesStory ? [pile("StoryPoint", Formulas.PointsPerQuest)] : []),
        coins(Formulas.questCoins(level, goals.length, sum(goals, priceOf), sum(goals, worthTakenBy))),
        ...piles(gift ?? {Experience: Formulas.questExperience(level)}),
    ];
    // Numbered as the player meets them, and not chapter by chapter.
    const isMetBefore = (other, place) => other.level < level || other.level === level && place <= index;
    const number = quest.isLate ? index + 1 : quests.filter(other => !other.isLate).filter(isMetBefore).length;
    return {
        Id: id, Disabled: false, Journal: waitsFor.length > 0, CaseNum: number, Priority: index + 1,
        Critical: endsChapter ?? false, UnlockCondition: waitsFor.join(" and "),
        DescriptionTitle: `Quest_${id}_title`, Description: `Quest_${id}_text`,
        JournalIcon: `Faces/${giver}`, BigIcon: `Speakers/${giver}`, ...(mood && {BigIconAnim: mood}),
        ...Object.fromEntries(rewards.map((reward, place) => [`Reward${place + 1}`, reward])),
        ...((talk || news) && {
            CutsceneAtStart: {Dialogue: `Quests/${id}`, Type: news ? "OnQuestActivate" : "OnJournalOpen", CanSkip: true},
        }),
        ...(farewell && {CutsceneAtEnd: `Quests/${id}_end`}),
        ...(lesson && {StartTutorialByComplete: lesson}),
        Goals: goals,
    };
}

export function quests() {
    const inTurn = (list, ...first) =>
        list.map((quest, index) => ({...quest, waitsFor: (index > 0 ? [list[index - 1]] : first).map(done)}));
    const learned = lesson => `tutorialSequenceCompleted('${lesson}')`;
    const after = before => quest => ({
        ...quest,
        waitsFor: [fromLevel(quest.from), ...before.map(done), ...(quest.after ? [learned(quest.after)] : [])],
    });

    const opening = Prologue.at(-1);
    const errand = quest => {
        const open = after([quest.follows ? {id: quest.follows} : opening])(quest);
        return quest.until ? {...open, waitsFor: [...open.waitsFor, `level('player') < ${quest.until}`]} : open;
    };
    const acts = Chapters.flatMap(actsOf);
    const story = acts.flatMap(({quests, endsChapter}, index) => quests
        .map(after(acts[index - 1]?.quests ?? [opening]))
        .map(quest => ({...quest, movesStory: true, endsChapter})));
    const isOn = contest => `leaderboardActive('${contest}')`;
    return {
        Quest: [
            ...inTurn(Prologue),
            ...story,
            ...Errands.map(errand),
            ...inTurn(Ranks, opening),
            ...Contests.map(({during, quest}) => ({...quest, waitsFor: [during.map(isOn).join(" or ")]})),
            ...LateErrands.map(quest => ({...errand(quest), isLate: true})),
        ].map(questDocument),
        ...dailies(),
    };
}

export function chapters() {
    const arc = (chapter, order) => {
        const Id = `Chapter${order + 1}`;
        let points = 0;
        const milestone = ({quests, gift, endsChapter}, index) => ({
            Id: `scene_${index + 1}`, CurrencyRequirement: points += quests.length * Formulas.PointsPerQuest,
            CutsceneReward: `${Id}/${Id}_milestone_dialogue_${index + 1}`, BigReward: endsChapter ?? false,
            Reward: [coins(Formulas.sceneCoins(quests.at(-1).level)), ...piles(gift)],
        });
        return {Id, Order: order, CreditsLocale: `${Id}_title`, Milestones: actsOf(chapter).map(milestone)};
    };
    return {NarrativeArc: Chapters.map(arc)};
}

/// A level's lists take turns in this order. The first has the level's own name, under which saved farms may know it.
const listName = (level, turn) => numbered("daily", level) + ["", "_b", "_c", "_d", "_e", "_f", "_g"][turn];

function dailies() {
    const stretches = Object.keys(Days).map(Number);
    const levels = range(stretches[0], LastLevel + 1).map(level => {
        const Id = numbered("daily", level);
        const shared = [deliver(Formulas.dailyOrders(level)), produce("Farm", Formulas.dailyHarvest(level))]
            .map((Goal, index) => ({Id: `${Id}_${index + 1}`, Goal}));
        const lists = Days[stretches.findLast(first => first <= level)].map((own, turn) => {
            const list = listName(level, turn);
            return {Id: list, goals: own.map((Goal, index) => ({Id: `${list}_${shared.length + index + 1}`, Goal}))};
        });
        return {Id, level, shared, lists};
    });
    const chest = level => {
        const known = Materials.filter(material => material.level <= level);
        return [
            pile("Boost", Formulas.dailyChestGems(level)),
            ...(level < Formulas.FairLevel ? [] : [pile("FairTicket", Formulas.DailyChestTickets)]),
            pile(known[level % 3].id, 2),
            // A finished farm has built what takes the rare ones, but its barn always wants bolts.
            level > LastLevel ? pile("Nails", 2) : pile(known.at(-1 - level % 2).id, 1),
        ];
    };
    return {
        DailyQuest: levels.flatMap(({Id: reward, level, shared, lists}) => lists.map(({Id, goals}) => ({
            Id, Levels: {Min: level, Max: level}, Goals: [...shared, ...goals].map(goal => goal.Id),
            PerGoalReward: reward, CompleteReward: reward,
        }))),
        DailyQuestGoal: levels.flatMap(({shared, lists}) => [...shared, ...lists.flatMap(({goals}) => goals)]),
        DailyQuestGoalReward: levels.map(({Id, level}) => ({Id, Reward: coins(Formulas.dailyGoalCoins(level))})),
        DailyQuestReward: levels.map(({Id, level}) => ({Id, Rewards: chest(level)})),
    };
}
