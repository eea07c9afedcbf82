/*
 * Turns a constant table of crab facts into walkers that the world can hold. `AddToScene` passes
 * the table to `AddRegistry` with two callbacks: `CreateEntry` copies a row's plain data into an
 * entry, and `CreateAsset` builds meshes, textures and a prefab from the same row and that entry.
 * The prefab's function then fits out a game object with a skin, bones of its own and a configured
 * `LeggedWalker`, while mesh, hull and entry are shared. The registry's masks are set last, once
 * it exists.
 */
#include "creatures/walkers/stock/WalkerStock.h"
#include "creatures/prefabs/AddRegistry.h"
#include "creatures/walkers/LeggedWalker.h"
#include "creatures/walkers/WalkerRegistry.h"
#include "creatures/walkers/stock/CrabMesh.h"
#include "creatures/walkers/stock/CrabSkin.h"
#include "engine/view/SkinnedMeshRenderer.h"
#include "genome/FishFamily.h"
#include "rendering/RenderManager.h"

namespace game::WalkerStock {

using namespace engine;

namespace {

// clang-format off
constexpr CrabFacts Crabs[] = {
    // Square and mottled, with its eyes at the corners.
    {.name = RedClawCrab, .size = 4, .suitedWaters = SuitedWaters::Fresh,
     .habitat = {.phRange = {6.8f, 8.5f}, .temperatureRange = {22, 29}, .generalHardnessRange = {6, 30},
                 .carbonateHardnessRange = {3, 20}, .habit = Habit::Clinging, .paceCode = PaceCode::Hardy, .toleranceValue = 0.1f},
     .shell = {.outline = {0.39f, 0.405f, 0.435f, 0.52f, 0.54f, 0.5f, 0.47f, 0.46f, 0.47f, 0.48f, 0.44f, 0.405f, 0.39f},
               .dome = 0.12f, .sculpt = 0.009f, .teeth = 2, .toothSize = 0.022f},
     .limbs = {.legLength = 1.08f, .legWidth = 0.135f, .bristleLength = 0.035f, .bristles = 5,
               .handLength = 0.48f, .handHeight = 0.235f, .eyeSpacing = 0.25f, .eyeLength = 0.15f},
     .colours = {.shell = {0.24f, 0.13f, 0.09f}, .mottle = {0.58f, 0.42f, 0.2f}, .belly = {0.8f, 0.66f, 0.48f},
                 .leg = {0.4f, 0.2f, 0.11f}, .joint = {0.78f, 0.42f, 0.16f},
                 .claw = {0.86f, 0.1f, 0.04f}, .clawUnderside = {1, 0.42f, 0.12f}, .fingerTip = {1, 0.8f, 0.45f},
                 .eye = {0.3f, 0.28f, 0.1f}, .mottling = 0.7f, .gloss = 0.5f}},
    // Wide, glossy and deeply sculpted, on hairy legs.
    {.name = EmeraldCrab, .size = 3.6f, .suitedWaters = SuitedWaters::Salt,
     .habitat = {.phRange = {7.8f, 8.5f}, .temperatureRange = {22, 29}, .gravityRange = {1.018f, 1.027f},
                 .carbonateHardnessRange = {7, 13}, .habit = Habit::Clinging, .paceCode = PaceCode::Hardy, .toleranceValue = 0.1f},
     .shell = {.outline = {0.43f, 0.43f, 0.42f, 0.435f, 0.465f, 0.495f, 0.51f, 0.5f, 0.465f, 0.425f, 0.395f, 0.38f, 0.38f},
               .dome = 0.13f, .sculpt = 0.04f, .teeth = 4, .toothSize = 0.04f},
     .limbs = {.legLength = 1, .legWidth = 0.125f, .bristleLength = 0.055f, .bristles = 16,
               .handLength = 0.52f, .handHeight = 0.2f, .eyeSpacing = 0.17f, .eyeLength = 0.11f},
     .colours = {.shell = {0.15f, 0.35f, 0.12f}, .mottle = {0.5f, 0.58f, 0.28f}, .belly = {0.72f, 0.76f, 0.56f},
                 .leg = {0.32f, 0.35f, 0.14f}, .joint = {0.66f, 0.66f, 0.38f},
                 .claw = {0.16f, 0.42f, 0.15f}, .clawUnderside = {0.56f, 0.68f, 0.34f}, .fingerTip = {0.96f, 0.93f, 0.82f},
                 .eye = {0.42f, 0.14f, 0.08f}, .mottling = 0.45f, .gloss = 0.75f}},
};
// clang-format on

/// Wherever the limbs can be.
constexpr Bounds SkinBounds{.center = {}, .extents = {1.5f, 1, 1.3f}};

Ref<WalkerEntry> CreateEntry(const CrabFacts& facts) {
    auto entry = New<WalkerEntry>();
    entry->name = facts.name;
    // Built from the name, which must therefore be set first: the first row gets
    // "walkers/RedClawCrab".
    entry->assetKey = "walkers/" + entry->name;
    entry->maxSize = facts.size;
    entry->suitedWaters = facts.suitedWaters;
    entry->habitatSettings = facts.habitat;
    return entry;
}

// The costly parts are built here, once for an asset, and not in the prefab's function, which does
// only what differs between objects.
Ref<WalkerAsset> CreateAsset(const CrabFacts& facts, const Ref<WalkerEntry>& entry, int textureSize) {
    // The same rig shapes the skin mesh and later supplies the bones and the walker's settings, so
    // the three agree on the skeleton.
    CrabRig rig(facts);
    auto mesh = CrabMesh::BuildSkin(facts, rig);
    auto hull = CrabMesh::BuildHull(facts);
    auto asset = New<WalkerAsset>();
    CrabSkin::Paint(facts, textureSize, *asset);
    // Captures by value, so the mesh, rig, hull and entry stay available after this function has
    // returned. `facts` isn't used inside, so the prefab doesn't depend on the caller's reference.
    asset->prefab = New<Prefab>(entry->name, [=](GameObject& object) {
        auto skin = New<GameObject>("Skin", &object.GetTransform())->AddComponent<SkinnedMeshRenderer>();
        skin->sharedMesh = mesh;
        skin->bones = rig.Instantiate(object.GetTransform());
        // Fixed bounds that leave room for moving limbs. Longer limbs in the table may need larger
        // `SkinBounds`.
        skin->SetLocalBounds(SkinBounds);
        object.AddComponent<LeggedWalker>()->Configure(entry, rig.Settings(), skin, hull);
    });
    return asset;
}

}

void AddToScene(RenderQuality quality) {
    auto& manager = *RenderManager::Instance();
    const auto& profile = manager.Profile();
    // Ground and items together. Creatures are kept apart, since the settings take both the union
    // and the creatures alone.
    auto scenery = LayerMask::Of({profile.groundLayer, profile.itemLayer});
    auto creatures = LayerMask::Of({profile.creatureLayer});
    auto settings = PrefabSettings::Of(manager, scenery | creatures, creatures);
    // Only `Small` gets the 32 texel textures; any other quality gets 512.
    const int textureSize = quality == RenderQuality::Small ? 32 : 512;
    auto registry = AddRegistry<WalkerRegistry>(Crabs, settings, CreateEntry,
                                                [=](auto& facts, auto& entry) { return CreateAsset(facts, entry, textureSize); });
    // Without a registry from this call there is nothing to set up, so the masks below are left
    // alone.
    if (!registry) return;
    registry->clawProbeMask = scenery;
    // Narrower than the claw mask: items can be probed by the claws but don't count as walls.
    registry->wallMask = LayerMask::Of({profile.groundLayer});
}

}
