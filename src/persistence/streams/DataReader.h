#pragma once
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
/// Raises DataFormatException for what can't be, EndOfDataError where the data ends too early; a promised length costs no memory before it is met.
class DataReader {
public:
    static constexpr std::uint8_t FailureCode = 4;

    /// Plain data is read where it lies, so it has to outlive the reader; the other modes are decoded here and now.
    DataReader(ServiceContainer& context, std::span<const std::uint8_t> data, StreamMode mode = StreamMode::Plain);
    DataReader(ServiceContainer&, Bytes&&, StreamMode = StreamMode::Plain) = delete;
    DataReader(const DataReader&) = delete;
    DataReader& operator=(const DataReader&) = delete;
    ServiceContainer& Context() const { return context_; }

    /// Fields in stored order. The same line serves the writer.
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

    /// A count, then the elements. More than `maxCount` are refused; a negative count means none.
    template <class T> std::vector<T> ReadArray(std::int32_t maxCount);
    Bytes ReadBytes(std::int32_t maxLength) { return ReadArray<std::uint8_t>(maxLength); }
    std::vector<std::uint16_t> ReadUShortArray(std::int32_t maxCount) { return ReadArray<std::uint16_t>(maxCount); }
    /// `asUShort` as it was written.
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

    /// An object inside the one being read: it gets the version of what is around it.
    template <SerializableObject T> T ReadObject() { return ReadObject<T>(version_); }
    /// The same with a version of the caller's choice.
    template <SerializableObject T> T ReadObject(std::uint16_t version) {
        auto outer = std::exchange(version_, version);
        T object = T::Read(*this, version);
        version_ = outer;
        return object;
    }
    /// Unlike other arrays, a negative count is refused.
    template <SerializableObject T> std::vector<T> ReadObjectArray(std::int32_t maxCount) { return ReadArray<T>(maxCount); }

    /// The version that an object writes before its fields, refused when it is newer than this game. Objects inside it are read as of this version.
    std::uint16_t ReadVersion(std::uint16_t newest);
    /// The start of a payload: its kind, which has to be the expected one, then its version.
    std::uint16_t ReadHeader(PayloadKind expected, std::uint16_t newest);

    /// Any operation with its arguments, answering a failure in place of an error: `Try(&DataReader::ReadBytes, 100)`.
    template <class Operation, class... A> auto Try(Operation operation, const A&... arguments) {
        return AttemptValue(FailureCode, [&] { return std::invoke(operation, *this, arguments...); });
    }

    /// Decoded bytes read so far, and those that are left.
    std::size_t Position() const { return std::size_t(at_ - data_.data()); }
    std::size_t Remaining() const { return data_.size() - Position(); }
    /// For owners who take bytes behind the last field for damage.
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

    template <RawValue T> void Read(T& value) { Take(&value, sizeof value); }
    void Read(bool& value) { value = ReadByte() != 0; }
    void Read(std::string& value);
    void Read(BigInteger& value);
    void Read(TypedValue& identity) { identity = TypedValue::Parse(ReadString()); }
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

    /// `elementSize` is the least that an element takes: 0 for objects, whose count is never negative.
    std::size_t ReadCount(std::int32_t maxCount, std::size_t elementSize);
    void Take(void* target, std::size_t count) {
        if (Remaining() < count) throw EndOfDataError();
        std::memcpy(target, at_, count);
        at_ += count;
    }

    ServiceContainer& context_;
    codec::DecodedBytes decoded_;
    std::span<const std::uint8_t> data_;
    const std::uint8_t* at_;
    std::uint16_t version_ = 0;
};

template <class T> std::vector<T> DataReader::ReadArray(std::int32_t maxCount) {
    std::vector<T> values;
    if constexpr (RawValue<T>) {
        values.resize(ReadCount(maxCount, sizeof(T)));
        if (!values.empty()) Take(values.data(), values.size() * sizeof(T));
    } else {
        auto count = ReadCount(maxCount, SerializableObject<T> ? 0 : 1);
        values.reserve(
            std::min(count, Remaining() / sizeof(T) + 1));   // no more memory than there is data; then it grows with what is read
        for (; count > 0; --count) values.push_back(Next<T>());
    }
    return values;
}

}
