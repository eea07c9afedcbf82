#pragma once
#include "engine/view/Renderer.h"

namespace engine {

/// Draws a mesh that blend shapes deform on the processor and that bones then move in the shader.
/// The mesh is drawn rigidly, with the renderer's own transform, while its weights name a bone or bind pose that isn't there.
class SkinnedMeshRenderer : public Renderer {
public:
    Ref<Mesh> sharedMesh;
    /// One for each bind pose of the mesh. The vertices of a destroyed bone stay in the bind pose.
    std::vector<Ref<Transform>> bones;
    Ref<Transform> rootBone;   ///< the space of the local bounds; empty: the renderer's own transform
    int quality = 4;           ///< bones per vertex; stored only

    /// A shape applies in full at the weight of its last frame. Throws `IndexError` when the mesh has no such shape.
    /// A weight that is NaN or infinite is ignored and logged as an error.
    void SetBlendShapeWeight(int index, float weight);
    /// Replaces the content of `result` with the mesh as it is posed now: relative to the renderer's position and rotation,
    /// at its size in the world. Needs no context.
    void BakeMesh(Mesh& result);

    Bounds WorldBounds() const override;
    RenderGeometry GeometryFor(const Camera& camera) override;
    void OnDestroy() override;

protected:
    /// Returns where to draw a living bone, in the world. An override can move the image of a bone that itself stays where it is.
    virtual Matrix4x4 PoseOf(std::size_t bone) const { return bones[bone]->LocalToWorldMatrix(); }

private:
    Bounds MeshBounds() const override { return Alive(sharedMesh) ? sharedMesh->bounds : Bounds(); }
    RenderGeometry Pose();
    void FollowSharedMesh();
    const Mesh& ApplyBlendShapes();
    void UpdateBoneMatrices();

    std::vector<float> weights_;
    std::vector<Matrix4x4> boneMatrices_;

    // derived from one version of the shared mesh
    WeakRef<Mesh> source_;
    std::uint64_t sourceVersion_ = 0;
    std::size_t bonesNeeded_ = 0;
    Ref<Mesh> blended_;                   ///< a copy with the blend shapes applied; made when the first weight is not 0
    std::vector<float> appliedWeights_;   ///< those of `blended_`

    // reused while blending
    std::vector<Vector3> vertices_;
    std::vector<Vector3> normals_;
    std::vector<Vector4> tangents_;
};

}
