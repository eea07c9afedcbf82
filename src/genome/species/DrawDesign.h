#pragma once
#include "genome/species/SpeciesFacts.h"

namespace game {

/// Returns a new, unbuilt design. Saved tanks name species and their crosses, so the result for a row must never change.
Ref<FishDesign> DrawDesign(const SpeciesFacts& facts);

}
