// The ground's creation, loading, mesh and collider. The files beside it have its look, its editing and its strewing.
#include "world/ground/GroundBuilder.h"
#include "engine/assets/loading/Addressables.h"
#include "engine/physics/Collision.h"
#include "engine/physics/TerrainCollider.h"
#include "engine/scene/Random.h"
#include "engine/view/MeshRenderer.h"
#include "world/AppearanceEntry.h"
#include "world/ground/GroundDust.h"
#include "world/ground/GroundGenerators.h"
#include "world/ground/GroundMaps.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

constexpr float TankCellsPerUnit = 0.8f;
constexpr float DiveSiteCellsPerUnit = 0.125f;
constexpr float MaxRayDistance = 10000;

GroundGrid GridOver(const Bounds& area, float cellsPerUnit) {
    auto count = [&](float length) { return std::max(Mathf::CeilToInt(length * cellsPerUnit), 2); };
    return {count(area.Size().x), count(area.Size().z)};
}

}

GroundGrid GroundBuilder::GridFor(const SceneHost& host) { return GridFor(host.GetVolumeBounds()); }
GroundGrid GroundBuilder::GridFor(const Bounds& volume) { return GridOver(volume, TankCellsPerUnit); }

Ref<GroundBuilder> GroundBuilder::CreateRandom(SceneHost& host, Ref<GroundMaterial> first, Ref<GroundMaterial> second,
                                               ScenePartReadyHandler ready) {
    auto cells = GridFor(host);
    auto size = host.GetVolumeBounds().Size();
    GroundGenerators::FillHills(cells, {.low = 1, .high = 3, .slope = 1, .extent = std::max(size.x, size.z)}, *first, *second);
    return Spawn(host, std::move(cells), GroundGenerators::DrawTextureOffset(), {}, std::move(first), std::move(second), std::move(ready));
}

Ref<GroundBuilder> GroundBuilder::CreateSeeded(SceneHost& host, Ref<GroundMaterial> first, Ref<GroundMaterial> second, int seed,
                                               ScenePartReadyHandler ready) {
    auto cells = GridFor(host);
    auto textureOffset = GroundGenerators::FillSeeded(cells, seed, MinHeight, host.GetVolumeBounds());
    return Spawn(host, std::move(cells), textureOffset, {}, std::move(first), std::move(second), std::move(ready));
}

Ref<GroundBuilder> GroundBuilder::Create(SceneHost& host, GroundGrid cells, Ref<GroundMaterial> first, Ref<GroundMaterial> second,
                                         const Vector4& textureOffset, ScenePartReadyHandler ready) {
    auto expected = GridFor(host);
    auto fits = cells.Columns() == expected.Columns() && cells.Rows() == expected.Rows();
    if (fits && cells.IsFinite() && std::isfinite(textureOffset.Sum()))
        return Spawn(host, std::move(cells), textureOffset, {}, std::move(first), std::move(second), std::move(ready));

    if (!cells.Cells().empty())
        Debug::LogWarning(fits ? "The stored ground has values that are no numbers." : "The stored ground doesn't fit the tank.");
    return CreateRandom(host, std::move(first), std::move(second), std::move(ready));
}

Ref<GroundBuilder> GroundBuilder::CreateForDiveSite(SceneHost& host, const GroundSite& site, const GroundEntry& entry, int seed,
                                                    Ref<GroundMaterial> first, Ref<GroundMaterial> second, ScenePartReadyHandler ready) {
    auto cells = GridOver(site.area, DiveSiteCellsPerUnit);
    GroundGenerators::FillPresetNoise(cells, seed, entry, *first, *second);
    return Spawn(host, std::move(cells), {}, site, std::move(first), std::move(second), std::move(ready));
}

Ref<GroundBuilder> GroundBuilder::Spawn(SceneHost& host, GroundGrid cells, const Vector4& textureOffset, std::optional<GroundSite> site,
                                        Ref<GroundMaterial> first, Ref<GroundMaterial> second, ScenePartReadyHandler ready) {
    if (!first || !second) throw NullReferenceError("A ground needs two materials.");
    auto ground = New<GameObject>("Ground")->AddComponent<GroundBuilder>(host, std::move(cells), textureOffset, std::move(site));
    ground->InitScatter({});
    ground->Register(std::move(ready));
    ground->SetSources(std::move(first), std::move(second));
    return ground;
}

GroundBuilder::GroundBuilder(SceneHost& host, GroundGrid cells, const Vector4& textureOffset, std::optional<GroundSite> site)
    : world_(&host.GetWorld()),
      site_(std::move(site)),
      area_(site_ ? site_->area : host.GetVolumeBounds()),
      maxHeight_(host.GetVolumeBounds().extents.y + MinHeight),
      cells_(std::move(cells)),
      textureOffset_(textureOffset),
      surface_(cells_.Columns(), cells_.Rows(), area_, site_ ? GroundEdge::Open : GroundEdge::Skirted),
      overlay_(site_ ? site_->overlay : nullptr) {
    SetHost(&host);
    built_ = false;
}

GroundBuilder::~GroundBuilder() = default;

void GroundBuilder::SetSources(Ref<GroundMaterial> first, Ref<GroundMaterial> second) {
    Load(first_, std::move(first));
    Load(second_, std::move(second));
}

