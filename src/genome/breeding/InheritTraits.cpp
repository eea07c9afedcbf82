/*
 * Gives a child its body measures, temperament, habitat and swimming from two parents, with a
 * factor t that favours the first parent when low and the second when high. Fields that mix go
 * through the shared blend helpers, while flags and water needs switch at thresholds of t.
 * `InheritSwing` reads the child's `headEnd`, which `InheritTraits` sets, so it has to run
 * afterwards, once the child's `HasFluke` is settled.
 */
#include "genome/breeding/Breeding.h"

namespace game {
namespace {

/// Near the middle, a child of two parents with needs is content with the water of either.
FloatRange BlendRange(const FloatRange& first, const FloatRange& second, float t) {
    auto askedFor = [](FloatRange range, bool isAskedFor) {
        range.hasSpan = isAskedFor;
        return range;
    };
    if (!first.hasSpan && !second.hasSpan) return {};
    // With one parent in need, the child keeps that parent's bounds but asks for them only when it
    // lies nearer to it. At exactly 0.5 it asks for nothing, whichever parent has the need.
    if (!second.hasSpan) return askedFor(first, t < 0.5f);
    if (!first.hasSpan) return askedFor(second, t > 0.5f);
    return t < 0.25f ? first : t > 0.75f ? second : askedFor(first.Union(second), true);
}

HabitatSettings BlendHabitats(const HabitatSettings& first, const HabitatSettings& second, float t) {
    using H = HabitatSettings;
    // Any field not blended below keeps the nearer parent's value; a tie goes to the first.
    auto habitat = t <= 0.5f ? first : second;
    for (auto range :
         {&H::phRange, &H::temperatureRange, &H::gravityRange, &H::generalHardnessRange, &H::carbonateHardnessRange, &H::spareRange})
        habitat.*range = BlendRange(first.*range, second.*range, t);
    for (auto count : {&H::firstSpareCount, &H::secondSpareCount}) habitat.*count = BlendCount(first.*count, second.*count, t);
    BlendFields(habitat, first, second, t, &H::toleranceValue);
    return habitat;
}

SwimSettings BlendSwimming(const SwimSettings& first, const SwimSettings& second, float t) {
    using S = SwimSettings;
    // Starts from defaults, not from a parent, so a field that isn't listed here keeps its
    // default.
    S swimming{.segmentCount = BlendCount(first.segmentCount, second.segmentCount, t)};
    BlendFields(swimming, first, second, t, &S::swingBudget, &S::twistLimit, &S::wiggleAmplitude, &S::stride);
    return swimming;
}

}

void InheritTraits(const Breeding& breeding) {
    using D = FishDesign;
    using T = Temperament;
    auto& [child, first, second, plan] = breeding;
    auto t = breeding.Factor();
    BlendFields(child, first, second, t, &D::bodySize, &D::spareTrait, &D::ringPointPercent, &D::headEnd, &D::pivotX, &D::skinSurfaceValue,
                &D::toothRootColour, &D::toothTipColour);
    BlendFields(child.temperament, first.temperament, second.temperament, t, &T::paceTrait, &T::schoolTrait, &T::huntTrait, &T::grazeTrait,
                &T::activityTrait, &T::exploreTrait, &T::surfaceTrait, &T::comparisonTrait);
    child.swimsUpsideDown = breeding.NearerParent().swimsUpsideDown;
    child.spineBoneCount = BlendCount(first.spineBoneCount, second.spineBoneCount, t);
    child.habitatSettings = BlendHabitats(first.habitatSettings, second.habitatSettings, t);
    child.swimSettings = BlendSwimming(first.swimSettings, second.swimSettings, t);
    // Between 0.33 and 0.66 the child gets the bits of both parents: t = 0.2 takes the first's,
    // 0.5 the union, 0.8 the second's.
    child.suitedWaters = (t < 0.66 ? first.suitedWaters : 0) | (t > 0.33 ? second.suitedWaters : 0);
}

void InheritSwing(const Breeding& breeding) {
    auto& [child, first, second, plan] = breeding;
    if (first.HasFluke() == second.HasFluke()) {
        BlendFields(child, first, second, breeding.Factor(), &FishDesign::swingGain, &FishDesign::wavelength);
        return;
    }
    // The parents differ here, so exactly one agrees with the child about the fluke, and the swing
    // comes whole from that one.
    auto& source = breeding.Parent(first.HasFluke() == child.HasFluke());
    child.swingGain = source.swingGain;
    auto bendingLength = 100 - source.headEnd;
    // Keeps the wave's proportion to the body behind the head. A source with `headEnd` 20 and
    // wavelength 40 gives a child with `headEnd` 40 a wavelength of 60 * 40 / 80 = 30. A source
    // with no length behind the head would divide by zero, so its wavelength is copied.
    child.wavelength = bendingLength == 0 ? source.wavelength : (100 - child.headEnd) * source.wavelength / bendingLength;
}

}
