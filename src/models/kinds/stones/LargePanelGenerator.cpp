#include "models/kinds/stones/LargePanelGenerator.h"

namespace game {

using namespace engine;

namespace {

constexpr Vector3 PanelSize{200, 100, 20};

}

LargePanelGenerator::LargePanelGenerator(const GeneratorInput& input) : BeddedRockGenerator(input) {
    textureSize_ = LargeTextureSize;
    hullCells_ = {.x = 16, .y = 8, .z = 1};
    mesh_.BuildWedge(Vector3::zero, PanelSize / 2, int(PanelSize.x), int(PanelSize.y));
    mesh_.BuildUvIslands();
    // The foot bulges twice as far as the top.
    auto inDepth = [this](float depth) {
        return [this, depth](int vertex) { return Vector3(0, 0, (mesh_.Vertex(vertex).data.y * 0.5f + 0.5f) * depth); };
    };
    ApplyNoise({.weights = inDepth(10), .frequency = 0.1f, .accumulate = true});
    ApplyNoise({.weights = inDepth(5), .frequency = 0.5f, .accumulate = true});
    Smooth({1});
    ApplyNoise({.weights = {1, 1, 1}, .frequency = 3, .isSigned = true, .accumulate = true});
    Smooth({0.5f});
    FinishShape();
    mass_ = 10'000'000;
}

void LargePanelGenerator::FitToScale() {
    for (auto channel : {&QuadVertex::position, &QuadVertex::secondPosition}) {
        float nearest = Mathf::Infinity;
        float farthest = -Mathf::Infinity;
        for (auto& vertex : mesh_.Vertices()) {
            nearest = std::min(nearest, (vertex.*channel).z);
            farthest = std::max(farthest, (vertex.*channel).z);
        }
        float factor = PanelSize.z / (farthest - nearest);
        for (auto& vertex : mesh_.Vertices()) (vertex.*channel).z = factor * ((vertex.*channel).z - nearest);
    }
    size_ = PanelSize;
}

}
