#pragma once
#include "engine/math/Quaternion.h"
#include <LinearMath/btTransform.h>

namespace engine::bullet {

static_assert(std::is_same_v<btScalar, double>, "In single precision, rays are imprecise and long ones miss.");

/// A position and a rotation in the engine's precision.
struct Pose {
    Vector3 position;
    Quaternion rotation;
    bool operator==(const Pose&) const = default;
};

inline btVector3 ToBullet(const Vector3& v) { return {v.x, v.y, v.z}; }
inline btQuaternion ToBullet(const Quaternion& q) { return btQuaternion(q.x, q.y, q.z, q.w).normalized(); }
inline btTransform ToBullet(const Pose& pose) { return btTransform(ToBullet(pose.rotation), ToBullet(pose.position)); }

inline Vector3 FromBullet(const btVector3& v) { return {float(v.x()), float(v.y()), float(v.z())}; }
inline Quaternion FromBullet(const btQuaternion& q) { return {float(q.x()), float(q.y()), float(q.z()), float(q.w())}; }
inline Pose FromBullet(const btTransform& pose) { return {FromBullet(pose.getOrigin()), FromBullet(pose.getRotation())}; }

inline btVector3 Uniform(btScalar value) { return {value, value, value}; }
inline btVector3 UnitVector(int axis) { return {btScalar(axis == 0), btScalar(axis == 1), btScalar(axis == 2)}; }
inline btTransform Translation(const btVector3& offset) { return btTransform(btMatrix3x3::getIdentity(), offset); }

}
