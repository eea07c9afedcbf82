#pragma once
#include "engine/assets/Mesh.h"
#include "engine/physics/PhysicMaterial.h"
#include "geometry/fitting/FramedBox.h"
#include "geometry/fitting/SphereShape.h"

namespace game {

/// The collider that is made of a selection. The numbers are fixed.
enum class ColliderSpecKind : std::int32_t {
    FittedBox,
    HullMesh,   ///< the convex hull
    Sphere,
    ShellMesh,   ///< the triangles, made as thick as the set says
    NormalBox    ///< a box behind the triangles, at least as deep as the set says
};

/// How a `FittedBox` on an object of its own is turned. The numbers are fixed.
enum class BoxFitMethod : std::int32_t { FixedAxes, MinimumVolume, FacetAligned };

/// What is chosen when a collider is added to a set.
struct ColliderOptions {
    ColliderSpecKind kind = ColliderSpecKind::HullMesh;
    Ref<engine::PhysicMaterial> material = {};
    bool onChild = false;   ///< the collider gets an object of its own below the model's
    bool isTrigger = false;
};

/// One collider of a model: the triangles of its mesh that it covers, and the shape that was fitted to them.
struct ColliderSpec final : virtual Shared, ColliderOptions {
    explicit ColliderSpec(ColliderOptions options = {}) : ColliderOptions(std::move(options)) {}

    std::string name = "Collider";
    engine::Color colour{1, 1, 1};
    bool inflate = false;   ///< adds `skinWidth` to the size of a box and to the radius of a sphere
    float skinWidth = 0.01f;
    BoxFitMethod boxFitMethod = BoxFitMethod::MinimumVolume;
    std::vector<int> selection;   ///< numbers of triangles

    // Set by `ColliderSetAsset::FitSpec`. A box lies in the space of the object that holds the collider.
    Ref<engine::Mesh> hullMesh;
    engine::Bounds boxBounds;
    engine::Vector3 childPosition;
    engine::Quaternion childRotation;
    std::optional<SphereShape> sphere;
    Ref<engine::Mesh> shellMesh;
    engine::Vector3 normalBoxCentre;
    engine::Vector3 normalBoxSize;
    engine::Quaternion normalBoxRotation;
    bool tooLargeForConvex = false;
    int hullTriangleCount = 0;

    /// Takes over the box, and its frame as the pose of the collider's object.
    void ApplyBounds(const FramedBox& box) {
        boxBounds = {box.localCentre, box.size / 2};
        childPosition = box.frame.origin;
        childRotation = box.frame.rotation;
    }
};

}
