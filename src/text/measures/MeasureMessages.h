#pragma once
#include "api/kinds/ParameterKind.h"
#include "core/ServiceContainer.h"
#include "text/measures/Unit.h"

namespace game {

// Sentences about measured numbers. Values are already converted to the unit passed with them.
// `precision` asks for few (0), some (1) or many (2) decimals.

Text NumberText(double shown, int precision, ServiceContainer& context, const Unit& unit = Unit::Number);
Text NumberWithUnit(double shown, int precision, const Unit& unit, ServiceContainer& context, UnitForm form = UnitForm::Symbol);
/// Shows a share from 0 to 1 as whole per cent.
Text PercentText(double share, ServiceContainer& context);
Text DaysText(int days, ServiceContainer& context, UnitForm form = UnitForm::Word);
Text HoursText(int hours, ServiceContainer& context, UnitForm form = UnitForm::Word);
Text FrameRateText(float rate, ServiceContainer& context);

/// A device's setting: a sentence with the number, or a caption for the field that shows the number.
struct SettingMessage {
    std::string_view key, caption;
    Text operator()(bool showsNumber, double shown, int precision, const Unit& unit, ServiceContainer& context) const;
};
inline constexpr SettingMessage CarbonDioxideFeederLevel{"Device.CarbonDioxideFeeder.Level", "Device.CarbonDioxideFeeder.Level.Caption"};
inline constexpr SettingMessage AirPumpLevel{"Device.AirPump.Level", "Device.AirPump.Level.Caption"};
inline constexpr SettingMessage HeaterLevel{"Device.Heater.Level", "Device.Heater.Level.Caption"};
inline constexpr SettingMessage ChillerLevel{"Device.Chiller.Level", "Device.Chiller.Level.Caption"};
inline constexpr SettingMessage ThermostatLevel{"Device.Thermostat.Level", "Device.Thermostat.Level.Caption"};
inline constexpr SettingMessage HeaterSetpoint{"Device.Heater.Setpoint", "Device.Heater.Setpoint.Caption"};
inline constexpr SettingMessage ChillerSetpoint{"Device.Chiller.Setpoint", "Device.Chiller.Setpoint.Caption"};
inline constexpr SettingMessage ThermostatSetpoint{"Device.Thermostat.Setpoint", "Device.Thermostat.Setpoint.Caption"};
inline constexpr SettingMessage TankTemperature{"Tank.Temperature", "Tank.Temperature.Caption"};

Text DimensionsText(float depth, float width, float height, int precision, LengthUnit unit, ServiceContainer& context);
/// The dimensions of a cylinder.
Text DimensionsText(float diameter, float height, int precision, LengthUnit unit, ServiceContainer& context);
/// The largest volume of a tank class, in the player's current unit.
Text VolumeLimitText(double litres, ServiceContainer& context);
// Captions with the player's unit of length.
Text FishLengthCaption(ServiceContainer& context);
Text DecorationSizeCaption(ServiceContainer& context);

/// Returns a parameter's display name, or its enumerator's name if players never see it.
Text ParameterName(ParameterKind kind, bool isLong, ServiceContainer& context);
/// How a parameter misses its range.
enum class RangeMiss : std::uint8_t { SlightlyHigh, SlightlyLow, FarHigh, FarLow };
/// `hasRange` is false when no value is tolerated by all inhabitants.
Text RangeMissText(RangeMiss miss, ParameterKind kind, bool isLong, bool hasRange, ServiceContainer& context);

}
