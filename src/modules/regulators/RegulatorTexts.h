#pragma once
#include "modules/regulators/RegulatorKinds.h"
#include "text/measures/Unit.h"

/// What players read about the kinds of regulators. An unknown kind has empty names, and its level reads like a heater's.
namespace game::RegulatorTexts {

std::string_view NameKey(RegulatorKind kind);
std::string_view SummaryKey(RegulatorKind kind);
std::string_view DescriptionKey(RegulatorKind kind);

Text Name(RegulatorKind kind, ServiceContainer& context);
/// Returns a few words on what the kind does.
Text Summary(RegulatorKind kind, ServiceContainer& context);
Text Description(RegulatorKind kind, ServiceContainer& context);

// Levels are passed as they are stored. `precision` asks for few (0), some (1) or many (2) decimals; watts are always whole.

/// Returns the player's unit of concentration for a gas device, and otherwise watts.
Unit LevelUnit(RegulatorKind kind, ServiceContainer& context);
/// Returns the number alone.
Text LevelValueText(RegulatorKind kind, float level, int precision, ServiceContainer& context);
/// Returns "Heats with 100 W", or without the number the caption of its field.
Text LevelSummary(RegulatorKind kind, bool showsNumber, float level, int precision, ServiceContainer& context);

}
