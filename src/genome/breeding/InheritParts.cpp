/*
 * Decides which parent supplies each group of fins and attaches the pieces to the child. A group
 * comes from the parent that the plan names, or from the other one if that parent has nothing in
 * it, and the plan's flag is then turned over to match. SourceOf reads these flags, so it names
 * the real donor of a fin only after InheritParts has run.
 */
#include "genome/breeding/Breeding.h"
#include "genome/breeding/PartPlacement.h"

namespace game {
namespace {

/// Pieces that a child gets from one parent together: that parent's soft fins, or if it has none, its solid ones.
struct PartGroup {
    bool BreedingPlan::*isFromFirst;
    FinKind fins;
    // Entries left out are zero-initialised, so `None` must be the zero value for InheritFrom to
    // skip them.
    std::array<AppendageKind, 3> appendages;
};

using enum AppendageKind;
constexpr PartGroup CaudalFins{&BreedingPlan::caudalFinsFromFirst, FinKind::Caudal, {Caudal, Fluke}};
constexpr PartGroup DorsalFins{&BreedingPlan::dorsalFinsFromFirst, FinKind::Dorsal, {Dorsal}};
constexpr PartGroup BellyFins{
    &BreedingPlan::bellyFinsFromFirst, FinKind::Anal | FinKind::Pelvic | FinKind::Pectoral, {Pectoral, Pelvic, Anal}};

void AddAppendage(const Appendage& appendage, const FishDesign& source, FishDesign& child) {
    if (auto placed = PlaceAppendage(appendage, source, child)) child.appendages.push_back(std::move(*placed));
}

/// Returns whether the parent has anything of the group, even if it then found no place on the child.
bool InheritFrom(const FishDesign& source, const PartGroup& group, FishDesign& child) {
    auto fins = source.GetPartsWithFlags(group.fins);
    for (auto fin : fins) {
        if (auto placed = PlaceFin(*fin, source, child))
            (fin->IsCrossPart() ? child.pectoralParts : child.parts).push_back(std::move(*placed));
    }
    if (!fins.empty()) return true;

    bool found = false;
    for (auto kind : group.appendages) {
        // A winged child takes no fluke. A skipped fluke does not count as found, so the other
        // parent then gets its turn. `hasWings` must be settled before this runs.
        if (kind == None || (kind == Fluke && child.hasWings)) continue;
        for (auto appendage : source.GetShapesOfKind(kind)) {
            AddAppendage(*appendage, source, child);
            found = true;
        }
    }
    return found;
}

void InheritGroup(const Breeding& breeding, const PartGroup& group) {
    auto& isFromFirst = breeding.plan.*group.isFromFirst;
    if (InheritFrom(breeding.Parent(isFromFirst), group, breeding.child)) return;
    isFromFirst = !isFromFirst;
    InheritFrom(breeding.Parent(isFromFirst), group, breeding.child);
}

}

const FishDesign& Breeding::SourceOf(FinKind kind) const {
    auto& group = kind == FinKind::Caudal ? CaudalFins : kind == FinKind::Dorsal ? DorsalFins : BellyFins;
    return Parent(plan.*group.isFromFirst);
}

const FishDesign& Breeding::SourceOf(AppendageKind kind) const {
    // At exactly 0.5 the first parent is chosen only if it has a stalk.
    if (kind == EyeStalk) return Parent(Factor() < 0.5f || (Factor() == 0.5f && first.HasEyeStalk()));
    auto& group = kind == Caudal || kind == Fluke ? CaudalFins : kind == Dorsal ? DorsalFins : BellyFins;
    return Parent(plan.*group.isFromFirst);
}

void InheritParts(const Breeding& breeding) {
    // Caudal pieces go first because a fluke changes the side outline on which the later fins are
    // placed.
    InheritGroup(breeding, CaudalFins);
    InheritGroup(breeding, DorsalFins);
    if (!breeding.child.hasWings) InheritGroup(breeding, BellyFins);
    auto& source = breeding.SourceOf(EyeStalk);
    if (auto stalk = source.GetEyeStalk()) AddAppendage(*stalk, source, breeding.child);
}

}
