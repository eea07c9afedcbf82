#pragma once
#include "api/kinds/FailureCode.h"
#include "base/BigInteger.h"
#include "base/Bytes.h"
#include "base/Result.h"
#include "core/ServiceContainer.h"
#include "persistence/streams/DataCodec.h"
#include "persistence/streams/PayloadKind.h"
#include "persistence/streams/SerializableObject.h"
#include "persistence/streams/StoredField.h"
#include "persistence/streams/StreamMode.h"
#include <algorithm>
#include <cstring>
#include <functional>
#include <span>
#include <string>
#include <utility>

namespace game {

/// Reads fields in the order in which a DataWriter wrote them.
/// Throws DataFormatException for invalid data and EndOfDataError for truncated data. Lengths are checked before memory is allocated.
class DataReader {
public:
    static constexpr FailureCode Failure = FailureCode::Stream;

    /// Plain data is read in place and must outlive the reader. In the other modes the constructor decodes all of it.
    DataReader(ServiceContainer& context, std::span<const std::uint8_t> data, StreamMode mode = StreamMode::Plain);
    DataReader(ServiceContainer&, Bytes&&, StreamMode = StreamMode::Plain) = delete;
    DataReader(const DataReader&) = delete;
    DataReader& operator=(const DataReader&) = delete;
    ServiceContainer& Context() const { return context_; }

    /// Reads the fields in order. Takes the same arguments as DataWriter::Fields.
    template <class... F> void Fields(F&&... fields) { (Read(fields), ...); }

    std::uint8_t ReadByte() { return Next<std::uint8_t>(); }
    bool ReadBool() { return Next<bool>(); }
    std::uint16_t ReadUShort() { return Next<std::uint16_t>(); }
    std::int32_t ReadInt() { return Next<std::int32_t>(); }
    std::uint32_t ReadUInt() { return Next<std::uint32_t>(); }
    std::int64_t ReadLong() { return Next<std::int64_t>(); }
    std::uint64_t ReadULong() { return Next<std::uint64_t>(); }
    float ReadFloat() { return Next<float>(); }
    double ReadDouble() { return Next<double>(); }
    std::string ReadString() { return Next<std::string>(); }
    BigInteger ReadBigInteger() { return Next<BigInteger>(); }
    engine::Vector2 ReadVector2() { return Next<engine::Vector2>(); }
    engine::Vector3 ReadVector3() { return Next<engine::Vector3>(); }
    engine::Vector4 ReadVector4() { return Next<engine::Vector4>(); }
    engine::Color ReadColor() { return Next<engine::Color>(); }
    engine::Color32 ReadColor32() { return Next<engine::Color32>(); }
    engine::Color ReadColorRgb(float alpha) { return ReadRgb<engine::Color>(alpha); }
    engine::Color32 ReadColor32Rgb(std::uint8_t alpha) { return ReadRgb<engine::Color32>(alpha); }

    enum class NegativeCount : std::uint8_t { MeansZero, Throws };
    /// Reads an element count. Throws when it exceeds `maxCount`, or when the remaining data is too short for that many elements.
    std::size_t ReadCount(std::int32_t maxCount, std::size_t minElementSize, NegativeCount negative = NegativeCount::MeansZero);
    /// Reads a count, then the elements. Throws for a count above `maxCount`; a negative count gives an empty array.
    template <class T> std::vector<T> ReadArray(std::int32_t maxCount);
    Bytes ReadBytes(std::int32_t maxLength) { return ReadArray<std::uint8_t>(maxLength); }
    std::vector<std::uint16_t> ReadUShortArray(std::int32_t maxCount) { return ReadArray<std::uint16_t>(maxCount); }
    /// `asUShort` must match what the writer used.
    std::vector<std::int32_t> ReadIntArray(std::int32_t maxCount, bool asUShort = false);
    std::vector<std::uint32_t> ReadUIntArray(std::int32_t maxCount) { return ReadArray<std::uint32_t>(maxCount); }
    std::vector<std::int64_t> ReadLongArray(std::int32_t maxCount) { return ReadArray<std::int64_t>(maxCount); }
    std::vector<std::uint64_t> ReadULongArray(std::int32_t maxCount) { return ReadArray<std::uint64_t>(maxCount); }
    std::vector<float> ReadFloatArray(std::int32_t maxCount) { return ReadArray<float>(maxCount); }
    std::vector<double> ReadDoubleArray(std::int32_t maxCount) { return ReadArray<double>(maxCount); }
    std::vector<std::string> ReadStringArray(std::int32_t maxCount) { return ReadArray<std::string>(maxCount); }
    std::vector<BigInteger> ReadBigIntegerArray(std::int32_t maxCount) { return ReadArray<BigInteger>(maxCount); }
    std::vector<engine::Vector2> ReadVector2Array(std::int32_t maxCount) { return ReadArray<engine::Vector2>(maxCount); }
    std::vector<engine::Vector3> ReadVector3Array(std::int32_t maxCount) { return ReadArray<engine::Vector3>(maxCount); }
    std::vector<engine::Vector4> ReadVector4Array(std::int32_t maxCount) { return ReadArray<engine::Vector4>(maxCount); }
    std::vector<engine::Color> ReadColorArray(std::int32_t maxCount) { return ReadArray<engine::Color>(maxCount); }
    std::vector<engine::Color32> ReadColor32Array(std::int32_t maxCount) { return ReadArray<engine::Color32>(maxCount); }
    std::vector<engine::Color> ReadColorRgbArray(std::int32_t maxCount, float alpha) {
        return ReadRgbArray<engine::Color>(maxCount, alpha);
    }
    std::vector<engine::Color32> ReadColor32RgbArray(std::int32_t maxCount, std::uint8_t alpha) {
        return ReadRgbArray<engine::Color32>(maxCount, alpha);
    }

