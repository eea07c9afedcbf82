/*
 * Makes a child by running the inheritance steps over one shared Breeding, which ties the child,
 * both parents and the plan together. The plan holds the decisions, and each step writes its part
 * into the child. BreedRandom leads to BreedWithSeed, which orders the parents, makes the plan and
 * calls Breed.
 */
#include "genome/breeding/Breed.h"
#include "genome/breeding/Breeding.h"
#include "rendering/RenderManager.h"
#include <chrono>

namespace game {

Ref<FishDesign> Breed(Ref<FishDesign> first, Ref<FishDesign> second, BreedingPlan& plan, std::optional<std::string> name) {
    // The same design on both sides comes back as it is; the name and the plan are then ignored.
    if (first == second) return first;
    auto bredName = MakeBredName(first, second, plan.Seed());
    first->Rebuild();
    second->Rebuild();

    auto child = New<FishDesign>();
    child->name = name.value_or(bredName);
    child->isOriginal = false;
    child->family = FishFamily::Bred;

    Breeding breeding{*child, *first, *second, plan};
    InheritWings(breeding);
    InheritTraits(breeding);
    InheritBodyShape(breeding);
    InheritMouth(breeding);
    InheritGills(breeding);
    InheritEye(breeding);
    InheritParts(breeding);
    InheritSwing(breeding);
    child->ComputeShapeMeasures();
    InheritSkin(breeding);
    CheckGillClearance(*child);
    // The gill check comes before this, so that the build already leaves out what it switched off.
    child->Rebuild();
    return child;
}

BredDesign BreedWithSeed(FishCross cross, std::optional<std::string> name) {
    // Whether two shapes are similar can depend on their order, by rounding. A name must belong to one plan.
    OrderParents(cross.first, cross.second);
    auto mode = RenderManager::Instance()->breedingSwitch ? BreedingMode::Enumerated : BreedingMode::Random;
    BreedingPlan plan(cross.number, mode, *cross.first, *cross.second);
    return {Breed(cross.first, cross.second, plan, std::move(name)), plan.Seed()};
}

BredDesign BreedRandom(Ref<FishDesign> first, Ref<FishDesign> second, std::optional<std::string> name) {
    // The cast keeps the low 32 bits of the milliseconds, so the seed can be negative, and two
    // calls within one millisecond get the same one.
    auto ticks = std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now().time_since_epoch());
    return BreedWithSeed({std::move(first), std::move(second), std::int32_t(ticks.count())}, std::move(name));
}

}
