#pragma once

#include "game/interface/overlays/UIPopupBase.h"
#include "game/people/cards/UIWorkerHireInfo.h"
#include "game/people/cards/WorkerDetails.h"

namespace game {

/// Presents a worker who has just been hired.
class UIPopupHireAccept : public UIPopupBase {
public:
    void SetContent(const WorkerState& worker);
    UIButton* WelcomeButton() const { return _welcomeButton; }

private:
    void Initialize() override;

    std::vector<Ref<UIWorkerSkillDetail>> _skillDetails;
    Ref<UIWorkerRecipeDetail> _recipeDetail;
    Ref<UIWorkerPerkDetail> _perkDetail;
    Ref<Image> _workerImage;
    Ref<Text> _workerName, _workerLevel;
    std::vector<Ref<Graphic>> _portraitBack;
    Ref<UIButton> _welcomeButton;

    BOOST_DESCRIBE_CLASS(UIPopupHireAccept, (UIPopupBase), (), (),
                         (_skillDetails, _recipeDetail, _perkDetail, _workerImage, _workerName, _workerLevel,
                          _portraitBack, _welcomeButton))
};

/// Shows somebody once more, and asks whether they are really to go. Its template is "UI/People/Parting".
class PartingQuestion : public UIPopupBase {
public:
    /// Takes a candidate or a worker.
    void SetContent(const auto& worker, Callback<> onConfirm) {
        _workerInfo->SetContent(worker, WorkerIconClicks::ExplainedIn(*_popup));
        _onConfirm = std::move(onConfirm);
    }

private:
    void Initialize() override;
    void Opened() override;
    void HandleOkClick();

    Ref<UIWorkerHireInfo> _workerInfo;
    Ref<UIButton> _cancelButton, _yesButton;
    Ref<UITextPopup> _popup;
    Callback<> _onConfirm;

    BOOST_DESCRIBE_CLASS(PartingQuestion, (UIPopupBase), (), (), (_workerInfo, _cancelButton, _yesButton, _popup))
};

/// Asks before a candidate is sent away.
class UIWindowWorkerSkip : public PartingQuestion {
    BOOST_DESCRIBE_CLASS(UIWindowWorkerSkip, (PartingQuestion), (), (), ())
};

/// Asks before a worker is dismissed.
class UIPopupConfirmRemove : public PartingQuestion {
    BOOST_DESCRIBE_CLASS(UIPopupConfirmRemove, (PartingQuestion), (), (), ())
};

}  // namespace game
