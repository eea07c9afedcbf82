#pragma once
#include "base/FunctionRef.h"
#include "engine/physics/JointTypes.h"
#include "engine/scene/Component.h"
#include "plants/clumps/PlantClumpSettings.h"

namespace engine {
class Collider;
class ConfigurableJoint;
class Material;
class Mesh;
class PhysicsScene;
class Rigidbody;
class Texture;
}

namespace game {

class PlantBuilder;
class PlantRenderer;
class PlantTextureSet;
struct PlantBuild;

/// Where `PlantClump::SettleOnGround` looks for a plant that is buried, or has nothing below it.
struct GroundSearch {
    float probeTop = 0;         ///< no ground is higher
    float fallbackHeight = 0;   ///< for a plant that finds no ground at all
    int groundLayer = 0;
};

/// Plants around one centre, rooted on a kinematic body and drawn as one skinned mesh. Its operations do nothing while it is unbuilt.
class PlantClump : public engine::Component {
public:
    /// Grows the plants as children of the object, which must stand at the origin, unturned. Call it once.
    /// Settings that give no plant are logged as an error, and leave the clump unbuilt.
    void Build(const Ref<PlantClumpSettings>& settings, int seed, float size, const PlantTextureSet& textures);
    bool IsBuilt() const { return bool(meshRenderer_); }

    const Ref<engine::Rigidbody>& RootBody() const { return rootBody_; }
    const Ref<PlantRenderer>& GetMeshRenderer() const { return meshRenderer_; }
    /// Empty while unbuilt.
    Ref<engine::GameObject> RendererObject() const;
    const std::vector<Ref<PlantBuilder>>& Plants() const { return plants_; }
    // One entry for each segment, plant by plant, in the order of the mesh's bones.
    const std::vector<Ref<engine::Rigidbody>>& Bodies() const { return bodies_; }
    const std::vector<Ref<engine::Collider>>& Colliders() const { return colliders_; }
    const std::vector<Ref<engine::ConfigurableJoint>>& Joints() const { return joints_; }

    // The pose.
    /// Stands each plant on what lies below it, as it is bent, and lifts the clump to the highest of them. Returns whether any has moved.
    bool SettleOnGround(const GroundSearch& search);
    /// Whether `SettleOnGround` found terrain below every plant.
    bool AllOnTerrain() const;
    /// Stands the plants at the clump's own height, with their own lean, as they are bent.
    void AlignPlants();
    /// Gives each plant the shape that it was built with, at rest.
    void RestorePoses();

    // Physics.
    /// Pushes each segment with the water's velocity where it stands unbent, until the next call. So a steady flow lets it come to rest.
    void ApplyFlow(FunctionRef<engine::Vector3(const engine::Vector3&)> flowAt);
    /// Lets the image of the plants swing in water that wobbles with this speed, unless they are kinematic.
    void Swing(float wobbleSpeed, float seconds);
    /// Colliders that aren't solid are triggers.
    void SetSolid(bool solid);
    void SetKinematic(bool on);
    /// The plants no longer collide with the ground, items and other plants.
    void TouchOnlyCreatures();

    // Amounts from 0 to 1. A change of 0.01 or less is ignored.
    void SetGrowth(float growth);
    /// A wilted plant browns, and its joints slacken.
    void SetWilt(float wilt);
    /// The share that a coating covers.
    void SetOverlay(float overlay);
    float Overlay() const { return overlay_; }

    void SetOverlayTexture(const Ref<engine::Texture>& texture);
    void SetHighlighted(bool on);

    /// Releases the mesh, and destroys the material and the colliders' meshes.
    void ReleaseResources();
    void OnDestroy() override { ReleaseResources(); }

private:
    /// Returns the meshes of all plants as one.
    PlantBuild GrowPlants(int count, float size, SeededRandom& random);
    void AttachPlant(PlantBuilder& plant);
    void CreateRenderer(const PlantBuild& merged, int seed, float size);
    void CreateMaterial(const PlantTextureSet& textures);
    /// Returns the height from which the plants look down for their ground.
    float ProbeStart(const engine::PhysicsScene& scene) const;
    bool StandPlant(PlantBuilder& plant, const engine::Vector3& base, const engine::Quaternion& slope);
    void ApplyGrowth();
    void ApplyWilt();
    void ApplyOverlay();

    Ref<PlantClumpSettings> settings_;
    Ref<engine::Mesh> mesh_;   ///< shared by clumps of the same settings, seed and size
    Ref<PlantRenderer> meshRenderer_;
    Ref<engine::Material> material_;
    Ref<engine::Rigidbody> rootBody_;
    std::vector<Ref<PlantBuilder>> plants_;
    std::vector<Ref<engine::Rigidbody>> bodies_;
    std::vector<Ref<engine::Collider>> colliders_;
    std::vector<Ref<engine::ConfigurableJoint>> joints_;
    std::vector<engine::JointDrive> restDrives_;   ///< as built

    PlantKind kind_ = PlantKind::SplitStem;   ///< of the first plant settings
    float probeRadius_ = 0;
    float growth_ = 1;
    float minGrowthScale_ = 0;   ///< of a plant at growth 0
    float wilt_ = 0;
    float overlay_ = 0;
};

}
