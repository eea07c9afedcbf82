// The dive sites that come with the game: a row of facts for each, which one of two families turns into rules.
#include "world/dive/stock/DiveSites.h"
#include "models/FixedNames.h"
#include "plants/stock/PlantNames.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"
#include "world/hosts/furnishing/stock/Composites.h"
#include "world/hosts/furnishing/stock/LayoutRows.h"

namespace game {

using namespace engine;
using namespace LayoutRows;
using namespace PlantNames;
using enum RotationMode;

namespace {

struct WaterFacts {
    float sight;
    Vector3 absorption;   ///< in thousandths
    Color upper;
    Color lower;
    float shafts;
};

struct BedFacts {
    const char* first;
    const char* second;
    float hills;        ///< the height that they may reach
    float ridges = 0;   ///< the height of the ripples on them
};

struct SiteFacts {
    void (*family)(const SiteFacts& facts, SceneSettings& site);
    std::int32_t seed;
    float depth;
    float flow;
    WaterFacts water;
    BedFacts bed;
    // The numbers of models in each bank.
    int stones;
    int ornaments;   ///< wood in fresh water, corals in salt water
    int plants;
    const char* plant;
    float plantHeight;
    const char* target;   ///< the model to scan
};

/// The places around which a site's models gather, with open ground between them.
constexpr Vector2 Banks[] = {{0.36f, 0.52f}, {0.66f, 0.6f}, {0.47f, 0.8f}, {0.55f, 0.18f}};

RegionSpec Around(Vector2 bank, float reach) { return {.x = bank.x, .z = bank.y, .reach = reach}; }

SeedingArea Patch(Vector2 centre, float radius) { return {.x = centre.x, .y = centre.y, .radiusX = radius, .radiusY = radius}; }

PlacementRule Plants(const SiteFacts& facts, RegionSpec region) {
    return Growing(facts.plant, facts.plants, Vector2(0.7f, 1) * (facts.plantHeight / facts.depth), region);
}

// clang-format off
void FreshWater(const SiteFacts& facts, SceneSettings& site) {
    auto moss = Brush({"MossTufts"}, 2, 0.05f);
    for (auto& bank : Banks) {
        site.rules.insert(site.rules.end(), {
            Standing({.what = {"CraggyRock"}, .scale = {0.11f, 0.15f}, .region = Around(bank, 0.01f), .depth = 0.18f, .growth = moss}),
            Standing({.what = {ModelSource{{"Root", "Driftwood"}}}, .count = facts.ornaments, .scale = {0.1f, 0.15f}, .region = Around(bank, 0.17f), .depth = 0.08f}),
            Standing({.what = {ModelSource{{"Boulder", "RiverStone"}}}, .count = facts.stones, .scale = {0.025f, 0.06f}, .region = Around(bank, 0.15f), .depth = 0.15f}),
            Plants(facts, Around(bank, 0.17f)),
        });
        site.groundPlacements.push_back(Brush({"DwarfSwords", "Ferns"}, 3, 0.02f, Patch(bank, 0.12f)));
    }
    site.firstCoating = {.pattern = Coating(CoatingNames::Moss), .minLevel = 0.3f, .maxLevel = 0.4f};
}

void SaltWater(const SiteFacts& facts, SceneSettings& site) {
    site.alternateSetup = true;
    auto polyps = Brush({"ButtonPolyps", "MushroomCorals"}, 3, 0.05f);
    for (auto& bank : Banks) {
        site.rules.insert(site.rules.end(), {
            Standing({.what = {Composites::CoralHead()}, .scale = {0.14f, 0.18f}, .region = Around(bank, 0.01f), .rotation = None, .depth = 0.08f, .growth = polyps}),
            Standing({.what = {ModelSource{{"SeaFan", "DomeCoral", "TubeCoral", "PlateCoral"}}}, .count = facts.ornaments, .scale = {0.04f, 0.075f}, .region = Around(bank, 0.15f), .depth = 0.08f}),
            Standing({.what = {"LavaStone"}, .count = facts.stones, .scale = {0.025f, 0.06f}, .region = Around(bank, 0.15f), .depth = 0.15f}),
            Plants(facts, Around(bank, 0.17f)),
        });
        site.groundPlacements.push_back(Brush({"RedAlgae", "SeaLettuce"}, 3, 0.02f, Patch(bank, 0.12f)));
    }
    site.firstCoating = {.pattern = Coating(CoatingNames::Coralline), .minLevel = 0.15f, .maxLevel = 0.25f};
}

constexpr SiteFacts River{.family = FreshWater, .seed = 11, .depth = 220, .flow = 0.8f,
    .water = {.sight = 560, .absorption = {1.3f, 0.3f, 1.2f}, .upper = {0.36f, 0.72f, 0.60f}, .lower = {0.03f, 0.22f, 0.20f}, .shafts = 0.3f},
    .bed = {"RiverSand", "CoarseGravel", 70}, .stones = 3, .ornaments = 1, .plants = 2, .plant = TapeGrass, .plantHeight = 100, .target = "Pot"};
constexpr SiteFacts Lake{.family = FreshWater, .seed = 23, .depth = 320, .flow = 0.2f,
    .water = {.sight = 600, .absorption = {2, 0.4f, 0.6f}, .upper = {0.24f, 0.62f, 0.66f}, .lower = {0.02f, 0.15f, 0.22f}, .shafts = 0.26f},
    .bed = {"FineSand", "FineGravel", 110}, .stones = 3, .ornaments = 1, .plants = 2, .plant = TapeGrass, .plantHeight = 120, .target = "Pot"};
constexpr SiteFacts Pond{.family = FreshWater, .seed = 37, .depth = 170, .flow = 0.1f,
    .water = {.sight = 420, .absorption = {0.7f, 0.5f, 2.6f}, .upper = {0.56f, 0.68f, 0.30f}, .lower = {0.10f, 0.18f, 0.07f}, .shafts = 0.36f},
    .bed = {"Soil", "RiverSand", 40}, .stones = 1, .ornaments = 2, .plants = 3, .plant = RedLotus, .plantHeight = 70, .target = "MossBall"};
constexpr SiteFacts Stream{.family = FreshWater, .seed = 41, .depth = 160, .flow = 1,
    .water = {.sight = 640, .absorption = {1.4f, 0.2f, 0.4f}, .upper = {0.46f, 0.80f, 0.78f}, .lower = {0.08f, 0.32f, 0.34f}, .shafts = 0.24f},
    .bed = {"CoarseGravel", "FineGravel", 45}, .stones = 6, .ornaments = 0, .plants = 1, .plant = SwordPlant, .plantHeight = 50, .target = "MottledStone"};
constexpr SiteFacts Reef{.family = SaltWater, .seed = 53, .depth = 340, .flow = 0.6f,
    .water = {.sight = 720, .absorption = {1.5f, 0.3f, 0}, .upper = {0.10f, 0.62f, 0.90f}, .lower = {0.01f, 0.18f, 0.44f}, .shafts = 0.22f},
    .bed = {"FineSand", "CrushedCoral", 70, 3}, .stones = 1, .ornaments = 4, .plants = 0, .plant = Seagrass, .plantHeight = 50, .target = "Pot"};
constexpr SiteFacts Lagoon{.family = SaltWater, .seed = 67, .depth = 300, .flow = 0.3f,
    .water = {.sight = 760, .absorption = {1.6f, 0.1f, 0.2f}, .upper = {0.24f, 0.80f, 0.86f}, .lower = {0.04f, 0.42f, 0.54f}, .shafts = 0.2f},
    .bed = {"FineSand", "FineSand", 30, 5}, .stones = 0, .ornaments = 2, .plants = 3, .plant = Seagrass, .plantHeight = 60, .target = "DiscCoral"};
constexpr SiteFacts KelpForest{.family = SaltWater, .seed = 71, .depth = 340, .flow = 0.7f,
    .water = {.sight = 560, .absorption = {1.6f, 0.3f, 0.8f}, .upper = {0.20f, 0.66f, 0.64f}, .lower = {0.02f, 0.17f, 0.22f}, .shafts = 0.34f},
    .bed = {"RiverSand", "CoarseGravel", 70}, .stones = 2, .ornaments = 0, .plants = 4, .plant = Seagrass, .plantHeight = 220, .target = "Pot"};
constexpr SiteFacts OpenSea{.family = SaltWater, .seed = 83, .depth = 560, .flow = 0.5f,
    .water = {.sight = 800, .absorption = {2.4f, 0.7f, 0}, .upper = {0.06f, 0.46f, 0.86f}, .lower = {0, 0.06f, 0.26f}, .shafts = 0.22f},
    .bed = {"FineSand", "RiverSand", 150, 4}, .stones = 2, .ornaments = 1, .plants = 0, .plant = Seagrass, .plantHeight = 50, .target = "Pot"};
/// A reef at dusk.
constexpr SiteFacts Special{.family = SaltWater, .seed = 97, .depth = 360, .flow = 0.4f,
    .water = {.sight = 640, .absorption = {0.6f, 1.2f, 0.1f}, .upper = {0.44f, 0.44f, 0.84f}, .lower = {0.06f, 0.06f, 0.28f}, .shafts = 0.3f},
    .bed = {"CrushedCoral", "FineSand", 90}, .stones = 0, .ornaments = 5, .plants = 0, .plant = Seagrass, .plantHeight = 50, .target = "Pot"};
constexpr SiteFacts Default{.family = FreshWater, .seed = 101, .depth = 260, .flow = 0.3f,
    .water = {.sight = 560, .absorption = {1.6f, 0.3f, 0.4f}, .upper = {0.28f, 0.66f, 0.74f}, .lower = {0.03f, 0.2f, 0.3f}, .shafts = 0.24f},
    .bed = {"FineSand", "RiverSand", 50, 3}, .stones = 2, .ornaments = 0, .plants = 1, .plant = TapeGrass, .plantHeight = 80, .target = "Pot"};
// clang-format on

EnvironmentSettings NormalLook(const WaterFacts& water) {
    constexpr float ClearDistance = 40;
    return {
        .clearDistance = ClearDistance,
        .fogDistance = water.sight - ClearDistance,
        .absorption = water.absorption / 1000,
        .firstColour = water.upper,
        .secondColour = water.lower,
        .waterShaderValue = water.shafts,
        .surfaceBlendNear = 0.1f,
        .surfaceBlendFar = 0.03f,
        .surfaceEffectDepth = 120,
        .surfaceEffectStrength = 0.6f,
        .surfaceEffectValue = 0.9f,
    };
}

/// Darker and murkier, so that things have to be searched for, and their highlight stands out.
EnvironmentSettings ScanLook(const WaterFacts& water) {
    return NormalLook({
        .sight = 0.65f * water.sight,
        .absorption = water.absorption + Vector3(3, 2, 2),
        .upper = TexturePainter::Shaded(water.upper, 0.55f),
        .lower = TexturePainter::Shaded(water.lower, 0.5f),
        .shafts = 0.6f * water.shafts,
    });
}

GroundEntry GroundOf(const BedFacts& bed) {
    auto ground = Ground(bed.first, bed.second, 0, bed.hills, 1);
    ground.floorValue = 0.4f;
    ground.ridged = bed.ridges > 0;
    ground.ridgeAngle = 25;
    ground.ridgeAmplitude = 2 * bed.ridges;
    ground.ridgeFrequency = 0.6f;
    ground.plainShader = true;
    return ground;
}

/// Small fish keep low among the banks, large ones cross the open water. No zone reaches down to the hills, or up to the surface.
std::vector<ZoneSpec> ZonesOf(const SiteFacts& facts) {
    constexpr float Clearance = 15;
    auto low = (facts.bed.hills + 2 * facts.bed.ridges + Clearance) / facts.depth;
    auto room = 1 - Clearance / facts.depth - low;
    std::vector<ZoneSpec> zones{{.centre = {0.5f, low + room / 2, 0.5f}, .extents = {0.4f, room / 2, 0.4f}}};
    for (auto& bank : Banks)
        zones.push_back(
            {.centre = {bank.x, low + room / 5, bank.y}, .extents = {0.14f, room / 5, 0.14f}, .kind = InterestKind::SmallFishZone});
    return zones;
}

PlacementRule ThingsToScan(const char* model) {
    auto rule = Standing({.what = {model}, .count = 5, .scale = {0.02f, 0.028f}, .region = {.reach = 0.46f}, .depth = 0.1f});
    rule.kind = PlacementKind::ScanTarget;
    return rule;
}

Ref<SceneSettings> CreateSite(const SiteFacts& facts, const Ref<Texture>& waves) {
    auto site = New<SceneSettings>();
    site->seed = facts.seed;
    site->height = facts.depth;
    site->flowStrength = facts.flow;
    site->normalLook = NormalLook(facts.water);
    site->scanLook = ScanLook(facts.water);
    site->surfaceTexture = waves;
    site->groundEntries = {GroundOf(facts.bed)};
    site->zones = ZonesOf(facts);
    facts.family(facts, *site);
    // They come last, so that the scenery is the same with and without them.
    site->rules.push_back(ThingsToScan(facts.target));
    return site;
}

/// The same waters at another place.
SiteFacts Elsewhere(SiteFacts facts, std::int32_t seed) {
    facts.seed = seed;
    std::swap(facts.bed.first, facts.bed.second);
    return facts;
}

Ref<Texture> PaintWaves() {
    HeightMap waves(128, [](Vector2 uv) { return Patterns::Clouds(uv, {.columns = 5, .rows = 7, .seed = 29}, 2, 0.35f); });
    return TexturePainter::PaintNormals(waves, 0.06f);
}

}

DiveSiteTemplateCatalog::Lists CreateDiveSites() {
    auto waves = PaintWaves();
    auto list = [&](std::initializer_list<SiteFacts> sites) {
        DiveSiteTemplateList created;
        for (auto& facts : sites) created.templates.push_back(CreateSite(facts, waves));
        return created;
    };
    return {
        list({River, Elsewhere(River, 12)}),
        list({Lake}),
        list({Pond}),
        list({Stream}),
        list({Reef, Elsewhere(Reef, 54)}),
        list({Lagoon}),
        list({KelpForest}),
        list({OpenSea}),
        list({Special}),
        list({Default}),
    };
}

}
