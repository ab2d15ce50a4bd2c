#include "engine/core/Digest.h"

#include <array>
#include <cstdint>
#include <fstream>
#include <random>

#include <fmt/format.h>
#include <nettle/hmac.h>
#include <nettle/md5.h>
#include <nettle/memops.h>
#include <nettle/pbkdf2.h>
#include <nettle/sha1.h>
#include <nettle/sha2.h>

namespace engine::Digest {
namespace {

const uint8_t* BytesOf(std::string_view text) {
    return reinterpret_cast<const uint8_t*>(text.empty() ? "" : text.data());
}

template <size_t Size>
std::string InHexadecimal(const std::array<uint8_t, Size>& digest) {
    return fmt::format("{:02x}", fmt::join(digest, ""));
}

template <size_t Size, class Context>
std::string DigestBy(void (*begin)(Context*), void (*update)(Context*, size_t, const uint8_t*),
                     void (*end)(Context*, size_t, uint8_t*), std::string_view bytes) {
    Context context;
    std::array<uint8_t, Size> digest;
    begin(&context);
    update(&context, bytes.size(), BytesOf(bytes));
    end(&context, Size, digest.data());
    return InHexadecimal(digest);
}

}  // namespace

std::string Md5(std::string_view bytes) {
    return DigestBy<MD5_DIGEST_SIZE>(md5_init, md5_update, md5_digest, bytes);
}

std::string Sha1(std::string_view bytes) {
    return DigestBy<SHA1_DIGEST_SIZE>(sha1_init, sha1_update, sha1_digest, bytes);
}

std::string HashFile(const std::string& fileName) {
    std::ifstream file(fileName, std::ios::binary);
    if (!file)
        throw std::runtime_error(fmt::format("Cannot read {}", fileName));
    return Md5(std::string(std::istreambuf_iterator<char>(file), {}));
}

std::string Sha256(std::string_view bytes) {
    return DigestBy<SHA256_DIGEST_SIZE>(sha256_init, sha256_update, sha256_digest, bytes);
}

std::string Signature(std::string_view key, std::string_view bytes) {
    hmac_sha256_ctx context;
    std::array<uint8_t, SHA256_DIGEST_SIZE> digest;
    hmac_sha256_set_key(&context, key.size(), BytesOf(key));
    hmac_sha256_update(&context, bytes.size(), BytesOf(bytes));
    hmac_sha256_digest(&context, digest.size(), digest.data());
    return InHexadecimal(digest);
}

std::string OfPassword(std::string_view password, std::string_view salt, int rounds) {
    std::array<uint8_t, SHA256_DIGEST_SIZE> digest;
    pbkdf2_hmac_sha256(password.size(), BytesOf(password), std::max(rounds, 1), salt.size(), BytesOf(salt),
                       digest.size(), digest.data());
    return InHexadecimal(digest);
}

bool AreEqual(std::string_view secret, std::string_view guess) {
    return secret.size() == guess.size() && memeql_sec(BytesOf(secret), BytesOf(guess), secret.size());
}

std::string SecretText(size_t length, std::string_view alphabet) {
    std::random_device source("/dev/urandom");
    std::uniform_int_distribution<size_t> place(0, alphabet.size() - 1);
    std::string text(length, ' ');
    for (char& letter : text)
        letter = alphabet[place(source)];
    return text;
}

}  // namespace engine::Digest
