/*
 * Checks the water flow from a single jet up to the flow field of a shown tank. Pump and jet
 * outputs become flow sources and drip zones, and the host answers for the flow at a point.
 * Outputs and activity are changed on the tank source while it is shown, and frames must run
 * before the host follows.
 */
#include "support/WorldFixture.h"
#include "world/hosts/HostFlow.h"
#include "world/hosts/PlacementSceneHost.h"
#include "world/hosts/tank/TankCurrents.h"

namespace game {
namespace {

using namespace engine;

constexpr Vector3 TankSizes[] = {{20, 20, 20}, {60, 40, 40}, {200, 100, 100}};

struct FlowTest : WorldFixture {
    SceneHost& ShowTank(const Vector3& size, const FlowOutputs& outputs) {
        tank = New<PlainSceneSource>(size);
        tank->flowOutputs = outputs;
        return Show(tank);
    }
    // Kept so that a test can change the source after it has been shown.
    Ref<PlainSceneSource> tank;
};

TEST(FlowSourceTest, AJetFadesAlongItsLengthAndOutsideItsCore) {
    // The direction is 2 long, yet the speed at the origin is 10, so only its heading counts.
    // Along the axis the speed falls evenly: half-way down the length of 100 it is 5.
    FlowSource jet({}, {2, 0, 0}, 2, 10, 100);
    const std::pair<Vector3, float> cases[] = {{{0, 0, 0}, 10},   {{50, 0, 0}, 5},        {{100, 0, 0}, 0},
                                               {{0, 9, 0}, 9.1f}, {{35, 12, 0}, 2.8946f}, {{48, 0, 16}, 0}};
    for (auto& [point, speed] : cases) EXPECT_NEAR(jet.Evaluate(point, 0).x, speed, 0.001f) << point.x;
    EXPECT_GT(jet.Evaluate({48, 0, 16}, 2).x, 0);

    // A negative third value still yields the full speed. A direction of zero length or a negative
    // jet length gives no flow instead of a division by zero.
    EXPECT_EQ(FlowSource({}, Vector3::up, -1, 1, 10).Evaluate({}, 0), Vector3::up);
    EXPECT_EQ(FlowSource({}, {}, 1, 1, 10).Evaluate({}, 1), Vector3::zero);
    EXPECT_EQ(FlowSource({}, Vector3::up, 1, 1, -5).Evaluate({}, 1), Vector3::zero);
}

TEST(TankCurrentsTest, TwoPumpsAtMostAndEveryJetStirTheSurfaceInsideTheTank) {
    // A pump's strength is 20 times its output, with the output capped at 1: 0.5 gives 10 and 2
    // gives 20. The third pump is ignored, so two pumps and two jets make four sources. Jets count
    // 10 times, so 0.5 gives 5.
    auto currents = TankCurrents::Of({.sidePumps = {0.5f, 2, 1}, .sideJets = {1, 0.5f}}, {{}, {30, 50, 20}}, 49);
    EXPECT_EQ(currents.sources.size(), 4u);
    std::vector<std::tuple<Rect, float, float>> zones;
    for (auto& zone : currents.dripZones) zones.emplace_back(zone.area, zone.strength, zone.rate);
    EXPECT_EQ(zones,
              (decltype(zones){
                  {{-30, -10, 3, 20}, 10, 60}, {{27, -10, 3, 20}, 20, 60}, {{27, 15.5f, 3, 3}, 10, 30}, {{27, -1.5f, 3, 3}, 5, 30}}));
}

TEST_F(FlowTest, TheFlowFollowsItsJet) {
    for (auto& size : TankSizes) {
        // A point near the upper right corner, for the middle size 28, 17, 18. Its negative lies
        // near the floor on the opposite side.
        auto top = size / 2 - Vector3(2, 3, 2);
        auto& pumped = ShowTank(size, {.sidePumps = {1}});
        EXPECT_GT(pumped.GetFlowAt({-top.x, top.y, 0}).x, 8);
        EXPECT_GT(pumped.GetFlowAt({-top.x, top.y, 0}).x, pumped.GetFlowAt({top.x, top.y, 0}).x + 1);
        EXPECT_LT(pumped.GetFlowAt(-top).Magnitude(), 0.5f);
        // Far outside the tank the flow is still that of its near edge.
        EXPECT_GT(pumped.GetFlowAt({-1000, top.y, 0}).x, 8);

        tank->flowOutputs = {.sidePumps = {0, 1}};
        world.RunFrames(5, 0.02f);
        EXPECT_LT(pumped.GetFlowAt({top.x, top.y, 0}).x, -7);
        EXPECT_LT(ShowTank(size, {.sideJets = {1}}).GetFlowAt(top).y, -4);
    }
}

TEST_F(FlowTest, TheFlowIsFiniteInsideAndOutside) {
    for (auto& size : TankSizes) {
        auto& host = ShowTank(size, {.sidePumps = {1, 1}, .sideJets = {1, 1, 1}});
        for (auto scale : {1.0f, 3.0f, 1e30f}) {
            auto points = host.GetCorners();
            for (int i = 0; i < 300; ++i) points.push_back(host.RandomPoint());
            // A comparison with NaN is false, so this also fails for flow that is not a number. At
            // a scale of 1e30 the square of a coordinate overflows a float.
            for (auto& point : points) ASSERT_LT(host.GetFlowAt(point * scale).Magnitude(), 40);
        }
    }
}

TEST_F(FlowTest, StillWaterWobblesByTheSourcesUnrestOnceThereIsAGrid) {
    auto& bare = *manager->GetDefaultSceneHost();
    EXPECT_EQ(bare.GetFlowAt({}), Vector3::zero);
    bare.RebuildCurrentField();
    EXPECT_NE(bare.GetFlowAt({}), Vector3::zero);

    auto& host = ShowTank({60, 40, 40}, {});
    EXPECT_EQ(host.Flow().FlowStrength(), 0.25f);
    auto before = host.GetFlowAt({});
    // The strength does not follow at once: it is still 0.25 after the first short run and reaches
    // 0.1 only after 60 more frames.
    tank->isActive = false;
    RunFrames();
    EXPECT_NE(host.GetFlowAt({}), before);
    EXPECT_EQ(host.Flow().FlowStrength(), 0.25f);
    RunFrames(60);
    EXPECT_EQ(host.Flow().FlowStrength(), 0.1f);
}

}
}
