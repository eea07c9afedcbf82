/*
 * Does a keeper's chores on a tank and measures how its fish fare. CareFor decides from the day
 * number what is due, and leaves the water change to the function it is given, so that callers can
 * compare kinds of water. The other functions reach the water through WaterOf.
 */
#include "player/demos/keeping/TankCare.h"
#include "tank/ITank.h"
#include "tank/collections/TankCollections.h"
#include "tank/time/TankEquipment.h"
#include "water/treatments/DoseProcess.h"
#include "water/treatments/WaterChange.h"

namespace game {

namespace {
constexpr double SeawaterSalinity = 33;
/// For each litre of tap water, in milligrams.
constexpr double Dechlorinator = 3.2;

/// Cleans what can be cleaned, and replaces media that are used up.
void ServiceFilters(const ITank& tank) {
    for (auto& filter : tank.GetWaterFilters().Items()) {
        filter->MarkServiced();
        // The loop walks a copy of the entries, so renewing one in the meantime can't upset it.
        for (auto& medium : filter->Entries().ToArray()) {
            if (medium->Facts().care == MediumCare::Replacing) filter->RenewEntry(medium);
            else filter->RefreshEntry(medium);
        }
    }
}
}

TankWaterModel& WaterOf(const ITank& tank) { return tank.GetEquipment().GetWaterBody(); }

double MeanStress(const ITank& tank) {
    auto& fish = tank.GetFish().Items();
    double sum = 0;
    for (auto& one : fish) sum += one->Stress();
    // A tank without fish counts as free of stress, which also avoids a division by zero.
    return fish.Count() > 0 ? sum / fish.Count() : 0;
}

double WorstStress(const ITank& tank) {
    float worst = 0;
    for (auto& fish : tank.GetFish().Items()) worst = std::max(worst, fish->Stress());
    return worst;
}

void ChangeWater(const ITank& tank, double share) {
    auto& water = WaterOf(tank);
    const bool isFresh = tank.GetWaterType() == WaterType::Fresh;
    const WaterPortion portion{.litres = share * water.Litres(), .targetSalinity = SeawaterSalinity};
    StartWaterChange(water, isFresh ? TapWater : SaltMixWater, portion, 0, 0, nullptr);
    // The constant is meant for a litre of tap water, so it is scaled by the share to spread over
    // the whole tank: a change of 0.25 gives 0.25 * 3.2 = 0.8. Salt water gets no dose.
    if (isFresh) StartDose(water, {TreatmentKind::Dechlorinator, share * Dechlorinator, 1}, Repetition::Once, nullptr);
}

void ChangeForMatchedWater(const ITank& tank, double share) {
    auto& water = WaterOf(tank);
    StartWaterChange(water, TargetMatchedWater, {.litres = share * water.Litres()}, 0, 0, nullptr);
}

void CareFor(const ITank& tank, int day, double changedShare, void (*change)(const ITank&, double)) {
    // Zero is divisible by seven, too, so the first day has to be ruled out. Day 7 brings the
    // first change; on day 28 the filters follow after the water and the glass.
    if (day > 0 && day % 7 == 0) {
        change(tank, changedShare);
        WaterOf(tank).CleanGlass();
    }
    if (day > 0 && day % 28 == 0) ServiceFilters(tank);
}

}
