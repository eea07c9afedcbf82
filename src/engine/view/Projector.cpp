/*
 * Registers enabled projectors with the view system and computes the matrix of their box.
 */
#include "engine/view/Projector.h"
#include "engine/view/ViewSystem.h"

namespace engine {

Matrix4x4 Projector::WorldToBoxMatrix() const {
    auto halfWidth = orthographicSize * aspectRatio;
    // The -1 flips z, because `Ortho` looks along negative z while the box extends along the
    // transform's positive z.
    auto view = Matrix4x4::TRS(GetTransform().Position(), GetTransform().Rotation(), {1, 1, -1}).Inverse();
    return Matrix4x4::Ortho(-halfWidth, halfWidth, -orthographicSize, orthographicSize, nearClipPlane, farClipPlane) * view;
}

void Projector::OnEnable() { ViewSystem::Current().projectors.push_back(this); }
void Projector::OnDisable() { std::erase(ViewSystem::Current().projectors, this); }

}
