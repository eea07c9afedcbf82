#pragma once
#include "persistence/streams/StoredObject.h"
#include "records/money/AmountSlots.h"

namespace game {

/// How many paid operations there were, and what they cost together.
struct CountedAmounts : StoredObject<CountedAmounts> {
    BigInteger count;
    AmountSlots amounts{Amount::Zero};

    /// Counts one operation.
    void Add(const AmountSlots& cost) {
        amounts.AddAll(cost);
        count += 1;
    }

    bool operator==(const CountedAmounts&) const = default;
    static void Fields(auto& stream, auto& counted) { stream.Fields(counted.count, counted.amounts); }
};

}
