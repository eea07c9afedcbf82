// The dive sites that come with the game: a row of facts for each, which one of two families turns into rules.
#include "dives/stock/DiveSites.h"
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

/// The colours are kept dim, since the dive camera's bloom starts early.
struct WaterFacts {
    // Must stay above 90 / 0.65, about 139: ScanLook keeps 0.65 of it, and NormalLook then
    // subtracts a clear distance of 90. Otherwise the fog distance would drop to zero or below.
    float sight;
    Vector3 absorption;   ///< in thousandths
    Color upper;
    Color lower;
    float shafts;
};

// Heights are in the same unit as the site's depth, because ZonesOf adds them up and divides by
// it.
struct BedFacts {
    const char* first;
    const char* second;
    float hills;        ///< the height that they may reach
    float ridges = 0;   ///< the height of the ripples on them
};

// One row describes a whole site. CreateSite reads the general facts itself, then calls the row's
// family with the same row to turn the counts and the plant into placement rules.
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
    // In the unit of the depth. The families divide it by the depth, so a change of depth alone
    // keeps the plants' height.
    float plantHeight;
    const char* target;   ///< the model to scan
};

/// The places around which a site's models gather, with open ground between them.
constexpr Vector2 Banks[] = {{0.37f, 0.47f}, {0.65f, 0.54f}, {0.48f, 0.73f}};
/// The places further out where only dressing grows.
constexpr Vector2 Meadows[] = {{0.56f, 0.2f}, {0.18f, 0.25f}, {0.85f, 0.8f}, {0.18f, 0.8f}};

// The bank's second coordinate becomes z here, while Patch passes it on as y. Both mean the same
// direction on the ground.
RegionSpec Around(Vector2 bank, float reach) { return {.x = bank.x, .z = bank.y, .reach = reach}; }

SeedingArea Patch(Vector2 centre, float radius) { return {.x = centre.x, .y = centre.y, .radiusX = radius, .radiusY = radius}; }

/// `height` is that of the tallest, as a fraction of the site's depth.
PlacementRule Plants(const char* plant, int count, float height, RegionSpec region) {
    // The shortest plant has 0.7 of the tallest one's height. In the river, 130 / 220 gives a
    // range of 0.41 to 0.59.
    return Growing(plant, count, {0.7f * height, height}, region);
}

// clang-format off
void FreshWater(const SiteFacts& facts, SceneSettings& site) {
    // The counts apply to each bank, so 2 stones in a row of facts make 6 in the site. A count of
    // 0 still adds its rule.
    for (auto& bank : Banks) {
        // The reach of 0.01 pins the craggy rock to the middle of the bank, and the wood, stones
        // and plants scatter around it within 0.13 to 0.15.
        site.rules.insert(site.rules.end(), {
            Standing({.what = {"CraggyRock"}, .scale = {0.1f, 0.13f}, .region = Around(bank, 0.01f), .depth = 0.18f, .growth = Brush({"Ferns", "MossTufts"}, 3.5f, 0.35f)}),
            Standing({.what = {ModelSource{{"Driftwood", "MossyBranch"}}}, .count = facts.ornaments, .scale = {0.08f, 0.11f}, .region = Around(bank, 0.15f), .depth = 0.08f}),
            Standing({.what = {ModelSource{{"Boulder", "RiverStone"}}}, .count = facts.stones, .scale = {0.025f, 0.055f}, .region = Around(bank, 0.15f), .depth = 0.15f}),
            Plants(facts.plant, facts.plants, facts.plantHeight / facts.depth, Around(bank, 0.13f)),
            Plants(RedLotus, 1, 45 / facts.depth, Around(bank, 0.14f)),
        });
        site.groundPlacements.push_back(Brush({"DwarfSwords", "Ferns"}, 4, 0.5f, Patch(bank, 0.13f)));
    }
    // Meadows get ground cover but no rules of their own, which keeps the space between the banks
    // open.
    for (auto& meadow : Meadows) site.groundPlacements.push_back(Brush({"Hairgrass", "DwarfSwords"}, 5, 0.3f, Patch(meadow, 0.12f)));
    site.firstCoating = {.pattern = Coating(CoatingNames::Moss), .minLevel = 0.22f, .maxLevel = 0.3f};
}

