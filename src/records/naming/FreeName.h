#pragma once
#include "core/texts/IText.h"
#include <string>
#include <vector>

namespace game {

class FieldBinding;

/// Returns the name if it isn't taken, and otherwise the name with the next free number: "Reef 2" for "Reef", "Tank 4" for "Tank 3".
Text FreeName(const FieldBinding& name, const std::vector<std::string>& taken);

}
