/*
 * Supplies a regulator's editor with numbers and texts in the player's units, and converts typed
 * numbers back to the stored ones. Each value takes the same path: LevelOrOwn or SetpointOrOwn
 * fills in an absent one from the regulator, LevelUnit or SetpointUnit converts it, and
 * RegulatorTexts, NumberText or a message formats it. Level texts need the regulator, since its
 * kind decides the unit; setpoints can be shown without one if a value is passed.
 */
#include "modules/regulators/RegulatorValueDisplay.h"
#include "api/IUnitChoices.h"
#include "modules/regulators/Regulator.h"
#include "modules/regulators/RegulatorTexts.h"
#include "text/messages/Lines.h"

namespace game {

const Regulator& RegulatorValueDisplay::RequireRegulator() const {
    if (!regulator_) throw InvalidOperationError("There is neither a value nor a regulator to take it from.");
    return *regulator_;
}

// Tests whether a value is present, not whether it is zero: a passed level of 0 is used as 0 and
// doesn't fall back to the regulator.
float RegulatorValueDisplay::LevelOrOwn(Value level) const { return level ? *level : RequireRegulator().level.Get(); }
// The fallback is the first of the regulator's setpoints, in degrees Celsius; any further ones
// play no part here.
float RegulatorValueDisplay::SetpointOrOwn(Value celsius) const { return celsius ? *celsius : RequireRegulator().setpoints.Values()[0]; }

// Falls back to a plain number, so that a passed level can still be converted without a regulator.
Unit RegulatorValueDisplay::LevelUnit() const {
    return regulator_ ? RegulatorTexts::LevelUnit(regulator_->ModelKind(), context_) : Unit::Number;
}

Unit RegulatorValueDisplay::SetpointUnit() const { return context_.Resolve<IUnitChoices>().Units().temperature; }

float RegulatorValueDisplay::LevelForDisplay(Value level) const { return float(LevelUnit().ToDisplay(LevelOrOwn(level))); }
float RegulatorValueDisplay::LevelFromDisplay(float typed) const { return float(LevelUnit().FromDisplay(typed)); }

// The check comes before LevelOrOwn, so a missing regulator gives null here, even for an absent
// level, and doesn't throw.
Text RegulatorValueDisplay::LevelValueText(Value level) const {
    if (!regulator_) return {};
    return RegulatorTexts::LevelValueText(regulator_->ModelKind(), LevelOrOwn(level), Precision(), context_);
}

Text RegulatorValueDisplay::LevelSummary(bool showsNumber, Value level) const {
    if (!regulator_) return {};
    return RegulatorTexts::LevelSummary(regulator_->ModelKind(), showsNumber, LevelOrOwn(level), Precision(), context_);
}

// Only a typed number is converted. If the stored 25 °C also went through FromDisplay with
// Fahrenheit chosen, it would come out as about -3.9.
float RegulatorValueDisplay::SetpointFromDisplay(Value typed) const {
    // The regulator's own setpoint is in degrees Celsius already.
    return typed ? float(SetpointUnit().FromDisplay(*typed)) : SetpointOrOwn({});
}

Text RegulatorValueDisplay::SetpointText(Value celsius) const {
    return NumberText(SetpointUnit().ToDisplay(SetpointOrOwn(celsius)), Precision(), context_);
}

Text RegulatorValueDisplay::SetpointSummary(const SettingMessage& message, bool showsNumber, Value celsius) const {
    const Unit unit = SetpointUnit();
    return message(showsNumber, unit.ToDisplay(SetpointOrOwn(celsius)), Precision(), unit, context_);
}

// Without a regulator the level's line is null, and `celsius` must be given, because
// SetpointSummary would otherwise throw.
Text RegulatorValueDisplay::LevelAndSetpoint(const SettingMessage& message, Value level, Value celsius) const {
    return Lines::Create(LevelSummary(true, level), SetpointSummary(message, true, celsius));
}

}
