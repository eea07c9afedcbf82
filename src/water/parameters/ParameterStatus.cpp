#include "water/parameters/ParameterStatus.h"
#include "base/Numbers.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "text/measures/MeasureMessages.h"
#include "water/parameters/ParameterKinds.h"

namespace game {

ParameterStatus Assess(const WaterBody& water, ParameterKind kind, WaterPreset preset, ServiceContainer& context) {
    return AssessAgainst(kind, water.Value(kind), RangesOf(water, kind, preset), 0.8, context);
}

ParameterStatus AssessAgainst(ParameterKind kind, double value, const ParameterRanges& ranges, double innerShare,
                              ServiceContainer& context) {
    auto& [preferred, tolerated] = ranges;
    ParameterStatus status{kind, ParameterName(kind, true, context), PlainText::Empty(), PlainText::Empty()};
    auto inner = tolerated.ShrinkBy(Clamp01(1 - innerShare));
    if (preferred.Contains(value) || inner.Contains(value)) return status;

    bool isMild = tolerated.Contains(value);
    bool isHigh = (isMild ? preferred : tolerated).IsAbove(value);
    auto miss = isMild ? (isHigh ? RangeMiss::SlightlyHigh : RangeMiss::SlightlyLow) : isHigh ? RangeMiss::FarHigh : RangeMiss::FarLow;
    status.message = RangeMissText(miss, kind, true, !tolerated.IsNone(), context);
    status.label = isHigh ? ParameterKinds::HighLabel(kind, context) : ParameterKinds::LowLabel(kind, context);
    status.severity = isMild ? 0.1f : 0.2f;
    return status;
}

}
