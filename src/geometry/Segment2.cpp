/*
 * Answers where a segment is nearest to a point, what it has at a given x or y, and where it
 * crosses another one. Lookups by x or y run between the ordered ends, while `ClosestPoint`
 * measures from `a`.
 */
#include "geometry/Segment2.h"
#include "core/values/VectorMath.h"
#include <locale>
#include <sstream>

namespace game {
using engine::Vector2;
using engine::Mathf::Approximately;

Vector2 Segment2::ClosestPoint(const Vector2& point, float& t) const {
    auto lengthSquared = LengthSquared();
    t = lengthSquared > 0 ? Vector2::Dot(point - a, Delta()) / lengthSquared : 0;
    if (t < 0) return a;
    if (t > 1) return b;
    return PointAt(t);
}

Vector2 Segment2::ClosestPoint(const Vector2& point) const {
    float t = 0;
    return ClosestPoint(point, t);
}

std::optional<Vector2> Segment2::PointAtX(float x) const {
    auto t = ParameterAtX(x);
    if (!t) return std::nullopt;
    // Blending with 1 could round, so the right end is returned exactly.
    return *t == 1 ? RightEnd() : Vector2::Lerp(LeftEnd(), RightEnd(), *t);
}

std::optional<Vector2> Segment2::PointAtY(float y) const {
    auto between = Min().y < y && y < Max().y;
    if (!between || Approximately(Height(), 0)) return std::nullopt;
    // From (0, 0) to (4, 2), y = 0.5 gives 0.25 and so the point (1, 0.5).
    return Vector2::Lerp(LowEnd(), HighEnd(), (y - Min().y) / Height());
}

std::optional<float> Segment2::ParameterAtX(float x) const {
    // The ends come before the width check, so that a vertical segment still answers at its own x.
    if (Approximately(x, LeftEnd().x)) return 0.0f;
    if (Approximately(x, RightEnd().x)) return 1.0f;
    if (x < Min().x || x > Max().x || Approximately(Width(), 0)) return std::nullopt;
    return (x - Min().x) / Width();
}

std::optional<Vector2> Segment2::Intersect(const Vector2& p, const Vector2& q) const {
    auto other = q - p;
    auto denominator = Cross(other, Delta());
    if (Approximately(denominator, 0)) return std::nullopt;
    // Both quotients solve a + s · Delta = p + t · other. For (0, 0)–(4, 0) and (1, −1)–(1, 3)
    // both are 0.25, which gives (1, 0).
    auto alongThis = Cross(other, p - a) / denominator;
    auto alongOther = Cross(Delta(), p - a) / denominator;
    if (alongThis >= 0 && alongThis <= 1 && alongOther >= 0 && alongOther <= 1) return p + other * alongOther;
    return std::nullopt;
}

bool Segment2::Contains(const Vector2& point) const {
    if (ApproxEqual(point, a) || ApproxEqual(point, b)) return true;
    // Without length the product is 0 for every point, so just the comparison with the ends
    // counts.
    if (!ApproxEqual(Cross(point - a, Delta()), 0.0f) || a == b) return false;
    // The longer axis decides, because on a vertical segment the x range shrinks to one value that
    // a rounded point would miss.
    if (Width() >= Height()) return Min().x <= point.x && point.x <= Max().x;
    return Min().y <= point.y && point.y <= Max().y;
}

std::string Segment2::ToText() const {
    std::ostringstream text;
    // Keeps the decimal point whatever the global locale is.
    text.imbue(std::locale::classic());
    text << "[(" << a.x << ", " << a.y << ") to (" << b.x << ", " << b.y << ")]";
    return text.str();
}

}
