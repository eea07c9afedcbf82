#pragma once
#include "tank/water/CommonRanges.h"
#include "tank/water/MirrorPool.h"

namespace game {

/// A pool of records that gain stress and grow. Each mirror has a StressAccumulator named `stress`.
template <class Mirror> class LivingPool : public MirrorPool<Mirror> {
public:
    /// Within an advance a record changes only by growing, so only those that grew are read again.
    void Step(WaterBody& water, std::uint32_t seconds) final {
        bool hasGrown = false;
        for (auto& mirror : mirrors_) {
            if (!mirror->stress.Step(water, seconds)) continue;
            mirror->Sync(water);
            hasGrown = true;
        }
        if (hasGrown) this->Apply(water);
        else ApplyStress(water.Inputs());
    }

    void NoteUnmetNeeds(const WaterBody& water) {
        for (auto& mirror : mirrors_) mirror->stress.NoteUnmetNeeds(water);
    }

    void ResetStress() {
        for (auto& mirror : mirrors_) mirror->stress.Reset();
    }

    /// Narrows the ranges by each record's requirement for the parameter.
    void Narrow(CommonRanges& ranges, ParameterKind kind) const {
        for (auto& mirror : mirrors_)
            if (auto* requirement = mirror->stress.Find(kind)) ranges.Narrow(requirement->preferred, requirement->tolerated);
    }

protected:
    using MirrorPool<Mirror>::mirrors_;

    ~LivingPool() = default;
    /// Writes only the mean stress, for the loads that the inputs have.
    virtual void ApplyStress(WaterInputs& inputs) const = 0;

    /// Returns the records' stress, weighted by each one's part of the total. Parts that are not positive don't count.
    template <class PartOf> double MeanStress(double total, PartOf partOf) const {
        if (!(total > 0)) return 0;
        double sum = 0;
        for (auto& mirror : mirrors_) sum += std::max(partOf(*mirror), 0.0) * float(mirror->stress.Stress());
        return sum / total;
    }
};

}
