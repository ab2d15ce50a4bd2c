/*
 * Keeps a slider, a mute button and the owner's callback in agreement about one volume. _volume
 * remembers the loudness even while _isOn is false; Heard() combines the two into the value that
 * is shown and reported.
 */
#include "game/settings/window/VolumeRegulationItem.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(VolumeRegulationItem)

void VolumeRegulationItem::Created() {
    _slider->OnValueChanged.Add(this, &VolumeRegulationItem::HandleSlider);
    _toggle->OnClick.Add(this, &VolumeRegulationItem::HandleMute);
    if (_soundsOnRelease)
        _slider->OnReleased.Add(this, [this] { _toggle->PlaySound(); });
}

// Shows the given state without calling onChanged, since the value comes from the owner.
void VolumeRegulationItem::Load(float defaultVolume, float volume, Callback<float> onChanged) {
    _defaultVolume = defaultVolume;
    _onChanged = std::move(onChanged);
    _volume = volume;
    _isOn = volume > 0;
    UpdateView();
}

void VolumeRegulationItem::HandleSlider(float value) {
    _volume = value;
    _isOn = value > 0;
    UpdateView();
    _onChanged(Heard());
}

void VolumeRegulationItem::HandleMute() {
    _isOn = !_isOn;
    // Muted at 0.8, it comes back at 0.8. Dragged to 0, it has no loudness to return to and takes
    // the default, or switching it on would stay silent.
    if (_isOn && _volume <= 0)
        _volume = _defaultVolume;
    UpdateView();
    _onChanged(Heard());
}

void VolumeRegulationItem::UpdateView() {
    // The remembered volume survives muting only if SetValue does not raise OnValueChanged:
    // HandleSlider would store the 0.
    _slider->SetValue(Heard());
    _toggle->SetValue(_isOn);
}

}  // namespace game
