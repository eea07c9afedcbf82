/*
 * Implements a scene host whose water fills an axis-aligned box. Nearly all queries derive from
 * the volume's bounds: corners, faces, regions, clamping and random points. For a tank, the static
 * factory creates the host, builds the outer colliders, lets the base class load the source, and
 * then sets what depends on the result. Currents are computed from the source's flow outputs and
 * the bubble emitters, and computed again when those outputs change.
 */
#include "world/hosts/PlacementSceneHost.h"
#include "engine/assets/Mesh.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"
#include "geometry/RayBox.h"
#include "world/cameras/CameraRig.h"
#include "world/glass/HostSurround.h"
#include "world/glass/TankShell.h"
#include "world/hosts/HostBoundary.h"
#include "world/hosts/HostCoatings.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/HostFlow.h"
#include "world/hosts/HostProbes.h"
#include "world/hosts/tank/TankBase.h"
#include "world/hosts/tank/TankCurrents.h"
#include "world/hosts/tank/TankPlacement.h"
#include "world/hosts/tank/WallPaint.h"
#include "world/items/BubbleEmitter.h"
#include "world/manager/WorldManager.h"
#include "world/surface/WaterSurface.h"

namespace game {

using namespace engine;

namespace {

constexpr Bounds DefaultVolume = {.center = {}, .extents = {30, 20, 20}};
constexpr float CameraClearance = 10;
// Pointers to members let one loop treat the three axes alike.
constexpr float Vector3::*Axes[] = {&Vector3::x, &Vector3::y, &Vector3::z};
/// The boundary is so thick that no body passes it within one step.
constexpr float MinBoundaryThickness = 100;
constexpr float SideViewDistance = 5;
constexpr int FramesBetweenFlowReads = 5;

struct SideView {
    Vector3 outwards;
    float roll = 0;
};

/// By `WallSide`.
constexpr SideView SideViews[] = {
    {.outwards = Vector3::back, .roll = 90},
    {.outwards = Vector3::forward, .roll = 270},
    {.outwards = Vector3::left, .roll = 0},
    {.outwards = Vector3::right, .roll = 180},
};

}

PlacementSceneHost::PlacementSceneHost(const Bounds& volumeBounds)
    : volumeBounds_(volumeBounds),
      outerBounds_(volumeBounds),
      framingRadius_(0.6f * volumeBounds.Size().Magnitude()),
      paint_(std::make_unique<WallPaint>(*this)) {
    // Doubled because the growth is shared by two opposite sides, which leaves one clearance on
    // each.
    outerBounds_.Expand(2 * CameraClearance);
}

// Defined here, where `WallPaint` is a complete type; the header only declares it, and the unique
// pointer needs the full type to delete it.
PlacementSceneHost::~PlacementSceneHost() = default;

Ref<PlacementSceneHost> PlacementSceneHost::CreateDefault() {
    return New<GameObject>("Default host")->AddComponent<PlacementSceneHost>(DefaultVolume);
}

Ref<PlacementSceneHost> PlacementSceneHost::CreateForTank(const Ref<ISceneSource>& tank) {
    auto bounds = tank->GetBounds();
    auto viewValues = tank->GetViewValues();
    auto host = New<GameObject>("Tank host")->AddComponent<PlacementSceneHost>(bounds);
    tank->Attach(host);
    host->BuildBoundaryColliders();
    // Stores the glass thickness and the view values, so the reflection probes, which add the
    // glass to their size, have to be built after it.
    host->Initialize(tank, TankShell::GlassThicknessFor(host.Get()), viewValues);
    // A framing radius of 60 is half of the range and gives a scale of about 125.
    host->worldScale_ = Mathf::Lerp(50, 200, host->framingRadius_ / 120.00001f);
    host->Surround().SetSurroundOffset(SurroundVariant::WithBase, -1.166f * bounds.extents.y);
    host->BuildReflectionProbes();
    tank->OnHostCreated();
    return host;
}

float PlacementSceneHost::GetVolume() const {
    auto size = volumeBounds_.Size();
    return size.x * size.y * size.z;
}

std::vector<Vector3> PlacementSceneHost::GetCorners() const {
    auto min = volumeBounds_.Min();
    auto max = volumeBounds_.Max();
    std::vector<Vector3> corners;
    // The nesting fixes the order: the index is 4 for the bottom, plus 2 for the back, plus 1 for
    // the right. Index 5 is thus the bottom front right corner.
    for (auto y : {max.y, min.y})
        for (auto z : {min.z, max.z})
            for (auto x : {min.x, max.x}) corners.emplace_back(x, y, z);
    return corners;
}

Bounds PlacementSceneHost::GetFaceExtremes(WallSide side) const {
    auto min = volumeBounds_.Min();
    auto max = volumeBounds_.Max();
    // One axis collapses onto the chosen side, so the box has no thickness there but keeps its
    // full size along the other two.
    switch (side) {
        case WallSide::Front: max.z = min.z; break;
        case WallSide::Back: min.z = max.z; break;
        case WallSide::Left: max.x = min.x; break;
        case WallSide::Right: min.x = max.x; break;
    }
    return Bounds::FromMinMax(min, max);
}

Bounds PlacementSceneHost::GetRegion(const RegionSpec& spec) const { return RegionOf(volumeBounds_, spec); }

Bounds PlacementSceneHost::RegionOf(const Bounds& volume, const RegionSpec& spec) {
    // The centre lies on the floor, so clipping cuts off the lower half. In a volume of 60 × 40 ×
    // 40, a centred region with a reach of 0.25 is 30 wide, 20 deep and 10 high.
    auto centre = volume.Min() + Vector3::Scale(volume.Size(), {spec.x, 0, spec.z});
    auto reach = volume.Size() * spec.reach;
    return Bounds::FromMinMax(volume.ClosestPoint(centre - reach), volume.ClosestPoint(centre + reach));
}

bool PlacementSceneHost::IsBackClosed() const { return Surround().HasBackground(WallSide::Back); }

// Treats each axis by itself. The margin must be at most half the size on each axis, or the lower
// limit would exceed the upper one.
bool PlacementSceneHost::ClampInside(Vector3& point, const Vector3& margin) const {
    auto min = volumeBounds_.Min() + margin;
    auto max = volumeBounds_.Max() - margin;
    auto before = point;
    for (auto axis : Axes) {
        if (point.*axis > max.*axis) point.*axis = max.*axis;
        else if (point.*axis < min.*axis) point.*axis = min.*axis;
    }
    return point != before;
}

Vector3 PlacementSceneHost::PushOutOfOuterBounds(const Vector3& position, const Vector3& pivot) const {
    if (!outerBounds_.Contains(position)) return position;
    auto inwards = (pivot - position).Normalized();
    // The ray starts far out on the camera's side and runs towards the pivot, so its entry is
    // where the camera's line of sight crosses the outer box. With the pivot at 0, a side at -40
    // and the camera at -20, it enters after 960 and the camera moves to -40.
    Ray fromAfar(pivot - inwards * 1000, inwards);
    auto entry = EntryDistance(fromAfar, outerBounds_);
    // A camera exactly at the pivot has no direction to move in and stays where it is.
    return entry && inwards != Vector3::zero ? fromAfar.GetPoint(*entry) : position;
}

Vector3 PlacementSceneHost::RandomPointWithMargin(float margin) const {
    return Random::InsideBounds({volumeBounds_.center, volumeBounds_.extents - Vector3::one * margin});
}

std::optional<ScenePose> PlacementSceneHost::FindFreePose(const Bounds& bounds) const { return TankPlacement::FindFreePose(*this, bounds); }

std::optional<WallEntry> PlacementSceneHost::FindWallEntry(const Transform& body, float size) const {
    return TankPlacement::FindWallEntry(*this, body, size);
}

std::optional<ScenePose> PlacementSceneHost::GetSideView(WallSide side) const {
    // The second test also keeps the index within the table below.
    if (GetMode() == HostMode::Watch || std::size_t(side) >= std::size(SideViews)) return {};
    if (side == WallSide::Back && IsBackClosed()) return {};

    auto& view = SideViews[std::size_t(side)];
    auto position = GetFaceExtremes(side).center + view.outwards * SideViewDistance;
    position.y = GetFloorHeight();
    auto& camera = GetWorld().GetCameraRig().GetTransform();
    // The tolerance of 0.1 still accepts a camera up to about 6 degrees behind the plane through
    // the position.
    if (Vector3::Dot((camera.Position() - position).Normalized(), view.outwards) < -0.1f) return {};
    return ScenePose{position, Quaternion::Inverse(camera.Rotation()) * Quaternion::Euler(90, 0, view.roll)};
}

// The base class is asked with an offset from the volume's minimum corner, not with a world
// position.
Vector3 PlacementSceneHost::GetFlowAt(const Vector3& point) const { return SceneHost::GetFlowAt(point - volumeBounds_.Min()); }

void PlacementSceneHost::RebuildCurrentField() {
    // Kept as the state that `Update` compares with; without a source it is the default value.
    flowOutputs_ = GetSource() ? GetSource()->GetFlowOutputs() : FlowOutputs();
    auto currents = TankCurrents::Of(flowOutputs_, volumeBounds_, GetSurfaceHeight());
    for (auto& item : Contents().SceneObjects())
        if (As<BubbleEmitter>(item)) currents.AddBubbles(item->GetPosition(), GetSurfaceHeight());
    Flow().FillGrid(volumeBounds_, currents.sources);
    if (!Alive(GetSurface())) return;
    // The former emitters go first, or each rebuild would add to them.
    GetSurface()->ClearDripEmitters();
    for (auto& zone : currents.dripZones) GetSurface()->AddDripEmitter(zone.area, zone.strength, zone.rate);
}

void PlacementSceneHost::Update() {
    SceneHost::Update();
    // The outputs are compared only at every fifth frame, and equal ones cause no rebuild.
    if (Time::FrameCount() % FramesBetweenFlowReads == 0 && GetSource() && GetSource()->GetFlowOutputs() != flowOutputs_)
        RebuildCurrentField();
}

void PlacementSceneHost::ApplyCoatings(std::span<const CoatingLayer> layers, float turbidity) {
    Coatings().CoatSurfaces(layers);
    Coatings().CloudWater(layers, turbidity);
}

void PlacementSceneHost::SaveContent() {
    if (AllPartsReady() && World::Current().drawMode != DrawMode::Off) CaptureThumbnail(/*keep*/ false);
}

void PlacementSceneHost::BuildBoundaryColliders() {
    auto size = Vector3::Max(volumeBounds_.Size() * 2, Vector3::one * MinBoundaryThickness);
    // Half of both sizes together puts each box's inner face exactly on the volume's side. For a
    // width of 60 the box is 120 wide and its centre 90 away, so it begins at 30. For a height of
    // 40 the minimum of 100 applies: 70 away, it begins at 20.
    auto distance = (volumeBounds_.Size() + size) / 2;
    for (auto& outwards : {Vector3::down, Vector3::up, Vector3::left, Vector3::right, Vector3::back, Vector3::forward})
        Boundary().AddBoundaryBox(volumeBounds_.center + Vector3::Scale(outwards, distance), size);
}

// Glass stands at both ends of x and z, hence twice its thickness there and none in height.
void PlacementSceneHost::BuildReflectionProbes() { Probes().BuildGrid(volumeBounds_.Size() + Vector3(2, 0, 2) * GlassThickness()); }

SurroundMesh PlacementSceneHost::BuildSurroundMesh(SurroundVariant variant) const {
    if (variant == SurroundVariant::WithoutBase) return {New<Mesh>(), {}};
    TankBaseSizes sizes{
        .baseThickness = GetViewValues().baseThickness,
        .glassThickness = GlassThickness(),
        .underside = Surround().SurroundOffset(),
    };
    return BuildBaseMesh(volumeBounds_, sizes);
}

void PlacementSceneHost::BeforeProbeRender(bool enabled) { Probes().SetReflectionProbesEnabled(enabled); }

void PlacementSceneHost::Release() {
    SceneHost::Release();
    // The base class checks the same flag itself but returns only from its own method, so the test
    // is needed again here.
    if (!IsQuitting()) paint_->Release();
}

}
