/*
 * Works out whether and where a tank stands within a stand's bounds, and finds a stand by an index
 * that wraps round.
 */
#include "world/rooms/RoomDescription.h"
#include "base/Errors.h"
#include "engine/math/Quaternion.h"

namespace game {

using namespace engine;

bool RoomStand::Takes(const Vector3& tankSize) const {
    auto largest = bounds.Size();
    return tankSize.x <= largest.x && tankSize.y <= largest.y && tankSize.z <= largest.z;
}

Vector3 RoomStand::CentreOf(const Vector3& tankSize) const {
    // The slack times the anchor's offset from the middle is the shift along the tank's axes: 100
    // of slack at anchor 0 gives -50.
    return bounds.center + Quaternion::Euler({0, angle, 0}) * Vector3::Scale(bounds.Size() - tankSize, anchor - Vector3::one / 2);
}

const RoomStand& RoomDescription::GetStand(int index) const {
    if (index < 0 || stands.empty()) throw IndexError("The room " + name + " has no stand " + std::to_string(index) + ".");
    return stands[std::size_t(index) % stands.size()];
}

}
