/*
 * Turns stored bytes back into typed values. Decode first undoes the stream mode, reversing the
 * steps of DataWriter::Finish, and the constructor sets a cursor at the start of the result. Reads
 * of counts and texts compare the stored length with a limit and with the remaining bytes before
 * the cursor moves over the content. ReadVersion, also called by ReadHeader, sets the version that
 * decides which versioned fields later reads expect.
 */
#include "persistence/streams/DataReader.h"
#include "base/EnumName.h"
#include "persistence/streams/DataCodec.h"
#include "text/language/Utf8.h"

namespace game {

static_assert(std::endian::native == std::endian::little, "Numbers are copied from memory, and the format is little-endian.");

static void RequireAvailable(bool isAvailable) {
    if (!isAvailable) throw DataFormatException("A length in the data exceeds the remaining bytes.");
}

/// Returns the decoded bytes, or none for plain data, which is read in place.
static codec::DecodedBytes Decode(ServiceContainer& context, std::span<const std::uint8_t> data, StreamMode mode) {
    RequireKnownMode(mode);
    if (mode == StreamMode::Plain) return {};
    // Plain data has already returned, so an empty plain stream is accepted and simply has nothing
    // to read.
    if (data.empty()) throw ResultException("There is no data.", ErrorKind::UnreadableData);
    auto& settings = DataCodecSettings::Of(context);
    auto maxSize = settings.maxDecodedSize;
    // Refuses input longer than `maxSize` bytes could encode to, before any decoding work is spent
    // on it.
    codec::RequireLength(data.size(), codec::MaxEncodedLength(maxSize));
    if (mode == StreamMode::Compressed) return codec::Decompress(data, maxSize);

    if (data.size() <= codec::IvLength) throw EndOfDataError();
    codec::Iv iv;
    std::copy_n(data.begin(), iv.size(), iv.begin());
    data = data.subspan(iv.size());
    if (mode == StreamMode::CompressedEnciphered) return codec::Decompress(codec::Decipher(data, settings.key, iv), maxSize);

    // In the last mode the decompressed bytes are still enciphered, so they may exceed the limit
    // by a block of padding. The exact limit is checked after deciphering.
    auto maxPaddedSize = std::max(maxSize, maxSize + codec::BlockLength);   // the sum wraps for a limit near SIZE_MAX
    auto decoded = mode == StreamMode::Enciphered ? codec::Decipher(data, settings.key, iv)
                                                  : codec::Decipher(codec::Decompress(data, maxPaddedSize), settings.key, iv);
    codec::RequireLength(decoded.size(), maxSize);
    return decoded;
}

// `data_` may view `decoded_`, and `cursor_` points into `data_`, so the class must keep declaring
// them in that order.
DataReader::DataReader(ServiceContainer& context, std::span<const std::uint8_t> data, StreamMode mode)
    : context_(context), decoded_(Decode(context, data, mode)), data_(mode == StreamMode::Plain ? data : decoded_), cursor_(data_.data()) {}

std::size_t DataReader::ReadCount(std::int32_t maxCount, std::size_t minElementSize, NegativeCount negative) {
    auto count = ReadInt();
    if (count < 0 && negative == NegativeCount::Throws) throw DataFormatException();
    if (count <= 0) return 0;
    if (count > maxCount) throw DataFormatException("A list in the data is too long.");
    // For four-byte elements, a count of 1,000 with 3,999 bytes left throws here, before the
    // caller allocates. A minimum size of 0, used for objects because they may take no bytes,
    // passes for any count.
    RequireAvailable(std::size_t(count) * minElementSize <= Remaining());
    return std::size_t(count);
}

std::string_view DataReader::NextText() {
    std::uint32_t length = 0;
    for (int shift = 0;; shift += 7) {
        auto part = ReadByte();
        // The fifth byte may only add bits 28 to 30, which keeps the length within 31 bits. The
        // test also rejects a continuation bit there, so the loop ends after five bytes at most.
        if (shift == 28 && part > 0x07) throw DataFormatException();
        length |= std::uint32_t(part & 0x7F) << shift;
        if (part < 0x80) break;
    }
    if (length > MaxStringLength) throw DataFormatException("A text in the data is too long.");
    RequireAvailable(length <= Remaining());
    const std::string_view text(reinterpret_cast<const char*>(cursor_), length);
    cursor_ += length;
    return text;
}
void DataReader::Read(std::string& value) {
    const auto text = NextText();
    if (IsValidUtf8(text)) value = text;
    else value = ToValidUtf8(text);
}
void DataReader::Read(TypedValue& identity) {
    const auto text = NextText();
    identity = IsValidUtf8(text) ? TypedValue::Parse(text) : TypedValue::Parse(ToValidUtf8(text));
}
BigInteger DataReader::NextBigInteger(NegativeCount negative) {
    auto length = ReadCount(MaxBigIntegerLength, 1, negative);
    auto value = BigInteger::FromBytes(cursor_, length);
    // ReadCount has checked that `length` bytes remain, so the cursor cannot pass the end.
    cursor_ += length;
    return value;
}
std::vector<std::int32_t> DataReader::ReadIntArray(std::int32_t maxCount, bool asUShort) {
    if (!asUShort) return ReadArray<std::int32_t>(maxCount);
    auto values = ReadArray<std::uint16_t>(maxCount);
    return {values.begin(), values.end()};
}

std::uint16_t DataReader::ReadVersion(std::uint16_t newest) {
    auto version = ReadUShort();
    if (version > newest) throw UnsupportedVersionException();
    return version_ = version;
}
std::uint16_t DataReader::ReadHeader(PayloadKind expected, std::uint16_t newest) {
    auto kind = Next<PayloadKind>();
    if (kind != expected) {
        auto name = EnumName(kind);
        throw DataFormatException(
            "The data holds another kind of payload: " + (name.empty() ? std::to_string(int(kind)) : std::string(name)) + ".");
    }
    return ReadVersion(newest);
}

void DataReader::CheckAtEnd() const {
    if (Remaining()) throw DataFormatException("The data has unexpected bytes at its end.");
}

}
