#pragma once

#include <string>

#include "game/configuration/Catalogue.h"

/// Where the pictures and templates of documents lie in the content. An empty path means that there is none.
namespace game {

std::string GetIconPath(const cfg::AnimalSkinChange& change);
std::string GetIconPath(const cfg::Billing& product);
std::string GetIconPath(const cfg::BuildingSkin& skin);
std::string GetIconPath(const cfg::FreeBankOptions& option);
std::string GetIconPath(const cfg::Hero& hero);
std::string GetIconPath(const cfg::HeroSpecialization& specialization);
std::string GetIconPath(const cfg::Item& item);
std::string GetIconPath(const cfg::Recipe& recipe);
std::string GetIconPath(const cfg::SceneObject& object);
std::string GetIconPath(const cfg::Subscriptions& subscription);
std::string GetIconPath(const cfg::TutorialHint& hint);
std::string GetIconPath(const cfg::WorkerPerk& perk);
std::string GetIconPath(const cfg::WorkerSkill& skill);

/// The picture of a cell that can be added to a field.
std::string GetBuyIconPath();

// The picture of an object as a place to which a worker can be sent, and its background.
std::string GetAssignIconPath(const cfg::SceneObject& object);
std::string GetAssignBgPath(const cfg::SceneObject& object);

/// The shop entry's own picture, else that of the object that it sells.
std::string GetShopIconPath(const cfg::ShopItem& item);

std::string GetLockedBack(const cfg::Expansion& plot);
std::string GetUnlockedBack(const cfg::Expansion& plot);

/// Each portrait of a worker is there in each mood.
BOOST_DEFINE_ENUM_CLASS(WorkerMood, Idle, Happy, Asleep)
std::string GetPortraitPath(const cfg::Worker& worker, WorkerMood mood = WorkerMood::Idle);
std::string GetPortraitIconPath(const cfg::Worker& worker, WorkerMood mood = WorkerMood::Idle);
std::string GetListIconPath(const cfg::Worker& worker);
std::string GetPremiumWorkerPortraitPath(const cfg::PremiumWorker& worker);
std::string GetHeroCardPortraitPath(const cfg::Hero& hero, bool locked);
std::string GetHeroListIconPath(const cfg::Hero& hero);

/// The template of the crop as it grows on a field.
std::string PrefabPath(const cfg::Recipe& recipe);
std::string PrefabPath(const cfg::TriggerOffer& offer);
std::string PrefabPath(const cfg::BuildingSkin& skin);
std::string GetPrefabPath(const cfg::Worker& worker);
std::string GetInappAnimatedObjectPath(const cfg::Billing& product);

}  // namespace game
