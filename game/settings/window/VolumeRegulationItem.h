#pragma once

#include "engine/core/Callback.h"
#include "game/interface/controls/bars/UISlider.h"
#include "game/interface/controls/buttons/ToggleButton.h"

namespace game {

/// A slider and a mute button for one volume. Switched on again, it is as loud as it was.
class VolumeRegulationItem : public Component {
public:
    /// `defaultVolume` is for switching it on after the slider was dragged to silence.
    void Load(float defaultVolume, float volume, Callback<float> onChanged);

private:
    void Created() override;
    void HandleSlider(float value);
    void HandleMute();
    void UpdateView();
    float Heard() const { return _isOn ? _volume : 0; }

    Ref<UISlider> _slider;
    Ref<ToggleButton> _toggle;
    /// Music is heard while the slider moves; effects are not, unless one is played.
    bool _soundsOnRelease = false;

    float _defaultVolume = 0;
    float _volume = 0;
    bool _isOn = false;
    Callback<float> _onChanged;

    BOOST_DESCRIBE_CLASS(VolumeRegulationItem, (Component), (), (), (_slider, _toggle, _soundsOnRelease))
};

}  // namespace game
