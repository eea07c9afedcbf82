/*
 * Checks how a sampler turns a size, a detail and a set of part generators into ring counts, ring
 * positions and a generator list. The tests share one design and a surface built on it, and hand
 * each sampler a callback that makes the generators from the context the sampler supplies. Ring
 * positions combine the rings of the detail with the limits of the generators.
 */
#include "BodyFixture.h"
#include "genome/body/MeshSampler.h"
#include "genome/body/PartMeshBuilder.h"

namespace game {
namespace {

struct MeshSamplerTest : testing::Test {
    static PartGenerators NoGenerators(const PartContext&) { return {}; }

    Ref<FishDesign> design = DiamondFish();
    // Members are initialised in the order they are declared, so the design has to stand above the
    // surface that is built from it.
    DesignBodySurface surface{*design};
};

TEST_F(MeshSamplerTest, CountsFollowSizeAndDetail) {
    struct Case {
        BodyDetail detail;
        int rings;
        int points;
    };
    // With size 50 the first row gives 10 + 0.2 * 50 = 20 rings. Points are half the rings rounded
    // up, so 21 rings give 11. A single base ring is raised to 3 rings and 3 points, and there
    // each included eye, gill or mouth adds one point.
    const Case cases[]{
        {.detail = {.baseRings = 10, .ringsPerSize = 0.2f}, .rings = 20, .points = 10},
        {.detail = {.baseRings = 21}, .rings = 21, .points = 11},
        {.detail = {.baseRings = 1}, .rings = 3, .points = 3},
        {.detail = {.baseRings = 1, .includeEye = true}, .rings = 3, .points = 4},
        {.detail = {.baseRings = 1, .includeGills = true, .includeEye = true, .includeMouth = true}, .rings = 3, .points = 6},
    };
    for (auto& [detail, rings, points] : cases) {
        MeshSampler sampler(*design, surface, detail, 50, NoGenerators);
        EXPECT_EQ(std::pair(sampler.RingCount(), sampler.RingResolution()), std::pair(rings, points));
        EXPECT_EQ(sampler.scale, 0.5f);
        EXPECT_EQ(sampler.offset, engine::Vector3(-66, 0, 0));
    }
    // One ring per unit of size would ask for about a billion rings, which the constructor already
    // refuses.
    EXPECT_THROW(MeshSampler(*design, surface, BodyDetail{.ringsPerSize = 1}, 1e9f, NoGenerators), MeshTooLargeError);
}

TEST_F(MeshSamplerTest, RequestedRingsDisplaceNearBaseRings) {
    struct Case {
        float first;
        float second;
        float mouthEnd;
        std::vector<float> rings;
    };
    // Equals 100 * 0.5^1.5, the middle one of three base rings between 0 and 100.
    constexpr float Middle = 35.355339f;
    // Outside the mouth's range a request at 35 replaces the base ring 0.355 away; inside it both
    // stay, and only 35.4, which is 0.045 away, still replaces it. A request at 99.7 replaces 100,
    // but 0.3 leaves 0 in place. Requests below 0 are dropped, and 40 and 40.00001 become one
    // ring.
    const Case cases[]{
        {.first = 0, .second = 100, .mouthEnd = 0, .rings = {0, Middle, 100}},
        {.first = 99.7f, .second = 0.3f, .mouthEnd = 0, .rings = {0, 0.3f, Middle, 99.7f}},
        {.first = 40, .second = 40.00001f, .mouthEnd = 0, .rings = {0, Middle, 40, 100}},
        {.first = 35, .second = -4, .mouthEnd = 30, .rings = {0, 35, 100}},
        {.first = 35, .second = -4, .mouthEnd = 36, .rings = {0, 35, Middle, 100}},
        {.first = 10, .second = 35.4f, .mouthEnd = 36, .rings = {0, 10, 35.4f, 100}},
    };
    for (auto& example : cases) {
        // The mouth sets the gap even when the detail leaves it out.
        MeshSampler sampler(*design, surface, BodyDetail{.baseRings = 3}, 10, [&](const PartContext& context) {
            PartGenerators all;
            all.appendages.push_back(std::make_unique<HoleGenerator>(context, example.first, example.second));
            all.mouth = std::make_unique<HoleGenerator>(context, 1, example.mouthEnd);
            return all;
        });
        EXPECT_THAT(sampler.RingPositions(), testing::Pointwise(testing::FloatEq(), example.rings)) << "case " << &example - cases;
    }
}

TEST_F(MeshSamplerTest, GathersWhatTheDetailIncludesInBuildOrder) {
    auto gather = [&](const BodyDetail& detail, bool active) {
        MeshSampler sampler(*design, surface, detail, 10, [&](const PartContext& context) {
            auto numbered = [&](float number, bool isActive) {
                // The number serves as both limits, so LowerLimit later tells which generator sits
                // where in the list.
                auto generator = std::make_unique<HoleGenerator>(context, number, number);
                generator->active = isActive;
                return generator;
            };
            PartGenerators all{.appendages = {}, .mouth = numbered(2, true), .gills = numbered(3, active), .eye = numbered(4, active)};
            all.appendages.push_back(numbered(1, false));
            return all;
        });
        std::string order;
        for (auto& generator : sampler.Generators()) order += std::to_string(int(generator->LowerLimit()));
        return order + ", counted " + std::to_string(sampler.OptionalGeneratorCount());
    };
    BodyDetail everything{.includeGills = true, .includeEye = true, .includeMouth = true};
    // Inactive gills leave the list, while an inactive eye or appendage stays in it. The count
    // takes in only active optional parts, so the second call lists three generators and counts
    // just the mouth.
    EXPECT_EQ(gather(everything, true), "1234, counted 3");
    EXPECT_EQ(gather(everything, false), "124, counted 1");
    EXPECT_EQ(gather({}, true), "1, counted 0");
}

TEST_F(MeshSamplerTest, RangeTestsDifferInTheirToleranceAndAnOpenEdgeHasNoLowerLimit) {
    // InRange forgives 0.0009 beyond a limit but not 0.002. InRangeApprox already refuses 0.0009
    // and accepts only about 0.00001. Opening the generator lifts the lower limit and leaves the
    // upper one at 20.
    HoleGenerator generator({*design, surface, 3, 3}, 10, 20);
    EXPECT_TRUE(generator.InRange(9.9991f));
    EXPECT_FALSE(generator.InRange(9.998f));
    EXPECT_FALSE(generator.InRangeApprox(9.9991f));
    EXPECT_TRUE(generator.InRangeApprox(20.00001f));
    generator.open = true;
    EXPECT_TRUE(generator.InRange(0) && generator.InRangeApprox(0));
    EXPECT_FALSE(generator.InRange(20.002f));
}

}
}
