#pragma once
#include "genome/FishDesignRegistry.h"
#include "genome/breeding/BreedingPlan.h"

namespace game {

/// Returns a new, built design, or the parent itself when both are the same. The parents are built and otherwise unchanged.
/// Without a name the child is called by its parents and the plan's seed, from which it can be bred again.
Ref<FishDesign> Breed(Ref<FishDesign> first, Ref<FishDesign> second, BreedingPlan& plan, std::optional<std::string> name = {});

struct BredDesign {
    Ref<FishDesign> design;
    /// As `BreedingPlan::Seed`.
    std::int32_t usedSeed = 0;
};

/// Breeds in the mode that the render manager's `breedingSwitch` selects.
BredDesign BreedWithSeed(FishCross cross, std::optional<std::string> name = {});
/// Takes the seed from the system's clock.
BredDesign BreedRandom(Ref<FishDesign> first, Ref<FishDesign> second, std::optional<std::string> name = {});

}
