#pragma once
#include "engine/scene/GameObject.h"

namespace game {

class SceneHost;

/// The invisible boxes that keep bodies inside a host's volume.
class HostBoundary {
public:
    explicit HostBoundary(SceneHost& host) : host_(host) {}

    void AddBoundaryBox(const engine::Vector3& centre, const engine::Vector3& size);
    /// Destroys the boxes.
    void Release();

private:
    engine::GameObject& EnsureColliderHolder();

    SceneHost& host_;
    Ref<engine::GameObject> colliderHolder_;
};

}
