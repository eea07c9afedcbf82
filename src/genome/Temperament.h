#pragma once

namespace game {

/// What a fish's brain reads of its design: rates and probabilities from 0 to 1.
struct Temperament {
    float paceTrait = 0;   ///< cruises at a third of the full speed at 0
    float schoolTrait = 0;
    float huntTrait = 0;
    float grazeTrait = 0;
    float activityTrait = 0;
    float exploreTrait = 0;
    float surfaceTrait = 0;      ///< the fraction of its idle time in which it keeps to the ground; not about the water's surface
    float comparisonTrait = 0;   ///< a fish gives way to one with a higher value that is at least as large

    bool operator==(const Temperament&) const = default;
};

}
