#pragma once

#include "game/configuration/Document.h"

namespace cfg {

/// A word that stands for a longer expression in conditions.
struct AliasItem : Data {
    std::string Id;   ///< alias word, without blanks and parentheses
    std::string Lua;  ///< expression that replaces the alias in conditions
};
BOOST_DESCRIBE_STRUCT(AliasItem, (), (Id, Lua))
REQUIRED(AliasItem, Id)

struct Aliases : Data {
    std::string Id;
    std::vector<AliasItem> AliasesList;  ///< aliases; later ones replace earlier ones
};
BOOST_DESCRIBE_STRUCT(Aliases, (), (Id, AliasesList))
REQUIRED(Aliases, Id, AliasesList)

struct ProjectSettings : Data {
    std::string Id;
    Unread<std::string> Name;
    Unread<std::string> PrimaryLanguage;
    Unread<std::string> Languages;
    Unread<std::string> Copyright;
};
BOOST_DESCRIBE_STRUCT(ProjectSettings, (), (Id, Name, PrimaryLanguage, Languages, Copyright))
REQUIRED(ProjectSettings, Id, Name)

}  // namespace cfg
