#include "text/measures/Unit.h"
#include "base/Numbers.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "text/measures/Seawater.h"
#include <algorithm>

namespace game {

/// A unit's names, decimals and conversion.
struct UnitFacts {
    enum class Decimals : std::uint8_t { Standard, UpToTwo, One, Three, None };
    std::string_view symbol, word;   ///< text keys; empty for plain numbers
    Decimals decimals = Decimals::Standard;
    double times = 1, over = 1, plus = 0;              ///< shown = stored × times ÷ over + plus
    std::string_view withNumber = "Number.WithUnit";   ///< the key that joins number and unit
};

namespace {
using enum UnitFacts::Decimals;

constexpr double LitresPerUsGallon = 3.785411784;
constexpr double LitresPerImperialGallon = 4.54609;
constexpr double CentimetresPerInch = 2.54;
constexpr double WattsPerLumen = 0.025;

// clang-format off
constexpr UnitFacts NumberFacts{};
constexpr UnitFacts WholeNumberFacts{.decimals = None};
constexpr UnitFacts PhFacts{.decimals = UpToTwo};
constexpr UnitFacts PercentFacts{.symbol = "Unit.Percent", .word = "Unit.Percent", .times = 100, .withNumber = "Number.WithPercent"};
constexpr UnitFacts WattsFacts{.symbol = "Unit.Watts", .word = "Unit.Watts.Word", .decimals = None};

constexpr UnitFacts PartsPerMillion{.symbol = "Unit.PartsPerMillion", .word = "Unit.PartsPerMillion.Word"};
constexpr UnitFacts MilligramsPerLitre{.symbol = "Unit.MilligramsPerLitre", .word = "Unit.MilligramsPerLitre.Word"};

constexpr UnitFacts Volumes[] = {
    {.symbol = "Unit.Litres", .word = "Unit.Litres.Word"},
    {.symbol = "Unit.UsGallons", .word = "Unit.UsGallons.Word", .over = LitresPerUsGallon},
    {.symbol = "Unit.ImperialGallons", .word = "Unit.ImperialGallons.Word", .over = LitresPerImperialGallon},
};
constexpr UnitFacts Flows[] = {
    {.symbol = "Unit.LitresPerHour", .word = "Unit.LitresPerHour.Word", .decimals = None},
    {.symbol = "Unit.UsGallonsPerHour", .word = "Unit.UsGallonsPerHour.Word", .decimals = None, .over = LitresPerUsGallon},
    {.symbol = "Unit.ImperialGallonsPerHour", .word = "Unit.ImperialGallonsPerHour.Word", .decimals = None, .over = LitresPerImperialGallon},
};
constexpr UnitFacts Lengths[] = {
    {.symbol = "Unit.Centimetres", .word = "Unit.Centimetres.Word"},
    {.symbol = "Unit.Inches", .word = "Unit.Inches.Word", .over = CentimetresPerInch},
};
constexpr UnitFacts Temperatures[] = {
    {.symbol = "Unit.Celsius", .word = "Unit.Celsius.Word"},
    {.symbol = "Unit.Fahrenheit", .word = "Unit.Fahrenheit.Word", .times = 9, .over = 5, .plus = 32},
    {.symbol = "Unit.Kelvin", .word = "Unit.Kelvin.Word", .plus = 273.15},
};
constexpr UnitFacts CarbonateHardnesses[] = {
    PartsPerMillion,
    {.symbol = "Unit.CarbonateDegrees", .word = "Unit.CarbonateDegrees.Word", .over = PpmPerDegree},
    MilligramsPerLitre,
};
constexpr UnitFacts GeneralHardnesses[] = {
    PartsPerMillion,
    {.symbol = "Unit.GeneralDegrees", .word = "Unit.GeneralDegrees.Word", .over = PpmPerDegree},
    MilligramsPerLitre,
};
constexpr UnitFacts Salinities[] = {
    {.symbol = "Unit.PartsPerThousand", .word = "Unit.PartsPerThousand.Word", .decimals = One},
    {.symbol = "Unit.PracticalSalinity", .word = "Unit.PracticalSalinity.Word", .decimals = One},
    {.symbol = "Unit.GramsPerKilogram", .word = "Unit.GramsPerKilogram.Word", .decimals = One},
    {.symbol = "Unit.PerMille", .word = "Unit.PerMille.Word", .decimals = One},
    {.symbol = "Unit.SpecificGravity", .word = "Unit.SpecificGravity.Word", .decimals = Three},
};
constexpr UnitFacts Concentrations[] = {PartsPerMillion, MilligramsPerLitre};
/// Stored as lumens per litre, so the value per gallon is larger by the litres in a gallon.
constexpr UnitFacts Lights[] = {
    {.symbol = "Unit.LumensPerLitre", .word = "Unit.LumensPerLitre.Word"},
    {.symbol = "Unit.WattsPerLitre", .word = "Unit.WattsPerLitre.Word", .times = WattsPerLumen},
    {.symbol = "Unit.LumensPerUsGallon", .word = "Unit.LumensPerUsGallon.Word", .times = LitresPerUsGallon},
    {.symbol = "Unit.WattsPerUsGallon", .word = "Unit.WattsPerUsGallon.Word", .times = LitresPerUsGallon * WattsPerLumen},
    {.symbol = "Unit.LumensPerImperialGallon", .word = "Unit.LumensPerImperialGallon.Word", .times = LitresPerImperialGallon},
    {.symbol = "Unit.WattsPerImperialGallon", .word = "Unit.WattsPerImperialGallon.Word", .times = LitresPerImperialGallon * WattsPerLumen},
};
constexpr UnitFacts Times[] = {
    {.symbol = "Unit.Hours", .word = "Unit.Hours.Word"},
    {.symbol = "Unit.Days", .word = "Unit.Days.Word", .decimals = None},
};
// clang-format on

template <std::size_t N> const UnitFacts& Pick(const UnitFacts (&family)[N], auto unit) {
    auto code = std::size_t(unit);
    return family[code < N ? code : 0];
}

/// Specific gravity is given at this temperature.
constexpr double HydrometerTemperature = 25;
}

constinit const Unit Unit::Number(NumberFacts);
constinit const Unit Unit::WholeNumber(WholeNumberFacts);
constinit const Unit Unit::Ph(PhFacts);
constinit const Unit Unit::Percent(PercentFacts);
constinit const Unit Unit::Watts(WattsFacts);

Unit::Unit(VolumeUnit unit) : Unit(Pick(Volumes, unit)) {}
Unit::Unit(LengthUnit unit) : Unit(Pick(Lengths, unit)) {}
Unit::Unit(TemperatureUnit unit) : Unit(Pick(Temperatures, unit)) {}
Unit::Unit(SalinityUnit unit) : Unit(Pick(Salinities, unit)) {}
Unit::Unit(ConcentrationUnit unit) : Unit(Pick(Concentrations, unit)) {}
Unit::Unit(LightUnit unit) : Unit(Pick(Lights, unit)) {}
Unit::Unit(TimeUnit unit) : Unit(Pick(Times, unit)) {}
Unit Unit::CarbonateHardness(HardnessUnit unit) { return Unit(Pick(CarbonateHardnesses, unit)); }
Unit Unit::GeneralHardness(HardnessUnit unit) { return Unit(Pick(GeneralHardnesses, unit)); }
Unit Unit::Flow(VolumeUnit unit) { return Unit(Pick(Flows, unit)); }

bool Unit::HasName() const { return !facts_->symbol.empty(); }
bool Unit::IsSpecificGravity() const { return facts_->decimals == Three; }

double Unit::ToDisplay(double stored) const {
    if (IsSpecificGravity()) return SpecificGravity(std::max(stored, 0.0), HydrometerTemperature);
    return stored * facts_->times / facts_->over + facts_->plus;
}

double Unit::FromDisplay(double shown) const {
    if (IsSpecificGravity()) return SalinityFromSpecificGravity(shown, HydrometerTemperature);
    return (shown - facts_->plus) * facts_->over / facts_->times;
}

double Unit::ChangeToDisplay(double stored) const {
    if (IsSpecificGravity()) return std::copysign(ToDisplay(std::abs(stored)) - ToDisplay(0), stored);
    return stored * facts_->times / facts_->over;
}

double Unit::ChangeFromDisplay(double shown) const { return FromDisplay(shown + ToDisplay(0)); }

int Unit::Decimals(int precision) const {
    auto level = precision == 1 || precision == 2 ? precision : 0;
    switch (facts_->decimals) {
        case Standard: return level;
        case UpToTwo: return std::min(level + 1, 2);
        case One: return 1;
        case Three: return 3;
        case None: return 0;
    }
    return 0;
}

Text Unit::Name(double shown, UnitForm form, ServiceContainer& context) const {
    if (!HasName()) return PlainText::Empty();
    auto whole = ToInteger<std::int32_t>(shown);
    auto count = whole == shown ? TextParam::FromInt(whole) : TextParam::FromDouble(shown, 2);
    return LocalizedText::Create(form == UnitForm::Word ? facts_->word : facts_->symbol, context, std::move(count));
}

Text Unit::WithNumber(double shown, int decimals, ServiceContainer& context, UnitForm form, bool isSigned) const {
    auto name = Name(decimals == 0 ? RoundHalfEven(shown) : shown, form, context);
    return Join(TextParam::FromDouble(shown, decimals, isSigned), name, context);
}

Text Unit::WithSymbol(TextParam value, ServiceContainer& context) const {
    return Join(std::move(value), Name(0, UnitForm::Symbol, context), context);
}

Text Unit::Join(TextParam value, const Text& name, ServiceContainer& context) const {
    if (!HasName()) return LocalizedText::Create("Number.Plain", context, std::move(value));
    return LocalizedText::Create(facts_->withNumber, context, std::move(value), TextParam::FromText(name));
}

}
