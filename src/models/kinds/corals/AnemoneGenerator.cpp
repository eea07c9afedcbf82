/*
 * Shapes a bowl from a small box, roughens it while subdividing, and scatters tentacles on the
 * faces that look up. The data.x set in BuildBowl steers the later steps: it confines the first
 * noise to the top and decides where tentacles may stand.
 */
#include "models/kinds/corals/AnemoneGenerator.h"

namespace game {

using namespace engine;

namespace {

constexpr float EighthTurn = 0.7853982f;

// The vertices of a box of 2 by 1 by 2 cells. The rings run from +z towards +x.
constexpr int Rim[] = {11, 17, 16, 15, 9, 3, 4, 5};
// A vertex's number is 6 * x + 3 * y + z, so 11 is x 1, y 1, z 2, and each foot vertex is its rim
// vertex less 3.
constexpr int Foot[] = {8, 14, 13, 12, 6, 0, 1, 2};
constexpr int Mouth = 10;

void PlaceOnCircle(QuadVertex& vertex, float radius, float angle) {
    vertex.position = {radius * std::sin(angle), vertex.position.y, radius * std::cos(angle)};
    vertex.secondPosition = vertex.position;
}

}

AnemoneGenerator::AnemoneGenerator(const GeneratorInput& input, const AnemoneFacts* facts) : SculptedGenerator(input), tint_(facts->tint) {
    randomMaterialOffsets_ = false;
    BuildBowl(facts->halfHeight);
    auto onTop = [this](const Vector3& weights) {
        return [this, weights](int vertex) { return mesh_.Vertex(vertex).data.x > 0 ? weights : Vector3::zero; };
    };
    ApplyNoise({.weights = onTop({2, 4, 1}), .frequency = 1, .alsoSecond = false});
    ApplyNoise({.weights = onTop({0, 4, 0}), .frequency = 10, .alsoSecond = false});
    // Deepened in three steps, so that each subdivision rounds the pit. This relies on Refine
    // keeping the numbers of existing vertices.
    mesh_.Vertex(Mouth).position.y -= 2;
    Refine({0.66f});
    ApplyNoise({.weights = {0.5f, 0.1f, 0.5f}, .frequency = 10, .isSigned = true, .alsoSecond = false});
    mesh_.Vertex(Mouth).position.y -= 2;
    Refine({1});
    mesh_.Vertex(Mouth).position.y -= 0.5f;
    ApplyNoise({.weights = {0.5f, 0.1f, 0.5f}, .frequency = 1, .alsoSecond = false});
    Refine({1});
    FinishShape();

    auto bearsTentacles = [limit = facts->bareFrom](const QuadVertex& corner) {
        // With a limit of 0.85 a corner at 0.7 bears tentacles, but the mouth at 1 and the foot at
        // 0 do not.
        return FacesUp(corner) && (!limit || (corner.data.x > 0 && corner.data.x <= *limit));
    };
    ScatterOnFaces({.dressing = facts->dressing,
                    .count = 160,
                    .baseScale = Scale() * facts->tentacleSize,
                    .minFactor = 0.7f,
                    .maxFactor = 1.2f,
                    .accepts = bearsTentacles});
}

void AnemoneGenerator::BuildBowl(float halfHeight) {
    mesh_.BuildBox(Vector3::zero, {1, halfHeight, 1}, 2, 1, 2);
    mesh_.BuildUvIslands();
    float radius = RandomRange(2, 3);
    for (std::size_t i = 0; i < std::size(Rim); ++i) {
        float angle = float(i) * EighthTurn;
        PlaceOnCircle(mesh_.Vertex(Rim[i]), radius, angle);
        PlaceOnCircle(mesh_.Vertex(Foot[i]), 1, angle);
        mesh_.Vertex(Rim[i]).data.x = 0.5f;
    }
    mesh_.Vertex(Mouth).data.x = 1;
}

}
