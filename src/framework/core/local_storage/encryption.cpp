/*
 * Writes bytes as Base64 and reads them back with OpenSSL's block functions, which work on buffers
 * that are sized here beforehand. Decrypt drops blanks, checks the shape of the text, decodes it
 * and cuts off what the padding stood for.
 */
#include "framework/core/local_storage/encryption.h"

#include <openssl/evp.h>

#include <algorithm>
#include <stdexcept>

namespace framework {
namespace {

unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

}  // namespace

std::string Encryption::Encrypt(std::string_view bytes) {
    // Every three bytes begun take four letters: 4 bytes need 8 letters, so 9 places with the
    // zero, and the resize below leaves 8.
    std::string text(4 * ((bytes.size() + 2) / 3) + 1, '\0');  // with the zero that the encoder adds
    const int length = EVP_EncodeBlock(Bytes(text), Bytes(bytes), static_cast<int>(bytes.size()));
    text.resize(static_cast<std::size_t>(length));
    return text;
}

std::string Encryption::Decrypt(std::string_view written) {
    std::string text(written);
    std::erase_if(text,
                  [](char letter) { return letter == ' ' || letter == '\t' || letter == '\r' || letter == '\n'; });
    // For "TQ==" end is 2 and padding 2; the decoder fills 3 bytes, and the last resize leaves 1,
    // "M".
    const std::size_t end = std::min(text.find('='), text.size()), padding = text.size() - end;
    std::string bytes(text.size() / 4 * 3, '\0');
    if (text.size() % 4 != 0 || padding > 2 || text.substr(end) != std::string(padding, '=') ||
        text.find('-') != text.npos ||  // where the decoder would stop without a word
        EVP_DecodeBlock(Bytes(bytes), Bytes(std::string_view(text)), static_cast<int>(text.size())) < 0)
        throw std::runtime_error("the text is no Base64");
    bytes.resize(bytes.size() - padding);
    return bytes;
}

}  // namespace framework
