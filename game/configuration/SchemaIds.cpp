/*
 * Gives a document type the 24-digit hexadecimal id that stands beside its name. A type listed in
 * a fixed table gets the id written there; for any other the id is computed from the schema's
 * name, so a new type has one without an entry here. Nothing is stored between calls: the same
 * type and name give the same id in each run, which is what lets an id be written down outside the
 * program.
 */
#include <algorithm>

#include <fmt/format.h>

#include "game/configuration/Schema.h"

namespace cfg {
namespace {

// Looked up by type, not by name, so a listed type keeps its id even when its schema is renamed.
// Adding or removing an entry switches that type between the written id and the computed one, and
// whatever still uses the former id no longer matches. The search runs from the top and needs no
// sorting; if a type stood here twice, the first entry would count.
constexpr std::pair<DocumentType, std::string_view> FixedIds[] = {
    {DocumentType::AliasItem, "5853b65f2607f7ed02000068"},
    {DocumentType::Aliases, "8653b65f2607f7ed06000068"},
    {DocumentType::AnimalUpgradeSequence, "d06d5b5fb4b0cec701000050"},
    {DocumentType::BankGift, "de76465fb6b0cec7020000cc"},
    {DocumentType::Billing, "1610b75d4b4f73b805000014"},
    {DocumentType::BubbleDialogSettings, "e766b85d8a4f73b807000024"},
    {DocumentType::BubbleMessageData, "a693425e57e71eb3020000cc"},
    {DocumentType::BubblePool, "5799425e57e71eb3060000cc"},
    {DocumentType::BuildFieldTutorial, "5e954e5e5b078d9b08000028"},
    {DocumentType::BuildHouseTutorial, "515e4e5e5b078d9b01000028"},
    {DocumentType::CameraSettings, "48f6b65d404f73b80200001c"},
    {DocumentType::Car, "b07ffb5dc049ebf202000080"},
    {DocumentType::CleanEventObjectType, "9d2fa95f3eb7b9ef1600005c"},
    {DocumentType::ClearTrash, "6536525f5007f7ed0400009c"},
    {DocumentType::ConversationCharacter, "e25cb85d4e4f73b8b800009c"},
    {DocumentType::ConversationName, "cf24205e54078d9b02000018"},
    {DocumentType::CustomEventCleanSettings, "e12ca95f3eb7b9ef0800005c"},
    {DocumentType::DailyTutorialSettings, "5d87585f47b7b9ef01000050"},
    {DocumentType::DayNotification, "d97eb95d714f73b8180000b8"},
    {DocumentType::DirectorEventOrder, "d0448c5e4fe71eb3200000f8"},
    {DocumentType::DirectorEventReward, "8c3d8c5e4fe71eb3150000f8"},
    {DocumentType::DirectorEventSettings, "7a358c5e4fe71eb3020000f8"},
    {DocumentType::DirectorSequence, "ae3efd5f6007f7ed020000dc"},
    {DocumentType::DisabledOffers, "d83aa15f8012b5400600000c"},
    {DocumentType::EventCleanObject, "b733a95f3eb7b9ef2300005c"},
    {DocumentType::ExpansionTutorial, "0494cf5e6d07f7ed030000ec"},
    {DocumentType::FairDaySettings, "505a6b5e3d12b54002000058"},
    {DocumentType::FairDays, "53516b5e4112b540090000bc"},
    {DocumentType::FairGames, "084b635f6212b540020000e0"},
    {DocumentType::FairRepairSequence, "ed43fd5f6007f7ed110000dc"},
    {DocumentType::FairSettings, "c85f675e5312b54002000004"},
    {DocumentType::FieldProductionTutorial, "7ac94f5e67078d9b010000e8"},
    {DocumentType::FreeBankOptions, "59ed445f8bb0cec70200002c"},
    {DocumentType::GrannyBubbleMessage, "5d67b85d8a4f73b811000024"},
    {DocumentType::HeroLevelUpSequence, "da78fd5f6007f7ed160000dc"},
    {DocumentType::HintsTutorial, "36ee335e73078d9b010000ec"},
    {DocumentType::HouseUpgradeSequence, "0840fd5f6007f7ed070000dc"},
    {DocumentType::Item, "ea7cb05d5c4f73b8030000e0"},
    {DocumentType::JournalTutorialSettings, "9378635f63b7b9ef01000078"},
    {DocumentType::LocalPurchase, "3088505f1ab7b9ef01000080"},
    {DocumentType::MiniGameSheduleSequence, "8879fd5f6007f7ed1a0000dc"},
    {DocumentType::MiniGameStartSequence, "2e7afd5f6007f7ed1e0000dc"},
    {DocumentType::MovingCarsSettings, "2381fb5dc049ebf206000080"},
    {DocumentType::Music, "dc7cd25d1e4f73b801000020"},
    {DocumentType::NarrativeSequence, "6c80755f6a07f7ed0400004c"},
    {DocumentType::NotificationLocale, "fae3ba5d4b4f73b8170000c8"},
    {DocumentType::NotificationSettings, "177eb95d714f73b8130000b8"},
    {DocumentType::NotificationType, "c28db95d8d4f73b802000040"},
    {DocumentType::OfferTriggerType, "d9c14c5f3bb7b9ef0200007c"},
    {DocumentType::PerkLevelingTutorial, "0653a05e72b0cec701000070"},
    {DocumentType::ProjectSettings, "55a4f32faca22e191098f3d9"},
    {DocumentType::QualityData, "a36b3d5e1ce71eb306000068"},
    {DocumentType::QualitySettings, "f96a3d5e1ce71eb302000068"},
    {DocumentType::QuestTutorial, "5167425e16078d9b0100008c"},
    {DocumentType::RewardPoolItem, "6591005e3a10da5a02000000"},
    {DocumentType::SalesTruckSequence, "7441fd5f6007f7ed0c0000dc"},
    {DocumentType::Sfx, "3b7dd25d1e4f73b807000020"},
    {DocumentType::ShopCatergory, "6f64b95d714f73b8040000b8"},
    {DocumentType::ShopItem, "6565b95d714f73b80a0000b8"},
    {DocumentType::SocialBuildTutorialSettings, "7dab7d5f1cb7b9ef05000008"},
    {DocumentType::SubscriptionBoughtData, "4f48df5e1e07f7ed0a000014"},
    {DocumentType::SubscriptionTooltip, "f949df5e1e07f7ed17000014"},
    {DocumentType::Subscriptions, "c644df5e1e07f7ed01000014"},
    {DocumentType::TriggerOffer, "b8c24c5f3bb7b9ef0600007c"},
    {DocumentType::TriggerOfferSettings, "6ef64d5f57b7b9ef02000040"},
    {DocumentType::TutorialBubble, "6a8bce5d49e71eb30100001c"},
    {DocumentType::TutorialBubbleCharacter, "a68cce5d49e71eb30700001c"},
    {DocumentType::TutorialHint, "1a6ab85d8a4f73b820000024"},
    {DocumentType::TutorialHintSettings, "686ab85d8a4f73b827000024"},
    {DocumentType::TutorialHouseTask, "08ca5c5e36e71eb3010000e4"},
    {DocumentType::TutorialInventoryUpgrade, "6f96255e33078d9b010000bc"},
    {DocumentType::TutorialLeaderboard, "b391895f77b0cec70100002c"},
    {DocumentType::TutorialMail, "7ae5555f51b7b9ef260000ac"},
    {DocumentType::TutorialPiggyBank, "31628d5f6fb0cec701000048"},
    {DocumentType::TutorialSell, "bb0a1f5e51078d9b0600003c"},
    {DocumentType::TutorialSettings, "3c18b75d4b4f73b828000014"},
    {DocumentType::TutorialSlotBuy, "7d19a85e80b0cec7010000b0"},
    {DocumentType::TutorialTruckAd, "da2aa85e80b0cec7070000b0"},
    {DocumentType::UiSettings, "1c0ed45d514f73b802000014"},
    {DocumentType::WorkerPerksTutorial, "8da7815e7db0cec701000030"},
};

/// FNV-1a, because `std::hash` may differ from one build to the next.
uint64_t HashOf(std::string_view name) {
    // The standard 64-bit start value, which is also the result for an empty name. Changing it or
    // the multiplier below changes every computed id.
    uint64_t hash = 0xcbf29ce484222325;
    // The letters are taken as unsigned because plain `char` is signed on some platforms: a byte
    // from 0x80 up would then be sign-extended and flip the upper bits too, giving another hash
    // there. The xor has to come before the multiplication, as the other order is a different
    // hash. The product wraps modulo 2^64, which is well defined for an unsigned type.
    for (const unsigned char letter : name)
        hash = (hash ^ letter) * 0x100000001b3;
    return hash;
}

}  // namespace

std::string SchemaIdOf(const Schema& schema) {
    // The projection compares only the type of each pair. A type without an entry yields the end
    // of the array, which must be ruled out before `fixed` is dereferenced.
    const auto fixed = std::ranges::find(FixedIds, schema.Type, [](const auto& entry) { return entry.first; });
    // A 64-bit hash fills at most 16 digits, so the padding puts at least eight zeros in front:
    // the name "a" hashes to af63dc4c8601ec8c and gives 00000000af63dc4c8601ec8c. No id in the
    // table starts with eight zeros, so a computed id cannot equal one of them. The hash depends
    // on case, so a change of case in the name also gives a new id.
    return fixed != std::end(FixedIds) ? std::string(fixed->second) : fmt::format("{:024x}", HashOf(schema.Name));
}

}  // namespace cfg
