#pragma once
#include "base/Ref.h"
#include "engine/math/Shapes.h"

namespace game {

/// Bit flags: a point may be of several kinds.
enum class InterestKind : std::int32_t {
    RoamingZone = 1,    ///< where creatures wander; large ones prefer it
    DressingSpot = 2,   ///< on a dressing that fish swim up to
    Unused = 4,
    SmallFishZone = 8,   ///< preferred by small creatures
};

constexpr InterestKind operator|(InterestKind a, InterestKind b) { return InterestKind(std::int32_t(a) | std::int32_t(b)); }

/// A region that creatures pick as a target.
class InterestPoint : public virtual Shared {
public:
    bool HasKind(InterestKind kind) const { return (kinds_ | kind) == kinds_; }
    /// The boundary counts as inside.
    virtual bool Contains(const engine::Vector3& point) const = 0;
    virtual engine::Vector3 ClosestPoint(const engine::Vector3& point) const = 0;
    /// Returns a new random position inside at each call.
    virtual engine::Vector3 GetPosition() const = 0;
    /// True also for a ray that starts inside.
    virtual bool IntersectsRay(const engine::Vector3& origin, const engine::Vector3& direction) const = 0;
    /// Returns the way from the point to a new random position inside.
    engine::Vector3 OffsetTo(const engine::Vector3& point) const { return GetPosition() - point; }

protected:
    explicit InterestPoint(InterestKind kinds) : kinds_(kinds) {}

private:
    InterestKind kinds_;
};

class BoxInterestPoint : public InterestPoint {
public:
    BoxInterestPoint(const engine::Bounds& bounds, InterestKind kinds) : InterestPoint(kinds), bounds_(bounds) {}

    bool Contains(const engine::Vector3& point) const override { return bounds_.Contains(point); }
    engine::Vector3 ClosestPoint(const engine::Vector3& point) const override { return bounds_.ClosestPoint(point); }
    engine::Vector3 GetPosition() const override;
    bool IntersectsRay(const engine::Vector3& origin, const engine::Vector3& direction) const override;

private:
    engine::Bounds bounds_;
};

class SphereInterestPoint : public InterestPoint {
public:
    SphereInterestPoint(const engine::Vector3& centre, float radius, InterestKind kinds)
        : InterestPoint(kinds), centre_(centre), radius_(radius) {}

    bool Contains(const engine::Vector3& point) const override { return (point - centre_).SqrMagnitude() <= radius_ * radius_; }
    engine::Vector3 ClosestPoint(const engine::Vector3& point) const override;
    /// Positions are denser towards the centre.
    engine::Vector3 GetPosition() const override;
    /// The ray ends after 10,000 times the length of `direction`.
    bool IntersectsRay(const engine::Vector3& origin, const engine::Vector3& direction) const override;

private:
    engine::Vector3 centre_;
    float radius_;
};

}
