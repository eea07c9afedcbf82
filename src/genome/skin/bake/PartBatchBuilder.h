#pragma once
#include "genome/body/BodySurface.h"
#include "genome/skin/bake/PartLayers.h"
#include "rendering/baking/RenderBatch.h"

/// Collects the flat meshes that paint one part of a fish in one pass. They lie in the unit square, which is the part's texture.
namespace game::PartBatchBuilder {

/// From the bottom up: the base, underlays, markings, overlays, what the flags add, and in the overlay pass black around a fin.
/// A layer whose mask or style is unknown is left out.
RenderBatch BuildPartBatch(const BodySurface& surface, BakePass pass, const PartLayers& layers);

/// Adds the spot around the eye, the band at the first pectoral fin, and the lips, each from the first texture of its set.
void AddOutlineDecorations(const BodySurface& surface, RenderBatch& batch);
/// Adds a halo and a stroke along each cover of gills at the side.
void AddGillStrokes(const FishDesign& design, RenderBatch& batch);

/// The colours run counter-clockwise from the lower left corner.
Ref<engine::Mesh> QuadMesh(const engine::Rect& rect, const std::array<engine::Color, 4>& colours);
/// Returns the unit square, with texture coordinates from zero to `tiles`.
Ref<engine::Mesh> TiledQuadMesh(const engine::Vector2& tiles, const engine::Color& colour);
/// Gives every vertex the steps over which the offset pass measures a slope.
void SetOffsetChannels(engine::Mesh& mesh);

}
