#include "game/economy/rewards/UIRewardResourceItem.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/rewards/RewardObject.h"
#include "game/interface/controls/Sprites.h"

namespace game {

COMPONENT(UIRewardResourceItem)

void UIRewardResourceItem::ShowGain(const GameDataItemWrapper& entry) {
    SetContent(entry);
    SetText("+" + GroupDigits(entry.Count));
    SetShown(_countCaption, true);
    SetShown(_nameCaption, false);
    _newSign->SetActive(false);
}

void UIRewardResourceItem::ShowUnlock(const GameDataItemWrapper& entry, bool isNew) {
    SetContent(entry);
    _nameCaption->SetTerm(entry.NameLocale);
    SetShown(_countCaption, false);
    SetShown(_nameCaption, true);
    _newSign->SetActive(isNew);
}

void UIRewardResourceItem::PopIn(float delay, float seconds) {
    _popIn.Stop();
    GetNode()->SetLocalScale(Vec3(0));
    _popIn = TweenScale(this, GetNode(), 1, seconds).With(Ease::OutBack).Delay(delay);
}

std::vector<GameDataItemWrapper> ShownEntriesOf(const RewardObject& reward) {
    using enum cfg::SceneObjectType;
    std::vector<GameDataItemWrapper> entries = reward.CombinedRewards;
    std::erase_if(entries, [](const GameDataItemWrapper& entry) {
        const cfg::SceneObject* object = DB::instance->GameData.FindSceneObject(entry.Id);
        return object && (object->Type == SocialConstruction || object->Type == ConstructionSpot);
    });
    return entries;
}

}  // namespace game
