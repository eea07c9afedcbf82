#pragma once
#include "water/inputs/Loads.h"
#include "water/inputs/WeightedAmount.h"

namespace game {

/// The load of the decorations, the load of the dressing, and their total.
template <class Load> class TankLoad {
public:
    const Load& Decorations() const { return decorations_; }
    const Load& Dressing() const { return dressing_; }
    const Load& Total() const { return total_; }
    void SetDecorations(const Load& load) {
        decorations_ = load;
        total_ = Join(decorations_, dressing_);
    }
    void SetDressing(const Load& load) {
        dressing_ = load;
        total_ = Join(decorations_, dressing_);
    }

private:
    static PlantLoad Join(const PlantLoad& a, const PlantLoad& b) { return a + b; }
    static WeightedAmount Join(const WeightedAmount& a, const WeightedAmount& b) { return WeightedAmount::Mix(a, b); }

    Load decorations_, dressing_, total_;
};

}
