/*
 * Hashes bytes with OpenSSL and spells the result in lower-case digits, the form that the content
 * catalogue accepts.
 */
#include "platform/services/local/digest.h"

#include <fmt/core.h>
#include <openssl/sha.h>

#include <array>

namespace services {

std::string Digest(std::string_view bytes) {
    std::array<unsigned char, SHA256_DIGEST_LENGTH> digest{};
    SHA256(reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), digest.data());
    std::string digits;
    // Padding to two digits keeps the length fixed: 10 becomes 0a.
    for (const unsigned char byte : digest) digits += fmt::format("{:02x}", byte);
    return digits;
}

}  // namespace services
