#pragma once
#include "engine/view/MeshRenderer.h"
#include "engine/view/SkinnedMeshRenderer.h"
#include "rendering/GeneratedAssets.h"

namespace game {

class BoneWeightSource;
class Creature;
class CreatureBuildData;

/// Draws a fish's body: bent by its bones, or stiff in its rest pose. The mesh is shared by all of its design, seed and size.
class CreatureSkin {
public:
    /// Takes the mesh from the render manager's cache, building it if it is missing.
    CreatureSkin(Creature& creature, const CreatureBuildData& build, const BoneWeightSource& weights);
    CreatureSkin(const CreatureSkin&) = delete;
    /// Destroys material and renderers, and gives the mesh back. Calling it again does nothing.
    void Destroy();

    engine::Material& GetMaterial() const { return *material_; }
    const Ref<engine::Mesh>& GetMesh() const { return mesh_; }
    engine::SkinnedMeshRenderer& GetSkinnedRenderer() const { return *skinnedRenderer_; }
    /// The blend shape that opens the gill covers; nothing for a fish without any.
    std::optional<int> GillShape() const;

    void SetShown(bool shown);
    bool IsSkinned() const { return skinned_; }
    void SetSkinned(bool skinned);
    /// Moves only the skinned renderer.
    void SetLayer(int layer);
    /// Whether a camera saw it in this frame or the previous one.
    bool IsVisible() const { return ActiveRenderer().IsVisible(); }
    engine::Bounds GetBounds() const { return ActiveRenderer().WorldBounds(); }

private:
    const engine::Renderer& ActiveRenderer() const;
    void ActivateRenderer();

    std::string meshKey_;
    Ref<engine::Material> material_;
    Ref<engine::Mesh> mesh_;
    Ref<engine::SkinnedMeshRenderer> skinnedRenderer_;
    Ref<engine::MeshRenderer> staticRenderer_;
    bool shown_ = true;
    bool skinned_ = true;
};

}
