/*
 * Brings the colliders on a model's own object and its direct children in line with the specs of a
 * collider set. The class works on a list of links, each joining a spec to its collider and, on a
 * child object, to a marker. A sync drops links that no longer fit, fills the gaps by adopting,
 * repairing or creating, and at last destroys what no link claims. Shapes, materials and poses are
 * written in a separate step, spec by spec, into the linked colliders.
 */
#include "geometry/fitting/ColliderRig.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/PrimitiveColliders.h"

namespace game {

using namespace engine;

namespace {

struct BoxShape {
    Vector3 centre;
    Vector3 size;
};

BoxShape BoxOf(const ColliderSpec& spec) {
    if (spec.kind == ColliderSpecKind::NormalBox) return {spec.normalBoxCentre, spec.normalBoxSize};
    return {spec.boxBounds.center, spec.boxBounds.Size()};
}

const Ref<Mesh>& MeshOf(const ColliderSpec& spec) { return spec.kind == ColliderSpecKind::HullMesh ? spec.hullMesh : spec.shellMesh; }

Ref<Collider> AddCollider(GameObject& object, ColliderSpecKind kind) {
    switch (kind) {
        case ColliderSpecKind::FittedBox:
        case ColliderSpecKind::NormalBox: return object.AddComponent<BoxCollider>();
        case ColliderSpecKind::HullMesh:
        case ColliderSpecKind::ShellMesh: return object.AddComponent<MeshCollider>();
        case ColliderSpecKind::Sphere: return object.AddComponent<SphereCollider>();
    }
    return {};
}

/// Whether the collider is of the type that `AddCollider` adds.
bool IsOfKind(const Collider& collider, ColliderSpecKind kind) {
    // Two kinds can share one collider type, so a change between FittedBox and NormalBox, or
    // between HullMesh and ShellMesh, keeps the collider and only needs its shape written anew.
    switch (kind) {
        case ColliderSpecKind::FittedBox:
        case ColliderSpecKind::NormalBox: return dynamic_cast<const BoxCollider*>(&collider);
        case ColliderSpecKind::HullMesh:
        case ColliderSpecKind::ShellMesh: return dynamic_cast<const MeshCollider*>(&collider);
        case ColliderSpecKind::Sphere: return dynamic_cast<const SphereCollider*>(&collider);
    }
    return false;
}

bool ApproximatelyEqual(const Vector3& a, const Vector3& b) {
    return Mathf::Approximately(a.x, b.x) && Mathf::Approximately(a.y, b.y) && Mathf::Approximately(a.z, b.z);
}

/// Whether the collider has the spec's shape, without what `inflate` adds.
bool HasShapeOf(const Collider& collider, const ColliderSpec& spec) {
    if (!IsOfKind(collider, spec.kind)) return false;
    if (auto box = dynamic_cast<const BoxCollider*>(&collider)) {
        auto [centre, size] = BoxOf(spec);
        return ApproximatelyEqual(box->Center(), centre) && ApproximatelyEqual(box->Size(), size);
    }
    if (auto mesh = dynamic_cast<const MeshCollider*>(&collider)) return mesh->SharedMesh() == MeshOf(spec);
    auto& sphere = dynamic_cast<const SphereCollider&>(collider);
    return spec.sphere && ApproximatelyEqual(sphere.Center(), spec.sphere->centre) &&
           Mathf::Approximately(sphere.Radius(), spec.sphere->radius);
}

void WriteShape(Collider& collider, const ColliderSpec& spec) {
    // The padding goes on a box's whole size but on a sphere's radius: with a skin width of 0.01,
    // a box of size 1 becomes 1.01 and each face moves out by 0.005, while a sphere's surface
    // moves out by 0.01. Meshes get none.
    const auto padding = spec.inflate ? spec.skinWidth : 0;
    if (auto box = dynamic_cast<BoxCollider*>(&collider)) {
        auto [centre, size] = BoxOf(spec);
        box->SetCenter(centre);
        box->SetSize(size + Vector3::one * padding);
    } else if (auto mesh = dynamic_cast<MeshCollider*>(&collider)) {
        mesh->SetSharedMesh(MeshOf(spec));
        mesh->SetConvex(true);
    } else if (auto sphere = dynamic_cast<SphereCollider*>(&collider)) {
        if (!spec.sphere) throw NullReferenceError("The collider \"" + spec.name + "\" has no sphere: it was never fitted.");
        sphere->SetCenter(spec.sphere->centre);
        sphere->SetRadius(spec.sphere->radius + padding);
    }
}

void DestroyIfAlive(const Ref<Object>& object) {
    if (Alive(object)) Object::DestroyImmediate(object);
}

// Guards a child that is also used for something else: with children of its own or any other
// component, it must stay.
bool HoldsOnlyColliderParts(const GameObject& object) {
    auto isPart = [](auto& component) {
        return As<Transform>(component) || As<Collider>(component) || As<ColliderRig>(component) || As<ColliderMarker>(component);
    };
    return object.GetTransform().ChildCount() == 0 && std::ranges::all_of(object.GetComponents<Component>(), isPart);
}

}

void ColliderRig::Apply() {
    Sync();
    for (auto& spec : asset->specs) ApplySpec(*spec);
}

void ColliderRig::Sync() {
    // Links that lost both parts have to go first: RepairLinks puts a new collider on the marker's
    // object, so it needs a live marker wherever the collider is dead.
    std::erase_if(links_, [](auto& link) { return !Alive(link.collider) && !Alive(link.marker); });
    if (!asset) throw NullReferenceError("A collider rig has no collider set.");
    DropLinks();
    AdoptColliders();
    RepairLinks();
    CreateMissing();
    RemoveUnlinked();
}

void ColliderRig::ApplySpec(const ColliderSpec& spec) {
    auto collider = FindCollider(spec);
    // The spec's kind may have changed since the last sync, and then the linked collider can't
    // take its shape.
    if (!Alive(collider) || !IsOfKind(*collider, spec.kind)) return;
    WriteShape(*collider, spec);
    collider->sharedMaterial = spec.material;
    collider->SetTrigger(spec.isTrigger);
    if (!spec.onChild) return;
    collider->GetGameObject().name = spec.name;
    auto& transform = collider->GetTransform();
    if (spec.kind == ColliderSpecKind::FittedBox) transform.SetLocalPositionAndRotation(spec.childPosition, spec.childRotation);
    // The box was fitted in a frame at the mesh's origin, so the child goes back to zero. This
    // matters after a change from FittedBox, which keeps the child and its old position.
    if (spec.kind == ColliderSpecKind::NormalBox) transform.SetLocalPositionAndRotation({}, spec.normalBoxRotation);
}

void ColliderRig::RemoveAll() {
    Sync();
    // Two adopted colliders can share one child and its marker, so the second loop checks that the
    // marker still lives. The links keep their dead references until the next sync drops them.
    for (auto& link : links_) DestroyIfAlive(link.collider);
    for (auto& link : links_)
        if (Alive(link.marker)) RemoveChild(link.marker->GetGameObject());
}

void ColliderRig::ClearColliders() {
    for (auto& link : links_) DestroyIfAlive(link.collider);
    // If links with a marker stayed, RepairLinks would put new colliders on the old children.
    // Without them, the next sync makes new children and clears the old ones through their
    // unlinked markers.
    std::erase_if(links_, [](auto& link) { return Alive(link.marker); });
}

void ColliderRig::SetAllOnChild(bool onChild) {
    for (auto& spec : asset->specs) spec->onChild = onChild;
}
void ColliderRig::SetAllTrigger(bool isTrigger) {
    for (auto& spec : asset->specs) spec->isTrigger = isTrigger;
}
void ColliderRig::SetAllMaterial(const Ref<PhysicMaterial>& material) {
    for (auto& spec : asset->specs) spec->material = material;
}
void ColliderRig::SetAllKind(ColliderSpecKind kind) {
    for (auto& spec : asset->specs) spec->kind = kind;
}

// Specs are told apart by address, not by content. The pointer leads into `links_`, so a sync that
// adds or removes links can leave it dangling.
const ColliderLink* ColliderRig::FindLink(const ColliderSpec& spec) const {
    auto found = std::ranges::find_if(links_, [&](auto& link) { return link.spec.Get() == &spec; });
    return found == links_.end() ? nullptr : &*found;
}
const ColliderLink* ColliderRig::FindLinkByMarker(const ColliderMarker& marker) const {
    auto found = std::ranges::find_if(links_, [&](auto& link) { return link.marker.Get() == &marker; });
    return found == links_.end() ? nullptr : &*found;
}
Ref<Collider> ColliderRig::FindCollider(const ColliderSpec& spec) const {
    auto link = FindLink(spec);
    return link ? link->collider : Ref<Collider>();
}
Ref<ColliderSpec> ColliderRig::FindSpecByMarker(const ColliderMarker& marker) const {
    auto link = FindLinkByMarker(marker);
    return link ? link->spec : Ref<ColliderSpec>();
}
bool ColliderRig::IsColliderLinked(const Collider& collider) const {
    return std::ranges::any_of(links_, [&](auto& link) { return link.collider.Get() == &collider; });
}

template <class T> std::vector<Ref<T>> ColliderRig::ComponentsOnSelfAndChildren() const {
    auto found = GetGameObject().GetComponents<T>();
    for (int i = 0; i < GetTransform().ChildCount(); ++i)
        std::ranges::move(GetTransform().GetChild(i).GetGameObject().GetComponents<T>(), std::back_inserter(found));
    std::erase_if(found, [](auto& component) { return !Alive(component); });
    return found;
}

// Relies on DropLinks having found the spec in the asset. A change of `onChild`, or a live
// collider that was moved deeper into the scene, makes the link unfit.
bool ColliderRig::StillFits(const ColliderLink& link) const {
    auto& spec = *link.spec;
    if (!IsOfKind(*link.collider, spec.kind)) return false;
    // A destroyed collider can be replaced on its child object.
    if (!Alive(link.collider)) return spec.onChild;
    return spec.onChild ? IsOnChild(*link.collider) : &link.collider->GetGameObject() == &GetGameObject();
}

void ColliderRig::DropLinks() {
    std::erase_if(links_, [&](auto& link) {
        if (std::ranges::find(asset->specs, link.spec) != asset->specs.end() && StillFits(link)) return false;
        // The child object and its marker are left for RemoveUnlinked to clear.
        DestroyIfAlive(link.collider);
        return true;
    });
}

void ColliderRig::AdoptColliders() {
    // Specs and colliders are both walked from the end, so when several share one shape, the last
    // spec gets the last collider and their order holds. Unlinked colliders on the rig's own
    // object aren't adopted but replaced.
    for (auto spec = asset->specs.rbegin(); spec != asset->specs.rend(); ++spec) {
        if (!(*spec)->onChild || FindLink(**spec)) continue;
        auto colliders = ComponentsOnSelfAndChildren<Collider>();
        auto match = std::find_if(colliders.rbegin(), colliders.rend(), [&](auto& collider) {
            return IsOnChild(*collider) && !IsColliderLinked(*collider) && HasShapeOf(*collider, **spec);
        });
        if (match != colliders.rend()) links_.push_back({*spec, *match, (*match)->GetGameObject().GetComponent<ColliderMarker>()});
    }
}

void ColliderRig::RepairLinks() {
    for (auto& link : links_) {
        if (!Alive(link.collider)) link.collider = AddCollider(link.marker->GetGameObject(), link.spec->kind);
        if (!Alive(link.marker) && IsOnChild(*link.collider)) link.marker = AddMarker(link.collider->GetGameObject());
    }
}

void ColliderRig::CreateMissing() {
    for (auto& spec : asset->specs) {
        if (FindLink(*spec)) continue;
        if (spec->onChild) {
            auto child = New<GameObject>(spec->name, &GetTransform());
            links_.push_back({spec, AddCollider(*child, spec->kind), AddMarker(*child)});
        } else {
            links_.push_back({spec, AddCollider(GetGameObject(), spec->kind), {}});
        }
    }
}

void ColliderRig::RemoveUnlinked() {
    std::vector<Ref<GameObject>> children;
    // The list is a copy, so colliders can be destroyed during the loop. The child is noted first,
    // because it is reached through its collider.
    for (auto& collider : ComponentsOnSelfAndChildren<Collider>()) {
        if (IsColliderLinked(*collider)) continue;
        if (IsOnChild(*collider)) children.emplace_back(&collider->GetGameObject());
        Object::DestroyImmediate(collider);
    }
    for (auto& marker : ComponentsOnSelfAndChildren<ColliderMarker>())
        if (IsOnChild(*marker) && !FindLinkByMarker(*marker)) children.emplace_back(&marker->GetGameObject());
    // A child can be listed once for each collider and marker, so it may be gone already. If it
    // still has a collider, that one is linked, as the unlinked were destroyed above.
    for (auto& child : children)
        if (Alive(child) && !child->GetComponent<Collider>()) RemoveChild(*child);
}

Ref<ColliderMarker> ColliderRig::AddMarker(GameObject& object) {
    auto marker = object.AddComponent<ColliderMarker>();
    // The reference back is weak, because the rig's links hold the marker and a strong one would
    // close a cycle.
    marker->rig = this;
    return marker;
}

void ColliderRig::RemoveChild(GameObject& child) {
    for (auto& marker : child.GetComponents<ColliderMarker>()) Object::DestroyImmediate(marker);
    if (HoldsOnlyColliderParts(child)) Object::DestroyImmediate(Ref<Object>(&child));
}

}
