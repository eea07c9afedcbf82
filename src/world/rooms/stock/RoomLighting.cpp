/*
 * Computes the light at a point on a block, for day and night together, from an ambient part and
 * the lights of the plan. The constructor picks the other blocks that can darken this one; At then
 * combines Openness, for corners, with Visibility, for shadows, and applies both results to the
 * two times of day.
 */
#include "world/rooms/stock/RoomLighting.h"
#include "rendering/painting/Patterns.h"

namespace game {

using namespace engine;

namespace {

constexpr Color DayAmbient{0.5f, 0.47f, 0.45f};
constexpr Color NightAmbient{0.1f, 0.11f, 0.18f};
constexpr float OcclusionSteps[] = {4, 12, 30};
constexpr float SmallestCaster = 2500;   // cubic centimetres

Vector3 Nearest(const Bounds& box, const Vector3& point) { return Vector3::Min(Vector3::Max(point, box.Min()), box.Max()); }

}

// `block` must be an element of plan.blocks: it is skipped by its address, and a copy would darken
// itself. Shades are skipped because their light sits inside them.
RoomLighting::RoomLighting(const RoomPlan& plan, const RoomBlock& block) : plan_(plan), block_(block) {
    for (auto& other : plan.blocks) {
        if (&other == &block || other.finish == RoomFinish::LampShade) continue;
        auto nearest = Nearest(other.box, block.box.center);
        // The farthest probe is 30 cm out and looks 30 cm around itself, so boxes beyond 60 cm
        // can't matter.
        if (Vector3::Distance(nearest, Nearest(block.box, nearest)) < 2 * OcclusionSteps[2]) neighbours_.push_back(other.box);
        auto size = other.box.Size();
        if (!other.inward && size.x * size.y * size.z > SmallestCaster && std::min({size.x, size.y, size.z}) > 2)
            shadowCasters_.push_back(other.box);
    }
}

// On a floor 6 cm from a wall, the probes at 4, 12 and 30 cm yield 1, 0.5 and 0.2, which makes
// about 0.7 in the end.
float RoomLighting::Openness(const Vector3& point, const Vector3& normal) const {
    float openness = 0;
    for (auto step : OcclusionSteps) {
        auto probe = point + normal * step;
        auto nearest = step * step;
        for (auto& box : neighbours_) nearest = std::min(nearest, (Nearest(box, probe) - probe).SqrMagnitude());
        openness += std::sqrt(nearest) / step / float(std::size(OcclusionSteps));
    }
    return 0.3f + 0.7f * openness;
}

float RoomLighting::Visibility(const Vector3& point, const RoomLight& light) const {
    auto length = Vector3::Distance(point, light.position);
    auto direction = (light.position - point) / length;
    float visibility = 1;
    for (auto& box : shadowCasters_) {
        // Projecting to and fro approaches the place where the ray passes the box most closely.
        auto onBox = box.center;
        float along = 0;
        for (int round = 0; round < 3; ++round) {
            along = Mathf::Clamp(Vector3::Dot(onBox - point, direction), 3, length);
            onBox = Nearest(box, point + direction * along);
        }
        // The cone of light narrows towards the point: halfway to a lamp of radius 14 its radius
        // is 7, so a box that is missed by 3.5 cm gives 0.5.
        visibility = std::min(visibility, Vector3::Distance(onBox, point + direction * along) / (light.radius * along / length));
    }
    return Patterns::Edge(0, 1, visibility);
}

RoomLighting::Light RoomLighting::At(const Vector3& point, const Vector3& normal) const {
    if (block_.finish == RoomFinish::LampShade) return {{1.35f, 1.3f, 1.2f}, {0.95f, 0.8f, 0.6f}};
    auto openness = Openness(point, normal);
    auto ambient = openness * (1 + 0.15f * normal.y);
    Light sum{DayAmbient * ambient, NightAmbient * ambient};
    for (auto& light : plan_.lights) {
        auto toLight = light.position - point;
        auto direction = toLight.Normalized();
        auto falloff = 1 / (1 + toLight.SqrMagnitude() / (light.reach * light.reach));
        auto direct = std::max(Vector3::Dot(normal, direction), 0.f);
        if (light.hasShade) direct *= 0.35f + 0.9f * Patterns::Edge(0.55f, 0.75f, std::abs(direction.y));
        if (direct > 0) direct *= Visibility(point, light);
        // The second part acts as scattered light, which also reaches faces that are turned away
        // or in shadow.
        auto amount = falloff * (direct + 0.2f * openness);
        sum.day += light.day * amount;
        sum.night += light.night * amount;
    }
    return sum;
}

}
