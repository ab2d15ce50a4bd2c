#pragma once

#include <list>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/motion/clips/ClipChannel.h"
#include "engine/motion/clips/Playhead.h"
#include "engine/scene/Component.h"

namespace engine {

/// What all components that play clips share. A clip's name is that of one of the component's own elements,
///
///     <Clip name="nod"> … </Clip>                     see Clip.h
///     <Clip name="idle" file="animals/cow_idle"/>     clips/animals/cow_idle.xml under another name
///
/// or else a path below clips/. `speed` may be negative. With `random-start`, what plays by itself begins anywhere,
/// so that a herd doesn't move in step.
///
/// A clip that plays once leaves things as they are when it ends or is left. A looping one puts back what it changed.
class Animated : public Component {
public:
    /// Raised with the name of each of a clip's events that has one.
    Event<const std::string&> OnEvent;

    float Speed() const { return _speed; }
    void SetSpeed(float speed) { _speed = speed; }
    /// Holds the component still, so that it costs nothing. Let go, it makes up for that time in one step.
    void SetHeld(bool isHeld) { _isHeld = isHeld; }

    /// Whether there is a clip of this name. Nothing is logged.
    bool HasClip(std::string_view name) const;
    /// The clip of this name; empty, with a line in the log, if it is missing.
    Asset<Clip> FindClip(std::string_view name) const;
    /// How many seconds a clip lasts at speed 1; 0 if it is missing.
    float ClipLength(std::string_view name) const;
    /// The names of the clips that are the component's own elements, in their order.
    std::vector<std::string> ClipNames() const;

    /// Adds a line for all that would go wrong if the component played the clips that it names. No hook needs to have
    /// run.
    virtual void Check(std::vector<std::string>& problems) const;

    /// Called once a frame: moves all that are running.
    static void AdvanceAll(float deltaTime);

protected:
    void Enabled() override;
    void Disabled() override;
    bool IsOwnElement(std::string_view tag) const override { return tag == "Clip"; }
    void ReadOwnElements(const Element& element) override;

    virtual void Advance(float deltaTime) = 0;

    /// Adds a clip of the component's own. Throws a ContentError for a name that is missing or taken.
    void AddClip(const Element& source, Asset<Clip> clip);
    bool HasOwnClip(std::string_view name) const;
    /// Like `Check`, for a clip that a field of `source` names.
    void CheckNamed(std::string_view name, const Element& source, std::string_view field,
                    std::vector<std::string>& problems) const;

    /// Puts a new playhead in the place of one that is done with.
    void Replace(Playhead& playhead, Playhead next);
    void ScatterStart(Playhead& playhead) const;
    void Show(const Playhead& playhead);
    /// Advances a playhead, shows what is there, and makes the calls of all events passed. Returns whether an end was
    /// reached.
    bool Move(Playhead& playhead, float seconds);

private:
    struct NamedClip {
        std::string Name;
        Asset<Clip> Content;
    };

    /// The channels that a clip changes, one for each of its tracks; null where a track finds nothing.
    const std::vector<ClipChannel*>& ChannelsOf(const Asset<Clip>& clip);
    void CheckClip(const Clip& clip, std::vector<std::string>& problems) const;
    void Send(const Clip::Event& event);

    float _speed = 1;
    bool _randomStart = false;
    bool _isHeld = false;
    float _owedSeconds = 0;
    std::vector<NamedClip> _clips;
    std::list<ClipChannel> _channels;
    std::map<Asset<Clip>, std::vector<ClipChannel*>> _channelsOfClips;

    BOOST_DESCRIBE_CLASS(Animated, (Component), (), (), (_speed, _randomStart))
};

}  // namespace engine
