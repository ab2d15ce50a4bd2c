/*
 * Reads the scene registry from JSON into described structs, checks its links against a GameData,
 * and answers questions about plots from their Expansion documents. FromContent finds the file and
 * hands it to a RegistryReader, whose Read overloads call one another according to the type of
 * each value. BrokenLinks is given its GameData, whereas the methods of StartSceneObject and
 * SceneExpansionData take it from `DB::instance`, which must be set before they are called.
 */
#include "game/configuration/ScenesRegistry.h"

#include "engine/assets/Files.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Expansions.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/files/JsonReader.h"

namespace game {
namespace {

using Token = JsonReader::Token;

// All overloads share the one position in `Json`. Each must consume exactly its own value, or the
// next one starts in the wrong place.
struct RegistryReader {
    JsonReader Json;
    std::vector<std::string>& Oddities;

    // A null keeps the default of the member: `"TileSize": null` leaves 0.
    template <class T>
    void ReadUnlessNull(T& value) {
        if (!Json.TryTake(Token::Null))
            Read(value);
    }

    void Read(int& value) { value = static_cast<int>(Json.ReadInteger()); }
    void Read(std::string& value) { value = Json.ReadText(); }

    template <class T>
    void Read(std::vector<T>& list) {
        list.clear();
        Json.Take(Token::BeginArray);
        while (!Json.TryTake(Token::EndOfArray))
            Read(list.emplace_back());
    }

    // FileOrderMap derives from `std::vector`, but this overload is the closer match, so a map is
    // read as an object and not as an array. Keys go through Read as well, which is how
    // UnlockExpansionsByVersion gets its whole numbers.
    template <class Key, class Value>
    void Read(FileOrderMap<Key, Value>& map) {
        map.clear();
        Json.Take(Token::BeginObject);
        while (!Json.TryTake(Token::EndOfObject)) {
            Key key{};
            Read(key);
            // The map is a plain vector and would accept a second entry with the same key, which
            // Find could never reach.
            if (map.Find(key))
                throw Json.Error(fmt::format("'{}' is given twice.", key));
            ReadUnlessNull(map.emplace_back(key, Value{}).second);
        }
    }

    // Finds the struct's member by its exact name, case included. ForEachMember goes through all
    // members, so `isKnown` both ends the comparing after a match and tells whether there was one.
    template <Described T>
    void Read(T& record) {
        Json.Take(Token::BeginObject);
        for (std::string_view name; Json.TryReadMember(name);) {
            bool isKnown = false;
            ForEachMember<T>([&](auto member) {
                if (!isKnown && (isKnown = name == member.name))
                    ReadUnlessNull(record.*member.pointer);
            });
            if (!isKnown) {
                Oddities.push_back(fmt::format("{}:{}: there is no member '{}'", Json.File(), Json.Line(), name));
                // The value of the unknown member must be consumed, so that the next TryReadMember
                // stands at a name again.
                Json.Skip();
            }
        }
    }
};

}  // namespace

ScenesRegistry ScenesRegistry::FromContent(std::vector<std::string>& oddities) {
    const std::optional<ContentFile> file = Files::Find(Path);
    if (!file)
        throw ContentError("Nothing provides {}", Path);
    const std::string text = file->Read();
    ScenesRegistry registry;
    RegistryReader reader{JsonReader(Path, text), oddities};
    reader.Read(registry);
    // Surplus closing braces are let pass. Anything else after the registry is noted without an
    // exception, and what was read so far is still returned.
    if (!reader.Json.HasOnlyBracesLeft()) {
        oddities.push_back(fmt::format("{}:{}: the registry has ended before this, so the rest of the file is not read",
                                       Path, reader.Json.Line()));
    }
    return registry;
}

// Uses the Has functions, which do not throw, so that one call collects all broken links. An empty
// result means that each start object and each plot has its document.
std::vector<std::string> ScenesRegistry::BrokenLinks(const GameData& data) const {
    std::vector<std::string> broken;
    for (const auto& [name, scene] : Scenes) {
        for (const StartSceneObject& object : scene.StartObjects) {
            if (!data.HasSceneObject(object.SceneObject)) {
                broken.push_back(fmt::format("{}: start object {} of '{}': Unable find SceneObject with Id '{}'.", Path,
                                             object.Id, name, object.SceneObject));
            }
        }
        for (const auto& [plotName, plot] : scene.Expansions) {
            if (!data.HasExpansion(plot.Id)) {
                broken.push_back(fmt::format("{}: plot '{}' of '{}': Unable find Expansion with Id '{}'.", Path,
                                             plotName, name, plot.Id));
            }
        }
    }
    return broken;
}

// Gives null for an unknown id, unlike `Document()` below, which throws a ContentError.
const cfg::SceneObject* StartSceneObject::SceneObjectData() const {
    return DB::instance->GameData.FindSceneObject(SceneObject);
}

// The methods below go through this one, so each call is a fresh look-up and throws if the plot
// has no document.
const cfg::Expansion& SceneExpansionData::Document() const {
    return DB::instance->GameData.GetExpansion(Id);
}

const std::string& SceneExpansionData::Requirement() const {
    return Document().Requirement;
}

int SceneExpansionData::CommunalCount() const {
    return Document().CommunalCount;
}

std::string SceneExpansionData::UnlockedBack() const {
    return GetUnlockedBack(Document());
}

std::string SceneExpansionData::LockedBack() const {
    return GetLockedBack(Document());
}

const cfg::SceneObject* SceneExpansionData::UnlockSceneObject() const {
    return Document().UnlockSceneObject;
}

float SceneExpansionData::Time() const {
    return static_cast<float>(Document().Time.Value.count());
}

}  // namespace game
