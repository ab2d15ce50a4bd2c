#pragma once

#include "game/interface/clips/BaseSpineAnimation.h"

namespace game {

/// Somebody in a conversation: "Prefabs/Characters/Speakers/Speaker".
class Speaker : public BaseSpineUiAnimation {
public:
    /// Plays the motion of a mood, and shows the face for it.
    void PlayAnimation(std::string_view mood, bool loop, Callback<> onComplete = {}) override;
    /// Opens and closes the mouth. To be called in each frame while his line is being typed, and once more at its end.
    void MoveMouth(bool isTalking);

private:
    /// Has a node for each mood, with the mood's name.
    Ref<Node> _faces;
    Ref<Node> _openMouth;

    BOOST_DESCRIBE_CLASS(Speaker, (BaseSpineUiAnimation), (), (), (_faces, _openMouth))
};

}  // namespace game
