#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/configuration/Catalogue.h"

namespace game {

/// The top-level documents of one configuration file, with their references still unresolved.
struct DocumentFile {
    struct Root {
        cfg::DocumentType Type;
        std::shared_ptr<cfg::Data> Document;
        int Line;
    };

    std::string Path;
    int ChangeNumber = 0;
    std::vector<Root> Roots;
    /// What was skipped or overwritten, one line each. The game doesn't mind, but the content checker reports it.
    std::vector<std::string> Oddities;
};

/// Reads `{"ChangeNumber": 1, "Collections": {"Item": [{…}, …], …}}`. An enumerator may be given by its name, flags as
/// a list of names, and a reference as the bare id in place of `{"Id": …}`. Throws a ReaderException.
DocumentFile ReadDocuments(std::string path, std::string_view text);

}  // namespace game
