#pragma once
#include "base/Errors.h"
#include <string>

namespace game {

/// Rebuilds a curve that a design can't do without. Throws NullReferenceError, naming it, when it has no whole segment.
template <class Curve> void RebuildRequired(Curve& curve, const char* description) {
    if (curve.points.size() < 4) throw NullReferenceError(std::string("The ") + description + " is missing.");
    curve.Rebuild();
}

}
