#pragma once
#include <cstdint>

namespace game {

/// The groups in which a list's filter offers item kinds. The numbers are fixed.
enum class KindGroup : std::uint8_t {
    Hardscape = 1,
    Living,
    OtherDecorations,
    Fish,
    OtherCreatures,
    WaterType,
    Filtration,
    Removes,
    FilterType,
    PrimaryWaterType,
    DeviceType,
    Changes,
    WaterSource,
    Wellbeing,
    Suitability,
    WallBackgroundType
};

}
