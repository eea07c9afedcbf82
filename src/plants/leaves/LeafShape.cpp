#include "plants/leaves/LeafShape.h"
#include "base/Errors.h"

namespace game {

float LeafShape::EndWidth() const {
    if (firstEdge.empty() || secondEdge.empty()) throw IndexError("An edge of the leaf shape has no points.");
    return secondEdge.back().y - firstEdge.back().y;
}

}
