#pragma once
#include "world/dressing/shapes/ScatterShapes.h"
#include <variant>

namespace game {

using ShapeFacts = std::variant<CopyFacts, StrandFacts, ConeFacts, RosetteFacts, LatheFacts, StarFacts>;

/// Returns how the form's pieces are shaped; null for a number that is no form.
const ShapeFacts* ShapeOf(ScatterForm form);

}
