#include "editing/HostPainter.h"
#include "editing/WorldPicking.h"
#include "engine/physics/Collider.h"
#include "world/WorldShell.h"
#include "world/cameras/CameraRig.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/HostSelection.h"
#include "world/hosts/InterestPoints.h"
#include "world/hosts/SceneHost.h"
#include "world/items/DressablePart.h"
#include "world/manager/WorldAudio.h"
#include "world/manager/WorldManager.h"
#include "world/walls/BackgroundWall.h"

namespace game {

using namespace engine;

static constexpr float MarkIntensity = 1;
static constexpr float DensityFactorOnItems = 2.5f;

SurfacePick HostPainter::PickUnderPointer() {
    auto& world = host_.GetWorld();
    auto pointer = world.GetShell().GetPlacementPoint();
    auto hasBrush = bool(host_.GetBrush().settings);
    auto hit = hasBrush ? WorldPicking(world).PickPlacedObject(pointer, {}) : PlacedPick();
    SurfacePick pick{.surface = {}, .ray = world.GetCameraRig().GetCamera().ScreenPointToRay(pointer), .point = hit.point};

    auto item = As<PlacedItem>(hit.object);
    if (auto former = host_.Selection().GetSelected(); former && former != item) former->HideMark();
    host_.Selection().SetSelected(item);
    if (auto wall = As<BackgroundWall>(host_.GetBackgroundWall()); Alive(wall)) wall->HideMark();
    if (Alive(host_.GetGround())) host_.GetGround()->SetMarkerEnabled(false);

    if (hit.object && MarkObject(hit.object, hit.point)) pick.surface = hit.object;
    if (!hit.object && hasBrush) PickGround(pick);
    return pick;
}

bool HostPainter::MarkObject(const Ref<ScenePart>& object, const Vector3& point) {
    auto& brush = host_.GetBrush();
    auto showsBrush = host_.GetMode() != HostMode::PickSurface;
    if (auto wall = As<BackgroundWall>(object)) {
        if (brush.settings->groundOnly) return false;
        if (showsBrush) wall->ShowMark(point, brush.radius, MarkIntensity);
        return true;
    }
    auto item = As<DressablePart>(object);
    if (brush.settings->groundOnly || !item || !item->IsPaintAllowed()) {
        As<PlacedItem>(object)->HideMark();
        return false;
    }
    if (showsBrush) item->ShowMark(point, brush.radius, MarkIntensity);
    return true;
}

void HostPainter::PickGround(SurfacePick& pick) {
    auto& ground = host_.GetGround();
    auto collider = Alive(ground) ? ground->GetFirstItemIfReady() : nullptr;
    auto hit = Alive(collider) ? collider->Raycast(pick.ray, WorldPicking::Reach) : std::nullopt;
    if (!hit) return;
    ground->SetMarkerEnabled(true);
    ground->SetMarkerLook(host_.GetBrush().radius, MarkIntensity);
    ground->UpdatePointerMarker(pick.ray, true);
    pick.surface = ground;
    pick.point = hit->point;
}

DressingStroke HostPainter::Stroke() const {
    auto& brush = host_.GetBrush();
    auto& settings = *brush.settings;
    auto scale = Mathf::Lerp(settings.scaleAtSmallest, settings.scaleAtLargest, brush.strength);
    return {
        .spread = brush.radius,
        .densityCap = Mathf::Lerp(settings.DensityAtSmallest(scale), settings.DensityAtLargest(scale), brush.falloff),
        .pieceScale = scale,
    };
}

void HostPainter::ApplyBrushAtPointer() {
    auto pick = PickUnderPointer();
    if (!pick.surface) return;
    auto stroke = Stroke();
    if (auto item = As<DressablePart>(pick.surface)) {
        stroke.densityCap *= DensityFactorOnItems;
        item->PaintByRay(pick.ray, stroke, host_.GetBrush().settings);
        item->RebuildDressing();
    } else {
        auto part = As<StrewnPart>(pick.surface);
        part->AddScatter(pick.ray, stroke, host_.GetBrush().settings);
        part->RebuildScatterMeshes();
    }
    EndStroke();
}

void HostPainter::ApplyAltBrushAtPointer() {
    auto pick = PickUnderPointer();
    if (!pick.surface) return;
    auto& brush = host_.GetBrush();
    if (auto item = As<DressablePart>(pick.surface)) {
        item->EraseNear(pick.ray, pick.point, brush.radius, brush.settings);
        item->RebuildDressing();
    } else {
        auto part = As<StrewnPart>(pick.surface);
        part->RemoveScatterNear(pick.point, brush.radius, brush.settings);
        part->RebuildScatterMeshes();
    }
    EndStroke();
}

void HostPainter::ResetBrushWork() {
    for (auto& object : host_.Contents().SceneObjects()) {
        auto item = As<DressablePart>(object);
        if (!Alive(item)) continue;
        item->ClearAnchors();
        item->RebuildDressing();
    }
    for (auto& part : {As<StrewnPart>(host_.GetGround()), As<StrewnPart>(host_.GetBackgroundWall())}) {
        if (!Alive(part)) continue;
        part->ClearScatter();
        part->RebuildScatterMeshes();
    }
    NotifyChanged();
}

void HostPainter::NotifyChanged() {
    if (auto& source = host_.GetSource()) source->NotifyChanged();
    host_.GetWorld().Audio().PlaySound(SoundId::Brush);
}

void HostPainter::EndStroke() {
    NotifyChanged();
    host_.Interests().RemoveInterestKind(InterestKind::DressingSpot);
}

}
