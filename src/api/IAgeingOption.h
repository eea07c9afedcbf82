#pragma once
#include "base/Ref.h"

namespace game {

/// The player's option that keeps equipment and filter media from ageing. While none is registered, they age.
class IAgeingOption : public virtual Shared {
public:
    /// Called during the steps of the water, so it must not allocate or resolve services.
    virtual bool IsAgeingOff() const = 0;
};

}
