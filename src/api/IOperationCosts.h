#pragma once
#include "api/kinds/PricedChange.h"
#include "base/Ref.h"

namespace game {

class Amount;

/// The prices of the changes that players make to their records.
class IOperationCosts : public virtual Shared {
public:
    /// `subject` is the record that changes.
    virtual Amount CostOf(PricedChange change, const Shared& subject) const = 0;
};

}
