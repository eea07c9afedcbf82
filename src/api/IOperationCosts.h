#pragma once
#include "api/kinds/PricedChange.h"
#include "base/Ref.h"

namespace game {

class Amount;

/// What changes cost that people make to what they own.
class IOperationCosts : public virtual Shared {
public:
    /// The subject is the record that changes.
    virtual Amount CostOf(PricedChange change, const Shared& subject) const = 0;
};

}
