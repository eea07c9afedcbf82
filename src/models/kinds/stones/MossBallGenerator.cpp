#include "models/kinds/stones/MossBallGenerator.h"
#include "models/FixedNames.h"

namespace game {

using namespace engine;

MossBallGenerator::MossBallGenerator(const GeneratorInput& input) : SculptedGenerator(input) {
    randomMaterialOffsets_ = false;
    BuildProportionalBox({RandomRange(0.8f, 1.2f), RandomRange(0.8f, 1.2f), RandomRange(0.8f, 1.2f)}, {2, 2, 2});
    mesh_.BuildUvIslands();
    Smooth({1});
    for (int round = 0; round < 2; ++round) {
        ApplyNoise({.weights = Vector3::one * (0.5f * Scale()), .frequency = 1});
        Smooth({1});
        Refine({1});
    }
    FinishShape();

    float radius = Scale() / 2;
    float area = 4 * Mathf::PI * (radius * radius);
    ScatterOnFaces({.dressing = DressingNames::Moss, .count = Mathf::CeilToInt(area * 4), .maxFactor = 1.25f});
}

}
