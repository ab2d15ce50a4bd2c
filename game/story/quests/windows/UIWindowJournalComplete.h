#pragma once

#include <string>

#include "game/interface/overlays/UIWindowBase.h"

namespace game {

class SequenceQuestItem;
class UIButton;
class UIJournalSequenceQuestView;

/// The window that tells of a completed quest of the story: its card gets a stamp, and whoever has asked for it stands
/// beside. The quest pays as the window closes.
class UIWindowJournalComplete : public UIWindowBase {
public:
    /// Without a quest, the window shows no card.
    void SetContent(SequenceQuestItem* quest);
    UIButton* ButtonClose() const { return _buttonClose; }

    int Priority() const override { return PriorityHigh; }

private:
    void Initialize() override;
    void Opened() override;
    void HandleDeactivationStarted() override;
    void UpdateCharacter(const std::string& name);
    void GiveReward();

    Ref<UIButton> _buttonClose;
    Ref<UIJournalSequenceQuestView> _card;
    Ref<Node> _stamp, _stampStartTarget, _sequenceQuestCharParent;

    Ref<SequenceQuestItem> _quest;
    std::string _lastCharacterName;
    RunningTween _sequence;

    BOOST_DESCRIBE_CLASS(UIWindowJournalComplete, (UIWindowBase), (), (),
                         (_buttonClose, _card, _stamp, _stampStartTarget, _sequenceQuestCharParent))
};

}  // namespace game
