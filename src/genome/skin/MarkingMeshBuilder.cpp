/*
 * Builds the mesh for one layer of a marking. BuildMesh resolves the mask entry and the colour,
 * then has the builder add a quad, an outline or a band through AddVertex and AddTriangles, and
 * ToMesh copies the collected arrays into a mesh. The result is empty when the entry or style is
 * missing or no vertex was added, as for a band without a fin.
 */
#include "genome/skin/MarkingMeshBuilder.h"
#include "genome/FishDesign.h"
#include "rendering/baking/GeneratedMaterials.h"

namespace game {

using namespace engine;

namespace {

/// Returns nothing when the layer names a style that the design doesn't have.
std::optional<Color> VertexColourOf(const MarkingLayer& layer, const FishDesign& design) {
    if (layer.styleId < 0) return layer.ownColor;
    auto style = design.FindStyleToDraw(layer.styleId);
    if (!style) return std::nullopt;
    auto colour = style->tint;
    if (style->hasSecondTexture) colour.a = 1;   // the pattern's two tints bring their own alpha
    return colour;
}

}

Ref<Mesh> Marking::BuildMesh(const FishDesign& design, MarkingChannel channel, const Matrix4x4& transform, const FishPart* fin) const {
    auto entry = GetLayer(channel).GetEntry();
    auto colour = VertexColourOf(GetLayer(channel), design);
    if (!entry || !colour) return {};
    MarkingMeshBuilder builder(*this, *entry, *colour, transform);
    if (IsQuad()) builder.AddQuad();
    else if (!bandShape) builder.AddOutline();
    else if (fin) builder.AddBand(*fin, design.sideOutline);
    return builder.ToMesh();
}

std::array<float, 4> QuadProjection(const std::array<Vector2, 4>& corners) {
    auto mean = (corners[0] + corners[1] + corners[2] + corners[3]) / 4;
    auto centre = Segment2(corners[0], corners[2]).Intersect(corners[1], corners[3]).value_or(mean);
    std::array<float, 4> weights{};
    for (std::size_t i = 0; i < corners.size(); ++i) {
        auto own = Vector2::Distance(corners[i], centre);
        auto opposite = Vector2::Distance(corners[(i + 2) % 4], centre);
        // Each weight is the whole diagonal over its part beyond the centre. On a trapezoid 4 wide
        // below and 2 above, the diagonals cross two thirds of the way up, so the lower corners
        // get 3 and the upper ones 1.5, the same 2 to 1 as the widths.
        weights[i] = opposite > 0 ? (own + opposite) / opposite : 1;
    }
    return weights;
}

void MarkingMeshBuilder::AddQuad() {
    constexpr std::array<Vector2, 4> CornerUvs{{{0, 0}, {1, 0}, {1, 1}, {0, 1}}};
    const auto& quad = marking_.quad;
    // Averages the directions of opposite sides, so that an uneven quad gets one pair of steps.
    // The mirror signs are applied below because AddVertex transforms positions but not steps.
    auto alongU = ReliefSteps::Length * ((quad[0] - quad[1]).Normalized() + (quad[3] - quad[2]).Normalized()) / 2;
    auto alongV = ReliefSteps::Length * ((quad[0] - quad[3]).Normalized() + (quad[1] - quad[2]).Normalized()) / 2;
    ReliefSteps steps{.first = {MirrorsX() ? -alongV.y : alongV.y, alongU.y}, .second = {-alongV.x, MirrorsY() ? alongU.x : -alongU.x}};

    auto weights = QuadProjection(quad);
    AddTriangles(VertexCount(), GeneratedMaterials::QuadTriangles);
    for (std::size_t i = 0; i < quad.size(); ++i) AddVertex(quad[i], {CornerUvs[i].x, CornerUvs[i].y, weights[i]}, steps);
}

// Each call adds one element to all five vertex arrays, which must stay equally long. A given
// alpha replaces the colour's own.
void MarkingMeshBuilder::AddVertex(const Vector2& position, const Vector3& uvw, const ReliefSteps& steps, std::optional<float> alpha) {
    vertices_.push_back(transform_.MultiplyPoint3x4({position.x, position.y, 0}));
    // Orientation works in the unit square, so it must come before the move into the entry's part
    // of the texture.
    uvs_.push_back(entry_.ApplyScaleOffset(marking_.OrientUv(uvw)));
    firstSteps_.push_back(steps.first);
    secondSteps_.push_back(steps.second);
    colours_.emplace_back(colour_.r, colour_.g, colour_.b, alpha.value_or(colour_.a));
}

void MarkingMeshBuilder::AddTriangles(std::int32_t first, std::span<const std::int32_t> indices) {
    for (auto index : indices) triangles_.push_back(first + index);
}

Ref<Mesh> MarkingMeshBuilder::ToMesh() const {
    if (vertices_.empty()) return {};
    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices_);
    mesh->SetUVs(0, uvs_);
    mesh->SetUVs(2, firstSteps_);
    mesh->SetUVs(3, secondSteps_);
    mesh->SetColors(colours_);
    mesh->SetTriangles(triangles_);
    return mesh;
}

}
