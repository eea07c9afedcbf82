/*
 * Holds what the building of one leaf mesh needs: the random traits of the leaf, drawn once in the
 * constructor, and the mesh as it grows. A generator adds vertices with their texture coordinates,
 * joins them by the indices that `AddVertex` returns, and ends with `Finish`, which mirrors the
 * leaf if that was drawn and gives the mesh away. The same shape, generator kind, seed and length
 * give the same traits.
 */
#include "plants/leaves/LeafDraft.h"
#include "base/Errors.h"
#include "base/Numbers.h"
#include "core/values/SeededRandom.h"

namespace game {

using namespace engine;

namespace {

/// How often the second texture coordinate repeats per unit of leaf space, for a leaf of length 1.
constexpr float DetailRate = 20;

void CheckEdge(const LeafShape::Curve& edge, const LeafShape::Curve& outline) {
    if (edge.size() < 2 || outline.size() < edge.size())
        throw ArgumentError("An edge of a leaf needs two points, and a point of its outline for each.");
}

// The first draw is x. Naming it keeps the order plain, on which the leaf of a seed depends.
Vector2 DrawPair(SeededRandom& random) {
    auto x = random.NextFloat01();
    return {x, random.NextFloat01()};
}

Rect PlacedRect(const LeafShape& shape, const Rect& rect, const Vector2& shift) {
    auto low = rect.Position() + shift;
    auto high = rect.Position() + rect.Size() + shift;
    // A flip leaves a negative size, so coordinates run backwards: a rect from 0.25 to 0.5 becomes
    // x = 0.5 with width -0.25.
    if (shape.flipU) std::swap(low.x, high.x);
    if (shape.flipV) std::swap(low.y, high.y);
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

}

LeafDraft::LeafDraft(const LeafShape& shape, LeafShapeKind generator, std::int32_t seed, float length)
    : shape(shape), length(length), amplitude(shape.noiseAmplitude), frequency_(shape.noiseFrequency) {
    // Checked before anything is drawn, so a bad shape throws instead of giving a half-made draft.
    CheckEdge(shape.firstEdge, shape.firstUvOutline);
    CheckEdge(shape.secondEdge, shape.secondUvOutline);
    SeededRandom random(seed);
    auto& [front, back] = sides_;
    // From here on each draw shifts the ones after it. Adding or moving one changes the leaves of
    // every seed.
    back.detailOffset = DrawPair(random);
    front.detailOffset = DrawPair(random);

    if (std::abs(shape.variation) >= 0.001f) {
        // Shrinking and growing are bounded alike: a variation of 0.25 gives factors from 0.8 to
        // 1.25.
        auto drawFactor = [&, most = shape.variation + 1] { return Mathf::Lerp(1 / most, most, random.NextFloat01()); };
        widthScale = drawFactor();
        if (generator == LeafShapeKind::Stalked) stalkScale = drawFactor();
        amplitude *= drawFactor();
        frequency_ *= drawFactor();
        // The chance is half the variation, 12.5% for 0.25, and at most one half.
        mirrored_ = random.NextFloat01() < std::min(shape.variation, 1.0f) / 2;
    }
    // Moves each leaf to its own patch of the noise, so that leaves of one shape don't ripple
    // alike.
    noiseOffset_ = DrawPair(random) * 100;
    if (generator == LeafShapeKind::Ribbon) twistRate = Mathf::Lerp(shape.twistMin, shape.twistMax, random.NextFloat01());

    auto column = random.Range(0, ToInteger<int>(shape.atlasCells.x));
    auto row = random.Range(0, ToInteger<int>(shape.atlasCells.y));
    // Both sides are shifted by the same cell of the atlas, so front and back belong together.
    auto shift = Vector2::Scale({float(column), float(row)}, shape.atlasStep);
    front.rect = PlacedRect(shape, shape.frontUvRect, shift);
    back.rect = PlacedRect(shape, shape.backUvRect, shift);
}

float LeafDraft::CenteredNoise(float x, float z) const {
    // Perlin noise lies around 0.5; taking that off lets the ripple go both ways.
    return Mathf::PerlinNoise(frequency_ * x + noiseOffset_.x, frequency_ * z + noiseOffset_.y) - 0.5f;
}

Vector4 LeafDraft::LeafUv(const Vector2& outline, LeafSide side, const Vector3& position) const {
    auto& [rect, detailOffset] = sides_[std::size_t(side)];
    auto across = outline.y + 0.5f;
    // The outline's y runs from -0.5 to 0.5 across the leaf. For the point (0.25, 0) in a rect at
    // the origin, 0.5 wide and 1 high, the result is (0.125, 0.5), or (0.25, 0.75) when rotated.
    auto uv = shape.rotateUv ? Vector2(across * rect.width + rect.x, rect.YMax() - outline.x * rect.height)
                             : Vector2(outline.x * rect.width + rect.x, across * rect.height + rect.y);
    auto detail = Vector2(position.x, position.z) / length * DetailRate + detailOffset;
    return {uv.x, uv.y, detail.x, detail.y};
}

Vector4 LeafDraft::RibbonUv(const Vector2& outline, LeafSide side, const Vector3& position) const {
    // Where a ribbon stands on edge, its width lies in y. Adding y to z keeps the detail from
    // smearing there.
    return LeafUv(outline, side, {position.x, 0, (position.y + position.z) * 0.85f});
}

void LeafDraft::Reserve(int stationCount, int vertexCount, int indexCount) {
    mesh.stations.reserve(std::size_t(stationCount));
    mesh.vertices.reserve(std::size_t(vertexCount));
    mesh.uvs.reserve(std::size_t(vertexCount));
    mesh.spineFlags.reserve(std::size_t(vertexCount));
    mesh.triangles.reserve(std::size_t(indexCount));
}

// The three lists stay parallel, so vertices must be added here and not to one list alone.
int LeafDraft::AddVertex(const Vector3& position, const Vector4& uv, bool onSpine) {
    mesh.vertices.push_back(position);
    mesh.uvs.push_back(uv);
    mesh.spineFlags.push_back(onSpine);
    return int(mesh.vertices.size()) - 1;
}

void LeafDraft::AddWoundTriangle(int a, int b, int c, LeafWinding winding) {
    if (winding == LeafWinding::Flipped) std::swap(b, c);
    mesh.triangles.insert(mesh.triangles.end(), {a, b, c});
}

// The corners go round the quad, which is split from a to c.
void LeafDraft::AddWoundQuad(int a, int b, int c, int d, LeafWinding winding) {
    AddWoundTriangle(a, b, c, winding);
    AddWoundTriangle(a, c, d, winding);
}

LeafMeshData LeafDraft::Finish() {
    if (mirrored_) {
        for (auto& vertex : mesh.vertices) vertex.z = -vertex.z;
        // Mirroring turns every triangle's face round; swapping two corners turns it back.
        for (std::size_t i = 0; i < mesh.triangles.size(); i += 3) std::swap(mesh.triangles[i + 1], mesh.triangles[i + 2]);
    }
    mesh.widthScale = widthScale;
    // Moves the mesh out, so call this once, at the end.
    return std::move(mesh);
}

}
