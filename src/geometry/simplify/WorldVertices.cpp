/*
 * Computes where an object's mesh vertices are in the world at this moment. A skinned renderer's
 * vertices are blended from its bones' matrices, which are read once for all vertices; otherwise
 * the object's transform moves the mesh filter's vertices. Both ways work on a copy and leave the
 * shared mesh unchanged.
 */
#include "geometry/simplify/WorldVertices.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/SkinnedMeshRenderer.h"

namespace game {

using namespace engine;

namespace {

/// The pose of a mesh's bones at this moment.
class BonePose {
public:
    BonePose(const SkinnedMeshRenderer& renderer) : bindposes_(renderer.sharedMesh->bindposes) {
        // A destroyed bone keeps its place, since weights name bones by index.
        for (auto& bone : renderer.bones) bones_.push_back(Alive(bone) ? std::optional(bone->LocalToWorldMatrix()) : std::nullopt);
    }

    /// The weights are used as they are, whatever they add up to.
    Vector3 Apply(const BoneWeight& weight, const Vector3& position) const {
        constexpr float LeastWeight = 0.00001f;
        Vector3 sum;
        for (std::size_t i = 0; i < weight.bones.size(); ++i) {
            // Put this way, the test also skips a weight that is NaN. A skipped weight may name a
            // missing bone without an error.
            if (!(std::abs(weight.weights[i]) > LeastWeight)) continue;
            auto bone = std::size_t(weight.bones[i]);
            if (bone >= bindposes_.size() || bone >= bones_.size() || !bones_[bone])
                throw IndexError("A vertex follows a bone that isn't there.");
            // The bind pose brings the position into the bone's space, and the bone's matrix from
            // there into the world. Weights 0.75 and 0.25 on results at x = 2 and x = 6 give 1.5 +
            // 1.5 = 3.
            sum += bones_[bone]->MultiplyPoint3x4(bindposes_[bone].MultiplyPoint3x4(position)) * weight.weights[i];
        }
        return sum;
    }

private:
    const std::vector<Matrix4x4>& bindposes_;
    std::vector<std::optional<Matrix4x4>> bones_;   ///< empty for a destroyed bone
};

std::optional<std::vector<Vector3>> PoseVertices(const SkinnedMeshRenderer& renderer) {
    if (!Alive(renderer.sharedMesh)) return {};
    auto& mesh = *renderer.sharedMesh;
    if (mesh.BoneWeights().empty() || mesh.bindposes.empty() || renderer.bones.empty()) return {};

    BonePose pose(renderer);
    auto vertices = mesh.Vertices();
    for (std::size_t i = 0; i < vertices.size(); ++i) vertices[i] = pose.Apply(mesh.BoneWeights()[i], vertices[i]);
    return vertices;
}

}

std::optional<std::vector<Vector3>> GetWorldVertices(const GameObject& object) {
    // The mesh filter isn't tried when posing returns nothing.
    if (auto renderer = object.GetComponent<SkinnedMeshRenderer>()) return PoseVertices(*renderer);
    auto filter = object.GetComponent<MeshFilter>();
    if (!filter || !Alive(filter->sharedMesh)) return {};
    auto vertices = filter->sharedMesh->Vertices();
    object.GetTransform().TransformPoints(vertices);
    return vertices;
}

}
