#pragma once

#include <functional>
#include <string_view>

#include "engine/core/Object.h"
#include "game/Game.h"

namespace cfg {
struct Music;
struct Sfx;
}  // namespace cfg

/// Music and effects by the names of their documents. A name that no document has is silence, and no error.
namespace game::SoundEngine {

// Volumes are as the player's sliders show them: 0 is off, and from there to 1 the sound rises evenly to the ear.
float SfxVolume();
float MusicVolume();
void SetSfxVolume(float volume);
void SetMusicVolume(float volume);

// These two play a piece from `time` seconds on, while the one before fades out. A piece of the farm is followed by the
// next one.
void PlayMusic(std::string_view name, float time = 0, float fadeIn = 0);
void PlayMusic(const cfg::Music* music, float time = 0, float fadeIn = 0);
void StopMusic();
/// The piece that plays now, so that whoever interrupts it can go back to it. Null where nothing plays.
const cfg::Music* CurrentMusic();

void PlaySound(std::string_view name);
void PlaySound(const cfg::Sfx* sfx);
// These two call `onComplete` once the effect is over; in the next frame if there is no such effect.
void PlaySound(const Object* owner, std::string_view name, std::function<void()> onComplete);
void PlaySound(const Object* owner, const cfg::Sfx* sfx, std::function<void()> onComplete);

// These two repeat an effect until it is stopped or another one takes its place.
void PlayLoopSound(std::string_view name);
void PlayLoopSound(const cfg::Sfx* sfx);
void StopLoopSound();

// These two give the document of a name. Null for an unknown name, and before the configuration is loaded.
const cfg::Music* FindMusic(std::string_view name);
const cfg::Sfx* FindSound(std::string_view name);

// Nothing calls this at present.

bool HaveSound(std::string_view name);

}  // namespace game::SoundEngine
