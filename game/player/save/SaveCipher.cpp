#include "game/player/save/SaveCipher.h"

#include <cstring>

#include <boost/crc.hpp>
#include <nettle/cbc.h>
#include <nettle/des.h>

#include "engine/assets/Files.h"
#include "engine/core/Errors.h"
#include "game/configuration/ContentChecker.h"
#include "game/configuration/files/JsonReader.h"
#include "game/player/save/SaveFormat.h"

namespace game {
namespace {

using namespace std::string_view_literals;

const ContentRule saveKeyFits([](ContentChecker& check) {
    try {
        SaveCipher::FromSettings();
    } catch (const ContentError& error) {
        check.Report(error.what());
    }
});

/// In BSON, a 32-bit member of that name.
constexpr std::string_view ChecksumHead =
    "\x10"
    "Checksum\0"sv;
constexpr size_t NumberSize = sizeof(uint32_t);
/// The checksum's member, and the zero that ends a document.
constexpr size_t SealSize = ChecksumHead.size() + NumberSize + 1;

std::string BytesOf(uint32_t number) {
    return {reinterpret_cast<const char*>(&number), sizeof number};
}

/// The end of a document that begins with these bytes.
std::string SealFor(std::string_view bytes) {
    boost::crc_32_type checksum;
    checksum.process_bytes(bytes.data(), bytes.size());
    return std::string(ChecksumHead) + BytesOf(checksum.checksum()) + '\0';
}

}  // namespace

SaveCipher SaveCipher::FromSettings() {
    const std::optional<ContentFile> file = Files::Find("SaveSettings.json");
    if (!file)
        throw ContentError("SaveSettings.json is missing");
    const std::string text = file->Read();
    JsonReader reader(file->Path, text);

    std::map<std::string, std::string> settings;
    reader.Take(JsonReader::Token::BeginObject);
    for (std::string_view name; reader.TryReadMember(name);) {
        std::string& value = settings[std::string(name)];
        value = reader.ReadText();
    }
    return {settings["Key"], settings["InitializationVector"]};
}

SaveCipher::SaveCipher(std::string_view key, std::string_view initializationVector) {
    if (key.size() != _key.size() || initializationVector.size() != _initializationVector.size())
        throw ContentError("SaveSettings.json: Key and InitializationVector must have eight letters each");
    std::ranges::copy(key, _key.begin());
    std::ranges::copy(initializationVector, _initializationVector.begin());
}

std::string SaveCipher::Seal(std::string document) const {
    document.pop_back();
    document.replace(0, NumberSize, BytesOf(document.size() + SealSize));
    document += SealFor(document);
    document.resize((document.size() + DES_BLOCK_SIZE - 1) / DES_BLOCK_SIZE * DES_BLOCK_SIZE);

    des_ctx des;
    des_set_key(&des, _key.data());
    const auto encrypt = [](const void* context, size_t size, uint8_t* to, const uint8_t* from) {
        des_encrypt(static_cast<const des_ctx*>(context), size, to, from);
    };
    auto* data = reinterpret_cast<uint8_t*>(document.data());
    cbc_encrypt(&des, encrypt, DES_BLOCK_SIZE, Block(_initializationVector).data(), document.size(), data, data);
    return document;
}

std::string SaveCipher::Open(std::string bytes) const {
    if (bytes.empty() || bytes.size() % DES_BLOCK_SIZE != 0)
        throw SaveFormat::Damaged("The file is cut short.");

    des_ctx des;
    des_set_key(&des, _key.data());
    const auto decrypt = [](const void* context, size_t size, uint8_t* to, const uint8_t* from) {
        des_decrypt(static_cast<const des_ctx*>(context), size, to, from);
    };
    auto* data = reinterpret_cast<uint8_t*>(bytes.data());
    cbc_decrypt(&des, decrypt, DES_BLOCK_SIZE, Block(_initializationVector).data(), bytes.size(), data, data);

    uint32_t length = 0;
    std::memcpy(&length, data, sizeof length);
    if (length > bytes.size())
        throw SaveFormat::Damaged("The file is cut short, or was written with another key.");
    bytes.resize(length);

    if (length > SealSize) {
        const std::string_view document = bytes;
        const std::string_view seal = document.substr(length - SealSize);
        if (seal.starts_with(ChecksumHead) && seal != SealFor(document.substr(0, length - SealSize)))
            throw SaveFormat::Damaged("The checksum is wrong.");
    }
    return bytes;
}

}  // namespace game
