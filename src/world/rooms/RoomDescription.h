#pragma once
#include "engine/math/Shapes.h"
#include "engine/scene/Object.h"
#include <functional>
#include <string>
#include <vector>

namespace engine {
class Texture;
}

namespace game {

/// A place in a room for a tank, in the room's own space.
struct RoomStand {
    engine::Bounds bounds;   ///< the largest tank that it takes; its size runs along the tank's axes
    float angle = 0;         ///< of the tank, about the vertical
    bool raised = false;     ///< the tank brings a base of its own
    /// Where a smaller tank stands within the bounds, from 0 to 1 on each axis.
    engine::Vector3 anchor = {0.5f, 0.5f, 0.5f};
    engine::Vector3 lightDirection = {0, -1, 0};
    std::string nameKey;

    bool Takes(const engine::Vector3& tankSize) const;
    /// Returns where the centre of a tank of that size is anchored.
    engine::Vector3 CentreOf(const engine::Vector3& tankSize) const;
};

/// What is known of a room before its meshes are loaded.
class RoomDescription : public engine::Object {
public:
    /// Counts round, so that any index from 0 on names a stand. Throws `IndexError` for a negative one, and without stands.
    const RoomStand& GetStand(int index) const;

    std::string name;
    std::vector<RoomStand> stands;
    std::vector<engine::Vector3> views;   ///< where the camera can stand, in the room's space
    /// One for each stand: returns a new thumbnail for lists.
    std::vector<std::function<Ref<engine::Texture>()>> pictures;
    std::string assetAddress;   ///< of its `RoomAsset`
};

/// A room and one of its stands. By default it is no room.
struct RoomPlace {
    Ref<RoomDescription> room;
    int stand = -1;
};

}
