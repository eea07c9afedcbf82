#include "text/ValueText.h"
#include "core/LocalizedText.h"
#include "text/QuantityText.h"
#include "text/TextCatalog.h"

namespace game {

namespace {
Measure MeasureOf(QuantityKind kind) {
    using enum QuantityKind;
    switch (kind) {
        case Size: return Measure::Length;
        case Stress: case Flow: case CarbonDioxideSufficiency: case AmmoniaSufficiency: case NitrateSufficiency:
        case Tannin: case MineralSufficiency: case ServiceCondition: case MediaCondition: return Measure::Share;
        case Ph: return Measure::Ph;
        case CarbonateHardness: return Measure::CarbonateHardness;
        case GeneralHardness: return Measure::GeneralHardness;
        case Oxygen: case CarbonDioxide: case Ammonia: case Nitrite: case Nitrate:
        case Waste: case Chloramine: case Chlorine: case Calcium: case Magnesium: return Measure::Concentration;
        case Temperature: return Measure::Temperature;
        case NitriteBacteria: case AmmoniaBacteria: case NitrateBacteria: return Measure::Count;
        case Light: return Measure::Light;
        case GlassAlgaeCoverage: case WaterAlgaeCoverage: case HardscapeAlgaeCoverage: case PlantAlgaeCoverage: case SoftAlgaeCoverage:
        case GlassCorallineCoverage: case HardscapeCorallineCoverage: case CorallineCoverage:
        case GlassCoverage: case WaterCoverage: case HardscapeCoverage: case PlantCoverage: case AlgaeCoverage: return Measure::Percentage;
        case Salinity: return Measure::Salinity;
        case AmbientTemperature: break;
    }
    return Measure::None;
}
}

/// Without a unit, with one, and for no range.
struct ValueText::RangeKeys {
    std::string_view withUnit, withoutUnit, none;
};

ValueText::ValueText(QuantityKind kind, ServiceContainer& context) : MeasureText(MeasureOf(kind), context), kind_(kind) {}

Text ValueText::Name(bool isLong) const { return QuantityText::Create(kind_, isLong, Context()); }

Text ValueText::Build(std::optional<double> stored, const ValueStyle& style, bool hasLongName) const {
    auto name = TextParam::FromText(Name(hasLongName));
    if (!stored) return LocalizedText::Create("NamedNumber", Context(), name, TextParam::FromKey(TextCatalog::Key1, Context()));
    auto [number, unit, hasUnit] = Show(*stored, style);
    return LocalizedText::Create(hasUnit ? TextCatalog::Key254 : "NamedNumber", Context(), name, number, TextParam::FromText(unit));
}

Text ValueText::FormatPreferredRange(const DoubleRange& range, int precision) const {
    return FormatRange({"PreferredRange", "PreferredRange.Numbers", "PreferredRange.None"}, range, precision);
}

Text ValueText::FormatToleratedRange(const DoubleRange& range, int precision) const {
    return FormatRange({"ToleratedRange", "ToleratedRange.Numbers", "ToleratedRange.None"}, range, precision);
}

Text ValueText::FormatRange(const RangeKeys& keys, const DoubleRange& range, int precision) const {
    if (range.IsNone()) return LocalizedText::Create(keys.none, Context());
    auto [lowest, unit, hasUnit] = Show(range.minimum, {.precision = precision});
    auto highest = Show(range.maximum, {.precision = precision}).number;
    return LocalizedText::Create(hasUnit ? keys.withUnit : keys.withoutUnit, Context(), lowest, highest, TextParam::FromText(unit));
}

}
