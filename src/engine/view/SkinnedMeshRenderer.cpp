/*
 * Poses a mesh by its bones and blend shapes. Drawing and baking share `Pose`, which first follows
 * changes of the shared mesh, then computes the bone matrices, and then applies the blend shapes.
 * That order matters, because the first step sets the bone count and the number of weights and
 * drops a blended copy that no longer fits. `BakeMesh` goes on to apply the matrices to the
 * vertices itself.
 */
#include "engine/view/SkinnedMeshRenderer.h"
#include "engine/system/Debug.h"
#include <algorithm>

namespace engine {

namespace {

/// Copies the channels and the triangles, but no bind poses or blend shapes.
void CopySurface(const Mesh& from, Mesh& to) {
    to.Clear();
    to.SetVertices(from.Vertices());
    to.SetNormals(from.Normals());
    to.SetTangents(from.Tangents());
    to.SetColors(from.Colors());
    to.SetBoneWeights(from.BoneWeights());
    for (int channel = 0; channel < Mesh::UVChannels; ++channel) to.SetUVs(channel, from.UVs(channel));
    to.SetSubMeshCount(from.SubMeshCount());
    for (int subMesh = 0; subMesh < from.SubMeshCount(); ++subMesh) to.SetTriangles(from.Triangles(subMesh), subMesh, false);
    to.SetLevels(from.Levels());
    to.bounds = from.bounds;
}

/// One more than the highest bone index. A negative index needs more bones than any renderer has.
std::size_t CountBonesNeeded(const Mesh& mesh) {
    // The unsigned cast turns -1 into 4294967295. A mesh without bone weights needs 0 bones.
    std::size_t count = 0;
    for (auto& vertex : mesh.BoneWeights())
        for (auto bone : vertex.bones) count = std::max(count, std::size_t(std::uint32_t(bone)) + 1);
    return count;
}

/// Calls `add(frame, share)` for the one or two frames between which the weight lies. Beyond them it extrapolates.
template <class Add> void ForEachShare(const BlendShape& shape, float weight, Add&& add) {
    // Needs at least one frame. The search leaves out the last frame, so a weight above all frames
    // still ends there: for frames at 50 and 100, weight 75 gives shares of 0.5 and 0.5, and
    // weight 120 gives 1.4 and -0.4.
    auto upper = std::find_if(shape.frames.begin(), shape.frames.end() - 1, [&](auto& frame) { return frame.weight >= weight; });
    auto lower = upper == shape.frames.begin() ? nullptr : &upper[-1];
    // Below the first frame the undeformed mesh acts as a frame at weight 0, so weight 25 takes
    // half of a frame at 50.
    auto start = lower ? lower->weight : 0;
    // Avoids a division by zero where two frames have the same weight.
    auto share = upper->weight > start ? (weight - start) / (upper->weight - start) : 1;
    add(*upper, share);
    if (lower) add(*lower, 1 - share);
}

// Stops at the shorter list, so a channel that the mesh or the frame lacks is left alone.
template <class Vector> void AddDeltas(std::vector<Vector>& values, const std::vector<Vector3>& deltas, float share) {
    for (std::size_t i = 0; i < std::min(values.size(), deltas.size()); ++i) values[i] += Vector(deltas[i] * share);
}

// Mixes the matrices by the vertex's weights. The bone indices aren't checked here:
// `UpdateBoneMatrices` leaves the list empty unless it covers the highest index, and `BakeMesh`
// calls this only for a list with entries.
Matrix4x4 BlendBones(std::span<const Matrix4x4> bones, const BoneWeight& vertex) {
    Matrix4x4 blend;
    for (int row = 0; row < 3; ++row) {
        Vector4 sum;
        for (std::size_t i = 0; i < vertex.bones.size(); ++i) sum += bones[std::size_t(vertex.bones[i])].GetRow(row) * vertex.weights[i];
        blend.SetRow(row, sum);
    }
    return blend;
}

}

void SkinnedMeshRenderer::SetBlendShapeWeight(int index, float weight) {
    if (index < 0 || !Alive(sharedMesh) || std::size_t(index) >= sharedMesh->BlendShapes().size())
        throw game::IndexError("The mesh has no such blend shape.");
    // A NaN would spread into the vertices and, as it equals nothing, defeat the comparison with
    // `appliedWeights_`. The former weight stays.
    if (!std::isfinite(weight)) return Debug::LogError("A blend shape was given a weight that is NaN or infinite.");
    // The mesh may have been replaced since the last pose, so the list is fitted to it before the
    // index is used.
    weights_.resize(sharedMesh->BlendShapes().size());
    weights_[std::size_t(index)] = weight;
}

Bounds SkinnedMeshRenderer::WorldBounds() const {
    // The local bounds are relative to the root bone, if there is one.
    return TransformBounds(LocalBounds(), (Alive(rootBone) ? *rootBone : GetTransform()).LocalToWorldMatrix());
}

RenderGeometry SkinnedMeshRenderer::GeometryFor(const Camera&) { return Pose(); }

void SkinnedMeshRenderer::OnDestroy() { blended_ = nullptr; }

RenderGeometry SkinnedMeshRenderer::Pose() {
    if (!Alive(sharedMesh)) return {};
    FollowSharedMesh();
    UpdateBoneMatrices();
    return {.mesh = &ApplyBlendShapes(), .model = GetTransform().LocalToWorldMatrix(), .bones = boneMatrices_};
}

void SkinnedMeshRenderer::FollowSharedMesh() {
    // The version reveals changes made inside the same mesh, which the reference alone would miss.
    if (source_ == WeakRef(sharedMesh) && sourceVersion_ == sharedMesh->Version()) return;
    source_ = sharedMesh;
    sourceVersion_ = sharedMesh->Version();
    bonesNeeded_ = CountBonesNeeded(*sharedMesh);
    // Weights keep their index when the mesh changes; surplus ones are cut off and new ones start
    // at 0.
    weights_.resize(sharedMesh->BlendShapes().size());
    blended_ = nullptr;
    appliedWeights_.clear();
}

void SkinnedMeshRenderer::UpdateBoneMatrices() {
    boneMatrices_.clear();
    auto& bindposes = sharedMesh->bindposes;
    // With too few bones or bind poses the list stays empty, and the whole mesh follows the model
    // matrix.
    if (bonesNeeded_ > std::min(bones.size(), bindposes.size())) return;
    // The bind pose is applied first and takes a vertex into the bone's space. Vertices of a
    // destroyed bone follow the renderer's own transform.
    for (std::size_t i = 0; i < bonesNeeded_; ++i)
        boneMatrices_.push_back(Alive(bones[i]) ? PoseOf(i) * bindposes[i] : GetTransform().LocalToWorldMatrix());
}

const Mesh& SkinnedMeshRenderer::ApplyBlendShapes() {
    auto& source = *sharedMesh;
    // Without any active weight the shared mesh itself is used, and no copy is made.
    if (std::all_of(weights_.begin(), weights_.end(), [](float weight) { return weight == 0; })) return source;
    if (blended_ && appliedWeights_ == weights_) return *blended_;
    // The copy is made once for each state of the shared mesh; later changes of weights rewrite
    // just its vertices, normals and tangents.
    if (!blended_) {
        blended_ = New<Mesh>();
        CopySurface(source, *blended_);
    }

    // Starts from the source again, since adding to the last result would pile up the deltas.
    vertices_ = source.Vertices();
    normals_ = source.Normals();
    tangents_ = source.Tangents();
    for (std::size_t shape = 0; shape < std::min(weights_.size(), source.BlendShapes().size()); ++shape) {
        // Makes weight 0 mean undeformed, even for a first frame at weight 0, which `ForEachShare`
        // would apply in full.
        if (weights_[shape] == 0) continue;
        ForEachShare(source.BlendShapes()[shape], weights_[shape], [this](const BlendShapeFrame& frame, float share) {
            AddDeltas(vertices_, frame.vertices, share);
            AddDeltas(normals_, frame.normals, share);
            AddDeltas(tangents_, frame.tangents, share);
        });
    }
    blended_->SetVertices(vertices_);
    blended_->SetNormals(normals_);
    blended_->SetTangents(tangents_);
    appliedWeights_ = weights_;
    return *blended_;
}

void SkinnedMeshRenderer::BakeMesh(Mesh& result) {
    if (&result == sharedMesh.Get()) throw game::ArgumentError("A mesh can't be baked into itself.");
    auto pose = Pose();
    if (!pose.mesh) return result.Clear();

    // Leaves out the scale, so the baked vertices contain it: under a scale of 2, a vertex at x =
    // 1 is baked to x = 2.
    auto fromWorld = Matrix4x4::TRS(GetTransform().Position(), GetTransform().Rotation(), Vector3::one).Inverse();
    auto vertices = pose.mesh->Vertices();
    auto normals = pose.mesh->Normals();
    auto tangents = pose.mesh->Tangents();
    for (std::size_t i = 0; i < vertices.size(); ++i) {
        // Both kinds of matrix lead into the world, and `fromWorld` leads back. A filled bone list
        // implies that the mesh has bone weights.
        auto matrix = fromWorld * (pose.bones.empty() ? pose.model : BlendBones(pose.bones, pose.mesh->BoneWeights()[i]));
        vertices[i] = matrix.MultiplyPoint3x4(vertices[i]);
        if (!normals.empty()) normals[i] = matrix.MultiplyVector(normals[i]).Normalized();
        // The w component is a sign for the bitangent, not a direction, so it is carried over.
        if (!tangents.empty()) tangents[i] = Vector4(matrix.MultiplyVector(Vector3(tangents[i])).Normalized(), tangents[i].w);
    }
    // Must come before the setters below, because it clears the result and fills in the unposed
    // channels.
    CopySurface(*pose.mesh, result);
    result.SetVertices(vertices);
    result.SetNormals(normals);
    result.SetTangents(tangents);
    // The pose is already in the vertices, so remaining weights would let bones move them a second
    // time.
    result.SetBoneWeights({});
    result.RecalculateBounds();
}

}