void GroundBuilder::Load(Source& source, Ref<GroundMaterial> material) {
    if (material == source.material) return;
    if (!material) {
        Debug::LogError("The ground keeps its material, because the new one is unknown.");
        return;
    }
    built_ = false;
    Addressables::Release(source.textures);
    source.textures = Addressables::LoadAssetAsync<GroundTextureSet>(material->textureKey);
    source.material = std::move(material);
    source.textures.OnCompleted(Bind<&GroundBuilder::OnTexturesLoaded>(this));
}

// A shared load also calls back after this ground has released it, so only the current loads are checked.
void GroundBuilder::OnTexturesLoaded(const AssetHandle<GroundTextureSet>& /*handle*/) {
    if (built_ || !first_.textures.IsDone() || !second_.textures.IsDone()) return;
    auto host = GetHost();
    if (IsDestroyed() || !Alive(host)) {
        Release();
        return;
    }
    built_ = first_.textures.Result() && second_.textures.Result();
    if (built_ && generatedMesh_) RefreshTextures();
    else if (built_) BuildSurface(*host);
    NotifyReady();
}

void GroundBuilder::BuildSurface(SceneHost& host) {
    Initialize(host, PartMotion::Static);
    generatedMesh_ = New<Mesh>();
    meshFilter_->sharedMesh = generatedMesh_;
    CreateMaterials();
    meshRenderer_->sharedMaterials = materials_;
    meshRenderer_->shadowCastingMode = ShadowCastingMode::Off;
    ApplyMaterials();
    UpdateMesh();
    world_->GetGroundDust().SetupParticles(*first_.material, *second_.material);
    OnBuilt();
}

void GroundBuilder::RefreshTextures() {
    ApplyMaterials();
    UpdateMesh();
    world_->GetGroundDust().SetupParticles(*first_.material, *second_.material);
    world_->RequestRefresh();
}

void GroundBuilder::UpdateMesh() {
    if (!generatedMesh_) return;
    surface_.Fill(*generatedMesh_, cells_, Tiling());
    RenderGroundMaps();
    BuildTerrainCollider();
    dressing_.InvalidateSurface();
}

GroundTiling GroundBuilder::Tiling() const {
    Vector2 frequencies(1 / first_.material->tileSize, 1 / second_.material->tileSize);
    return {.frequencies = site_ && !site_->fineTextures ? frequencies / 2 : frequencies, .offset = textureOffset_};
}

void GroundBuilder::BuildTerrainCollider() {
    auto corner = area_.Min();
    auto size = generatedMesh_->bounds.Size();
    auto terrain = New<TerrainData>();
    terrain->SetHeightmapResolution(std::max(cells_.Columns(), cells_.Rows()) / 2);
    terrain->SetSize(size);

    auto resolution = terrain->HeightmapResolution();
    auto step = size / float(resolution - 1);
    std::vector<float> heights;
    heights.reserve(terrain->Heights().size());
    for (int z = 0; z < resolution; ++z)
        for (int x = 0; x < resolution; ++x) heights.push_back(SampleHeight01(corner.x + float(x) * step.x, corner.z + float(z) * step.z));
    terrain->SetHeights(heights);

    // A terrain starts at its object's position, while the mesh is in world space.
    GetTransform().SetPosition(corner);
    visual_->GetTransform().SetPosition(Vector3::zero);
    if (colliders_.empty()) {
        colliders_ = {GetGameObject().AddComponent<TerrainCollider>()};
        colliders_.front()->sharedMaterial = world_->Assets().standardPhysicMaterial;
    }
    As<TerrainCollider>(colliders_.front())->SetTerrainData(terrain);
}

float GroundBuilder::Sample(float GroundCell::*value, float x, float z) const {
    auto min = area_.Min();
    auto max = area_.Max();
    return cells_.Sample(value, Mathf::InverseLerp(min.x, max.x, x), Mathf::InverseLerp(min.z, max.z, z));
}

float GroundBuilder::SampleWorldHeight(float x, float z, const Bounds& volume) const {
    return volume.Min().y + Sample(&GroundCell::height, x, z);
}

float GroundBuilder::SampleHeight01(float x, float z) const {
    auto span = generatedMesh_ ? generatedMesh_->bounds.Size().y : 0;
    return span > 0 ? Sample(&GroundCell::height, x, z) / span : 0;
}

float GroundBuilder::SampleBlend(float x, float z) const { return Sample(&GroundCell::blend, x, z); }

std::optional<RaycastHit> GroundBuilder::RaycastGround(const Ray& ray) const {
    auto collider = GetFirstItemIfReady();
    return Alive(collider) ? collider->Raycast(ray, MaxRayDistance) : std::nullopt;
}

Vector3 GroundBuilder::EmitDustAt(Vector3 position, float strength) {
    auto blend = SampleBlend(position.x, position.z);
    position.x += Random::Range(-1.0f, 1.0f);
    position.z += Random::Range(-1.0f, 1.0f);
    auto amount = Mathf::Lerp(second_.material->dustAmount, first_.material->dustAmount, blend);
    world_->GetGroundDust().EmitParticle(position, blend > 0.5f ? GroundSource::First : GroundSource::Second, strength, amount);
    return position;
}

void GroundBuilder::EmitContactDust(const Collision& collision) {
    EmitDustAt(collision.contacts.front().point, collision.relativeVelocity.Magnitude());
}

void GroundBuilder::Release() {
    ClearScatterMeshes();
    ScenePart::Release();
    Destroy(std::exchange(depthMaterial_, {}));
    auto maps = std::exchange(maps_, {});
    if (maps) maps->Release();
    Addressables::Release(std::exchange(first_.textures, {}));
    Addressables::Release(std::exchange(second_.textures, {}));
    built_ = false;
}

}
