#pragma once
#include "engine/math/Color.h"
#include "engine/math/Shapes.h"
#include "engine/scene/Object.h"
#include <vector>

namespace game {

class LeafShape;
class SeededRandom;

enum class PlantKind : std::int32_t {
    SplitStem,   ///< one stalked leaf
    EvenStem,    ///< one ribbon
    Branching,   ///< tubes with leaves along them
};

/// How one kind of plant grows. Angles are in degrees, distances in world units unless said otherwise.
class PlantSettings : public engine::Object {
public:
    /// Each stem, and each leaf of a branch, picks one at random.
    std::vector<Ref<LeafShape>> leafShapes;
    PlantKind kind = PlantKind::SplitStem;
    std::vector<engine::Color> palette;   ///< of single stems and of leaves
    bool leafGradient = false;            ///< the palette runs along a branch, and isn't mixed at random
    float lengthVariation = 0;            ///< the length lies between size / (1 + this) and size * (1 + this)

    // The curve along which a stem is bent, in plant lengths: how far its first third, its second third and its end swing out.
    float bendMidMin = 0;
    float bendMidMax = 0;
    float bendBulgeMin = 0;
    float bendBulgeMax = 0;
    float bendEndMin = 0;
    float bendEndMax = 0;
    float bendTwistMax = 0;
    float bendTwistExponent = 0;   ///< above 1, strong twists are rare

    // The leaves of a branching plant.
    std::vector<int> leafCounts;   ///< each station picks one; empty means 1
    float leafScaleMin = 0;        ///< the length of a leaf
    float leafScaleMax = 0;
    float leafTiltJitter = 0;   ///< about the leaf's own length, to either side
    float leafPitchMin = 0;     ///< 0 stands out at a right angle
    float leafPitchMax = 0;
    float leafCurlMin = 0;   ///< at the leaf's tip
    float leafCurlMax = 0;
    float leafCurlExponent = 0;
    std::vector<int> leafRingAngles;     ///< where each station's first leaf points, in turn; empty means no leaves
    int leafStationsPerSpan = 0;         ///< between two nodes
    float leafStartDistance = 0;         ///< from the plant's base
    bool leafStartAtFirstNode = false;   ///< the first span of each branch is bare
    float tipLeafScale = 1;

    // Its branches.
    std::vector<engine::Color> stemPalette;
    float nodeSpacing = 0;
    float spacingGrowth = 0;            ///< what every gap gains with each further node
    std::vector<float> branchChances;   ///< for each node of the main stem
    int ringsPerSpan = 0;               ///< of vertices, between two nodes
    engine::Rect tubeUvRect;
    float tubeRadius = 0.2f;
    float tipRadiusScale = 1;
    float tipCapLength = 0;
    float branchRadiusFactor = 0;   ///< the colliders' radius, in tube radii

    /// Throws `ArgumentError` without any.
    const Ref<LeafShape>& RandomLeafShape(SeededRandom& random) const;
    float TwistAngle(SeededRandom& random) const;
    /// Mixes two entries of the palette. Without any it returns white, and draws nothing.
    engine::Color RandomColor(SeededRandom& random) const;
    /// Reads the palette near `position`, from 0 to 1. With fewer than two entries it returns white, and draws nothing.
    engine::Color GradientColor(SeededRandom& random, float position) const;
    /// `RandomColor` of the stem palette, without alpha.
    engine::Vector3 RandomStemColor(SeededRandom& random) const;
};

}
