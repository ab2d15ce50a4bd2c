/*
 * Builds a clip from an element, be it the root of a file or one inside a component. Decode checks
 * the root's tag and hands over to Read, which collects tracks and events, sorts the events and
 * settles the length. Content that breaks a rule throws an error made by the element concerned.
 */
#include "engine/motion/clips/Clip.h"

#include <algorithm>

namespace engine {
namespace {

struct ClipAttributes {
    std::string Name;
    std::optional<float> Seconds;
    bool Loop = false;
};
BOOST_DESCRIBE_STRUCT(ClipAttributes, (), (Name, Seconds, Loop))

struct EventAttributes {
    float Time = 0;
    std::string Call, Name, Node;
};
BOOST_DESCRIBE_STRUCT(EventAttributes, (), (Time, Call, Name, Node))
REQUIRED(EventAttributes, Time)

Clip::Event ReadEvent(const std::shared_ptr<const Element>& element) {
    const auto event = element->As<EventAttributes>();
    if (event.Time < 0)
        throw element->Error("time", "lies before the start");
    if (event.Call.empty() && event.Name.empty())
        throw element->Error("", "needs a call or a name");
    // The element stays with the event, so that a call that is not found later can still be
    // reported at its place in the content.
    return {event.Time, event.Call, event.Name, event.Node, element};
}

}  // namespace

Asset<Clip> Clip::Decode(const ContentFile& file) {
    const std::shared_ptr<const Element> root = Element::Read(file);
    if (root->Tag != "Clip")
        throw root->Error("", "is no Clip");
    return Read(*root);
}

Asset<Clip> Clip::Read(const Element& element) {
    const auto attributes = element.As<ClipAttributes>();
    auto clip = std::make_shared<Clip>();
    float last = 0;
    for (const auto& child : element.Children) {
        if (child->Tag == "Track")
            last = std::max(last, clip->Tracks.emplace_back(ClipTrack::Read(child)).Keys.back().Time);
        else if (child->Tag == "Event")
            last = std::max(last, clip->Events.emplace_back(ReadEvent(child)).Time);
        else
            throw child->Error("", "is neither a Track nor an Event");
    }
    // Stable, so that events at the same time keep their order in the content.
    std::ranges::stable_sort(clip->Events, {}, &Event::Time);
    clip->Loops = attributes.Loop;
    // With keys up to 2 and an event at 2.5, the length is 2.5 if none is given, and a given 2 is
    // refused. As `last` starts at 0, a negative length is refused too.
    clip->Seconds = attributes.Seconds.value_or(last);
    if (clip->Seconds < last)
        throw element.Error("seconds", fmt::format("ends before its last key or event, at {}", last));
    return clip;
}

}  // namespace engine
