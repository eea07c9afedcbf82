/*
 * Runs fish of the stocked species in simulated tanks and measures how they swim. A tank is shown
 * first, the random generator is seeded next, and only then are fish added, so that a run can be
 * repeated. In the minute-long test each fish has a Logbook that is fed every tenth of a second;
 * it keeps extremes and running sums, which are judged at the end. The mixed tank instead compares
 * lists of positions, between whole runs and around a pause.
 */
#include "engine/view/Camera.h"
#include "genome/species/SpeciesStock.h"
#include "support/LivingTankFixture.h"
#include "world/cameras/CameraRig.h"
#include "world/food/DriftingFlake.h"
#include "world/food/FoodPool.h"

namespace game {
namespace {

using namespace engine;

constexpr int StepsPerSecond = 50;

/// A tank with a ground. Nobody watches it, so the fish keep their full detail and their soft fins rest.
struct StockedTank : LivingTankFixture {
    SceneHost& ShowTank(float length) {
        auto source = New<PlainSceneSource>(Vector3(length, length * 0.6f, length * 0.5f));
        source->createGround = PlainSceneSource::SeededGround(3);
        auto& host = Show(source);
        manager->GetCameraRig().GetCamera().SetEnabled(false);
        RunFrames(2);
        return host;
    }
};

/// The worst that one fish has done so far.
struct Logbook {
    void Observe(const SceneHost& host, float seconds) {
        auto& chain = fish->Body().Chain();
        auto* inFront = chain.GetRootBody().Get();
        ObservePlace(host, inFront->Position());
        for (auto& segment : chain.Segments()) {
            // The anchor is local to the body in front, so it is rotated and shifted into the
            // world. The segment's own position should coincide with it, and their distance is the
            // gap.
            auto anchor = inFront->Position() + inFront->Rotation() * segment.joint->ConnectedAnchor();
            inFront = segment.body.Get();
            jointGap = std::max(jointGap, Vector3::Distance(anchor, inFront->Position()));
            ObservePlace(host, inFront->Position());
        }
        ObserveTravel(chain.Segments().front().body->Position(), seconds);
    }
    void ObservePlace(const SceneHost& host, const Vector3& point) {
        // A coordinate that is NaN or infinite makes the sum so too. The maxima below would miss a
        // NaN, since std::max keeps its first argument when the comparison fails, so this flag has
        // to hold on to it.
        finite = finite && std::isfinite(point.Sum());
        outside = std::max(outside, Vector3::Distance(point, host.ClosestPoint(point)));
        buried = std::max(buried, host.GetGround()->SampleWorldHeight(point.x, point.z, host.GetVolumeBounds()) - point.y);
    }
    void ObserveTravel(const Vector3& position, float seconds) {
        // The first call has no last position and so counts as a move of zero.
        auto move = position - lastPosition.value_or(position);
        lastPosition = position;
        path += move.Magnitude();
        // Backing subtracts here and drifting sideways adds nothing, while the path grows in
        // either case.
        pathHeadFirst += Vector3::Dot(move, fish->GetForward());
        stay += seconds;
        longestStay = std::max(longestStay, stay);
        // The radius grows with the fish: at size 8 it must get 3 units away before the clock
        // starts anew.
        if (Vector3::Distance(position, stayPlace) < 1 + fish->GetSize() / 4) return;
        stayPlace = position;
        stay = 0;
    }

    Ref<Creature> fish;
    bool finite = true;
    float outside = 0;
    float buried = 0;
    float jointGap = 0;
    float path = 0;
    float pathHeadFirst = 0;
    float longestStay = 0;   ///< seconds near one place

