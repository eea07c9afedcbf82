#pragma once
#include "api/kinds/TreatmentKind.h"
#include "core/ServiceContainer.h"
#include "core/texts/IText.h"

/// What the game says about a kind of treatment: the rows `Treatment.Salt`, `Treatment.Salt.Summary` and so on. The texts of
/// `Empty` are empty.
namespace game::TreatmentTexts {

std::string NameKey(TreatmentKind kind);
Text Name(TreatmentKind kind, ServiceContainer& context);
/// Returns the name with an amount: a number, a unit or both.
Text WithAmount(TreatmentKind kind, const Text& amount, ServiceContainer& context);
// What the treatment does: in a few words, and in whole sentences.
Text Summary(TreatmentKind kind, ServiceContainer& context);
Text Details(TreatmentKind kind, ServiceContainer& context);
/// Names a dose of the treatment: "A dose of salt".
Text Description(TreatmentKind kind, ServiceContainer& context);

}
