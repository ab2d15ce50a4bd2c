#pragma once

#include <string>

#include "engine/core/Describe.h"
#include "game/Game.h"

namespace game {

/// The languages of the game, named by their codes.
BOOST_DEFINE_ENUM_CLASS(LocalizationLanguage, en, ru, de);

/// One text in all languages: a term of the table, or what the server sent.
struct Localization {
    std::string Id = TemporaryId();
    std::string Ru, En, De;

    /// The text in one language. English stands in for a text that is empty.
    const std::string& In(LocalizationLanguage language) const {
        const std::string& text = language == LocalizationLanguage::ru   ? Ru
                                  : language == LocalizationLanguage::de ? De
                                                                         : En;
        return text.empty() ? En : text;
    }

private:
    static std::string TemporaryId() {
        static int globalId = 0;
        return "RESERVEDID_" + std::to_string(globalId++);
    }
};
BOOST_DESCRIBE_STRUCT(Localization, (), (Id, Ru, En, De))

}  // namespace game
