#pragma once
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"

namespace game {

/// Implements Write and Read for a type that lists its fields once:
///
///     struct Candle : StoredObject<Candle> {
///         float height = 1;
///         bool isLit = false;
///         static void Fields(auto& stream, auto& candle) { stream.Fields(candle.height, MissingIn{{0, 3}, candle.isLit}); }
///     };
template <class T> struct StoredObject {
    bool operator==(const StoredObject&) const = default;

    void Write(DataWriter& writer) const { T::Fields(writer, static_cast<const T&>(*this)); }
    static T Read(DataReader& reader, std::uint16_t) {
        T object;
        T::Fields(reader, object);
        return object;
    }
};

}
