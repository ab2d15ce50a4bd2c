#pragma once

#include <array>
#include <cstdint>
#include <string>

namespace game {

/// Turns a BSON document into the bytes of a save file and back: DES in CBC mode, filled up with zeros. That keeps the
/// curious out and nobody else. A cipher may be used by several threads at once.
class SaveCipher {
public:
    /// The cipher with the key of "SaveSettings.json". Throws a ContentError.
    static SaveCipher FromSettings();
    /// Key and vector must have eight letters each, or the constructor throws a ContentError.
    SaveCipher(std::string_view key, std::string_view initializationVector);

    /// Enciphers a document. It gets a last member "Checksum", without which a damaged byte within a number would go
    /// unnoticed.
    std::string Seal(std::string document) const;
    /// Deciphers a document, and throws `SaveFormat::Damaged` if the checksum is wrong. A document without a checksum
    /// is taken on trust.
    std::string Open(std::string bytes) const;

private:
    using Block = std::array<uint8_t, 8>;

    Block _key, _initializationVector;
};

}  // namespace game
