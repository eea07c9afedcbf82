#pragma once
#include "engine/math/Vector.h"
#include <vector>

namespace game {

/// The latest part of the path that a moving point has taken. What swims behind the point can follow it:
///
///     auto trail = PathTrail::OfLength(length, spacing, start);
///     trail.Push(head.Position());            // in each step
///     auto place = trail.PointAlong(behind);
///
/// It is a ring of nodes at a fixed spacing, of which the oldest is overwritten. Only the constructor allocates.
class PathTrail {
public:
    using Vector3 = engine::Vector3;

    /// All nodes start at that point.
    PathTrail(std::size_t nodeCount, float spacing, const Vector3& start);
    /// Returns a trail that keeps at least that length of the path. It widens a spacing that would take more than a thousand nodes.
    static PathTrail OfLength(float length, float spacing, const Vector3& start);

    std::size_t NodeCount() const { return nodes_.size(); }
    /// The distance at which a new node begins.
    void SetSpacing(float spacing) { spacing_ = spacing; }
    /// Forgets the path: all nodes lie at that point.
    void Restart(const Vector3& position);
    /// `sway` is what the position has been moved off the path, as by the beat of a tail.
    void Push(const Vector3& position, const Vector3& sway = {});

    const Vector3& Newest() const { return nodes_[head_].position; }
    /// From the newest point to the oldest.
    float Length() const;
    /// Returns the point that far behind the newest one. A distance beyond the whole ring starts over at the newest.
    /// With a smaller share of the sway it lies closer to the path itself.
    Vector3 PointAlong(float distance, float swayShare = 1) const;

private:
    struct Node {
        Vector3 position;
        Vector3 sway = {};
        float distance = 0;   ///< to the next older node
    };

    /// The head has age 0.
    const Node& NodeOfAge(std::size_t age) const { return nodes_[(head_ + age) % nodes_.size()]; }

    std::vector<Node> nodes_;
    std::size_t head_ = 0;   ///< the node that is being written
    float spacing_ = 0;
};

}
