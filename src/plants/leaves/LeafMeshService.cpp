#include "plants/leaves/LeafMeshService.h"
#include "core/SceneInstance.h"
#include "engine/assets/Material.h"
#include "engine/math/Quaternion.h"
#include "engine/physics/PhysicMaterial.h"
#include "engine/scene/World.h"
#include "engine/system/Debug.h"

namespace game {

using namespace engine;

LeafMeshService::LeafMeshService() = default;

LeafMeshService::~LeafMeshService() = default;

Ref<LeafMeshService> LeafMeshService::Instance() { return SceneInstance<LeafMeshService>::Require(); }

LeafMeshData LeafMeshService::GenerateLeaf(const Ref<LeafShape>& shape, std::int32_t seed, float length, bool omitRootExtension) const {
    if (!Alive(shape)) return LeafMeshData::Empty;
    if (shape->kind != LeafShapeKind::Stalked) return BuildRibbonLeaf(shape, seed, length, omitRootExtension);
    if (shape->pairedEdges && shape->HasPairedEdges()) return BuildPairedLeaf(shape, seed, length, omitRootExtension);
    return BuildRadialLeaf(shape, seed, length, omitRootExtension);
}

void LeafMeshService::CurlVertices(std::span<Vector3> vertices, float degreesAtTip, float exponent) {
    // Rounding can put a ribbon's root just beyond 0, where the power would be no number.
    for (auto& vertex : vertices) vertex = Quaternion::Euler(0, 0, std::pow(std::max(-vertex.x, 0.0f), exponent) * degreesAtTip) * vertex;
}

}
