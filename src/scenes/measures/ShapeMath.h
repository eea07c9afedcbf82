#pragma once

namespace game {

class VesselShape;

/// The room that a tank itself gives to algae.
namespace ShapeMath {
/// On the glass. Returns 0 for a vessel that is neither a box nor a cylinder.
float Measure(const VesselShape& shape);
/// In the water.
float ScaledSize(const VesselShape& shape);
}

}
