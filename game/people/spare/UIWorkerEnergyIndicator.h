#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Graphic.h"
#include "game/core/EventPayloads.h"
#include "game/interface/UIBase.h"
#include "game/interface/controls/bars/ProgressBar.h"

// Spare: only the cards of `UIDialogWorkerItem` have one.

namespace game {

/// A worker's energy in whole sections, with a face; the section that is being regained blinks.
///
///     <Use template="UI/People/EnergyIndicator"/>
class UIWorkerEnergyIndicator : public UIBase {
public:
    enum class SmileType { None, High, Middle };

    void SetContent(FarmWorker* worker);

private:
    void Enabled() override;
    void Disabled() override;
    void UpdateProgress();
    void SetSmile(SmileType type);
    void SetBlinking(bool isBlinking);

    Ref<ProgressBar> _progressBar, _sectionProgressBar;
    Ref<Graphic> _highSmile, _middleSmile;

    Ref<FarmWorker> _worker;
    SmileType _currentSmileType = SmileType::None;
    RunningTween _blinking;

    BOOST_DESCRIBE_CLASS(UIWorkerEnergyIndicator, (UIBase), (), (),
                         (_progressBar, _sectionProgressBar, _highSmile, _middleSmile))
};

}  // namespace game
