#pragma once
#include "engine/physics/Collider.h"
#include "engine/scene/GameObject.h"
#include "geometry/fitting/ColliderSetAsset.h"

namespace game {

class ColliderRig;

/// Marks the child object that a rig made, or took over, for one collider.
class ColliderMarker final : public engine::Component {
public:
    WeakRef<ColliderRig> rig;
};

/// A spec and the collider that was made from it.
struct ColliderLink {
    Ref<ColliderSpec> spec;
    Ref<engine::Collider> collider;   ///< may have been destroyed
    Ref<ColliderMarker> marker;       ///< empty for a collider on the rig's own object
};

/// Keeps a model's colliders in step with a collider set. The rig owns all colliders on its own object and on that object's direct
/// children: those that belong to no spec are destroyed.
class ColliderRig final : public engine::Component {
public:
    Ref<ColliderSetAsset> asset;

    /// Syncs, and writes every spec into its collider. Throws NullReferenceError without an asset.
    void Apply();
    /// Gives every spec a collider of its kind, on the object where it belongs, and removes what no spec needs. Colliders that still fit
    /// are kept. Calling it again changes nothing. Throws NullReferenceError without an asset.
    void Sync();
    /// Writes the spec into its collider. Does nothing when there is none of its kind. Throws NullReferenceError for a sphere that was
    /// never fitted.
    void ApplySpec(const ColliderSpec& spec);

    /// Destroys the colliders and their child objects.
    void RemoveAll();
    /// Destroys the colliders. Their child objects stay until the next sync.
    void ClearColliders();

    // These change every spec of the asset.
    void SetAllOnChild(bool onChild);
    void SetAllTrigger(bool isTrigger);
    void SetAllMaterial(const Ref<engine::PhysicMaterial>& material);
    void SetAllKind(ColliderSpecKind kind);

    const std::vector<ColliderLink>& Links() const { return links_; }
    // These return null, or an empty reference, when there is no such link.
    const ColliderLink* FindLink(const ColliderSpec& spec) const;
    const ColliderLink* FindLinkByMarker(const ColliderMarker& marker) const;
    Ref<engine::Collider> FindCollider(const ColliderSpec& spec) const;
    Ref<ColliderSpec> FindSpecByMarker(const ColliderMarker& marker) const;
    bool IsColliderLinked(const engine::Collider& collider) const;

private:
    /// Returns the components of the rig's object and then those of its direct children.
    template <class T> std::vector<Ref<T>> ComponentsOnSelfAndChildren() const;
    bool IsOnChild(const engine::Component& component) const { return component.GetTransform().Parent() == &GetTransform(); }
    bool StillFits(const ColliderLink& link) const;

    // The steps of a sync.
    void DropLinks();
    void AdoptColliders();
    void RepairLinks();
    void CreateMissing();
    void RemoveUnlinked();

    Ref<ColliderMarker> AddMarker(engine::GameObject& object);
    /// Removes the rig's marks from a child object, and the object too when nothing else is left in it.
    void RemoveChild(engine::GameObject& child);

    std::vector<ColliderLink> links_;
};

}
