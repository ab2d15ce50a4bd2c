/*
 * Finds clips by name, checks them, and plays them on a node tree. Each frame AdvanceAll steps the
 * components in the roster; a derived class then calls Move, which advances a playhead, shows the
 * tracks through their channels and sends the events passed. Channels are built when a clip is
 * first shown and then kept, so that Replace can put back what a looping clip changed. Calls may
 * switch nodes, start clips or destroy the component in the middle of this.
 */
#include "engine/motion/clips/Animated.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Roster.h"

namespace engine {
namespace {

struct ClipLink {
    std::string Name, File;
};
BOOST_DESCRIBE_STRUCT(ClipLink, (), (Name, File))

std::string PathOf(std::string_view name) {
    return fmt::format("{}{}", Clip::Folder, name);
}

Asset<Clip> LoadNamed(std::string_view name, const Element& source, std::string_view field) {
    // Asked first, as an empty result from Load would not tell a missing clip from a broken one.
    if (!Exists<Clip>(PathOf(name)))
        throw source.Error(field, fmt::format("there is no clip '{}'", name));
    Asset<Clip> clip = Load<Clip>(PathOf(name));
    if (!clip)
        throw source.Error(field, fmt::format("the clip '{}' is broken", name));
    return clip;
}

/// The call that a clip's event makes. Throws a ContentError if no component has the method.
std::function<void()> FindCall(Node& player, const Clip::Event& event) {
    // The search starts at the event's node and climbs through the parents, even past the player;
    // the first component with the method wins. The result holds a bare pointer to it, so it has
    // to be called at once and not kept.
    Node& first = FindAnimatedNode(player, event.Node, *event.Source);
    for (const Node* node = &first; node; node = node->Parent()) {
        for (Component* component : node->Components()) {
            if (const auto* method = component->Class() ? component->Class()->FindMethod(event.Call) : nullptr)
                return [method, component] { method->Call(*component); };
        }
    }
    throw event.Source->Error("call",
                              fmt::format("nothing at or above '{}' has a method '{}'", first.Name(), event.Call));
}

// Only a ContentError becomes a line in the list. Each step is caught by itself, so one check can
// collect several problems.
template <class Step>
void Attempt(std::vector<std::string>& problems, Step step) {
    try {
        step();
    } catch (const ContentError& error) {
        problems.emplace_back(error.what());
    }
}

}  // namespace

bool Animated::HasClip(std::string_view name) const {
    return HasOwnClip(name) || Exists<Clip>(PathOf(name));
}

Asset<Clip> Animated::FindClip(std::string_view name) const {
    const auto own = std::ranges::find(_clips, name, &NamedClip::Name);
    return own != _clips.end() ? own->Content : Load<Clip>(PathOf(name));
}

float Animated::ClipLength(std::string_view name) const {
    const Asset<Clip> clip = FindClip(name);
    return clip ? clip->Seconds : 0;
}

std::vector<std::string> Animated::ClipNames() const {
    std::vector<std::string> names;
    std::ranges::transform(_clips, std::back_inserter(names), &NamedClip::Name);
    return names;
}

void Animated::Check(std::vector<std::string>& problems) const {
    for (const NamedClip& clip : _clips)
        CheckClip(*clip.Content, problems);
}

void Animated::AdvanceAll(float deltaTime) {
    // The loop takes a copy, as clips switch nodes on and off. What they destroy stays in memory until the end of the
    // frame.
    for (Animated* animated : std::vector(Roster<Animated>::All())) {
        // Time adds up while the component is held too: after 30 held frames of 0.02 seconds, the
        // next step is 0.62. The exchange clears the sum before Advance runs, so a step that
        // throws is not made again with the same time.
        animated->_owedSeconds += deltaTime;
        if (animated->IsRunning() && !animated->_isHeld)
            Guarded("Playing a clip", [&] { animated->Advance(std::exchange(animated->_owedSeconds, 0)); });
    }
}

void Animated::Enabled() {
    Roster<Animated>::Join(this);
}

void Animated::Disabled() {
    Roster<Animated>::Leave(this);
}

void Animated::ReadOwnElements(const Element& element) {
    for (const auto& child : element.Children) {
        if (child->Tag != "Clip")
            continue;
        if (child->Find("file") && !child->Children.empty())
            throw child->Error("file", "a clip from a file holds nothing else");
        AddClip(*child,
                child->Find("file") ? LoadNamed(child->As<ClipLink>().File, *child, "file") : Clip::Read(*child));
    }
}

void Animated::AddClip(const Element& source, Asset<Clip> clip) {
    const std::string* name = source.Find("name");
    if (!name || HasOwnClip(*name))
        throw source.Error("name", name ? "is taken" : "is required");
    _clips.push_back({*name, std::move(clip)});
}

bool Animated::HasOwnClip(std::string_view name) const {
    return std::ranges::count(_clips, name, &NamedClip::Name) > 0;
}

void Animated::CheckNamed(std::string_view name, const Element& source, std::string_view field,
                          std::vector<std::string>& problems) const {
    if (!name.empty() && !HasOwnClip(name))
        Attempt(problems, [&] { CheckClip(*LoadNamed(name, source, field), problems); });
}

void Animated::Replace(Playhead& playhead, Playhead next) {
    // The new playhead is in place before anything is restored, as restoring can switch nodes and
    // run other code. A clip that was never shown has no channels, so there is nothing to put
    // back.
    const Playhead left = std::exchange(playhead, std::move(next));
    if (!_channelsOfClips.contains(left.Played()))
        return;
    const std::vector<ClipChannel*>& channels = ChannelsOf(left.Played());
    for (size_t index = 0; index < channels.size(); ++index) {
        if (!channels[index])
            continue;
        channels[index]->ForgetText();
        if (left.Loops)
            channels[index]->Restore(left.Played()->Tracks[index]);
    }
}

void Animated::ScatterStart(Playhead& playhead) const {
    if (_randomStart)
        playhead.Seek(Random::Shared().Range(0.0f, playhead.Seconds()));
}

void Animated::Show(const Playhead& playhead) {
    const Asset<Clip> clip = playhead.Played();
    if (!clip)
        return;
    const std::vector<ClipChannel*>& channels = ChannelsOf(clip);
    // A node that a track switches on may start another clip.
    for (size_t index = 0; index < channels.size() && playhead.Played() == clip; ++index) {
        if (channels[index])
            channels[index]->Show(clip->Tracks[index], playhead.Time());
    }
}

bool Animated::Move(Playhead& playhead, float seconds) {
    // The events are pointers into the clip, and a call may replace the playhead. Without this
    // copy the clip could be freed while the loop still reads it.
    const Asset<Clip> holdsTheEvents = playhead.Played();
    const Playhead::Passage passage = playhead.Advance(seconds * _speed);
    // Shown before the calls, so that they find the nodes as they are at the new time.
    Show(playhead);
    for (const Clip::Event* event : passage.Events) {
        if (IsAlive())
            Send(*event);
    }
    return passage.ReachedEnd;
}

const std::vector<ClipChannel*>& Animated::ChannelsOf(const Asset<Clip>& clip) {
    const auto [entry, isNew] = _channelsOfClips.try_emplace(clip);
    std::vector<ClipChannel*>& channels = entry->second;
    if (!isNew)
        return channels;
    for (const ClipTrack& track : clip->Tracks) {
        // The null goes in first, so that a track that throws still fills its place and channels
        // and tracks keep the same indexes.
        channels.push_back(nullptr);
        Guarded("A clip's track", [&] {
            // A new channel takes the present value as its rest. If the property has a channel
            // already, that one is used with its older rest, so a second clip does not mistake the
            // first one's pose for the rest. The pointers hold because a std::list does not move
            // its elements.
            const ClipChannel wanted(*GetNode(), track);
            const auto known = std::ranges::find_if(_channels, std::bind_front(&ClipChannel::IsSameProperty, &wanted));
            channels.back() = known != _channels.end() ? &*known : &_channels.emplace_back(wanted);
        });
    }
    return channels;
}

void Animated::CheckClip(const Clip& clip, std::vector<std::string>& problems) const {
    // Building a channel finds the node and field and reads the value but writes nothing, so it
    // can serve as the check. FindCall below likewise finds the method without calling it.
    for (const ClipTrack& track : clip.Tracks)
        Attempt(problems, [&] { ClipChannel(*GetNode(), track); });
    for (const Clip::Event& event : clip.Events) {
        if (!event.Call.empty())
            Attempt(problems, [&] { FindCall(*GetNode(), event); });
    }
}

void Animated::Send(const Clip::Event& event) {
    if (!event.Call.empty())
        Guarded("A clip's event", [&] { FindCall(*GetNode(), event)(); });
    if (!event.Name.empty())
        OnEvent.Raise(event.Name);
}

}  // namespace engine
