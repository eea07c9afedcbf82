/*
 * Lists the treatments that a dosing unit offers and looks up a treatment's catalogue entry among
 * those the unit takes.
 */
#include "modules/dosing/DosingUnitData.h"
#include "water/treatments/DoseProcess.h"

namespace game {

std::vector<TreatmentKind> DosingUnitData::TreatmentKindsOf(DosingUnitKind kind) {
    if (kind != DosingUnitKind::TripleDosingUnit) return {};
    std::vector<TreatmentKind> kinds;
    for (auto& dose : AllDoses()) kinds.push_back(dose.kind);
    // Empty follows the kinds from AllDoses, so it is offered last.
    kinds.push_back(TreatmentKind::Empty);
    return kinds;
}

Ref<TreatmentData> DosingUnitData::FindTreatment(TreatmentKind treatment) const {
    auto found = std::find_if(treatments.begin(), treatments.end(), [&](auto& each) { return each->kind == treatment; });
    return found == treatments.end() ? nullptr : *found;
}

}
