/*
 * Turns typed values into a compact byte stream. The public methods lead to private Write
 * overloads, which the compiler picks by the type of the value or of the field wrapper around it;
 * wrappers check their limits and then pass the content on to simpler overloads. Fixed-size values
 * and raw blocks end in Append, which fills a small buffer and spills into `bytes_`. The stream
 * holds no field names or types, so a reader must repeat the same sequence. Nothing is encoded
 * until Finish, which also starts the next payload.
 */
#pragma once
#include "api/kinds/FailureCode.h"
#include "base/BigInteger.h"
#include "base/Bytes.h"
#include "base/Result.h"
#include "core/ServiceContainer.h"
#include "persistence/streams/PayloadKind.h"
#include "persistence/streams/SerializableObject.h"
#include "persistence/streams/StoredField.h"
#include "persistence/streams/StreamMode.h"
#include <array>
#include <cstring>
#include <functional>
#include <string>

namespace game {

/// Writes fields for DataReader to read: the order of the calls is the format.
/// Throws DataFormatException for data that a reader would reject.
class DataWriter {
public:
    static constexpr FailureCode Failure = FailureCode::Stream;

    // Keeps a reference to `context`, which must outlive the writer, because Finish looks up the
    // key and the size limit there.
    explicit DataWriter(ServiceContainer& context, StreamMode mode = StreamMode::Plain);
    DataWriter(const DataWriter&) = delete;
    DataWriter& operator=(const DataWriter&) = delete;
    ServiceContainer& Context() const { return context_; }

    /// Writes the fields in order. Takes the same arguments as DataReader::Fields, so one function can list the fields for both.
    template <class... F> void Fields(const F&... fields) { (Write(fields), ...); }

    // The parameter types of these methods fix the stored width: WriteUShort(5) takes two bytes,
    // whereas Fields(5) deduces an int and takes four. Choose the call by the format, not by the
    // value.
    void WriteByte(std::uint8_t value) { Write(value); }
    void WriteBool(bool value) { Write(value); }
    void WriteUShort(std::uint16_t value) { Write(value); }
    void WriteInt(std::int32_t value) { Write(value); }
    void WriteUInt(std::uint32_t value) { Write(value); }
    void WriteLong(std::int64_t value) { Write(value); }
    void WriteULong(std::uint64_t value) { Write(value); }
    void WriteFloat(float value) { Write(value); }
    void WriteDouble(double value) { Write(value); }
    void WriteString(const std::string& value) { Write(value); }
    void WriteBigInteger(const BigInteger& value) { Write(value); }
    void WriteVector2(const engine::Vector2& value) { Write(value); }
    void WriteVector3(const engine::Vector3& value) { Write(value); }
    void WriteVector4(const engine::Vector4& value) { Write(value); }
    /// A colour written with `omitAlpha` is read by ReadColorRgb or ReadColor32Rgb.
    void WriteColor(const engine::Color& value, bool omitAlpha = false) { WriteColorAs(value, omitAlpha); }
    void WriteColor32(const engine::Color32& value, bool omitAlpha = false) { WriteColorAs(value, omitAlpha); }

    /// Writes the count, then the elements.
    template <class T> void WriteArray(const std::vector<T>& values);
    void WriteBytes(const Bytes& values) { WriteArray(values); }
    void WriteUShortArray(const std::vector<std::uint16_t>& values) { WriteArray(values); }
    /// `asUShort` stores only the low 16 bits of each value; the reader must pass the same flag.
    void WriteIntArray(const std::vector<std::int32_t>& values, bool asUShort = false);
    void WriteUIntArray(const std::vector<std::uint32_t>& values) { WriteArray(values); }
    void WriteLongArray(const std::vector<std::int64_t>& values) { WriteArray(values); }
    void WriteULongArray(const std::vector<std::uint64_t>& values) { WriteArray(values); }
    void WriteFloatArray(const std::vector<float>& values) { WriteArray(values); }
    void WriteDoubleArray(const std::vector<double>& values) { WriteArray(values); }
    void WriteStringArray(const std::vector<std::string>& values) { WriteArray(values); }
    // Each element has its own four-byte length after the array's count, so two integers of 3 and
    // 5 bytes take 4 + 7 + 9 = 20 bytes.
    void WriteBigIntegerArray(const std::vector<BigInteger>& values) { WriteArray(values); }
    void WriteVector2Array(const std::vector<engine::Vector2>& values) { WriteArray(values); }
    void WriteVector3Array(const std::vector<engine::Vector3>& values) { WriteArray(values); }
    void WriteVector4Array(const std::vector<engine::Vector4>& values) { WriteArray(values); }
    void WriteColorArray(const std::vector<engine::Color>& values, bool omitAlpha = false) { WriteColorsAs(values, omitAlpha); }
    void WriteColor32Array(const std::vector<engine::Color32>& values, bool omitAlpha = false) { WriteColorsAs(values, omitAlpha); }

    /// Writes the object's fields, without a header.
    template <SerializableObject T> void WriteObject(const T& object) { object.Write(*this); }
    template <SerializableObject T> void WriteObjectArray(const std::vector<T>& objects) { WriteArray(objects); }

