#pragma once
#include "world/rooms/stock/RoomPlan.h"

namespace game {

/// The light that falls on one block of a room, with soft shadows and dark corners.
class RoomLighting {
public:
    struct Light {
        engine::Color day;
        engine::Color night;
    };

    /// Keeps both by reference.
    RoomLighting(const RoomPlan& plan, const RoomBlock& block);

    Light At(const engine::Vector3& point, const engine::Vector3& normal) const;

private:
    /// Returns 1 in the open, and less in corners.
    float Openness(const engine::Vector3& point, const engine::Vector3& normal) const;
    /// Returns the fraction of the light that no block hides.
    float Visibility(const engine::Vector3& point, const RoomLight& light) const;

    const RoomPlan& plan_;
    const RoomBlock& block_;
    std::vector<engine::Bounds> neighbours_;
    std::vector<engine::Bounds> shadowCasters_;
};

}
