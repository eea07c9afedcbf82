#pragma once
#include "records/RequirementTracker.h"
#include "water/WaterBody.h"

namespace game {

/// A fish or decoration that suffers in bad water and grows in good.
class IStressedRecord {
public:
    /// What it needs; its stress is kept there.
    virtual RequirementTracker& Requirements() = 0;
    /// Some decorations stay as they are.
    virtual bool CanGrow() const = 0;
    virtual float Size() const = 0;
    virtual void SetSize(float size) = 0;
    /// What it would grow to in so many seconds.
    virtual float GrownSize(std::uint32_t seconds, const WaterBody& water) const = 0;

protected:
    ~IStressedRecord() = default;
};

/// The stress of one living thing: 0 is well, 1 worst. It grows while a need is unmet, and only once all are met it falls.
class StressAccumulator {
public:
    /// Up to this stress a living thing grows.
    static constexpr double LowStressThreshold = 0.33;

    /// Begins with the record's own stress; the record outlives it. Nothing changes while the feature is switched off.
    StressAccumulator(IStressedRecord& record, WaterFeature feature, const WaterBody& water);

    bool IsActive(const WaterBody& water) const { return water.Features().IsOn(feature_); }
    void Step(const WaterBody& water, std::uint32_t seconds);
    void Reset();

    double Stress() const { return stress_; }
    /// What it needs of a parameter; null where it doesn't care.
    const RequirementEntry* Find(ParameterKind kind) const;

private:
    double HourlyChange(const WaterBody& water);
    void Grow(const WaterBody& water, std::uint32_t seconds);

    IStressedRecord& record_;
    WaterFeature feature_;
    std::vector<RequirementEntry> requirements_;
    std::vector<ParameterKind> unmet_;   ///< in the last step
    double stress_;                      ///< finer than the record keeps it: steps are short
};

}
