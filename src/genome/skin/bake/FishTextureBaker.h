#pragma once
#include "genome/AtlasRect.h"
#include "genome/body/BodySurface.h"
#include "geometry/SubtractiveRandom.h"
#include "rendering/GeneratedAssets.h"
#include "rendering/RenderProfile.h"
#include "rendering/baking/OffscreenRenderRig.h"
#include <array>

/// Paints the textures of one fish. `DesignAssets::GetDesignTextures` is the usual way here: it shares the results.
namespace game::FishTextureBaker {

/// Returns new textures for the surface's design, which must be built and have its styles varied. `random` jitters the scales;
/// `seed` decides which markings the fish has, and their shapes.
DesignTextureSet BakeFishTextures(OffscreenRenderRig& rig, const BodySurface& surface, const RenderProfile& profile,
                                  SubtractiveRandom& random, std::int32_t seed);

/// Returns the corners of a region's inner rectangle and the outer ends of its margins, as `GeneratedMaterials::SlotQuadUvs` orders them.
std::array<engine::Vector3, 12> SlotQuadVertices(const AtlasRect& region);

}
