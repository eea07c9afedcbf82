#pragma once
#include "base/Bytes.h"
#include "persistence/streams/StoredObject.h"

namespace game {

/// Returns the bytes of a string literal, including embedded zeros but not the terminator.
template <std::size_t N> Bytes BytesOf(const char (&literal)[N]) { return {literal, literal + N - 1}; }

/// Returns the stored form of an object.
template <class T> Bytes WriteToBytes(ServiceContainer& context, const T& object) {
    DataWriter writer(context);
    writer.WriteObject(object);
    return writer.Finish();
}
/// Reads an object that must fill all of the bytes.
template <class T> T ReadFromBytes(ServiceContainer& context, const Bytes& bytes, std::uint16_t version) {
    DataReader reader(context, bytes);
    auto object = reader.ReadObject<T>(version);
    reader.CheckAtEnd();
    return object;
}

}
