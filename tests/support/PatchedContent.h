#pragma once

#include "game/configuration/DB.h"
#include "game/configuration/files/DocumentWriter.h"
#include "tests/support/Documents.h"

namespace tests {

/// Publishes the game's configuration with some documents changed, as Patches.h tells. Call it before a `TestFarm` is
/// made.
inline void PatchContent(std::string_view collections) {
    using namespace game;
    static const std::unique_ptr<const DB> content = DB::Read();
    static const std::string documents = WriteDocuments(content->GameData);
    DB::Publish(GameData(documents, GameData::Format::Json, std::vector{FileOf(collections)}), content->Scenes);
}

}  // namespace tests
