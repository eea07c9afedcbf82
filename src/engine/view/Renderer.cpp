/*
 * Holds what renderers have in common: their place in the view system's list while enabled, access
 * to the first material, the visibility test and the transformation of bounds.
 */
#include "engine/view/Renderer.h"
#include "engine/view/ViewSystem.h"

namespace engine {

Ref<Material> Renderer::SharedMaterial() const { return sharedMaterials.empty() ? nullptr : sharedMaterials.front(); }

void Renderer::SetSharedMaterial(const Ref<Material>& material) {
    if (sharedMaterials.empty()) sharedMaterials.push_back(material);
    else sharedMaterials.front() = material;
}

// A renderer last seen in frame 10 is visible in frames 10 and 11, but not in 12.
bool Renderer::IsVisible() const { return lastVisibleFrame_ && Time::FrameCount() - *lastVisibleFrame_ <= 1; }

void Renderer::OnEnable() { ViewSystem::Current().renderers.push_back(this); }

void Renderer::OnDisable() {
    std::erase(ViewSystem::Current().renderers, this);
    lastVisibleFrame_.reset();
}

Bounds Renderer::TransformBounds(const Bounds& bounds, const Matrix4x4& matrix) {
    // Adding absolute values gives the reach of the farthest corner along one world axis. Extents
    // of 1 by 1, turned by 45 degrees, reach 0.71 + 0.71 = 1.41.
    auto extent = [&](const float(&row)[4]) {
        return std::abs(row[0] * bounds.extents.x) + std::abs(row[1] * bounds.extents.y) + std::abs(row[2] * bounds.extents.z);
    };
    return {matrix.MultiplyPoint3x4(bounds.center), {extent(matrix.m[0]), extent(matrix.m[1]), extent(matrix.m[2])}};
}

}
