#include "models/kinds/corals/DiscCoralGenerator.h"
#include "models/FixedNames.h"

namespace game {

using namespace engine;

namespace {

constexpr float HalfThickness = 0.1f;
constexpr float Sin45 = 0.70710677f;

// The vertices of a box of 2 by 1 by 2 cells.
constexpr int Corners[] = {0, 2, 3, 5, 12, 14, 15, 17};
constexpr int OnBottomRim = 1;
constexpr int BottomCentre = 7;
constexpr int TopCentre = 10;

}

DiscCoralGenerator::DiscCoralGenerator(const GeneratorInput& input) : SculptedGenerator(input) {
    randomMaterialOffsets_ = false;
    mesh_.keepsSecondNormals = true;
    // The value is unused, but every later draw depends on this one.
    random_.Next();
    BuildDisc();
    mesh_.Vertex(TopCentre).position.y += 0.2f;
    Refine({1});
    mesh_.Vertex(TopCentre).position.y += 0.1f;
    Refine();
    mesh_.Vertex(TopCentre).position.y += 0.1f;
    ApplyNoise({.weights = {0.25f, 0.05f, 0.25f}, .frequency = 10, .alsoSecond = false});
    Smooth({1});
    for (auto& vertex : mesh_.Vertices()) {
        vertex.secondNormal = Vector3::up;
        vertex.data.x = std::min(vertex.data.x, 1.0f);
    }
    FinishShape();

    ScatterOnFaces({.dressing = DressingNames::Polyps,
                    .count = 500,
                    .baseScale = Scale() * 0.06f,
                    .minFactor = 0.7f,
                    .maxFactor = 1.2f,
                    .accepts = FacesUp});
    if (!scatterSet_) return;
    scatterSet_->firstColour = Color(0.1f, 0.55f, 0, 1);
    scatterSet_->secondColour = Color(0, 0.75f, 0.1f, 1);
}

void DiscCoralGenerator::BuildDisc() {
    mesh_.BuildBox(Vector3::zero, {1, HalfThickness, 1}, 2, 1, 2);
    mesh_.ScaleVertices(Vector3::zero, {Sin45, 1, Sin45}, Corners, true);
    mesh_.BuildUvIslands();
    mesh_.Vertex(BottomCentre).data.x = 2;
    int firstNew = mesh_.VertexCount();
    Refine();

    // Smoothing lifts the old rim of the underside. The rest of it is brought to the same level.
    std::vector underside{BottomCentre};
    for (int i = firstNew; i < mesh_.VertexCount(); ++i) {
        if (mesh_.Vertex(i).position.y < -HalfThickness / 2) underside.push_back(i);
    }
    Smooth({1});
    float level = mesh_.Vertex(OnBottomRim).position.y;
    for (int index : underside) {
        auto& vertex = mesh_.Vertex(index);
        vertex.position.y = level;
        vertex.secondPosition = vertex.position;
    }
}

}
