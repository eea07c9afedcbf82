#pragma once
#include "base/Bytes.h"
#include "persistence/streams/DataCodecSettings.h"
#include <memory>
#include <span>

/// Compression and encryption of whole buffers. Damaged data throws DataFormatException, truncated data EndOfDataError.
namespace game::codec {

/// An allocator that does not zero new bytes: they are overwritten at once, and zeroing takes as long as deciphering.
struct UninitializedAllocator : std::allocator<std::uint8_t> {
    template <class> struct rebind { using other = UninitializedAllocator; };
    void construct(std::uint8_t*) noexcept {}
    using std::allocator<std::uint8_t>::allocator;
};
using DecodedBytes = std::vector<std::uint8_t, UninitializedAllocator>;

inline constexpr std::size_t BlockLength = 16;
inline constexpr std::size_t IvLength = 16;
using Iv = std::array<std::uint8_t, IvLength>;

/// Throws DataFormatException when `length` exceeds `maxLength`.
void RequireLength(std::size_t length, std::size_t maxLength);
/// Returns the size that no encoded form of `decodedLength` bytes exceeds.
std::size_t MaxEncodedLength(std::size_t decodedLength);
/// Returns a cryptographically random initialisation vector.
Iv GenerateIv();
/// Appends `data` to `target` as one gzip member.
void Compress(std::span<const std::uint8_t> data, Bytes& target);
/// Decompresses the first gzip member and ignores any bytes after it. Throws as soon as the output exceeds `maxLength`.
DecodedBytes Decompress(std::span<const std::uint8_t> data, std::size_t maxLength);
/// Enciphers the bytes from `start` on in place: AES-256 in CBC mode with PKCS#7 padding.
void Encipher(Bytes& data, std::size_t start, const DataCodecSettings::CipherKey& key, const Iv& iv);
DecodedBytes Decipher(std::span<const std::uint8_t> data, const DataCodecSettings::CipherKey& key, const Iv& iv);
/// Deciphers in place.
DecodedBytes Decipher(DecodedBytes&& data, const DataCodecSettings::CipherKey& key, const Iv& iv);

}
