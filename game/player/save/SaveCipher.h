#pragma once

#include <array>
#include <cstdint>
#include <string>

namespace game {

/// Turns a BSON document into the bytes of a save file and back: DES in CBC mode, filled up with zeros. That keeps the
/// curious out and nobody else. Any thread may use one.
class SaveCipher {
public:
    /// With the key of "SaveSettings.json". Throws a ContentError.
    static SaveCipher FromSettings();
    /// Eight letters each, or it throws a ContentError.
    SaveCipher(std::string_view key, std::string_view initializationVector);

    /// The document gets a last member "Checksum": without one, a damaged byte within a number would go unnoticed.
    std::string Seal(std::string document) const;
    /// Throws `SaveFormat::Damaged`. A document without a checksum is taken on trust.
    std::string Open(std::string bytes) const;

private:
    using Block = std::array<uint8_t, 8>;

    Block _key, _initializationVector;
};

}  // namespace game
