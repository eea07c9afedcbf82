#pragma once
#include "core/values/IIdentified.h"

namespace game {

class TankShape;

/// Returns the key under which the picture of a kind of tank in this size is kept.
TypedValue ScaledKey(const IIdentified& entry, const TankShape& shape);

}
