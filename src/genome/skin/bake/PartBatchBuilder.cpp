#include "genome/skin/bake/PartBatchBuilder.h"
#include "geometry/Triangulator.h"
#include "rendering/baking/GeneratedMaterials.h"
#include <numeric>

namespace game::PartBatchBuilder {

using namespace engine;

namespace {

constexpr Rect UnitSquare{0, 0, 1, 1};

void AddColoured(const Ref<Mesh>& mesh, RenderBatch& batch) {
    batch.Add({mesh, GeneratedMaterials::CreateForKind(BakeMaterialKind::VertexColour)});
}

/// The fraction of the part's texture that one unit of its markings takes.
Vector2 UnitOf(const Matrix4x4& matrix) { return {std::abs(matrix.LossyScale().x), std::abs(matrix.LossyScale().y)}; }

/// Returns the colour of the background: the style's tint before variation, which shows where the base layer is translucent.
Color AddBaseLayer(const FishDesign& design, const PartLayers& layers, RenderBatch& batch) {
    auto style = design.FindStyleToDraw(layers.markings.GetDefaultStyleId(ChannelOf(batch.pass)));
    if (!style) return Color::white;
    auto mesh = TiledQuadMesh({1, 1}, style->hasSecondTexture ? style->secondEffectiveTint : style->effectiveTint);
    if (style->hasSecondTexture) {
        LayerPattern pattern{.libraryId = style->secondTextureId,
                             .patternColour = style->secondEffectiveTint,
                             .groundColour = style->effectiveTint,
                             .direction = style->OrientVector(Vector2::Scale(style->size, UnitOf(layers.matrix)))};
        batch.Add({mesh, GeneratedMaterials::CreatePatternMaterial(pattern, style->blendMode)});
    } else {
        AddColoured(mesh, batch);
    }
    return style->tint;
}

void AddTextures(const FishDesign& design, const SkinTextureSet& textures, const PartLayers& layers, RenderBatch& batch) {
    if (layers.flags.textures == TextureFit::None) return;
    for (const auto& texture : textures.GetArray(ChannelOf(batch.pass))) {
        if (!texture.enabled) continue;
        auto tiles = texture.size;
        if (layers.flags.textures == TextureFit::Scaled) {
            auto scale = UnitOf(layers.matrix);
            tiles = {tiles.x / (scale.x * 100), tiles.y / (scale.y * design.shapeMeasures.height)};
        }
        auto mesh = TiledQuadMesh(tiles, texture.color);
        if (batch.pass == BakePass::Offset) SetOffsetChannels(*mesh);
        batch.Add({mesh, GeneratedMaterials::CreateOverlayMaterial(texture.entryId, texture.blendMode, batch.pass)});
    }
}

void AddMarkings(const FishDesign& design, const PartLayers& layers, RenderBatch& batch) {
    auto channel = ChannelOf(batch.pass);
    auto fin = layers.fin ? &*layers.fin : nullptr;
    for (auto marking : layers.markings.GetMarkingsByLayer(channel))
        if (marking)
            batch.Add(
                {marking->BuildMesh(design, channel, layers.matrix, fin), marking->BuildLayerMaterial(design, channel, layers.matrix)});
}

/// The left fifth of the mouth's texture colours the teeth; the rest darkens towards the throat.
void AddGradientStrips(const FishDesign& design, RenderBatch& batch) {
    auto root = design.toothRootColour;
    auto tip = design.toothTipColour;
    AddColoured(QuadMesh({0, 0, 0.2f, 1}, {root, root, tip, tip}), batch);
    for (auto strength = std::min(design.GetMouthShape().shadingStrength, 3.0f); strength > 0; strength -= 1) {
        Color shade{0, 0, 0, std::min(strength, 1.0f)};
        AddColoured(QuadMesh({0.2f, 0, 0.8f, 1}, {Color::clear, Color::clear, shade, shade}), batch);
    }
}

/// Returns a polygon that holds everything around a fin, but for the side where the body is.
std::vector<Vector3> SurroundingsOf(const Outline2D& outline, float start, float end) {
    constexpr float Far = 1000;
    auto first = outline.FirstPoint();
    auto last = outline.LastPoint();
    auto along = (first - last).Normalized() * Far;
    auto outwards = (outline.PointAt((start + end) * 0.5f) - (last + first) * 0.5f).Normalized() * Far;
    std::vector<Vector3> ring;
    for (auto corner : {last - outwards, last - along - outwards, last - along + outwards, first + along + outwards,
                        first + along - outwards, first - outwards, first})
        ring.emplace_back(corner);
    auto steps = std::max(Mathf::RoundToInt(outline.Length() * 0.25f), 5) + 1;
    for (int step = 0; step <= steps; ++step) ring.emplace_back(outline.PointAt(Mathf::Lerp(start, end, float(step) / float(steps))));
    ring.emplace_back(last);
    return ring;
}

void AddOverlayMask(const FishPart& fin, RenderBatch& batch) {
    const auto& layout = fin.layout;
    auto ring = SurroundingsOf(layout.crossOutline ? *layout.crossOutline : fin.outline, fin.startParameter, fin.endParameter);
    std::vector<int> polygon(ring.size());
    std::iota(polygon.begin(), polygon.end(), 0);
    if (fin.kind != FinKind::Anal && fin.kind != FinKind::Pelvic) std::reverse(polygon.begin(), polygon.end());
    std::vector<int> triangles(3 * (ring.size() - 2));
    Triangulator::Triangulate(ring, polygon, triangles);

    auto matrix = layout.crossOutline ? BoundsLayerMatrix(layout.crossBoundsMin, layout.crossBoundsMax)
                                      : BoundsLayerMatrix(layout.boundsMin, layout.boundsMax);
    for (auto& point : ring) point = matrix.MultiplyPoint3x4(point);
    auto mesh = New<Mesh>();
    mesh->SetVertices(ring);
    mesh->SetColors(std::vector(ring.size(), Color::black));
    mesh->SetTriangles(triangles);
    AddColoured(mesh, batch);
}

}

RenderBatch BuildPartBatch(const BodySurface& surface, BakePass pass, const PartLayers& layers) {
    const auto& design = surface.Design();
    RenderBatch batch(pass);
    batch.background = AddBaseLayer(design, layers, batch);
    AddTextures(design, design.underlayTextures, layers, batch);
    AddMarkings(design, layers, batch);
    AddTextures(design, design.overlayTextures, layers, batch);
    if (layers.flags.gradientStrips && pass == BakePass::Primary) AddGradientStrips(design, batch);
    if (layers.flags.outlineDecorations) AddOutlineDecorations(surface, batch);
    if (layers.flags.gillStrokes) AddGillStrokes(design, batch);
    if (layers.fin && pass == BakePass::Overlay) AddOverlayMask(*layers.fin, batch);
    return batch;
}

Ref<Mesh> QuadMesh(const Rect& rect, const std::array<Color, 4>& colours) {
    auto right = rect.x + rect.width;
    auto top = rect.y + rect.height;
    auto mesh = New<Mesh>();
    mesh->SetVertices(std::array<Vector3, 4>{{{rect.x, rect.y, 0}, {right, rect.y, 0}, {right, top, 0}, {rect.x, top, 0}}});
    mesh->SetColors(colours);
    mesh->SetTriangles(GeneratedMaterials::QuadTriangles);
    return mesh;
}

Ref<Mesh> TiledQuadMesh(const Vector2& tiles, const Color& colour) {
    auto mesh = QuadMesh(UnitSquare, {colour, colour, colour, colour});
    mesh->SetUVs(0, std::array<Vector3, 4>{{{0, 0, 1}, {tiles.x, 0, 1}, {tiles.x, tiles.y, 1}, {0, tiles.y, 1}}});
    return mesh;
}

void SetOffsetChannels(Mesh& mesh) {
    mesh.SetUVs(2, std::vector(mesh.Vertices().size(), GeneratedMaterials::OffsetLeft));
    mesh.SetUVs(3, std::vector(mesh.Vertices().size(), GeneratedMaterials::OffsetUp));
}

}
