/*
 * Scattered places become one visible part here. Both builders gather points in the world, let the
 * mesh service turn them into a single mesh, and pass the result to `Create`, which sets up
 * rendering, materials and colliders. Anchored dressing is bound by the host's vertex budget,
 * while a model's own scatter set is not. Tint and sway are later written to the object's own
 * materials.
 */
#include "world/dressing/DressingObject.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/MeshRenderer.h"
#include "rendering/LiveMesh.h"
#include "rendering/ShaderNames.h"
#include "world/AppearanceEntry.h"
#include "world/dressing/ScatterMeshService.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/HostFlow.h"
#include "world/hosts/InterestPoints.h"
#include "world/hosts/SceneHost.h"
#include "world/items/DressablePart.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"

namespace game {

using namespace engine;

namespace {

/// Items are dressed this much more densely than the ground.
constexpr float ItemDensityFactor = 2.5f;
/// No piece has fewer than four vertices.
constexpr int MaxPieces = HostContents::VertexBudget / 4;

}

// Without the mesh service this returns before the anchors are touched. After that, `Scatter` may
// already have removed anchors even when an empty reference comes back.
Ref<DressingObject> DressingObject::BuildFromAnchors(SceneHost& host, const Ref<SurfaceScatterSettings>& settings, DressingSurface& surface,
                                                     std::vector<DressingAnchor>& anchors, ScenePart& part) {
    auto service = ScatterMeshService::Instance();
    if (!service) return {};
    auto factor = dynamic_cast<DressablePart*>(&part) ? ItemDensityFactor : 1;
    // The number of vertices is known only once the mesh is built, so the points are first capped
    // by the most pieces that the whole budget could hold. The room that is really left is applied
    // in the next step.
    auto points = surface.Scatter(anchors, settings->densityCoefficientLarge * factor, MaxPieces);
    if (points.empty()) return {};
    auto room = HostContents::VertexBudget - host.Contents().DressingVertexCount();
    auto pieces = service->BuildForDefinition(*settings, {.points = points, .host = host, .owner = &part, .vertexLimit = room});
    if (!pieces.mesh) return {};

    auto object = Create(host, settings, std::move(pieces));
    // `Create` leaves shadows off, so the settings are applied afterwards. Dressing from a scatter
    // set keeps them off.
    object->meshRenderer_->shadowCastingMode = settings->castShadows ? ShadowCastingMode::On : ShadowCastingMode::Off;
    object->meshRenderer_->receiveShadows = settings->receiveShadows;
    return object;
}

Ref<DressingObject> DressingObject::BuildFromScatterSet(SceneHost& host, const ScatterSet& set, ScenePart& part) {
    auto service = ScatterMeshService::Instance();
    if (!service) return {};
    auto& parent = *set.parent.Lock();
    // This is a copy. The set keeps its places in the parent's space and can be built again after
    // the parent has moved.
    auto points = set.instances;
    // Each point takes the seed of the set in place of its own, and its scale stays as it is.
    for (auto& point : points)
        point = {parent.TransformPoint(point.position), parent.TransformDirection(point.normal), point.scale, set.seed};
    auto pieces = service->BuildForPlacement(set, {.points = points, .host = host, .owner = &part});
    // Without spots `Create` adds no colliders, so these pieces can't be hit. Their markers are
    // kept.
    pieces.spots.clear();
    return pieces.mesh ? Create(host, set.settings, std::move(pieces)) : nullptr;
}

Ref<DressingObject> DressingObject::Create(SceneHost& host, const Ref<SurfaceScatterSettings>& settings, ScatterResult pieces) {
    // The material is made once and stays in the shared settings, where later objects with the
    // same settings find it.
    if (!settings->material) settings->material = settings->makeMaterial();
    auto object = New<GameObject>("Dressing")->AddComponent<DressingObject>();
    object->Initialize(host, PartMotion::Static);
    object->settings_ = settings;
    object->pieceCount_ = pieces.count;
    object->markers_ = std::move(pieces.markers);
    object->generatedMesh_ = pieces.mesh;
    object->meshFilter_->sharedMesh = pieces.mesh;
    object->visual_->AddComponent<LiveMesh>();
    // Each object gets a copy, because tint and flow are set per object and would otherwise change
    // all dressing that shares the settings.
    object->materials_ = {New<Material>(*settings->material)};
    object->meshRenderer_->sharedMaterials = object->materials_;
    object->meshRenderer_->shadowCastingMode = ShadowCastingMode::Off;
    object->meshRenderer_->receiveShadows = false;
    // The host hands out its flow only when that changes.
    object->SetShaderValues(host.Flow().FlowStrength());

    for (auto& spot : pieces.spots) {
        auto collider = object->GetGameObject().AddComponent<SphereCollider>();
        collider->SetCenter(spot.center);
        collider->SetRadius(spot.radius);
        collider->sharedMaterial = host.GetWorld().Assets().standardPhysicMaterial;
        object->colliders_.push_back(collider);
    }
    host.GetWorld().RequestRefresh();
    return object;
}

void DressingObject::SetTintBlend(const Ref<AppearanceEntry>& first, float firstAmount, const Ref<AppearanceEntry>& second,
                                  float secondAmount) {
    auto tint = first ? first->colour : Color::black;
    // The second colour counts by its part of the covered total: shares of 0.6 and 0.2 blend a
    // quarter of the way towards it. Asking for a first amount above zero also keeps the divisor
    // from being zero.
    if (second && firstAmount > 0) tint = Color::Lerp(tint, second->colour, secondAmount / (firstAmount + secondAmount));
    // The alpha carries the larger share, 0.6 in that case, and not the sum.
    tint.a = std::max(firstAmount, secondAmount);
    for (auto& material : materials_) material->SetColor(ShaderProperties::DressingTint, tint);
}

void DressingObject::SetShaderValues(float flowStrength) {
    for (auto& material : materials_) {
        material->SetFloat(ShaderProperties::DressingValue, settings_->shaderValue);
        // The flow counts as at least 0.1, so dressing still sways a little in still water. With a
        // flow of 0 and a scale of 2 the value is 0.2.
        material->SetFloat(ShaderProperties::DressingScale, std::max(flowStrength, 0.1f) * settings_->shaderScale);
    }
}

void DressingObject::EnableMaterialKeyword() {
    for (auto& material : materials_) material->SetKeyword(ShaderKeywords::OnGround, true);
}

bool DressingObject::IsOptionOn() const { return GetHost()->GetWorld().Options().Values().surfaceDetail; }

void DressingObject::Release() {
    // The member is emptied first, so a second release has no markers left to take from the host.
    auto markers = std::exchange(markers_, {});
    if (auto host = GetHost()) host->Interests().RemoveInterestPoints(markers, InterestKind::DressingSpot);
    ScenePart::Release();
}

}
