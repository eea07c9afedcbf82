#pragma once
#include "modules/decorations/Decoration.h"
#include "records/catalogue/SortCode.h"

namespace game {

/// `SortDecorationLinks` and `SortDecorationSeeds` sort by the entry's name or by its initial size in the vessel, or into the order of the
/// catalogue for any other code. Without a vessel the sizes are those for 100 litres.
void SortDecorationLinks(std::vector<Ref<DecorationLink>>& links, SortCode code, const VesselSize* vessel, ServiceContainer& context);
void SortDecorationSeeds(std::vector<DecorationSeed>& seeds, SortCode code, const VesselSize* vessel, ServiceContainer& context);
/// Sorts by the entry's name, or by the decoration's own size or stress. Any other code leaves the order as it is.
void SortDecorations(std::vector<Ref<Decoration>>& decorations, SortCode code, ServiceContainer& context);

}
