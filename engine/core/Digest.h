#pragma once

#include <string>
#include <string_view>

/// Digests and secrets. Digests come as lower-case hexadecimal digits. Any thread may call these.
namespace engine::Digest {

/// MD5 and SHA-1 are for formats that ask for them: they protect nothing.
std::string Md5(std::string_view bytes);
std::string Sha1(std::string_view bytes);
/// The MD5 of a file's bytes. Throws where it cannot be read.
std::string HashFile(const std::string& fileName);

std::string Sha256(std::string_view bytes);
/// The HMAC-SHA256 of a message, which only those who have the key can make.
std::string Signature(std::string_view key, std::string_view bytes);
/// The PBKDF2-HMAC-SHA256 hash of a password. The more `rounds`, the slower it is to make, and to guess.
std::string OfPassword(std::string_view password, std::string_view salt, int rounds);

/// Compares in the same time wherever the two differ, so that a secret cannot be guessed letter by letter.
bool AreEqual(std::string_view secret, std::string_view guess);

/// Random letters of `alphabet`, from the system's source, which no seed repeats.
std::string SecretText(size_t length, std::string_view alphabet = "abcdefghijklmnopqrstuvwxyz0123456789");

}  // namespace engine::Digest
