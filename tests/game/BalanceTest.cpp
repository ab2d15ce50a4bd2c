#include "engine/assets/Files.h"
#include "game/developer/balance/Balance.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using namespace game;
using testing::Contains;
using testing::HasSubstr;

/// The game's own economy with these documents added to it.
Balance BalanceWith(const std::string& collections) {
    Files::MountText("configuration/added.json", R"({"Collections": {)" + collections + "}}");
    DB::Load();
    return Balance(*DB::instance);
}

/// A shop card for a building that has these further members.
std::string Sold(const std::string& members) {
    return R"("ShopItem": [{"Id": 900, "SceneObject": "New", "Price": [{"Item": "Coin", "Count": 1}]}],
              "SceneObject": [{"Id": "New", )" +
           members + "}]";
}

/// A factory from level 2 on that makes Tea of these ingredients in a minute, worth a hundred coins.
std::string TeaOf(const std::string& ingredients) {
    return Sold(R"("LevelRequirements": [{"Level": 2, "Count": 1}], "FactoryData": {"Recipes": ["Tea"]})") + R"(,
        "Item": [{"Id": "Tea", "SalePrice": 100}],
        "Recipe": [{"Id": "Tea", "Result": "Tea", "MinimalProductionTime": 60, "Content": [)" +
           ingredients + "]}]";
}

TEST(Balance, TheGamesEconomyIsSound) {
    EXPECT_THAT(BalanceWith("").Faults(), testing::IsEmpty());
}

TEST(Balance, NoticesABrokenEconomy) {
    struct Case {
        std::string Added;
        const char* Fault;
    };
    const Case cases[] = {
        {R"("Level": [{"Id": "level_99", "Experience": 100}])", "brings nothing new"},
        {R"("Item": [{"Id": "Tea"}])", "Tea can never be made"},
        {TeaOf(R"({"Item": "Tea", "Count": 1})"), "Tea can never be made"},
        {TeaOf(R"({"Item": "Honey", "Count": 1})"), "Tea is offered at level 2, but its ingredients can be made only"},
        {TeaOf(R"({"Item": "Wheat", "Count": 100})"), "Tea pays no more than its ingredients"},
        {Sold(R"("LevelRequirements": [{"Level": 3, "Count": 50}], "FactoryData": {})"), "workplaces, but"},
        {Sold(R"("LevelRequirements": [{"Level": 3, "Count": 1}], "HouseData": {"CommunalRequired": 50})"),
         "Level 3 offers houses that take"},
        {R"-("RequestOrderData": [{"Id": 900, "TargetItem": "Planks", "SpecialCondition": "level('player') > 3"}])-",
         "The board may ask for Planks at level 4, which can be made never"},
        {R"("RequestOrderData": [{"Id": 900, "TargetItem": "Cake"}],
            "Order": [{"Id": "Party", "Slots": ["slot_1"], "Content": [{"OrderItem": 900, "Count": 1}]}])",
         "Party may ask for Cake at level 1"},
        {R"("TruckStartRequest": [{"Id": 900, "Recipes": [{"Item": "Cake"}]}])", "first trucks may ask for Cake"},
        {R"("TruckRequestData": [{"Id": "Axe", "Item": "Axe"}])", "A truck may ask for Axe"},
        {R"("Order": [{"Id": "Feast", "ContentType": "Generated", "GenerationExpMod": 10000}])",
         "no good is worth enough for Feast"},
        {R"("OrderSlot": [{"Id": "slot_new"}])", "At level 1, slot_new runs out of orders"},
        {R"("WorkerSkill": [{"Id": "Weaver", "Buildings": [{"Value": "Knittery"}]}])",
         "Level 11 has work for a Weaver, but none can be hired"},
        {TeaOf(R"({"Item": "Wheat", "Count": 1})"), "Nobody asks for Tea"},
        {R"("Recipe": [{"Id": "Crumbs", "Result": "Egg", "Content": [{"Item": "Cake", "Count": 1}]}],
            "WorkerSkill": [{"Id": "Eater", "AdditionalRecipesByLevel": [{"Level": 2, "Recipe": "Crumbs"}]}])",
         "Egg pays no more than its ingredients"},
        {TeaOf("") + R"(, "RequestOrderData": [{"Id": 900, "TargetItem": "Tea",
            "Reward": [{"Item": "Coin", "Count": 301}]}])",
         "The storage pays 100 coins for 1 Tea, where 301 are usual"},
        {R"("TruckRequestData": [{"Id": "Crates", "Item": "Cake", "MaximumPerBox": 9}])", "A truck pays"},
        {R"("HeroTaskOrder": [{"Id": "Feed", "LevelRequirement": 16, "StrictRules": {
            "Required": [{"Item": "Egg", "Count": 6}], "Reward": [{"Item": "Coin", "Count": 31}]}}])",
         "The job Feed pays 31 coins for 6 Egg, where 640 are usual"},
        {R"("HeroTaskOrder": [{"Id": "Haul", "LevelRequirement": 3, "Generator": {
            "Value": {"Min": 900, "Max": 900}, "MaximumInUnique": 6}}])",
         "The job Haul pays"},
        {R"("Quest": [{"Id": "Picnic", "Reward1": {"Item": "Coin", "Count": 400}, "Goals": [
            {"Type": "Give", "Parameters": [{"Value": "Cake"}, {"Value": "1"}]}]}])",
         "The errand Picnic pays 400 coins for 1 Cake, where"},
        {R"("TriggerOffer": [{"Id": "Site", "TriggerType": {"Type": "SocialBuild"}, "CustomPurchase": {
            "Reward": {"Items": [{"Item": "Planks", "Count": 9}]}}}])",
         "The offer Site may come for want of"},
        {R"("Level": [{"Id": "level_99", "Experience": 100, "RequestsOnLevel": 1000}])", "nothing new comes until day"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.Added);
        EXPECT_THAT(BalanceWith(c.Added).Faults(), Contains(HasSubstr(c.Fault)));
    }
}

TEST(Balance, ReportsTimeAndGainUnderTheLevelThatBringsAGood) {
    EXPECT_THAT(
        BalanceWith(TeaOf(R"({"Item": "Coin", "Count": 30})")).Report(),
        testing::ContainsRegex("Level 2:.*Tea +New +0:01:00 [^\n]* 100 coins, gain +70 = 4200 an hour.*Level 3:"));
}

}  // namespace
}  // namespace tests
