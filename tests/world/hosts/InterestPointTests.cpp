/*
 * Checks the shapes of interest points, their lookup by kind, and a set of spheres that belong to
 * owners. Box and sphere are held to the same answers at places where their geometry agrees. The
 * lookups need no scene host, as the points and spheres are registered directly.
 */
#include "support/SceneTest.h"
#include "world/hosts/InterestPoints.h"
#include "world/hosts/SphereSet.h"

namespace game {
namespace {

using namespace engine;
using enum InterestKind;
using InterestPointTest = SceneTest;

TEST_F(InterestPointTest, BothShapesAnswerAlike) {
    // Both reach from x = 8 to x = 12 on the axis through their centre, which is why one set of
    // expected values serves both.
    const Ref<InterestPoint> shapes[] = {New<BoxInterestPoint>(Bounds{{10, 0, 0}, {2, 2, 2}}, RoamingZone),
                                         New<SphereInterestPoint>(Vector3(10, 0, 0), 2.0f, RoamingZone)};
    for (auto& shape : shapes) {
        EXPECT_TRUE(shape->Contains({12, 0, 0}));
        EXPECT_FALSE(shape->Contains({12.1f, 0, 0}));
        EXPECT_EQ(shape->ClosestPoint({11, 1, 0}), Vector3(11, 1, 0));
        EXPECT_EQ(shape->ClosestPoint({}), Vector3(8, 0, 0));
        // Repeated because the offset may differ from call to call. Added to the start it was
        // asked for, it must end inside the shape.
        for (int i = 0; i < 50; ++i) EXPECT_TRUE(shape->Contains(Vector3::up + shape->OffsetTo(Vector3::up)));

        EXPECT_TRUE(shape->IntersectsRay({}, Vector3::right));
        // A ray without direction still hits when it starts inside the shape. From outside, as in
        // the next line, it misses.
        EXPECT_TRUE(shape->IntersectsRay({10, 1, 0}, {}));
        for (auto& direction : {Vector3::left, Vector3::up, Vector3::zero}) EXPECT_FALSE(shape->IntersectsRay({}, direction));
    }
}

TEST_F(InterestPointTest, APointIsFoundByEachOfItsKinds) {
    InterestPoints points;
    Ref<InterestPoint> point = New<SphereInterestPoint>(Vector3::one, 0.0f, RoamingZone | SmallFishZone);
    points.RegisterInterestPoint(point);
    EXPECT_EQ(points.RandomInterestPoint(RoamingZone), point);
    // A query for two kinds at once finds nothing, even though the point has both.
    EXPECT_FALSE(points.RandomInterestPoint(RoamingZone | SmallFishZone));
    EXPECT_FALSE(points.RandomInterestPosition(DressingSpot));

    // Takes the kind away from the registry's lookup, while the point can still be found by its
    // other kind. Its radius of 0 leaves the centre as the sole possible position.
    points.RemoveInterestKind(RoamingZone);
    EXPECT_FALSE(points.RandomInterestPoint(RoamingZone));
    EXPECT_EQ(points.RandomInterestPosition(SmallFishZone), Vector3::one);
}

TEST_F(InterestPointTest, ASphereSetForgetsTheSpheresOfOneOwner) {
    auto leaving = New<GameObject>();
    auto staying = New<GameObject>();
    SphereSet spheres;
    spheres.Add({0, 0, 0}, 1, leaving);
    spheres.Add({10, 0, 0}, 1, leaving);
    spheres.Add({20, 0, 0}, 1, staying);
    // The nearest sphere ends at x = 11. A probe of radius 1 at 11.9 is 1.9 from its centre and
    // overlaps; at 12 the distance equals the sum of the radii, and touching does not count.
    EXPECT_TRUE(spheres.OverlapsPoint({11.9f, 0, 0}, 1));
    EXPECT_FALSE(spheres.OverlapsPoint({12, 0, 0}, 1));

    spheres.RemoveOwner(*leaving);
    for (auto x : {0.0f, 10.0f, 20.0f}) EXPECT_EQ(spheres.OverlapsPoint({x, 0, 0}, 0), x == 20);
}

}
}
