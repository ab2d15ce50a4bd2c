/*
 * Ties a switch and a slider to one of the sound engine's two volumes, chosen by `_isMusic`. Both
 * controls end in SetVolume, which sets the engine and then has Show bring the two in line, with
 * the switch on for a volume above zero. Enabled reads the volume back from the engine.
 */
#include "engine/scene/ComponentClass.h"
#include "game/core/SoundEngine.h"
#include "game/interface/controls/bars/UISlider.h"
#include "game/interface/controls/buttons/UIButtonToggle.h"

namespace game {
namespace {

/// A switch and a slider for the music or for the effects. Switched on again, it is as loud as it was.
class GalleryVolume : public Component {
    static constexpr float DefaultVolume = 0.5f;

    void Created() override {
        _switch->OnStateChanged.Add(this, &GalleryVolume::Switch);
        _slider->OnValueChanged.Add(this, &GalleryVolume::SetVolume);
        if (!_isMusic)
            _slider->OnReleased.Add(this, [this] { _switch->PlaySound(); });
    }

    void Enabled() override { Show(_isMusic ? SoundEngine::MusicVolume() : SoundEngine::SfxVolume()); }

    void Switch(bool isOn) {
        // The slider must be read first, since SetVolume(0) below moves it to zero.
        if (!isOn)
            _volumeWhenOn = _slider->Value();
        // Off at 0.8 and on again gives 0.8, and the memory returns to 0.5. SetVolume remembers
        // nothing, so after the slider was dragged to zero the switch brings back 0.5.
        SetVolume(isOn ? std::exchange(_volumeWhenOn, DefaultVolume) : 0);
    }

    void SetVolume(float volume) {
        (_isMusic ? SoundEngine::SetMusicVolume : SoundEngine::SetSfxVolume)(volume);
        Show(volume);
    }

    void Show(float volume) {
        _slider->SetValue(volume);
        _switch->GraphicalSelect(volume > 0);
    }

    bool _isMusic = false;
    Ref<UIButtonToggle> _switch;
    Ref<UISlider> _slider;
    float _volumeWhenOn = DefaultVolume;

    BOOST_DESCRIBE_CLASS(GalleryVolume, (Component), (), (), (_isMusic, _switch, _slider))
};
COMPONENT(GalleryVolume)

}  // namespace
}  // namespace game
