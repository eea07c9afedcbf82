/*
 * Covers a host's area with a grid of overlapping reflection probes and renders them on request.
 * BuildGrid stores one box size for all of them, from which SetBoxesOpen restores boxes that were
 * closed. Building doesn't ask for a render, so RefreshReflectionProbes or RenderProbes has to
 * follow, and new probes start with open boxes even if the old ones were disabled.
 */
#include "world/hosts/HostProbes.h"
#include "core/EngineObjects.h"
#include "engine/view/ReflectionProbe.h"
#include "engine/view/RenderSettings.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

constexpr float MaxSpacing = 60;
/// A probe's box is this much wider than its cell, so that neighbours overlap.
constexpr float Overlap = 1.5f;

}

void HostProbes::BuildGrid(const Vector3& size) {
    // A side of 150 gets 3 cells of 50, with boxes 75 wide that are centred at -50, 0 and 50.
    BuildGrid(size, Mathf::CeilToInt(size.x / MaxSpacing), Mathf::CeilToInt(size.z / MaxSpacing));
    for (auto& probe : probes_) {
        probe->nearClipPlane = 1;
        probe->farClipPlane = std::max(size.x, size.z);
    }
}

void HostProbes::BuildGrid(const Vector3& size, int columns, int rows) {
    Release();
    auto cellWidth = size.x / float(columns);
    auto cellDepth = size.z / float(rows);
    // Set before the loop, because CreateReflectionProbe copies it into each probe.
    probeBoxSize_ = {Overlap * cellWidth, size.y, Overlap * cellDepth};
    for (int column = 0; column < columns; ++column)
        for (int row = 0; row < rows; ++row) {
            auto x = -size.x / 2 + cellWidth / 2 + float(column) * cellWidth;
            auto z = -size.z / 2 + cellDepth / 2 + float(row) * cellDepth;
            probes_.push_back(CreateReflectionProbe({x, 0, z}));
        }
}

Ref<ReflectionProbe> HostProbes::CreateReflectionProbe(const Vector3& position) const {
    auto object = New<GameObject>("Reflection probe", &host_.GetTransform());
    object->GetTransform().SetPosition(position);
    auto probe = object->AddComponent<ReflectionProbe>();
    probe->size = probeBoxSize_;
    probe->importance = 10;
    probe->resolution = 64;
    probe->shadowDistance = 0;
    probe->clearFlags = CameraClearFlags::SolidColor;
    // Only the item layer is drawn; the rest of the image is the solid background colour, which
    // RefreshReflectionProbes takes from the ambient light.
    probe->cullingMask = LayerMask::Of({host_.GetWorld().Layers().itemRenderLayer});
    probe->hdr = false;
    return probe;
}

void HostProbes::SetReflectionProbesEnabled(bool enabled) {
    SetBoxesOpen(enabled);
    for (auto& probe : probes_) probe->intensity = enabled ? 1 : 0;
}

void HostProbes::SetBoxesOpen(bool open) {
    for (auto& probe : probes_) probe->size = open ? probeBoxSize_ : Vector3::zero;
}

void HostProbes::RefreshReflectionProbes() {
    for (auto& probe : probes_) probe->backgroundColor = RenderSettings::Current().ambientLight;
    RenderProbes();
}

void HostProbes::RenderProbes() {
    host_.BeforeProbeRender(true);
    for (auto& probe : probes_) probe->RenderProbe();
}

void HostProbes::Release() {
    // The member list is emptied before the first object is destroyed, so it never holds a
    // destroyed probe.
    for (auto& probe : std::exchange(probes_, {})) EngineObjects::DestroyComponentObject(probe);
}

}
