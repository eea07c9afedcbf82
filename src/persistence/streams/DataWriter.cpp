/*
 * Implements the writer's buffering, its length-prefixed values and the final encoding. Fields
 * gather in a small buffer and move to `bytes_` when it runs out of room. Finish takes those
 * bytes, resets the writer and then compresses or enciphers them as the mode asks. DataReader
 * mirrors these steps, so a change to a length prefix or to the encoding order needs the same
 * change there.
 */
#include "persistence/streams/DataWriter.h"
#include "persistence/streams/DataCodec.h"
#include "text/language/Utf8.h"
#include <algorithm>
#include <limits>

namespace game {

DataWriter::DataWriter(ServiceContainer& context, StreamMode mode) : context_(context), mode_(mode) {
    RequireKnownMode(mode);
    Begin();
}

void DataWriter::AppendUnbuffered(const void* bytes, std::size_t count) {
    // The buffered bytes were written earlier than these and must go first.
    Flush();
    auto first = static_cast<const std::uint8_t*>(bytes);
    bytes_.insert(bytes_.end(), first, first + count);
}
void DataWriter::Flush() { bytes_.insert(bytes_.end(), buffer_.data(), buffer_.data() + std::exchange(bufferUsed_, 0)); }

void DataWriter::RequireCount(std::size_t count, std::int32_t limit) {
    // A negative limit counts as 0; cast directly, it would become a huge one.
    if (count > std::size_t(std::max(limit, 0))) throw DataFormatException("A list is too long to be stored.");
}
void DataWriter::WriteCount(std::size_t count) {
    RequireCount(count, std::numeric_limits<std::int32_t>::max());
    WriteInt(std::int32_t(count));
}

void DataWriter::Write(const std::string& value) {
    if (!IsValidUtf8(value)) return Write(ToValidUtf8(value));
    RequireCount(value.size(), MaxStringLength);
    auto length = std::uint32_t(value.size());
    // Stores seven bits per byte, lowest first, with the high bit set while more follow: length
    // 300 becomes 0xAC 0x02.
    for (; length >= 0x80; length >>= 7) WriteByte(std::uint8_t(length | 0x80));
    WriteByte(std::uint8_t(length));
    Append(value.data(), value.size());
}
void DataWriter::Write(const BigInteger& value) {
    auto bytes = value.ToBytes();
    RequireCount(bytes.size(), MaxBigIntegerLength);
    WriteBytes(bytes);
}
void DataWriter::WriteIntArray(const std::vector<std::int32_t>& values, bool asUShort) {
    if (!asUShort) return WriteArray(values);
    WriteCount(values.size());
    // 70,000 comes back as 4,464, and -1 as 65,535.
    for (auto value : values) WriteUShort(std::uint16_t(value));
}

/// StreamMode::Enciphered enciphers in place, so the buffer starts with space for the initialisation vector.
static std::size_t HeaderLength(StreamMode mode) { return mode == StreamMode::Enciphered ? codec::IvLength : 0; }

void DataWriter::Begin() {
    bytes_.resize(HeaderLength(mode_));
    grouped_ = {};
}

Bytes DataWriter::Finish() {
    Flush();
    auto written = std::exchange(bytes_, {});
    // Resetting before the length check leaves the writer ready for a new payload even when that
    // check throws.
    Begin();
    if (mode_ == StreamMode::Plain) return written;

    auto& settings = DataCodecSettings::Of(context_);
    codec::RequireLength(written.size() - HeaderLength(mode_), settings.maxDecodedSize);
    if (mode_ == StreamMode::Compressed) {
        Bytes stored;
        codec::Compress(written, stored);
        return stored;
    }

    auto& key = settings.key;
    auto iv = codec::GenerateIv();
    if (mode_ == StreamMode::Enciphered) {
        std::copy(iv.begin(), iv.end(), written.begin());
        codec::Encipher(written, iv.size(), key, iv);
        return written;
    }
    // The initialisation vector stays unencoded at the front, where the reader takes it before
    // undoing anything else.
    Bytes stored(iv.begin(), iv.end());
    if (mode_ == StreamMode::CompressedEnciphered) {
        codec::Compress(written, stored);
        codec::Encipher(stored, iv.size(), key, iv);
    } else {
        codec::Encipher(written, 0, key, iv);
        codec::Compress(written, stored);
    }
    return stored;
}

}
