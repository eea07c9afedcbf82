/*
 * Picks a mesh level by turning a tolerance in pixels into an error limit in the mesh's own units.
 * The constructor reduces the camera to a depth row and a tolerance at depth 1, and `LevelFor`
 * scales that by the nearest depth of the bounds and by the model's scale.
 */
#include "engine/view/LevelChoice.h"
#include "engine/assets/MeshLevels.h"
#include "engine/view/Camera.h"
#include "engine/view/Renderer.h"

namespace engine {

/// Returns how much longer the matrix makes a vector at most, but for shears.
static float ScaleOf(const Matrix4x4& matrix) {
    auto column = [&](int index) { return Vector3(matrix.m[0][index], matrix.m[1][index], matrix.m[2][index]).SqrMagnitude(); };
    return std::sqrt(std::max({column(0), column(1), column(2)}));
}

LevelChoice::LevelChoice(const Camera& camera) {
    auto projection = camera.ProjectionMatrix();
    auto area = camera.PixelRect();
    // Clip space is 2 wide, hence the half. A vertical factor of 1 and a height of 1000 give 500
    // pixels per unit at depth 1.
    auto pixelsPerUnit = std::max(std::abs(projection.m[0][0]) * float(area.width), std::abs(projection.m[1][1]) * float(area.height)) / 2;
    depth_ = (projection * camera.WorldToCameraMatrix()).GetRow(3);
    toleranceAtUnitDepth_ = pixelsPerUnit > 0 ? camera.meshTolerance / pixelsPerUnit : 0;
}

int LevelChoice::LevelFor(const RenderGeometry& geometry, const Bounds& bounds) const {
    if (!geometry.mesh->Levels()) return 0;
    Vector3 ahead(depth_);
    auto reach = Vector3::Dot({std::abs(ahead.x), std::abs(ahead.y), std::abs(ahead.z)}, bounds.extents);
    auto nearest = Vector3::Dot(ahead, bounds.center) + depth_.w - reach;
    auto tolerance = toleranceAtUnitDepth_ * nearest / ScaleOf(geometry.bones.empty() ? geometry.model : geometry.bones.front());

    auto& levels = geometry.mesh->Levels()->Get();
    // Relies on errors that grow along the list: 0.01, 0.05 and 0.2 with a tolerance of 0.1 give
    // 2. The negated comparison also stops at a NaN tolerance, which gives level 0.
    auto tooCoarse = std::ranges::find_if(levels, [&](auto& level) { return !(level.error <= tolerance); });
    return int(tooCoarse - levels.begin());
}

}
