#include "text/measures/QuantityDisplay.h"
#include "base/OneOf.h"
#include "core/texts/LocalizedText.h"
#include "text/messages/TreatmentTexts.h"

namespace game {

namespace {
Measure MeasureOf(TreatmentKind kind) {
    using enum TreatmentKind;
    if (kind < Ammonia || kind >= Empty) return Measure::None;
    if (IsOneOf(kind, {LowBuffer, HighBuffer, Alkalinity, Acid})) return Measure::CarbonateHardness;
    if (kind == PhTarget) return Measure::Ph;
    if (kind == Ammonia) return Measure::Poison;
    return kind == Salt ? Measure::Salinity : Measure::Concentration;
}
}

QuantityDisplay::QuantityDisplay(TreatmentKind kind, ServiceContainer& context) : MeasureText(MeasureOf(kind), context), kind_(kind) {}

Text QuantityDisplay::LabelledText(double stored, const ValueStyle& style) const {
    return TreatmentTexts::WithAmount(kind_, FormatWithUnit(stored, style), Context());
}

Text QuantityDisplay::AmountCaption(bool isLong) const {
    auto name = TextParam::FromText(TreatmentTexts::Name(kind_, Context()));
    return LocalizedText::Create(isLong ? "Dose.Amount.Long" : "Dose.Amount", Context(), name);
}

Text QuantityDisplay::HoursCaption(bool isLong) const {
    return LocalizedText::Create(isLong ? "Dose.Hours.Long" : "Dose.Hours", Context());
}

}
