#include "engine/physics/bullet/JointConstraint.h"
#include "engine/physics/bullet/Simulation.h"

namespace engine::bullet {

/// The fraction of an error that one step removes.
constexpr btScalar ErrorReduction = 0.2;

/// Appends solver rows. Each asks for a speed of body B against body A.
class JointConstraint::RowWriter {
public:
    struct Row {
        btScalar speed = 0;
        btScalar minImpulse = -SIMD_INFINITY;
        btScalar maxImpulse = SIMD_INFINITY;
        btScalar softness = 0;
    };
    const btScalar seconds;

    explicit RowWriter(btConstraintInfo2& info) : seconds(1 / info.fps), info_(info) {}

    void AddAngular(const btVector3& axis, const Row& row) { Add(Uniform(0), axis, axis, row); }
    void Add(const btVector3& linear, const btVector3& angularA, const btVector3& angularB, const Row& row) {
        for (int i = 0; i < 3; ++i) {
            info_.m_J1linearAxis[offset_ + i] = -linear[i];
            info_.m_J2linearAxis[offset_ + i] = linear[i];
            info_.m_J1angularAxis[offset_ + i] = -angularA[i];
            info_.m_J2angularAxis[offset_ + i] = angularB[i];
        }
        info_.m_constraintError[offset_] = row.speed;
        info_.m_lowerLimit[offset_] = row.minImpulse;
        info_.m_upperLimit[offset_] = row.maxImpulse;
        info_.cfm[offset_] = row.softness;
        offset_ += info_.rowskip;
    }

private:
    btConstraintInfo2& info_;
    int offset_ = 0;
};

static btQuaternion Shortest(const btQuaternion& rotation) { return rotation.w() < 0 ? -rotation : rotation; }

static btQuaternion RelativeRotation(const btTransform& from, const btTransform& to) {
    btQuaternion rotation;
    from.getBasis().transposeTimes(to.getBasis()).getRotation(rotation);
    return Shortest(rotation);
}

/// Returns the rotation that turns x into the axis and y towards the secondary axis. Missing or parallel axes are replaced.
static btMatrix3x3 AxesRotation(const Vector3& axis, const Vector3& secondaryAxis) {
    auto x = ToBullet(axis).safeNormalize();
    auto z = x.cross(ToBullet(secondaryAxis));
    btVector3 unused;
    if (z.length2() < 1e-12) btPlaneSpace1(x, z, unused);
    z.normalize();
    return btMatrix3x3(x, z.cross(x), z).transpose();
}

JointConstraint::Range JointConstraint::Range::OfDegrees(btScalar low, btScalar high) {
    auto halfSine = [](btScalar degrees) { return std::sin(btRadians(std::clamp(degrees, -180.0, 180.0)) / 2); };
    return {halfSine(low), halfSine(high)};
}

JointConstraint::JointConstraint(Joint& joint, Actor& own, Actor* connected)
    : btTypedConstraint(D6_CONSTRAINT_TYPE, connected ? connected->Body() : own.GetSimulation()->FixedBody(), own.Body()),
      joint_(joint),
      own_(own),
      connected_(connected),
      simulation_(*own.GetSimulation()) {
    Configure();
    own_.AddConstraint(*this);
    if (connected_) connected_->AddConstraint(*this);
    simulation_.Add(*this);
}

JointConstraint::~JointConstraint() {
    WakeBodies();
    simulation_.Remove(*this);
    own_.RemoveConstraint(*this);
    if (connected_) connected_->RemoveConstraint(*this);
}

void JointConstraint::WakeBodies() {
    own_.Wake();
    if (connected_) connected_->Wake();
}

void JointConstraint::Configure() {
    auto& settings = joint_.settings_;
    auto makeAxis = [&](ConfigurableJointMotion motion, btScalar low, btScalar high) {
        if (motion == ConfigurableJointMotion::Free) return Axis();
        if (motion == ConfigurableJointMotion::Locked) low = high = 0;
        auto slack = settings.projectionAngle;
        return Axis{false, Range::OfDegrees(low, high), Range::OfDegrees(low - slack, high + slack)};
    };
    axes_ = {makeAxis(settings.angularXMotion, settings.lowAngularXLimit, settings.highAngularXLimit),
             makeAxis(settings.angularYMotion, -settings.angularYLimit, settings.angularYLimit),
             makeAxis(settings.angularZMotion, -settings.angularZLimit, settings.angularZLimit)};
    target_ = ToBullet(settings.targetRotation);
    ConfigureFrames();
    WakeBodies();
}

void JointConstraint::ConfigureFrames() {
    auto& settings = joint_.settings_;
    btMatrix3x3 ownRest(ToBullet(joint_.restRotation_));
    btMatrix3x3 connectedRest(ToBullet(joint_.connectedRestRotation_));
    auto axes = AxesRotation(settings.axis, settings.secondaryAxis);
    auto worldAxes = settings.configuredInWorldSpace ? axes : ownRest * axes;
    auto frameIn = [&](const Actor* actor, const btMatrix3x3& rest, const Vector3& anchor) {
        btTransform frame(rest.transposeTimes(worldAxes), ToBullet(anchor));
        if (!actor) return frame;
        frame.getOrigin() *= ToBullet(actor->GetTransform().LossyScale());
        return actor->ObjectInBody() * frame;
    };
    ownFrame_ = frameIn(&own_, ownRest, joint_.anchor_);
    connectedFrame_ = frameIn(connected_, connectedRest, joint_.connectedAnchor_);
}

bool JointConstraint::IsDriven() const {
    auto& drive = joint_.settings_.slerpDrive;
    return drive.positionSpring > 0 || drive.positionDamper > 0;
}

void JointConstraint::getInfo1(btConstraintInfo1* info) {
    info->m_numConstraintRows = IsDriven() ? 6 : 3;
    for (auto& axis : axes_) info->m_numConstraintRows += axis.RowCount();
    info->nub = 0;
}

void JointConstraint::getInfo2(btConstraintInfo2* info) {
    auto connected = m_rbA.getWorldTransform() * connectedFrame_;
    auto own = m_rbB.getWorldTransform() * ownFrame_;
    auto relative = RelativeRotation(connected, own);
    RowWriter rows(*info);
    // the solver meets later rows more exactly, so the position comes last
    if (IsDriven()) WriteDriveRows(rows, connected.getBasis(), relative);
    WriteLimitRows(rows, connected.getBasis(), relative);
    WritePositionRows(rows, connected, own);
}

/// An implicit spring, stable at any stiffness.
void JointConstraint::WriteDriveRows(RowWriter& rows, const btMatrix3x3& axes, const btQuaternion& relative) const {
    auto& drive = joint_.settings_.slerpDrive;
    auto error = Shortest(relative * target_);
    auto resistance = drive.positionSpring * rows.seconds + drive.positionDamper;
    auto maxImpulse = drive.maximumForce * rows.seconds;
    for (int i = 0; i < 3; ++i) {
        auto axis = axes.getColumn(i);
        auto softness = 1 / (rows.seconds * resistance);
        if (drive.useAcceleration) softness *= m_rbA.computeAngularImpulseDenominator(axis) + m_rbB.computeAngularImpulseDenominator(axis);
        rows.AddAngular(axis, {.speed = -2 * error[i] * drive.positionSpring / resistance,
                               .minImpulse = -maxImpulse,
                               .maxImpulse = maxImpulse,
                               .softness = softness});
    }
}

void JointConstraint::WriteLimitRows(RowWriter& rows, const btMatrix3x3& axes, const btQuaternion& relative) const {
    btVector3 turn(relative.x(), relative.y(), relative.z());
    for (int i = 0; i < 3; ++i) {
        auto& [isFree, limit, projectionLimit] = axes_[std::size_t(i)];
        if (isFree) continue;
        auto axis = axes * (UnitVector(i) * relative.w() + turn.cross(UnitVector(i)));
        // the speeds that reach each limit in this step
        auto toLow = 2 * (limit.low - turn[i]) / rows.seconds;
        auto toHigh = 2 * (limit.high - turn[i]) / rows.seconds;
        if (limit.low == limit.high) {
            rows.AddAngular(axis, {.speed = toLow * ErrorReduction});
            continue;
        }
        rows.AddAngular(axis, {.speed = toLow > 0 ? toLow * ErrorReduction : toLow, .minImpulse = 0});
        rows.AddAngular(axis, {.speed = toHigh < 0 ? toHigh * ErrorReduction : toHigh, .maxImpulse = 0});
    }
}

void JointConstraint::WritePositionRows(RowWriter& rows, const btTransform& connected, const btTransform& own) const {
    auto armA = connected.getOrigin() - m_rbA.getCenterOfMassPosition();
    auto armB = own.getOrigin() - m_rbB.getCenterOfMassPosition();
    auto gap = own.getOrigin() - connected.getOrigin();
    for (int i = 0; i < 3; ++i) {
        auto axis = own.getBasis().getColumn(i);
        rows.Add(axis, armA.cross(axis), armB.cross(axis), {.speed = -gap.dot(axis) * ErrorReduction / rows.seconds});
    }
}

void JointConstraint::Project() {
    auto& settings = joint_.settings_;
    if (settings.projectionMode == JointProjectionMode::None || !own_.IsDynamic()) return;
    if (!own_.IsAwake() && !(connected_ && connected_->IsAwake())) return;
    auto connected = m_rbA.getWorldTransform() * connectedFrame_;
    auto own = m_rbB.getWorldTransform() * ownFrame_;

    auto relative = RelativeRotation(connected, own);
    btVector3 turn(relative.x(), relative.y(), relative.z());
    auto allowed = turn;
    for (int i = 0; i < 3; ++i) {
        auto& axis = axes_[std::size_t(i)];
        if (!axis.isFree) allowed[i] = std::clamp(turn[i], axis.projectionLimit.low, axis.projectionLimit.high);
    }
    auto gap = own.getOrigin() - connected.getOrigin();
    auto isTooFar = gap.length() > settings.projectionDistance;
    if (allowed == turn && !isTooFar) return;

    if (allowed != turn) {
        btQuaternion clamped(allowed.x(), allowed.y(), allowed.z(), std::sqrt(std::max(0.0, 1 - allowed.length2())));
        own.setRotation((connected.getRotation() * clamped).normalized());
    }
    if (isTooFar) own.setOrigin(connected.getOrigin() + gap * (settings.projectionDistance / gap.length()));
    own_.Correct(own * ownFrame_.inverse());
}

void JointConstraint::PullConnectedBody() {
    auto& settings = joint_.settings_;
    if (settings.projectionMode == JointProjectionMode::None || !connected_ || !connected_->IsDynamic() || !own_.IsAwake()) return;
    auto pose = m_rbA.getWorldTransform();
    auto gap = m_rbB.getWorldTransform()(ownFrame_.getOrigin()) - pose(connectedFrame_.getOrigin());
    if (gap.length() <= settings.projectionDistance) return;
    pose.getOrigin() += gap * (1 - settings.projectionDistance / gap.length());
    connected_->Correct(pose);
}

}
