#pragma once
#include "genome/FishDesign.h"
#include "genome/breeding/BreedingPlan.h"

namespace game {

/// Sets each of the fields, numbers or vectors, between its two values. `t` is clamped.
template <class T, class... Fields> void BlendFields(T& result, const T& first, const T& second, float t, Fields... fields) {
    auto share = engine::Mathf::Clamp01(t);
    ((result.*fields = first.*fields + (second.*fields - first.*fields) * share), ...);
}
/// Returns the whole number nearest to the blend; a half goes to the even one.
inline std::int32_t BlendCount(std::int32_t first, std::int32_t second, float t) {
    return engine::Mathf::RoundToInt(engine::Mathf::Lerp(float(first), float(second), t));
}

/// One breeding while it runs. Both parents are built; each step reads what the steps before it gave to the child.
struct Breeding {
    FishDesign& child;
    const FishDesign& first;
    const FishDesign& second;
    BreedingPlan& plan;

    float Factor() const { return plan.blendFactor; }
    float Blend(float ofFirst, float ofSecond) const { return engine::Mathf::Lerp(ofFirst, ofSecond, Factor()); }
    Outline2D Blend(const Outline2D& ofFirst, const Outline2D& ofSecond) const { return Outline2D::Blend(ofFirst, ofSecond, Factor()); }

    const FishDesign& Parent(bool isFirst) const { return isFirst ? first : second; }
    /// The parent that the child is nearer to; the first one when it lies in the middle.
    const FishDesign& NearerParent() const { return Parent(Factor() <= 0.5f); }
    /// After `InheritParts`: the parent from which the child's pieces of this kind were copied, with their patterns.
    const FishDesign& SourceOf(FinKind kind) const;
    const FishDesign& SourceOf(AppendageKind kind) const;
};

// The steps of `Breed`, in their order.

void InheritWings(const Breeding& breeding);
/// Sizes, colours, habitat, temperament and swimming.
void InheritTraits(const Breeding& breeding);
/// The side, top and section outlines, the bulge and the teeth.
void InheritBodyShape(const Breeding& breeding);
void InheritMouth(const Breeding& breeding);
void InheritGills(const Breeding& breeding);
void InheritEye(const Breeding& breeding);
/// Fins and appendages are not blended: each group is copied from one parent and moved onto the child. What doesn't fit is dropped.
void InheritParts(const Breeding& breeding);
/// The swing of the spine, which depends on whether the child got a fluke.
void InheritSwing(const Breeding& breeding);
/// Textures, styles and every pattern. Needs the child's shape measures.
void InheritSkin(const Breeding& breeding);
/// Switches off side gills that the mouth or the eye runs into.
void CheckGillClearance(FishDesign& child);

}
