#pragma once
#include "geometry/noise/CellularNoise.h"
#include "geometry/noise/LatticeNoise.h"
#include "models/ProceduralGenerator.h"
#include "models/mesh/MeshOutput.h"

namespace game {

/// How the heights of the baked texture push the vertices.
struct TextureDisplacement {
    float strength = 0;   ///< the distance between the heights 0 and 1, as a fraction of the scale
    float smoothing = 0.5f;
};

/// Pieces that are spread evenly over faces, whatever their areas.
struct FaceScatter {
    std::string_view dressing;   ///< one of `DressingNames`
    int count = 0;
    /// A piece's scale is `baseScale` times a random factor.
    float baseScale = 1;
    float minFactor = 1;
    float maxFactor = 1;
    /// A face takes part when all its corners pass. Without a test every face does.
    std::function<bool(const QuadVertex& corner)> accepts = {};
};

/// A generator that sculpts a quad mesh, and bakes the asset's two layers onto it. A kind's constructor sets the choices below, works
/// on `mesh_`, and ends with `FinishShape`.
class SculptedGenerator : public ProceduralGenerator {
public:
    void BakeTextures() override;
    /// Does nothing before the bake.
    void DisplaceByTexture() override;
    Ref<engine::Mesh> GetMesh() override;
    std::vector<Ref<engine::Mesh>> GetColliderMeshes() override;
    void ReleaseShape() override;
    void ReleaseBakedTextures() override;
    bool UsesTextureDisplacement() const override { return displacement_.has_value(); }

    const QuadMesh& GetQuadMesh() const { return mesh_; }
    int TextureSize() const { return textureSize_; }
    /// The mesh that `BakeTextures` draws. Asks for the tints of each vertex in order.
    Ref<engine::Mesh> BuildBakeMesh();

protected:
    /// The tint that changes nothing.
    static constexpr engine::Vector3 NeutralTint{0.5f, 0.5f, 0.5f};
    static constexpr int LargeTextureSize = 2048;
    static constexpr int BlockTop = 4;   ///< the upper face of `BuildBlock`

    using ProceduralGenerator::ProceduralGenerator;

    // See `MeshOutput::VertexTints`.
    virtual engine::Vector3 VertexColour(const QuadVertex&) { return NeutralTint; }
    virtual engine::Vector3 VertexExtra(const QuadVertex&) { return NeutralTint; }
    virtual float VertexAlpha(const QuadVertex&) { return Asset().vertexAlpha; }

    /// Each noise takes one draw, when it is first asked for.
    const SimplexNoiseSource& GetValueNoise();
    const NoiseField& GetNoiseField();
    float ValueNoiseAt(const engine::Vector3& place) { return GetValueNoise().Evaluate(place.x, place.y, place.z); }

    // Steps of recipes, beside those of `QuadMesh`

    /// Builds a box of one cell around the origin.
    void BuildBlock(const engine::Vector3& halfExtents) { mesh_.BuildBox(engine::Vector3::zero, halfExtents, 1, 1, 1); }
    /// Builds a box around the origin whose cells are about as wide as its thinnest side. Returns the counts.
    MeshOutput::CellCounts BuildProportionalBox(const engine::Vector3& halfExtents, const MeshOutput::CellCounts& atLeast);
    void ApplyNoise(const NoisePass& pass) { mesh_.ApplyNoise(GetValueNoise(), pass); }
    /// Raises cells with cracks between them.
    void ApplyNoiseField(const VertexWeights& weights, float frequency, bool alsoSecond);
    /// Scales each face in turn by a factor of its own.
    void ScaleFacesRandomly(float min, float max);
    /// Smooths once for each amount.
    void Smooth(std::initializer_list<float> amounts);
    /// Subdivides, then smooths once for each amount.
    void Refine(std::initializer_list<float> smoothings = {});

    /// Breaks pieces off all over the mesh. `reach` and `depth` are fractions of its largest extent.
    void BreakEdges(int chips, float reach, float depth);

    /// Fits the mesh to the scale, gives it the mass of a stone of its extents, and lays out the texture. Takes no draws.
    void FinishShape();
    /// Sets `size_`.
    virtual void FitToScale() { size_ = mesh_.FitToScale(Scale()); }
    /// Makes the scatter set; call it after `FinishShape`. The draws are the same whether the dressing is known or not.
    void ScatterOnFaces(const FaceScatter& scatter);
    static bool FacesUp(const QuadVertex& vertex) { return vertex.normal.y >= 0.5f; }

    QuadMesh mesh_;

    // The choices of a kind
    int textureSize_ = 1024;
    bool randomMaterialOffsets_ = true;   ///< each variant shows another part of the layers' textures
    std::optional<TextureDisplacement> displacement_;
    std::optional<MeshOutput::CellCounts> hullCells_;   ///< the colliders are the hulls of these cells, and not the face groups

private:
    std::optional<SimplexNoiseSource> valueNoise_;
    std::optional<NoiseField> noiseField_;
};

}
