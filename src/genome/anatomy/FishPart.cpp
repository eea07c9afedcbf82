/*
 * Rebuilds a fin's curves: the outline is required, while either profile may be absent.
 */
#include "genome/anatomy/FishPart.h"
#include "genome/anatomy/RequiredCurve.h"

namespace game {

void FishPart::RebuildOutlines() {
    RebuildRequired(outline, "outline of a fin");
    if (bendProfile) bendProfile->Rebuild();
    if (directionProfile) directionProfile->Rebuild();
}

}
