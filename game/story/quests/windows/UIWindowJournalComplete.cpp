#include "game/story/quests/windows/UIWindowJournalComplete.h"

#include <spdlog/spdlog.h>

#include "engine/assets/Assets.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "engine/ui/RectFrame.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/Quests.h"
#include "game/core/SoundEngine.h"
#include "game/core/time/TimeManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/interface/Fades.h"
#include "game/interface/clips/BaseSpineAnimation.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/story/quests/QuestItems.h"
#include "game/story/quests/QuestManager.h"
#include "game/story/quests/windows/UIJournalQuestViews.h"

namespace game {

COMPONENT(UIWindowJournalComplete)

void UIWindowJournalComplete::Initialize() {
    UIWindowBase::Initialize();
    _buttonClose->OnClick.Add(this, &UIWindowJournalComplete::Close);
}

void UIWindowJournalComplete::SetContent(SequenceQuestItem* quest) {
    _quest = quest;
    _card->Show(quest);
    if (quest) {
        _card->SetContent(*quest, {});
        _card->ToggleLockPaper(false, false);
    }
    UpdateCharacter(quest ? quest->Saved().BigIcon : "");
}

/// People are drawn in several sizes; here each is as high as their place.
void UIWindowJournalComplete::UpdateCharacter(const std::string& name) {
    if (std::exchange(_lastCharacterName, name) == name)
        return;
    _sequenceQuestCharParent->DestroyChildren();
    if (name.empty())
        return;
    const std::string path = "prefabs/Characters/" + name;
    if (!Exists<Template>(path))
        return spdlog::error("Can't find character {}", name);
    const RectFrame* figure = RectFrame::Find(Instantiate(path, _sequenceQuestCharParent));
    if (figure && figure->Height() > 0) {
        const float room = RectFrame::Of(_sequenceQuestCharParent->Parent()).Height();
        _sequenceQuestCharParent->SetLocalScale(Vec3(room / figure->Height()));
    }
}

void UIWindowJournalComplete::Opened() {
    constexpr float FallSeconds = 0.45f;
    SoundEngine::PlaySound("reward");
    const cfg::Quest* quest = _quest ? DB::instance->GameData.FindQuest(_quest->Saved().Id) : nullptr;
    const std::string mood = quest && !quest->BigIconAnim.empty() ? quest->BigIconAnim : "happy";
    for (const Node* figure : _sequenceQuestCharParent->Children()) {
        if (auto* moods = figure->Get<BaseSpineAnimation>())
            moods->PlayAnimation(mood, true);
    }
    Node* card = _card->GetNode();
    card->SetLocalScale(Vec3(1));
    SetOpacity(_stamp, 0);
    _stamp->SetLocalScale(Vec3(10));
    _stamp->SetLocalPosition(_stampStartTarget->LocalPosition());
    _sequence = TweenSequence(this)
                    .Append(TweenScale(this, _stamp, 1.0f, FallSeconds))
                    .Join(Fade(this, _stamp, 1, FallSeconds))
                    .Join(TweenLocalPosition(this, _stamp, Vec3(0), FallSeconds))
                    .InsertCall(0.35f, [] { SoundEngine::PlaySound("building_drop"); })
                    .Insert(0.35f, TweenScale(this, card, 0.9f, 0.2f).With(Ease::OutBack))
                    .Insert(0.55f, TweenScale(this, card, 1.0f, 0.3f).With(Ease::OutBack));
}

void UIWindowJournalComplete::HandleDeactivationStarted() {
    _sequence.Stop();
    GiveReward();
    UIWindowBase::HandleDeactivationStarted();
}

void UIWindowJournalComplete::GiveReward() {
    if (!_quest || !QuestManager::GiveQuestReward(*_quest))
        return;
    TimeManager::instance->DelayedCall(this, DB::UiSettings().WindowCloseAnimationTime,
                                       [reward = RewardObject(_quest->Saved().reward)] {
                                           RewardManager::ShowAnimatedResources(reward, {.PerItemDelay = 0.45f});
                                       });
}

}  // namespace game
