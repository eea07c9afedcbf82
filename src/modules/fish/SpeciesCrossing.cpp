/*
 * Lets a game cross two species against payment. The preview and the real crossing hand the same
 * price and the same check to the payment helpers, so neither can apply a condition that the other
 * lacks.
 */
#include "modules/fish/SpeciesCrossing.h"
#include "api/IOperationCosts.h"
#include "records/money/Payment.h"

namespace game {

Amount SpeciesCrossing::CrossCost() const { return Context().Resolve<IOperationCosts>().CostOf(PricedChange::SpeciesCrossing, *species_); }

ChangeStatus SpeciesCrossing::CheckCross(const SpeciesLink& other) const {
    return species_->GetOrCreate()->CheckCross(*other.GetOrCreate());
}

ChangeStatus SpeciesCrossing::CanCross(const SpeciesLink& other) const {
    auto cost = [&] { return CrossCost(); };
    return ChangeStatus(CheckPaid(*this, PaidCodesOf<ChangeStatus>, cost, [&] { return CheckCross(other); }));
}

SpeciesCrossing::Crossed SpeciesCrossing::TryCross(const SpeciesLink& other) const {
    Crossed crossed;
    auto cost = [&] { return CrossCost(); };
    auto check = [&] { return CheckCross(other); };
    crossed.status = ChangeStatus(RunPaid(*this, PaidCodesOf<ChangeStatus>, cost, check, [&] {
        auto [status, identity] = species_->GetOrCreate()->Cross(*game_, *other.GetOrCreate());
        // Cross returns only an identity, which must already be findable in the game: GetFishLink
        // throws if it is not, so a Done result never comes with a null link.
        if (status == ChangeStatus::Done) crossed.species = GetFishLink(*game_, identity);
        return status;
    }));
    return crossed;
}

}
