#include "text/measures/MeasureText.h"
#include "api/IUnitChoices.h"
#include "base/Numbers.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "text/keys/CommonKeys.h"

namespace game {

namespace {
double Convert(const Unit& unit, double stored, const ValueStyle& style) {
    if (style.isConverted) return stored;
    return style.isChange ? unit.ChangeToDisplay(stored) : unit.ToDisplay(stored);
}
}

Unit MeasureText::PlayersUnit() const {
    auto units = [this] { return context_.Resolve<IUnitChoices>().Units(); };
    switch (measure_) {
        case Measure::Count: return Unit::Number;
        case Measure::Length: return units().length;
        case Measure::Share:
        case Measure::Percentage: return Unit::Percent;
        case Measure::Ph: return Unit::Ph;
        case Measure::CarbonateHardness: return Unit::CarbonateHardness(units().carbonateHardness);
        case Measure::GeneralHardness: return Unit::GeneralHardness(units().generalHardness);
        case Measure::Concentration:
        case Measure::Poison: return units().concentration;
        case Measure::Temperature: return units().temperature;
        case Measure::Salinity: return units().salinity;
        case Measure::Light: return units().light;
        case Measure::None: break;
    }
    return Unit::WholeNumber;
}

double MeasureText::ToDisplay(double stored, const ValueStyle& style) const { return Convert(PlayersUnit(), stored, style); }

double MeasureText::FromDisplay(double shown, bool isChange) const {
    auto unit = PlayersUnit();
    return isChange ? unit.ChangeFromDisplay(shown) : unit.FromDisplay(shown);
}

int MeasureText::Decimals(const Unit& unit, const ValueStyle& style) const {
    if (measure_ == Measure::Share && !style.isChange) return 0;
    return unit.Decimals(measure_ == Measure::Poison ? std::min(style.precision + 1, 2) : style.precision);
}

Text MeasureText::FormatNumber(double stored, const ValueStyle& style) const {
    auto unit = PlayersUnit();
    auto number = TextParam::FromDouble(Convert(unit, stored, style), Decimals(unit, style), style.isSigned);
    return LocalizedText::Create("Number.Plain", context_, std::move(number));
}

bool MeasureText::IsShownAsZero(double stored, const ValueStyle& style) const {
    auto unit = PlayersUnit();
    return RoundDecimals(Convert(unit, stored, style), Decimals(unit, style)) == 0;
}

Text MeasureText::UnitName(double stored, const ValueStyle& style, UnitForm form) const {
    if (measure_ == Measure::Length) return PlainText::Empty();
    auto unit = PlayersUnit();
    return unit.Name(Convert(unit, stored, style), form, context_);
}

Text MeasureText::FormatWithUnit(double stored, const ValueStyle& style) const {
    if (measure_ == Measure::Length) return FormatNumber(stored, style);
    auto unit = PlayersUnit();
    return unit.WithNumber(Convert(unit, stored, style), Decimals(unit, style), context_, UnitForm::Symbol, style.isSigned);
}

Text MeasureText::FormatUnlimited() const {
    if (measure_ == Measure::Length) return LocalizedText::Create(CommonKeys::UnlimitedSign, context_);
    return PlayersUnit().WithSymbol(TextParam::FromKey(CommonKeys::UnlimitedSign, context_), context_);
}

}
