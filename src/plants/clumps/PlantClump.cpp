/*
 * Builds a clump and takes it apart again. `Build` draws the number of plants from the seed, grows
 * them round the centre, keeps their bodies, colliders and joints, and then makes one renderer and
 * its material for all of them. The plants are merged in the order in which they grow, and bones,
 * joints and the renderer's roots rely on that same order. `IsBuilt` looks at `meshRenderer_`
 * alone, so a clump counts as built from `CreateRenderer` until `ReleaseResources`.
 */
#include "plants/clumps/PlantClump.h"
#include "engine/physics/ConfigurableJoint.h"
#include "engine/physics/MeshCollider.h"
#include "engine/scene/GameObject.h"
#include "engine/system/Debug.h"
#include "geometry/simplify/LevelBuilder.h"
#include "plants/clumps/PlantRenderer.h"
#include "plants/clumps/PlantTextureSet.h"
#include "plants/leaves/LeafMeshService.h"
#include "plants/stems/PlantBuilder.h"
#include "rendering/ShaderNames.h"

namespace game {

using namespace engine;

namespace {

constexpr float SmallestGrowthScale = 0.25f;

void ReportNoPlants() { Debug::LogError("The settings of a clump give no plants."); }

Ref<Mesh> MakeMesh(const PlantBuild& plants, float size) {
    auto mesh = New<Mesh>();
    mesh->SetVertices(plants.vertices);
    mesh->SetUVs(0, plants.uvs);
    mesh->SetColors(plants.colors);
    mesh->SetTriangles(plants.triangles);
    // Weights and bind poses number the bones as `merged.bones` does, which `CreateRenderer` hands
    // to the renderer.
    mesh->SetBoneWeights(plants.boneWeights);
    mesh->bindposes = plants.bindPoses;
    // Normals come first, as the tangents are derived from them and the UVs. The bounds go a
    // little past the size: a size of 2 gives heights from -0.1 to 2.1.
    mesh->RecalculateNormals();
    mesh->RecalculateTangents();
    mesh->bounds = {.center = {0, size * 0.5f, 0}, .extents = {size, size * 0.55f, size}};
    LevelBuilder::Start(*mesh, {.twoSided = true, .jointBend = 0.5f});
    return mesh;
}

/// The youngest branching plants still have about two segments.
float MinGrowthScaleOf(PlantKind kind, const std::vector<Ref<PlantBuilder>>& plants) {
    auto scale = SmallestGrowthScale;
    if (kind != PlantKind::Branching) return scale;
    // The plant with the least depth above 0 decides for the whole clump: depths of 5 and 8 give 2
    // / 5 = 0.4 for both.
    for (auto& plant : plants)
        if (auto depth = plant->Layout().maxDepth; depth > 0) scale = std::max(scale, 2 / float(depth));
    return scale;
}

}

void PlantClump::Build(const Ref<PlantClumpSettings>& settings, int seed, float size, const PlantTextureSet& textures) {
    settings_ = settings;
    probeRadius_ = size * 0.25f;
    if (settings->plantSettings.empty()) return ReportNoPlants();
    kind_ = settings->plantSettings.front()->kind;
    rootBody_ = GetGameObject().AddComponent<Rigidbody>();
    rootBody_->SetKinematic(true);

    SeededRandom random(seed);
    // Rounding gives the two end counts half the share of those between: from 3 to 6, draws below
    // 1/6 give 3, and draws from there to 1/2 give 4.
    auto count = Mathf::RoundToInt(Mathf::Lerp(float(settings->minCount), float(settings->maxCount), random.NextFloat01()));
    if (count < 1) return ReportNoPlants();
    auto merged = GrowPlants(count, size, random);
    bodies_ = merged.bodies;
    colliders_ = merged.colliders;
    joints_ = merged.joints;
    // Same index as the joint. `ApplyWilt` scales these, not the drives in use.
    for (auto& joint : joints_) restDrives_.push_back(joint->SlerpDrive());
    minGrowthScale_ = MinGrowthScaleOf(kind_, plants_);
    CreateRenderer(merged, seed, size);
    CreateMaterial(textures);
}

// The order of the draws is part of what a seed means: moving one changes the clumps of every
// seed. The shared entry is drawn even if each plant then picks its own.
PlantBuild PlantClump::GrowPlants(int count, float size, SeededRandom& random) {
    auto& settings = *settings_;
    auto turn = random.NextFloat01() * Mathf::PI;
    auto step = 2 * Mathf::PI / float(count);
    auto pickEntry = [&] { return settings.plantSettings[random.Next(int(settings.plantSettings.size()))]; };
    auto sharedEntry = pickEntry();
    PlantBuild merged;
    for (int i = 0; i < count; ++i) {
        auto entry = settings.pickPerPlant ? pickEntry() : sharedEntry;
        auto& plant = *plants_.emplace_back(New<GameObject>("Plant " + std::to_string(i), &GetTransform())->AddComponent<PlantBuilder>());
        merged.Append(plant.Build(entry, random.GetSeed() + i, size, size * settings.segmentLengthFactor));
        plant.tilt = Mathf::Lerp(settings.minTilt, settings.maxTilt, random.NextFloat01());
        plant.spread = Mathf::Lerp(settings.minSpread, settings.maxSpread, random.NextFloat01());
        // In radians. Six plants stand 60 degrees apart, each shifted by up to 15, so neighbours
        // keep at least 30 between them.
        plant.angle = Mathf::Lerp(-step / 4, step / 4, random.NextFloat01()) + float(i) * step + turn;
        AttachPlant(plant);
    }
    return merged;
}

void PlantClump::AttachPlant(PlantBuilder& plant) {
    // The offset within the clump passes for a world position here, because the clump stands at
    // the origin, unturned. Later moves go through `StandPlant`, which converts.
    plant.SetBasePose(plant.BaseOffset(), plant.BaseRotation());
    plant.RootOn(rootBody_, plant.BaseOffset());
}

void PlantClump::CreateRenderer(const PlantBuild& merged, int seed, float size) {
    // A reference into the service's store, which holds the mesh weakly, so that the assignment
    // below also updates the store. A stored mesh with other vertices than these plants is
    // replaced.
    auto& sharedMesh = LeafMeshService::Instance()->ClumpMesh(settings_.Get(), seed, size);
    mesh_ = sharedMesh.Lock();
    if (!mesh_ || mesh_->Vertices() != merged.vertices) sharedMesh = mesh_ = MakeMesh(merged, size);
    auto object = New<GameObject>("Leaves", &GetTransform());
    object->SetLayer(LeafMeshService::Instance()->rendererLayer);
    meshRenderer_ = object->AddComponent<PlantRenderer>();
    meshRenderer_->bones = merged.bones;
    // Each segment gets the index of its plant's first bone: plants of 3 and 4 segments give 0, 0,
    // 0, 3, 3, 3, 3.
    for (auto& plant : plants_)
        meshRenderer_->roots.insert(meshRenderer_->roots.end(), plant->Segments().size(), meshRenderer_->roots.size());
    meshRenderer_->sharedMesh = mesh_;
    meshRenderer_->MeasureReach();
    meshRenderer_->shadowCastingMode = ShadowCastingMode::Off;
}

void PlantClump::CreateMaterial(const PlantTextureSet& textures) {
    // A copy, as wilt, overlay and highlight are set for each clump by itself.
    material_ = New<Material>(*LeafMeshService::Instance()->plantMaterial);
    material_->SetTexture(ShaderProperties::MainTexture, textures.colours);
    material_->SetTexture(ShaderProperties::NormalTexture, textures.normals);
    material_->SetTexture(ShaderProperties::PatchTexture, textures.wilting);
    material_->SetShaderPassEnabled(ShaderPasses::Highlight, false);
    meshRenderer_->SetSharedMaterial(material_);
}

// Also empty when the renderer was destroyed while the clump still refers to it.
Ref<GameObject> PlantClump::RendererObject() const { return Alive(meshRenderer_) ? &meshRenderer_->GetGameObject() : nullptr; }

// Members are emptied as they are released, so that a second call, as from `OnDestroy`, finds
// nothing left to release.
void PlantClump::ReleaseResources() {
    auto renderer = std::exchange(meshRenderer_, {});
    if (renderer) {
        renderer->sharedMesh = {};
        renderer->sharedMaterials.clear();
    }
    mesh_ = {};   // other clumps may show it too
    Destroy(std::exchange(material_, {}));
    for (auto& collider : std::exchange(colliders_, {})) {
        auto hull = As<MeshCollider>(collider);
        if (!Alive(hull)) continue;
        Destroy(hull->SharedMesh());
        hull->SetSharedMesh({});
    }
    plants_.clear();
    bodies_.clear();
    joints_.clear();
}

}
