#pragma once
#include "engine/scene/Transform.h"

namespace engine {
class Material;
class Renderer;
class Rigidbody;
}

namespace game {

class ISceneCreature;

/// What a turntable carries.
struct TurntableMount {
    WeakRef<ISceneCreature> owner;   ///< what the pointer picks when it hits the turntable
    WeakRef<engine::Transform> target;
    engine::Vector3 offset;   ///< the point that sits on the anchor, in the target's own space

    bool operator==(const TurntableMount&) const = default;
};

/// An anchor just above the ground of the current host, around which a mounted object turns once in eight seconds.
/// It places itself at its start, and carries its mount in every frame.
class Turntable : public engine::Component {
public:
    /// The body's transform is the anchor.
    Turntable(Ref<engine::Renderer> renderer, Ref<engine::Rigidbody> body);

    const TurntableMount& GetMount() const { return mount_; }
    /// The new mount is carried from the second frame on.
    void SetMount(const TurntableMount& mount);
    void SetKinematic(bool kinematic);

    /// Moves the anchor to a random place above the ground; to the water's surface where there is no ground.
    /// Does nothing unless a host is shown and complete.
    void Place();
    /// Turns the mount by one frame. Returns true, and leaves it where it is, in the first frame of a new mount.
    bool Carry();

    /// Gives the renderer a material of its own, and takes it away again.
    void MakeMaterialCopy();
    void ReleaseMaterialCopy();

    float size = 2;   ///< the anchor's radius

    void Awake() override { MakeMaterialCopy(); }
    void Start() override { Place(); }
    void Update() override { Carry(); }
    void OnDestroy() override { ReleaseMaterialCopy(); }

private:
    Ref<engine::Renderer> renderer_;
    Ref<engine::Rigidbody> body_;
    Ref<engine::Material> materialCopy_;
    TurntableMount mount_;
    bool mountChanged_ = false;
};

}
