#pragma once

#include <string>
#include <string_view>

#include "engine/script/Script.h"
#include "game/configuration/DB.h"

namespace game {

/// Answers the documents' conditions for a farm that nobody plays. What it isn't told about is there in plenty.
class ImaginedFarm {
public:
    explicit ImaginedFarm(const DB& configuration);

    /// Answers the script function of that name.
    template <class Function>
    void Answer(std::string name, Function function) {
        _script.Register(std::move(name), std::move(function));
    }
    /// An empty condition holds, as does one that scripts can't read: that is for others to report.
    bool Holds(std::string_view condition);

private:
    const DB& _configuration;
    Script _script;
};

}  // namespace game
