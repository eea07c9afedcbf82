#pragma once
#include <concepts>
#include <cstdint>

namespace game {

class DataReader;
class DataWriter;

/// What is stored as a whole: it writes its fields in a fixed order and is read back in the same order. Both throw when they can't.
/// `version` is that of the object or file around it; who writes a version of its own doesn't need it.
/// Objects that are stored on their own also have a `FailureCode`: the status of every failed outcome about them.
template <class T>
concept SerializableObject = requires(const T& object, DataWriter& writer, DataReader& reader, std::uint16_t version) {
    object.Write(writer);
    { T::Read(reader, version) } -> std::same_as<T>;
};

}
