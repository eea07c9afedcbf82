#pragma once
#include "genome/HabitatSettings.h"
#include "records/living/RequirementEntry.h"
#include <vector>

namespace game {

enum class DecorationClass : std::uint8_t;

/// What organisms need of the water. A need without ranges takes those of the organism's preset.
namespace Habitats {

/// Returns fourteen needs: the five that the habitat may give ranges for, then nine that it never does.
std::vector<RequirementEntry> NeedsOf(const HabitatSettings& habitat);
/// Returns none for an inert decoration.
std::vector<RequirementEntry> NeedsOf(DecorationClass decorationClass);

/// Returns how much soft algae the creature grazes.
double AppetiteOf(const HabitatSettings& habitat);

}

}
