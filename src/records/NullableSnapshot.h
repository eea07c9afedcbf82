#pragma once
#include "persistence/streams/StoredObject.h"

namespace game {

/// The saved form of a slot that may be empty: a flag that is set if it is, otherwise followed by the record.
template <class Snapshot> struct NullableSnapshot : StoredObject<NullableSnapshot<Snapshot>> {
    static constexpr FailureCode Failure = Snapshot::Failure;

    NullableSnapshot(std::optional<Snapshot> record = {}) : record(std::move(record)) {}
    bool operator==(const NullableSnapshot&) const = default;
    static void Fields(auto& stream, auto& slot) { stream.Fields(Nullable(slot.record)); }

    std::optional<Snapshot> record;
};

}
