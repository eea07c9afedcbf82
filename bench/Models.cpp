/*
 * Sets three pieces of model building beside a yardstick: the convex hull beside that of Bullet,
 * the sculpting of a stone beside the same with fewer faces, and the largest panel beside the
 * noise samples for its vertices. The random points and the noise start from fixed seeds, so
 * repeated runs get the same input.
 */
#include "Ratio.h"
#include "geometry/SubtractiveRandom.h"
#include "geometry/hull/ConvexHullBuilder.h"
#include "geometry/noise/LatticeNoise.h"
#include "models/kinds/stones/LargePanelGenerator.h"
#include "models/mesh/MeshOutput.h"
#include <LinearMath/btConvexHullComputer.h>

using namespace engine;
using namespace game;

namespace {

/// Points in a ball, of which a few hundred lie on the hull.
std::vector<Vector3D> Cloud(std::size_t count) {
    SubtractiveRandom random(1);
    std::vector<Vector3D> points;
    // Draws from the cube between -1 and 1 and drops what lies outside the unit ball: (0.9, 0.9,
    // 0) has a squared length of 1.62 and goes. About half the draws stay, so the loop runs nearly
    // twice per point.
    while (points.size() < count) {
        Vector3D point{2 * random.NextDouble() - 1, 2 * random.NextDouble() - 1, 2 * random.NextDouble() - 1};
        if (point.SquaredNorm() <= 1) points.push_back(point);
    }
    return points;
}

void HullOfTenThousandPoints(benchmark::State& state) {
    auto points = Cloud(10'000);
    auto own = [&] { benchmark::DoNotOptimize(ConvexHullBuilder(points).GetHullFaceIndices()); };
    auto library = [&] {
        btConvexHullComputer computer;
        // Reads the coordinates in place, with the size of a point as the stride; the list mustn't
        // be empty. The two zeros leave the hull unshrunk.
        benchmark::DoNotOptimize(computer.compute(&points[0].x, sizeof(Vector3D), int(points.size()), 0, 0));
    };
    MeasureBeside(state, "the physics library's hull", own, library);
}
BENCHMARK(HullOfTenThousandPoints);

/// Every step that a stone goes through, on a box with that many cells along each side.
void Sculpt(const INoiseSource& noise, int cells) {
    QuadMesh mesh;
    mesh.BuildBox({}, {3, 2, 3}, cells, cells, cells);
    mesh.BuildUvIslands();
    // Each round subdivides after its noise, so the second round moves the finer mesh.
    for (int round = 0; round < 2; ++round) {
        mesh.ApplyNoise(noise, {.weights = {1, 1, 1}, .frequency = 2});
        mesh.Subdivide();
        mesh.Smooth(0.5f);
    }
    mesh.FitToScale(20);
    mesh.FinishUvLayout(1024);
    mesh.RecalculateNormals();
    benchmark::DoNotOptimize(MeshOutput::BuildRenderMesh(mesh));
    benchmark::DoNotOptimize(MeshOutput::BuildGroupMeshes(mesh));
}

void FourTimesTheFaces(benchmark::State& state) {
    SimplexNoiseSource noise(1, 0.5f, 1);
    auto cells = int(state.range(0));
    // Twice the cells along each side make four times the faces: a box of 4 cells has 6 * 16 = 96,
    // one of 8 has 384. Work in step with the faces would take four times as long.
    auto fine = [&] { Sculpt(noise, 2 * cells); };
    auto coarse = [&] { Sculpt(noise, cells); };
    MeasureBeside(state, "a quarter of the faces", fine, coarse);
}
BENCHMARK(FourTimesTheFaces)->Arg(4)->Arg(8);

void LargestPanel(benchmark::State& state) {
    GeneratorInput input{.variant = 1, .asset = {}, .scale = 200};
    // Built once, just to supply the vertices for the samples; the timed side builds a new panel
    // in each round.
    LargePanelGenerator panel(input);
    SimplexNoiseSource noise(1, 0.5f, 1);
    auto grow = [&] { benchmark::DoNotOptimize(LargePanelGenerator(input).Size()); };
    auto sample = [&] {
        // Three frequencies, thus three samples for each vertex.
        for (float frequency : {0.1f, 0.5f, 3.0f}) {
            for (auto& vertex : panel.GetQuadMesh().Vertices()) {
                auto place = vertex.position * frequency;
                benchmark::DoNotOptimize(noise.Evaluate(place.x, place.y, place.z));
            }
        }
    };
    MeasureBeside(state, "its bare noise samples", grow, sample);
}
BENCHMARK(LargestPanel);

}
