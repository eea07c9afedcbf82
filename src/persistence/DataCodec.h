#pragma once
#include "base/Bytes.h"
#include "persistence/DataCodecSettings.h"
#include <memory>
#include <span>

/// Whole buffers compressed, enciphered, and back. Damaged data raises DataFormatException, data that was cut EndOfDataError.
namespace game::codec {

/// Leaves new bytes as they come: they are about to be written over, and filling them first takes as long as deciphering them.
struct Unfilled : std::allocator<std::uint8_t> {
    template <class> struct rebind { using other = Unfilled; };
    void construct(std::uint8_t*) noexcept {}
    using std::allocator<std::uint8_t>::allocator;
};
using DecodedBytes = std::vector<std::uint8_t, Unfilled>;

inline constexpr std::size_t IvLength = 16;
using Iv = std::array<std::uint8_t, IvLength>;

/// Never the same twice.
Iv DrawIv();
/// Appends one gzip member.
void Compress(std::span<const std::uint8_t> data, Bytes& target);
/// What lies behind the first gzip member is not read.
DecodedBytes Decompress(std::span<const std::uint8_t> data);
/// Enciphers in place what stands from `start` on: AES-256 in CBC mode, padded to whole blocks.
void Encipher(Bytes& data, std::size_t start, const DataCodecSettings::CipherKey& key, const Iv& iv);
DecodedBytes Decipher(std::span<const std::uint8_t> data, const DataCodecSettings::CipherKey& key, const Iv& iv);

}
