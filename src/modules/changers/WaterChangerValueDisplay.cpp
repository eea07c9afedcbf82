#include "modules/changers/WaterChangerValueDisplay.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "modules/changers/WaterChangerTexts.h"
#include "text/keys/CommonKeys.h"
#include "text/measures/MeasureMessages.h"

namespace game {

Text WaterChangerValueDisplay::AmountCaption(bool isLong) const {
    return LocalizedText::Create(isLong ? "Device.ChangerAmount.Long" : "Device.ChangerAmount", context_);
}

Text WaterChangerValueDisplay::HoursCaption(bool isLong) const {
    return LocalizedText::Create(isLong ? "Device.ChangerHours.Long" : "Device.ChangerHours", context_);
}

Text WaterChangerValueDisplay::SalinityCaption(bool isLong) const {
    auto name = TextParam::FromText(WaterRecipeTexts::ChangeName(kind_, context_));
    return LocalizedText::Create(isLong ? "Device.ChangerTarget.Long" : "Device.ChangerTarget", context_, name);
}

Text WaterChangerValueDisplay::ValueText(double value) const { return NumberText(value, 0, context_, Unit::WholeNumber); }

Text WaterChangerValueDisplay::UnitText(double litres) const {
    if (!IsKnown(kind_)) return PlainText::Empty();
    return Unit(VolumeUnit::Litres).Name(RoundHalfEven(litres), UnitForm::Symbol, context_);
}

Text WaterChangerValueDisplay::PortionWithUnit(double litres) const {
    return IsKnown(kind_) ? Unit(VolumeUnit::Litres).WithNumber(litres, 0, context_) : ValueText(litres);
}

Text WaterChangerValueDisplay::LabelWithValue(double litres) const {
    return WaterRecipeTexts::WithAmount(kind_, PortionWithUnit(litres), context_);
}

Text WaterChangerValueDisplay::ZeroOrValueText(double hours) const {
    return hours == 0 ? LocalizedText::Create(CommonKeys::Now, context_) : ValueText(hours);
}

Text WaterChangerValueDisplay::HoursWithUnit(double hours, UnitForm form) const {
    return Unit(TimeUnit::Hours).WithNumber(RoundHalfEven(hours), 0, context_, form);
}

double WaterChangerValueDisplay::FromDisplay(double shown) const {
    return kind_ == WaterRecipeKind::SaltMix ? Salinity().FromDisplay(shown) : shown;
}

Text WaterChangerValueDisplay::SalinityLabel(double salinity, const ValueStyle& style) const {
    return WaterRecipeTexts::MixText(kind_, SalinityText(salinity, style), context_);
}

}
