#pragma once
#include "engine/assets/Mesh.h"
#include "geometry/SubtractiveRandom.h"
#include "models/definitions/GeneratedModelAsset.h"
#include "models/definitions/GeneratedModelDefinition.h"
#include "models/scatter/ScatterSet.h"
#include <memory>

namespace game {

/// What a generator is made from.
struct GeneratorInput {
    std::int32_t variant = 0;   ///< the seed
    Ref<GeneratedModelAsset> asset;
    float scale = 1;   ///< the requested size, in centimetres
    bool overlayForced = false;
    bool paintAllowed = false;
};

/// The textures of one material.
struct TexturePair {
    Ref<engine::Texture> colours;   ///< in a baked one, alpha is the height and no opacity
    Ref<engine::Texture> normals;   ///< in tangent space, brought from [-1, 1] into [0, 1]
};

/// Grows one model from a seed. The constructor makes the shape; the owner then calls, once each and in this order, `BakeTextures`,
/// `DisplaceByTexture`, `FinishBuild`, `GetMesh` and `GetColliderMeshes`. Most of them draw random numbers, so another order gives
/// another model.
class ProceduralGenerator {
public:
    /// Returns null for an unknown kind, and for a scale that is not a positive, finite number. The table is in `kinds/Kinds.cpp`.
    static std::unique_ptr<ProceduralGenerator> Create(const GeneratedModelDefinition& definition, const Ref<GeneratedModelAsset>& asset,
                                                       float scale, std::int32_t variant);

    ProceduralGenerator(const ProceduralGenerator&) = delete;
    ProceduralGenerator& operator=(const ProceduralGenerator&) = delete;
    virtual ~ProceduralGenerator() = default;

    /// Needs the scene's `RenderManager`.
    virtual void BakeTextures() {}
    virtual void DisplaceByTexture() {}
    virtual void FinishBuild() {}
    /// The caller owns the meshes. Each collider mesh is meant as a convex collider; none is empty.
    virtual Ref<engine::Mesh> GetMesh() = 0;
    virtual std::vector<Ref<engine::Mesh>> GetColliderMeshes() = 0;
    /// Frees what only the steps above need.
    virtual void ReleaseShape() {}
    /// Destroys what `BakeTextures` made. Textures of the asset are left alone.
    virtual void ReleaseBakedTextures() {}

    /// When set, the main texture is a readable `Texture2D`.
    virtual bool UsesTextureDisplacement() const { return false; }
    const TexturePair& Textures() const { return textures_; }
    /// For the mesh's second sub-mesh, where it has one.
    const std::optional<TexturePair>& SecondTextures() const { return secondTextures_; }
    /// Empty also when the model's dressing is not in the `ShapeRegistry`.
    const std::optional<ScatterSet>& GetScatterSet() const { return scatterSet_; }
    float Mass() const { return mass_; }
    /// The model's extents. A tree knows them only after `GetMesh`.
    const engine::Vector3& Size() const { return size_; }
    float BuildValue() const { return buildValue_; }
    float Scale() const { return input_.scale; }
    std::int32_t Variant() const { return input_.variant; }
    bool OverlayForced() const { return input_.overlayForced; }
    bool PaintAllowed() const { return input_.paintAllowed; }

    // Random draws. The arguments of a call are evaluated in no fixed order, so two draws never stand in one call or one sum;
    // between braces they are made from left to right.

    /// Returns a value in [min, max), in 10,000 steps. Returns `min`, without a draw, unless it is below `max`.
    float RandomRange(float min, float max) { return min >= max ? min : Random01() * (max - min) + min; }
    /// Returns the value times a factor in [1 - spread, 1 + spread).
    float RandomVariation(float value, float spread) { return value * (Random01() * spread * 2 + (1 - spread)); }
    bool RandomBool() { return random_.Next(2) == 1; }
    float Random01() { return float(random_.Next(Steps)) / Steps; }
    /// Returns a value in [-1, 1).
    float RandomSigned() { return float(random_.Next(2 * Steps)) / Steps - 1; }
    engine::Vector2 RandomVector2() { return {Random01(), Random01()}; }
    engine::Vector3 RandomVector3() { return {Random01(), Random01(), Random01()}; }
    engine::Vector3 RandomSignedVector3() { return {RandomSigned(), RandomSigned(), RandomSigned()}; }

protected:
    explicit ProceduralGenerator(const GeneratorInput& input) : random_(input.variant), input_(input) {}
    /// Throws `NullReferenceError` when there is none.
    const GeneratedModelAsset& Asset() const { return *input_.asset; }

    SubtractiveRandom random_;
    TexturePair textures_;
    std::optional<TexturePair> secondTextures_;
    std::optional<ScatterSet> scatterSet_;
    float mass_ = 0;
    engine::Vector3 size_;
    float buildValue_ = 1;   ///< copied to the scene object

private:
    static constexpr int Steps = 10000;

    GeneratorInput input_;
};

}
