/*
 * Creates identifiers from random or given bytes and prints them, allowing for the reversed byte
 * order of the first three groups.
 */
#include "core/values/Uuid.h"
#include "base/Errors.h"
#include <algorithm>
#include <openssl/rand.h>

namespace game {

Uuid Uuid::Random() {
    Uuid uuid;
    auto& bytes = uuid.bytes_;
    if (RAND_bytes(bytes.data(), Length) != 1) throw Error("The system's random number generator failed.");
    // The third group is stored reversed, so byte 7 is printed first in it: 0xAB becomes 0x4B, and
    // the group starts with 4.
    bytes[7] = (bytes[7] & 0x0F) | 0x40;   // the version
    bytes[8] = (bytes[8] & 0x3F) | 0x80;   // the variant
    return uuid;
}

Uuid Uuid::FromBytes(const Bytes& bytes) {
    if (bytes.size() != Length) throw ArgumentError("A UUID has 16 bytes.");
    Uuid uuid;
    std::ranges::copy(bytes, uuid.bytes_.begin());
    return uuid;
}

std::string Uuid::ToString() const {
    constexpr int Dash = -1;
    constexpr char Digits[] = "0123456789abcdef";
    std::string text;
    // Storage indices in printing order: the bytes 78 56 34 12 come out as "12345678".
    for (int index : {3, 2, 1, 0, Dash, 5, 4, Dash, 7, 6, Dash, 8, 9, Dash, 10, 11, 12, 13, 14, 15}) {
        if (index == Dash) text += '-';
        else text += {Digits[bytes_[index] >> 4], Digits[bytes_[index] & 0x0F]};
    }
    return text;
}

}
