#include "geometry/CubicSolver.h"
#include <cmath>
#include <numbers>

namespace game {
namespace {

/// Dividing by a cubic coefficient this much smaller than the others loses more accuracy than leaving it out.
constexpr float NegligibleShare = 1e-6f;

UpToThree<float> OnCurve(std::initializer_list<double> roots) {
    UpToThree<float> kept;
    for (auto root : roots)
        if (root >= -RootTolerance && root <= 1 + RootTolerance) kept.Add(float(root));
    return kept;
}

UpToThree<float> SolveQuadratic(float a, float b, float c) {
    if (a == 0) return b == 0 ? UpToThree<float>() : OnCurve({-c / b});
    auto discriminant = b * b - 4 * a * c;
    if (discriminant == 0) return OnCurve({-b / (2 * a)});
    if (discriminant < 0) return {};
    // this form never subtracts nearly equal numbers, as the usual one does when a is small
    auto q = -(b + std::copysign(std::sqrt(double(discriminant)), double(b))) / 2;
    return std::signbit(b) ? OnCurve({c / q, q / a}) : OnCurve({q / a, c / q});
}

/// Cardano's formula for t³ + a·t² + b·t + c.
UpToThree<float> SolveNormalized(double a, double b, double c) {
    auto q = (3 * b - a * a) / 9;
    auto r = (9 * a * b - 27 * c - 2 * a * a * a) / 54;
    auto discriminant = q * q * q + r * r;
    auto shift = a / 3;
    if (discriminant < 0) {
        auto radius = std::sqrt(-q);
        auto angle = std::acos(std::clamp(r / (-q * radius), -1.0, 1.0)) / 3;
        auto along = radius * std::cos(angle);
        auto across = radius * std::sin(angle) * std::numbers::sqrt3;
        // 2·radius·cos of the angle, and of the angle plus one and two thirds of a turn
        return OnCurve({2 * along - shift, -along - across - shift, -along + across - shift});
    }
    auto s = std::cbrt(r + std::copysign(std::sqrt(discriminant), r));
    auto t = s == 0 ? 0 : -q / s;
    if (discriminant > 0) return OnCurve({s + t - shift});
    auto repeated = -(s + t) / 2 - shift;
    return OnCurve({s + t - shift, repeated, repeated});
}

}

UpToThree<float> SolveCubic(float a, float b, float c, float d) {
    if (std::abs(a) <= NegligibleShare * std::max(std::abs(b), std::abs(c))) return SolveQuadratic(b, c, d);
    return SolveNormalized(double(b) / a, double(c) / a, double(d) / a);
}

}
