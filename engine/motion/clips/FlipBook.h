#pragma once

#include "engine/motion/clips/ClipPlayer.h"

namespace engine {

/// A clip player whose clips are named sequences of pictures. It shows them in whichever component of its node has a
/// field `picture`. `rate` is frames a second, 12 unless said.
///
///     <Add.FlipBook autoplay="true">
///       <Sequence name="idle" frames="birds/sit, birds/peck" rate="4" loop="true"/>
///       <Sequence name="out" frames="birds/hop, birds/wings_up, birds/wings_down"/>
///     </Add.FlipBook>
class FlipBook : public ClipPlayer {
public:
    /// The frames of the current sequence, counted from 0.
    int FrameCount() const;
    int Frame() const;
    /// Frames beyond the ends mean the ends.
    void GoToAndPlay(int frame);
    void GoToAndPause(int frame);
    /// Sets the direction, and goes to where that begins.
    void Reverse(bool backwards);

    void Check(std::vector<std::string>& problems) const override;

private:
    bool IsOwnElement(std::string_view tag) const override { return tag == "Sequence" || Animated::IsOwnElement(tag); }
    void ReadOwnElements(const Element& element) override;

    BOOST_DESCRIBE_CLASS(FlipBook, (ClipPlayer), (), (), ())
};

}  // namespace engine
