/*
 * Draws a worker's energy as a bar of sections, a second bar for the section being regained, and a
 * face. One refresh reads it all from the worker: when he is set, when the indicator is enabled
 * and at each second tick while it is active. Face and blinking remember their state, so that a
 * refresh which changes nothing doesn't restart their tweens.
 */
#include "game/people/spare/UIWorkerEnergyIndicator.h"

#include "engine/scene/ComponentClass.h"
#include "game/core/EventAggregator.h"
#include "game/interface/controls/Sprites.h"
#include "game/people/workers/FarmWorker.h"

namespace game {

COMPONENT(UIWorkerEnergyIndicator)

void UIWorkerEnergyIndicator::SetContent(FarmWorker* worker) {
    _worker = worker;
    UpdateProgress();
}

void UIWorkerEnergyIndicator::Enabled() {
    EventAggregator::instance->OnSecondTick.Add(WhileActive(), [this] { UpdateProgress(); });
    UpdateProgress();
}

void UIWorkerEnergyIndicator::Disabled() {
    UIBase::Disabled();
    SetBlinking(false);
}

void UIWorkerEnergyIndicator::UpdateProgress() {
    if (!_worker)
        return;
    const bool isResting = _worker->Energy().IsResting();
    const float sections = _worker->Energy().EnergyRatioRounded();
    _progressBar->SetProgress(sections, !isResting);
    SetShown(_sectionProgressBar, isResting);
    // With, say, 5 sections and a ratio of 0.4, this bar reaches 0.6.
    if (isResting)
        _sectionProgressBar->SetProgress(sections + 1.0f / WorkerEnergy::SectionsCount);
    SetBlinking(isResting && IsRunning());
    SetSmile(isResting || _worker->Energy().EnergyRatio() > 0 ? SmileType::High : SmileType::Middle);
}

void UIWorkerEnergyIndicator::SetSmile(SmileType type) {
    if (std::exchange(_currentSmileType, type) == type)
        return;
    SetShown(_highSmile, type == SmileType::High);
    SetShown(_middleSmile, type == SmileType::Middle);
    Graphic* face = type == SmileType::High ? _highSmile : _middleSmile;
    Tween(face, 0.0f, 1, 1, [face](float alpha) { face->SetAlpha(alpha); });
}

void UIWorkerEnergyIndicator::SetBlinking(bool isBlinking) {
    if (isBlinking == _blinking.IsRunning())
        return;
    Graphic& section = _sectionProgressBar->FillImage();
    // A stopped blink can leave the alpha anywhere from 0.3 to 1, so it is set back to full.
    _blinking.Stop();
    section.SetAlpha(1);
    if (isBlinking)
        _blinking = Tween(&section, 1.0f, 0.3f, 0.3f, [&section](float alpha) { section.SetAlpha(alpha); }).Yoyo();
}

}  // namespace game
