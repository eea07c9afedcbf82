#include "plants/stock/PlantFacts.h"
#include "genome/FishFamily.h"
#include "plants/stock/LeafAtlas.h"
#include "plants/stock/PlantNames.h"

namespace game {

using namespace engine;

namespace {

using enum PlantKind;
using enum StockLeaf;

// clang-format off
constexpr Color GrassGreens[]    = {{0.40f, 0.74f, 0.16f}, {0.56f, 0.82f, 0.20f}, {0.30f, 0.62f, 0.16f}};
constexpr Color FreshTints[]     = {{1, 1, 1}, {0.72f, 0.86f, 0.80f}, {1, 0.96f, 0.70f}};
constexpr Color LotusTints[]     = {{1, 1, 1}, {0.80f, 0.66f, 0.86f}, {1, 1, 0.70f}};
constexpr Color SeagrassTints[]  = {{0.62f, 0.80f, 0.86f}, {0.86f, 0.90f, 0.72f}, {0.50f, 0.72f, 0.70f}};
constexpr Color WeedGreens[]     = {{0.14f, 0.40f, 0.14f}, {0.22f, 0.56f, 0.16f}, {0.36f, 0.72f, 0.18f}, {0.66f, 0.90f, 0.26f}};
constexpr Color LudwigiaColors[] = {{0.30f, 0.46f, 0.14f}, {0.62f, 0.44f, 0.14f}, {0.88f, 0.24f, 0.14f}, {1.00f, 0.22f, 0.26f}};
constexpr Color SargassumGolds[] = {{0.42f, 0.30f, 0.10f}, {0.70f, 0.50f, 0.12f}, {0.96f, 0.76f, 0.22f}};
constexpr Color GreenStems[]     = {{0.36f, 0.58f, 0.20f}, {0.46f, 0.60f, 0.22f}};
constexpr Color RedStems[]       = {{0.62f, 0.20f, 0.16f}, {0.52f, 0.26f, 0.16f}};
constexpr Color BrownStems[]     = {{0.46f, 0.32f, 0.14f}, {0.56f, 0.40f, 0.16f}};

constexpr StockLeaf Needles[] = {Needle};
constexpr StockLeaf Tapes[]   = {Tape};
constexpr StockLeaf Ovals[]   = {Oval};
constexpr StockLeaf Swords[]  = {Sword, Sword, Sword, Sword, Sword, Sword, Ruffled};   // young leaves are bronze
constexpr StockLeaf Pads[]    = {Lotus};

constexpr float FewForks[]  = {0, 0.3f, 0.2f};
constexpr float ManyForks[] = {0, 0.7f, 0.6f, 0.4f};
constexpr int Whorls[] = {6, 7};
constexpr int Pairs[]  = {2};
constexpr int Staggered[] = {0, 24};
constexpr int Crosswise[] = {0, 90, 10, 100};
constexpr int Spiral[]    = {0, 137, 275, 52, 190, 327, 105, 242};

constexpr PlantFacts Plants[] = {
    {.name = PlantNames::DwarfGrass, .nameKey = "DecorationModel.DwarfGrass", .suitedWaters = SuitedWaters::Fresh, .size = {4, 9},
     .iconColour = {0.46f, 0.76f, 0.2f}, .kind = EvenStem, .leaves = Needles, .palette = GrassGreens, .lengthVariation = 0.35f,
     .clump = {.count = {26, 30}, .spread = {0.2f, 1.5f}, .tilt = {0, 36}, .segmentLength = 0.5f},
     .bend = {.mid = {0.02f, 0.2f}, .bulge = {0.08f, 0.3f}, .end = {-0.4f, 0}, .twist = 60}},
    {.name = PlantNames::TapeGrass, .nameKey = "DecorationModel.TapeGrass", .suitedWaters = SuitedWaters::Fresh, .size = {14, 40},
     .iconColour = {0.3f, 0.62f, 0.15f}, .kind = EvenStem, .leaves = Tapes, .palette = FreshTints, .lengthVariation = 0.3f,
     .clump = {.count = {12, 14}, .spread = {0.3f, 1.8f}, .tilt = {0, 12}, .segmentLength = 0.17f},
     .bend = {.mid = {-0.1f, 0.02f}, .bulge = {0.04f, 0.3f}, .end = {-0.4f, 0}, .twist = 70}},
    {.name = PlantNames::SwordPlant, .nameKey = "DecorationModel.SwordPlant", .suitedWaters = SuitedWaters::Fresh, .size = {10, 30},
     .iconColour = {0.2f, 0.54f, 0.13f}, .kind = SplitStem, .leaves = Swords, .palette = FreshTints, .lengthVariation = 0.4f,
     .clump = {.count = {16, 18}, .spread = {0.2f, 1}, .tilt = {2, 46}, .segmentLength = 0.25f},
     .bend = {.mid = {0, 0.08f}, .bulge = {0.1f, 0.28f}, .end = {-0.35f, -0.05f}, .twist = 25}},
    {.name = PlantNames::RedLotus, .nameKey = "DecorationModel.RedLotus", .suitedWaters = SuitedWaters::Fresh, .size = {8, 24},
     .iconColour = {0.72f, 0.18f, 0.15f}, .kind = SplitStem, .leaves = Pads, .palette = LotusTints, .lengthVariation = 0.6f,
     .clump = {.count = {10, 12}, .spread = {0.2f, 0.9f}, .tilt = {3, 40}, .segmentLength = 0.25f},
     .bend = {.mid = {0, 0.06f}, .bulge = {0.1f, 0.26f}, .end = {-0.35f, -0.05f}, .twist = 30}},
    {.name = PlantNames::Waterweed, .nameKey = "DecorationModel.Waterweed", .suitedWaters = SuitedWaters::Fresh, .size = {12, 36},
     .iconColour = {0.36f, 0.72f, 0.18f}, .kind = Branching, .leaves = Needles, .palette = WeedGreens, .lengthVariation = 0.25f,
     .clump = {.count = {7, 8}, .spread = {0.6f, 2.4f}, .tilt = {0, 13}},
     .bend = {.mid = {-0.08f, 0.05f}, .bulge = {-0.06f, 0.2f}, .end = {-0.2f, 0.1f}, .twist = 30},
     .branches = {.palette = GreenStems, .nodeSpacing = 5, .chances = FewForks, .radius = 0.1f},
     .foliage = {.counts = Whorls, .ringAngles = Staggered, .stationsPerSpan = 4, .startDistance = 1, .scale = {2.8f, 3.6f},
                 .tipScale = 0.7f, .pitch = {-42, -22}, .curl = {-25, 15}, .tiltJitter = 80, .widening = 1.9f}},
    {.name = PlantNames::RedLudwigia, .nameKey = "DecorationModel.RedLudwigia", .suitedWaters = SuitedWaters::Fresh, .size = {10, 30},
     .iconColour = {0.88f, 0.24f, 0.16f}, .kind = Branching, .leaves = Ovals, .palette = LudwigiaColors, .lengthVariation = 0.3f,
     .clump = {.count = {7, 8}, .spread = {0.8f, 2.4f}, .tilt = {0, 18}},
     .bend = {.mid = {-0.08f, 0.02f}, .bulge = {-0.08f, 0.06f}, .end = {-0.1f, 0.1f}, .twist = 30},
     .branches = {.palette = RedStems, .nodeSpacing = 5, .chances = FewForks, .radius = 0.11f},
     .foliage = {.counts = Pairs, .ringAngles = Crosswise, .stationsPerSpan = 3, .startDistance = 1.5f, .scale = {2.8f, 3.7f},
                 .tipScale = 0.7f, .pitch = {-55, -25}, .curl = {5, 30}, .tiltJitter = 25}},
    {.name = PlantNames::Seagrass, .nameKey = "DecorationModel.Seagrass", .suitedWaters = SuitedWaters::Salt, .size = {10, 30},
     .iconColour = {0.18f, 0.5f, 0.2f}, .kind = EvenStem, .leaves = Tapes, .palette = SeagrassTints, .lengthVariation = 0.35f,
     .clump = {.count = {14, 17}, .spread = {0.3f, 2.2f}, .tilt = {0, 22}, .segmentLength = 0.25f},
     .bend = {.mid = {-0.04f, 0.08f}, .bulge = {0.06f, 0.3f}, .end = {-0.4f, 0}, .twist = 70}},
    {.name = PlantNames::Sargassum, .nameKey = "DecorationModel.Sargassum", .suitedWaters = SuitedWaters::Salt, .size = {12, 34},
     .iconColour = {0.8f, 0.58f, 0.15f}, .kind = Branching, .leaves = Ovals, .palette = SargassumGolds, .lengthVariation = 0.3f,
     .clump = {.count = {3, 4}, .spread = {0.4f, 1.6f}, .tilt = {2, 20}},
     .bend = {.mid = {-0.1f, 0.1f}, .bulge = {-0.12f, 0.15f}, .end = {-0.25f, 0.2f}, .twist = 60},
     .branches = {.palette = BrownStems, .nodeSpacing = 4.5f, .chances = ManyForks, .radius = 0.11f},
     .foliage = {.counts = Pairs, .ringAngles = Spiral, .stationsPerSpan = 4, .startDistance = 2, .scale = {1.6f, 2.5f},
                 .tipScale = 0.75f, .pitch = {-65, -15}, .curl = {-15, 35}, .tiltJitter = 70}},
};
// clang-format on

template <class T> std::vector<T> ListOf(std::span<const T> values) { return {values.begin(), values.end()}; }

void Assign(float& min, float& max, const PlantFacts::Range& range) {
    min = range.min;
    max = range.max;
}

void DescribeBranches(PlantSettings& plant, const PlantFacts::Branches& branches) {
    plant.stemPalette = ListOf(branches.palette);
    plant.nodeSpacing = branches.nodeSpacing;
    plant.branchChances = ListOf(branches.chances);
    plant.ringsPerSpan = 1;
    plant.tubeUvRect = LeafAtlas::StemRect;
    plant.tubeRadius = branches.radius;
    plant.tipRadiusScale = 0.5f;
    plant.tipCapLength = 2 * branches.radius;
    plant.branchRadiusFactor = 3;
}

void DescribeFoliage(PlantSettings& plant, const PlantFacts::Foliage& foliage) {
    plant.leafGradient = true;
    plant.leafCounts = ListOf(foliage.counts);
    plant.leafRingAngles = ListOf(foliage.ringAngles);
    plant.leafStationsPerSpan = foliage.stationsPerSpan;
    plant.leafStartDistance = foliage.startDistance;
    Assign(plant.leafScaleMin, plant.leafScaleMax, foliage.scale);
    plant.tipLeafScale = foliage.tipScale;
    Assign(plant.leafPitchMin, plant.leafPitchMax, foliage.pitch);
    Assign(plant.leafCurlMin, plant.leafCurlMax, foliage.curl);
    plant.leafCurlExponent = 1;
    plant.leafTiltJitter = foliage.tiltJitter;
}

/// A leaf on a branch is generated at the length of the whole plant, which would give a ribbon many rings and limit its width.
void FitToBranch(LeafShape& shape, const PlantFacts& facts) {
    shape.ringsPerLength = 3 / facts.size.max;
    shape.maxEdgeSpread = Mathf::Infinity;
    for (auto edge : {&shape.firstEdge, &shape.secondEdge})
        for (auto& point : *edge) point.y *= facts.foliage.widening;
}

Ref<PlantSettings> CreatePlantSettings(const PlantFacts& facts) {
    auto plant = New<PlantSettings>();
    plant->kind = facts.kind;
    for (auto leaf : facts.leaves) plant->leafShapes.push_back(LeafShapes::Create(leaf));
    plant->palette = ListOf(facts.palette);
    plant->lengthVariation = facts.lengthVariation;
    Assign(plant->bendMidMin, plant->bendMidMax, facts.bend.mid);
    Assign(plant->bendBulgeMin, plant->bendBulgeMax, facts.bend.bulge);
    Assign(plant->bendEndMin, plant->bendEndMax, facts.bend.end);
    plant->bendTwistMax = facts.bend.twist;
    plant->bendTwistExponent = 1.5f;
    if (facts.kind == Branching) {
        DescribeBranches(*plant, facts.branches);
        DescribeFoliage(*plant, facts.foliage);
        for (auto& shape : plant->leafShapes) FitToBranch(*shape, facts);
    }
    return plant;
}

}

std::span<const PlantFacts> PlantFacts::All() { return Plants; }

Ref<PlantClumpSettings> PlantFacts::CreateSettings() const {
    auto settings = New<PlantClumpSettings>();
    settings->plantSettings = {CreatePlantSettings(*this)};
    settings->minCount = int(clump.count.min);
    settings->maxCount = int(clump.count.max);
    Assign(settings->minSpread, settings->maxSpread, clump.spread);
    Assign(settings->minTilt, settings->maxTilt, clump.tilt);
    settings->segmentLengthFactor = clump.segmentLength;
    return settings;
}

}
