#include "scenes/measures/ShapeMath.h"
#include "water/VesselShape.h"
#include <numbers>

namespace game::ShapeMath {

float Measure(const VesselShape& shape) {
    const float radius = shape.Width() * 0.5f;
    switch (shape.Kind()) {
        case VesselKind::Box: return (shape.Width() + shape.Depth()) * (shape.Height() * 2) * 0.1f;
        case VesselKind::Cylinder: return radius * radius * std::numbers::pi_v<float> * shape.Height();
        default: return 0;
    }
}

float ScaledSize(const VesselShape& shape) { return shape.Litres() * 1000 * 0.02f; }

}
