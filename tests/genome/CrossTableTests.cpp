/*
 * Crosses every pair of stock species in each variant and checks that the child is a sound fish
 * between its parents, then pins four named children to fixed numbers. EveryPair feeds the
 * parameterized test, which breeds each variant twice with the parents swapped and compares the
 * two byte by byte. CoarseMesh fixes the seed so that two builds can be compared.
 * StripAndFindHoles alters the design it gets, so it has to run after that comparison.
 */
#include "engine/scene/Random.h"
#include "genome/breeding/Breed.h"
#include "genome/species/DrawDesign.h"
#include "genome/species/SpeciesStock.h"
#include "rendering/stock/RenderStock.h"
#include "support/FishMesh.h"
#include "support/MeshCheck.h"
#include "support/SceneTest.h"

namespace game {
namespace {

using namespace engine;

constexpr int CoarseRings = 8;

struct Pair {
    const SpeciesFacts* first;
    const SpeciesFacts* second;
};

// Comparing names with < leaves out a species with itself and the mirrored order: three species
// give 3 pairs, not 9. The pairs point into what All() yields, so its elements must outlive the
// tests.
std::vector<Pair> EveryPair() {
    std::vector<Pair> pairs;
    for (const auto& first : SpeciesStock::All())
        for (const auto& second : SpeciesStock::All())
            if (first.name < second.name) pairs.push_back({&first, &second});
    return pairs;
}

// PrintToStringParamName makes the test's name from this. GoogleTest allows only letters, digits
// and underscores there, hence "And" rather than the "&" of bred names.
void PrintTo(const Pair& pair, std::ostream* out) { *out << pair.first->name << "And" << pair.second->name; }

Ref<Mesh> CoarseMesh(FishDesign& design) {
    // Without the same seed before both builds, the meshes of two equal designs could differ.
    Random::InitState(1);   // for the teeth
    return BuildFishMesh(design, FullDetail(CoarseRings));
}

/// The bytes of a design's mesh, fins, body markings and styles.
std::string BytesOf(const FishDesign& design, const Mesh& mesh) {
    std::string bytes;
    // Copies raw memory, so it takes contiguous values of plain data. Nothing marks where one
    // range ends, as the strings are only compared for equality.
    auto add = [&](const auto& values) { bytes.append(reinterpret_cast<const char*>(std::data(values)), std::span(values).size_bytes()); };
    add(mesh.Vertices());
    add(mesh.Normals());
    add(mesh.UVs(0));
    add(mesh.Triangles());
    for (auto fin : design.GetAllParts()) add(fin->outline.points);
    for (const auto& marking : design.bodyPattern.markings) {
        add(marking.quad);
        if (marking.outline) add(marking.outline->points);
        add(std::array{marking.GetLayer(MarkingChannel::Primary).styleId, marking.GetLayer(MarkingChannel::Primary).drawIndex});
    }
    for (const auto& style : design.skinStyles) add(std::array{style.tint, style.secondTint});
    return bytes;
}

std::string BytesOf(FishDesign& design) { return BytesOf(design, *CoarseMesh(design)); }

bool FinsAndMarkingsAreFinite(const FishDesign& design) {
    auto allFinite = [](const auto& points) {
        // One sum tests both coordinates: NaN or infinity in either carries over, and opposite
        // infinities add up to NaN.
        return std::ranges::all_of(points, [](auto& point) { return std::isfinite(point.x + point.y); });
    };
    return std::ranges::all_of(design.GetAllParts(), [&](auto fin) { return allFinite(fin->outline.points); }) &&
           std::ranges::all_of(design.bodyPattern.markings, [&](auto& marking) {
               return allFinite(marking.quad) && (!marking.outline || allFinite(marking.outline->points));
           });
}

/// Takes the design's teeth and loose appendages away, whose roots are open, and returns the holes that aren't behind the eye.
std::vector<MeshCheck::Edge> StripAndFindHoles(FishDesign& design) {
    design.upperTeeth.reset();
    design.lowerTeeth.reset();
    auto detail = FullDetail(CoarseRings);
    detail.includeEye = !design.HasEyeStalk();
    std::erase_if(design.appendages, [](auto& appendage) { return !appendage.IsCutting(); });
    auto holes = MeshCheck::OpenEdges(*BuildFishMesh(design, detail));
    if (!detail.includeEye) return holes;

    const auto& eye = design.eye;
    auto isBehindEye = [&](const Vector3& point) {
        // The collar of one eye may reach beyond the mid-plane.
        return std::ranges::any_of(std::array{point.z, -point.z}, [&](float z) {
            // The mesh has y the other way up than the design, hence the minus. With a sphere
            // radius of 4 and an eye radius of 2, a point is behind the eye when it is less than 8
            // from the centre and less than 4 - 1.5 = 2.5 along the axis.
            auto offset = Vector3(point.x, -point.y, z) - eye.pose->centre;
            return offset.Magnitude() < 2 * eye.sphereRadius &&
                   Vector3::Dot(offset, eye.pose->axis) < eye.sphereRadius - eye.radius * 0.75f;
        });
    };
    // An edge with only one end behind the eye stays in the list, since it reaches out of the
    // excused area.
    std::erase_if(holes, [&](auto& edge) { return isBehindEye(edge.from) && isBehindEye(edge.to); });
    return holes;
}

std::map<std::string, float> BlendedTraits(const FishDesign& design) {
    const auto& temperament = design.temperament;
    return {{"size", design.bodySize},
            {"head", design.headEnd},
            {"pivot", design.pivotX},
            {"eye", design.eye.x},
            {"velvet", design.skinSurfaceValue},
            {"segments", float(design.swimSettings.segmentCount)},
            {"swing", design.swimSettings.swingBudget},
            {"stride", design.swimSettings.stride},
            {"tolerance", design.habitatSettings.toleranceValue},
            {"pace", temperament.paceTrait},
            {"school", temperament.schoolTrait},
            {"hunt", temperament.huntTrait},
            {"graze", temperament.grazeTrait},
            {"activity", temperament.activityTrait},
            {"explore", temperament.exploreTrait},
            {"surface", temperament.surfaceTrait},
            {"rank", temperament.comparisonTrait}};
}

void ExpectTraitsBetween(const FishDesign& child, const FishDesign& first, const FishDesign& second) {
    auto ofFirst = BlendedTraits(first);
    auto ofSecond = BlendedTraits(second);
    // The tolerance is half the parents' distance around their mean: 4 and 7 give 5.5 with 1.5 to
    // either side, so 4 to 7 passes. Equal parents leave only the 1e-4 for rounding.
    for (const auto& [name, value] : BlendedTraits(child))
        EXPECT_NEAR(value, (ofFirst[name] + ofSecond[name]) / 2, std::abs(ofFirst[name] - ofSecond[name]) / 2 + 1e-4f) << name;
}

struct Crosses : SceneTest {
    Ref<RenderManager> manager = RenderStock::AddToScene(RenderQuality::Small);
};
struct CrossTable : Crosses, testing::WithParamInterface<Pair> {};

TEST_P(CrossTable, EveryVariantIsAWholeFishBetweenItsParents) {
    auto first = DrawDesign(*GetParam().first);
    auto second = DrawDesign(*GetParam().second);
    auto variantCount = BreedingPlan::GetVariantCount(*first, *second);
    auto parentsBefore = BytesOf(*first) + BytesOf(*second);

    for (int variant = 0; variant < variantCount; ++variant) {
        // EveryPair puts the lower name first, which is the order in a bred name whichever parent
        // is passed first.
        auto name = first->name + "&" + second->name + "&" + std::to_string(variant);
        SCOPED_TRACE(name);
        auto child = BreedWithSeed({first, second, variant}).design;
        auto twin = BreedWithSeed({second, first, variant}).design;
        EXPECT_EQ(child->name, name);
        EXPECT_EQ(twin->name, name);
        ExpectTraitsBetween(*child, *first, *second);
        EXPECT_TRUE(FinsAndMarkingsAreFinite(*child));

        auto mesh = CoarseMesh(*child);
        ASSERT_TRUE(MeshCheck::IsSound(*mesh));
        EXPECT_TRUE(MeshCheck::MirrorsItself(*mesh));
        // EXPECT_TRUE on == rather than EXPECT_EQ keeps a failure from printing the bytes. This
        // must come before the next line, which strips the twin.
        EXPECT_TRUE(BytesOf(*child, *mesh) == BytesOf(*twin));
        EXPECT_THAT(StripAndFindHoles(*twin), testing::IsEmpty());
    }
    EXPECT_TRUE(BytesOf(*first) + BytesOf(*second) == parentsBefore);
    EXPECT_FALSE(world.log.HadError());
}
INSTANTIATE_TEST_SUITE_P(Species, CrossTable, testing::ValuesIn(EveryPair()), testing::PrintToStringParamName());

// Saved tanks hold only these names: a change of the numbers changes the fish that players own.
TEST_F(Crosses, ANameStandsForOneChildForGood) {
    // The names go through the registry, so a case covers parsing and the search for the parents
    // as well as breeding. waters is a mask, in which 3 means both bits.
    struct Case {
        const char* name;
        float size, headEnd, pace;
        int segments, waters;
        std::size_t fins, appendages;
    };
    // clang-format off
    const Case cases[]{{"LanternTetra&SunDiscus&1", 6.125f, 28.25f, 0.5375f, 5, 1, 5, 0},
                       {"EmberClown&SapphireTang&6", 40 / 3.0f, 29, 0.583333f, 4, 2, 6, 0},
                       {"DuskShark&RibbonLoach&2",  25,     26,     0.5625f, 8, 2, 0, 6},
                       {"LagoonRay&MoonAngel&4",    17,     32,     0.275f,  5, 3, 4, 1}};
    // clang-format on
    auto registry = SpeciesStock::AddToScene();
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.name);
        auto child = registry->FindByName(expected.name);
        EXPECT_NEAR(child->bodySize, expected.size, 1e-5f);
        EXPECT_NEAR(child->headEnd, expected.headEnd, 1e-5f);
        EXPECT_NEAR(child->temperament.paceTrait, expected.pace, 1e-5f);
        EXPECT_EQ(child->swimSettings.segmentCount, expected.segments);
        EXPECT_EQ(child->suitedWaters, expected.waters);
        EXPECT_EQ(child->GetAllParts().size(), expected.fins);
        EXPECT_EQ(child->appendages.size(), expected.appendages);
    }
}

}
}
