/*
 * Compresses, decompresses, enciphers and deciphers whole buffers with zlib and OpenSSL. Compress
 * and Decompress share one pattern: run zlib until the stream ends, and enlarge the output through
 * Grow whenever it is full. Both Decipher overloads and Encipher go through RunCipher and differ
 * in how they size the buffer around it. Lengths are checked against a 32-bit limit before they
 * are narrowed to the libraries' integer types.
 */
#include "persistence/streams/DataCodec.h"
#include "base/Errors.h"
#include <algorithm>
#include <limits>
#include <memory>
#include <new>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <zlib.h>

namespace game::codec {

static constexpr std::size_t MaxLength = std::numeric_limits<std::int32_t>::max();   // stored lengths are 32-bit
// For zlib, 15 is the largest window, 32 KB, and adding 16 selects the gzip format over the zlib
// one.
static constexpr int GzipWindow = 15 + 16;

void RequireLength(std::size_t length, std::size_t maxLength) {
    if (length > maxLength) throw DataFormatException("There is more data than a file may hold.");
}

std::size_t MaxEncodedLength(std::size_t decodedLength) {
    constexpr std::size_t HeadersAndPadding = 1024;
    auto overhead = decodedLength / 1000 + HeadersAndPadding;   // random bytes grow by 0.03 % when they are compressed
    // The cap keeps the sum from wrapping around for lengths near the maximum. For 1,000,000 bytes
    // the overhead is 1000 + 1024, which gives 1,002,024.
    return decodedLength + std::min(overhead, std::numeric_limits<std::size_t>::max() - decodedLength);
}

/// Doubles a buffer of which `used` bytes are filled, up to `capacity`. Throws when it cannot grow.
static void Grow(auto& bytes, std::size_t used, std::size_t capacity) {
    // At least one more byte must fit, or the caller's loop would never advance. Within the
    // capacity, 100 used bytes grow to 1024 and 4000 to 8000.
    RequireLength(used + 1, capacity);
    bytes.resize(std::min(std::max<std::size_t>(used * 2, 1024), capacity));
}

void Compress(std::span<const std::uint8_t> data, Bytes& target) {
    RequireLength(data.size(), MaxLength);
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GzipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK) throw std::bad_alloc();
    std::unique_ptr<z_stream, decltype(&deflateEnd)> end(&stream, deflateEnd);
    stream.next_in = const_cast<std::uint8_t*>(data.data());
    stream.avail_in = uInt(data.size());
    // Output starts behind the bytes that target already holds; these stay in place and count
    // towards MaxLength.
    auto used = target.size();
    target.resize(used + data.size() / 4 + 64);
    for (;;) {
        // Set anew in each pass, because growing the buffer may move it.
        stream.next_out = target.data() + used;
        stream.avail_out = uInt(target.size() - used);
        auto status = deflate(&stream, Z_FINISH);
        used = stream.next_out - target.data();
        if (status == Z_STREAM_END) break;
        Grow(target, used, MaxLength);
    }
    target.resize(used);
}

/// Returns the length in the gzip trailer, capped at a typical compression ratio so that a forged trailer cannot force a large allocation.
static std::size_t EstimateDecompressedLength(std::span<const std::uint8_t> data) {
    // Too short for a trailer. The result is only a first guess, as the loop in Decompress grows
    // the buffer when needed.
    if (data.size() < 4) return 0;
    auto trailer = data.last(4);
    // The length is little-endian: the bytes 0, 16, 0, 0 mean 4096. With 100 bytes of input, the
    // cap below reduces that to 800.
    auto declared = std::size_t(trailer[0]) | std::size_t(trailer[1]) << 8 | std::size_t(trailer[2]) << 16 | std::size_t(trailer[3]) << 24;
    return std::min(declared, data.size() * 8);
}

