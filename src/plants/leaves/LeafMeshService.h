#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/LayerMask.h"
#include "plants/leaves/LeafMeshData.h"
#include "plants/leaves/LeafShape.h"
#include <map>
#include <span>

namespace engine {
class Material;
class Mesh;
class PhysicMaterial;
}

namespace game {

/// Generates leaves and the shapes of their colliders, and holds the settings that all plants share. There is one in the scene.
class LeafMeshService : public engine::Component {
public:
    int segmentLayer = 0;
    engine::LayerMask rootExcludeLayers;   ///< what a plant's first body does not collide with
    engine::LayerMask groundMask;          ///< what a clump settles on
    int rendererLayer = 0;
    Ref<engine::PhysicMaterial> plantPhysicMaterial;
    Ref<engine::Material> plantMaterial;   ///< copied for every clump
    float rootExtension = 1;               ///< how far a root reaches past its point of attachment, in world units

    LeafMeshService();
    ~LeafMeshService() override;

    /// Returns the scene's service. Without one, logs an error and returns an empty reference.
    static Ref<LeafMeshService> Instance();

    /// Runs the generator that fits the shape. The same arguments give the same leaf; `length` is in world units.
    /// A missing or destroyed shape gives `LeafMeshData::Empty`, and one whose curves don't fit together throws `ArgumentError`.
    LeafMeshData GenerateLeaf(const Ref<LeafShape>& shape, std::int32_t seed, float length, bool omitRootExtension) const;
    LeafMeshData BuildRibbonLeaf(const Ref<LeafShape>& shape, std::int32_t seed, float length, bool omitRootExtension) const;
    /// A stalked leaf whose rows run from the edges straight to the midrib.
    LeafMeshData BuildPairedLeaf(const Ref<LeafShape>& shape, std::int32_t seed, float length, bool omitRootExtension) const;
    /// A stalked leaf whose rows run from the edges to the centre of the blade.
    LeafMeshData BuildRadialLeaf(const Ref<LeafShape>& shape, std::int32_t seed, float length, bool omitRootExtension) const;

    /// Where clumps of the same settings, seed and size leave their mesh for one another. It is empty once the last of them is gone.
    WeakRef<engine::Mesh>& ClumpMesh(const void* settings, int seed, float size) { return clumpMeshes_[{settings, seed, size}]; }

    /// Returns a thin closed prism of the blade between two fractions of its `length`, counted from the tip, with the end cut at x = 0.
    /// The caller destroys it. Empty when the span is; for a ribbon, logs an error and is empty.
    static Ref<engine::Mesh> BuildSegmentHull(const LeafShape& shape, float length, float widthScale, float halfThickness,
                                              float startFraction, float endFraction);
    /// Returns half the ribbon's width at the wider of the two fractions. For a stalked leaf, logs an error and returns 0.
    static float GetRibbonSegmentRadius(const LeafShape& shape, float length, float widthScale, float startFraction, float endFraction);
    /// Turns each vertex about z by `degreesAtTip` times its distance from the root to the power of `exponent`.
    static void CurlVertices(std::span<engine::Vector3> vertices, float degreesAtTip, float exponent);

private:
    std::map<std::tuple<const void*, int, float>, WeakRef<engine::Mesh>> clumpMeshes_;
};

}