    // Unlike the reader, the writer does not remember the version, and it has no effect on later
    // fields. They are written in the current layout, so `version` must be the one that describes
    // that layout.
    void WriteVersion(std::uint16_t version) { Write(version); }
    /// Writes a payload's kind and version.
    void WriteHeader(PayloadKind kind, std::uint16_t version) { Fields(kind, version); }

    /// Calls a write operation and returns a failed Outcome instead of throwing: `Try(&DataWriter::WriteInt, 5)`.
    template <class Operation, class... A> Outcome Try(Operation operation, const A&... arguments) {
        // A failure does not undo earlier output: in an array of texts, the count and the texts
        // before an overlong one stay written.
        return Attempt(ToStatus(Failure), [&] { std::invoke(operation, *this, arguments...); });
    }

    GroupedCount& Grouped() { return grouped_; }
    /// Returns the written bytes, encoded for the stream mode, and resets the writer. Throws above DataCodecSettings::maxDecodedSize.
    Bytes Finish();

private:
    template <RawValue T> void Write(T value) { Append(&value, sizeof value); }
    // Constrained to exactly bool, so nothing converts to it silently. With a plain bool
    // parameter, a string literal would become a flag, since that conversion is preferred over the
    // one to std::string.
    template <std::same_as<bool> T> void Write(T value) { Write(std::uint8_t(value)); }
    void Write(const std::string& value);
    void Write(const BigInteger& value);
    void Write(const TypedValue& identity) { Write(identity.GetText()); }
    template <SerializableObject T> void Write(const T& object) { object.Write(*this); }
    template <class Array> void Write(const Limited<Array>& field) {
        RequireCount(field.array.size(), field.limit);
        WriteArray(field.array);
    }
    template <class Array> void Write(const ByteCounted<Array>& field) {
        // Must come before the cast below, which would turn a count of 256 into 0.
        RequireCount(field.array.size(), 255);
        WriteByte(std::uint8_t(field.array.size()));
        for (auto& value : field.array) Write(value);
    }
    template <class T> void Write(const Optional<T>& field) { WriteIfPresent(bool(field.value), field.value); }
    template <class T> void Write(const Nullable<T>& field) { WriteIfPresent(!field.value, field.value); }
    template <class Field> void Write(const MissingIn<Field>& field) { Write(field.field); }
    // Writes nothing, but has to exist so that a field list shared with the reader compiles for
    // the writer too.
    template <class T> void Write(const OnlyIn<T>&) {}
    template <class T> void Write(const Finite<T>& field) {
        RequireFinite(field.number);
        Write(field.number);
    }
    template <class Array> void Write(const FiniteArray<Array>& field) {
        for (auto number : field.array) RequireFinite(number);
        // The cast selects the overload for Limited, which checks the length and writes the array.
        // Without it, this overload would call itself endlessly.
        Write(static_cast<const Limited<Array>&>(field));
    }
    // `flag` is only what gets stored; whether a value follows depends on `value` itself. A
    // present 32-bit 7 takes five bytes either way, starting with 1 for Optional and with 0 for
    // Nullable.
    template <class T> void WriteIfPresent(bool flag, const T& value) {
        Write(flag);
        if (value) Write(*value);
    }

    template <class C> void WriteColorAs(const C& value, bool omitAlpha) {
        if (omitAlpha) Fields(value.r, value.g, value.b);
        else Write(value);
    }
    template <class C> void WriteColorsAs(const std::vector<C>& values, bool omitAlpha) {
        WriteCount(values.size());
        for (auto& value : values) WriteColorAs(value, omitAlpha);
    }
    void WriteCount(std::size_t count);
    static void RequireCount(std::size_t count, std::int32_t limit);
    void Append(const void* bytes, std::size_t count) {
        // `bufferUsed_` never exceeds the buffer's size, so the subtraction cannot wrap. With
        // 2,040 bytes used, 8 more still fit exactly, while 9 go to AppendUnbuffered.
        if (buffer_.size() - bufferUsed_ < count) return AppendUnbuffered(bytes, count);
        std::memcpy(buffer_.data() + bufferUsed_, bytes, count);
        bufferUsed_ += count;
    }
    void AppendUnbuffered(const void* bytes, std::size_t count);
    void Flush();
    void Begin();

    ServiceContainer& context_;
    Bytes bytes_;                             ///< everything flushed so far
    std::array<std::uint8_t, 2048> buffer_;   ///< collects small fields, which is cheaper than growing `bytes_` for each
    std::size_t bufferUsed_ = 0;
    GroupedCount grouped_;
    StreamMode mode_;
};

template <class T> void DataWriter::WriteArray(const std::vector<T>& values) {
    WriteCount(values.size());
    if constexpr (RawValue<T>) {
        // Raw elements are copied as one block. An empty vector may have a null data pointer,
        // which memcpy must not receive even for zero bytes.
        if (!values.empty()) Append(values.data(), values.size() * sizeof(T));
    } else {
        for (auto& value : values) Write(value);
    }
}

}
