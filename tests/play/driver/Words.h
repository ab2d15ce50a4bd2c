#pragma once

#include <vector>

#include "engine/script/Script.h"
#include "tests/play/driver/Player.h"

namespace play {

/// Teaches scenarios a feature's own words, from any `.cpp` file of the driver:
///
///     const Words hiveWords([](Script& script, Player& player) {
///         script.Register("jars", [] { return game::BeehiveManager::instance->Jars(); });
///     });
struct Words {
    using Lesson = void (*)(Script& script, Player& player);

    explicit Words(Lesson teach) { All().push_back(teach); }

    static std::vector<Lesson>& All() {
        static std::vector<Lesson> lessons;
        return lessons;
    }
};

}  // namespace play
