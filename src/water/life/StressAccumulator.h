#pragma once
#include "records/living/RequirementTracker.h"
#include "water/WaterBody.h"

namespace game {

/// A fish or decoration that gains stress in unsuitable water and grows in suitable water.
class IStressedRecord {
public:
    /// Returns the record's requirements, which also store its stress level.
    virtual RequirementTracker& Requirements() = 0;
    /// Returns false for decorations that never grow.
    virtual bool CanGrow() const = 0;
    virtual float Size() const = 0;
    virtual void SetSize(float size) = 0;
    /// Returns the size after the given seconds of growth. Of the water, only its volume may matter.
    virtual float GrownSize(std::uint32_t seconds, const WaterBody& water) const = 0;

protected:
    ~IStressedRecord() = default;
};

/// Returns an inhabitant's needs, with the ranges that are usual in this water where it has none of its own.
std::vector<RequirementEntry> NeedsIn(const WaterBody& water, const RequirementTracker& tracker);

/// Returns the hours until an inhabitant of this water has no stress left. Empty if it has none, or while a need is unmet.
std::optional<double> HoursOfRecovery(const RequirementTracker& needs, const WaterBody& water);

/// The stress of one inhabitant, from 0 (none) to 1 (worst). It rises while any need is unmet and falls only when all are met.
class StressAccumulator {
public:
    /// An inhabitant grows while its stress is at most this.
    static constexpr double LowStressThreshold = 0.33;

    /// Starts at the record's stress level. The record must outlive the accumulator. Steps do nothing while the feature is off.
    StressAccumulator(IStressedRecord& record, WaterFeature feature, const WaterBody& water);

    bool IsActive(const WaterBody& water) const { return water.Features().IsOn(feature_); }
    /// Returns whether the record has grown.
    bool Step(const WaterBody& water, std::uint32_t seconds);
    /// Tells the record which of its needs this water leaves unmet. Each step does that, too.
    void NoteUnmetNeeds(const WaterBody& water);
    void Reset();

    double Stress() const { return stress_; }
    /// Returns the requirement for a parameter, or null if there is none.
    const RequirementEntry* Find(ParameterKind kind) const;

private:
    struct GrowthInputs {
        float size = 0;
        std::uint32_t seconds = 0;
        double litres = 0;

        bool operator==(const GrowthInputs&) const = default;
    };

    double HourlyChange(const WaterBody& water);
    bool Grow(const WaterBody& water, std::uint32_t seconds);

    IStressedRecord& record_;
    RequirementTracker& tracker_;
    WaterFeature feature_;
    std::vector<RequirementEntry> requirements_;
    std::vector<ParameterKind> unmet_;   ///< in the last step
    GrowthInputs withoutGrowth_;         ///< the last that gave no growth; fully grown records are not asked in every step
    double stress_;                      ///< more precise than the record's float, because each step changes it very little
};

}
