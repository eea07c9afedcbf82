/*
 * Holds the built-in swimmers as a constant table and turns its rows into registry entries and
 * assets. `AddToScene` hands the table to `AddRegistry` together with `CreateEntry`, for the data
 * that describes a species, and `CreateAsset`, for its model and prefab. `CreateAsset` builds on
 * `CreateModel`, which needs just a shape and colours and so also serves shapes that are not in
 * the table. The prefab holds a function that builds the body from the same shape as the mesh,
 * which keeps bones and bind poses in step.
 */
#include "creatures/swimmers/stock/SwimmerStock.h"
#include "creatures/prefabs/AddRegistry.h"
#include "creatures/swimmers/SpeciesRegistry.h"
#include "creatures/swimmers/stock/SwimmerMesh.h"
#include "creatures/swimmers/stock/SwimmerRig.h"
#include "creatures/swimmers/stock/SwimmerSkin.h"
#include "genome/FishFamily.h"
#include "rendering/RenderManager.h"

namespace game::SwimmerStock {

using namespace engine;

namespace {

// clang-format off
constexpr SwimmerProfile Leg = {{0.024f, 0.022f, 0.019f, 0.017f, 0.016f, 0.015f, 0.013f, 0.012f, 0.013f, 0.015f, 0.015f}};
// Widens from root to tip, five times over, where `Leg` stays narrow.
constexpr SwimmerProfile Fan = {{0.018f, 0.02f, 0.028f, 0.038f, 0.049f, 0.06f, 0.07f, 0.078f, 0.084f, 0.088f, 0.09f}};

// Profiles hold eleven values, one for each tenth. `halfWidth` and `halfHeight` of the shape cover
// the body, but `crest` and `keel` cover the whole length, so equal columns are different places.
// In the second swimmer the dip to 0.05 in column 8 is place 0.8, just where its body ends and the
// tail fin begins. The crest shows only where it reaches beyond the body. Fields left out keep
// their defaults: the first swimmer has no bands or fin rays, the second no freckles, toes or
// plumes.
constexpr SwimmerFacts Swimmers[] = {
    // Pale pink, with a broad head and red plumes.
    {.name = Axolotl, .size = 14, .suitedWaters = SuitedWaters::Fresh,
     .habitat = {.phRange = {6.5f, 8.2f}, .temperatureRange = {14, 21}, .generalHardnessRange = {5, 25},
                 .carbonateHardnessRange = {3, 15}, .habit = Habit::Clinging, .paceCode = PaceCode::Hardy},
     .restChance = 0.4f, .jawAngle = 18,
     .shape = {.bodyLength = 0.96f,
               .halfWidth  = {{0.076f, 0.088f, 0.068f, 0.066f, 0.066f, 0.052f, 0.034f, 0.023f, 0.015f, 0.009f, 0.004f}},
               .halfHeight = {{0.036f, 0.052f, 0.054f, 0.058f, 0.059f, 0.053f, 0.044f, 0.037f, 0.029f, 0.019f, 0.008f}},
               .crest      = {{0.02f, 0.03f, 0.045f, 0.066f, 0.076f, 0.082f, 0.086f, 0.086f, 0.076f, 0.056f, 0.03f}},
               .keel       = {{0.02f, 0.02f, 0.02f, 0.03f, 0.035f, 0.042f, 0.058f, 0.064f, 0.058f, 0.044f, 0.026f}},
               .front = {.place = 0.235f, .length = 0.12f, .direction = {1, -0.5f, 0.15f}, .across = {0, 0, 1}, .halfWidth = Leg,
                         .halfThickness = 0.019f, .toes = 4},
               .back = {.place = 0.5f, .length = 0.12f, .direction = {1, -0.5f, -0.35f}, .across = {0.3f, 0, 1}, .halfWidth = Leg,
                        .halfThickness = 0.02f, .toes = 5},
               .eye = {0.059f, 0.02f, -0.052f}, .eyeRadius = 0.012f, .gillPlumes = 3},
     .colours = {.back = {0.96f, 0.7f, 0.68f}, .belly = {1, 0.86f, 0.8f}, .fin = {0.96f, 0.7f, 0.68f}, .finEdge = {1, 0.85f, 0.84f},
                 .marking = {0.5f, 0.32f, 0.34f}, .markingEdge = {0.55f, 0.25f, 0.28f}, .iris = {0.12f, 0.1f, 0.14f},
                 .plume = {0.9f, 0.16f, 0.26f}, .freckles = 0.35f}},
    // Orange under winding blue bands, with four round fans.
    {.name = MandarinDragonet, .size = 8, .suitedWaters = SuitedWaters::Salt,
     .habitat = {.phRange = {7.9f, 8.5f}, .temperatureRange = {23, 28}, .gravityRange = {1.019f, 1.027f},
                 .carbonateHardnessRange = {7, 12}, .habit = Habit::Clinging, .paceCode = PaceCode::Delicate},
     .restChance = 0.25f, .jawAngle = 12,
     .shape = {.bodyLength = 0.8f,
               .halfWidth  = {{0.028f, 0.068f, 0.094f, 0.096f, 0.086f, 0.073f, 0.059f, 0.046f, 0.034f, 0.023f, 0.011f}},
               .halfHeight = {{0.028f, 0.068f, 0.095f, 0.104f, 0.103f, 0.096f, 0.085f, 0.072f, 0.058f, 0.047f, 0.04f}},
               .crest      = {{0.02f, 0.03f, 0.1f, 0.24f, 0.115f, 0.185f, 0.19f, 0.14f, 0.05f, 0.105f, 0.125f}},
               .keel       = {{0.02f, 0.02f, 0.03f, 0.05f, 0.08f, 0.135f, 0.15f, 0.125f, 0.05f, 0.105f, 0.125f}},
               .front = {.place = 0.2f, .length = 0.21f, .direction = {1, -0.5f, -0.6f}, .across = {0.4f, -0.5f, 1}, .halfWidth = Fan,
                         .halfThickness = 0.006f},
               .back = {.place = 0.3f, .length = 0.16f, .direction = {1, 0.3f, -0.9f}, .across = {0, 1, 0.2f}, .halfWidth = Fan,
                        .halfThickness = 0.005f},
               .eye = {0.046f, 0.058f, -0.1f}, .eyeRadius = 0.031f},
     .colours = {.back = {0.98f, 0.42f, 0.05f}, .belly = {0.85f, 0.85f, 0.42f}, .fin = {0.95f, 0.36f, 0.06f}, .finEdge = {0.08f, 0.3f, 0.95f},
                 .marking = {0.1f, 0.68f, 0.85f}, .markingEdge = {0.03f, 0.09f, 0.4f}, .iris = {0.9f, 0.3f, 0.08f},
                 .maze = 1, .finRays = 11}},
};
// clang-format on

Ref<SwimmerEntry> CreateEntry(const SwimmerFacts& facts) {
    auto entry = New<SwimmerEntry>();
    entry->name = facts.name;
    // Gives "swimmers/Axolotl" for the first row. The name has to be set before this.
    entry->assetKey = "swimmers/" + entry->name;
    entry->maxSize = facts.size;
    entry->suitedWaters = facts.suitedWaters;
    entry->habitatSettings = facts.habitat;
    entry->restChance = facts.restChance;
    // Passed on through the entry, because `SwimmerRig::Build` reads the angle there and not from
    // the facts.
    entry->servoAngle = facts.jawAngle;
    return entry;
}

Ref<SpeciesAsset> CreateAsset(const SwimmerFacts& facts, const Ref<SwimmerEntry>& entry, RenderQuality quality) {
    auto asset = CreateModel(facts.shape, facts.colours, quality);
    // The function keeps `entry` alive but merely refers to `facts`, so those must live as long as
    // the prefab can be used. The rows of `Swimmers` do; a temporary would leave it dangling.
    asset->prefab = New<Prefab>(entry->name, [entry, &facts](GameObject& root) { SwimmerRig::Build(root, entry, facts.shape); });
    return asset;
}

}

// The bone positions behind these meshes come from `shape`, so a body meant to wear them has to be
// built with the same shape.
Ref<SpeciesAsset> CreateModel(const SwimmerShape& shape, const SwimmerColours& colours, RenderQuality quality) {
    auto asset = New<SpeciesAsset>();
    asset->bodyMesh = SwimmerMesh::BuildSkin(shape);
    asset->colliderMeshes = SwimmerMesh::BuildHulls(shape);
    // Quality changes the texture size alone; the meshes are equally fine at either setting.
    SwimmerSkin::Paint(colours, quality == RenderQuality::Small ? 32 : 512, *asset);
    return asset;
}

void AddToScene(RenderQuality quality) {
    // The render manager is dereferenced at once and so has to exist by now. `quality` is captured
    // by value, so the function that creates assets does not depend on this call still running.
    AddRegistry<SpeciesRegistry>(Swimmers, PrefabSettings::AmongScenery(*RenderManager::Instance()), CreateEntry,
                                 [=](auto& facts, auto& entry) { return CreateAsset(facts, entry, quality); });
}

}
