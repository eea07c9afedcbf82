#pragma once
#include "genome/HabitatSettings.h"
#include "records/living/RequirementEntry.h"

namespace game {

/// Turns a measured value into stress per hour. In the preferred range an organism recovers, in the tolerated one it recovers slowly,
/// and outside both it suffers: up to twice as fast as at the edge, one width of the tolerated range away.
class RangeResponse final : public IRequirementReader {
public:
    /// The pace scales the rates: the hardy recover faster and suffer more slowly than the delicate.
    explicit RangeResponse(PaceCode pace, float preferredRate = -0.002f, float toleratedRate = -0.0005f, float outsideRate = 0.001f);

    double Evaluate(const RequirementEntry& requirement, double value) const override;

private:
    float preferredRate_;
    float toleratedRate_;
    float outsideRate_;
};

}