void SaltWater(const SiteFacts& facts, SceneSettings& site) {
    site.alternateSetup = true;
    // One size for all, so that alike rocks share their meshes and textures.
    constexpr Vector2 BankScale{0.15f, 0.15f};
    auto polyps = Brush({"ButtonPolyps", "Polyps"}, 2, 0.5f);
    // Counts on from the seed, so neighbouring banks differ and the site still comes out the same
    // each time. The increment comes before the test: seed 53 gives an arch with 54, a ledge with
    // 55 and an arch with 56.
    auto variant = facts.seed;
    for (auto& bank : Banks) {
        auto reef = ++variant % 2 == 0 ? Composites::CoralArch(variant) : Composites::CoralLedge(variant);
        // The large reef piece stands unrotated at the bank's middle. The dome and tube corals
        // change with the variant, while the leather corals use 0 throughout, so they are the same
        // group at each bank.
        site.rules.insert(site.rules.end(), {
            Standing({.what = {reef}, .scale = BankScale, .region = Around(bank, 0.01f), .rotation = None, .depth = 0.1f, .growth = polyps}),
            Standing({.what = {Composites::CoralGroup("DomeCoral", variant), Composites::CoralGroup("TubeCoral", variant)}, .count = facts.ornaments, .scale = {0.045f, 0.06f}, .region = Around(bank, 0.16f), .depth = 0.08f}),
            Standing({.what = {Composites::CoralGroup("LeatherCoral", 0)}, .count = facts.ornaments, .scale = {0.035f, 0.05f}, .region = Around(bank, 0.16f), .depth = 0.05f}),
            Standing({.what = {"LavaStone"}, .count = facts.stones, .scale = {0.03f, 0.06f}, .region = Around(bank, 0.15f), .depth = 0.15f, .growth = polyps}),
            Plants(facts.plant, facts.plants, facts.plantHeight / facts.depth, Around(bank, 0.17f)),
        });
        site.groundPlacements.push_back(Brush({"RedAlgae", "SeaLettuce"}, 3, 0.2f, Patch(bank, 0.14f)));
    }
    for (auto& meadow : Meadows) site.groundPlacements.push_back(Brush({"RedAlgae", "FeatherDusters", "CoralRubble"}, 4, 0.25f, Patch(meadow, 0.12f)));
    site.firstCoating = {.pattern = Coating(CoatingNames::Coralline), .minLevel = 0.15f, .maxLevel = 0.25f};
}

constexpr SiteFacts River{.family = FreshWater, .seed = 11, .depth = 220, .flow = 0.8f,
    .water = {.sight = 560, .absorption = {0.6f, 0.3f, 1.2f}, .upper = {0.22f, 0.45f, 0.37f}, .lower = {0.02f, 0.16f, 0.14f}, .shafts = 0.19f},
    .bed = {"RiverSand", "FineGravel", 70}, .stones = 2, .ornaments = 1, .plants = 4, .plant = TapeGrass, .plantHeight = 130, .target = "Pot"};
constexpr SiteFacts Lake{.family = FreshWater, .seed = 23, .depth = 320, .flow = 0.2f,
    .water = {.sight = 600, .absorption = {2, 0.4f, 0.6f}, .upper = {0.15f, 0.38f, 0.41f}, .lower = {0.01f, 0.11f, 0.16f}, .shafts = 0.16f},
    .bed = {"FineSand", "FineGravel", 110}, .stones = 2, .ornaments = 1, .plants = 3, .plant = TapeGrass, .plantHeight = 120, .target = "Pot"};
constexpr SiteFacts Pond{.family = FreshWater, .seed = 37, .depth = 170, .flow = 0.1f,
    .water = {.sight = 420, .absorption = {0.7f, 0.5f, 2.6f}, .upper = {0.35f, 0.42f, 0.19f}, .lower = {0.07f, 0.13f, 0.05f}, .shafts = 0.22f},
    .bed = {"Soil", "RiverSand", 40}, .stones = 1, .ornaments = 2, .plants = 3, .plant = RedLotus, .plantHeight = 70, .target = "MossBall"};
