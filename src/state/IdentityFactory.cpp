/*
 * Hands out identities whose keys count up from the start of a series.
 */
#include "state/IdentityFactory.h"
#include <random>

namespace game {

static constexpr std::int64_t KeysPerSeries = 10'000'000'000;

// Series 2 starts at 20,000,000,000, so its first key is 20000000001.
IdentityFactory::IdentityFactory(std::uint64_t series) : lastKey_(BigInteger::FromUnsigned(series) * KeysPerSeries) {}

std::uint64_t IdentityFactory::RandomSeries() {
    std::random_device device;
    return std::uniform_int_distribution<std::uint64_t>()(device);
}

TypedValue IdentityFactory::Create(IdentityKind kind) {
    lastKey_ += 1;
    return {kind, lastKey_.ToString()};
}

}
