#pragma once
#include "records/living/RequirementTracker.h"
#include "tank/readings/IQuantitySource.h"
#include "ui/views/ThresholdIconView.h"
#include "ui/views/ValueKindGauge.h"

namespace game {

/// How an inhabitant likes its water, in its row: a sign, and the measurements that matter most to it.
class NeedGauges final : public ContextBehaviour {
public:
    static constexpr std::size_t Count = 5;
    using Kinds = std::array<QuantityKind, Count>;

    // Parts of the prefab
    Ref<ThresholdIconView> sign;
    std::array<Ref<ValueKindGauge>, Count> gauges;

    /// Adds the sign to the row of a `ListCell`, and the gauges below its texts.
    static Ref<NeedGauges> AddTo(const Box& row);
    void Show(const RequirementTracker& needs, const Kinds& usual, const Ref<IQuantitySource>& readings);

    /// Returns what has recently caused stress, and then the usual kinds as far as there is room. None comes twice.
    static Kinds Choose(std::span<const ParameterKind> causes, const Kinds& usual);
};

}
