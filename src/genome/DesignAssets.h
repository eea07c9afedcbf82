#pragma once
#include "rendering/RenderManager.h"

namespace game {

class BodyRig;
class BodySurface;
class BoneWeightSource;
class FishDesign;
class SubtractiveRandom;
class SweptBodyMesh;

/// The meshes and textures that fish of one design share, by way of the render manager's caches. The design must be built.
/// Whatever returns a set counts one user of it, who later releases it.
namespace DesignAssets {

/// Returns the cached meshes, or builds them.
MeshSet GetOrBuildPartMesh(RenderManager& manager, const FishDesign& design, const SweptBodyMesh& builder, const BodyRig& rig,
                           std::int32_t variant, float size);
/// Builds the meshes with the first detail row of the active profile.
MeshSet BuildPartMesh(RenderManager& manager, FishDesign& design, const BodyRig& rig, const BodySurface& surface,
                      const BoneWeightSource& weights, std::int32_t variant, float size);
std::optional<MeshSet> TryGetMeshSet(RenderManager& manager, const FishDesign& design, std::int32_t variant, float size);

/// Varies the design's styles with `random`, then returns the cached textures, or bakes them.
DesignTextureSet GetDesignTextures(RenderManager& manager, FishDesign& design, const RenderProfile& profile, const BodySurface& surface,
                                   SubtractiveRandom& random, std::int32_t variant);
/// Varies the design's styles and returns its textures, like the operation above that takes a profile, with the active one.
DesignTextureSet GetDesignTextures(RenderManager& manager, FishDesign& design, const BodySurface& surface, SubtractiveRandom& random,
                                   std::int32_t variant);
std::optional<DesignTextureSet> TryGetTextureSet(RenderManager& manager, const FishDesign& design, std::int32_t variant);
/// Counts no user.
bool HasTextureSet(RenderManager& manager, const FishDesign& design, std::int32_t variant);

/// These do nothing unless the cache holds that very set: after a change of profile its key belongs to other fish.
void ReleaseMeshSet(RenderManager& manager, const std::string& key, const MeshSet& set);
void ReleaseTextureSet(RenderManager& manager, const std::string& key, const DesignTextureSet& set);

}

}
