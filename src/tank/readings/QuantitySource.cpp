#include "tank/readings/QuantitySource.h"
#include "core/texts/PlainText.h"
#include "tank/ITank.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "text/measures/ValueText.h"
#include "text/messages/RecordMessages.h"

namespace game {

static constexpr int UnitPrecision = 1, TooltipPrecision = 2;

QuantitySource::QuantitySource(Ref<ITank> tank) : tank_(std::move(tank)) {}

QuantitySource::~QuantitySource() = default;

FloatRange QuantitySource::GetDisplayRange(QuantityKind kind, float factor) const {
    const auto limits = GetLimits(kind), outer = GetOuterRange(kind), inner = GetInnerRange(kind);
    if (outer.IsNone()) return limits;

    const float lowerMargin = inner.IsNone() ? outer.GetLength() : std::max(inner.minimum - outer.minimum, 0.0f);
    const float upperMargin = inner.IsNone() ? outer.GetLength() : std::max(outer.maximum - inner.maximum, 0.0f);
    return {std::max(outer.minimum - lowerMargin * factor, limits.minimum), std::min(outer.maximum + upperMargin * factor, limits.maximum)};
}

Text QuantitySource::Format(QuantityKind kind, float value, bool isConverted, int precision) const {
    return ValueText(kind, tank_->Context()).FormatNumber(value, {.precision = precision, .isConverted = isConverted});
}

Text QuantitySource::GetUnitText(QuantityKind kind) const {
    return ValueText(kind, tank_->Context()).UnitName(0, {.precision = UnitPrecision});
}

Text QuantitySource::GetTooltip(QuantityKind kind) const {
    const ValueText text(kind, tank_->Context());
    const auto preferred = GetInnerRange(kind).To<double>();
    auto tolerated = GetOuterRange(kind).To<double>();
    if (!preferred.IsNone() && !tolerated.IsNone()) tolerated = tolerated.Union(preferred);   // what is best is tolerable, too
    const Text lines[]{text.Build(GetValue(kind), {.precision = TooltipPrecision}, true),
                       Indent(text.FormatPreferredRange(preferred, TooltipPrecision)),
                       Indent(text.FormatToleratedRange(tolerated, TooltipPrecision))};
    return TextFactory::Join(JoinSeparator::LineBreak, lines);
}

const WaterBody& QuantitySource::Water() const { return tank_->GetEquipment().GetWaterBody(); }

float QuantitySource::WaterValue(QuantityKind kind) const {
    auto parameter = QuantityKindMap::ToParameterKind(kind);
    return parameter ? float(Water().Value(*parameter)) : 0;
}

FloatRange QuantitySource::WaterLimits(QuantityKind kind) const {
    auto parameter = QuantityKindMap::ToParameterKind(kind);
    return parameter ? Water().Parameter(*parameter).Limits().To<float>() : ranges::Zero;
}

ParameterRanges QuantitySource::WaterRanges(QuantityKind kind, WaterPreset preset) const {
    auto parameter = QuantityKindMap::ToParameterKind(kind);
    return parameter ? RangesOf(Water(), *parameter, preset) : ParameterRanges{};
}

}
