/*
 * Sculpts a quad mesh step by step and turns it into a render mesh, two baked textures, colliders
 * and an optional scatter set. The steps work on the shared `mesh_` and take their draws from the
 * shared `random_`, so reordering them changes the result. `FinishShape` closes a recipe with the
 * size, mass and texture layout. After it `BakeTextures` fills `textures_`, from which
 * `DisplaceByTexture` reads the heights that push the vertices. `GetMesh` and `GetColliderMeshes`
 * use the mesh as it then stands.
 */
#include "models/SculptedGenerator.h"
#include "core/EngineObjects.h"
#include "models/ModelBaking.h"
#include "models/scatter/ShapeRegistry.h"

namespace game {

using namespace engine;

namespace {

constexpr float NoiseBaseFrequency = 0.5f;
constexpr float EllipsoidShareOfBox = 0.5235f;
constexpr float StoneDensity = 1.6f;

float LargestExtent(std::span<const QuadVertex> vertices) {
    // The bounds start inside out, so the first vertex replaces both. Without vertices the result
    // is minus infinity.
    Vector3 lowest = Vector3::one * Mathf::Infinity;
    Vector3 highest = -lowest;
    for (auto& vertex : vertices) {
        lowest = Vector3::Min(lowest, vertex.position);
        highest = Vector3::Max(highest, vertex.position);
    }
    auto extents = highest - lowest;
    return std::max({extents.x, extents.y, extents.z});
}

/// Returns how far each vertex lies below its surroundings, from 0 to 1: first the sharp creases, then the wide hollows.
std::vector<float> FindHollows(const QuadMesh& mesh) {
    struct Scale {
        int smoothings;
        float depth;   ///< of a hollow that counts fully, as a fraction of the mesh's largest extent
    };
    constexpr Scale Scales[] = {{3, 0.006f}, {16, 0.03f}};
    float size = LargestExtent(mesh.Vertices());
    auto smooth = mesh;
    std::vector<float> hollows(mesh.Vertices().size());
    for (int done = 0; auto [smoothings, depth] : Scales) {
        // `done` carries over from one scale to the next, so the second adds only 13 smoothings to
        // the first 3.
        for (; done < smoothings; ++done) smooth.Smooth(1);
        for (int i = 0; i < mesh.VertexCount(); ++i) {
            auto& vertex = mesh.Vertex(i);
            // Positive where the smoothed surface lies outside the vertex along its normal. Ridges
            // come out negative, and the clamp below drops them.
            float below = Vector3::Dot(smooth.Vertex(i).position - vertex.position, vertex.normal);
            // A full hollow at one scale gives 0.6, at both 1.2, which is clamped to 1. With a
            // size of 10 the first scale is full at a depth of 0.06.
            hollows[i] = Mathf::Clamp01(hollows[i] + 0.6f * Mathf::Clamp01(below / (depth * size)));
        }
    }
    return hollows;
}

/// Returns the mean of the texture's alpha at each vertex's texture coordinates; one half for a vertex that has none.
std::vector<float> SampleHeights(const QuadMesh& mesh, const Texture2D& texture) {
    std::vector<float> heights(mesh.Vertices().size());
    std::vector<int> counts(heights.size());
    for (auto& island : mesh.Islands()) {
        auto vertices = island.GridVertices(mesh.Faces());
        for (std::size_t i = 0; i < vertices.size(); ++i) {
            // Both axes are scaled by the width, so the texture must be square: 0.25 on a width of
            // 1024 is texel 256.
            auto texel = island.points[i] * float(texture.Width());
            heights[vertices[i]] += texture.GetPixel(Mathf::FloorToInt(texel.x), Mathf::FloorToInt(texel.y)).a;
            ++counts[vertices[i]];
        }
    }
    // One half is the height at which `DisplaceByTexture` leaves a vertex where it is.
    for (std::size_t i = 0; i < heights.size(); ++i) heights[i] = counts[i] > 0 ? heights[i] / float(counts[i]) : 0.5f;
    return heights;
}

}

const SimplexNoiseSource& SculptedGenerator::GetValueNoise() {
    if (!valueNoise_) valueNoise_.emplace(random_.Next(), NoiseBaseFrequency, 1);
    return *valueNoise_;
}

const NoiseField& SculptedGenerator::GetNoiseField() {
    if (!noiseField_) noiseField_.emplace(random_.Next(), NoiseBaseFrequency, 1, 1);
    return *noiseField_;
}

MeshOutput::CellCounts SculptedGenerator::BuildProportionalBox(const Vector3& halfExtents, const MeshOutput::CellCounts& atLeast) {
    // The smallest half extent is the divisor, so none may be zero. Half extents of 1, 2.6 and 4
    // with at least 2 cells each give 2, 3 and 4.
    auto proportions = halfExtents / std::min({halfExtents.x, halfExtents.y, halfExtents.z});
    MeshOutput::CellCounts counts{.x = std::max(atLeast.x, Mathf::RoundToInt(proportions.x)),
                                  .y = std::max(atLeast.y, Mathf::RoundToInt(proportions.y)),
                                  .z = std::max(atLeast.z, Mathf::RoundToInt(proportions.z))};
    mesh_.BuildBox(Vector3::zero, halfExtents, counts.x, counts.y, counts.z);
    return counts;
}

void SculptedGenerator::ApplyNoiseField(const VertexWeights& weights, float frequency, bool alsoSecond) {
    mesh_.ApplyNoise(GetNoiseField(), {.weights = weights, .frequency = frequency, .isSigned = true, .alsoSecond = alsoSecond});
}

void SculptedGenerator::ScaleFacesRandomly(float min, float max) {
    for (int face = 0; face < mesh_.FaceCount(); ++face) mesh_.ScaleFace(face, Vector3::one * RandomRange(min, max));
}

void SculptedGenerator::Smooth(std::initializer_list<float> amounts) {
    for (float amount : amounts) mesh_.Smooth(amount);
}

void SculptedGenerator::Refine(std::initializer_list<float> smoothings) {
    mesh_.Subdivide();
    Smooth(smoothings);
}

void SculptedGenerator::BreakEdges(int chips, float reach, float depth) {
    mesh_.RecalculateNormals();
    float size = LargestExtent(mesh_.Vertices());
    for (int chip = 0; chip < chips; ++chip) {
        int vertex = random_.Next(mesh_.VertexCount());
        auto lean = RandomSignedVector3() * 0.6f;
        // Drawn in a statement of its own: the order in which a call's arguments are evaluated is
        // unspecified, so inside the call the draws for reach and depth could swap.
        float ownReach = RandomRange(0.5f, 1) * reach * size;
        mesh_.ChipOff(vertex, (mesh_.Vertex(vertex).normal + lean).Normalized(), ownReach, RandomRange(0.3f, 1) * depth * size);
    }
}

void SculptedGenerator::FinishShape() {
    FitToScale();
    // `FitToScale` must have set `size_` by now. Extents of 2, 1 and 1 give 2 * 0.5235 * 1.6,
    // about 1.68.
    mass_ = size_.x * size_.y * size_.z * EllipsoidShareOfBox * StoneDensity;
    mesh_.FinishUvLayout(textureSize_);
}

void SculptedGenerator::ScatterOnFaces(const FaceScatter& scatter) {
    mesh_.RecalculateNormals();
    auto passes = [&](int corner) { return !scatter.accepts || scatter.accepts(mesh_.Vertex(corner)); };
    std::vector<QuadFace> accepted;
    std::ranges::copy_if(mesh_.Faces(), std::back_inserter(accepted),
                         [&](auto& face) { return std::ranges::all_of(face.corners, passes); });

    std::vector<ScatterInstance> instances;
    float owed = 0;
    for (auto& face : accepted) {
        // The fraction carries over to the next face: 5 pieces on 2 faces owe 2.5 each, which
        // places 2 on the first, and the remaining 0.5 makes 3 on the second. Without accepted
        // faces the loop, and with it the division, is skipped.
        owed += float(scatter.count) / float(accepted.size());
        for (; owed >= 1; owed -= 1) {
            auto [position, normal] = mesh_.RandomPoint(face, random_);
            float scale = scatter.baseScale * RandomRange(scatter.minFactor, scatter.maxFactor);
            instances.push_back({.position = position, .normal = normal, .scale = scale, .seed = Variant()});
        }
    }
    if (auto settings = ShapeRegistry::TryGet(scatter.dressing))
        scatterSet_ = ScatterSet{.settings = settings, .instances = std::move(instances), .seed = Variant()};
}

Ref<Mesh> SculptedGenerator::BuildBakeMesh() {
    if (!mesh_.keepsSecondNormals) mesh_.RecalculateNormals();
    std::vector<MeshOutput::VertexTints> tints;
    tints.reserve(mesh_.Vertices().size());
    for (auto& vertex : mesh_.Vertices())
        tints.push_back({.colour = VertexColour(vertex), .extra = VertexExtra(vertex), .alpha = VertexAlpha(vertex)});
    if (auto dirt = Asset().dirt; dirt.a > 0) {
        auto hollows = FindHollows(mesh_);
        // Tints and hollows share the order of the vertices. A dirt alpha of 0.5 in a hollow of
        // 0.6 becomes 0.3.
        for (std::size_t i = 0; i < tints.size(); ++i) tints[i].dirt = {dirt.r, dirt.g, dirt.b, dirt.a * hollows[i]};
    }
    return MeshOutput::BuildBakeMesh(mesh_, tints);
}

void SculptedGenerator::BakeTextures() {
    auto bakeMesh = BuildBakeMesh();
    auto materials = ModelBaking::CreateModelMaterials(Asset(), Scale(), randomMaterialOffsets_ ? &random_ : nullptr);
    // The normals get half the size of the colours: 1024 gives 512.
    textures_ = {.colours = ModelBaking::BakeColours(bakeMesh, materials.colours, textureSize_, UsesTextureDisplacement()),
                 .normals = ModelBaking::BakeNormals(bakeMesh, materials.normals, textureSize_ / 2)};
    EngineObjects::DestroyComponentObject(materials.colours);
    EngineObjects::DestroyComponentObject(materials.normals);
    EngineObjects::DestroyComponentObject(bakeMesh);
}

void SculptedGenerator::DisplaceByTexture() {
    // Null before the bake, and also when the colours are another kind of texture.
    auto* texture = dynamic_cast<const Texture2D*>(textures_.colours.Get());
    if (!displacement_ || !texture) return;
    // The normals stay those of the smooth shape: the baked normals show the same relief.
    mesh_.RecalculateNormals();
    auto heights = SampleHeights(mesh_, *texture);
    // A strength of 0.1 at scale 2 gives 0.2: height 1 moves a vertex out by 0.1, and height 0
    // moves it in by 0.1.
    float depth = displacement_->strength * Scale();
    for (int i = 0; i < mesh_.VertexCount(); ++i) {
        auto& vertex = mesh_.Vertex(i);
        vertex.position += vertex.normal * (heights[i] - 0.5f) * depth;
    }
    mesh_.Smooth(displacement_->smoothing);
}

Ref<Mesh> SculptedGenerator::GetMesh() {
    mesh_.RecalculateNormals();
    return MeshOutput::BuildRenderMesh(mesh_);
}

std::vector<Ref<Mesh>> SculptedGenerator::GetColliderMeshes() {
    // The hulls need `size_`, so `FinishShape` must have run.
    return hullCells_ ? MeshOutput::BuildCellHullMeshes(mesh_, size_, *hullCells_) : MeshOutput::BuildGroupMeshes(mesh_);
}

void SculptedGenerator::ReleaseShape() {
    mesh_ = {};
    valueNoise_.reset();
    noiseField_.reset();
}

void SculptedGenerator::ReleaseBakedTextures() {
    EngineObjects::DestroyComponentObject(textures_.colours);
    EngineObjects::DestroyComponentObject(textures_.normals);
    // Without the reset `DisplaceByTexture` could still reach the destroyed textures.
    textures_ = {};
}

}
