#include "models/kinds/corals/TubeCoralGenerator.h"

namespace game {

using namespace engine;

namespace {

struct TintRange {
    Vector3 min;
    Vector3 max;
};

/// In degrees. The yaw lies within a quarter turn.
struct Lean {
    float minYaw;
    float maxBend;
};

// clang-format off
constexpr TintRange TubeTints[] = {{.min = {0.53f, 0.48f, 0.5f},  .max = {0.65f, 0.55f, 0.65f}},
                               {.min = {0.7f,  0.5f,  0.59f}, .max = {0.75f, 0.7f,  0.65f}},
                               {.min = {0.47f, 0.5f,  0.6f},  .max = {0.5f,  0.6f,  0.85f}},
                               {.min = {0.79f, 0.5f,  0.6f},  .max = {1,     0.6f,  0.85f}}};
constexpr Lean Leans[] = {{.minYaw = 0,   .maxBend = 90},
                          {.minYaw = 90,  .maxBend = 66},
                          {.minYaw = 270, .maxBend = 45},
                          {.minYaw = 180, .maxBend = 66}};
// clang-format on

// The vertices of a block that was extruded three times and subdivided once.
constexpr int CapCentre = 73;
constexpr int CapRim[] = {16, 17, 18, 19, 52, 53, 54, 55};
constexpr int RingBelowCap[] = {48, 49, 50, 51, 69, 70, 71, 72};
constexpr int RingAboveUnderside[] = {21, 23, 28, 29, 56, 58, 59, 60};
constexpr int Underside[] = {0, 1, 4, 5, 20, 24, 25, 26, 57};

void MoveInside(QuadVertex& vertex, float y, float narrowing, float depth) {
    vertex.position = {vertex.position.x * narrowing, y, vertex.position.z * narrowing};
    vertex.secondPosition = vertex.position;
    vertex.data.x = depth;
}

/// Returns the faces whose corners are all welded, numbered as `ReplicateAndWeld` expects them.
std::set<int> FacesBetweenCopies(const QuadMesh& mesh, int copies, std::span<const std::vector<int>> welds) {
    std::set<int> welded, faces;
    for (auto& group : welds) welded.insert(group.begin(), group.end());
    for (int copy = 0; copy < copies; ++copy) {
        auto isWelded = [&](int corner) { return welded.contains(copy * mesh.VertexCount() + corner); };
        for (int face = 0; face < mesh.FaceCount(); ++face) {
            if (std::ranges::all_of(mesh.Face(face).corners, isWelded)) faces.insert(copy * mesh.FaceCount() + face);
        }
    }
    return faces;
}

}

TubeCoralGenerator::TubeCoralGenerator(const GeneratorInput& input) : CoralGenerator(input) {
    bool isStout = RandomBool();
    auto& tints = TubeTints[random_.Next() % std::size(TubeTints)];
    float height = RandomRange(1, 2.5f);
    tint_ = {RandomRange(tints.min.x, tints.max.x), RandomRange(tints.min.y, tints.max.y), RandomRange(tints.min.z, tints.max.z)};

    BuildTube(height);
    auto tubes = JoinFourTubes();
    ApplyNoise({.weights = isStout ? Vector3(1.25f, 0.1f, 1.25f) : Vector3(0.75f, 0.05f, 0.75f), .frequency = 1});
    for (std::size_t i = 0; i < tubes.size(); ++i) {
        float width = RandomRange(0.66f, 1.2f);
        mesh_.ScaleVertices(Vector3::down, {width, RandomRange(0.8f, 1.2f) * width, width}, tubes[i], true);
        float yaw = RandomRange(Leans[i].minYaw, Leans[i].minYaw + 90);
        mesh_.BendVertices(Vector3::zero, yaw, RandomRange(0, Leans[i].maxBend), tubes[i]);
    }
    mesh_.BuildUvIslands();
    mesh_.Twist(Vector3::zero, Vector3::up, RandomRange(-90, 90));
    Roughen();
    FinishShape();
}

void TubeCoralGenerator::BuildTube(float height) {
    BuildBlock({2, 3 * height, 2});
    mesh_.ExtrudeFaceBy(BlockTop, {0, 6, 0}, true);
    mesh_.ExtrudeFaceBy(mesh_.FaceCount() - 1, {0, 6 * height, 0}, true);
    mesh_.ExtrudeFaceBy(mesh_.FaceCount() - 1, {0, 6 * height, 0}, false);
    Refine();

    // The last extrusion is turned inside out, and becomes the hollow.
    MoveInside(mesh_.Vertex(CapCentre), -6, 1, 1);
    for (int vertex : CapRim) MoveInside(mesh_.Vertex(vertex), 0, 0.33f, 0.66f);
    for (int vertex : RingBelowCap) MoveInside(mesh_.Vertex(vertex), 6, 0.66f, 0.33f);
    for (int vertex : Underside) mesh_.Vertex(vertex).data.y = 1;
    for (int vertex : RingAboveUnderside) mesh_.Vertex(vertex).data.y = 0.25f;
    Smooth({1, 1});
}

std::vector<std::vector<int>> TubeCoralGenerator::JoinFourTubes() {
    auto apart = [this] { return RandomRange(1, 1.5f); };
    const Vector3 offsets[] = {{-apart(), 0, -apart()}, {apart(), 0, -apart()}, {-apart(), 0, apart()}, {apart(), 0, apart()}};
    // The two lowest rings are welded where tubes touch: in pairs along their sides, and all four in the middle.
    // clang-format off
    const std::vector<int> welds[] = {
        {223, 153}, {242, 173}, {172, 26},  {148, 1},   {25, 94}, {4, 74},   {100, 246}, {79, 226},
        {103, 250}, {133, 280}, {243, 177}, {278, 208}, {28, 97}, {60, 130}, {21, 171},  {59, 206},
        {5, 75, 152, 222}, {29, 95, 176, 245}};
    // clang-format on
    return mesh_.ReplicateAndWeld(offsets, welds, FacesBetweenCopies(mesh_, int(std::size(offsets)), welds));
}

void TubeCoralGenerator::Roughen() {
    auto foot = OnFoot({2.5f, 0.5f, 2.5f});
    ApplyNoise({.weights = foot, .frequency = 0.5f, .isSigned = true});
    Refine();
    ApplyNoise({.weights = OnFoot({5, 1, 5}), .frequency = 1});
    ApplyNoise({.weights = foot, .frequency = 0.5f, .isSigned = true});
    ApplyNoise({.weights = {0.5f, 0.5f, 0.5f}, .frequency = 10, .isSigned = true});
    Smooth({1, 1});
    Refine();
    ApplyNoise({.weights = foot, .frequency = 5, .isSigned = true});
    ApplyNoise({.weights = {0.5f, 0.5f, 0.5f}, .frequency = 5, .isSigned = true});
    Smooth({1, 1});
}

Vector3 TubeCoralGenerator::VertexColour(const QuadVertex& vertex) { return {tint_.x, tint_.y, tint_.z * (1 - vertex.data.x)}; }

}
