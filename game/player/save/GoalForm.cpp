/*
 * Translates a quest goal between its kind with a list of text parameters and the class with named
 * members that a save holds. The table `Classes` drives both directions: it ties a kind to a class
 * name and gives the members in the order of the parameters. Writing turns a text into a number,
 * flag or choice where the member asks for it, and reading turns it back into text.
 */
#include "game/player/save/GoalForm.h"

#include <algorithm>
#include <array>

#include "engine/core/Parse.h"
#include "game/configuration/documents/Quests.h"
#include "game/player/save/TypeTags.h"

namespace game::SaveFormat {
namespace {

using enum cfg::ConditionType;

// Describes how one parameter is saved: under which name and in which form.
struct GoalMember {
    // `Choice` saves the position of a word in `Choices`. `HeroOrSkill` spreads one parameter over
    // three members.
    enum class Form { Text, Number, Flag, Choice, HeroOrSkill };

    std::string_view Name;
    Form SavedAs = Form::Text;
    /// The words of which one stands in the content. Saved is its number, from 0.
    std::string_view Choices = {};

    // Ignores case and gives -1 for a word that isn't listed. In "farm foodtruck", "FoodTruck" is
    // 1.
    int NumberOf(std::string_view word) const {
        const std::vector<std::string_view> words = Split(Choices);
        const auto found = std::ranges::find_if(words, [&](auto each) { return EqualsIgnoringCase(each, word); });
        return found == words.end() ? -1 : static_cast<int>(found - words.begin());
    }
    // The way back from `NumberOf`. A number outside the list gives an empty text, so a strange
    // save cannot read past the end.
    std::string WordOf(int64_t number) const {
        const std::vector<std::string_view> words = Split(Choices);
        return number >= 0 && number < std::ssize(words) ? std::string(words[number]) : "";
    }
};

// One row of the table. Saves depend on the names of class and members, and the order of the
// members decides which parameter goes where.
struct GoalClass {
    cfg::ConditionType Type;
    std::string_view Name;
    std::array<GoalMember, 4> Members;  ///< in the order of the parameters; the rest has no name
};

// Becomes part of the type tag that is written. Reading looks up the class name alone.
constexpr std::string_view Namespace = "Quillmoor.Hollowbeck.Models.Player.Quests";

using enum GoalMember::Form;
constexpr GoalMember Required{"_required", Number}, Grade{"_gradeValue", Number}, InProgress{"_countInProgress", Flag};
constexpr GoalMember Item{"_itemId"}, Building{"_buildingId"}, Device{"_deviceId"}, Target{"_targetId"};
// The parameter is either a hero's name or one of these skills. Saves hold the position of the
// skill, so reordering the words or inserting one would change what existing saves mean.
constexpr GoalMember HeroOrHisSkill{"_heroName", HeroOrSkill,
                                    "Repair Search Insect Papers Child Rescue Advice Entertainment Cooking Mystery"};

// clang-format off
constexpr GoalClass Classes[] = {
    {Have,                   "HaveItemGoal",               {Item, Required}},
    {HaveAnimals,            "HaveAnimalsGoal",            {{{"_animalId"}, Required}}},
    {Get,                    "GetItemGoal",                {Item, Required}},
    {Start,                  "StartBuildingGoal",          {Building, Required}},
    {Finish,                 "FinishBuildingGoal",         {Building, Required}},
    {HaveBuilt,              "HaveDeviceGoal",             {Device, Required, InProgress}},
    {Request,                "TruckRequestGoal",           {Required}},
    {Level,                  "LevelCheckGoal",             {{{"_type", Choice, "farm foodtruck"}, Required}}},
    {Sale,                   "UseSalesGoal",               {Required}},
    {Hire,                   "HireGoal",                   {Required}},
    {SingleRequest,          "SingleRequestGiveGoal",      {Required}},
    {Give,                   "GiveGoal",                   {Item, Required}},
    {ClearTrash,             "ClearTrashGoal",             {Required}},
    {BuyFieldSlots,          "BuyFieldSlotsGoal",          {Required}},
    {HaveFieldSlots,         "HaveFieldSlotsGoal",         {Required}},
    {StartProduction,        "StartProductionGoal",        {{Device, {"_recipeId"}, Required}}},
    {TaskCompleted,          "TaskCompletedGoal",          {Required, HeroOrHisSkill}},
    {MiniGameStart,          "StartMiniGameGoal",          {{{"_gameName"}, Required}}},
    {EventDirectorWatch,     "EventDirectorWatchGoal",     {Required}},
    {CompleteAdWatch,        "CompleteAdWatchGoal",        {{{"Type", Choice, "none truck board"}, Required}}},
    {GetProductionItems,     "GetProductionItemsGoal",     {{{"_sourceType", Choice, "Farm Pasture Factory None"}, Required}}},
    {SendTruck,              "SendTruckGoal",              {Required}},
    {LeaderboardRequest,     "LeaderboardRequestGoal",     {Required}},
    {LeaderboardCleanObject, "LeaderboardCleanObjectGoal", {Required}},
    {UpgradeBuilding,        "BuildingUpgradeGoal",        {Target, Required, Grade, InProgress}},
    {UnlockExpansion,        "UnlockExpansionGoal",        {Target, Required}},
    {BuyTruck,               "BuyTruckGoal",               {Required}},
    {UpgradeHero,            "UpgradeHeroGoal",            {Target, Required, Grade}},
    {UpgradeWorker,          "UpgradeWorkerGoal",          {Target, Required, Grade}},
    {UpgradeAnimal,          "UpgradeAnimalGoal",          {Target, Required, Grade}},
};
// clang-format on

void WriteText(std::string_view name, std::string_view text, Encoder& out) {
    // An empty text is saved as null, which `ReadMember` turns into an empty text again.
    text.empty() ? out.Null(name) : out.Put(name, text);
}

/// A text that doesn't suit its member stays a text: the quest says what is wrong with it when it is loaded.
void WriteMember(const GoalMember& member, std::string_view text, Encoder& out) {
    const int choice = member.NumberOf(text);
    switch (member.SavedAs) {
        case Number:
            // Text that is no 32-bit number leaves the switch and is written unchanged at the end.
            if (const auto number = NumberIn<int32_t>(Trim(text)))
                return out.Put(member.Name, *number);
            break;
        // Whatever isn't "true" is saved as false, an empty text included.
        case Flag: return out.Put(member.Name, EqualsIgnoringCase(Trim(text), "true"));
        case Choice:
            if (choice >= 0)
                return out.Put(member.Name, int32_t{choice});
            break;
        case HeroOrSkill:
            // "Cooking" is saved as true, 8 and null; a hero's name as true, 0 and that name; an
            // empty text as false, 0 and null. The 0 is also the number of "Repair", so the other
            // two members must tell these cases apart.
            out.Put("_hasTarget", !text.empty());
            out.Put("_specialization", int32_t{std::max(choice, 0)});
            return WriteText(member.Name, choice < 0 ? text : "", out);
        case Text: break;
    }
    WriteText(member.Name, text, out);
}

std::string ReadMember(const GoalMember& member, const SavedValue& goal, const SavedValue& value) {
    const CustomValue held = value.Any();
    // Text comes first, whatever the member's form. That brings back the texts that didn't suit
    // their member, and lets a hero's name win over the skill number beside it.
    if (const auto* text = std::get_if<std::string>(&held); text && !text->empty())
        return *text;
    if (const auto* flag = std::get_if<bool>(&held))
        return *flag ? "true" : "false";
    // A number is a position only for a choice. With "none truck board", 2 is read as "board"; for
    // other forms it becomes its digits.
    if (const auto* number = std::get_if<int64_t>(&held))
        return member.SavedAs == Choice ? member.WordOf(*number) : std::to_string(*number);
    // Reached when the name is null or empty: either a skill is meant or nothing at all. Only
    // `_hasTarget` tells "Repair" from no target, as both have the number 0.
    if (member.SavedAs == HeroOrSkill) {
        const std::optional<SavedValue> hasTarget = goal.Member("_hasTarget"), skill = goal.Member("_specialization");
        if (hasTarget && skill && hasTarget->Bool())
            return member.WordOf(skill->Integer(INT32_MIN, INT32_MAX));
    }
    return "";
}

}  // namespace

bool TryWriteGoalClass(const SavedGoal& goal, Encoder& out) {
    const GoalClass* written = std::ranges::find(Classes, goal.Type, &GoalClass::Type);
    // Leaves before anything is written, so the caller can still save the goal in another way.
    if (written == std::end(Classes))
        return false;
    out.Put(TypeMember, fmt::format("{}.{}, {}", Namespace, written->Name, Assembly));
    // Parameters beyond the fourth, or beyond the named members of the class, are dropped. With
    // fewer parameters than members, the remaining members are left out of the save.
    for (size_t index = 0; index < std::min(goal.Parameters.size(), written->Members.size()); ++index) {
        if (const GoalMember& member = written->Members[index]; !member.Name.empty())
            WriteMember(member, goal.Parameters[index], out);
    }
    return true;
}

void ReadGoalClass(const SavedValue& saved, SavedGoal& goal) {
    const std::optional<SavedValue> tag = saved.Member(TypeMember);
    // Without a tag the goal keeps the kind and parameters it came with.
    if (!tag)
        return;
    const GoalClass* read = std::ranges::find(Classes, ClassNameOf(tag->Text()), &GoalClass::Name);
    // An unknown class throws before the goal is touched.
    if (read == std::end(Classes))
        throw saved.Error("is of a class that cannot stand there");
    goal.Type = read->Type;
    // Old parameters must go first, as the loop only appends.
    goal.Parameters.clear();
    // Stops at the first member that is absent, because parameters are known by position alone. If
    // `_required` were missing from an "UpgradeHeroGoal" and skipped, its grade would move up and
    // be taken for the required number.
    for (const GoalMember& member : read->Members) {
        if (const std::optional<SavedValue> value = member.Name.empty() ? std::nullopt : saved.Member(member.Name))
            goal.Parameters.push_back(ReadMember(member, saved, *value));
        else
            break;
    }
}

}  // namespace game::SaveFormat
