/*
 * Maps a kind of regulator to its localization keys and formats its level in the unit that suits
 * it. The key functions all read one row of the Kinds table through TextsOf, and the Text
 * functions wrap those keys as localized texts. Level texts take a second path: LevelUnit picks
 * the unit from the kind's facts and the player's choices, the stored level is converted with it,
 * and the same unit goes on to the formatter, so number and unit can't disagree.
 */
#include "modules/regulators/RegulatorTexts.h"
#include "api/IUnitChoices.h"
#include "core/texts/LocalizedText.h"
#include "text/keys/CommonKeys.h"
#include "text/measures/MeasureMessages.h"

namespace game::RegulatorTexts {

namespace {
// One row of the table. The views and the level message refer to constants, so a row can be handed
// out by reference and its keys outlive the call.
struct KindTexts {
    std::string_view name, summary, description;
    SettingMessage level;
};

/// Indexed by kind.
constexpr KindTexts Kinds[]{
    {"Device.CarbonDioxideFeeder", "Device.CarbonDioxideFeederSummary", "Device.CarbonDioxideFeederDescription", CarbonDioxideFeederLevel},
    {"Device.Heater", "Device.HeaterSummary", "Device.HeaterDescription", HeaterLevel},
    {"Device.AirPump", "Device.AirPumpSummary", "Device.AirPumpDescription", AirPumpLevel},
    {"Device.Chiller", "Device.ChillerSummary", "Device.ChillerDescription", ChillerLevel},
    {"Device.Thermostat", "Device.ThermostatSummary", "Device.ThermostatDescription", ThermostatLevel},
};
// Has a level message in spite of its empty keys, because LevelSummary calls `level` without a
// check.
constexpr KindTexts UnknownKind{CommonKeys::Empty, CommonKeys::Empty, CommonKeys::Empty, HeaterLevel};

// The cast to std::size_t turns a negative number into a huge one, so a single comparison covers
// both ends: with five rows, 4 gives the thermostat, while 5 and -1 both give UnknownKind.
const KindTexts& TextsOf(RegulatorKind kind) { return std::size_t(kind) < std::size(Kinds) ? Kinds[std::size_t(kind)] : UnknownKind; }
}

std::string_view NameKey(RegulatorKind kind) { return TextsOf(kind).name; }
std::string_view SummaryKey(RegulatorKind kind) { return TextsOf(kind).summary; }
std::string_view DescriptionKey(RegulatorKind kind) { return TextsOf(kind).description; }

Text Name(RegulatorKind kind, ServiceContainer& context) { return LocalizedText::Create(NameKey(kind), context); }
Text Summary(RegulatorKind kind, ServiceContainer& context) { return LocalizedText::Create(SummaryKey(kind), context); }
Text Description(RegulatorKind kind, ServiceContainer& context) { return LocalizedText::Create(DescriptionKey(kind), context); }

// The player's choice is resolved anew on each call and not kept, so the next text after a change
// of units already uses the new one.
Unit LevelUnit(RegulatorKind kind, ServiceContainer& context) {
    return FactsOf(kind).listedAs == ItemKind::GasDevice ? Unit(context.Resolve<IUnitChoices>().Units().concentration) : Unit::Watts;
}

Text LevelValueText(RegulatorKind kind, float level, int precision, ServiceContainer& context) {
    const Unit unit = LevelUnit(kind, context);
    return NumberText(unit.ToDisplay(level), precision, context, unit);
}

Text LevelSummary(RegulatorKind kind, bool showsNumber, float level, int precision, ServiceContainer& context) {
    const Unit unit = LevelUnit(kind, context);
    return TextsOf(kind).level(showsNumber, unit.ToDisplay(level), precision, unit, context);
}

}
