#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/assets/Element.h"
#include "engine/motion/clips/ClipTrack.h"

namespace engine {

/// A piece of motion from content: a file under clips/, or an element inside a `ClipPlayer` or an `Animator`.
///
///     <Clip seconds="2" loop="true">                  without `seconds` it ends with its last key or event
///       <Track node="Body/Head" property="rotation.x" keys="0: 0, 0.4: 35 out-back, 2: 0"/>        see ClipTrack.h
///       <Event time="0.4" call="Munch"/>              calls a described method without arguments
///       <Event time="1" name="fx"/>                   raises the player's `OnEvent`
///     </Clip>
///
/// A call goes to the nearest component that has the method: on the player's node (or the event's `node`), or above.
struct Clip {
    struct Event {
        float Time = 0;
        std::string Call, Name, Node;
        std::shared_ptr<const Element> Source;
    };

    static constexpr std::string_view Folder = "clips/";
    static constexpr std::string_view Extensions[] = {".xml"};
    static Asset<Clip> Decode(const ContentFile& file);
    /// Reads an element. Throws a ContentError with file, line, element and field.
    static Asset<Clip> Read(const Element& element);

    float Seconds = 0;
    bool Loops = false;
    std::vector<ClipTrack> Tracks;
    std::vector<Event> Events;  ///< sorted by time
};

}  // namespace engine
