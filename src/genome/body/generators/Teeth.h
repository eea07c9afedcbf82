#pragma once
#include "genome/anatomy/ToothMesh.h"
#include "genome/anatomy/ToothRow.h"
#include "genome/body/PartMeshBuilder.h"

namespace game {

/// Spaces a row's teeth evenly along a line of at least two points. Teeth beyond its end stand on the last point.
void PlaceTeethAlong(const ToothRow& row, std::span<const engine::Vector3> points, const ToothMesh& tooth, const engine::BoneWeight& weight,
                     PartMeshBuilder& builder);

}
