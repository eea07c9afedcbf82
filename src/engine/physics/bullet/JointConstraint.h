#pragma once
#include "engine/physics/Joint.h"
#include "engine/physics/bullet/Conversions.h"
#include <BulletDynamics/ConstraintSolver/btTypedConstraint.h>
#include <array>

namespace engine::bullet {

class Actor;
class Simulation;

/// The solver's side of a `Joint`; in the simulation for as long as it exists. Bullet's body A is the connected one, B the joint's own.
/// Bullet's general spring joint can't stand in: its drives let fins flap and plants stay bent, and stiff ones explode.
class JointConstraint final : public btTypedConstraint {
public:
    /// `connected` is null for the world. Both actors must be in the same simulation.
    JointConstraint(Joint& joint, Actor& own, Actor* connected);
    ~JointConstraint() override;

    std::uint64_t Id() const { return joint_.id_; }
    /// Takes over the joint's settings and wakes the bodies.
    void Configure();
    /// Makes the joint destroy this constraint.
    void Unlink() { joint_.Unlink(); }
    void WakeBodies();
    /// Moves the own body to within the projection distance and angle, if the joint projects.
    void Project();
    /// The other way round: moves the connected body until the anchors are within the projection distance.
    void PullConnectedBody();

    void getInfo1(btConstraintInfo1* info) override;
    void getInfo2(btConstraintInfo2* info) override;
    void setParam(int /*parameter*/, btScalar /*value*/, int /*axis*/) override {}
    btScalar getParam(int /*parameter*/, int /*axis*/) const override { return 0; }

private:
    class RowWriter;
    /// Bounds for one component of the relative rotation's quaternion: sines of half angles.
    struct Range {
        btScalar low = -1;
        btScalar high = 1;
        static Range OfDegrees(btScalar low, btScalar high);
    };
    struct Axis {
        bool isFree = true;
        Range limit;
        Range projectionLimit;
        int RowCount() const { return isFree ? 0 : limit.low == limit.high ? 1 : 2; }
    };

    void ConfigureFrames();
    bool IsDriven() const;
    void WriteDriveRows(RowWriter& rows, const btMatrix3x3& axes, const btQuaternion& relative) const;
    void WriteLimitRows(RowWriter& rows, const btMatrix3x3& axes, const btQuaternion& relative) const;
    void WritePositionRows(RowWriter& rows, const btTransform& connected, const btTransform& own) const;

    Joint& joint_;
    Actor& own_;
    Actor* const connected_;
    Simulation& simulation_;
    btTransform connectedFrame_;   ///< the joint's frame in body A
    btTransform ownFrame_;         ///< the joint's frame in body B
    btQuaternion target_;
    std::array<Axis, 3> axes_;
};

}
