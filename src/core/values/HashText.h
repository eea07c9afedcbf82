#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace game {

/// The numbers are fixed.
enum class HashKind : std::uint8_t { Md5, Sha1, Sha256 };

/// Digests of a text's UTF-8 bytes in lowercase hexadecimal digits.
namespace HashText {
/// Unknown kinds count as SHA-1.
std::string Compute(std::string_view text, HashKind kind);
inline std::string Md5Hex(std::string_view text) { return Compute(text, HashKind::Md5); }
}

}
