#pragma once
#include <cstdint>

namespace game {

/// Where a species comes from: the bits of `FishDesign::firstFilterMask`.
struct Homeland {
    static constexpr std::int32_t SouthAmerica = 1;
    static constexpr std::int32_t Caribbean = 2;
    static constexpr std::int32_t SoutheastAsia = 4;
    static constexpr std::int32_t IndianOcean = 8;
    static constexpr std::int32_t Pacific = 16;
};

/// The waters in which it lives there: the bits of `FishDesign::secondFilterMask`.
struct Biotope {
    static constexpr std::int32_t Stream = 1;
    static constexpr std::int32_t River = 2;
    static constexpr std::int32_t StillWater = 4;
    static constexpr std::int32_t Reef = 8;
    static constexpr std::int32_t Lagoon = 16;
    static constexpr std::int32_t OpenSea = 32;
};

}
