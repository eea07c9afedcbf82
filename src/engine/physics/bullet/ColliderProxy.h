#pragma once
#include "engine/physics/Collider.h"
#include "engine/physics/bullet/Geometry.h"
#include <vector>

namespace engine::bullet {

class Actor;

/// The simulation's side of a `Collider`: its shape, its place in an actor, and whom it meets. The shape's user pointer is the proxy.
class ColliderProxy {
public:
    Collider& collider;

    explicit ColliderProxy(Collider& collider);
    ~ColliderProxy();

    /// Joins the actor of the nearest running body, or a static actor of its own.
    void Attach();
    void Detach();
    /// Frees the shape and forgets the ignored colliders.
    void Release();
    /// Null while the collider is disabled.
    Actor* GetActor() const { return actor_; }
    std::uint64_t Id() const { return id_; }

    void InvalidateActor();
    void InvalidateGeometry();
    /// Returns whether the collider's own transform has moved or been scaled relative to the actor's since `Prepare`.
    bool HasMovedInActor();
    /// Accepts the transform's version after the actor has moved it.
    void FollowActor();
    /// Takes over the collider's settings and rebuilds a stale shape. The actor must be out of its simulation.
    void Prepare();

    /// Null if the collider has no shape.
    const Geometry* GetGeometry() const { return geometry_.get(); }
    /// The pose of the collider's object, in the frame of the actor's object.
    const btTransform& PoseInActor() const { return poseInActor_; }
    /// Where the shape lay at the last step or sync. Requires a shape.
    PlacedShape Placed() const;
    /// Applies pending changes first. Returns nothing if the collider has no shape.
    std::optional<PlacedShape> PlaceNow();
    std::optional<RaycastHit> Cast(const Sweep& sweep) const;

    bool IsTrigger() const { return isTrigger_; }
    bool IsOnLayer(LayerMask layers) const { return (layers & layer_).bits; }
    bool IsFoundBy(QueryTriggerInteraction triggers) const;
    LayerMask Layer() const { return layer_; }
    /// The layers that the matrix or the collider's included layers let it meet.
    LayerMask WantedLayers() const { return wantedLayers_; }
    void Ignore(ColliderProxy& other, bool ignore);
    /// Whether the two may touch or trigger each other.
    bool Meets(const ColliderProxy& other) const;
    bool Blocks(const ColliderProxy& other) const { return !isTrigger_ && !other.isTrigger_ && Meets(other); }

private:
    Pose MeasurePoseInActor() const;
    void RefreshGeometry();

    Actor* actor_ = nullptr;
    std::unique_ptr<Actor> staticActor_;
    const Transform* childTransform_ = nullptr;   ///< null if the collider is on the actor's own object
    std::uint32_t childVersion_ = 0;
    btTransform poseInActor_ = btTransform::getIdentity();
    std::uint64_t id_ = 0;

    std::unique_ptr<Geometry> geometry_;
    Vector3 geometryScale_;
    bool geometryIsForBody_ = false;   ///< a mesh is concave only while it is static
    bool geometryIsStale_ = true;

    LayerMask layer_;
    LayerMask wantedLayers_;
    LayerMask excludedLayers_;
    bool isTrigger_ = false;
    std::vector<ColliderProxy*> ignored_;   ///< each of these lists this proxy too
};

}
