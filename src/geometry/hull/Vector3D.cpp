#include "geometry/hull/Vector3D.h"
#include "geometry/SubtractiveRandom.h"
#include <charconv>

namespace game {
namespace {

/// Returns a·b − c·d to the last digits, however much the products cancel: the second `fma` recovers the rounding error of c·d.
double DifferenceOfProducts(double a, double b, double c, double d) {
    auto rounded = c * d;
    return std::fma(a, b, -rounded) - std::fma(c, d, -rounded);
}

std::string ShortestText(double value) {
    char digits[32];
    return {digits, std::to_chars(digits, std::end(digits), value).ptr};
}

}

Vector3D Vector3D::Random(double lower, double upper, SubtractiveRandom& random) {
    Vector3D point;
    for (int axis = 0; axis < 3; ++axis) point.Set(axis, lower + random.NextDouble() * (upper - lower));
    return point;
}

Vector3D Vector3D::AccurateCross(const Vector3D& o) const {
    return {DifferenceOfProducts(y, o.z, z, o.y), DifferenceOfProducts(z, o.x, x, o.z), DifferenceOfProducts(x, o.y, y, o.x)};
}

std::string Vector3D::ToText() const { return ShortestText(x) + " " + ShortestText(y) + " " + ShortestText(z); }

}
