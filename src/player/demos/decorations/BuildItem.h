#pragma once
#include "world/items/ModelLibrary.h"

namespace game {

/// Asks the library for an item, and runs frames until it is ready and has taken its pose. The request's own `ready` is replaced.
/// Throws `InvalidOperationError` when the item can't be built.
Ref<DressablePart> BuildItem(ModelRequest request);

}
