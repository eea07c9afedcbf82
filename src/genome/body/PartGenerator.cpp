/*
 * Tests whether x falls into a generator's stretch. The limits come from virtual getters, and the
 * tolerance decides just outside a limit, since a plain comparison accepts everything between
 * them.
 */
#include "genome/body/PartGenerator.h"
#include "base/Numbers.h"

namespace game {

bool PartGenerator::InRange(float x) const {
    bool reachesLower = KeepsLowerEdgeOpen() || LowerLimit() <= x || ApproxEqual(LowerLimit(), x);
    return reachesLower && (x <= UpperLimit() || ApproxEqual(UpperLimit(), x));
}

bool PartGenerator::InRangeApprox(float x) const {
    using engine::Mathf::Approximately;
    bool reachesLower = KeepsLowerEdgeOpen() || LowerLimit() <= x || Approximately(LowerLimit(), x);
    return reachesLower && (x <= UpperLimit() || Approximately(UpperLimit(), x));
}

}
