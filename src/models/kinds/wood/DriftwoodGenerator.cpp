#include "models/kinds/wood/DriftwoodGenerator.h"

namespace game {

using namespace engine;

DriftwoodGenerator::DriftwoodGenerator(const GeneratorInput& input) : BarkedWoodGenerator(input) {
    if (Scale() > 25) textureSize_ = LargeTextureSize;
    tint_ = {RandomRange(0.495f, 0.505f), RandomRange(0.49f, 0.51f), RandomRange(0.48f, 0.5f)};
    mesh_.groupDepth = 0;

    BuildBlock({1.4f, RandomRange(1.4f, 2), RandomRange(1.4f, 2.1f)});
    ScaleFacesRandomly(0.8f, 1.1f);
    const auto top = mesh_.Face(BlockTop);
    // Both ends come down again, so that it rests on them like a bridge.
    Vector3 ahead{1, RandomRange(0, 0.35f), RandomRange(-0.3f, 0.3f)};
    Vector3 back{-1, RandomRange(0, 0.3f), RandomRange(-0.3f, 0.3f)};
    auto forks = GrowLimb(FaceTowards(Vector3::right), {.direction = ahead,
                                                        .secondAxis = Vector3::right,
                                                        .length = RandomRange(7.5f, 10.5f),
                                                        .girth = 0.9f,
                                                        .endGirth = 0.4f,
                                                        .drift = {0, -0.16f, 0}});
    auto others = GrowLimb(FaceTowards(Vector3::left), {.direction = back,
                                                        .secondAxis = Vector3::left,
                                                        .length = RandomRange(5, 8),
                                                        .girth = 0.95f,
                                                        .endGirth = 0.5f,
                                                        .drift = {0, -0.2f, 0}});
    forks.push_back(top);
    forks.insert(forks.end(), others.begin(), others.end());
    for (auto& fork : forks) GrowArm(fork, RandomRange(4.5f, 8));

    mesh_.BuildUvIslands();
    Refine({0.7f});
    Bend();
    Refine({0.6f});
    Refine({0.4f});
    Weather();
    FinishShape();
}

void DriftwoodGenerator::GrowArm(const QuadFace& base, float length) {
    constexpr float ShortestWithFork = 5;
    auto outwards = mesh_.FaceNormal(base);
    float side = mesh_.FaceCentre(base).x < 0 ? -1.0f : 1.0f;
    auto forks = GrowLimb(mesh_.IndexOfFace(base), {.direction = outwards + Vector3(0.9f * side, 0.4f, 0),
                                                    .secondAxis = Vector3::right * side,
                                                    .length = length,
                                                    .girth = 0.8f,
                                                    .endGirth = 0.42f,
                                                    .drift = Vector3(0.12f * side, 0.1f, 0) + RandomSignedVector3() * 0.2f});
    if (length > ShortestWithFork && !forks.empty()) GrowArm(forks.front(), 0.55f * length);
}

void DriftwoodGenerator::FitToScale() {
    BarkedWoodGenerator::FitToScale();
    // Saved tanks hold the height of the middle of a rounder shape, on which this one would float or sink into the ground.
    float foot = -0.26f * Scale() * std::pow(14 / Scale(), 0.39f);
    float lowest = Mathf::Infinity;
    for (auto& vertex : mesh_.Vertices()) lowest = std::min(lowest, vertex.position.y);
    for (auto& vertex : mesh_.Vertices()) vertex.position.y += foot - lowest;
}

int DriftwoodGenerator::FaceTowards(const Vector3& direction) const {
    auto& faces = mesh_.Faces();
    auto facing = [&](const QuadFace& face) { return Vector3::Dot(mesh_.FaceNormal(face), direction); };
    return int(std::ranges::max_element(faces, {}, facing) - faces.begin());
}

std::vector<QuadFace> DriftwoodGenerator::GrowLimb(int face, const Limb& limb) {
    constexpr float StepLength = 1.7f;
    constexpr int StepsBetweenForks = 3;
    int steps = std::max(Mathf::RoundToInt(limb.length / StepLength), 2);
    float stepGirth = std::pow(limb.endGirth, 1 / float(steps - 1));
    auto direction = limb.direction.Normalized();
    int side = random_.Next(4);
    std::vector<QuadFace> forks;
    for (int step = 0; step < steps; ++step) {
        face = ExtendLimb(face, direction, limb.length / float(steps), limb.secondAxis);
        float girth = step == 0 ? limb.girth : stepGirth;
        mesh_.ScaleFace(face, Vector3::one * girth * RandomRange(0.82f, 1.15f));
        direction = (direction + limb.drift + RandomSignedVector3() * 0.32f).Normalized();
        // The four sides stand before the cap.
        if (step % StepsBetweenForks == 1 && step + 1 < steps) forks.push_back(mesh_.Face(face - 1 - (side + int(forks.size())) % 4));
    }
    return forks;
}

void DriftwoodGenerator::Weather() {
    mesh_.RecalculateNormals();
    for (auto& vertex : mesh_.Vertices()) {
        auto& grain = vertex.secondPosition;
        float furrow = ValueNoiseAt({0.22f * grain.x, 2.4f * grain.y, 2.4f * grain.z});
        vertex.position += vertex.normal * (0.13f * furrow);
    }
}

Vector3 DriftwoodGenerator::VertexColour(const QuadVertex& vertex) {
    auto& at = vertex.position;
    return tint_ + Vector3(0, 0.1f * ValueNoiseAt({0.3f * at.x, at.y, at.z}), 0);
}

Vector3 DriftwoodGenerator::VertexExtra(const QuadVertex& vertex) {
    auto& at = vertex.position;
    return tint_ + Vector3(0.01f * ValueNoiseAt({0.8f * at.x, at.y + 0.2f, at.z - 2.6f}), 0, 0);
}

}
