/*
 * Records a moving point's path and finds places behind it. `Push` rewrites the head node until it
 * is a full spacing from the next older one, then steps the head backwards onto the oldest.
 * `PointAlong` walks from the head by age, adding up the stored distances.
 */
#include "geometry/PathTrail.h"

namespace game {

using namespace engine;

PathTrail::PathTrail(std::size_t nodeCount, float spacing, const Vector3& start)
    : nodes_(std::max<std::size_t>(nodeCount, 2), Node{.position = start}), spacing_(spacing) {}

PathTrail PathTrail::OfLength(float length, float spacing, const Vector3& start) {
    constexpr float MaxStretches = 1000;
    // A length of 5000 with a spacing of 1 is widened to 5, which makes 1000 stretches.
    spacing = std::max(spacing, length / MaxStretches);
    auto stretches = length > 0 ? Mathf::CeilToInt(length / spacing) : 0;
    // One node more closes the last stretch, the other allows for the head's own stretch, which
    // restarts at 0.
    return PathTrail(std::size_t(stretches) + 2, spacing, start);
}

void PathTrail::Restart(const Vector3& position) {
    std::fill(nodes_.begin(), nodes_.end(), Node{.position = position});
    head_ = 0;
}

void PathTrail::Push(const Vector3& position, const Vector3& sway) {
    nodes_[head_] = {.position = position, .sway = sway, .distance = Vector3::Distance(position, NodeOfAge(1).position)};
    if (nodes_[head_].distance < spacing_) return;
    head_ = (head_ + nodes_.size() - 1) % nodes_.size();
    nodes_[head_] = {.position = position, .sway = sway};
}

float PathTrail::Length() const {
    float length = 0;
    for (std::size_t age = 0; age + 1 < nodes_.size(); ++age) length += NodeOfAge(age).distance;
    return length;
}

Vector3 PathTrail::PointAlong(float distance, float swayShare) const {
    if (distance < 0.00001f) return Newest();
    float length = 0;
    for (std::size_t age = 0; age < nodes_.size(); ++age) {
        auto& node = NodeOfAge(age);
        // A stretch of length 0 can't pass this test, so the division below is defined.
        if (distance <= length + node.distance) {
            auto& older = NodeOfAge(age + 1);
            auto share = (distance - length) / node.distance;
            return Vector3::Lerp(node.position, older.position, share) - Vector3::Lerp(node.sway, older.sway, share) * (1 - swayShare);
        }
        length += node.distance;
    }
    float rest = std::fmod(distance, length);
    return rest > 0 ? PointAlong(rest, swayShare) : Newest();   // a trail without length leaves NaN
}

}
