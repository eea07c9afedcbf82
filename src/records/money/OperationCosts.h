#pragma once
#include "api/IOperationCosts.h"
#include "records/money/Amount.h"

namespace game {

/// The prices of this game: changes to owned records are free.
class OperationCosts final : public IOperationCosts {
public:
    Amount CostOf(PricedChange, const Shared&) const override { return Amount::Zero; }
};

}
