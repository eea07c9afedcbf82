/*
 * Writes a quantity as a localized text, either as one named value or as a range. The kind picks
 * the measure once, in the constructor. After that Show turns each stored number into the number
 * and unit to display, and the methods here choose the text key and fill in its parameters. Values
 * without a unit get a key of their own.
 */
#include "text/ValueText.h"
#include "base/OneOf.h"
#include "core/LocalizedText.h"
#include "text/QuantityText.h"
#include "text/TextCatalog.h"

namespace game {

namespace {
// A kind that no test here names gets Measure::None, so a new kind that has a measure needs an
// entry.
Measure MeasureOf(QuantityKind kind) {
    using enum QuantityKind;
    if (IsOneOf(kind, {Stress, Flow, Tannin, CarbonDioxideSufficiency, AmmoniaSufficiency, NitrateSufficiency, MineralSufficiency,
                       ServiceCondition, MediaCondition})) {
        return Measure::Share;
    }
    if (IsOneOf(kind, {Oxygen, CarbonDioxide, Ammonia, Nitrite, Nitrate, Waste, Chloramine, Chlorine, Calcium, Magnesium})) {
        return Measure::Concentration;
    }
    if (IsOneOf(kind, {NitriteBacteria, AmmoniaBacteria, NitrateBacteria})) return Measure::Count;
    // This range and the next go by the order of the enumeration: a value inserted between two
    // ends becomes a percentage too.
    if (kind == SoftAlgaeCoverage || (kind >= GlassAlgaeCoverage && kind <= PlantAlgaeCoverage)) return Measure::Percentage;
    if (kind >= GlassCorallineCoverage && kind <= AlgaeCoverage) return Measure::Percentage;
    switch (kind) {
        case Size: return Measure::Length;
        case Ph: return Measure::Ph;
        case CarbonateHardness: return Measure::CarbonateHardness;
        case GeneralHardness: return Measure::GeneralHardness;
        case Temperature: return Measure::Temperature;
        case Salinity: return Measure::Salinity;
        case Light: return Measure::Light;
        default: return Measure::None;
    }
}
}

/// Without a unit, with one, and for no range.
struct ValueText::RangeKeys {
    // Filled by position: in FormatPreferredRange the plain key is the one with a unit, and the
    // key ending in ".Numbers" the one without.
    std::string_view withUnit, withoutUnit, none;
};

ValueText::ValueText(QuantityKind kind, ServiceContainer& context) : MeasureText(MeasureOf(kind), context), kind_(kind) {}

Text ValueText::Name(bool isLong) const { return QuantityText::Create(kind_, isLong, Context()); }

Text ValueText::Build(std::optional<double> stored, const ValueStyle& style, bool hasLongName) const {
    auto name = TextParam::FromText(Name(hasLongName));
    // Without a value the text of Key1 takes the number's place, so the name is still shown.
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
    // The unit of the minimum stands for both ends; the maximum gives only its number.
    auto [lowest, unit, hasUnit] = Show(range.minimum, {.precision = precision});
    auto highest = Show(range.maximum, {.precision = precision}).number;
    return LocalizedText::Create(hasUnit ? keys.withUnit : keys.withoutUnit, Context(), lowest, highest, TextParam::FromText(unit));
}

}
