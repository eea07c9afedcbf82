#pragma once
#include <cstdint>

namespace game {

/// The numbers are fixed. `Tetra` to `Goby` have the order of their `ItemKind`s.
enum class FishFamily : std::int32_t {
    Other = 0,
    Tetra = 2,
    Barb,
    Rasbora,
    Livebearer,
    Cichlid,
    Gourami,
    Catfish,
    Loach,
    Rainbowfish,
    Carp,
    Damselfish,
    Tang,
    Wrasse,
    Goby,
    Bred = 20000
};

/// The bits of `FishDesign::suitedWaters`.
struct SuitedWaters {
    static constexpr std::int32_t Fresh = 1;
    static constexpr std::int32_t Salt = 2;
};

}
