#pragma once

#include "game/interface/clips/BaseSpineAnimation.h"

namespace game {

/// Somebody in a conversation: "Prefabs/Characters/Speakers/Speaker".
class Speaker : public BaseSpineUiAnimation {
public:
    /// His face changes with his mood.
    void PlayAnimation(std::string_view mood, bool loop, Callback<> onComplete = {}) override;
    /// In each frame of a line that is being typed, and once more at its end.
    void MoveMouth(bool isTalking);

private:
    /// Holds one for each mood, of its name.
    Ref<Node> _faces;
    Ref<Node> _openMouth;

    BOOST_DESCRIBE_CLASS(Speaker, (BaseSpineUiAnimation), (), (), (_faces, _openMouth))
};

}  // namespace game
