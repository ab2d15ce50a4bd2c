#pragma once

#include <boost/describe/enum.hpp>

namespace game {

/// The screen from which an overlay was asked for.
BOOST_DEFINE_ENUM_CLASS(PrevWindow, MainScreen, Fair, Device, Bank, ExpansionBuy, Inventory, SocialBuild, LevelUp, Mail,
                        SlotBuy, ResourceBuy, ResourceSpend, WorkerHire, WorkerUpgrade, SalesTruck, UpgradeHero,
                        BuildingSkin, OrderBoard, PastureUpgrade, FarmPasture, FieldView, SpeedUp, BuyHero, Journal,
                        Shop, Undefined, Popup);

}  // namespace game
