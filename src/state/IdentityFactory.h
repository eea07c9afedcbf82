#pragma once
#include "base/BigInteger.h"
#include "core/values/TypedValue.h"

namespace game {

/// Creates the identities of new records. Keys are whole numbers, counted up within a series.
/// Each run of a game draws a series of its own, so that no key repeats one from a saved game or from another player's tank.
class IdentityFactory {
public:
    /// Series 0 has the keys 1, 2, 3 and so on.
    explicit IdentityFactory(std::uint64_t series);
    static std::uint64_t RandomSeries();

    TypedValue Create(IdentityKind kind);

private:
    BigInteger lastKey_;
};

}
