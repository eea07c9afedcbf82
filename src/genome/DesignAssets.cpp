/*
 * Looks up the meshes and textures of a design in the render manager's caches, and on a miss makes
 * the set and adds it under the same key that the lookup used. Meshes are keyed by name, variant
 * and size, textures by name and variant alone. Users hand a set back with its key, and it is
 * released only while the cache still holds it there.
 */
#include "genome/DesignAssets.h"
#include "genome/FishDesign.h"
#include "genome/body/MeshSampler.h"
#include "genome/body/SweptBodyMesh.h"
#include "genome/skin/bake/FishTextureBaker.h"
#include "geometry/simplify/LevelBuilder.h"

namespace game::DesignAssets {

MeshSet GetOrBuildPartMesh(RenderManager& manager, const FishDesign& design, const SweptBodyMesh& builder, const BodyRig& rig,
                           std::int32_t variant, float size) {
    if (auto cached = TryGetMeshSet(manager, design, variant, size)) return *cached;
    MeshSet set{builder.Build(rig)};
    LevelBuilder::Start(*set.at(0));
    // The key must be made just as in TryGetMeshSet, or every call would build anew. The rig and
    // the builder aren't part of it, so a hit ignores both.
    manager.MeshSetCache().Add(RenderManager::SizedKeyFor(design.name, variant, size), set);
    return set;
}

MeshSet BuildPartMesh(RenderManager& manager, FishDesign& design, const BodyRig& rig, const BodySurface& surface,
                      const BoneWeightSource& weights, std::int32_t variant, float size) {
    // The sampler is made before the cache is asked, so it is built on a hit as well.
    MeshSampler sampler(design, surface, manager.Profile(), size);
    return GetOrBuildPartMesh(manager, design, SweptBodyMesh(sampler, weights), rig, variant, size);
}

std::optional<MeshSet> TryGetMeshSet(RenderManager& manager, const FishDesign& design, std::int32_t variant, float size) {
    return manager.MeshSetCache().TryGet(RenderManager::SizedKeyFor(design.name, variant, size));
}

DesignTextureSet GetDesignTextures(RenderManager& manager, FishDesign& design, const RenderProfile& profile, const BodySurface& surface,
                                   SubtractiveRandom& random, std::int32_t variant) {
    // Comes before the lookup, so the styles are varied on a hit too, while the textures returned
    // are those baked earlier.
    design.ApplyToSkinStyles(random);
    if (auto cached = TryGetTextureSet(manager, design, variant)) return *cached;
    // Only a miss needs the texture renderer and passes `random` on to the baker, so later draws
    // can differ between a hit and a miss.
    auto set = FishTextureBaker::BakeFishTextures(*manager.textureRenderer, surface, profile, random, variant);
    // Neither size nor profile is in this key, so fish of all sizes share the set, and a passed
    // profile matters only on a miss.
    manager.TextureSetCache().Add(RenderManager::KeyFor(design.name, variant), set);
    return set;
}

DesignTextureSet GetDesignTextures(RenderManager& manager, FishDesign& design, const BodySurface& surface, SubtractiveRandom& random,
                                   std::int32_t variant) {
    return GetDesignTextures(manager, design, manager.Profile(), surface, random, variant);
}

std::optional<DesignTextureSet> TryGetTextureSet(RenderManager& manager, const FishDesign& design, std::int32_t variant) {
    return manager.TextureSetCache().TryGet(RenderManager::KeyFor(design.name, variant));
}

bool HasTextureSet(RenderManager& manager, const FishDesign& design, std::int32_t variant) {
    return manager.TextureSetCache().ContainsKey(RenderManager::KeyFor(design.name, variant));
}

void ReleaseMeshSet(RenderManager& manager, const std::string& key, const MeshSet& set) {
    // Release goes by the key alone, so the set has to be compared first.
    if (manager.MeshSetCache().Holds(key, set)) manager.MeshSetCache().Release(key);
}

void ReleaseTextureSet(RenderManager& manager, const std::string& key, const DesignTextureSet& set) {
    if (manager.TextureSetCache().Holds(key, set)) manager.TextureSetCache().Release(key);
}

}
