/*
 * Turns stored values and ranges of one quantity into texts. The constructor maps the quantity's
 * kind to a measure and hands it to MeasureText, whose formatting functions then do the work on
 * number and unit; the kind itself is kept to look up the name. Build joins name and value, while
 * the two public range functions pass their pair of keys to FormatRange.
 */
#include "text/measures/ValueText.h"
#include "base/OneOf.h"
#include "core/texts/LocalizedText.h"
#include "text/keys/CommonKeys.h"
#include "text/measures/QuantityText.h"
#include "text/messages/Message.h"

namespace game {

namespace {
// The lists and ranges come first, and the switch takes the kinds with a measure of their own. A
// kind found nowhere gets Measure::None, so a new kind needs an entry here to get a measure.
Measure MeasureOf(QuantityKind kind) {
    using enum QuantityKind;
    if (IsOneOf(kind, {Stress, Flow, Tannin, CarbonDioxideSufficiency, AmmoniaSufficiency, NitrateSufficiency, MineralSufficiency,
                       ServiceCondition, MediaCondition})) {
        return Measure::Share;
    }
    if (IsOneOf(kind, {Oxygen, CarbonDioxide, Nitrate, Waste, Calcium, Magnesium})) return Measure::Concentration;
    if (IsOneOf(kind, {Ammonia, Nitrite, Chloramine, Chlorine})) return Measure::Poison;
    if (IsOneOf(kind, {NitriteBacteria, AmmoniaBacteria, NitrateBacteria})) return Measure::Count;
    // Compares enumerators, so the result depends on the order in which QuantityKind declares
    // them: a kind inserted between the two ends becomes a percentage too.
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

ValueText::ValueText(QuantityKind kind, ServiceContainer& context) : MeasureText(MeasureOf(kind), context), kind_(kind) {}

Text ValueText::Name(bool isLong) const { return QuantityText::Create(kind_, isLong, Context()); }

Text ValueText::Build(std::optional<double> stored, const ValueStyle& style, bool hasLongName) const {
    auto value = stored ? FormatWithUnit(*stored, style) : LocalizedText::Create(CommonKeys::NoValue, Context());
    return NamedValueText(Name(hasLongName), value, Context());
}

Text ValueText::FormatPreferredRange(const DoubleRange& range, int precision) const {
    return FormatRange("Range.Preferred", "Range.Preferred.None", range, precision);
}

Text ValueText::FormatToleratedRange(const DoubleRange& range, int precision) const {
    return FormatRange("Range.Tolerated", "Range.Tolerated.None", range, precision);
}

Text ValueText::FormatRange(std::string_view key, std::string_view keyForNone, const DoubleRange& range, int precision) const {
    if (range.IsNone()) return LocalizedText::Create(keyForNone, Context());
    // A maximum at or above that of ranges::Wide stands for no upper limit. The unit belongs to
    // the upper end; the minimum is formatted as a number alone.
    auto isOpen = range.maximum >= ranges::Wide.maximum;
    auto highest = isOpen ? FormatUnlimited() : FormatWithUnit(range.maximum, {.precision = precision});
    return LocalizedText::Create(key, Context(), TextParam::FromText(FormatNumber(range.minimum, {.precision = precision})),
                                 TextParam::FromText(highest));
}

}
