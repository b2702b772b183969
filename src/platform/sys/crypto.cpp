/*
 * Makes MD5 digests and Base64 text and seals secrets with AES-256-GCM, all through OpenSSL.
 * seal() encrypts under a key kept in the writable folder and encodes nonce, tag and ciphertext,
 * in that order, as one Base64 string. unseal() cuts the decoded bytes at the same fixed lengths
 * and gives the secret back only if the tag matches. Both return an empty string on failure.
 */
#include "platform/sys/crypto.h"

#include "platform/log.h"
#include "platform/sys/files.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <algorithm>
#include <filesystem>
#include <memory>

namespace kx {

namespace {

using Bytes = const unsigned char*;
Bytes bytesOf(std::string_view text) { return reinterpret_cast<Bytes>(text.data()); }
unsigned char* bytesOf(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

constexpr std::size_t KEY = 32, NONCE = 12, TAG = 16;

// Empty when the generator fails, so that callers never take the initial zeros for random bytes.
std::string randomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(bytesOf(bytes), int(count)) != 1) bytes.clear();
    return bytes;
}

// Only seal() may create the key: one drawn during unseal() could not open what was sealed before.
std::string sealingKey(bool create) {
    std::string path = writableFolder() + "/key";
    // A file of any other length than 32 bytes falls through and is reported as damaged below.
    if (auto key = readFile(path); key && key->size() == KEY) return *key;
    std::error_code none;
    if (std::filesystem::exists(path, none)) {  // a new key would lock out everything sealed with this one
        echoError(path, " is damaged or cannot be read; restore it, or remove it to begin with new accounts");
        return {};
    }
    if (!create) return {};
    std::string key = randomBytes(KEY);
    return !key.empty() && writeFile(path, key) ? key : std::string();
}

using Cipher = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

}  // namespace

std::string md5(std::string_view text) {
    static EVP_MD* const algorithm =
        EVP_MD_fetch(nullptr, "MD5", nullptr);  // a fetch for each text costs more than the digest
    unsigned char digest[16] = {};
    if (!algorithm || !EVP_Digest(text.data(), text.size(), digest, nullptr, algorithm, nullptr)) {
        echoError("no MD5 digest");
        return {};
    }
    std::string out;
    for (unsigned char byte : digest) {
        out += "0123456789abcdef"[byte >> 4];
        out += "0123456789abcdef"[byte & 15];
    }
    return out;
}

std::string encodeBase64(std::string_view bytes) {
    // Every started group of 3 bytes takes 4 characters: 4 bytes need (4 + 2) / 3 * 4 = 8.
    std::string out((bytes.size() + 2) / 3 * 4 + 1, '\0');  // OpenSSL appends a zero
    EVP_EncodeBlock(bytesOf(out), bytesOf(bytes), int(bytes.size()));
    out.pop_back();
    return out;
}

std::optional<std::string> decodeBase64(std::string_view text) {
    std::size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    auto digit = [](unsigned char c) { return std::isalnum(c) || c == '+' || c == '/'; };
    if (text.size() % 4 || !std::all_of(text.begin(), text.end() - std::ptrdiff_t(padding), digit)) return {};
    std::string out(text.size() / 4 * 3, '\0');
    if (EVP_DecodeBlock(bytesOf(out), bytesOf(text), int(text.size())) < 0) return {};
    // The decoder turns padding into zero bytes: "QQ==" yields 3 bytes, and cutting 2 leaves the
    // single "A".
    return out.substr(0, out.size() - padding);
}

std::string seal(std::string_view secret) {
    if (secret.empty()) return {};
    // GCM must not use a nonce twice under one key, so each call draws its own.
    std::string key = sealingKey(true), nonce = randomBytes(NONCE);
    if (key.empty() || nonce.empty()) return {};
    std::string hidden(secret.size(), '\0'), tag(TAG, '\0');
    int length = 0;
    Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // GCM output is as long as its input, so the final call writes nothing; the tag can be fetched
    // only after it.
    bool done = EVP_EncryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, bytesOf(key), bytesOf(nonce)) &&
                EVP_EncryptUpdate(cipher.get(), bytesOf(hidden), &length, bytesOf(secret), int(secret.size())) &&
                EVP_EncryptFinal_ex(cipher.get(), nullptr, &length) &&
                EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, TAG, tag.data());
    return done ? encodeBase64(nonce + tag + hidden) : std::string();
}

std::string unseal(std::string_view sealed) {
    std::string key = sealingKey(false), bytes = decodeBase64(sealed).value_or("");
    // seal() refuses empty secrets, so the shortest valid input is 12 + 16 + 1 = 29 bytes.
    if (key.empty() || bytes.size() <= NONCE + TAG) return {};
    std::string nonce = bytes.substr(0, NONCE), tag = bytes.substr(NONCE, TAG), hidden = bytes.substr(NONCE + TAG);
    std::string secret(hidden.size(), '\0');
    int length = 0;
    Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // The update already fills in the text, but only the final call compares the tag, which must
    // be set before it.
    bool done = EVP_DecryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, bytesOf(key), bytesOf(nonce)) &&
                EVP_DecryptUpdate(cipher.get(), bytesOf(secret), &length, bytesOf(hidden), int(hidden.size())) &&
                EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, TAG, tag.data()) &&
                EVP_DecryptFinal_ex(cipher.get(), nullptr, &length) > 0;
    return done ? secret : std::string();
}

}  // namespace kx
