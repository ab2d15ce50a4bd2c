#include "engine/scene/ComponentClass.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Quests.h"
#include "game/core/EventAggregator.h"
#include "game/settings/portraits/ProfilePortraitsManager.h"
#include "game/settings/portraits/UIProfilePortrait.h"

namespace game {

/// The player's portrait on its button, with a mark while a new one waits to be looked at.
class HudPortrait : public Component {
    void Enabled() override {
        EventAggregator& hub = *EventAggregator::instance;
        const auto updateOn = [this](auto&... news) {
            (news.Add(WhileActive(), [this] { UpdateProfilePortraitImage(); }), ...);
        };
        updateOn(hub.OnActivePortraitChanged, hub.OnActivePortraitBackgroundChanged, hub.OnNewPortraitUnlocked,
                 hub.OnAllNewPortraitsViewed);
        UpdateProfilePortraitImage();
    }

    void UpdateProfilePortraitImage() {
        ProfilePortraitsManager& portraits = *ProfilePortraitsManager::instance;
        _portrait->SetContent(DB::instance->GameData.GetPortrait(portraits.ActivePortraitId()));
        _newPortraitsSign->SetActive(portraits.HasNewPortraits());
    }

    Ref<UIProfilePortrait> _portrait;
    Ref<Node> _newPortraitsSign;

    BOOST_DESCRIBE_CLASS(HudPortrait, (Component), (), (), (_portrait, _newPortraitsSign))
};
COMPONENT(HudPortrait)

}  // namespace game
