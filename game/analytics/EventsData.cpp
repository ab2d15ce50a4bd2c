#include "game/analytics/EventsData.h"

#include "engine/device/Device.h"
#include "engine/draw/Screen.h"

namespace game::EventsData {

std::string_view PurchaseStart::SourceNaming(PurchaseSource source) {
    switch (source) {
        case PurchaseSource::Bank: return "Bank";
        case PurchaseSource::Offer:
        case PurchaseSource::Subscription: return "Offer";
        case PurchaseSource::TriggerOffer: return "InstantOffer";
        case PurchaseSource::Moneybox: return "Moneybox";
        case PurchaseSource::Worker: break;
    }
    return "";
}

// Graphics memory can't be asked for, and stays 0.
LoadingStage::LoadingStage(std::string stepName, int loadingTime)
    : StepName(std::move(stepName)),
      LoadingTime(loadingTime),
      RAM(engine::Device::MemoryMegabytes()),
      GraphicsAPI("OpenGL ES 3"),
      Width(static_cast<int>(engine::Screen::Size().x)),
      Height(static_cast<int>(engine::Screen::Size().y)) {}

}  // namespace game::EventsData
