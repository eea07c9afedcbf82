#pragma once
#include "water/inputs/Loads.h"
#include "water/inputs/WeightedAmount.h"

namespace game {

/// What grows on the decorations and what grows in the dressing, and both together.
template <class Load> class TankLoad {
public:
    const Load& Decorations() const { return decorations_; }
    const Load& Dressing() const { return dressing_; }
    const Load& Total() const { return total_; }
    void SetDecorations(const Load& load) { total_ = Join(decorations_ = load, dressing_); }
    void SetDressing(const Load& load) { total_ = Join(decorations_, dressing_ = load); }

private:
    static PlantLoad Join(const PlantLoad& a, const PlantLoad& b) { return a + b; }
    static WeightedAmount Join(const WeightedAmount& a, const WeightedAmount& b) { return WeightedAmount::Mix(a, b); }

    Load decorations_, dressing_, total_;
};

}
