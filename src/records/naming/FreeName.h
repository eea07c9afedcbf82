#pragma once
#include "core/texts/IText.h"
#include <string>
#include <vector>

namespace game {

class FieldBinding;

/// Returns the name, or if it is taken the next one with a number that isn't: "Reef 2" for "Reef", "Tank 4" for "Tank 3".
Text FreeName(const FieldBinding& name, const std::vector<std::string>& taken);

}
