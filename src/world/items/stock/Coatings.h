#pragma once
#include "world/AppearanceEntry.h"
#include <vector>

namespace game {

/// Returns the coatings that come with the game. Their textures are painted at first use, `resolution` texels wide.
std::vector<Ref<AppearanceEntry>> CreateCoatings(int resolution);

}
