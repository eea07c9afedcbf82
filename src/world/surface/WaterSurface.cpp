#include "world/surface/WaterSurface.h"
#include "core/values/VectorMath.h"
#include "engine/assets/MeshLevels.h"
#include "engine/assets/Texture2D.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/physics/Rigidbody.h"
#include "engine/scene/Time.h"
#include "engine/view/MeshRenderer.h"
#include "rendering/RenderManager.h"
#include "world/cameras/CameraRig.h"
#include "world/glass/ReflectionSurface.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldAudio.h"
#include "world/manager/WorldLighting.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"
#include "world/surface/RippleSimulation.h"

namespace game {

using namespace engine;

namespace {

constexpr Color DayTint{0.09781062f, 0.119838f, 0.1320755f, 0};
constexpr Color NightTint{0, 0, 0.05f, 0};
constexpr float RippleSpeed = 3;
constexpr float TriggerHeight = 4;
constexpr float TouchStrength = -200;
/// A body up to this mass may float on top, as food does.
constexpr float FloatingMass = 0.01f;
/// A heavier body splashes when it passes the surface faster than this.
constexpr float SplashSpeed = 10;
/// How far straight lines between neighbouring crossings are off a ripple. It grows with the square of their distance.
constexpr float StepError = 0.0025f;

float SplashLevel(float mass) { return 0.1f + 0.4f * Clamp01(mass * 0.5f); }

/// Returns every so manieth line of a grid, but all where the water climbs up the glass.
std::vector<std::int32_t> PickLines(int cells, int step) {
    constexpr int Rim = 3;
    std::vector<std::int32_t> lines;
    for (int line = 0; line <= cells; ++line)
        if (line <= Rim || line >= cells - Rim || (line - Rim) % step == 0) lines.push_back(line);
    return lines;
}

/// Joins the crossings of every so manieth line.
std::vector<std::int32_t> GridTriangles(int cellsX, int cellsZ, int step) {
    auto columns = PickLines(cellsX, step), rows = PickLines(cellsZ, step);
    std::vector<std::int32_t> triangles;
    for (std::size_t row = 1; row < rows.size(); ++row) {
        auto nearer = rows[row - 1] * (cellsX + 1), here = rows[row] * (cellsX + 1);
        for (std::size_t column = 1; column < columns.size(); ++column) {
            auto left = columns[column - 1], right = columns[column];
            triangles.insert(triangles.end(), {nearer + left, nearer + right, here + right, nearer + left, here + right, here + left});
        }
    }
    return triangles;
}

/// A flat grid whose fronts face down. The shader lifts its vertices with the ripples.
Ref<Mesh> BuildGridMesh(const Bounds& volume, int cellsX, int cellsZ) {
    auto size = volume.Size();
    std::vector<Vector3> vertices;
    std::vector<Vector2> uvs;
    for (int row = 0; row <= cellsZ; ++row) {
        for (int column = 0; column <= cellsX; ++column) {
            auto& uv = uvs.emplace_back(float(column) / float(cellsX), float(row) / float(cellsZ));
            vertices.emplace_back(volume.Min().x + uv.x * size.x, 0, volume.Min().z + uv.y * size.z);
        }
    }
    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetUVs(0, uvs);
    mesh->SetTriangles(GridTriangles(cellsX, cellsZ, 1), 0, false);
    std::vector<MeshLevel> levels;
    for (int step : {2, 4, 8}) levels.push_back({StepError * float(step * step), {GridTriangles(cellsX, cellsZ, step)}});
    mesh->SetLevels(std::make_shared<const MeshLevels>(std::move(levels)));
    mesh->bounds = {.center = {}, .extents = {size.x, 1, size.z / 2}};
    return mesh;
}

}

WaterSurface::WaterSurface() = default;

WaterSurface::~WaterSurface() = default;

Ref<WaterSurface> WaterSurface::Create(SceneHost& host) {
    if (host.GetKind() == HostKind::Empty) throw ArgumentError("A water surface needs a host with a volume.");
    auto& world = host.GetWorld();
    auto object = New<GameObject>("Water surface");
    auto surface = object->AddComponent<WaterSurface>();
    surface->Initialize(host, PartMotion::Static);
    surface->causticsProjectorMaterial_ = RenderManager::Instance()->causticsProjectorMaterial;
    object->SetLayer(world.Layers().groundLayer);
    surface->visual_->SetLayer(world.Layers().waterLayer);
    surface->BuildSurfaceMesh(host);
    surface->AddReflection(host);
    surface->AddTriggerVolume(host);

    auto underside = New<GameObject>("Underside", &object->GetTransform());
    underside->SetLayer(world.Layers().itemRenderLayer);
    underside->GetTransform().SetLocalEulerAngles({0, 0, 180});
    surface->underside_ = &underside->GetTransform();

    surface->ShowRipples(Texture2D::BlackTexture());
    surface->SetSimulationEnabled(world.Options().Values().ripples);
    surface->SetViewCamera(world.GetCameraRig().GetCamera());
    return surface;
}

void WaterSurface::BuildSurfaceMesh(SceneHost& host) {
    auto volume = host.GetVolumeBounds();
    size_ = {volume.Size().x, volume.Size().z};
    level_ = host.GetSurfaceHeight();
    auto cellsPerUnit = Mathf::Lerp(4, 2, std::max(size_.x, size_.y) / 200);
    cellsX_ = std::max(Mathf::RoundToInt(size_.x * cellsPerUnit), 1);
    cellsZ_ = std::max(Mathf::RoundToInt(size_.y * cellsPerUnit), 1);
    generatedMesh_ = BuildGridMesh(volume, cellsX_, cellsZ_);
    meshFilter_->sharedMesh = generatedMesh_;
    GetTransform().SetPosition({0, level_, 0});

    aboveMaterial_ = New<Material>(Shader::Find(Shaders::SurfaceAbove));
    belowMaterial_ = New<Material>(Shader::Find(Shaders::SurfaceBelow));
    materials_ = {aboveMaterial_, belowMaterial_};
    meshRenderer_->SetSharedMaterial(aboveMaterial_);
    meshRenderer_->shadowCastingMode = ShadowCastingMode::Off;
    meshRenderer_->receiveShadows = false;
    meshRenderer_->reflectionProbeUsage = ReflectionProbeUsage::Simple;
    meshRenderer_->probeAnchor = &host.GetWorld().Lighting().SharedProbeTransform();
}

void WaterSurface::AddReflection(SceneHost& host) {
    auto& world = host.GetWorld();
    ReflectionSetup setup{
        .cullingMask = world.Layers().ReflectionMask() | LayerMask::Of({world.Layers().mirrorCopyLayer}),
        .normal = Vector3::down,
        .reach = level_ - host.GetFloorHeight(),
        .view = MirrorView::BothSides,
        .materials = materials_,
    };
    world.Reflections().RegisterReflectionSurface(ReflectionSurface::AddTo(*meshRenderer_, world, std::move(setup)));
}

void WaterSurface::AddTriggerVolume(const SceneHost& host) {
    auto size = host.GetVolumeBounds().Size();
    triggerVolume_ = GetGameObject().AddComponent<BoxCollider>();
    triggerVolume_->SetTrigger(true);
    triggerVolume_->SetCenter({0, TriggerHeight / 2, 0});
    triggerVolume_->SetSize({size.x, TriggerHeight, size.z});
}

bool WaterSurface::ApplyViewerHeight(float height) {
    auto isAbove = height > GetTransform().Position().y;
    meshRenderer_->SetSharedMaterial(isAbove ? aboveMaterial_ : belowMaterial_);
    return isAbove;
}

void WaterSurface::SetViewCamera(Camera& camera) { viewCamera_ = &camera; }

void WaterSurface::SetTint(bool night) { aboveMaterial_->SetColor(ShaderProperties::SurfaceTint, night ? NightTint : DayTint); }

void WaterSurface::SetSimulationEnabled(bool enabled) {
    if (enabled == IsSimulationEnabled()) return;
    if (enabled) {
        ripples_ = std::make_unique<RippleSimulation>(cellsX_, cellsZ_);
        ShowRipples(ripples_->GetOutput());
    } else {
        std::exchange(ripples_, {})->Release();
        ShowRipples(Texture2D::BlackTexture());
    }
}

void WaterSurface::ShowRipples(const Ref<Texture>& heights) {
    for (auto& material : {aboveMaterial_, belowMaterial_, causticsProjectorMaterial_})
        if (Alive(material)) material->SetTexture(ShaderProperties::RippleTexture, heights);
}

void WaterSurface::Disturb(const Vector2& point, float strength) {
    if (ripples_) ripples_->Disturb({2 * point.x / size_.x, 2 * point.y / size_.y}, strength);
}

void WaterSurface::Update() {
    // Drips rest during a pause too: they would pile up, and all break loose at its end.
    if (!ripples_ || paused_) return;
    // In a slow frame the waves run slower, and so do the drips: they would pile up to peaks.
    const auto seconds = std::min(Time::DeltaTime(), RippleSimulation::MaxStep / RippleSpeed);
    for (auto& emitter : emitters_) emitter.Update(*this, seconds);
    ripples_->Step(seconds * RippleSpeed);
}

std::optional<Vector3> WaterSurface::PointerHit(const Vector2& screenPoint) const {
    auto ray = viewCamera_->ScreenPointToRay(screenPoint);
    auto distance = Plane(Vector3::up, {0, level_, 0}).Raycast(ray);
    if (!distance) return {};
    auto hit = ray.GetPoint(*distance);
    hit.y = 0;
    return GetHost()->ContainsPoint(hit) ? std::optional(hit) : std::nullopt;
}

std::optional<Vector3> WaterSurface::PointerHitAtLevel(const Vector2& screenPoint) const {
    auto hit = PointerHit(screenPoint);
    if (hit) hit->y = level_;
    return hit;
}

bool WaterSurface::TouchWater(const Vector2& screenPoint) {
    auto hit = PointerHit(screenPoint);
    if (!hit) return false;
    GetHost()->GetWorld().Audio().PlaySound(SoundId::Splash);
    DisturbAt(*hit, TouchStrength);
    return true;
}

void WaterSurface::OnTriggerStay(Collider& other) {
    auto body = other.AttachedRigidbody();
    if (other.IsTrigger() || !body) return;

    auto position = body->Position();
    auto excess = other.GetBounds().Max().y - level_;
    if (body->Mass() > FloatingMass && excess > 0) {
        auto pull = VelocityChangeToReach(position + Vector3::down * excess, position, body->Velocity(), Time::FixedDeltaTime());
        body->AddPassiveAcceleration(pull);
    }
    if (body->Mass() > FloatingMass && body->Velocity().SqrMagnitude() > SplashSpeed * SplashSpeed)
        WorldManager::Instance()->Audio().PlaySoundAtLevel(SoundId::Splash, SplashLevel(body->Mass()));
    DisturbAt(triggerVolume_->ClosestPoint(position), body->Velocity().y);
}

void WaterSurface::Release() {
    // The next host's surface may have taken the shared material over already.
    if (ripples_ && Alive(causticsProjectorMaterial_) &&
        causticsProjectorMaterial_->GetTexture(ShaderProperties::RippleTexture) != ripples_->GetOutput())
        causticsProjectorMaterial_ = {};
    ScenePart::Release();
    SetSimulationEnabled(false);
}

}