DecodedBytes Decompress(std::span<const std::uint8_t> data, std::size_t maxLength) {
    RequireLength(data.size(), MaxLength);
    z_stream stream{};
    if (inflateInit2(&stream, GzipWindow) != Z_OK) throw std::bad_alloc();
    std::unique_ptr<z_stream, decltype(&inflateEnd)> end(&stream, inflateEnd);
    stream.next_in = const_cast<std::uint8_t*>(data.data());
    stream.avail_in = uInt(data.size());
    // both sizes have a spare byte, so that output of exactly that length ends without another pass
    auto capacity = std::min(maxLength, MaxLength) + 1;
    DecodedBytes result(std::min(EstimateDecompressedLength(data) + 1, capacity));
    std::size_t used = 0;
    for (;;) {
        stream.next_out = result.data() + used;
        stream.avail_out = uInt(result.size() - used);
        auto status = inflate(&stream, Z_NO_FLUSH);
        used = stream.next_out - result.data();
        if (status == Z_STREAM_END) break;
        if (status == Z_MEM_ERROR) throw std::bad_alloc();
        // Z_BUF_ERROR only means that no progress was possible. The next check tells whether input
        // or output space was lacking; empty input ends there as truncated data.
        if (status != Z_OK && status != Z_BUF_ERROR) throw DataFormatException();
        if (stream.avail_out > 0) throw EndOfDataError();   // the output has space left, so the input ran out
        Grow(result, used, capacity);
    }
    // The spare byte lets the output exceed the limit by one: with a limit of 10, a stream of 11
    // bytes can end normally and is rejected here.
    RequireLength(used, maxLength);
    result.resize(used);
    return result;
}

Iv GenerateIv() {
    Iv iv;
    // RAND_bytes reports success only with 1; on failure the buffer must not be used as a vector.
    if (RAND_bytes(iv.data(), iv.size()) != 1) throw Error("The system's random number generator failed.");
    return iv;
}

/// Enciphers or deciphers `from` into `to`, which may be the same buffer. Returns the number of bytes written.
static std::size_t RunCipher(bool encipher, std::span<const std::uint8_t> from, std::uint8_t* to, const DataCodecSettings::CipherKey& key,
                             const Iv& iv) {
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    if (!context) throw std::bad_alloc();
    int length = 0, last = 0;
    // Update can hold back a block that Final then writes, so the two lengths are added. When
    // deciphering, Final also checks the padding, so a wrong key or damaged data can fail there.
    if (EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, key.data(), iv.data(), encipher) != 1 ||
        EVP_CipherUpdate(context.get(), to, &length, from.data(), int(from.size())) != 1 ||
        EVP_CipherFinal_ex(context.get(), to + length, &last) != 1)
        throw DataFormatException();
    return std::size_t(length) + std::size_t(last);
}

// Requires start to be at most data.size(), because the subtraction is unsigned.
void Encipher(Bytes& data, std::size_t start, const DataCodecSettings::CipherKey& key, const Iv& iv) {
    auto length = data.size() - start;
    RequireLength(data.size() + BlockLength, MaxLength);
    // PKCS#7 adds 1 to 16 bytes: a length of 20 grows to 32, and 32 grows to 48. The old length is
    // kept, since the cipher must read only the real data and writes the padding itself.
    data.resize(data.size() + BlockLength - length % BlockLength);
    RunCipher(true, {data.data() + start, length}, data.data() + start, key, iv);
}

static void RequireWholeBlocks(std::size_t length) {
    RequireLength(length, MaxLength);
    // Padding makes enciphered data at least one block long, so an empty buffer or one of 40 bytes
    // must have been cut off.
    if (length == 0 || length % BlockLength) throw EndOfDataError();
}

DecodedBytes Decipher(std::span<const std::uint8_t> data, const DataCodecSettings::CipherKey& key, const Iv& iv) {
    RequireWholeBlocks(data.size());
    DecodedBytes result(data.size());
    // The buffer starts at the enciphered size, which the plain bytes can't exceed, and then
    // shrinks to drop the padding.
    result.resize(RunCipher(false, data, result.data(), key, iv));
    return result;
}
DecodedBytes Decipher(DecodedBytes&& data, const DataCodecSettings::CipherKey& key, const Iv& iv) {
    RequireWholeBlocks(data.size());
    data.resize(RunCipher(false, data, data.data(), key, iv));
    // Hands the caller's buffer on without copying it.
    return std::move(data);
}

}
