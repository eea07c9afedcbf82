#pragma once
#include "base/Bytes.h"
#include "persistence/DataCodecSettings.h"
#include <span>

/// Whole buffers compressed, enciphered, and back. Damaged data raises DataFormatException, data that was cut EndOfDataError.
namespace game::codec {

inline constexpr std::size_t IvLength = 16;
using Iv = std::array<std::uint8_t, IvLength>;

/// Never the same twice.
Iv DrawIv();
/// Appends one gzip member.
void Compress(std::span<const std::uint8_t> data, Bytes& target);
/// What lies behind the first gzip member is not read.
Bytes Decompress(std::span<const std::uint8_t> data);
/// Enciphers in place what stands from `start` on: AES-256 in CBC mode, padded to whole blocks.
void Encipher(Bytes& data, std::size_t start, const DataCodecSettings::CipherKey& key, const Iv& iv);
Bytes Decipher(std::span<const std::uint8_t> data, const DataCodecSettings::CipherKey& key, const Iv& iv);

}
