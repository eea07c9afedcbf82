#include "Ratio.h"
#include "engine/scene/Random.h"
#include "engine/scene/World.h"
#include "geometry/fitting/EnclosingSphere.h"
#include "support/TempFolder.h"

using namespace engine;
using namespace game;

namespace {

void SphereAroundTenThousandPoints(benchmark::State& state) {
    TempFolder folder;
    World world{Application::Below(folder.path)};
    std::vector<Vector3> points(10'000);
    std::ranges::generate(points, [] { return Random::InsideBounds({{}, Vector3::one}); });
    auto farthest = [&] {
        float squared = 0;
        for (auto& point : points) squared = std::max(squared, point.SqrMagnitude());
        benchmark::DoNotOptimize(squared);
    };
    MeasureBeside(
        state, "one pass over the points", [&] { benchmark::DoNotOptimize(EnclosingSphere::Compute(points)); }, farthest);
}
BENCHMARK(SphereAroundTenThousandPoints);

}
