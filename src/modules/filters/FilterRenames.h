#pragma once
#include "core/values/TypedValue.h"
#include "modules/filters/WaterFilterKinds.h"

// Older files name some filter models and media differently. Any other identity is returned unchanged.

/// There used to be one model for each kind and size.
namespace game::WaterFilterRenames {

TypedValue RenameKind(const TypedValue& model);
WaterFilterSizeClass SizeClassOf(const TypedValue& model, WaterFilterSizeClass fallback);

}

namespace game::FilterMediumRenames {

TypedValue Apply(const TypedValue& medium);

}
