#pragma once
#include "api/kinds/UnitChoices.h"
#include "core/texts/ITextService.h"

namespace game {

/// Returns the units that a new player with this language starts with.
UnitChoices UsualUnits(Language language);

}
