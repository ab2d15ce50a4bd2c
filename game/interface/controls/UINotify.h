#pragma once

#include "engine/ui/text/Text.h"
#include "game/Game.h"

namespace game {

enum class NotifyType {
    ShopQuest,
    HUDRequests,
    HUDSaleRequests,
    HUDMap,
    HUDWorkers,
    ShopNew,
    QuestIcon,
    JournalNew,
    JournalAvailable,
    FairTickets,
    Red,
    RedSmall,
    RedExclamation,
};

/// The badge on a button: `<Use template="UI/Hud/Notify" name="_mailNotify"/>`.
class UINotify : public Component {
public:
    static constexpr int MaxShowAmount = 9;
    static constexpr int NoAmount = -1;

    void Show(NotifyType type, int amount = NoAmount);
    void Hide() { GetNode()->SetActive(false); }
    bool IsShowing() const { return GetNode()->IsActive(); }

private:
    void Created() override;

    /// The badges behind the number. Red ones ask for attention; the white-rimmed one says that something can be done.
    Ref<Node> RedNotify, RedSmallNotify, WhiteNotify;
    /// Lies over the background of the white badge, and says that trucks have come back with rewards.
    Ref<Node> BlueNotify;
    Ref<Text> RedNotifyText, WhiteNotifyText;
    /// Signs that stand in place of a number.
    Ref<Node> CheckIcon, ExclamationIconWhite, ExclamationIconRed;

    BOOST_DESCRIBE_CLASS(UINotify, (Component), (), (),
                         (RedNotify, RedSmallNotify, WhiteNotify, BlueNotify, RedNotifyText, WhiteNotifyText, CheckIcon,
                          ExclamationIconWhite, ExclamationIconRed))
};

}  // namespace game