constexpr SiteFacts Stream{.family = FreshWater, .seed = 41, .depth = 160, .flow = 1,
    .water = {.sight = 640, .absorption = {1.4f, 0.2f, 0.4f}, .upper = {0.29f, 0.50f, 0.48f}, .lower = {0.06f, 0.23f, 0.24f}, .shafts = 0.15f},
    .bed = {"CoarseGravel", "FineGravel", 45}, .stones = 4, .ornaments = 0, .plants = 1, .plant = SwordPlant, .plantHeight = 50, .target = "MottledStone"};
// No loose stones and no plants: the scenery at the banks comes from the reef pieces and the
// corals, 2 for each of the two ornament rules.
constexpr SiteFacts Reef{.family = SaltWater, .seed = 53, .depth = 340, .flow = 0.6f,
    .water = {.sight = 720, .absorption = {0.7f, 0.3f, 0.2f}, .upper = {0.06f, 0.38f, 0.56f}, .lower = {0.01f, 0.13f, 0.32f}, .shafts = 0.14f},
    .bed = {"FineSand", "CrushedCoral", 70, 3}, .stones = 0, .ornaments = 2, .plants = 0, .plant = Seagrass, .plantHeight = 50, .target = "Pot"};
constexpr SiteFacts Lagoon{.family = SaltWater, .seed = 67, .depth = 300, .flow = 0.3f,
    .water = {.sight = 760, .absorption = {1.6f, 0.1f, 0.2f}, .upper = {0.15f, 0.50f, 0.53f}, .lower = {0.03f, 0.30f, 0.39f}, .shafts = 0.12f},
    .bed = {"FineSand", "FineSand", 30, 5}, .stones = 0, .ornaments = 1, .plants = 3, .plant = Seagrass, .plantHeight = 60, .target = "DiscCoral"};
// The tallest plants of all the rows: 220 / 340 lets them reach 0.65 of the depth.
constexpr SiteFacts KelpForest{.family = SaltWater, .seed = 71, .depth = 340, .flow = 0.7f,
    .water = {.sight = 560, .absorption = {1.6f, 0.3f, 0.8f}, .upper = {0.12f, 0.41f, 0.40f}, .lower = {0.01f, 0.12f, 0.16f}, .shafts = 0.21f},
    .bed = {"RiverSand", "CoarseGravel", 70}, .stones = 2, .ornaments = 0, .plants = 4, .plant = Seagrass, .plantHeight = 220, .target = "Pot"};
// The deepest site also has the highest hills. With ripples and clearance, its swimming zones
// start at (150 + 8 + 15) / 560, about 0.31 of the depth.
constexpr SiteFacts OpenSea{.family = SaltWater, .seed = 83, .depth = 560, .flow = 0.5f,
    .water = {.sight = 800, .absorption = {2.4f, 0.7f, 0}, .upper = {0.04f, 0.29f, 0.53f}, .lower = {0.00f, 0.04f, 0.19f}, .shafts = 0.14f},
    .bed = {"FineSand", "RiverSand", 150, 4}, .stones = 2, .ornaments = 1, .plants = 0, .plant = Seagrass, .plantHeight = 50, .target = "Pot"};
/// A reef at dusk.
constexpr SiteFacts Special{.family = SaltWater, .seed = 97, .depth = 360, .flow = 0.4f,
    .water = {.sight = 640, .absorption = {0.6f, 1.2f, 0.1f}, .upper = {0.27f, 0.27f, 0.52f}, .lower = {0.04f, 0.04f, 0.20f}, .shafts = 0.19f},
    .bed = {"CrushedCoral", "FineSand", 90}, .stones = 0, .ornaments = 3, .plants = 0, .plant = Seagrass, .plantHeight = 50, .target = "Pot"};
constexpr SiteFacts Default{.family = FreshWater, .seed = 101, .depth = 260, .flow = 0.3f,
    .water = {.sight = 560, .absorption = {1.6f, 0.3f, 0.4f}, .upper = {0.17f, 0.41f, 0.46f}, .lower = {0.02f, 0.14f, 0.22f}, .shafts = 0.15f},
    .bed = {"FineSand", "RiverSand", 50, 3}, .stones = 2, .ornaments = 0, .plants = 1, .plant = TapeGrass, .plantHeight = 80, .target = "Pot"};
