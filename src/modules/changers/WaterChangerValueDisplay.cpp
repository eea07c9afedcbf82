/*
 * Formats the portion, period and salinity of a water change for one recipe kind and one context,
 * both fixed at construction. The methods build on each other: ValueText gives the bare number,
 * PortionWithUnit adds the unit, and WaterRecipeTexts puts the result into a sentence. It keeps no
 * numbers of its own.
 */
#include "modules/changers/WaterChangerValueDisplay.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "modules/changers/WaterChangerTexts.h"
#include "text/keys/TimeKeys.h"
#include "text/measures/MeasureMessages.h"

namespace game {

Text WaterChangerValueDisplay::AmountCaption(bool isLong) const {
    return LocalizedText::Create(isLong ? "Device.ChangerAmount.Long" : "Device.ChangerAmount", context_);
}

Text WaterChangerValueDisplay::PeriodCaption(bool isLong) const {
    return LocalizedText::Create(isLong ? "Device.ChangerPeriod.Long" : "Device.ChangerPeriod", context_);
}

Text WaterChangerValueDisplay::SalinityCaption(bool isLong) const {
    // The caption contains the recipe's change name as a parameter. For an unknown kind that
    // parameter is an empty text.
    auto name = TextParam::FromText(WaterRecipeTexts::ChangeName(kind_, context_));
    return LocalizedText::Create(isLong ? "Device.ChangerTarget.Long" : "Device.ChangerTarget", context_, name);
}

Text WaterChangerValueDisplay::ValueText(double value) const { return NumberText(value, 0, context_, Unit::WholeNumber); }

Text WaterChangerValueDisplay::UnitText(double percent) const {
    return IsKnown(kind_) ? Unit::Percent.Name(percent, UnitForm::Symbol, context_) : PlainText::Empty();
}

Text WaterChangerValueDisplay::PortionWithUnit(double percent) const {
    // An unknown kind still gets its number here, but without the unit.
    return IsKnown(kind_) ? Unit::Percent.WithNumber(percent, 0, context_) : ValueText(percent);
}

Text WaterChangerValueDisplay::PortionMessage(double percent) const {
    return WaterRecipeTexts::WithAmount(kind_, ValueText(percent), context_);
}

Text WaterChangerValueDisplay::LabelWithValue(double percent) const {
    // WithAmount tests the kind again, so for an unknown kind the bare number from PortionWithUnit
    // is dropped and the whole label is empty.
    return WaterRecipeTexts::WithAmount(kind_, PortionWithUnit(percent), context_);
}

Text WaterChangerValueDisplay::ZeroOrValueText(double days) const {
    // Only exactly 0 becomes the word; 0.4 days goes to ValueText like other numbers.
    return days == 0 ? LocalizedText::Create(TimeKeys::Now, context_) : ValueText(days);
}

Text WaterChangerValueDisplay::DaysWithUnit(double days, UnitForm form) const {
    return NumberWithUnit(days, 0, TimeUnit::Days, context_, form);
}

double WaterChangerValueDisplay::FromDisplay(double shown) const {
    return kind_ == WaterRecipeKind::SaltMix ? Salinity().FromDisplay(shown) : shown;
}

Text WaterChangerValueDisplay::SalinityLabel(double salinity, const ValueStyle& style) const {
    // The number is formatted for every kind, and MixText discards it unless the kind is a salt
    // mix.
    return WaterRecipeTexts::MixText(kind_, SalinityText(salinity, style), context_);
}

}
