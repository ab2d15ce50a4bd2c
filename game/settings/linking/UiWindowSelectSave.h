#pragma once

#include <memory>
#include <string>

#include "engine/ui/text/Text.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/overlays/UIWindowBase.h"
#include "game/network/ServerRecords.h"

namespace game {

struct PlayerState;

/// One farm's progress, and the button that chooses it.
class SaveProgressCard : public Component {
public:
    /// Shows the farm's figures, or without a farm says that there is none.
    void Show(const PlayerState* farm, bool isAhead, bool isPlayedElsewhere = false);

    Ref<UIButton> Choose;

private:
    Ref<Node> _figures, _none, _aheadBadge, _elsewhereBadge;
    Ref<Text> _level, _experience, _gems, _coins;

    BOOST_DESCRIBE_CLASS(SaveProgressCard, (Component), (Choose), (),
                         (_figures, _none, _aheadBadge, _elsewhereBadge, _level, _experience, _gems, _coins))
};

/// The player chooses between the farm on this device and that of their social login. It closes only when the server
/// has taken the choice.
class UiWindowSelectSave : public UIWindowBase {
public:
    /// Offers the server's farm beside the device's. An empty or unreadable save cannot be chosen. `isOthers` says that
    /// another device has played it since this one last knew it: their figures may be the same.
    void SetContent(std::string saveOwnerId, std::string_view remoteSave, bool isOthers = false);

private:
    void Initialize() override;
    void Opened() override;
    void Confirm(SocialResolveMethod choice, std::string_view warning);
    void Link(SocialResolveMethod choice);
    void ShowFarms(bool isWaiting);

    Ref<SaveProgressCard> _device, _server;
    Ref<Node> _hourglass;
    std::string _ownerId;
    std::string _remoteSave;
    bool _isOthers = false;
    std::shared_ptr<const PlayerState> _remoteState;

    BOOST_DESCRIBE_CLASS(UiWindowSelectSave, (UIWindowBase), (), (), (_device, _server, _hourglass))
};

}  // namespace game
