#pragma once
#include "api/kinds/TreatmentKind.h"
#include "base/Ranges.h"
#include "records/catalogue/CatalogueData.h"
#include "records/catalogue/ModuleLink.h"

namespace game {

/// The catalogue entry of what a dosing channel doses.
struct TreatmentData : CatalogueData {
    /// Returns true for the types of water that the treatment suits and for what it changes. An empty channel passes no test.
    bool Test(ItemKind tested) const override;

    TreatmentKind kind = TreatmentKind::Empty;
};

using TreatmentLink = ModuleLink<TreatmentData>;

/// What players may enter for a dose. Both ranges are None for a kind that can't be dosed.
namespace TreatmentLimits {
/// Per litre, in the unit of the dose's main parameter.
DoubleRange DoseRange(TreatmentKind kind);
DoubleRange HoursRange(TreatmentKind kind);
}

/// Returns the kind that older files store under this name, or nothing if it is no former name.
std::optional<TreatmentKind> FindRenamedTreatment(std::string_view formerName);

}
