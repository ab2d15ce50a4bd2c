#include "game/core/SoundEngine.h"

#include "engine/core/Math.h"
#include "engine/sound/Sound.h"
#include "engine/time/Clock.h"
#include "game/configuration/DB.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Sounds.h"
#include "game/configuration/documents/Values.h"

namespace game::SoundEngine {
namespace {

// In decibels
constexpr float DisabledVolumeValue = -100;
constexpr float MinVolumeValue = -30;
constexpr float MaxVolumeValue = 0;

constexpr float MusicFadeOutSeconds = 2;

const Object loopOwner;

float VolumeOf(SoundBus bus) {
    const float decibels = 20 * std::log10(Sound::Volume(bus));
    return InverseLerp(MinVolumeValue, MaxVolumeValue, decibels);
}

void SetVolume(SoundBus bus, float volume) {
    const float decibels =
        volume > 0 ? std::lerp(MinVolumeValue, MaxVolumeValue, std::min(volume, 1.0f)) : DisabledVolumeValue;
    Sound::SetVolume(bus, std::pow(10.0f, decibels / 20));
}

/// Drawn anew each time, so that an effect that is heard often doesn't wear on the ear.
SoundOptions OptionsOf(const cfg::Sfx& sfx) {
    const auto varied = [](float value, const cfg::RangeNumber* range) {
        return range ? value + GetRandomValue(*range) : value;
    };
    return {varied(sfx.Volume, sfx.RandomVolume), varied(sfx.Pan, sfx.RandomPan), varied(sfx.Pitch, sfx.RandomPitch)};
}

}  // namespace

float SfxVolume() {
    return VolumeOf(SoundBus::Effects);
}

float MusicVolume() {
    return VolumeOf(SoundBus::Music);
}

void SetSfxVolume(float volume) {
    SetVolume(SoundBus::Effects, volume);
}

void SetMusicVolume(float volume) {
    SetVolume(SoundBus::Music, volume);
}

void PlayMusic(std::string_view name, float time, float fadeIn) {
    PlayMusic(FindMusic(name), time, fadeIn);
}

void PlayMusic(const cfg::Music* music, float time, float fadeIn) {
    StopMusic();
    if (music && !music->Path.empty())
        Sound::PlayMusic(music->Path, {music->Volume, music->Pan, music->Pitch}, time, fadeIn);
}

void StopMusic() {
    Sound::StopMusic(MusicFadeOutSeconds);
}

const cfg::Music* CurrentMusic() {
    const auto pieces = DB::instance->GameData.GetMusics();
    const auto current = std::ranges::find(pieces, Sound::CurrentMusic(), &cfg::Music::Path);
    return current == pieces.end() ? nullptr : &*current;
}

void PlaySound(std::string_view name) {
    PlaySound(FindSound(name));
}

void PlaySound(const cfg::Sfx* sfx) {
    PlaySound(nullptr, sfx, nullptr);
}

void PlaySound(const Object* owner, std::string_view name, std::function<void()> onComplete) {
    PlaySound(owner, FindSound(name), std::move(onComplete));
}

void PlaySound(const Object* owner, const cfg::Sfx* sfx, std::function<void()> onComplete) {
    if (sfx && !sfx->Path.empty())
        Sound::Play(owner, sfx->Path, OptionsOf(*sfx), std::move(onComplete));
    else if (onComplete)
        NextFrameCall(owner, std::move(onComplete));
}

void PlayLoopSound(std::string_view name) {
    PlayLoopSound(FindSound(name));
}

void PlayLoopSound(const cfg::Sfx* sfx) {
    if (sfx && !sfx->Path.empty())
        Sound::PlayLoop(&loopOwner, sfx->Path, OptionsOf(*sfx));
}

void StopLoopSound() {
    Sound::StopLoop(&loopOwner);
}

const cfg::Music* FindMusic(std::string_view name) {
    return DB::instance ? DB::instance->GameData.FindMusic(name) : nullptr;
}

const cfg::Sfx* FindSound(std::string_view name) {
    return DB::instance ? DB::instance->GameData.FindSfx(name) : nullptr;
}

bool HaveSound(std::string_view name) {
    return FindSound(name) != nullptr;
}

}  // namespace game::SoundEngine
