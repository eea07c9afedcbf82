#include "Ratio.h"
#include "engine/scene/World.h"
#include "genome/body/DesignBodySurface.h"
#include "genome/body/MeshSampler.h"
#include "genome/body/StillRig.h"
#include "genome/body/SweptBodyMesh.h"
#include "genome/breeding/Breed.h"
#include "genome/species/SpeciesStock.h"
#include "rendering/stock/RenderStock.h"
#include "support/TempFolder.h"

using namespace engine;
using namespace game;

namespace {

/// Returns the number of vertices.
int BuildMesh(FishDesign& design, int rings) {
    BodyDetail detail{.baseRings = rings, .ringsPerSize = 0, .includeGills = true, .includeEye = true, .includeMouth = true};
    DesignBodySurface surface(design);
    MeshSampler sampler(design, surface, detail, design.bodySize);
    StillRig rig;
    return SweptBodyMesh(sampler, rig).Build(rig)->VertexCount();
}

/// The least that places a vertex: a point each of the side view, the top view and a section.
void EvaluateCurves(const FishDesign& design, int vertexCount) {
    for (int i = 0; i < vertexCount; ++i) {
        auto parameter = float(i) / float(vertexCount);
        auto point = design.sideOutline.PointAt(parameter) + design.topOutline.PointAt(parameter) +
                     design.sectionOutlines.front().outline.PointAt(parameter);
        benchmark::DoNotOptimize(point);
    }
}

/// The argument is the number of rings. The second gives about twice the vertices of the first.
void BreedAndMeshAFish(benchmark::State& state) {
    TempFolder folder;
    World world{Application::Below(folder.path)};
    world.drawMode = DrawMode::Off;
    RenderStock::AddToScene(RenderQuality::Small);
    auto registry = SpeciesStock::AddToScene();
    FishCross cross{registry->FindByName("EmberClown"), registry->FindByName("SilkFighter"), 5};
    auto rings = int(state.range(0));
    auto child = BreedWithSeed(cross).design;
    auto vertexCount = BuildMesh(*child, rings);

    auto breedAndMesh = [&] { benchmark::DoNotOptimize(BuildMesh(*BreedWithSeed(cross).design, rings)); };
    MeasureBeside(state, "its curves once for each vertex", breedAndMesh, [&] { EvaluateCurves(*child, vertexCount); });
    state.counters["vertices"] = vertexCount;
}
BENCHMARK(BreedAndMeshAFish)->Arg(50)->Arg(72)->Unit(benchmark::kMicrosecond);

}
