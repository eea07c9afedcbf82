/*
 * Collects values in a buffer that is longer than its used part, and packs them at the end as the
 * mode asks. `Finish` cuts off the spare bytes, then compresses, enciphers or does both in the
 * mode's order.
 */
#include "persistence/DataWriter.h"
#include "persistence/DataCodec.h"
#include "persistence/Utf8.h"
#include <algorithm>
#include <limits>

namespace game {

// Doubling keeps reallocations rare, and a large request gets its full room: 250 used of 256 and
// 400 more give 650.
void DataWriter::Grow(std::size_t count) { bytes_.resize(std::max({bytes_.size() * 2, used_ + count, std::size_t(256)})); }

void DataWriter::RequireCount(std::size_t count, std::int32_t limit) {
    // A negative limit counts as 0; cast directly, it would become a huge one.
    if (count > std::size_t(std::max(limit, 0))) throw DataFormatException("There is more in a list than a file may hold.");
}
void DataWriter::WriteCount(std::size_t count) {
    RequireCount(count, std::numeric_limits<std::int32_t>::max());
    WriteInt(std::int32_t(count));
}

void DataWriter::Write(const std::string& value) {
    if (!IsValidUtf8(value)) return Write(ToValidUtf8(value));
    RequireCount(value.size(), std::numeric_limits<std::int32_t>::max());
    auto length = std::uint32_t(value.size());
    // Seven bits a byte, lowest first, with the top bit set while more follow: 300 becomes AC 02.
    for (; length >= 0x80; length >>= 7) WriteByte(std::uint8_t(length | 0x80));
    WriteByte(std::uint8_t(length));
    Put(value.data(), value.size());
}
void DataWriter::Write(const BigInteger& value) {
    auto bytes = value.ToBytes();
    RequireCount(bytes.size(), MaxBigIntegerLength);
    WriteBytes(bytes);
}
void DataWriter::WriteIntArray(const std::vector<std::int32_t>& values, bool asUShort) {
    if (!asUShort) return WriteArray(values);
    WriteCount(values.size());
    for (auto value : values) WriteUShort(std::uint16_t(value));
}

Bytes DataWriter::Finish() {
    // Leaves the writer empty, with buffer and count reset together.
    auto plain = std::exchange(bytes_, {});
    plain.resize(std::exchange(used_, 0));
    if (mode_ == StreamMode::Plain) return plain;

    Bytes stored;
    if (mode_ == StreamMode::Compressed) {
        codec::Compress(plain, stored);
        return stored;
    }
    auto settings = context_.Find<DataCodecSettings>();
    auto& key = settings ? settings->key : DataCodecSettings::DefaultKey;
    auto iv = codec::DrawIv();
    // The IV stands unenciphered at the front, as deciphering needs it first. Enciphering the rest
    // in place therefore starts behind it.
    stored.assign(iv.begin(), iv.end());
    if (mode_ == StreamMode::EncipheredCompressed) {
        codec::Encipher(plain, 0, key, iv);
        codec::Compress(plain, stored);
        return stored;
    }
    if (mode_ == StreamMode::CompressedEnciphered) codec::Compress(plain, stored);
    else stored.insert(stored.end(), plain.begin(), plain.end());
    codec::Encipher(stored, codec::IvLength, key, iv);
    return stored;
}

}
