#pragma once
#include "api/kinds/ItemKind.h"
#include <string_view>

namespace game::EnumLabels {

/// Returns the text key of a kind by which lists are filtered, or the empty text's key for a kind without a label.
std::string_view FixedText(ItemKind kind);

}
