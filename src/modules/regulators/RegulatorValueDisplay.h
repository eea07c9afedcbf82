#pragma once
#include "text/measures/MeasureMessages.h"
#include <optional>

namespace game {

class Regulator;

/// Converts and formats a regulator's level and setpoint for its editor; create one where it is needed. An absent value stands
/// for the regulator's own. The regulator may be null: then an absent value throws InvalidOperationError, and numbers are whole.
class RegulatorValueDisplay {
public:
    using Value = std::optional<float>;
    RegulatorValueDisplay(const Regulator* regulator, ServiceContainer& context) : regulator_(regulator), context_(context) {}

    float LevelForDisplay(Value level = {}) const;
    float LevelFromDisplay(float typed) const;
    /// Returns the number alone; null without a regulator.
    Text LevelValueText(Value level = {}) const;
    /// Returns "Heats with 100 W", or without the number the caption of its field; null without a regulator.
    Text LevelSummary(bool showsNumber, Value level = {}) const;

    /// Converts a typed temperature to degrees Celsius.
    float SetpointFromDisplay(Value typed) const;
    /// Returns the number alone, in the player's unit.
    Text SetpointText(Value celsius = {}) const;
    /// `message` is HeaterSetpoint, ChillerSetpoint or ThermostatSetpoint.
    Text SetpointSummary(const SettingMessage& message, bool showsNumber, Value celsius = {}) const;

    /// Returns both summaries, each on its own line.
    Text LevelAndSetpoint(const SettingMessage& message, Value level = {}, Value celsius = {}) const;

private:
    const Regulator& RequireRegulator() const;
    float LevelOrOwn(Value level) const;
    float SetpointOrOwn(Value celsius) const;
    int Precision() const { return regulator_ ? 1 : 0; }
    Unit LevelUnit() const;
    Unit SetpointUnit() const;

    const Regulator* regulator_;
    ServiceContainer& context_;
};

}
