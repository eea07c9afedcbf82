#pragma once
#include "engine/physics/bullet/Conversions.h"

namespace engine::bullet {

/// A centre of mass with the main axes of inertia.
struct MassFrame {
    btTransform frame = btTransform::getIdentity();
    btVector3 inertiaPerMass = Uniform(1);
};

/// The integrals of 1, x and x xᵀ over a solid. Those of several solids add up.
class MassMoments {
public:
    // These two are centred on the origin.
    static MassMoments OfBox(const btVector3& halfExtents);
    /// Along the y axis; `length` is that of the cylinder between the caps.
    static MassMoments OfCapsule(btScalar radius, btScalar length);
    /// The fourth corner is the origin. The volume is negative if the triangle faces the origin.
    static MassMoments OfTetrahedron(const btVector3& a, const btVector3& b, const btVector3& c);

    btScalar Volume() const { return volume_; }
    MassMoments& operator+=(const MassMoments& other);
    MassMoments Transformed(const btTransform& pose) const;
    /// Without a volume this is the origin with unit inertia.
    MassFrame MainAxes() const;

private:
    btScalar volume_ = 0;
    btVector3 first_ = Uniform(0);
    btMatrix3x3 second_{0, 0, 0, 0, 0, 0, 0, 0, 0};
};

}
