#pragma once
#include "api/kinds/FailureCode.h"
#include "persistence/streams/SerializableObject.h"

namespace game {

/// A stored object without fields. It takes no bytes and only keeps the version that it was read with.
struct EmptyStoredForm {
    static constexpr FailureCode Failure = FailureCode::Stream;

    std::uint16_t version = 0;

    bool operator==(const EmptyStoredForm&) const = default;
    void Write(DataWriter&) const {}
    static EmptyStoredForm Read(DataReader&, std::uint16_t version) { return {version}; }
};

}
