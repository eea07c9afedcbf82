#pragma once
#include "engine/physics/Collider.h"
#include "engine/physics/TerrainData.h"

namespace engine {

/// Solid ground: a body whose centre gets below it is lifted back to the surface. Rays hit it only from above.
/// It ignores the transform's scale and never belongs to a body.
class TerrainCollider : public Collider {
public:
    /// Copies the size and the heights: later changes to the data, or its destruction, have no effect until it is set again.
    void SetTerrainData(const Ref<TerrainData>& data);

    void OnDestroy() override;

private:
    std::unique_ptr<bullet::Geometry> BuildGeometry(const Vector3& scale) const override;
    std::vector<float> heights_;
    int resolution_ = 0;
    Vector3 size_;
};

}
