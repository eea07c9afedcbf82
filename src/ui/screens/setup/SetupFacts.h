#pragma once
#include "records/living/RequirementTracker.h"
#include "tank/ITank.h"
#include "tank/readings/IQuantitySource.h"
#include "ui/fields/EditedValue.h"

namespace game {

/// In what the setup screens of fish and of decorations differ.
template <class Record> struct SetupFacts {
    std::string_view detailsTab, detailsHint, needsTab, needsHint;
    Text (*title)(const Record& record, bool isNew, ServiceContainer& context);
    Text (*subtitle)(const Record& record, ServiceContainer& context);
    /// How long it can become in this tank, if that belongs to its kind.
    Text (*length)(const Record& record, const ITank& tank);
    /// What the record does to simulated water.
    Text (*effects)(const Record& record, ServiceContainer& context);
    int (*countInTank)(const ITank& tank, const Record& record);
    std::span<const QuantityKind> (*gauges)(const Record& record);
    Ref<IQuantitySource> (*readings)(const Ref<Record>& record, const Ref<ITank>& tank);
    EditedValue newSize, otherSize;
    /// Counts a step to another variant; may be missing.
    void (*stepped)(ITally& tally, const Record& record) = nullptr;
};

extern const SetupFacts<Fish> FishSetupFacts;
extern const SetupFacts<Decoration> DecorationSetupFacts;

template <class Record> constexpr const SetupFacts<Record>& SetupFactsOf() {
    if constexpr (std::is_same_v<Record, Fish>) return FishSetupFacts;
    else return DecorationSetupFacts;
}

/// How the water suits a record.
struct WaterVerdict {
    Text text;
    float level = 0;   ///< from 0 (well) to 1 (badly)
};
/// For a record that is not in the water yet: names the needs that the water doesn't meet.
WaterVerdict JudgeNeeds(const RequirementTracker& needs, const WaterBody& water, ServiceContainer& context);
/// For one that lives there: its stress, and what causes it.
WaterVerdict JudgeStress(const RequirementTracker& needs, const WaterBody& water, ServiceContainer& context);

}
