#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "engine/sound/SoundOptions.h"

namespace engine {

class Mixer;

/// Plays clips by their paths, like "audio/sfx/tap". They load in the background; a missing or broken one is logged
/// once and stays silent. Without a `SoundDevice` everything but hearing works.
namespace Sound {

void Play(std::string_view path, SoundOptions options = {});
/// `done` is called exactly once unless its owner goes, and never at once: after the clip's length on the frame
/// clock, or as soon as the clip turns out to be missing. The sound itself outlasts the owner.
void Play(const Object* owner, std::string_view path, SoundOptions options, std::function<void()> done);

/// Repeats an effect until its owner stops it or goes. An owner has one loop: a second replaces the first.
void PlayLoop(const Object* owner, std::string_view path, SoundOptions options = {});
void StopLoop(const Object* owner);

/// Plays a piece from `startSeconds` on; after its end the next one that its score names, or itself again. The music
/// before ends at once, unless `StopMusic` is already fading it out.
void PlayMusic(std::string_view path, SoundOptions options = {}, float startSeconds = 0, float fadeInSeconds = 0);
void StopMusic(float fadeOutSeconds = 0);
/// The path of the piece that plays or is loading; empty for none.
std::string CurrentMusic();

/// Ends music, loops and effects, also those that are still loading. Completions come all the same.
void StopAll();

/// A factor from 0 to 1 for everything on a bus.
void SetVolume(SoundBus bus, float volume);
float Volume(SoundBus bus);

/// Silences everything while the window is hidden. Music and loops then go on where they were; effects that are asked
/// for meanwhile are never heard.
void SetPaused(bool isPaused);

/// Raised with the path of each effect that is asked for, heard or not.
Event<std::string_view>& OnPlayed();

/// Where the sound goes from now on: a device's mixer, a test's, or none.
void SetOutput(Mixer* mixer);
/// Called once a frame: ends loops whose owners are gone, and lets the next piece of music begin in time.
void Update();

}  // namespace Sound
}  // namespace engine
