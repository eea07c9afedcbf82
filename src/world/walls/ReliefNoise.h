#pragma once
#include <cstdint>

namespace game {

/// The numbers are fixed. Any other gives 0 everywhere.
enum class ReliefNoiseKind : std::int32_t {
    Smooth,
    Cells,      ///< 0 in the cracks between the cells
    Boulders,   ///< cells that are twice as steep, and flat on top
    Slabs,      ///< three times as steep
};

/// One layer of a wall's bumps. Its values change linearly from the bottom row to the top row.
struct ReliefNoiseLayer {
    ReliefNoiseKind kind = ReliefNoiseKind::Smooth;
    float topFrequency = 0;
    float bottomFrequency = 0;
    bool relativeToWidth = false;   ///< the frequencies count per width of the wall, not per unit
    float topAmplitude = 0;
    float bottomAmplitude = 0;
    bool scaledByVolume = false;   ///< the amplitudes are shares of the volume's height or depth, whichever is less
    bool isSigned = false;         ///< the noise runs from -1, not from 0, to 1
};

/// A noise from 0 to 1 that varies a wall's colour.
struct WallColourNoise {
    float scale = 0;
    bool relativeToWidth = false;
    ReliefNoiseKind kind = ReliefNoiseKind::Smooth;
};

}
