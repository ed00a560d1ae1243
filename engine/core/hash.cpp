/*
 * Computes digests in one call to OpenSSL and returns them as raw bytes in a string or, for MD5,
 * as hexadecimal text.
 */
#include "engine/core/hash.h"

#include <openssl/evp.h>

#include <array>
#include <stdexcept>

namespace play {

namespace {
std::string Digest(std::string_view bytes, const EVP_MD* method) {
  std::array<unsigned char, EVP_MAX_MD_SIZE> digest;
  unsigned int size = 0;
  if (!EVP_Digest(bytes.data(), bytes.size(), digest.data(), &size, method, nullptr))
    throw std::runtime_error("the system's cryptography library refuses to compute a digest");
  return {digest.begin(), digest.begin() + size};
}
}  // namespace

std::string Md5Hex(std::string_view bytes) {
  std::string text;
  for (const char byte : Digest(bytes, EVP_md5())) {
    constexpr std::string_view digits = "0123456789abcdef";
    // A plain char may be negative, and its shift would then give a wrong index.
    const auto value = static_cast<unsigned char>(byte);
    // 0xA7 gives "a", then "7".
    text += digits[value >> 4];
    text += digits[value & 15];
  }
  return text;
}

std::string Sha1(std::string_view bytes) { return Digest(bytes, EVP_sha1()); }

}  // namespace play
