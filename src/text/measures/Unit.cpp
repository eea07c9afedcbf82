#include "text/measures/Unit.h"
#include "base/Numbers.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "text/TextCatalog.h"
#include "text/measures/Seawater.h"
#include <algorithm>

namespace game {

/// What distinguishes a unit.
struct UnitFacts {
    enum class Decimals : std::uint8_t { Standard, Fine, Six, None };
    std::string_view symbol, word;   ///< text keys; empty for bare numbers
    Decimals decimals = Decimals::Standard;
    double times = 1, over = 1, plus = 0;             ///< shown = stored × times ÷ over + plus
    std::string_view withNumber = "NumberWithUnit";   ///< the key that puts them side by side
};

namespace {
using enum UnitFacts::Decimals;

constexpr double LitresPerUsGallon = 3.785411784;
constexpr double LitresPerImperialGallon = 4.54609;
constexpr double CentimetresPerInch = 2.54;
constexpr double WattsPerLumen = 0.025;

constexpr UnitFacts NumberFacts{};
constexpr UnitFacts WholeNumberFacts{.decimals = None};
constexpr UnitFacts PhFacts{.decimals = Fine};
constexpr UnitFacts PercentFacts{
    .symbol = TextCatalog::StaticKey289, .word = TextCatalog::StaticKey289, .times = 100, .withNumber = "NumberWithPercent"};
constexpr UnitFacts WattsFacts{"Unit.Watts", "Unit.Watts.Word", None};

constexpr UnitFacts PartsPerMillion{"Unit.PartsPerMillion", "Unit.PartsPerMillion.Word"};
constexpr UnitFacts MilligramsPerLitre{"Unit.MilligramsPerLitre", "Unit.MilligramsPerLitre.Word"};

constexpr UnitFacts Volumes[] = {
    {"Unit.Litres", "Unit.Litres.Word"},
    {"Unit.UsGallons", "Unit.UsGallons.Word", Standard, 1, LitresPerUsGallon},
    {"Unit.ImperialGallons", "Unit.ImperialGallons.Word", Standard, 1, LitresPerImperialGallon},
};
constexpr UnitFacts Flows[] = {
    {"Unit.LitresPerHour", "Unit.LitresPerHour.Word", None},
    {"Unit.UsGallonsPerHour", "Unit.UsGallonsPerHour.Word", None, 1, LitresPerUsGallon},
    {"Unit.ImperialGallonsPerHour", "Unit.ImperialGallonsPerHour.Word", None, 1, LitresPerImperialGallon},
};
constexpr UnitFacts Lengths[] = {
    {"Unit.Centimetres", "Unit.Centimetres.Word"},
    {"Unit.Inches", "Unit.Inches.Word", Standard, 1, CentimetresPerInch},
};
constexpr UnitFacts Temperatures[] = {
    {"Unit.Celsius", "Unit.Celsius.Word"},
    {"Unit.Fahrenheit", "Unit.Fahrenheit.Word", Standard, 9, 5, 32},
    {"Unit.Kelvin", "Unit.Kelvin.Word", Standard, 1, 1, 273.15},
};
constexpr UnitFacts CarbonateHardnesses[] = {
    PartsPerMillion,
    {"Unit.CarbonateDegrees", "Unit.CarbonateDegrees.Word", Standard, 1, PpmPerDegree},
    MilligramsPerLitre,
};
constexpr UnitFacts GeneralHardnesses[] = {
    PartsPerMillion,
    {"Unit.GeneralDegrees", "Unit.GeneralDegrees.Word", Standard, 1, PpmPerDegree},
    MilligramsPerLitre,
};
constexpr UnitFacts Salinities[] = {
    {"Unit.PartsPerThousand", "Unit.PartsPerThousand.Word", Fine}, {"Unit.PracticalSalinity", "Unit.PracticalSalinity.Word", Fine},
    {"Unit.GramsPerKilogram", "Unit.GramsPerKilogram.Word", Fine}, {"Unit.PerMille", "Unit.PerMille.Word", Fine},
    {"Unit.SpecificGravity", "Unit.SpecificGravity.Word", Six},
};
constexpr UnitFacts Concentrations[] = {PartsPerMillion, MilligramsPerLitre};
/// The light that falls on each litre: a gallon gets as much as all its litres.
constexpr UnitFacts Lights[] = {
    {"Unit.LumensPerLitre", "Unit.LumensPerLitre.Word"},
    {"Unit.WattsPerLitre", "Unit.WattsPerLitre.Word", Standard, WattsPerLumen},
    {"Unit.LumensPerUsGallon", "Unit.LumensPerUsGallon.Word", Standard, LitresPerUsGallon},
    {"Unit.WattsPerUsGallon", "Unit.WattsPerUsGallon.Word", Standard, LitresPerUsGallon* WattsPerLumen},
    {"Unit.LumensPerImperialGallon", "Unit.LumensPerImperialGallon.Word", Standard, LitresPerImperialGallon},
    {"Unit.WattsPerImperialGallon", "Unit.WattsPerImperialGallon.Word", Standard, LitresPerImperialGallon* WattsPerLumen},
};
constexpr UnitFacts Times[] = {{"Unit.Hours", "Unit.Hours.Word"}, {"Unit.Days", "Unit.Days.Word", None}};

template <std::size_t N> const UnitFacts& Pick(const UnitFacts (&family)[N], auto unit) {
    auto code = std::size_t(unit);
    return family[code < N ? code : 0];
}

/// Specific gravity is told at this temperature.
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
bool Unit::IsSpecificGravity() const { return facts_->decimals == Six; }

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
        case Fine: return 1 << level;
        case Six: return 6;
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
    auto number = TextParam::FromDouble(shown, decimals, isSigned);
    if (!HasName()) return LocalizedText::Create("Number", context, std::move(number));
    auto name = Name(decimals == 0 ? RoundHalfEven(shown) : shown, form, context);
    return LocalizedText::Create(facts_->withNumber, context, std::move(number), TextParam::FromText(std::move(name)));
}

}
