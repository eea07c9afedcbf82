/*
 * Shapes a coral colony from a block in two halves. BeginColony makes the first lobes and
 * subdivides once; FinishColony, which has to follow it, marks the foot in data.y, then adds
 * noise, smoothing and further subdivisions.
 */
#include "models/kinds/corals/CoralGenerator.h"

namespace game {

using namespace engine;

namespace {

// The underside of a block after one subdivision. On the rim one corner is left to the colony.
constexpr int FootCentre = 20;
constexpr int FootRim[] = {0, 1, 4, 8, 12, 13, 14};

NoisePass Lobes(bool isSigned = true) { return {.weights = {2, 0.5f, 2}, .frequency = 2, .isSigned = isSigned}; }

}

VertexWeights CoralGenerator::OnFoot(const Vector3& weights) const {
    return [this, weights](int vertex) { return weights * mesh_.Vertex(vertex).data.y; };
}

void CoralGenerator::BeginColony(const Vector3& halfExtents) {
    mesh_.groupDepth = 2;
    BuildBlock(halfExtents);
    ApplyNoise(Lobes());
    mesh_.BuildUvIslands();
    Refine();
}

void CoralGenerator::FinishColony(const Colony& colony) {
    ApplyNoise(Lobes());
    Smooth({1});
    // The foot's vertex numbers hold for a block subdivided once, so the marks are set before the
    // next Refine. OnFoot later multiplies its weights by them, so a vertex with data.y 0 stays
    // unmoved by that pass.
    mesh_.Vertex(FootCentre).data.y = 1;
    for (int vertex : FootRim) mesh_.Vertex(vertex).data.y = colony.footRim;
    Refine();
    ApplyNoise(Lobes(colony.hasDents));
    Smooth({1});
    Refine();

    ApplyNoise({.weights = {0.5f, 0.5f, 0.5f}, .frequency = 2});
    ApplyNoise({.weights = OnFoot({2, 0.5f, 2}), .frequency = 2});
    Smooth({1, 1});
    auto lowDown = [this](int vertex) {
        return mesh_.Vertex(vertex).position.y < -1 ? Vector3::one * RandomRange(0.5f, 1) : Vector3::zero;
    };
    ApplyNoise({.weights = lowDown, .frequency = 2, .isSigned = true});
    Smooth({0.7f});
    for (int round = 0; round < colony.subdivisions; ++round) Refine();
    FinishShape();
}

}
