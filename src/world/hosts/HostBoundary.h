#pragma once
#include "engine/scene/GameObject.h"

namespace game {

class SceneHost;

/// The invisible boxes that keep bodies inside a host's volume.
class HostBoundary {
public:
    explicit HostBoundary(SceneHost& host) : host_(host) {}

    void AddBoundaryBox(const engine::Vector3& centre, const engine::Vector3& size);
    /// Returns a box on a scene object of its own, which stops nothing.
    Ref<engine::Collider> AddTriggerBox(const engine::Vector3& centre, const engine::Vector3& size);
    const std::vector<Ref<engine::Collider>>& Colliders() const { return colliders_; }
    bool Contains(const Ref<engine::Collider>& collider) const;
    /// Destroys the boxes.
    void Release();

private:
    engine::GameObject& EnsureColliderHolder();

    SceneHost& host_;
    Ref<engine::GameObject> colliderHolder_;
    std::vector<Ref<engine::Collider>> colliders_;
};

}
