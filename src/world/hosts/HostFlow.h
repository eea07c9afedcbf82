#pragma once
#include "engine/math/Vector.h"

namespace game {

class SceneHost;

/// The movement of a host's water: a grid of currents, and a wobble on top.
class HostFlow {
public:
    explicit HostFlow(SceneHost& host) : host_(host) {}

    /// `point` is measured from the lowest corner of the grid. Zero until the grid is filled.
    engine::Vector3 GetFlowAt(const engine::Vector3& point) const;
    /// Reads the strength of the wobble from the source, once in 60 frames.
    void Update();

private:
    [[maybe_unused]] SceneHost& host_;
};

}
