/*
 * Compares the fitted sphere with the best one found by trying small subsets of the points. Both
 * get the same random points, drawn from several shapes of cloud, and their radii must agree
 * within a small share of the radius. The points must also lie inside the fitted sphere, so a
 * right radius around a wrong centre fails too. A second test pins the answers for no points, for
 * duplicates and for a point that the others already enclose.
 */
#include "engine/scene/Random.h"
#include "geometry/fitting/EnclosingSphere.h"
#include "geometry/fitting/PreciseSphere.h"
#include "support/SceneTest.h"

namespace game {

using engine::Vector3;
using Points = std::vector<Vector3>;

namespace {

/// Tries the spheres through all choices of up to four points.
double SmallestRadius(const std::vector<Vector3D>& points) {
    auto smallest = std::numeric_limits<double>::infinity();
    // At most four points on its surface fix the smallest sphere, so larger choices add nothing.
    // Each bit picks a point: choice 5 picks points 0 and 2. Eight points make 255 choices; no
    // points make none, and the result stays infinite.
    for (unsigned choice = 1; choice < 1u << points.size(); ++choice) {
        std::vector<Vector3D> chosen;
        for (std::size_t i = 0; i < points.size(); ++i)
            if (choice >> i & 1) chosen.push_back(points[i]);
        if (chosen.size() > 4) continue;
        auto sphere = PreciseSphere::Through(chosen);
        if (sphere && std::ranges::all_of(points, [&](auto& point) { return sphere->Contains(point); }))
            smallest = std::min(smallest, std::sqrt(sphere->squaredRadius));
    }
    return smallest;
}

}

struct EnclosingSphereTest : SceneTest {};

TEST_F(EnclosingSphereTest, EqualsThatOfAPlainSearch) {
    struct Case {
        const char* name;
        Vector3 (*makePoint)();
    };
    // Being static, it needs no capture, so the lambdas below that call it still convert to plain
    // function pointers.
    static constexpr auto Any = [] { return engine::Random::InsideBounds({{}, Vector3::one}); };
    const Case cases[] = {
        {"anywhere", Any},
        {"far from the origin", [] { return Any() + Vector3(1000, 0, -2000); }},
        {"tiny", [] { return Any() * 0.0001f; }},
        {"on a grid, often twice", [] { return Vector3::Each([](float x) { return std::round(x * 1.4f); }, Any()); }},
        {"on a sphere", engine::Random::OnUnitSphere},
        {"in a plane", [] { return engine::Quaternion::Euler(20, 30, 40) * Vector3(engine::Random::InsideUnitCircle()); }},
        {"in a line", [] { return Vector3(1, 2, -3) * engine::Random::Value(); }},
    };
    for (auto& [name, makePoint] : cases) {
        for (std::size_t run = 0; run < 200; ++run) {
            Points points(1 + run % 8);
            std::ranges::generate(points, makePoint);
            auto sphere = EnclosingSphere::Compute(points);
            // The tolerance shrinks with the sphere, which keeps the tiny clouds a real test. A
            // radius of 0 leaves no tolerance at all.
            ASSERT_NEAR(sphere.radius, SmallestRadius({points.begin(), points.end()}), sphere.radius * 0.0006) << name;
            for (auto& point : points) ASSERT_LE(Vector3::Distance(point, sphere.centre), sphere.radius * 1.0006f) << name;
        }
    }
}

TEST_F(EnclosingSphereTest, IsExactForFewPoints) {
    EXPECT_EQ(EnclosingSphere::Compute({}), (SphereShape{{}, 1}));
    EXPECT_EQ(EnclosingSphere::Compute(Points{{1, 2, 3}, {1, 2, 3}}), (SphereShape{{1, 2, 3}, 0}));
    // The third point is 0.5 from the middle of the other two, inside their radius of 1, so it
    // must not move the sphere.
    EXPECT_EQ(EnclosingSphere::Compute(Points{{1, 0, 0}, {3, 0, 0}, {2, 0.5f, 0}}), (SphereShape{{2, 0, 0}, 1}));
}

}
