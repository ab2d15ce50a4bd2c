#include "game/story/conversation/Speaker.h"

#include <cmath>

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"

namespace game {

COMPONENT(Speaker)

void Speaker::PlayAnimation(std::string_view mood, bool loop, Callback<> onComplete) {
    BaseSpineUiAnimation::PlayAnimation(mood, loop, std::move(onComplete));
    for (Node* face : _faces->Children())
        face->SetActive(face->Name() == GetAnimation());
}

void Speaker::MoveMouth(bool isTalking) {
    constexpr double SyllableSeconds = 0.18;
    const double syllables = Clock::Time() / SyllableSeconds;
    _openMouth->SetActive(isTalking && syllables - std::floor(syllables) < 0.5);
}

}  // namespace game
