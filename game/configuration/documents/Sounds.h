#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Values.h"

namespace cfg {

struct Sfx : Data {
    std::string Id;                      ///< sound name used by code and scripts
    std::string Path;                    ///< audio clip path under the asset root
    float Volume = 0;                    ///< base volume, 0 to 1
    Embedded<RangeNumber> RandomVolume;  ///< random offset added to Volume
    float Pan = 0;                       ///< stereo position, -1 left to 1 right
    Embedded<RangeNumber> RandomPan;     ///< random offset added to Pan
    float Pitch = 0;                     ///< playback rate, 1 is unchanged
    Embedded<RangeNumber> RandomPitch;   ///< random offset added to Pitch
};
BOOST_DESCRIBE_STRUCT(Sfx, (), (Id, Path, Volume, RandomVolume, Pan, RandomPan, Pitch, RandomPitch))
REQUIRED(Sfx, Id, Volume, RandomVolume, Pan, RandomPan, Pitch, RandomPitch)

struct Music : Data {
    std::string Id;    ///< track name used by code and scripts
    std::string Path;  ///< audio clip path under the asset root
    float Volume = 0;  ///< volume after the fade-in, 0 to 1
    float Pan = 0;     ///< stereo position, -1 left to 1 right
    float Pitch = 0;   ///< playback rate, 1 is unchanged
};
BOOST_DESCRIBE_STRUCT(Music, (), (Id, Path, Volume, Pan, Pitch))
REQUIRED(Music, Id, Volume, Pan, Pitch)

}  // namespace cfg
