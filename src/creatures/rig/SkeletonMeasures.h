#pragma once
#include "engine/math/Vector.h"

namespace game {

class FishDesign;

/// What a design says about its skeleton at one size. Lengths run along the body, in units of the world.
struct SkeletonMeasures {
    float size = 0;              ///< world units for a unit of design space
    float scaledLength = 0;      ///< of the body
    float headLength = 0;        ///< from the body's root to the spine's first bone
    float trunkLength = 0;       ///< of the spine
    float segmentLength = 0;     ///< between two bones of the spine
    float secondaryLength = 0;   ///< from the snout to the design's pivot
    engine::Vector3 extent;      ///< of a box that grows with the length of the species

    // The wave along the spine
    float waveNumber = 0;   ///< radians for each percent of the body's length
    float swingGain = 0;
    bool verticalUndulation = false;   ///< whether the spine bends up and down
    bool rigidTail = false;            ///< whether the last bone turns with the one before
    bool hasWings = false;
    float wingWaveRate = 0;   ///< radians between two wing bones
    float flexStart = 0;      ///< how far along the spine, from 0 to 1, a winged body starts to turn

    /// Every number is finite, also for a size, wavelength or bone count of 0.
    static SkeletonMeasures Of(const FishDesign& design, float size, int spineCount);
};

}