    /// Reads a nested object with the version of the enclosing one.
    template <SerializableObject T> T ReadObject() { return ReadObject<T>(version_); }
    /// Reads an object with an explicit version.
    template <SerializableObject T> T ReadObject(std::uint16_t version) {
        auto outer = std::exchange(version_, version);
        T object = T::Read(*this, version);
        version_ = outer;
        return object;
    }
    /// Unlike the other array reads, this throws for a negative count.
    template <SerializableObject T> std::vector<T> ReadObjectArray(std::int32_t maxCount) { return ReadArray<T>(maxCount); }

    /// Reads an object's version, which then applies to its nested objects. Throws UnsupportedVersionException above `newest`.
    std::uint16_t ReadVersion(std::uint16_t newest);
    /// Reads a payload's kind and version and returns the version. Throws when the kind is not `expected`.
    std::uint16_t ReadHeader(PayloadKind expected, std::uint16_t newest);

    /// Calls a read operation and returns a failed Result instead of throwing: `Try(&DataReader::ReadBytes, 100)`.
    template <class Operation, class... A> auto Try(Operation operation, const A&... arguments) {
        return AttemptValue(ToStatus(Failure), [&] { return std::invoke(operation, *this, arguments...); });
    }

    /// The number of decoded bytes read so far.
    std::size_t Position() const { return std::size_t(cursor_ - data_.data()); }
    std::size_t Remaining() const { return data_.size() - Position(); }
    GroupedCount& Grouped() { return grouped_; }
    /// Throws DataFormatException when unread bytes remain.
    void CheckAtEnd() const;

private:
    template <class T> T Next() {
        if constexpr (SerializableObject<T>) {
            return ReadObject<T>();
        } else {
            T value;
            Read(value);
            return value;
        }
    }
    template <class C> C ReadRgb(decltype(C::a) alpha) {
        C color;
        Fields(color.r, color.g, color.b);
        color.a = alpha;
        return color;
    }
    template <class C> std::vector<C> ReadRgbArray(std::int32_t maxCount, decltype(C::a) alpha) {
        std::vector<C> colors(ReadCount(maxCount, 3 * sizeof alpha));
        for (auto& color : colors) color = ReadRgb<C>(alpha);
        return colors;
    }

    template <RawValue T> void Read(T& value) { ReadRaw(&value, sizeof value); }
    void Read(bool& value) { value = ReadByte() != 0; }
    void Read(std::string& value);
    void Read(BigInteger& value) { value = NextBigInteger(NegativeCount::MeansZero); }
    void Read(TypedValue& identity);
    template <SerializableObject T> void Read(T& object) { object = ReadObject<T>(); }
    template <class T> void Read(const Limited<std::vector<T>>& field) { field.array = ReadArray<T>(field.limit); }
    template <class T> void Read(const ByteCounted<std::vector<T>>& field) {
        field.array.clear();
        for (auto count = ReadByte(); count > 0; --count) field.array.push_back(Next<T>());
    }
    template <class T> void Read(const Optional<T>& field) { ReadIfPresent(ReadBool(), field.value); }
    template <class T> void Read(const Nullable<T>& field) { ReadIfPresent(!ReadBool(), field.value); }
    template <class Field> void Read(const MissingIn<Field>& field) {
        if (!field.versions.Contains(version_)) Read(field.field);
    }
    template <class T> void Read(const OnlyIn<T>& field) {
        if (field.versions.Contains(version_)) Next<T>();
    }
    template <class T> void Read(const Finite<T>& field) {
        Read(field.number);
        RequireFinite(field.number);
    }
    template <class T> void Read(const FiniteArray<std::vector<T>>& field) {
        field.array = ReadArray<T>(field.limit);
        for (auto number : field.array) RequireFinite(number);
    }
    template <class T> void ReadIfPresent(bool present, std::optional<T>& value) {
        if (present) value = Next<T>();
        else value.reset();
    }

    /// Returns the bytes of a text, which may be invalid UTF-8, in place.
    std::string_view NextText();
    BigInteger NextBigInteger(NegativeCount negative);
    void ReadRaw(void* target, std::size_t count) {
        if (Remaining() < count) throw EndOfDataError();
        std::memcpy(target, cursor_, count);
        cursor_ += count;
    }

    ServiceContainer& context_;
    codec::DecodedBytes decoded_;
    std::span<const std::uint8_t> data_;
    const std::uint8_t* cursor_;
    GroupedCount grouped_;
    std::uint16_t version_ = 0;
};

template <class T> std::vector<T> DataReader::ReadArray(std::int32_t maxCount) {
    std::vector<T> values;
    if constexpr (RawValue<T>) {
        values.resize(ReadCount(maxCount, sizeof(T)));
        if (!values.empty()) ReadRaw(values.data(), values.size() * sizeof(T));
    } else {
        auto count = SerializableObject<T> ? ReadCount(maxCount, 0, NegativeCount::Throws) : ReadCount(maxCount, 1);
        // the count is unverified, so reserve no more than the remaining data could fill
        values.reserve(std::min(count, Remaining() / sizeof(T) + 1));
        for (; count > 0; --count) {
            if constexpr (std::is_same_v<T, BigInteger>) values.push_back(NextBigInteger(NegativeCount::Throws));
            else values.push_back(Next<T>());
        }
    }
    return values;
}

}
