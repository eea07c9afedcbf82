#pragma once
#include "core/texts/PlainText.h"
#include "modules/filters/WaterFilter.h"
#include "tank/ITank.h"
#include "tank/readings/QuantitySource.h"

namespace game {

/// The condition of a filter or of a medium, from 0 to 1. Every quantity but `Own` has the value 0 and the bands 0 to 1.
template <class Record, QuantityKind Own> class ConditionQuantitySource final : public QuantitySource {
public:
    /// Without a record, asking for the condition throws NullReferenceError.
    ConditionQuantitySource(Ref<Record> record, const Ref<ITank>& tank) : QuantitySource(tank), record_(std::move(record)) {}

    float GetValue(QuantityKind kind) const override { return kind == Own ? float(record_->Condition(Tank().Now()).fraction) : 0; }
    FloatRange GetLimits(QuantityKind) const override { return ranges::Unit; }
    FloatRange GetInnerRange(QuantityKind kind) const override { return BandFrom(ServiceCondition::GoodFloor, kind); }
    FloatRange GetOuterRange(QuantityKind kind) const override { return BandFrom(ToleratedFloor, kind); }
    Text GetUnitText(QuantityKind) const override { return PlainText::Empty(); }

private:
    static constexpr float ToleratedFloor = 0.5f;

    FloatRange BandFrom(float floor, QuantityKind kind) const { return kind == Own && record_ ? FloatRange(floor, 1) : ranges::Unit; }

    Ref<Record> record_;
};

using WaterFilterQuantitySource = ConditionQuantitySource<WaterFilter, QuantityKind::ServiceCondition>;
using FilterMediumQuantitySource = ConditionQuantitySource<FilterMedium, QuantityKind::MediaCondition>;

}
