#pragma once

#include <string>
#include <string_view>

/// Digests and secrets. Digests come as lower-case hexadecimal digits. Any thread may call these.
namespace engine::Digest {

/// For formats that ask for them; these two protect nothing.
std::string Md5(std::string_view bytes);
std::string Sha1(std::string_view bytes);
/// The MD5 of a file's bytes. Throws where it cannot be read.
std::string HashFile(const std::string& fileName);

std::string Sha256(std::string_view bytes);
/// HMAC-SHA256: only who has the key can make it.
std::string Signature(std::string_view key, std::string_view bytes);
/// PBKDF2-HMAC-SHA256, slow on purpose.
std::string OfPassword(std::string_view password, std::string_view salt, int rounds);

/// Takes the same time wherever the two differ.
bool AreEqual(std::string_view secret, std::string_view guess);

/// So many letters from the system's random source, which no seed repeats.
std::string SecretText(size_t length, std::string_view alphabet = "abcdefghijklmnopqrstuvwxyz0123456789");

}  // namespace engine::Digest
