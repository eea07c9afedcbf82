#include "world/hosts/PlacementSceneHost.h"
#include "engine/scene/Random.h"
#include "geometry/RayBox.h"
#include "world/glass/HostSurround.h"
#include "world/glass/TankShell.h"

namespace game {

using namespace engine;

namespace {

constexpr Bounds DefaultVolume = {.center = {}, .extents = {30, 20, 20}};
constexpr float CameraClearance = 10;
constexpr float Vector3::*Axes[] = {&Vector3::x, &Vector3::y, &Vector3::z};

}

PlacementSceneHost::PlacementSceneHost(const Bounds& volumeBounds)
    : volumeBounds_(volumeBounds), outerBounds_(volumeBounds), framingRadius_(0.6f * volumeBounds.Size().Magnitude()) {
    outerBounds_.Expand(2 * CameraClearance);
}

Ref<PlacementSceneHost> PlacementSceneHost::CreateDefault() {
    return New<GameObject>("Default host")->AddComponent<PlacementSceneHost>(DefaultVolume);
}

Ref<PlacementSceneHost> PlacementSceneHost::CreateForTank(const Ref<ISceneSource>& tank) {
    auto bounds = tank->GetBounds();
    auto viewValues = tank->GetViewValues();
    auto host = New<GameObject>("Tank host")->AddComponent<PlacementSceneHost>(bounds);
    tank->Attach(host);
    host->BuildBoundaryColliders();
    host->Initialize(tank, TankShell::GlassThicknessFor(host.Get()), viewValues);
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
    for (auto y : {max.y, min.y})
        for (auto z : {min.z, max.z})
            for (auto x : {min.x, max.x}) corners.emplace_back(x, y, z);
    return corners;
}

Bounds PlacementSceneHost::GetFaceExtremes(WallSide side) const {
    auto min = volumeBounds_.Min();
    auto max = volumeBounds_.Max();
    switch (side) {
        case WallSide::Front: max.z = min.z; break;
        case WallSide::Back: min.z = max.z; break;
        case WallSide::Left: max.x = min.x; break;
        case WallSide::Right: min.x = max.x; break;
    }
    return Bounds::FromMinMax(min, max);
}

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
    Ray fromAfar(pivot - inwards * 1000, inwards);
    auto entry = EntryDistance(fromAfar, outerBounds_);
    return entry && inwards != Vector3::zero ? fromAfar.GetPoint(*entry) : position;
}

Vector3 PlacementSceneHost::RandomPointWithMargin(float margin) const {
    Vector3 point;
    for (auto axis : Axes) point.*axis = volumeBounds_.Min().*axis + margin + Random::Value() * (volumeBounds_.Size().*axis - 2 * margin);
    return point;
}

}
