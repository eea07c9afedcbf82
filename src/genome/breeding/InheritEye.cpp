/*
 * Places the child's eye and shrinks it until it fits the head. The position is blended first,
 * then the height is corrected for the child's body, and only then is the radius limited, because
 * it is measured from the final position. The child's side outline and mouth must already be set.
 */
#include "genome/breeding/BodyPlaces.h"
#include "genome/breeding/Breeding.h"

namespace game {
namespace {

using engine::Vector2;

/// Returns the largest radius, up to the eye's own, that keeps it clear of the body's edge and of the upper lip.
float FittingRadius(const Eye& eye, FishDesign& child) {
    constexpr float Margin = 0.01f;
    // Each check lowers this shared radius, and the next one probes with the smaller circle. An
    // eye at y 10 that meets the edge at y 12 gets at most 1.99.
    auto radius = eye.radius;
    auto clearAbove = [&](Vector2 point) { radius = std::min(radius, std::abs(eye.y - point.y) - Margin); };
    auto clearBeside = [&](Vector2 point) { radius = std::min(radius, std::abs(eye.x - point.x) - Margin); };
    std::ranges::for_each(child.sideOutline.CrossingsAtX(eye.x - radius), clearAbove);
    std::ranges::for_each(child.sideOutline.CrossingsAtY(eye.y - radius), clearBeside);
    std::ranges::for_each(child.sideOutline.CrossingsAtY(eye.y + radius), clearBeside);
    if (child.UseSlidingMouth()) return radius;

    auto& lip = child.GetHingedMouth().upperLipRay.segment;
    if (auto point = lip.PointAtX(eye.x - radius)) clearAbove(*point);
    if (auto point = lip.PointAtY(eye.y + radius)) clearBeside(*point);
    return radius;
}

float InheritSink(const Breeding& breeding) {
    auto& [child, first, second, plan] = breeding;
    // The sink of an eye on a stalk means nothing in a socket.
    if (first.HasEyeStalk()) return second.eye.sink;
    if (second.HasEyeStalk()) return first.eye.sink;
    return breeding.Blend(std::max(first.eye.sink, 0.0f), std::max(second.eye.sink, 0.0f));
}

}

void InheritEye(const Breeding& breeding) {
    auto& [child, first, second, plan] = breeding;
    auto& eye = child.eye;
    BlendFields(eye, first.eye, second.eye, breeding.Factor(), &Eye::x, &Eye::y, &Eye::radius, &Eye::sphereRadius);
    eye.sink = InheritSink(breeding);
    // A relative height needs two crossings, one for each edge of the body; otherwise the plain
    // blend of y stays.
    if (child.sideOutline.CrossingsAtX(eye.x).size() >= 2) {
        auto heightIn = [](const FishDesign& parent) { return RelativeHeightIn(parent, {parent.eye.x, parent.eye.y}); };
        eye.y = YAtRelativeHeight(child, eye.x, breeding.Blend(heightIn(first), heightIn(second)));
    }
    eye.radius = FittingRadius(eye, child);
    eye.sphereRadius = std::min(eye.sphereRadius, 2 * eye.radius);
    eye.Relink();
}

}
