#include "world/walls/BackgroundWall.h"
#include "core/EngineObjects.h"
#include "core/values/SeededRandom.h"
#include "engine/assets/loading/Addressables.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/MeshRenderer.h"
#include "geometry/hull/BuildHullMesh.h"
#include "rendering/ShaderNames.h"
#include "world/PartMaterial.h"
#include "world/dressing/AnchorPainter.h"
#include "world/glass/HostSurround.h"
#include "world/glass/TankShell.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/PlacementSceneHost.h"
#include "world/items/ModelLibrary.h"
#include "world/manager/WorldManager.h"
#include "world/walls/IBackgroundWallOwner.h"
#include "world/walls/WallModel.h"
#include "world/walls/WallRelief.h"

namespace game {

using namespace engine;

namespace {

constexpr float SeedingSpread = 2;
constexpr float StrokeArea = 12.566371f;
constexpr int MaxSeedingStrokes = 100;

}

// Loading and building

Ref<BackgroundWall> BackgroundWall::Create(SceneHost& host, Ref<WallModel> entry, int seed, const DressingSource& records,
                                           ScenePartReadyHandler ready) {
    if (!entry) throw NullReferenceError("A relief wall needs a model.");
    if (!dynamic_cast<PlacementSceneHost*>(&host)) throw CastError("Only a tank can have a relief wall.");
    auto wall = New<GameObject>("Relief wall")->AddComponent<BackgroundWall>(host, entry, seed);
    wall->Register(std::move(ready));
    wall->InitScatter(records);
    wall->load_ = Addressables::LoadAssetAsync<BackgroundWallSettings>(entry->settingsAddress);
    wall->load_.OnCompleted(Bind<&BackgroundWall::OnSettingsLoaded>(wall.Get()));
    return wall;
}

BackgroundWall::BackgroundWall(SceneHost& host, Ref<WallModel> entry, int seed) : seed_(seed), entry_(std::move(entry)) {
    SetHost(&host);
    built_ = false;
}

BackgroundWall::~BackgroundWall() = default;

void BackgroundWall::OnSettingsLoaded(const AssetHandle<BackgroundWallSettings>& load) {
    // Another wall may keep the load going after this one has released it.
    if (IsDestroyed() || !(load == load_)) return;
    if (!Alive(GetHost())) return EngineObjects::DeactivateAndDestroy(&GetGameObject());
    settings_ = load.Result();
    if (Alive(settings_)) Rebuild();
    else NotifyReady();
}

void BackgroundWall::Rebuild() {
    auto host = GetHost();
    if (!Alive(settings_) || !Alive(host)) return;
    auto wasDressed = dressing_.IsBuilt();
    SetMaterialOverride(false);
    ReleaseRelief();

    built_ = true;
    Initialize(*host, PartMotion::Static);
    BuildMesh(*host);
    ApplyOwnerAppearance();
    SetMaterialOverride(host->Contents().IsLowDetail());
    if (wasDressed) BuildScatterMeshes();
    OnBuilt();
    NotifyReady();
    host->GetWorld().RequestRefresh();
}

void BackgroundWall::BuildMesh(SceneHost& host) {
    relief_ = std::make_unique<WallRelief>(*entry_, *settings_, host.GetVolumeBounds(), seed_);
    generatedMesh_ = relief_->CreateMesh();
    meshFilter_->sharedMesh = generatedMesh_;
    materials_ = {New<Material>(Shader::Find(Shaders::ReliefWall))};
    meshRenderer_->sharedMaterials = materials_;
    ApplySettings();
    BuildCellColliders();
    if (auto& shell = host.Surround().GetTankShell()) shell->SetSideCopyContent(generatedMesh_, materials_.front());
}

void BackgroundWall::ApplySettings() {
    auto& material = *materials_.front();
    material.SetTexture(ShaderProperties::MainTexture, settings_->first.colours);
    material.SetTexture(ShaderProperties::NormalTexture, settings_->first.normals);
    material.SetTexture(ShaderProperties::BlendedColours, settings_->second.colours);
    material.SetTexture(ShaderProperties::BlendedNormals, settings_->second.normals);
    material.SetTexture(ShaderProperties::GrainNormals, settings_->grain);
    material.SetFloat(ShaderProperties::GrainRatio, settings_->grainScale / settings_->first.scale);
    PartMaterial::HideHighlight(material);
}

void BackgroundWall::BuildCellColliders() {
    std::vector<Ref<Mesh>> hulls;
    for (auto& points : relief_->CellPoints())
        if (auto hull = BuildHullMesh(points)) hulls.push_back(hull);
    SetColliderMeshes(hulls);
}

void BackgroundWall::ReleaseRelief() {
    dressing_.ClearObjects();
    dressing_.InvalidateSurface();
    ScenePart::Release();
    relief_.reset();
    built_ = false;
}

void BackgroundWall::Release() {
    ReleaseRelief();
    settings_ = {};
    Addressables::Release(std::exchange(load_, {}));
}

float BackgroundWall::DepthAt(const Vector3& point) const {
    if (!relief_) throw NullReferenceError("The relief wall is not built.");
    return relief_->DepthAt(point);
}

// Dressing

void BackgroundWall::ScatterInEllipse(const SeedingRequest& request, const SeedingArea& area, SeededRandom& random, bool mirrored) {
    if (request.candidates.empty()) return;
    auto volume = GetHost()->GetVolumeBounds();
    auto centre = volume.Min() + Vector3::Scale(volume.Size(), {mirrored ? 1 - area.x : area.x, area.y, 0});
    Vector2 radii(area.radiusX * volume.Size().x, area.radiusY * volume.Size().y);
    auto strokes = std::min(Mathf::CeilToInt(Mathf::PI * radii.x * radii.y / StrokeArea), MaxSeedingStrokes);
    for (int stroke = 0; stroke < strokes; ++stroke) {
        auto& settings = request.Pick(random);
        auto angle = random.NextFloat01() * 2 * Mathf::PI;
        auto share = random.NextFloat01();
        Vector3 origin(centre.x + std::sin(angle) * radii.x * share, centre.y + std::cos(angle) * radii.y * share, share * volume.Min().z);
        if (volume.Contains({origin.x, origin.y, 0}))
            AddScatter(Ray(origin, Vector3::forward), request.StrokeFor(*settings, SeedingSpread), settings);
    }
}

void BackgroundWall::ScatterAlongRay(const Ray& ray, const DressingStroke& stroke, std::vector<DressingAnchor>& anchors) {
    AnchorPainter painter(*this, anchors);
    // The colliders are convex, and bridge the relief's hollows.
    painter.landing = [this](const Vector3& hit) { return Vector3(hit.x, hit.y, DepthAt(hit)); };
    painter.PaintAlongRay(ray, stroke);
}

void BackgroundWall::ClearScatterMeshes() {
    StrewnPart::ClearScatterMeshes();
    if (auto host = GetHost(); Alive(host)) host->GetWorld().RequestRefresh();
}

// Coatings and highlights

Ref<IBackgroundWallOwner> BackgroundWall::Owner() const { return owner_.Lock(); }

void BackgroundWall::SetOwner(const Ref<IBackgroundWallOwner>& owner) { owner_ = owner; }

void BackgroundWall::ApplyOwnerAppearance() {
    auto owner = Owner();
    if (!built_ || !owner) return;
    Growth own{ModelLibrary::GetInstance()->TryGetObject(owner->GetTextureKey()), owner->GetTextureScale()};
    const bool isCoated = own.coating && own.amount > 0;
    auto& first = isCoated ? own : growth_[0];
    auto& second = isCoated ? growth_[0] : growth_[1];
    PartMaterial::SetCoatings(*materials_.front(), first.coating.Get(), first.amount, second.coating.Get(), second.amount);
}

void BackgroundWall::SetBlendTextures(const Ref<AppearanceEntry>& first, float firstAmount, const Ref<AppearanceEntry>& second,
                                      float secondAmount) {
    growth_ = {{{first, firstAmount}, {second, secondAmount}}};
    ApplyOwnerAppearance();
}

void BackgroundWall::ShowMark(const Vector3& point, float radius, float intensity) {
    if (built_) PartMaterial::ShowMark(*materials_.front(), point, radius, intensity);
}

void BackgroundWall::ShowBlocked() {
    if (built_) PartMaterial::SetHighlight(*materials_.front(), true, PartMaterial::BlockedColour);
}

void BackgroundWall::HideMark() {
    if (built_) PartMaterial::HideHighlight(*materials_.front());
}

}
