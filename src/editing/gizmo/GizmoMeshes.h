#pragma once
#include "base/Ref.h"
#include "engine/math/Vector.h"

namespace engine {
class Mesh;
}

/// The gizmo's meshes. Cone, arrow and ring are lines: their vertices lie on the centre line, and the shader pushes each along its normal
/// by the material's width. Their front faces point inwards.
namespace game::GizmoMeshes {

/// Points along z. `radius` is in widths.
Ref<engine::Mesh> BuildConeMesh(const engine::Vector3& baseCentre, float height, float radius);
/// A shaft from the origin to z = 1, and a cone up to 1.25.
Ref<engine::Mesh> BuildArrowMesh();
/// A square of 0.6, from the origin along x and y, with both faces.
Ref<engine::Mesh> BuildQuadMesh();
/// The unit circle around z.
Ref<engine::Mesh> BuildRingMesh();
/// A closed prism of 16 sides around z.
Ref<engine::Mesh> BuildDiscColliderMesh(float halfHeight, float radius);
/// A fan around z, whose texture coordinates fall from 1 at the centre to 0 at the rim.
Ref<engine::Mesh> BuildDiscMesh(float radius);

}
