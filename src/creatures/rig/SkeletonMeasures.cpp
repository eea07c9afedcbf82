/*
 * Turns a design into the lengths and wave settings of its skeleton at one size, with guards where
 * a divisor could be zero.
 */
#include "creatures/rig/SkeletonMeasures.h"
#include "genome/FishDesign.h"

namespace game {

using namespace engine;

namespace {

// Grows with the square of the body size and stops at 1000. A size of 500 gives a share of 0.25, a
// height of 9.5 and a width of 14.25.
Vector3 ExtentFor(float bodySize) {
    constexpr float LargestBody = 1000;
    auto share = Mathf::Clamp01(bodySize * bodySize / (LargestBody * LargestBody));
    auto height = Mathf::Lerp(6, 20, share);
    return {1.5f * height, height, height};
}

}

SkeletonMeasures SkeletonMeasures::Of(const FishDesign& design, float size, int spineCount) {
    auto bones = float(std::max(1, spineCount));
    // With 5 bones, `flexStart` runs from 0.2 for wings that end at the head to 1 for wings that
    // reach the tail.
    SkeletonMeasures measures{
        .size = size,
        .scaledLength = size * 100,
        .headLength = size * design.headEnd,
        .secondaryLength = size * design.pivotX,
        .extent = ExtentFor(design.bodySize),
        .waveNumber = design.wavelength == 0 ? 0 : 2 * Mathf::PI / design.wavelength,
        .swingGain = design.swingGain,
        .verticalUndulation = design.HasFluke(),
        .rigidTail = !design.GetPartsWithFlags(FinKind::Caudal).empty(),
        .hasWings = design.hasWings,
        .wingWaveRate = design.wingSettings.waveRate,
        .flexStart = Mathf::Lerp(1 / bones, 1, Mathf::InverseLerp(design.headEnd, 100, design.wingSettings.end)),
    };
    measures.trunkLength = measures.scaledLength - measures.headLength;
    // A single bone has no segments, so the length is 0.
    measures.segmentLength = bones > 1 ? measures.trunkLength / (bones - 1) : 0;
    return measures;
}

}
