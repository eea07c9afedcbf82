#pragma once
#include "engine/math/Vector.h"

// Where the mouth of a design lies, in design space. The design's outlines must be built, but no mesh.

namespace game {

class BodySurface;
class FishDesign;

/// Returns the point that the jaws move about. For a sliding mouth it lies on the belly line.
engine::Vector2 GetJawPivot(const FishDesign& design);
/// Returns the middle of the lips.
engine::Vector2 GetLipCentre(const FishDesign& design, const BodySurface& surface);

}
