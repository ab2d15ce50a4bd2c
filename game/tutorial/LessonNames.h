#pragma once

#include <string_view>

/// The names of the lessons' classes. Saves and content know the lessons by them, so they never change.
namespace game::Lessons {

constexpr std::string_view Eggs = "TutorialSequence01";
constexpr std::string_view FirstProduction = "TutorialSequenceFirstProduction";
constexpr std::string_view DoubleProduction = "TutorialSequenceDoubleProduction";
constexpr std::string_view FirstOrder = "TutorialSequenceTruckRequests";
constexpr std::string_view BuildField = "TutorialSequenceBuildField";
constexpr std::string_view FieldProduction = "TutorialSequenceFieldProduction";
constexpr std::string_view BuildHouse = "TutorialSequenceBuildHouse";
constexpr std::string_view Perks = "TutorialSequencePerks";
constexpr std::string_view Journal = "TutorialSequenceJournal";
constexpr std::string_view SecondOrder = "TutorialSequenceJournalSecondOrder";
constexpr std::string_view Trucks = "TutorialSequenceBigRequests";
constexpr std::string_view TownBuilding = "TutorialSequenceQuestBuildSocial";
constexpr std::string_view Narrative = "TutorialSequenceNarrative";
constexpr std::string_view Heroes = "TutorialSequenceHeroes";
constexpr std::string_view Expansions = "TutorialSequenceExpansions";
constexpr std::string_view StorageSell = "TutorialSequenceStorageSell";
constexpr std::string_view StorageUpgrade = "TutorialSequenceStorageUpgrade";
constexpr std::string_view Hints = "TutorialSequenceHints";
constexpr std::string_view FairStart = "TutorialSequenceMinigameStart";
constexpr std::string_view FairSchedule = "TutorialSequenceMinigameSchedule";
constexpr std::string_view FairRepair = "TutorialSequenceFairRepairStart";
constexpr std::string_view HouseTask = "TutorialSequenceHouseTask";
constexpr std::string_view HeroLevelUp = "TutorialSequenceHeroLevelUp";
constexpr std::string_view WorkerPerkUp = "TutorialSequenceWorkerPerkUp";
constexpr std::string_view DeviceSlot = "TutorialSequenceDeviceSlot";
constexpr std::string_view TruckAd = "TutorialSequenceTruckAd";
constexpr std::string_view Director = "TutorialSequenceDirector";
constexpr std::string_view Mail = "TutorialSequenceMail";
constexpr std::string_view BankGift = "TutorialSequenceBankGift";
constexpr std::string_view Daily = "TutorialSequenceDaily";
constexpr std::string_view AnimalUpgrade = "TutorialAnimalUpgradeSequence";
constexpr std::string_view CityName = "TutorialSequenceCityName";
constexpr std::string_view Leaderboard = "TutorialLeaderboardSequence";
constexpr std::string_view PiggyBank = "TutorialPiggyBankSequence";
constexpr std::string_view HouseUpgrade = "TutorialSequenceHouseUpgrade";

/// What a new player is led through, one after the other.
constexpr std::string_view Onboarding[] = {
    Eggs, FirstProduction, DoubleProduction, FirstOrder, BuildField, FieldProduction, BuildHouse, Perks, Journal};

}  // namespace game::Lessons
