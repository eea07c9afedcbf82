#pragma once
#include <concepts>
#include <cstdint>

namespace game {

class DataReader;
class DataWriter;

/// A type that writes its fields in a fixed order and reads them back in that order. Write and Read throw on failure.
/// `version` is that of the enclosing object or file; a type that writes its own version ignores it.
/// A type that is stored at top level also has a `FailureCode Failure`, used as the status of its failed outcomes.
template <class T>
concept SerializableObject = requires(const T& object, DataWriter& writer, DataReader& reader, std::uint16_t version) {
    object.Write(writer);
    { T::Read(reader, version) } -> std::same_as<T>;
};

}
