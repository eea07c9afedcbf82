#pragma once
#include "base/Ref.h"

namespace game {

class BigInteger;
class VesselShape;

/// The tank that a record stands in, as the record sees it. The tank owns its records, so they must not keep a Ref to it.
class IHostTank : public virtual Shared {
public:
    virtual const VesselShape& Shape() const = 0;
    /// The tank's game time, in seconds.
    virtual const BigInteger& Now() const = 0;
    /// Returns whether the tank's water is simulated.
    virtual bool IsWaterRunning() const = 0;
    /// Returns true while equipment and filter media don't age.
    virtual bool HoldsFresh() const = 0;
};

}
