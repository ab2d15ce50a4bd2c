#include "game/store/bank/BoostCountPanel.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/core/time/TimeUtils.h"
#include "game/interface/display/UIHelper.h"
#include "game/store/SubscriptionManager.h"

namespace game {

COMPONENT(BoostCountPanel)

void BoostCountPanel::Initialize() {
    CurrencyCountPanel::Initialize();
    if (UseReminder)
        ReminderManager::instance->AddReminderTarget(this);
}

std::string_view BoostCountPanel::ItemName() const {
    return DB::CurrencySettings().HardCurrencyItem->Id;
}

void BoostCountPanel::ShowBank() {
    if (UseReminder) {
        HandleShown();
        ReminderManager::instance->CancelPointer(this);
    }
    UIHelper::ShowBank(false, true, true, true, {}, PrevWindow::MainScreen);
}

bool BoostCountPanel::NeedShowArrow() const {
    return SubscriptionManager::instance->HasRewardToCollect() && TimeUtils::CurrentUnixTimeSeconds() > _quietUntil;
}

void BoostCountPanel::HandleShown() {
    _quietUntil = TimeUtils::CurrentUnixTimeSeconds() + 60;
}

}  // namespace game
