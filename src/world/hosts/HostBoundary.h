#pragma once
#include "engine/math/Vector.h"

namespace game {

class SceneHost;

/// The invisible boxes that keep bodies inside a host's volume.
class HostBoundary {
public:
    explicit HostBoundary(SceneHost& host) : host_(host) {}

    void AddBoundaryBox(const engine::Vector3& centre, const engine::Vector3& size);
    void Release();

private:
    [[maybe_unused]] SceneHost& host_;
};

}
