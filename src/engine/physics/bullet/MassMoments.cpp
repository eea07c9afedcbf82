/*
 * Sums volume, first and second moments of solids and turns the total into a centre of mass with
 * inertias per unit of mass. Solids start in a simple pose, `Transformed` moves them and `+=`
 * joins them. `MainAxes` comes last, because its result can no longer be added up.
 */
#include "engine/physics/bullet/MassMoments.h"

namespace engine::bullet {

/// Each inertia is raised to this fraction of the largest, or thin fins would spin at hundreds of radians a second.
constexpr btScalar MinInertiaShare = 0.25;

static btMatrix3x3 Outer(const btVector3& a, const btVector3& b) { return {b * a.x(), b * a.y(), b * a.z()}; }
static btMatrix3x3 Diagonal(const btVector3& values) { return btMatrix3x3::getIdentity().scaled(values); }

MassMoments MassMoments::OfBox(const btVector3& halfExtents) {
    MassMoments box;
    box.volume_ = 8 * halfExtents.x() * halfExtents.y() * halfExtents.z();
    // Half extents of (1, 2, 3) give a volume of 48 and a diagonal of (16, 64, 144).
    box.second_ = Diagonal(halfExtents * halfExtents * box.volume_ / 3);
    return box;
}

MassMoments MassMoments::OfCapsule(btScalar radius, btScalar length) {
    auto square = radius * radius;
    auto cylinder = SIMD_PI * square * length;
    auto caps = SIMD_PI * square * radius * 4 / 3;
    auto across = cylinder * square / 4 + caps * square / 5;
    // Each half ball starts length / 2 from the middle and has its centroid 3/8 of the radius
    // further out. At length 0 the sum shrinks to a ball's square / 5, as in `across`.
    auto along = cylinder * length * length / 12 + caps * (square / 5 + length * length / 4 + length * radius * 3 / 8);
    MassMoments capsule;
    capsule.volume_ = cylinder + caps;
    capsule.second_ = Diagonal({across, along, across});
    return capsule;
}

MassMoments MassMoments::OfTetrahedron(const btVector3& a, const btVector3& b, const btVector3& c) {
    auto sum = a + b + c;
    MassMoments solid;
    // The sign passes into both other moments, so over a closed mesh the parts outside the solid
    // cancel.
    solid.volume_ = a.dot(b.cross(c)) / 6;
    solid.first_ = sum * solid.volume_ / 4;
    solid.second_ = (Outer(a, a) + Outer(b, b) + Outer(c, c) + Outer(sum, sum)) * (solid.volume_ / 20);
    return solid;
}

MassMoments& MassMoments::operator+=(const MassMoments& other) {
    volume_ += other.volume_;
    first_ += other.first_;
    second_ += other.second_;
    return *this;
}

MassMoments MassMoments::Transformed(const btTransform& pose) const {
    auto& rotation = pose.getBasis();
    auto& shift = pose.getOrigin();
    auto turned = rotation * first_;
    MassMoments moved;
    moved.volume_ = volume_;
    moved.first_ = turned + shift * volume_;
    // `moved.first_` already contains shift * volume, which supplies the shift's own square.
    moved.second_ = rotation * second_ * rotation.transpose() + Outer(turned, shift) + Outer(shift, moved.first_);
    return moved;
}

MassFrame MassMoments::MainAxes() const {
    // Written this way round, the test also catches NaN.
    if (!(volume_ > 0)) return {};
    auto center = first_ / volume_;
    auto spread = second_ * (1 / volume_) - Outer(center, center);
    auto inertia = Diagonal(Uniform(spread[0][0] + spread[1][1] + spread[2][2])) - spread;
    btMatrix3x3 axes;
    inertia.diagonalize(axes, 1e-5, 20);
    btVector3 main(inertia[0][0], inertia[1][1], inertia[2][2]);
    // A rod with half extents (0.1, 0.1, 1) has inertias of about 0.337, 0.337 and 0.007; the last
    // is raised to 0.084.
    main.setMax(Uniform(std::max(main[main.maxAxis()] * MinInertiaShare, 1e-6)));
    return {btTransform(axes, center), main};
}

}
