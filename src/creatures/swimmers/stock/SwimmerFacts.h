#pragma once
#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "genome/HabitatSettings.h"
#include <array>

namespace game {

/// Values at even steps from one end of a thing to the other.
struct SwimmerProfile {
    std::array<float, 11> values;

    /// Follows a smooth curve through the values; `along` runs from 0 to 1.
    float At(float along) const;
};

/// One of a pair of fins or legs. Lengths here and below are shares of the whole length, and places count from the snout.
struct SwimmerLimb {
    float place = 0;
    float length = 0;
    engine::Vector3 direction;   ///< of the right one
    engine::Vector3 across;      ///< the direction of its width
    SwimmerProfile halfWidth;
    float halfThickness = 0;
    int toes = 0;
};

struct SwimmerShape {
    float bodyLength = 1;   ///< the rest is tail fin
    SwimmerProfile halfWidth;
    SwimmerProfile halfHeight;
    /// How far the fins along the back and the belly reach from the axis, over the whole length.
    SwimmerProfile crest;
    SwimmerProfile keel;
    SwimmerLimb front;
    SwimmerLimb back;
    engine::Vector3 eye;   ///< the centre of the right one
    float eyeRadius = 0;
    int gillPlumes = 0;   ///< on each side
};

struct SwimmerColours {
    engine::Color back, belly;
    engine::Color fin, finEdge;
    engine::Color marking, markingEdge;
    engine::Color iris;
    engine::Color plume = {};
    float maze = 0;       ///< how strongly winding bands cover it
    float freckles = 0;   ///< the same for specks
    int finRays = 0;
};

struct SwimmerFacts {
    const char* name;
    float size;   ///< when fully grown, in centimetres
    std::int32_t suitedWaters;
    HabitatSettings habitat;
    float restChance;
    float jawAngle;
    SwimmerShape shape;
    SwimmerColours colours;
};

}
