/*
 * Hashes the text in one OpenSSL call and spells out the digest in hexadecimal, throwing when the
 * library reports failure.
 */
#include "core/values/HashText.h"
#include "base/Errors.h"
#include <openssl/evp.h>

namespace game {

std::string HashText::Compute(std::string_view text, HashKind kind) {
    auto method = kind == HashKind::Md5 ? EVP_md5() : kind == HashKind::Sha256 ? EVP_sha256() : EVP_sha1();
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    if (!EVP_Digest(text.data(), text.size(), digest, &length, method, nullptr)) throw Error("A digest can't be computed on this system.");
    std::string digits;
    // Writes the high four bits first, so byte 0A gives "0a". An MD5 digest of 16 bytes yields 32
    // digits.
    for (unsigned i = 0; i < length; ++i) {
        digits += "0123456789abcdef"[digest[i] >> 4];
        digits += "0123456789abcdef"[digest[i] & 15];
    }
    return digits;
}

}
