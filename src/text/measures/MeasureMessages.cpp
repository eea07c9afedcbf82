#include "text/measures/MeasureMessages.h"
#include "api/IUnitChoices.h"
#include "base/EnumName.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "text/keys/KeyFamily.h"
#include "text/measures/QuantityText.h"

namespace game {

namespace {
constexpr KeyFamily<RangeMiss> RangeMissKeys{"RangeMiss"};

TextParam NameOf(const Unit& unit, double shown, ServiceContainer& context) {
    return TextParam::FromText(unit.Name(shown, UnitForm::Symbol, context));
}

Text LengthCaption(std::string_view key, ServiceContainer& context) {
    return LocalizedText::Create(key, context, NameOf(context.Resolve<IUnitChoices>().Units().length, 0, context));
}
}

Text NumberText(double shown, int precision, ServiceContainer& context, const Unit& unit) {
    return LocalizedText::Create("Number.Plain", context, TextParam::FromDouble(shown, unit.Decimals(precision)));
}
Text NumberWithUnit(double shown, int precision, const Unit& unit, ServiceContainer& context, UnitForm form) {
    return unit.WithNumber(shown, unit.Decimals(precision), context, form);
}

Text PercentText(double share, ServiceContainer& context) {
    return NumberWithUnit(Unit::Percent.ToDisplay(share), 0, Unit::Percent, context);
}
Text DaysText(int days, ServiceContainer& context, UnitForm form) { return NumberWithUnit(days, 0, TimeUnit::Days, context, form); }
Text HoursText(int hours, ServiceContainer& context, UnitForm form) { return NumberWithUnit(hours, 0, TimeUnit::Hours, context, form); }
Text FrameRateText(float rate, ServiceContainer& context) {
    return LocalizedText::Create("Number.FrameRate", context, TextParam::FromFloat(rate, 1));
}

Text SettingMessage::operator()(bool showsNumber, double shown, int precision, const Unit& unit, ServiceContainer& context) const {
    if (!showsNumber) return LocalizedText::Create(caption, context, NameOf(unit, shown, context));
    return LocalizedText::Create(key, context, TextParam::FromText(NumberWithUnit(shown, precision, unit, context)));
}

Text DimensionsText(float depth, float width, float height, int precision, LengthUnit unit, ServiceContainer& context) {
    auto length = [decimals = Unit(unit).Decimals(precision)](float shown) { return TextParam::FromFloat(shown, decimals); };
    return LocalizedText::Create("Dimensions.Box", context, length(depth), length(height), length(width), NameOf(unit, depth, context));
}

Text DimensionsText(float diameter, float height, int precision, LengthUnit unit, ServiceContainer& context) {
    auto decimals = Unit(unit).Decimals(precision);
    return LocalizedText::Create("Dimensions.Round", context, TextParam::FromFloat(diameter, decimals),
                                 TextParam::FromFloat(height, decimals), NameOf(unit, diameter, context));
}

Text VolumeLimitText(double litres, ServiceContainer& context) {
    Unit unit = context.Resolve<IUnitChoices>().Units().volume;
    auto volume = NumberWithUnit(unit.ToDisplay(litres), 0, unit, context, UnitForm::Word);
    return LocalizedText::Create("Tank.VolumeLimit", context, TextParam::FromText(volume));
}

Text FishLengthCaption(ServiceContainer& context) { return LengthCaption("Fish.Length.Caption", context); }
Text DecorationSizeCaption(ServiceContainer& context) { return LengthCaption("Decoration.Size.Caption", context); }

Text ParameterName(ParameterKind kind, bool isLong, ServiceContainer& context) {
    if (auto quantity = QuantityKindMap::ToQuantity(kind)) return QuantityText::Create(*quantity, isLong, context);
    return TextFactory::FromPlainString(std::string(EnumName(kind)));
}

Text RangeMissText(RangeMiss miss, ParameterKind kind, bool isLong, bool hasRange, ServiceContainer& context) {
    auto key = RangeMissKeys.Of(miss, hasRange ? "" : ".NoRange");
    return LocalizedText::Create(key, context, TextParam::FromText(ParameterName(kind, isLong, context)));
}

}