    std::optional<Vector3> lastPosition = {};
    Vector3 stayPlace = {};
    float stay = 0;
};

struct SpeciesSwimTest : StockedTank, testing::WithParamInterface<std::size_t> {};

TEST_P(SpeciesSwimTest, AFryAndAGiantSwimForAMinute) {
    auto& facts = SpeciesStock::All()[GetParam()];
    auto design = DrawDesign(facts);
    float largest = facts.bodySize * 1.5f;
    // Five lengths of the larger fish, but at least 40: a bodySize of 10 gives 15 and a tank of
    // 75.
    auto& host = ShowTank(std::max(40.0f, 5 * largest));
    Random::InitState(1);
    // Below 1.5 centimetres a fish is so light that the water's unrest carries it about.
    Logbook logbooks[] = {{AddFish(design, std::max(1.5f, facts.bodySize / 4))}, {AddFish(design, largest)}};
    // 600 rounds of 5 steps make 60 seconds, and 0.1 is the time each round adds to the logbooks.
    for (int tenth = 0; tenth < 600; ++tenth) {
        RunFrames(StepsPerSecond / 10);
        for (auto& logbook : logbooks) logbook.Observe(host, 0.1f);
    }
    for (auto& logbook : logbooks) {
        SCOPED_TRACE(logbook.fish->GetSize());
        EXPECT_TRUE(logbook.finite);
        // A dash against the glass presses the spine's ends into it for a moment.
        float allowance = 0.1f + 0.1f * logbook.fish->GetSize();
        EXPECT_LT(logbook.outside, allowance);
        EXPECT_LT(logbook.buried, allowance);
        EXPECT_LT(logbook.jointGap, 0.11f);
        EXPECT_GT(logbook.pathHeadFirst, 0.5f * logbook.path);
        EXPECT_LT(logbook.longestStay, design->IsClinger() ? 45 : 15);
    }
}

INSTANTIATE_TEST_SUITE_P(Stock, SpeciesSwimTest, testing::Range<std::size_t>(0, SpeciesStock::All().size()),
                         [](auto& info) { return std::string(SpeciesStock::All()[info.param].name); });

/// Three fish of different species, and some food.
struct MixedTank : StockedTank {
    void Stock(int seed) {
        ShowTank(50);
        RunFrames(StepsPerSecond);
        Random::InitState(seed);
        // The seed is set just before this, so it governs the designs as well as the swimming. The
        // stock needs at least five species for this span.
        for (auto& facts : SpeciesStock::All().subspan(2, 3)) fishes.push_back(AddFish(DrawDesign(facts), facts.bodySize));
        manager->Food().DropFoodAtPoint({}, 0);
    }
    /// Returns the places of all bodies and bones of the fish, and of the flakes.
    std::vector<Vector3> Places() const {
        std::vector<Vector3> places;
        for (auto& fish : fishes)
            for (auto& bone : fish->Body().GetSkeleton().Bones()) places.push_back(bone->Position());
        for (auto& flake : manager->Food().ActivePellets()) places.push_back(flake->GetPosition());
        return places;
    }

    std::vector<Ref<Creature>> fishes;
};

TEST(MixedTankRuns, TheSameSeedGivesTheSamePaths) {
    // An empty TestBody makes the fixture a class that can be created by hand, so that one test
    // can build a tank, run it and tear it down before the next.
    struct Run : MixedTank {
        void TestBody() override {}
    };
    auto placesAfter = [](int seed) {
        Run run;
        run.Stock(seed);
        run.RunFrames(5 * StepsPerSecond);
        return run.Places();
    };
    auto first = placesAfter(7);
    // Exact equality, without a tolerance: one bone off by a rounding error, or one flake more,
    // fails.
    EXPECT_EQ(placesAfter(7), first);
    EXPECT_NE(placesAfter(8), first);
}

TEST_F(MixedTank, APausedTankDoesNotMove) {
    Stock(1);
    RunFrames(2 * StepsPerSecond);
    manager->Options().SetPaused(true);
    RunFrames(StepsPerSecond / 2);   // the jaws finish their move
    auto paused = Places();
    auto snout = fishes.front()->GetTransform().Position();
    RunFrames(2 * StepsPerSecond);
    EXPECT_EQ(Places(), paused);

    manager->Options().SetPaused(false);
    RunFrames();
    EXPECT_LT(Vector3::Distance(fishes.front()->GetTransform().Position(), snout), 0.3f) << "it goes on without a jump";
    RunFrames(2 * StepsPerSecond);
    EXPECT_GT(Vector3::Distance(fishes.front()->GetTransform().Position(), snout), 1);
}

}
}
