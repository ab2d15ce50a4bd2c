/*
 * Makes each Sequence element into a clip with one track of picture names, so that the clip player
 * can do the playing. Frame numbers are indexes of that track's keys, and jumps are seeks to a
 * key's time. For a clip of another kind there are no frames: the count and the current frame are
 * 0.
 */
#include "engine/motion/clips/FlipBook.h"

#include <algorithm>

#include "engine/draw/textures/Texture.h"
#include "engine/scene/ComponentClass.h"

namespace engine {
namespace {

struct SequenceAttributes {
    std::string Name;
    std::vector<std::string> Frames;
    float Rate = 12;
    bool Loop = false;
};
BOOST_DESCRIBE_STRUCT(SequenceAttributes, (), (Name, Frames, Rate, Loop))

Asset<Clip> ReadSequence(const std::shared_ptr<const Element>& element) {
    const auto sequence = element->As<SequenceAttributes>();
    if (sequence.Frames.empty())
        throw element->Error("frames", "there is no frame");
    if (sequence.Rate <= 0)
        throw element->Error("rate", "is not above 0");
    ClipTrack pictures{.FieldName = "picture", .Source = element};
    for (const std::string& path : sequence.Frames)
        pictures.Keys.push_back({.Time = pictures.Keys.size() / sequence.Rate, .Text = path});
    // At rate 4, two frames start at 0 and 0.25 and the clip lasts 0.5, so the last picture stands
    // as long as the first.
    return std::make_shared<Clip>(Clip{sequence.Frames.size() / sequence.Rate, sequence.Loop, {std::move(pictures)}});
}

const ClipTrack* FramesOf(const Asset<Clip>& clip) {
    return clip && !clip->Tracks.empty() && clip->Tracks[0].Source->Tag == "Sequence" ? &clip->Tracks[0] : nullptr;
}

}  // namespace

COMPONENT(FlipBook)

int FlipBook::FrameCount() const {
    const ClipTrack* frames = FramesOf(Played());
    return frames ? static_cast<int>(frames->Keys.size()) : 0;
}

int FlipBook::Frame() const {
    const ClipTrack* frames = FramesOf(Played());
    return frames ? static_cast<int>(frames->KeyAt(Time())) : 0;
}

void FlipBook::GoToAndPlay(int frame) {
    // There must be a clip to seek in, so the default one is started if the playhead has none.
    if (!Played())
        Play();
    // `ReadSequence` refuses an empty sequence, so the upper bound isn't below 0.
    if (const ClipTrack* frames = FramesOf(Played()))
        Seek(frames->Keys[std::clamp(frame, 0, FrameCount() - 1)].Time);
    Resume();
}

void FlipBook::GoToAndPause(int frame) {
    GoToAndPlay(frame);
    // `GoToAndPlay` ends with `Resume`, which lifts a pause, so this must come last.
    Pause();
}

void FlipBook::Reverse(bool backwards) {
    // Only the sign changes; the pace stays.
    SetSpeed(std::copysign(Speed(), backwards ? -1.0f : 1.0f));
    Seek(backwards ? Length() : 0);
}

void FlipBook::Check(std::vector<std::string>& problems) const {
    ClipPlayer::Check(problems);
    for (const std::string& name : ClipNames()) {
        const ClipTrack* frames = FramesOf(FindClip(name));
        if (!frames)
            continue;
        for (const ClipTrack::Key& frame : frames->Keys) {
            if (!Exists<Texture>(frame.Text))
                problems.emplace_back(
                    frames->Source->Error("frames", fmt::format("nothing provides '{}'", frame.Text)).what());
        }
    }
}

void FlipBook::ReadOwnElements(const Element& element) {
    for (const auto& child : element.Children) {
        if (child->Tag == "Sequence")
            AddClip(*child, ReadSequence(child));
    }
    ClipPlayer::ReadOwnElements(element);
}

}  // namespace engine