// clang-format on

EnvironmentSettings NormalLook(const WaterFacts& water) {
    // The fog's length counts from the end of the clear stretch, so a sight of 560 becomes 90
    // clear and 470 of fog. The absorption leaves its thousandths here: 0.6 becomes 0.0006.
    constexpr float ClearDistance = 90;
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
    // Changes the facts and then goes through NormalLook, so both looks share the clear distance
    // and the surface values. The absorption is raised while still in thousandths. For the river,
    // the sight drops from 560 to 364, which leaves 274 of fog, and the absorption becomes 3.6,
    // 2.3 and 3.2.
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
    // Rows that leave out the ripple height get 0 and a bed without ridges. The amplitude is twice
    // the given height, 6 for the reef's 3, and ZonesOf reserves the same amount above the hills.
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
    // The lowest height for fish, as a fraction of the depth: above the highest hill, the full
    // ripple amplitude and the clearance. For the reef this is (70 + 6 + 15) / 340, about 0.27.
    auto low = (facts.bed.hills + 2 * facts.bed.ridges + Clearance) / facts.depth;
    // What remains below the clearance under the surface, about 0.69 for the reef. It is positive
    // only if the depth exceeds the hills plus twice the ripples plus 30, which a new row has to
    // respect.
    auto room = 1 - Clearance / facts.depth - low;
    // The extents are half sizes, so a centre at low + room / 2 makes this zone fill the whole
    // room, from 0.27 to 0.96 in the reef.
    std::vector<ZoneSpec> zones{{.centre = {0.5f, low + room / 2, 0.5f}, .extents = {0.4f, room / 2, 0.4f}}};
    // Starts at the same lowest height but takes up only two fifths of the room: in the reef from
    // 0.27 to 0.54, over each bank.
    for (auto& bank : Banks)
        zones.push_back(
            {.centre = {bank.x, low + room / 5, bank.y}, .extents = {0.14f, room / 5, 0.14f}, .kind = InterestKind::SmallFishZone});
    return zones;
}

PlacementRule ThingsToScan(const char* model) {
    // The region names no centre and has a wide reach, so the five things aren't tied to a bank as
    // the scenery is.
    auto rule = Standing({.what = {model}, .count = 5, .scale = {0.02f, 0.028f}, .region = {.reach = 0.46f}, .depth = 0.1f});
    // Set afterwards to tell these apart from the ordinary standing models, which are built by the
    // same helper.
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
    // Appends to the rules and ground placements and sets the coating, so it must run before the
    // scan targets are added.
    facts.family(facts, *site);
    // They come last, so that the scenery is the same with and without them.
    site->rules.push_back(ThingsToScan(facts.target));
    return site;
}

/// The waters of another site, at another place.
SiteFacts Elsewhere(SiteFacts facts, std::int32_t seed) {
    // The row is a copy, so the original site keeps its seed and bed. The new seed also shifts the
    // reef variants in salt water: 54 begins with a ledge where 53 begins with an arch.
    facts.seed = seed;
    std::swap(facts.bed.first, facts.bed.second);
    return facts;
}

Ref<Texture> PaintWaves() {
    // The fixed seed makes the pattern the same in each run. The heights serve only as the source
    // of the normals and are dropped afterwards.
    HeightMap waves(128, [](Vector2 uv) { return Patterns::Clouds(uv, {.columns = 5, .rows = 7, .seed = 29}, 2, 0.35f); });
    return TexturePainter::PaintNormals(waves, 0.06f);
}

}

DiveSiteTemplateCatalog::Lists CreateDiveSites() {
    // Painted once and shared by all twelve sites, rather than once for each.
    auto waves = PaintWaves();
    auto list = [&](std::initializer_list<SiteFacts> sites) {
        DiveSiteTemplateList created;
        for (auto& facts : sites) created.templates.push_back(CreateSite(facts, waves));
        return created;
    };
    // The lists are matched by position and have the same type, so the compiler would not notice
    // two that changed places. An entry with two sites holds the original first, then its variant
    // with another seed and the bed materials swapped.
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
