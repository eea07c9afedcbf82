#pragma once
#include "api/StoredTank.h"
#include <vector>

namespace game {

/// Returns the tanks that come with the built-in content: a planted tank under three names, then a reef.
std::vector<StoredTank> BuiltInStoredTanks();

}
