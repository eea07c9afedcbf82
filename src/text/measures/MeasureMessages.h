#pragma once
#include "api/kinds/ParameterKind.h"
#include "core/ServiceContainer.h"
#include "text/measures/Unit.h"

namespace game {

// Sentences about measured numbers. Values are in the unit given with them already; `precision` is a wish for few (0), some (1) or many (2) decimals.

Text NumberText(double shown, int precision, ServiceContainer& context, const Unit& unit = Unit::Number);
Text NumberWithUnit(double shown, int precision, const Unit& unit, ServiceContainer& context, UnitForm form = UnitForm::Symbol);
/// A share, 1 being all, as whole per cent.
Text PercentText(double share, ServiceContainer& context);
Text DaysText(int days, ServiceContainer& context, UnitForm form = UnitForm::Word);
Text HoursText(int hours, ServiceContainer& context, UnitForm form = UnitForm::Word);
Text FrameRateText(float rate, ServiceContainer& context);

/// What a device is set to: a sentence with the number, or a caption for the field that shows the number.
struct SettingMessage {
    std::string_view key, caption;
    Text operator()(bool showsNumber, double shown, int precision, const Unit& unit, ServiceContainer& context) const;
};
inline constexpr SettingMessage CarbonDioxideFeederLevel{"CarbonDioxideFeeder.Level", "CarbonDioxideFeeder.Level.Caption"};
inline constexpr SettingMessage AirPumpLevel{"AirPump.Level", "AirPump.Level.Caption"};
inline constexpr SettingMessage HeaterLevel{"Heater.Level", "Heater.Level.Caption"};
inline constexpr SettingMessage ChillerLevel{"Chiller.Level", "Chiller.Level.Caption"};
inline constexpr SettingMessage ThermostatLevel{"Thermostat.Level", "Thermostat.Level.Caption"};
inline constexpr SettingMessage HeaterSetpoint{"Heater.Setpoint", "Heater.Setpoint.Caption"};
inline constexpr SettingMessage ChillerSetpoint{"Chiller.Setpoint", "Chiller.Setpoint.Caption"};
inline constexpr SettingMessage ThermostatSetpoint{"Thermostat.Setpoint", "Thermostat.Setpoint.Caption"};
inline constexpr SettingMessage TankTemperature{"TankTemperature", "TankTemperature.Caption"};

Text DimensionsText(float depth, float width, float height, int precision, LengthUnit unit, ServiceContainer& context);
/// Of something round.
Text DimensionsText(float diameter, float height, int precision, LengthUnit unit, ServiceContainer& context);
/// The largest volume of a tank class, in the player's unit of the moment.
Text VolumeLimitText(double litres, ServiceContainer& context);
// Captions with the player's unit of length.
Text FishLengthCaption(ServiceContainer& context);
Text DecorationSizeCaption(ServiceContainer& context);

/// The name of a parameter; those that the player never meets go by their name in the code.
Text ParameterName(ParameterKind kind, bool isLong, ServiceContainer& context);
/// How a parameter misses its range.
enum class RangeMiss : std::uint8_t { SlightlyHigh, SlightlyLow, FarHigh, FarLow };
/// `hasRange` is off when no value could be borne by all who live in the water.
Text RangeMissText(RangeMiss miss, ParameterKind kind, bool isLong, bool hasRange, ServiceContainer& context);

}
