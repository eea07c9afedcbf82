/*
 * Keeps private copies of a terrain's heights and size and builds the Bullet height field from
 * them; null or destroyed data resets them to empty.
 */
#include "engine/physics/TerrainCollider.h"
#include "engine/physics/bullet/HeightField.h"

namespace engine {

void TerrainCollider::SetTerrainData(const Ref<TerrainData>& data) {
    auto exists = Alive(data);
    heights_ = exists ? data->Heights() : std::vector<float>();
    resolution_ = exists ? data->HeightmapResolution() : 0;
    size_ = exists ? data->Size() : Vector3::zero;
    InvalidateGeometry();
}

void TerrainCollider::OnDestroy() {
    SetTerrainData(nullptr);
    Collider::OnDestroy();
}

std::unique_ptr<bullet::Geometry> TerrainCollider::BuildGeometry(const Vector3& /*scale*/) const {
    // Only width and depth count: a terrain whose height is 0 still gets a flat shape.
    if (std::min(size_.x, size_.z) < bullet::MinExtent) return nullptr;
    return std::make_unique<bullet::HeightField>(heights_, resolution_, bullet::ToBullet(size_));
}

}
