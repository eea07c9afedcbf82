#include "genome/body/BodySurfaceMapping.h"
#include "genome/skin/bake/PartBatchBuilder.h"
#include "rendering/baking/GeneratedMaterials.h"
#include "rendering/baking/MaterialLibrary.h"

namespace game::PartBatchBuilder {

using namespace engine;
using BodySurfaceMapping::MapPoint;

namespace {

constexpr int RibbonRungs = 20;

/// The places on the skin between which a lip's mask is stretched, two for each rung: on the mouth line, then on the lip's edge.
using RibbonPlaces = std::array<Vector2, 2 * RibbonRungs>;

float RungParameter(std::size_t rung) { return float(rung) / (RibbonRungs - 1); }

/// Returns null when the set has nothing to draw in that pass.
const SkinTexture* FindDecoration(const SkinTextureSet& set, BakePass pass) {
    const auto& textures = set.GetArray(ChannelOf(pass));
    if (textures.empty() || !textures.front().enabled) return nullptr;
    return MaterialLibrary::Instance()->FindEntry(textures.front().entryId) ? &textures.front() : nullptr;
}

/// Draws a marking that is no part of a pattern, with one mask in one colour.
void AddLooseMarking(const FishDesign& design, Marking marking, const SkinTexture& paint, RenderBatch& batch) {
    auto channel = ChannelOf(batch.pass);
    auto matrix = BodyLayerMatrix(design);
    marking.GetLayer(channel) = {.entryId = paint.entryId, .drawIndex = 0, .ownColor = paint.color};
    batch.Add({marking.BuildMesh(design, channel, matrix), marking.BuildLayerMaterial(design, channel, matrix, paint.blendMode)});
}

/// Stretches a decoration's mask over a mesh. `places` lie on the skin, whose v runs downwards; `uvs` lie in the mask.
void AddDecal(const SkinTexture& decoration, std::span<const Vector2> places, std::span<const Vector2> uvs,
              std::span<const std::int32_t> triangles, RenderBatch& batch) {
    const auto& entry = *MaterialLibrary::Instance()->FindEntry(decoration.entryId);
    std::vector<Vector3> vertices;
    std::vector<Vector3> atlasUvs;
    for (const auto& place : places) vertices.emplace_back(place.x, 1 - place.y, 0);
    for (const auto& uv : uvs) atlasUvs.push_back(entry.ApplyScaleOffset({uv.x, uv.y, 1}));
    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetUVs(0, atlasUvs);
    mesh->SetColors(std::vector(vertices.size(), decoration.color));
    mesh->SetTriangles(triangles);
    SetOffsetChannels(*mesh);
    batch.Add({mesh, GeneratedMaterials::CreateOutlineDecorMaterial(decoration.entryId, decoration.blendMode, batch.pass)});
}

void AddEyeSpot(const FishDesign& design, RenderBatch& batch) {
    auto decoration = design.HasEyeStalk() ? nullptr : FindDecoration(design.eyeSpotTextures, batch.pass);
    if (!decoration) return;
    auto centre = ShapeUtil::ScaleToPart(design, {design.eye.x, design.eye.y});
    auto min = centre - decoration->size * design.eye.radius;
    auto max = centre + decoration->size * design.eye.radius;
    AddLooseMarking(design, {.quad = {{min, {max.x, min.y}, max, {min.x, max.y}}}}, *decoration, batch);
}

/// Returns the heights of the band's ends in percent of the body's: those of the section between two outlines, or else the fin's own.
std::pair<float, float> BandEnds(const FishDesign& design, const FishPart& fin) {
    auto bracket = BodySurfaceMapping::FindSectionBracket(design, fin.crossX);
    if (!bracket || bracket->lower == bracket->upper) return {fin.outline.FirstPoint().y, fin.outline.LastPoint().y};
    const auto& lower = design.sectionOutlines[bracket->lower].outline;
    const auto& upper = design.sectionOutlines[bracket->upper].outline;
    return {Mathf::Lerp(lower.FirstPoint().y, upper.FirstPoint().y, bracket->t),
            Mathf::Lerp(lower.LastPoint().y, upper.LastPoint().y, bracket->t)};
}

void AddPectoralBand(const FishDesign& design, RenderBatch& batch) {
    auto decoration = design.pectoralParts.empty() ? nullptr : FindDecoration(design.pectoralBandTextures, batch.pass);
    if (!decoration) return;
    const auto& fin = design.pectoralParts.front();
    auto body = ShapeUtil::GetCrossingRange(design.sideOutline, fin.crossX);
    body = {body.low + 0.001f, body.high - 0.001f};
    auto [first, last] = BandEnds(design, fin);
    auto min = Vector2(fin.crossX, body.low + first * body.Length() / 100) - decoration->size;
    auto max = Vector2(fin.crossX, body.low + last * body.Length() / 100) + decoration->size;
    std::array<Vector2, 4> places{{min, {max.x, min.y}, max, {min.x, max.y}}};
    for (auto& place : places) place = MapPoint(design, place);
    AddDecal(*decoration, places, std::array<Vector2, 4>{{{0, 0}, {1, 0}, {1, 1}, {0, 1}}}, GeneratedMaterials::QuadTriangles, batch);
}

RibbonPlaces BuildHingedLipRibbon(const FishDesign& design, const HingedMouth& mouth, const MouthRay& lip) {
    RibbonPlaces places;
    for (std::size_t rung = 0; rung < RibbonRungs; ++rung) {
        places[2 * rung] = MapPoint(design, mouth.outline.PointAt(RungParameter(rung)));
        places[2 * rung + 1] = MapPoint(design, lip.segment.PointAt(1 - RungParameter(rung)));
    }
    return places;
}

RibbonPlaces BuildSlidingLipRibbon(const BodySurface& surface, const SlidingMouth& mouth, const Outline2D& lipEdge) {
    auto onUnderside = [&surface](const Vector2& topView) {
        auto level = surface.LevelAt(topView.x, -topView.y, LevelChoice::Highest);
        return MapPoint(surface.Design(), Vector3(topView.x, surface.VertexAtLevel(topView.x, level).position.y, -topView.y));
    };
    RibbonPlaces places;
    for (std::size_t rung = 0; rung < RibbonRungs; ++rung) {
        places[2 * rung] = onUnderside(mouth.outline.PointAt(RungParameter(rung)));
        places[2 * rung + 1] = onUnderside(lipEdge.PointAt(RungParameter(rung)));
    }
    // The ribbon reaches a little over the belly line, so that the two halves meet without a gap.
    places[0].y += 0.01f;
    places[1].y += 0.01f;
    return places;
}

void AddRibbon(const SkinTexture& decoration, const RibbonPlaces& places, RenderBatch& batch) {
    std::vector<Vector2> uvs;
    std::vector<std::int32_t> triangles;
    for (std::size_t rung = 0; rung < RibbonRungs; ++rung) {
        uvs.insert(uvs.end(), {{RungParameter(rung), 1}, {RungParameter(rung), 0}});
        auto first = std::int32_t(2 * rung);
        if (rung > 0) triangles.insert(triangles.end(), {first - 1, first - 2, first, first - 1, first, first + 1});
    }
    AddDecal(decoration, places, uvs, triangles, batch);
}

void AddLip(const BodySurface& surface, const SkinTextureSet& textures, MouthRay HingedMouth::*ray, Outline2D SlidingMouth::*edge,
            RenderBatch& batch) {
    auto decoration = FindDecoration(textures, batch.pass);
    if (!decoration) return;
    const auto& design = surface.Design();
    if (auto hinged = std::get_if<HingedMouth>(&design.mouth)) {
        AddRibbon(*decoration, BuildHingedLipRibbon(design, *hinged, hinged->*ray), batch);
    } else {
        const auto& sliding = std::get<SlidingMouth>(design.mouth);
        AddRibbon(*decoration, BuildSlidingLipRibbon(surface, sliding, sliding.*edge), batch);
    }
}

void AddGillStroke(const FishDesign& design, const GillCover& cover, const Color& colour, float widthScale, RenderBatch& batch) {
    if (colour.a < 0.001f) return;
    auto points = cover.outline.points;
    for (auto& point : points) point = ShapeUtil::ScaleToPart(design, point);
    Marking stroke{.outline = Outline2D(std::move(points)),
                   .strokeWidthMin = cover.strokeWidthMin * widthScale,
                   .strokeWidthMax = cover.strokeWidthMax * widthScale,
                   .centred = true,
                   .closed = false,
                   .waveFrequency = cover.waveFrequency};
    AddLooseMarking(design, std::move(stroke), {.entryId = MaterialLibrary::ThirdWellKnownId(), .color = colour}, batch);
}

}

void AddOutlineDecorations(const BodySurface& surface, RenderBatch& batch) {
    const auto& design = surface.Design();
    AddEyeSpot(design, batch);
    AddPectoralBand(design, batch);
    AddLip(surface, design.upperLipTextures, &HingedMouth::upperLipRay, &SlidingMouth::upperLipEdge, batch);
    AddLip(surface, design.lowerLipTextures, &HingedMouth::lowerLipRay, &SlidingMouth::lowerLipEdge, batch);
}

void AddGillStrokes(const FishDesign& design, RenderBatch& batch) {
    // Both by `BakePass`.
    constexpr std::array Halos{&GillCover::primaryHaloColour, &GillCover::offsetHaloColour, &GillCover::secondaryHaloColour};
    constexpr std::array Fills{&GillCover::primaryFillColour, &GillCover::offsetFillColour, &GillCover::secondaryFillColour};
    auto pass = std::size_t(batch.pass);
    auto gills = std::get_if<SideGills>(&design.gills);
    if (!gills || pass >= Fills.size()) return;
    for (const auto& cover : gills->covers) {
        if (cover.haloScale > 1) AddGillStroke(design, cover, cover.*Halos[pass], cover.haloScale, batch);
        AddGillStroke(design, cover, cover.*Fills[pass], 1, batch);
    }
}

}
