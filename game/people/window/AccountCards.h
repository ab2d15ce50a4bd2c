#pragma once

#include "engine/ui/paint/Panel.h"
#include "game/core/EventPayloads.h"
#include "game/people/cards/UIWorkerHireInfo.h"

namespace game {

/// A worker in the list of all: where they work, and whether they can be trained. Its template is
/// "UI/People/AccountCard".
class UIWorkerAccountItem : public UIButton {
public:
    void SetContent(FarmWorker& worker, const WorkerIconClicks& clicks);

    /// The worker whom the card shows. Null once he has gone.
    FarmWorker* Worker() const { return _worker; }
    /// False while the workplace keeps the worker.
    bool CanBeRemoved() const;
    /// Whether the worker's first skill is of no use at the workplace.
    bool ShowSkillWarnings() const;

private:
    void UpdateWorkerPlace(std::string_view color);

    Ref<UIWorkerHireInfo> _workerInfo;
    Ref<Panel> _cardBg;
    Ref<Node> _canLevel, _maxLevel, _workerSleep, _invalidSkillWarning;
    Ref<Image> _workPlaceIcon;
    Ref<Text> _workPlaceCaption;
    Ref<FarmWorker> _worker;

    BOOST_DESCRIBE_CLASS(UIWorkerAccountItem, (UIButton), (), (),
                         (_workerInfo, _cardBg, _canLevel, _maxLevel, _workerSleep, _invalidSkillWarning,
                          _workPlaceIcon, _workPlaceCaption))
};

/// The tooltip with what can be done with a card's worker: find, train, dismiss.
class UIWorkerAccountPopup : public UITooltipBase {
public:
    /// Raised by the three buttons, also by one that is grey.
    Event<> OnFindClick, OnRemoveClick, OnLevelUpClick;

    /// Shows the tooltip over a card, or below it with `fromBottom`.
    void Show(UIWorkerAccountItem& item, bool fromBottom);
    UIButton* LevelButton() const { return _lvlUp; }

private:
    void Initialize() override;

    Ref<UIButton> _find, _remove, _lvlUp;
    Ref<Node> _wrongSkillCaption;

    BOOST_DESCRIBE_CLASS(UIWorkerAccountPopup, (UITooltipBase), (), (), (_find, _remove, _lvlUp, _wrongSkillCaption))
};

}  // namespace game
