#pragma once
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"

namespace game {

/// Converts objects to bytes and back. Never throws: a failure has the object's `Failure` as its status.
/// Objects that use the engine must reject other threads themselves, with IActionScheduler::RequireMainThread.
class Serializer {
public:
    Serializer(ServiceContainer& context, StreamMode mode) : context_(context), mode_(mode) {}

    template <SerializableObject T> Result<Bytes> SerializeToBytes(const T& object) const {
        return AttemptValue(ToStatus(T::Failure), [&] {
            DataWriter writer(context_, mode_);
            object.Write(writer);
            return writer.Finish();
        });
    }
    template <SerializableObject T> Result<T> DeserializeFromBytes(std::span<const std::uint8_t> bytes) const {
        return AttemptValue(ToStatus(T::Failure), [&] {
            if (bytes.empty()) throw ResultException("There is no data.", ErrorKind::UnreadableData);
            return DataReader(context_, bytes, mode_).template ReadObject<T>(0);
        });
    }

private:
    ServiceContainer& context_;
    StreamMode mode_;
};

}
